/*
 * Lets a guest log in to a practice world that turns him away, and checks what he is told and
 * where his answers lead. A test writes the refusal into the player's record in de1, logs in
 * again, then reads the dialog or toast and calls its callbacks directly. The way ends in a world
 * or in the list of worlds. The steps of a test build on one another, as the server and the stored
 * guest keep what earlier steps did.
 */
#include "client/account/Accounts.h"
#include "foundation/dates/DateUtils.h"
#include "models/player/PlayerModel.h"
#include "server/api/ApiCall.h"
#include "ui/dialogs/ExternalLinks.h"
#include "ui/dialogs/FlexibleDialogData.h"

namespace korvadia {
namespace {

using practice::Record;
using testing::Contains;
using testing::HasSubstr;

// A guest who doesn't get into the world at the first try.
class WorldEntry : public Accounts {
protected:
    struct Browser : Listener {
        void open(const std::string& url) { opened = url; }
        std::string opened;
    };
    WorldEntry() {
        DateUtils::setLocale("en_DK");
        get<OpenExternalLinkFromDravenholtSignal>().add(&browser, &Browser::open);
    }

    // The refusals are written into the record of an existing player, so the guest has to enter a
    // world once and leave it before a test can start.
    void SetUp() override {
        playAsGuest();
        player = guest()->playerId;
        leaveWorld();
    }
    // Tries again; this time the master server gives this answer.
    void comeBack(const Record& answer) {
        servers.visit("de1", [&](practice::World& world) { (*world.find("players", player))["refusal"] = answer; });
        tryAgain();
    }
    // Clears what the last try left, or the wait below would end at once on an old dialog or
    // toast. As it insists on one of the two, a login that says nothing has to be started with
    // playAsStoredGuest instead. A failed ASSERT_TRUE ends this helper but not the test that
    // called it.
    void tryAgain() {
        if (isInWorld()) leaveWorld();
        if (flow.get_step() == Step::playerWorldSelection) flow.close();
        servers.takeCalls();
        screen.dialog = nullptr;
        screen.toasts.clear();
        flow.playAsStoredGuest();
        ASSERT_TRUE(until([&] { return screen.dialog || !screen.toasts.empty(); }));
    }
    void conquer(const char* casualWorld) {
        servers.visit("de1", [&](practice::World& world) {
            for (const auto town : world.townsOf(player)) world.giveUp(town);
            (*world.find("players", player))["casual_world_id"] = casualWorld;
        });
        tryAgain();
    }
    void expectWorld(const char* why) {
        EXPECT_TRUE(until([&] { return isInWorld(); })) << why;
    }
    void expectWorldList(const char* why) {
        EXPECT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; })) << why;
        EXPECT_TRUE(guest()->isValid());
    }
    // The parameters of a call that was sent since the last time.
    std::string sent(const std::string& name) {
        // Takes the calls away, so a second question finds nothing. The last call of that name
        // counts, and without one the result is empty.
        std::string params;
        for (const auto& call : servers.takeCalls())
            if (call.name == name) params = call.params;
        return params;
    }

    practice::Id player = 0;
    Browser browser;
};

TEST_F(WorldEntry, ABannedPlayerCanAppeal) {
    comeBack({{"status", "banned"}, {"reason", "Bots"}, {"support_url", "https://help.example"}});
    EXPECT_EQ(screen.dialog->copytext, "Reason: Bots");
    screen.dialog->callback();
    EXPECT_EQ(browser.opened, "https://help.example");
    expectWorldList("after the appeal");

    comeBack({{"status", "banned"}});
    EXPECT_EQ(screen.dialog->copytext, "");
    EXPECT_FALSE(screen.dialog->isConfirmShown);
    screen.dialog->cancelCallback();
    expectWorldList("after the logout");
}

