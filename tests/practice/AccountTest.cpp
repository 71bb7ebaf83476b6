/*
 * Tests how accounts are registered, found, saved and let into the worlds of the practice servers.
 * Most calls go through askMaster(), which speaks to the master server, while given() and visit()
 * reach into a single world. Tests that need a certain past load it as JSON; the others register
 * players or guests first. What the answers say is then compared with what the worlds hold.
 */
#include "practice/Player.h"
#include "practice/Practice.h"

namespace korvadia::practice {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

class Account : public Practice {
protected:
    // A complete form except for the four values given, so a test can spoil single fields. The
    // terms are accepted in each case.
    static Record intent(const char* name, const char* password, const char* again, const char* email) {
        return {{"intent_validator", "Default"},
                {"intent",
                 {{"name", name},
                  {"password", password},
                  {"password_confirmation", again},
                  {"email", email},
                  {"terms_accepted", true},
                  {"captcha", ""}}}};
    }
    // Enters with the hash that a registration has handed out, in place of the password.
    Record loginByHash(const std::string& name, const std::string& hash) {
        return result(player.askMaster("ApiMasterAuthentication.login", {{"player_name", name},
                                                                         {"password_hash", hash},
                                                                         {"auth_type", "auth_type_by_hash"},
                                                                         {"distinct_session_id_needed", "true"}}));
    }
};

TEST_F(Account, IsRegisteredOnceAndEntersByPasswordAndByHash) {
    // The names of the fields that the server objects to; none means that the form is accepted.
    const auto errors = [&](const Record& form) {
        std::vector<std::string> fields;
        for (const auto& [field, messages] :
             result(player.askMaster("ApiMasterPlayerRegistration.validateIntent", form)))
            fields.emplace_back(field);
        return fields;
    };
    // Each value is wrong in its own way: a name of three letters, a repetition that differs from
    // the password, and an address without an @. The form sends "name", but the answer calls the
    // field "username".
    EXPECT_THAT(errors(intent("Leo", "secret", "secrets", "nowhere")), ElementsAre("username", "email", "password"));
    const Record leonidas = intent("Leonidas", "secret", "secret", "leonidas@sparta.gr");
    EXPECT_THAT(errors(leonidas), IsEmpty());

    const std::string call = "ApiMasterPlayerRegistration.registerAndLoginToBestWorld";
    const Record registered = result(player.askMaster(call, leonidas));
    EXPECT_EQ(text(registered, "status"), "login");
    EXPECT_EQ(text(registered, "world_id"), "de1");
    // The same form a second time is refused with a message, as the name now belongs to the first
    // account.
    EXPECT_EQ(text(result(player.askMaster(call, leonidas)), "message"), "This name is taken.");

    player.enter("Leonidas", "secret");
    EXPECT_GT(player.town(), 0);
    const Record again = loginByHash("Leonidas", text(registered, "passwordhash"));
    EXPECT_TRUE(flag(again, "success"));
    EXPECT_EQ(whole(again, "player_id"), whole(registered, "player_id"));
    // The plain password must not pass for a hash.
    EXPECT_FALSE(flag(loginByHash("Leonidas", "secret"), "success"));
    EXPECT_THAT(servers.complaints(), IsEmpty());
}

TEST_F(Account, IsFoundWithoutItsCapitalsIfNoNameFitsExactly) {
    // The two names differ only in their capitals, and the passwords tell which account has been
    // opened.
    servers.load(
        R"({"accounts": {"7": {"name": "ÄGEUS", "password": "sail"}, "8": {"name": "Ägeus", "password": "sea"}}})");
    const auto opened = [&](const char* name, const char* password) {
        return whole(result(player.askMaster("ApiMasterAuthentication.login", {{"player_name", name},
                                                                               {"password", password},
                                                                               {"auth_type", "auth_type_normal"},
                                                                               {"distinct_session_id_needed", "true"},
                                                                               {"clean_logout", "true"}})),
                     "player_id");
    };
    // This spelling fits neither name exactly, so capitals are set aside, and the password opens
    // account 7. "Ägeus" is exactly the name of 8, so the password of 7 does not help there, and
    // the missing player_id reads as 0.
    EXPECT_EQ(opened("ägeus", "sail"), 7);
    EXPECT_EQ(opened("Ägeus", "sea"), 8);
    EXPECT_EQ(opened("Ägeus", "sail"), 0);
}

TEST_F(Account, CanBeSavedBeforeTheRegistrationIsAnswered) {
    std::vector<std::string> kept;
    // save() is called inside the callback, while the registration is still under way. The list is
    // declared before the servers, because their callback writes to it.
    const Servers keeping({.towns = 1, .accountsChanged = [&](const auto& save) { kept.push_back(save()); }});
    const Record guest = result(Caller(keeping).askMaster("ApiMasterPlayerRegistration.registerAndLoginGuest"));
    // Exactly one save, and it already contains the hash that the guest is told only afterwards.
    EXPECT_THAT(kept, ElementsAre(testing::HasSubstr(text(guest, "password_hash"))));
}

TEST_F(Account, OfAGuestIsCompletedInTheWorld) {
    enter();
    EXPECT_TRUE(flag(given("ApiPlayerGuest.setName", {{"name", "Nikos"}}), "success"));
    const Record completed =
        given("ApiPlayerGuest.setEmailAndPassword", {{"email", "nikos@korinth.gr"}, {"password", "secret"}});
    EXPECT_TRUE(flag(loginByHash("Nikos", text(completed, "password_hash")), "success"));
    // Remembered before the second login: the same town shows that the guest has become this
    // account and no new player was made.
    const Id town = player.town();
    player.enter("Nikos", "secret");
    EXPECT_EQ(player.town(), town);
}

TEST_F(Account, BringsGoldAdvisorsPurchasesAndArtifactsAlongFromClosedWorlds) {
    // Two worlds of this language closed 60 seconds ago, and de4 is still open. The different
    // amounts of gold show in the sum where it came from.
    servers.load(R"({
        "accounts": {"7": {"name": "Helena", "password": "troy"}}, "newcomer": {"gold": 5},
        "worlds": {
            "de1": {"towns": {}, "artifact_levels": true},
            "de2": {"towns": {}, "shutdown_in": -60, "players": {"7": {
                "gold": 70, "zeus_spark": true, "advisors": {"priest": {"ends_in": 900}, "trader": {"ends_in": -90}},
                "towns": [{}],
                "records": {
                    "purchases": [{"product": "korva.gold.100"}],
                    "trades": [{"destination_town": 0, "arrival_in": 900, "gold": 15}],
                    "artifacts": [{"artifact": "ambrosia", "level": 2}, {"artifact": "golden_fleece", "level": 4}]}}}},
            "de3": {"towns": {}, "shutdown_in": -60, "players": {"7": {
                "gold": 300, "records": {"artifacts": [{"artifact": "ambrosia", "level": 3}]}}}},
            "de4": {"towns": {}, "players": {"7": {"gold": 9000}}},
            "en1": {"towns": {}}
        }
    })");
    // Entering twice must not bring the possessions along twice.
    for (int time = 0; time < 2; ++time) player.enter("Helena", "troy");
    Caller(servers, "en").enter("Helena", "troy");
    servers.visit("de1", [](World& world) {
        const Record& helena = world.get("players", 7);
        // The newcomer's 5, 70 and the 15 still travelling from de2, and 300 from de3 make 390.
        // The 9000 of de4 stay there, as that world is open.
        EXPECT_EQ(whole(helena, "gold"), 390) << "with what was still under way when the world closed";
        // The priest had 900 seconds left now and so 960 when the world closed 60 seconds ago. The
        // trader ended 90 seconds ago, before the closing, and is not brought along.
        EXPECT_EQ(advisorEnd(helena, "priest"), world.now() + 960) << "what was left when the world closed";
        EXPECT_FALSE(hasAdvisor(world, helena, "trader"));
        EXPECT_EQ(world.table("purchases").size(), 1);
        std::map<std::string, std::int64_t> levels;
        for (const auto& [id, artifact] : world.table("artifacts"))
            levels[text(artifact, "artifact")] = whole(artifact, "level");
        // Ambrosia was at level 2 in one world and 3 in the other, and the higher level counts.
        // The spark, a mere flag in de2, has become an artifact. The map sorts by name, hence this
        // order.
        EXPECT_THAT(levels, ElementsAre(Pair("ambrosia", 3), Pair("golden_fleece", 4), Pair("zeus_spark", 1)));
    });
    servers.visit("en1", [](World& world) {
        const Record& helena = world.get("players", 7);
        // The gold of the closed worlds does not reach the world of the other language, but the
        // spark does.
        EXPECT_EQ(whole(helena, "gold"), 5);
        EXPECT_TRUE(flag(helena, "zeus_spark") && flag(helena, "olympus_artifact_unlocked"));
        EXPECT_FALSE(flag(helena, "domination_artifact_unlocked"));
    });
}

