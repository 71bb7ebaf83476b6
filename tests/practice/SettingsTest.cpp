/*
 * Takes a player with a name and a password through the rules for push settings, email address,
 * password, restart, deletion and vacation. Most tests ask for something, move the clock to one
 * second before a limit and then onto it, and compare the answers on both sides. What a player
 * meets at the door is read from the status of a login through the master, which also answers when
 * the world itself no longer lets the player in. Where play cannot bring about a state, the test
 * writes it straight into the tables of the world, in which the player has the id 1001.
 */
#include "Practice.h"

namespace korvadia::practice {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;

// A player with an account, in a world.
class Settings : public Practice {
protected:
    static constexpr int hours = 3600, days = 24 * hours;

    // Turns the guest into an account. Later logins use exactly this name and password, and the
    // address is the one from which the change of address starts.
    void SetUp() override {
        enter();
        given("ApiPlayerGuest.setEmailAndPassword", {{"email", "nikos@korinth.example"}, {"password", "secret"}});
        given("ApiPlayerGuest.setName", {{"name", "Nikos"}});
    }
    // Runs after every test here, so a complaint of the servers fails a test whose own
    // expectations all held.
    void TearDown() override { EXPECT_THAT(servers.complaints(), IsEmpty()); }

    // The text of the refusal, or the message beside the result.
    std::string said(const std::string& call, const Record& params = {}, int version = 1) {
        const Record answer = player.ask(call, params, {.version = version});
        return text(answer, "error_message") + text(answer, "message");
    }
    // Takes the last word without its closing character. From "Code 7Q4." the last space is at 4,
    // so the word starts at 5, and 9 - 5 - 1 = 3 characters give "7Q4". The message must therefore
    // end in the code and one punctuation mark.
    std::string codeIn(const std::string& message) {
        const auto start = message.rfind(' ') + 1;
        return message.substr(start, message.size() - start - 1);
    }
    // Asks the master for entry to a world. With endsVacation the player agrees to break off a
    // vacation, which can change what later calls find.
    Record atLogin(const char* world = "de1", bool endsVacation = false) {
        return result(player.askMaster("ApiMasterGameBridge.loginToGameWorld",
                                       {{"world_id", world}, {"terminate_vacation_confirmed", endsVacation}}));
    }
    std::string status() { return text(atLogin(), "status"); }
};

TEST_F(Settings, OfPushNotificationsTakeOnlyWhatThereIs) {
    // Every text contains the empty string, so a row without a refusal proves nothing in the loop.
    // Its value is checked by the settings read back at the end.
    const struct {
        const char *type, *enabled, *refusal;
    } wishes[] = {{"incoming_attack", "false", ""},
                  {"incoming_attack", "maybe", "no such notification"},
                  {"meteor", "true", "no such notification"},
                  {"push_notification_minute_delay", "10", ""},
                  {"push_notification_minute_delay", "11", "too high"},
                  {"push_notification_point_cutoff", "9999999", ""},
                  {"push_notification_point_cutoff", "99999999999999999999", "Type a number"},
                  {"push_notification_point_cutoff", "-1", "Type a number"},
                  {"push_notification_point_cutoff", "", "Type a number"}};
    for (const auto& wish : wishes)
        EXPECT_THAT(said("ApiPushNotifications.changeSetting",
                         {{"return_settings", true}, {"type", wish.type}, {"enabled", wish.enabled}}),
                    HasSubstr(wish.refusal))
            << wish.type << " " << wish.enabled;
    // These values also show that the refused rows changed nothing: "maybe" came after "false",
    // "11" after "10", and three bad numbers after "9999999".
    const Record kept = given("ApiPushNotifications.getSettings").at("settings").as_object();
    EXPECT_FALSE(flag(kept, "incoming_attack"));
    EXPECT_EQ(whole(kept, "push_notification_minute_delay"), 10);
    EXPECT_EQ(whole(kept, "push_notification_point_cutoff"), 9999999);
}

TEST_F(Settings, AnAddressIsChangedWithTime) {
    const auto isValidated = [&] { return flag(given("ApiPlayer.getEmail", {}, {.version = 2}), "email_validated"); };
    EXPECT_FALSE(isValidated());

    // Takes JSON values instead of strings so that a null password can be sent as well.
    const auto change = [&](const json::value& email, const json::value& password) {
        return said("ApiEmailChange.createChangeRequest", {{"email", email}, {"password", password}}, 3);
    };
    const auto now = [&] {
        const Record status = given("ApiEmailChange.getCurrentState", {}, {.version = 3});
        return text(status, "state") + " " + text(status, "current_email");
    };
    EXPECT_THAT(change("nikos@argos.example", "guess"), HasSubstr("not your password"));
    EXPECT_THAT(change("nikos@argos.example", nullptr), HasSubstr("not your password"));
    EXPECT_THAT(change("argos", "secret"), HasSubstr("no email address"));
    // The three refused requests have left no trace in the state.
    EXPECT_EQ(now(), "normal nikos@korinth.example");
    EXPECT_EQ(change("nikos@argos.example", "secret"), "");
    // The old address stays in force for ten minutes: at 599 seconds the request is still active,
    // at 600 the new address has taken over.
    pass(599);
    EXPECT_EQ(now(), "active nikos@korinth.example");
    pass(1);
    EXPECT_EQ(now(), "pending nikos@argos.example");
    // The new address already counts, but the state stays pending and blocks a further change
    // until 14 more days have passed.
    EXPECT_THAT(change("nikos@thebes.example", "secret"), HasSubstr("once in 14 days"));
    pass(14 * days);
    EXPECT_EQ(now(), "normal nikos@argos.example");
    EXPECT_EQ(change("nikos@thebes.example", "secret"), "");
    // No code was entered in this test. The completed change is enough to make the address count
    // as validated.
    EXPECT_TRUE(isValidated());
}

TEST_F(Settings, AnAddressIsValidatedByItsCode) {
    const std::string code = codeIn(said("ApiPlayer.resendValidationEmail"));
    // A null code is refused like a wrong one and does not use up the real code, which is accepted
    // next.
    EXPECT_THAT(said("ApiPlayer.validateEmail", {{"code", nullptr}}), HasSubstr("wrong"));
    EXPECT_EQ(said("ApiPlayer.validateEmail", {{"code", code}}), "");
    EXPECT_TRUE(flag(given("ApiPlayer.getEmail", {}, {.version = 2}), "email_validated"));
}

TEST_F(Settings, ANewPasswordReplacesTheOldOneWhenItIsFirstUsed) {
    // Tries a full login by name and tells only whether it succeeded.
    const auto opens = [&](const std::string& password) {
        return flag(result(player.askMaster("ApiMasterAuthentication.login", {{"player_name", "Nikos"},
                                                                              {"password", password},
                                                                              {"auth_type", "auth_type_normal"},
                                                                              {"distinct_session_id_needed", "true"},
                                                                              {"clean_logout", "true"}})),
                    "success");
    };
    const std::string password = codeIn(said("ApiPlayer.changePassword"));
    // The old password must be tried before the new one, since the first login with the new one
    // ends it.
    EXPECT_TRUE(opens("secret"));
    EXPECT_EQ(codeIn(said("ApiPlayer.changePassword")), password) << "the player may have missed the first answer";
    EXPECT_TRUE(opens(password));
    EXPECT_FALSE(opens("secret"));
    // Once the new password is in use, a further request makes another one instead of repeating
    // it.
    EXPECT_NE(codeIn(said("ApiPlayer.changePassword")), password);
}

TEST_F(Settings, ARestartAndADeletionAreMetAtTheLogin) {
    const Id town = player.town();
    const auto restart = [&](const char* password, bool isConfirmed) {
        return said("ApiPlayer.requestRestartEmail", {{"password", password}, {"confirmed", isConfirmed}});
    };
    EXPECT_THAT(restart("guess", true), HasSubstr("not your password"));
    EXPECT_THAT(restart("secret", false), HasSubstr("Tick the box"));
    EXPECT_EQ(status(), "login");
    // The second round shows that the first request has lapsed after 601 seconds: the name is
    // again taken for a wrong password, and the restart has to be asked for anew.
    for (int time = 0; time < 2; ++time) {
        EXPECT_THAT(restart("Nikos", true), HasSubstr("not your password"));
        // Sending the password again while the request is open repeats the same answer, so a lost
        // answer does no harm.
        for (const char* answer : {"lost", "read"})
            EXPECT_THAT(restart("secret", true), HasSubstr("enter your name")) << answer;
        EXPECT_EQ(status(), "login");
        pass(601);
    }
    restart("secret", true);
    // At exactly 600 seconds the request still holds. The name is accepted in small letters and
    // with a space after it.
    pass(600);
    EXPECT_THAT(restart("nikos ", true), HasSubstr("start anew"));
    // What belongs to the account and not to the game played so far. Each of these fields must
    // come through the restart unchanged.
    const Record lasting = recordFrom(R"({"gold": 5000, "extra_hero_slots": 2, "inventory_slots": 9, "zeus_spark": true,
        "athlete": {"extra_slot_count": 1}, "advisors": {"curator": {"ends_at": 1800000000}}})");
    servers.visit("de1", [&](World& world) {
        world.add("heroes", {{"player_id", 1001}, {"type", "atalanta"}});
        world.add("purchases", {{"player_id", 1001}, {"product", "korva.gold.100"}});
        for (const auto& [key, value] : lasting) (*world.find("players", 1001))[key] = value;
    });
    EXPECT_EQ(status(), "player_deleted");
    const Record anew{{"world_id", "de1"}, {"terminate_vacation_confirmed", false}};
    // The new game is created through the master before the player enters. The player keeps the id
    // 1001 but gets another town.
    player.askMaster("ApiMasterGameBridge.loginToNewGameWorld", anew);
    player.enter("Nikos", "secret");
    EXPECT_NE(player.town(), town);
    servers.visit("de1", [&](World& world) {
        EXPECT_THAT(world.table("heroes"), IsEmpty());
        EXPECT_EQ(world.table("purchases").size(), 1) << "not booked yet";
        for (const auto& [key, value] : lasting) EXPECT_EQ((*world.find("players", 1001))[key], value) << key;
    });