TEST_F(WorldEntry, APlayerBannedInOneWorldCanStartAnewThere) {
    comeBack({{"status", "banned_world"}});
    auto ban = as<FlexibleDialogData>(screen.dialog);
    EXPECT_EQ(ban->buttonList.size(), 1u);
    ban->closeButtonAction();
    expectWorldList("after closing");

    // START is in milliseconds, the server's dates are in seconds. START is 22:13 UTC, which the
    // server's clock, 7200 s ahead, shows as 00:13 on the next day. The ban ends 7200 s later at
    // 02:13 by that clock, so it counts as today, though in UTC midnight lies in between.
    const std::int64_t end = START / 1000 + 7200;
    comeBack({{"status", "banned_world"},
              {"reason", "Bots"},
              {"unban_date", end},
              {"server_gmt_offset", 7200},
              {"ban", "attackable"},
              {"allow_restart", true},
              {"support_url", "https://help.example"},
              {"h", "s3al"}});
    ban = as<FlexibleDialogData>(screen.dialog);
    EXPECT_THAT(ban->copytext, HasSubstr("Reason: Bots\n\nExpires: "));
    EXPECT_THAT(ban->copytext, testing::ContainsRegex("Today at 02.13"))
        << "2 hours after 22:13 UTC, by a clock 2 hours ahead";
    EXPECT_THAT(ban->copytext, HasSubstr("can still be attacked"));
    ASSERT_EQ(ban->buttonList.size(), 3u);
    EXPECT_TRUE(ban->isButtonListVertical);

    // The second button asks for confirmation first, and cancelling that must not lose the ban
    // with its other choices.
    ban->buttonList[1].action();
    screen.dialog->cancelCallback();
    EXPECT_EQ(as<FlexibleDialogData>(screen.dialog)->buttonList.size(), 3u) << "the ban is shown again";
    ban->buttonList[1].action();
    struct Wire : Listener {
        void hear(ApiCall& call) { sent += call.apiRequest.get_apiParams().view().write(); }
        std::string sent;
    } wire;
    get<ApiCallRequestedSignal>().add(&wire, &Wire::hear);
    screen.dialog->callback();
    expectWorld("after the restart");
    EXPECT_THAT(wire.sent, HasSubstr(R"("h":"s3al")"));
    EXPECT_THAT(wire.sent, HasSubstr(R"("direction":"random")"));
}

TEST_F(WorldEntry, AVacationEndsWhenThePlayerWants) {
    const std::int64_t now = loop.wallTime() / 1000;
    const auto vacation = [&](std::int64_t start) {
        return Record{{"status", "confirm_terminate_vacation"},
                      {"vacation_timeframe", {{"start", start}}},
                      {"min_vacation_hours", 48},
                      {"unused_vacation_days", 3}};
    };
    comeBack(vacation(now - 3600));
    EXPECT_THAT(screen.dialog->copytext, HasSubstr("You can end your vacation in 1d 23h"));
    EXPECT_FALSE(screen.dialog->isConfirmShown);
    screen.dialog->cancelCallback();
    expectWorldList("during the vacation");

    // 2147483647 plus 48 hours (172800 s) is 2147656447, too much for a signed 32-bit number. A
    // wrapped sum would lie in the past and offer an end of the vacation that isn't allowed yet.
    comeBack(vacation(2147483647));
    EXPECT_FALSE(screen.dialog->isConfirmShown) << "the earliest end is beyond an int";
    screen.dialog->cancelCallback();
    expectWorldList("before the vacation");

    comeBack(vacation(now - 50 * 3600));
    EXPECT_THAT(screen.dialog->copytext, HasSubstr("You still have 3 vacation days left."));
    screen.dialog->callback();
    expectWorld("after the vacation");
}

TEST_F(WorldEntry, ADeletedPlayerStartsAnew) {
    comeBack({{"status", "player_deleted"}});
    EXPECT_EQ(screen.dialog->headline, "Your account was deleted");
    screen.dialog->callback();
    expectWorld("with a new town");
    EXPECT_THAT(takeCalls(), Contains("ApiMasterGameBridge.loginToNewGameWorld"));
}

