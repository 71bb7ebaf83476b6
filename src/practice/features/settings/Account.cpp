/*
 * Answers the account settings: address, activation code, password, restart and deletion. Nothing
 * runs on a timer: a change of address is stored with its time, and EmailChange works out its
 * state whenever someone asks. What would come by email goes into the session's message instead.
 * Restart and deletion only leave a "refusal" in the player's record, while accountOf, emailOf,
 * offerPassword and fits also serve code outside this namespace block.
 */
#include "practice/features/settings/Accounts.h"

#include "core/Text.h"

namespace korvadia::practice {
namespace {

constexpr Seconds confirmationTime = 600, changePause = 14 * day, deletionTime = 7 * day;

// Goes through fits, so typing a newly offered password here also puts it into force.
void checkPassword(const Visit& visit) {
    Record& account = accountOf(visit);
    if (!fits(account, Realm::hashed(account, text(visit.params, "password"))))
        throw Refusal("This is not your password.");
}

// The address

struct EmailChange {
    // With a request at time t, the state is "active" until t + 600 seconds, then "pending" for 14
    // days, then "normal" again. Without a request the defaults stay, and a confirmedAt of 0 says
    // that there was none.
    EmailChange(const Record& account, Seconds now) {
        const json::value* change = account.if_contains("email_change");
        if (!change) return;
        oldEmail = text(change->as_object(), "old_email");
        confirmedAt = whole(change->as_object(), "requested_at") + confirmationTime;
        state = now < confirmedAt ? "active" : now < confirmedAt + changePause ? "pending" : "normal";
    }

