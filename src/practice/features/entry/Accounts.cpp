/*
 * Opens accounts, logs players in and lets them change their name, email address and password. The
 * calls of the first table work on the realm's accounts outside any world, and most of them can be
 * made before a login. Both kinds of registration end like a login, with a session, a password
 * hash and a world to enter. A guest starts with an account without a chosen name or password and
 * uses the calls of the second table, from within a world, to turn it into a full one.
 */
#include "practice/features/settings/Accounts.h"

namespace korvadia::practice {
namespace {

// The markets on offer. Any other market with two letters works, too.
constexpr const char* markets[] = {"ar", "br", "cz", "de", "dk", "en", "es", "fi", "fr", "gr", "hu",
                                   "it", "nl", "no", "pl", "pt", "ro", "ru", "se", "sk", "tr", "us"};

// The parameters of both checking and registering, which have to be the same because both go
// through validated. The names with a dot arrive as one nested object, "intent".
constexpr const char* intent =
    "intent_validator:text=Default, intent.name:text, intent.password:text, intent.password_confirmation:text, "
    "intent.email:text, intent.terms_accepted:bool=true, intent.captcha:text=";

std::string loggedIn(const MasterVisit& visit, const Record& account) {
    return visit.realm.openSession({.account = whole(account, "id")});
}

// Serves both forms of the call. A password is hashed with the account and then compared;
// otherwise the given hash is compared as it is. An unknown name and a wrong password get the same
// answer. Deleted accounts can log in, too, as their owners need a session to call restore.
json::value login(const MasterVisit& visit) {
    Record* account = visit.realm.accountNamed(text(visit.params, "player_name"));
    std::string hash = text(visit.params, "password_hash");
    if (account && visit.params.contains("password")) hash = Realm::hashed(*account, text(visit.params, "password"));
    if (!account || !fits(*account, hash))
        return {{"success", false}, {"message", "The name or the password is wrong."}};

    Record result{{"success", true},
                  {"player_id", whole(*account, "id")},
                  {"sessionid", loggedIn(visit, *account)},
                  {"is_deleted", flag(*account, "deleted")}};
    // Only the form with the password returns the hash, which the client can use in the other form
    // next time.
    if (visit.params.contains("password")) result["passwordhash"] = hash;
    return result;
}

bool isAddress(const std::string& email) {
    return email.find('@') != std::string::npos && email.find(' ') == std::string::npos;
}

// The wrong fields of a registration, each with a list of messages.
Record validated(const MasterVisit& visit) {
    constexpr std::size_t shortest = 4;
    const Record& wish = visit.params.at("intent").as_object();
    Record wrong;
    // A field appears in the result only once something is wrong with it, so an empty result means
    // a valid registration. Messages for one field add up: the password "abc" confirmed as "abd"
    // is both too short and not the same.
    const auto complain = [&](const char* field, const char* message) {
        json::value& messages = wrong[field];
        if (!messages.is_array()) messages.emplace_array();
        messages.get_array().emplace_back(message);
    };
    if (text(wish, "name").size() < shortest) complain("username", "The name needs at least 4 characters.");
    if (visit.realm.accountNamed(text(wish, "name"))) complain("username", "This name is taken.");
    if (!isAddress(text(wish, "email"))) complain("email", "This is no email address.");
    if (text(wish, "password").size() < shortest) complain("password", "The password needs at least 4 characters.");
    if (text(wish, "password") != text(wish, "password_confirmation"))
        complain("password", "The passwords are not the same.");
    return wrong;
}

json::value validateIntent(const MasterVisit& visit) { return validated(visit); }

// Checks everything again, since validateIntent is a separate call that may not have been made,
// and the name may have been taken since. Only the first message of the first wrong field is
// returned. The market must have at least one world, because front() needs one.
json::value registerPlayer(const MasterVisit& visit) {
    const Record wrong = validated(visit);
    if (!wrong.empty()) return {{"status", "error"}, {"message", wrong.begin()->value().as_array().front()}};

    const Record& wish = visit.params.at("intent").as_object();
    const Record& account = visit.realm.openAccount(
        {{"name", text(wish, "name")}, {"email", text(wish, "email")}, {"password", text(wish, "password")}});
    return {{"status", "login"},
            {"master_session_id", loggedIn(visit, account)},
            {"player_id", whole(account, "id")},
            {"passwordhash", text(account, "password_hash")},
            {"world_id", visit.realm.worldsOf(visit.market).front()}};
}

// The name contains the account's id, so it can only be set after the account is opened: account
// 57 becomes "Guest 57", or "Gast 57" in a German market. The guest has typed no password, so the
// returned hash is what allows another login.
json::value registerGuest(const MasterVisit& visit) {
    Record& account = visit.realm.openAccount({{"guest", true}});
    account["name"] =
        (visit.realm.speaksGerman(visit.market) ? "Gast " : "Guest ") + std::to_string(whole(account, "id"));
    return {{"status", "login"},
            {"master_session_id", loggedIn(visit, account)},
            {"player_id", whole(account, "id")},
            {"nickname", text(account, "name")},
            {"password_hash", text(account, "password_hash")},
            {"world_id", visit.realm.worldsOf(visit.market).front()}};
}

json::value requestPassword(const MasterVisit& visit) {
    Record* account = visit.realm.accountNamed(text(visit.params, "username"));
    const std::string email = text(visit.params, "email");
    // The check for an empty address keeps accounts without one, such as new guests, from matching
    // an empty parameter. All three failures give the same refusal.
    if (!account || email.empty() || email != emailOf(*account, visit.realm.now()))
        throw Refusal("This name and this address do not belong together.");
    visit.message = "Your new password is " + offerPassword(*account) + ".";
    return nullptr;
}

// Uses visit.account without a check. Its entry in the table below is not marked `.stranger`,
// unlike the others there, and must stay so.
json::value restore(const MasterVisit& visit) {
    visit.account->erase("deleted");
    return nullptr;
}

json::value marketList(const MasterVisit&) {
    Record list;
    for (const char* market : markets) list[market] = {{"id", market}};
    return list;
}

// The name is kept twice, in the player's row of this world and in the realm's account, and both
// are written together so that they stay equal. The player's own present name counts as taken,
// too.
json::value setName(const Visit& visit) {
    const std::string name = text(visit.params, "name");
    const Record* other = visit.realm.accountNamed(name);
    if (name.empty() || other) return {{"success", false}, {"error", other ? "This name is taken." : "Choose a name."}};
    visit.player["name"] = name;
    visit.realm.accounts().at(visit.playerId())["name"] = name;
    return {{"success", true}};
}

// Makes a guest's account a full one by erasing the "guest" mark. The old hash no longer fits
// after this, so the new one is returned for the next login by hash.
json::value setEmailAndPassword(const Visit& visit) {
    Record& account = visit.realm.accounts().at(visit.playerId());
    const std::string email = text(visit.params, "email");
    if (!isAddress(email)) return {{"success", false}, {"error", "This is no email address."}};
    account["email"] = email;
    account["password_hash"] = Realm::hashed(account, text(visit.params, "password"));
    account.erase("guest");
    return {{"success", true}, {"password_hash", account["password_hash"]}};
}

// For calls made before anyone is logged in: login, registration and the request for a password.
constexpr Manner newcomer{.quiet = true, .stranger = true};

// The two entries for login share a name and differ in their parameters, "password" or
// "password_hash". Result fields with a question mark may be missing, such as "message" after a
// success. The hash is spelled "passwordhash" in some results and "password_hash" in others; each
// handler has to use the spelling declared here.
const Call<MasterVisit> accountMasterCalls[] = {
    {"ApiMasterAuthentication.login",
     "player_name:text, password:text, auth_type:text=auth_type_normal, distinct_session_id_needed:text=true, "
     "clean_logout:text=true",
     "success:bool, message?:prose, passwordhash?:text, player_id?:int, sessionid?:text, is_deleted?:bool", login,
     newcomer},
    {"ApiMasterAuthentication.login",
     "player_name:text, password_hash:text, auth_type:text=auth_type_by_hash, distinct_session_id_needed:text=true",
     "success:bool, message?:prose, player_id?:int, sessionid?:text, is_deleted?:bool", login, newcomer},
    {"ApiMasterPlayerRegistration.validateIntent", intent, "username?[]:prose, email?[]:prose, password?[]:prose",
     validateIntent, newcomer},
    {"ApiMasterPlayerRegistration.registerAndLoginToBestWorld", intent,
     "status:text, message?:prose, master_session_id?:text, player_id?:int, passwordhash?:text, world_id?:text",
     registerPlayer, newcomer},
    {"ApiMasterPlayerRegistration.registerAndLoginGuest", "",
     "status:text, message?:prose, master_session_id:text, player_id:int, nickname:text, password_hash:text, "
     "world_id:text",
     registerGuest, newcomer},
    {"ApiPlayer.requestPassword", "username:text, email:text", "", requestPassword, newcomer},
    {"ApiMasterDeletion.restore", "", "", restore},
    {"ApiEnvironment.getMarketList", "", "{}.id:text", marketList, {.stranger = true}},
    {"ApiMobile.dummyFetch", "", "", noted, {.get = true, .stranger = true}},
};

const Call<Visit> accountCalls[] = {
    {"ApiPlayerGuest.setName", "name:text", "success:bool, error?:prose", setName},
    {"ApiPlayerGuest.setEmailAndPassword", "email:text, password:text",
     "success:bool, error?:prose, password_hash?:text", setEmailAndPassword},
};

}  // namespace

extern const Feature accountFeature{.masterCalls = accountMasterCalls, .calls = accountCalls};

}  // namespace korvadia::practice