    EXPECT_THAT(said("ApiPlayer.deleteAccount", {{"password", "guess"}}), HasSubstr("not your password"));
    said("ApiPlayer.deleteAccount", {{"password", "secret"}});
    // A deletion waits seven days. Up to the last second the login offers to take it back.
    pass(7 * days - 1);
    EXPECT_EQ(status(), "show_reject_deletion_request");
    player.askMaster("ApiMasterGameBridge.rejectDeleteRequestFromMaster", {{"world_id", "de1"}});
    player.enter("Nikos", "secret");
    // The withdrawn request is gone, so the account has to be given up again, with seven days of
    // its own.
    said("ApiPlayer.deleteAccount", {{"password", "secret"}});
    pass(7 * days);
    EXPECT_EQ(status(), "player_deleted");
}

TEST_F(Settings, AVacationKeepsThePlayerOutOfAllWorlds) {
    const auto buy = [&](std::int64_t count) { return said("ApiPlayer.buyVacationDays", {{"days", count}}); };
    // One coin short of three days at 50 gold each: 3 * 50 = 150 is refused, 2 * 50 = 100 is paid.
    servers.visit("de1", [](World& world) { (*world.find("players", 1001))["gold"] = 149; });
    EXPECT_THAT(buy(0), HasSubstr("Choose"));
    EXPECT_THAT(buy(INT64_MIN), HasSubstr("Choose"));
    EXPECT_THAT(buy(6), HasSubstr("that many"));
    EXPECT_THAT(buy(3), HasSubstr("not have enough gold"));
    EXPECT_EQ(buy(2), "");
    const Record coming = given("ApiPlayer.startVacation");
    EXPECT_EQ(text(coming, "vacation_started_at"), "on 15/11/2023 at 00:13");
    // 14 days of the year and 2 bought make 16. At most 5 can be bought, so 3 remain, and the 6
    // above were too many.
    EXPECT_EQ(whole(coming, "unused_vacation_days"), 16);
    EXPECT_EQ(whole(coming, "max_vacation_days_bonus"), 3);
    EXPECT_THAT(said("ApiPlayer.startVacation"), HasSubstr("already"));

    // A vacation begins one hour after it is asked for. Until then the player can still log in,
    // and afterwards the running session is refused.
    pass(hours - 1);
    EXPECT_EQ(status(), "login");
    pass(1);
    EXPECT_EQ(text(player.ask("ApiPlayer.getVacation"), "status"), "invalid_session");
    EXPECT_THAT(said("ApiPlayer.getVacation"), HasSubstr("vacation has begun"));
    // Another world asks the same question, since the vacation holds for the account and not for
    // one world.
    EXPECT_EQ(text(atLogin("de2"), "status"), "confirm_terminate_vacation");
    pass(2 * days - 1);
    // Even with the player's consent a vacation cannot end before 48 hours are over.
    EXPECT_EQ(text(atLogin("de1", true), "status"), "confirm_terminate_vacation");
    pass(2);
    // A day that has begun counts in full: after two days and one second three are used, and 16 -
    // 3 = 13.
    EXPECT_EQ(whole(atLogin(), "unused_vacation_days"), 13);
    EXPECT_EQ(text(atLogin("de1", true), "status"), "login");

    player.enter("Nikos", "secret");
    const Record after = given("ApiPlayer.getVacation");
    EXPECT_EQ(whole(after, "unused_vacation_days"), 13);
    EXPECT_EQ(after.at("vacation_logs").as_array().size(), 1u);
    // The renewal is given in seconds and the clock runs in milliseconds, hence the division.
    pass(int(whole(after, "can_buy_new_days_at") - time / 1000));
    // The renewal sets the days back to 14 and does not add them to the 13 left over.
    EXPECT_EQ(whole(given("ApiPlayer.getVacation"), "unused_vacation_days"), 14);

    given("ApiPlayer.startVacation");
    pass(hours + 14 * days - 1);
    EXPECT_EQ(status(), "confirm_terminate_vacation");
    pass(1);
    EXPECT_EQ(status(), "login") << "the days are used up";
    player.enter("Nikos", "secret");
    EXPECT_EQ(whole(given("ApiPlayer.getVacation"), "unused_vacation_days"), 0);
    EXPECT_EQ(given("ApiPlayer.getVacation").at("vacation_logs").as_array().size(), 2u);

    servers.visit("de1", [](World& world) { (*world.find("players", 1001))["gold"] = 50; });
    EXPECT_EQ(buy(1), "");
    given("ApiPlayer.startVacation");
    pass(hours + 2 * days - 1);
    EXPECT_EQ(status(), "confirm_terminate_vacation") << "no vacation is shorter than 48 hours";
    pass(1);
    EXPECT_EQ(status(), "login");
}