TEST_F(WorldEntry, ADeletionCanBeCalledOff) {
    // The text is made while the dialog is built, so the zone has to be set before the login.
    // START plus 600 s is 22:23:20 UTC on 14/11, and Athens is two hours ahead in November.
    setenv("TZ", "Europe/Athens", 1);
    tzset();
    comeBack({{"status", "show_reject_deletion_request"}, {"delete_time", START / 1000 + 600}});
    // TZ belongs to the whole process, so it is set back at once for the tests that follow.
    setenv("TZ", "UTC", 1);
    tzset();
    EXPECT_THAT(screen.dialog->copytext, HasSubstr("15/11/2023 at 00:23:20")) << "in the player's time zone";
    screen.dialog->callback();
    expectWorld("after all");
}

TEST_F(WorldEntry, AWorldMayBeClosed) {
    comeBack({{"status", "select_new_world"}});
    EXPECT_THAT(screen.toasts, testing::ElementsAre("Unable to login to world."));
    expectWorldList("of those that are open");
    servers.add({.kind = practice::Fault::Html, .call = "ApiMasterGameBridge.loginToGameWorld"});
    tryAgain();
    EXPECT_THAT(screen.toasts, testing::ElementsAre("Error logging in to world. Please try again."));
    expectWorldList("after a failure");

    // The refusal stands in the record in de1, so de2 lets the guest in.
    get<LoginManager>().loginToNewWorld("de2");
    expectWorld("an open one");
    leaveWorld();
    // tryAgain would demand a dialog or toast, which a login that succeeds needn't show, so the
    // flow is started by hand.
    flow.close();
    flow.playAsStoredGuest();
    expectWorld("the one in which the guest was last");
    leaveWorld();
    flow.close();
    registerPlayer();
    EXPECT_EQ(autoLogin()->worldId, "de1");
    EXPECT_EQ(guest()->worldId, "de2") << "another player's world is not the guest's";
}

TEST_F(WorldEntry, TheConsoleSaysWhatKeepsAPlayerOutWithoutAWord) {
    testing::internal::CaptureStderr();
    servers.visit("de1", [&](practice::World& world) {
        (*world.find("players", player))["refusal"] = Record{{"status", "welcome"}};
    });
    // This status brings neither dialog nor toast, so comeBack, which waits for one, can't be
    // used.
    flow.playAsStoredGuest();
    expectWorldList("after a status that the game doesn't know");
    get<LoginManager>().loginToWorld("fr1");
    EXPECT_EQ(testing::internal::GetCapturedStderr(),
              "The world \"de1\" can't be entered: The server has answered with the status \"welcome\"\n"
              "The world \"fr1\" can't be entered: Its id doesn't begin with that of its market, \"de\"\n");
}

TEST_F(WorldEntry, AConqueredPlayerFoundsAnotherTown) {
    conquer("");
    EXPECT_EQ(screen.dialog->headline, "Your empire was conquered");
    screen.dialog->callback();
    expectWorld("with a new town");
    EXPECT_THAT(sent("ApiGameLogin.finalizeGameLogin"), HasSubstr(R"("restart":false,"direction":"random")"));
}

TEST_F(WorldEntry, AConqueredPlayerCanGoOnInACasualWorld) {
    conquer("de2");
    EXPECT_EQ(screen.dialog->headline, "A second chance!");
    screen.dialog->cancelCallback();
    EXPECT_EQ(screen.dialog->headline, "Your empire was conquered");
    screen.dialog->cancelCallback();
    expectWorldList("after both were declined");

    // The player still has no town and de2 is still on offer, so a plain new login asks the first
    // question again.
    tryAgain();
    screen.dialog->callback();
    expectWorld("the casual one");
    EXPECT_THAT(sent("ApiMasterGameBridge.loginToNewGameWorld"), HasSubstr(R"("origin_world_id":"de1")"));
    EXPECT_EQ(autoLogin()->worldId, "de2");
    EXPECT_EQ(get<PlayerModel>().get_playerCredentials()->worldId, "de2");
}

}  // namespace
}  // namespace korvadia