TEST_F(Account, FindsAnOpenWorldHoweverManyHaveClosed) {
    for (const char* open : {"de1", "de2", "de3"}) {
        const Record guest = result(player.askMaster("ApiMasterPlayerRegistration.registerAndLoginGuest"));
        EXPECT_EQ(text(guest, "world_id"), open);
        // A closing time of this very moment counts as closed, so the next guest has to be sent to
        // another world.
        servers.visit(open, [](World& world) { world.settings()["shutdown_at"] = world.now(); });
    }
}

TEST_F(Account, IsToldWhyItMayNotEnter) {
    enter();
    servers.visit("de1", [](World& world) {
        // The player that enter() has brought into the world; the pointer is used unchecked, so
        // enter() must come first.
        world.find("players", 1001)->emplace("refusal", Record{{"status", "banned_world"}, {"h", "x"}});
    });
    const Record entry{{"world_id", "de1"}, {"terminate_vacation_confirmed", false}};
    const auto status = [&] {
        return text(result(player.askMaster("ApiMasterGameBridge.loginToGameWorld", entry)), "status");
    };
    EXPECT_EQ(status(), "banned_world");
    // Hands back the h of the refusal together with the choice, after which the same login goes
    // through.
    player.askMaster("ApiBannedPlayer.acceptPunishment", {{"world_id", "de1"}, {"h", "x"}, {"option", "restart"}});
    EXPECT_EQ(status(), "login");
}

}  // namespace
}  // namespace korvadia::practice