TEST_F(Settings, AVacationOverTheRenewalTakesItsDaysFromBothYears) {
    // The vacation is asked for an hour early, so that it begins exactly ten days before the
    // renewal, with 14 + 1 = 15 days to spend.
    const Seconds renewal = whole(given("ApiPlayer.getVacation"), "can_buy_new_days_at");
    const auto passTo = [&](Seconds moment) { pass(int(moment - time / 1000)); };
    passTo(renewal - 10 * days - hours);
    player.enter("Nikos", "secret");
    servers.visit("de1", [](World& world) { (*world.find("players", 1001))["gold"] = 50; });
    given("ApiPlayer.buyVacationDays", {{"days", 1}});
    given("ApiPlayer.startVacation");
    passTo(renewal + 2 * days);
    // Only the two days since the renewal are taken from the new 14, which leaves 12.
    EXPECT_EQ(whole(atLogin(), "unused_vacation_days"), 12);
    // Ten days before the renewal and five after it make up the 15, so on the fourth day it still
    // runs and on the fifth it is over.
    for (const int later : {4, 5}) {
        passTo(renewal + later * days);
        EXPECT_EQ(status(), later == 4 ? "confirm_terminate_vacation" : "login")
            << "a vacation lasts as long as the days with which it began";
    }
    player.enter("Nikos", "secret");
    // The new year has paid for five days: 14 - 5 = 9.
    EXPECT_EQ(whole(given("ApiPlayer.getVacation"), "unused_vacation_days"), 9);
}

}  // namespace
}  // namespace korvadia::practice
