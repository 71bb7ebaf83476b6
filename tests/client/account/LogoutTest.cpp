/*
 * Checks where a player arrives after leaving a world by a logout, a new login, a change of world,
 * a notification or a failure. The app then stands at the login with a target, whose two flags ask
 * for an automatic login or for the list of worlds. expectLogin checks these flags and hands the
 * target to the flow, which runs on to one of its steps or into a world, where expectWorld takes
 * over. Faults of the practice servers disturb the way at chosen calls.
 */
#include "client/account/Accounts.h"
#include "foundation/ResetManager.h"
#include "messages/LogErrorSignals.h"
#include "models/account/GuestAccount.h"
#include "models/account/LoginCompletion.h"
#include "models/push/PushNotificationData.h"

namespace korvadia {
namespace {

using practice::Fault;
using testing::Contains;
using testing::Not;

constexpr const char* SOFT_LOGOUT = "ApiGameAuthentication.softLogoutFromGameWorld";
constexpr const char* LOGIN_FINISHED = "ApiGameLogin.loginFinished";

class Logout : public Accounts {
protected:
    // More than a check: the last line starts the login flow with the target, and what follows in
    // a test depends on it. A failed ASSERT leaves only this function, while the test itself goes
    // on.
    void expectLogin(bool performAutologin, bool redirectToWorldSelection) {
        ASSERT_TRUE(until([&] { return isAtLogin(); }));
        EXPECT_EQ(loginTarget().shouldPerformAutologin, performAutologin);
        EXPECT_EQ(loginTarget().shouldRedirectToWorldSelection, redirectToWorldSelection);
        flow.enter(loginTarget());
    }
    void expectWorld(const char* worldId) {
        ASSERT_TRUE(until([&] { return isInWorld(); }));
        EXPECT_EQ(get<LoginManager>().get_currentCredentials()->worldId, worldId);
    }
};

TEST_F(Logout, AReLoginComesBackAtOnce) {
    registerPlayer();
    for (int visit = 0; visit < 2; ++visit) {
        get<InitialViewInitializedSignal>().dispatch();
        // The second dispatch must add no call, but the next visit has to send its own
        // loginFinished.
        get<InitialViewInitializedSignal>().dispatch();
        settle();
        EXPECT_THAT(takeCalls(), testing::Contains(LOGIN_FINISHED).Times(1)) << "once for each visit";
        get<ReLoginSignal>().dispatch();
        EXPECT_FALSE(get<TownModel>().get_hasTowns());
        expectLogin(true, false);
        expectWorld("de1");
    }
    // Earlier calls were taken inside the loop, so these stem from the second ReLogin and the
    // entry after it.
    EXPECT_THAT(takeCalls(), Not(Contains(SOFT_LOGOUT)));
}

TEST_F(Logout, APlayerGoesToTheListOfWorlds) {
    registerPlayer();
    get<WorldLogoutSignal>().dispatch();
    expectLogin(false, true);
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
    EXPECT_THAT(takeCalls(), Contains(SOFT_LOGOUT));
    EXPECT_EQ(autoLogin()->worldId, "de1") << "the stored record keeps its world";

    // Closing the list gives up the login: the automatic record goes, and only the name is offered
    // again at the input.
    flow.close();
    EXPECT_EQ(flow.get_step(), Step::loginCredentialInput);
    EXPECT_EQ(flow.get_playerName(), "Leonidas");
    EXPECT_EQ(autoLogin(), nullptr);
}

TEST_F(Logout, AGuestGoesToTheStart) {
    playAsGuest();
    EXPECT_TRUE(autoLogin()->isValid());
    get<WorldLogoutSignal>().dispatch();
    // A guest with a single world has nothing to choose, so neither flag is set.
    expectLogin(false, false);
    EXPECT_EQ(flow.get_step(), Step::start);
    EXPECT_EQ(autoLogin(), nullptr);
    EXPECT_TRUE(guest()->isValid());
}

TEST_F(Logout, AGuestOfTwoWorldsChoosesBetweenThem) {
    playAsGuest();
    get<SwitchWorldSignal>().dispatch("de2");
    expectLogin(true, false);
    expectWorld("de2");
    get<SetGuestPlayerNameSignal>().dispatch("Xenia");
    // In both rounds the stored guest first returns to the world played last, which is de2: the
    // first round ends by choosing de2 again, and de1 is chosen only at the end of the second.
    for (const char* next : {"de2", "de1"}) {
        settle();
        get<WorldLogoutSignal>().dispatch();
        expectLogin(false, true);
        ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
        flow.close();
        EXPECT_EQ(flow.get_step(), Step::start) << "a guest has no password to type";
        flow.playAsStoredGuest();
        expectWorld("de2");

        leaveWorld();
        ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
        flow.chooseWorld(**std::ranges::find(flow.get_worlds(), next, [](auto& world) { return world->id; }));
        expectWorld(next);
    }
}

TEST_F(Logout, AGuestFindsTheWorldWhoseAnswerWasLost) {
    const auto chooseWorld = [&](const char* id) {
        ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
        flow.chooseWorld(**std::ranges::find(flow.get_worlds(), id, [](auto& world) { return world->id; }));
    };
    playAsGuest();
    leaveWorld();
    // The two cuts hit the stored guest's entry and the choice of de2; the choice of de1 then gets
    // through. Though no answer of de2 has arrived, the guest counts as a player of two worlds, so
    // leaving shows the list instead of the start.
    servers.add({.kind = Fault::Cut, .times = 2, .call = "ApiGameLogin.finalizeGameLogin"});
    flow.playAsStoredGuest();
    chooseWorld("de2");
    chooseWorld("de1");
    expectWorld("de1");
    leaveWorld();
    chooseWorld("de2");
    expectWorld("de2");
}

// The markets count their players independently, so two players may have the same id.
TEST_F(Logout, AnotherMarketsPlayerWithTheGuestsIdIsNotTheGuest) {
    playAsGuest();
    // A copy with the same playerId but another market is stored as the guest. Comparing the ids
    // alone would take the running player for that guest and send him to the start, with both
    // flags false.
    auto other = *guest();
    other.marketId = "fr";
    other.worldId = "fr1";
    get<DirectPlayCredentialManager>().storeCredentials(other);
    get<WorldLogoutSignal>().dispatch();
    expectLogin(false, true);
}

TEST_F(Logout, AnotherWorldIsEnteredWithoutAsking) {
    registerPlayer();
    get<SwitchWorldSignal>().dispatch("de2");
    expectLogin(true, false);
    expectWorld("de2");
}

TEST_F(Logout, ANotificationCallsTheDevicesGuest) {
    playAsGuest();
    leaveWorld();
    registerPlayer();
    auto push = make<PushNotificationData>();
    push->market = "de";
    push->playerId = guest()->playerId;
    for (const char* world : {"de2", "de1"}) {
        push->world = world;
        get<SwitchUserSignal>().dispatch(push);
        // The guest's record names de1. The notification for de2 therefore ends at the start
        // without a login, and Menelaos registers so that somebody is in a world again; the one
        // for de1 logs the guest in.
        expectLogin(push->world == guest()->worldId, false);
        if (flow.get_step() == Step::start) registerPlayer("Menelaos");
    }
    expectWorld("de1");
    EXPECT_EQ(get<LoginManager>().get_currentCredentials()->playerName, guest()->playerName);
}

TEST_F(Logout, GoesOnWhateverFails) {
    struct Broken : Listener {
        // Neither a reset that throws nor a soft logout that the server refuses may block the way
        // to the login; the exception has to show up in the log signal.
        void reset() { throw std::runtime_error("Stuck"); }
    } broken;
    struct Report : Listener {
        void hear(const std::exception& error) { text = error.what(); }
        std::string text;
    } report;
    registerPlayer();
    get<ResetManager>().registerForWorldLogoutReset(&broken, &Broken::reset);
    get<LogErrorSignal>().add(&report, &Report::hear);
    servers.add({.kind = Fault::Refuse, .call = SOFT_LOGOUT});
    get<WorldLogoutSignal>().dispatch();
    expectLogin(false, true);
    EXPECT_THAT(report.text, testing::HasSubstr("Stuck"));
    EXPECT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
}

TEST_F(Logout, WaitsForASilentWorldNoLongerThanSeconds) {
    registerPlayer();
    servers.add({.kind = Fault::Delay, .milliseconds = 50'000, .call = SOFT_LOGOUT});
    get<WorldLogoutSignal>().dispatch();
    pass(6);
    expectLogin(false, true);
    // This runs past the 50 seconds of the delay, so the late answer falls into it and must change
    // nothing.
    pass(60);
    EXPECT_EQ(flow.get_step(), Step::playerWorldSelection);
}

TEST_F(Logout, AfterAnUpdateThePlayerEntersTheChosenWorld) {
    registerPlayer();
    leaveWorld();
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
    const auto other = std::ranges::find(flow.get_worlds(), "de2", [](auto& world) { return world->id; });
    servers.add({.kind = Fault::Maintenance, .server = "de2"});
    // The delay of 25 seconds is longer than the 21 that pass below, so a list requested in the
    // meantime would still be due when the way into de2 begins.
    servers.add({.kind = Fault::Delay, .milliseconds = 25000, .call = "ApiPlayer.getPlayedWorlds"});
    flow.chooseWorld(**other);
    pass(21);
    expectLogin(true, false);
    expectWorld("de2");
    EXPECT_FALSE(get<LoadingUISignal>().get_isShown()) << "the list of worlds is awaited no more";
}

TEST_F(Logout, GivingUpOnTheWayIntoAWorldKeepsTheLogin) {
    registerPlayer();
    leaveWorld();
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
    const auto other = std::ranges::find(flow.get_worlds(), "de2", [](auto& world) { return world->id; });
    // One second into a load delayed by three, the world is only half entered. A logout at this
    // point must still lead to the list without asking for the password.
    servers.add({.kind = Fault::Delay, .milliseconds = 3000, .call = "ApiGameLogin.getInitialGameData"});
    flow.chooseWorld(**other);
    pass(1);
    get<WorldLogoutSignal>().dispatch();  // "Cancel" does this when the world's map can't be loaded
    expectLogin(false, true);
    EXPECT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
}

TEST_F(Logout, AListOfWorldsWhoseSessionHasEndedComesWithANewOne) {
    registerPlayer();
    leaveWorld();
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
    // The list on the screen belongs to a session that the server no longer accepts, so the retry
    // has to bring a list with a new session.
    servers.add({.kind = Fault::LostSession, .call = "ApiMasterGameBridge.loginToGameWorld"});
    flow.chooseWorld(*flow.get_worlds().front());
    ASSERT_TRUE(until([&] { return screen.dialog; }));
    screen.dialog->callback();  // the player taps "Retry"
    EXPECT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
}

// The failed entry has led to the list of worlds, with the error's notice over it.
TEST_F(Logout, AReLoginTakesThePlaceOfAnAttempt) {
    registerPlayer();
    leaveWorld();
    servers.add({.kind = Fault::LostSession, .call = "ApiGameLogin.getInitialGameData"});
    flow.chooseWorld(*flow.get_worlds().front());
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
    // This comes from the list and not from within a world, and it must still begin an automatic
    // login to de1.
    get<ReLoginSignal>().dispatch();
    expectLogin(true, false);
    expectWorld("de1");
}

TEST_F(Logout, AfterALostSessionAnUpdateLeadsHimWhereHeHasWantedToGoSince) {
    registerPlayer("Menelaos");
    leaveWorld();
    flow.close();
    registerPlayer();
    get<ReLoginSignal>().dispatch();
    // The way back of Leonidas fails at the world and at the list, which leaves a question on the
    // screen. Once it is cancelled, Menelaos logs in and picks de2. The update must lead to this
    // later wish and not to the interrupted one.
    servers.add({.kind = Fault::Refuse, .call = "ApiMasterGameBridge.loginToGameWorld"});
    servers.add({.kind = Fault::Html, .call = "ApiPlayer.getPlayedWorlds"});
    expectLogin(true, false);
    ASSERT_TRUE(until([&] { return screen.dialog; }));
    screen.dialog->cancelCallback();
    flow.login("Menelaos", "molon labe");
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
    const auto other = std::ranges::find(flow.get_worlds(), "de2", [](auto& world) { return world->id; });
    servers.add({.kind = Fault::Maintenance, .server = "de2"});
    flow.chooseWorld(**other);
    pass(21);
    expectLogin(true, false);
    expectWorld("de2");
    EXPECT_EQ(get<LoginManager>().get_currentCredentials()->playerName, "Menelaos");
}

TEST_F(Logout, WhoeverOnlyWatchesHisTownIsToldThatHisSessionHasEnded) {
    registerPlayer();
    get<InitialViewInitializedSignal>().dispatch();
    settle();
    screen.toasts.clear();
    servers.add({.kind = Fault::LostSession, .call = "ApiNotifications.mobileDummyFetch"});
    pass(70);
    EXPECT_THAT(screen.toasts, testing::Each("ReloginUserError"));
    // Each also holds for an empty list, so the presence of a toast has to be demanded separately.
    EXPECT_THAT(screen.toasts, Not(testing::IsEmpty()));
}

}  // namespace
}  // namespace korvadia