    std::string state = "normal", oldEmail;
    Seconds confirmedAt = 0;
};

// An address is valid if the player has sent its code, or has confirmed it as a new address.
bool isValidated(const Record& account, Seconds now) {
    const EmailChange change(account, now);
    // A change counts as confirmed merely because its 600 seconds are over; the player does
    // nothing for it.
    return flag(account, "email_validated") || (change.confirmedAt > 0 && change.state != "active");
}

json::value emailSettings(const Visit& visit) {
    const Record& account = accountOf(visit);
    const Seconds now = visit.world.now();
    return {{"email", emailOf(account, now)}, {"email_validated", isValidated(account, now)}};
}

json::value emailStatus(const Visit& visit) {
    const Record& account = accountOf(visit);
    const EmailChange change(account, visit.world.now());
    // The account holds the new address from the request on, so it is named only while the change
    // is active or pending.
    return {{"state", change.state},
            {"current_email", emailOf(account, visit.world.now())},
            {"new_email", change.state == "normal" ? "" : text(account, "email")},
            {"old_email", change.oldEmail},
            {"date_process_timeout", change.confirmedAt + changePause}};
}

json::value changeEmail(const Visit& visit) {
    checkPassword(visit);
    Record& account = accountOf(visit);
    const std::string email = trimmed(text(visit.params, "email"));
    if (email.find('@') == std::string::npos) throw Refusal("This is no email address.");
    if (EmailChange(account, visit.world.now()).state != "normal")
        throw Refusal("You can change your address only once in 14 days.");
    // Has to come before the new request is written, as isValidated reads the previous
    // "email_change", which may be what made the old address valid.
    account["email_validated"] = isValidated(account, visit.world.now());
    // Keeps the old address before the next line overwrites it; emailOf still gives the old one
    // while the change is active.
    account["email_change"] = {{"old_email", text(account, "email")}, {"requested_at", visit.world.now()}};
    account["email"] = email;
    return emailStatus(visit);
}

// Each address has another code.
std::string activationCode(const Record& account, Seconds now) {
    // The code is worked out anew each time and not stored, so asking again gives the same one. It
    // follows the address in force: when a new address takes over after 600 seconds, the old code
    // no longer fits.
    std::string code = Realm::hashed(account, emailOf(account, now)).substr(0, 6);
    // Turns each sign into a digit by its character code: 'a' is 97 and becomes '7'.
    for (char& sign : code) sign = char('0' + sign % 10);
    return code;
}

json::value sendActivationCode(const Visit& visit) {
    visit.session.message = "Your activation code is " + activationCode(accountOf(visit), visit.world.now()) + ".";
    return nullptr;
}

json::value validateEmail(const Visit& visit) {
    Record& account = accountOf(visit);
    if (trimmed(text(visit.params, "code")) != activationCode(account, visit.world.now()))
        throw Refusal("This code is wrong. You can ask for it once more.");
    account["email_validated"] = true;
    return nullptr;
}

// Password, restart and end

json::value changePassword(const Visit& visit) {
    // This only offers a password. The present one stays in force until fits sees the new one.
    visit.session.message = "Your new password is " + offerPassword(accountOf(visit)) + ".";
    return nullptr;
}

// There is no link in an email here. The player confirms by a second request with the player's name: whoever has missed
// the first answer would repeat the password.
json::value requestRestart(const Visit& visit) {
    if (!flag(visit.params, "confirmed")) throw Refusal("Tick the box if you want to lose everything and start anew.");
    // Without an earlier request the time is 0, which lies far more than 600 seconds back. After a
    // request at 1000, the name is accepted up to and including 1600.
    const bool isAsked = visit.world.now() - whole(visit.player, "restart_asked_at") <= confirmationTime;
    const auto typed = lowerCase(trimmed(text(visit.params, "password")));
    // A first request, a late one and a mistyped name all end here: they need the password, and
    // the 10 minutes begin again.
    if (!isAsked || typed != lowerCase(text(visit.player, "name"))) {
        checkPassword(visit);
        visit.player["restart_asked_at"] = visit.world.now();
        visit.session.message = "No email comes here: to confirm, enter your name as the password within 10 minutes.";
        return nullptr;
    }
    // Nothing is deleted here. The restart is only noted in the player's record for the next
    // login.
    visit.player["refusal"] = {{"status", "player_deleted"}};
    visit.session.message = "At your next login you start anew.";
    return nullptr;
}

json::value deleteAccount(const Visit& visit) {
    checkPassword(visit);
    // Uses the same field as the restart, so the later of the two requests replaces the earlier
    // one.
    visit.player["refusal"] = {{"status", "show_reject_deletion_request"},
                               {"delete_time", visit.world.now() + deletionTime}};
    visit.session.message = "At your login you can still cancel the deletion for 7 days.";
    return nullptr;
}

constexpr const char* emailAnswer =
    "state:text, current_email:text, new_email:text, old_email:text, date_process_timeout:number";

const Call<Visit> accountCalls[] = {
    {"ApiPlayer.getEmail", "", "email_validated:bool, email:text", emailSettings, {.version = 2}},
    {"ApiEmailChange.getCurrentState", "", emailAnswer, emailStatus, {.version = 3}},
    {"ApiEmailChange.createChangeRequest",
     "email:text|null, password:text|null",
     emailAnswer,
     changeEmail,
     {.version = 3}},
    {"ApiPlayer.validateEmail", "code:text|null", "", validateEmail},
    {"ApiPlayer.resendValidationEmail", "", "", sendActivationCode},
    {"ApiPlayer.changePassword", "", "", changePassword},
    {"ApiPlayer.requestRestartEmail", "password:text|null, confirmed:bool", "", requestRestart},
    {"ApiPlayer.deleteAccount", "password:text|null", "", deleteAccount},
};

}  // namespace

// Gives the realm's own record and not a copy, so what the calls change in it is kept.
Record& accountOf(const Visit& visit) {
    const auto account = visit.realm.accounts().find(visit.playerId());
    if (account == visit.realm.accounts().end()) throw Refusal("You have no account.");
    return account->second;
}

// Guests get an address made from their id, whatever else the account holds. For others the old
// address stands until the change has run its 600 seconds.
std::string emailOf(const Record& account, Seconds now) {
    if (flag(account, "guest")) return std::to_string(whole(account, "id")) + "@guest.korvadia.example";
    const EmailChange change(account, now);
    return change.state == "active" ? change.oldEmail : text(account, "email");
}

std::string offerPassword(Record& account) {
    // of syllables, such as "gerotina": the player has to keep it in mind
    constexpr std::string_view consonants = "bdfgklmnprstvw", vowels = "aeiou";
    // Made from the present password's hash, so asking twice offers the same password until it is
    // taken into use.
    const std::string source = Realm::hashed(account, text(account, "password_hash"));
    std::string password;
    // Each round uses two signs of the hash, one for a consonant and one for a vowel, which makes
    // four syllables. The signs "aa" give "wi": 97 % 14 is 13, and 97 % 5 is 2.
    for (int sign = 0; sign < 8; sign += 2) {
        password += consonants[source[sign] % consonants.size()];
        password += vowels[source[sign + 1] % vowels.size()];
    }
    // Only the hash is kept, so the caller has to show the returned password now.
    account["next_password_hash"] = Realm::hashed(account, password);
    return password;
}

bool fits(Record& account, const std::string& hash) {
    // The first use of an offered password makes it the real one, and from then on the old one
    // fails. Until then both fit. The test for an empty hash keeps a missing offer, which reads as
    // empty text, from matching.
    if (!hash.empty() && hash == text(account, "next_password_hash")) {
        account["password_hash"] = hash;
        account.erase("next_password_hash");
    }
    return hash == text(account, "password_hash");
}

extern const Feature accountSettingsFeature{.calls = accountCalls};

}  // namespace korvadia::practice
