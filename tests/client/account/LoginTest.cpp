/*
 * Plays logins up to the entry into a world against practice servers, whose faults, saved state
 * and received calls the tests can change and read. The tests of the Login fixture drive the flow
 * or dispatch signals, let time pass, and then compare the step that the flow has reached, the
 * toasts and the credentials kept on the device. Two records matter there, the automatic login and
 * the guest, and they are dropped under different conditions. The tests at the end use ToldWorld
 * instead and write the server's answers by hand.
 */
#include "client/account/Accounts.h"
#include "messages/ErrorSignals.h"
#include "models/account/GameDataInitializer.h"
#include "models/account/GuestAccount.h"
#include "models/account/MasterLoginModel.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using practice::Fault;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

constexpr const char* LOGIN = "ApiMasterAuthentication.login";
constexpr const char* NO_CONNECTION = "Error logging in. Please check your internet connection and try again.";

class Login : public Accounts {
protected:
    // Gives every account on the practice servers the same hash by editing their saved state and
    // loading it back. The device's records stay as they were, so they no longer match unless they
    // hold this very hash.
    void setPassword(const char* hash) {
        auto state = JsonValue::parse(servers.save());
        for (const auto& [id, account] : state["accounts"].members())
            state.set({"accounts", id, "password_hash"}, hash);
        servers.load(state.view().write());
    }
};

TEST_F(Login, StoredCredentialsOutliveABadConnection) {
    registerPlayer();
    get<ReLoginSignal>().dispatch();
    // The login is answered with a page instead of data, which counts as a bad connection and not
    // as a refusal. This attempt uses the fault up, so the second enter below gets through.
    servers.add({.kind = Fault::Html, .call = LOGIN});
    flow.enter(loginTarget());
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::start; }));
    EXPECT_THAT(screen.toasts, ElementsAre(NO_CONNECTION));
    EXPECT_TRUE(autoLogin()->isValid());

    flow.enter(loginTarget());
    EXPECT_TRUE(until([&] { return isInWorld(); })) << "the next start logs in by itself";
}

TEST_F(Login, StoredCredentialsGoWhenTheServerRefusesThem) {
    playAsGuest();
    get<ReLoginSignal>().dispatch();
    setPassword("changed elsewhere");
    flow.enter(loginTarget());
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::start; }));
    EXPECT_THAT(screen.toasts, ElementsAre("The name or the password is wrong."));
    EXPECT_EQ(autoLogin(), nullptr);
    EXPECT_TRUE(guest()->isValid()) << "the guest has no other way back into the account";
}

TEST_F(Login, AGuestWhomTheServerRefusesGivesWayToANewOne) {
    playAsGuest();
    const auto old = guest();
    leaveWorld();
    servers.add({.kind = Fault::Html, .call = LOGIN});
    flow.playAsStoredGuest();
    settle();
    EXPECT_TRUE(flow.get_hasStoredGuest()) << "a bad connection is no refusal";

    setPassword("changed elsewhere");
    flow.playAsStoredGuest();
    settle();
    // A refused guest is no longer offered, yet the record itself stays until the next new guest
    // overwrites it.
    EXPECT_FALSE(flow.get_hasStoredGuest());
    EXPECT_TRUE(guest()->isSameLogin(*old));
    playAsGuest();
    EXPECT_FALSE(guest()->isSameLogin(*old));
    EXPECT_TRUE(flow.get_hasStoredGuest());
}

TEST_F(Login, ANameInDoubtOpensNobodyElsesAccount) {
    registerPlayer();
    leaveWorld();
    flow.close();
    playAsGuest();
    leaveWorld();
    const auto stored = guest();
    stored->playerName = "Guest";
    stored->passwordHash = "the same";
    // With the stored name these are four entries but two different names, so two logins are
    // expected. Below, setPassword gives Leonidas the same hash, so name and hash alone would open
    // his account; the flow has to notice that it is another player's and end at the start.
    stored->namesInDoubt = {"Leonidas", "Guest", "Leonidas"};
    get<DirectPlayCredentialManager>().storeCredentials(*stored);
    setPassword("the same");
    takeCalls();
    flow.playAsStoredGuest();
    settle();
    EXPECT_EQ(flow.get_step(), Step::start);
    EXPECT_EQ(guest()->playerName, "Guest");
    EXPECT_THAT(takeCalls(), testing::Contains(LOGIN).Times(2)) << "each name is tried once";
}

TEST_F(Login, TheGuestOfAnotherWindowIsNeverReplaced) {
    playAsGuest();
    const auto first = guest();
    leaveWorld();
    playAsGuest();  // by tapping a button that already existed before the logout
    // Unlike a refused record, this one still works, so playing as a guest must lead back into its
    // account instead of overwriting the guest's way in.
    EXPECT_TRUE(guest()->isSameLogin(*first));
}

TEST_F(Login, AGuestWhoCannotBeStoredPlaysAndIsTold) {
    store.isBroken = true;
    playAsGuest();
    EXPECT_THAT(screen.toasts, ElementsAre("GuestNotStoredError"));
}

TEST_F(Login, MaintenanceAtTheLogoutIsNoConcernOfTheNextWorld) {
    playAsGuest();
    servers.add({.kind = Fault::Maintenance});
    leaveWorld();
    servers.clearFaults();
    flow.playAsStoredGuest();
    enterWorld();
    pass(100);
    // ApiUpdateDummy.read is the call that asks whether a maintenance is over. In 100 seconds it
    // would have come several times if the maintenance met at the logout were still being awaited.
    EXPECT_THAT(takeCalls(), testing::Not(testing::Contains("ApiUpdateDummy.read")));
    EXPECT_TRUE(isInWorld());
}

TEST_F(Login, AGuestWhoseNewNameCannotBeStoredIsTold) {
    playAsGuest();
    store.isBroken = true;
    get<SetGuestPlayerNameSignal>().dispatch("Xenia");
    settle();
    EXPECT_THAT(screen.toasts, testing::Contains("GuestNotStoredError"));
}

TEST_F(Login, TheServerThatRefusedIsAskedUntilItIsBack) {
    servers.add({.kind = Fault::Maintenance, .times = 3, .server = "de1"});
    flow.playAsNewGuest();
    settle();
    EXPECT_THAT(screen.toasts, ElementsAre("ServerMaintenanceError"));
    servers.takeCalls();
    navigation.places.clear();
    // The server is asked about every ten seconds, which makes three calls in 35. The player must
    // not be sent anywhere yet; ten seconds later he is back at the login.
    pass(35);
    EXPECT_THAT(navigation.places, testing::IsEmpty());
    EXPECT_THAT(
        servers.takeCalls(),
        testing::AllOf(testing::SizeIs(3), testing::Each(testing::Field(&practice::ReceivedCall::server, "de1"))));
    pass(10);
    EXPECT_TRUE(!navigation.places.empty() && isAtLogin());
}

TEST_F(Login, ANewAttemptCanFollowAFailure) {
    registerPlayer();
    leaveWorld();
    flow.close();
    servers.add({.kind = Fault::Html, .call = "ApiPlayer.getPlayedWorlds"});
    // In the first round the fault spoils the list of worlds, and the flow returns to the input of
    // the credentials. It is used up by then, so the second round reaches the selection.
    for (const Step ending : {Step::loginCredentialInput, Step::playerWorldSelection}) {
        flow.login("Leonidas", "molon labe");
        EXPECT_FALSE(get<LoginManager>().newDirectPlayer()) << "only one login runs at a time";
        settle();
        if (const auto question = std::exchange(screen.dialog, nullptr)) question->cancelCallback();
        EXPECT_EQ(flow.get_step(), ending);
    }
    flow.showLogin();
    flow.login("Leonidas", "");
    EXPECT_EQ(flow.get_step(), Step::loginCredentialInput);
    flow.playAsNewGuest();
    EXPECT_TRUE(until([&] { return isInWorld(); }));
}

TEST_F(Login, ABlankBesideANameLocksNobodyOut) {
    // Begins by leaving, so the player must be in a world at each call, and ends in a world again,
    // ready for the next one.
    const auto opens = [&](const char* typed) {
        leaveWorld();
        flow.close();
        flow.login(typed, "molon labe");
        EXPECT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; })) << typed;
        flow.chooseWorld(*flow.get_worlds().front());
        enterWorld();
    };
    registerPlayer("Leonidas");
    opens("Leonidas ");
    leaveWorld();
    flow.close();
    // Here the blank is part of the registration too, so registering and logging in must treat it
    // alike.
    registerPlayer("Gorgo ");
    opens("Gorgo ");
}

TEST_F(Login, AWorldBelongsToItsMarket) {
    registerPlayer();
    leaveWorld();
    auto stray = autoLogin();
    flow.close();
    stray->worldId = "fr1";
    servers.takeCalls();
    ASSERT_TRUE(get<LoginManager>().autoLogin(stray));
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
    // These three calls are all there may be: an attempt to enter fr1 would add a
    // loginToGameWorld.
    EXPECT_THAT(takeCalls(), UnorderedElementsAre("ApiMobile.dummyFetch", LOGIN, "ApiPlayer.getPlayedWorlds"));
}

TEST_F(Login, ADeletedAccountCanBeRestored) {
    registerPlayer();
    auto state = JsonValue::parse(servers.save());
    for (const auto& [id, account] : state["accounts"].members()) state.set({"accounts", id, "deleted"}, true);
    get<ReLoginSignal>().dispatch();
    servers.load(state.view().write());
    flow.enter(loginTarget());
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::accountDeleted; }));
    EXPECT_EQ(flow.get_playerName(), "Leonidas");
    get<RequestAccountRestoreSignal>().dispatch();
    settle();
    flow.close();
    EXPECT_EQ(flow.get_step(), Step::start) << "the step before the login";
    flow.login("Leonidas", "molon labe");
    EXPECT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
}

TEST_F(Login, ARegistrationIsCheckedFirst) {
    struct Form : Listener {
        void hear(const Ref<RegisterIntentData>& checked) { data = checked; }
        Ref<RegisterIntentData> data;
    } form;
    auto& master = get<MasterLoginModel>();
    master.validationResultSignal.add(&form, &Form::hear);
    auto data = make<RegisterIntentData>();
    data->userName = "Xy";
    data->email = "x@y.example";
    data->password = "secret";
    master.validateRegisterForm(data);
    settle();
    // The errors are written into the very object that was sent, so one form can be checked
    // several times.
    ASSERT_EQ(form.data, data);
    EXPECT_THAT(*data->userNameErrors, ElementsAre("The name needs at least 4 characters."));
    EXPECT_FALSE(data->emailErrors || data->passwordErrors);
    EXPECT_FALSE(data->get_isValid());

    data->userName = "Xenia";
    master.validateRegisterForm(data);
    settle();
    // The error about "Xy" must be gone, though the object is the same.
    EXPECT_TRUE(data->get_isValid());
    servers.add({.kind = Fault::Html});
    master.validateRegisterForm(data);
    settle();
    EXPECT_THAT(*data->userNameErrors, ElementsAre("Unable to create new player. Please try again."));
}

TEST_F(Login, AGuestMakesHisAccountALastingOne) {
    struct Quest : Listener {
        void hear(const std::string& text) { errors.push_back(text); }
        std::vector<std::string> errors;
    } quest;
    // Both signals fill one list. The two changes are separate requests, so the order of their
    // errors is left open.
    get<SetGuestPlayerNameErrorSignal>().add(&quest, &Quest::hear);
    get<SetGuestEmailPasswordErrorSignal>().add(&quest, &Quest::hear);
    playAsGuest();
    const std::string hash = guest()->passwordHash;
    get<SetGuestPlayerNameSignal>().dispatch("");
    get<SetGuestEmailPasswordSignal>().dispatch({"no address", "secret"});
    settle();
    EXPECT_THAT(quest.errors, UnorderedElementsAre("Choose a name.", "This is no email address."));
    EXPECT_EQ(guest()->passwordHash, hash);

    get<SetGuestPlayerNameSignal>().dispatch("Xenia");
    get<SetGuestEmailPasswordSignal>().dispatch({"xenia@korinth.example", "secret"});
    settle();
    // Name and hash are held in three places: the guest's record, the automatic login and the
    // running login. One left behind would be refused the next time it is used.
    for (const auto& stored : {guest(), autoLogin(), get<LoginManager>().get_currentCredentials()}) {
        EXPECT_EQ(stored->playerName, "Xenia");
        EXPECT_NE(stored->passwordHash, hash);
        EXPECT_EQ(stored->worldId, "de1");
    }
    get<ReLoginSignal>().dispatch();
    flow.enter(loginTarget());
    EXPECT_TRUE(until([&] { return isInWorld(); })) << "with the new name and hash";
}

TEST_F(Login, WhoWasAGuestGoesOnWithANewPassword) {
    playAsGuest();
    const auto old = guest();
    get<SetGuestEmailPasswordSignal>().dispatch({"xenia@korinth.example", "secret"});
    settle();
    leaveWorld();
    get<MasterLoginModel>().requestPassword(old->playerName, "xenia@korinth.example");
    settle();
    const std::string told = screen.toasts.back(), before = "Your new password is ";
    ASSERT_TRUE(told.starts_with(before));
    // The fixed part of the toast has 21 characters, and the password is the 8 after it; whatever
    // follows is cut off.
    flow.login(old->playerName, told.substr(before.size(), 8));
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));

    flow.close();
    // The guest's record has to keep working after the password was replaced, and the same
    // playerId proves that it opens the old account.
    flow.playAsStoredGuest();
    enterWorld();
    EXPECT_EQ(get<LoginManager>().get_currentCredentials()->playerId, old->playerId);
}

TEST_F(ToldWorld, AMaintenanceThatBeginsBeforeTheInitialDataIsToldAndAwaited) {
    get<ErrorSignal>().add(&ear, &Ear::hear);
    const auto initializer = context.injector.make<GameDataInitializer>();
    initializer->loadWorldData(false);
    http.answer({503, "updating", ""});
    EXPECT_EQ(ear.times, 1);
    takeCalls();
    loop.advance(10'500);
    EXPECT_THAT(takeCalls(), ElementsAre(testing::StartsWith("ApiUpdateDummy.read")));
}

TEST_F(ToldWorld, TheConsoleSaysThatAnAnswerLacksWhatALoginNeeds) {
    testing::internal::CaptureStderr();
    get<LoginFlow>().login("Leonidas", "molon labe");
    // The text null parses well but has no fields, so neither a success nor a message can be found
    // in it.
    answer("null");
    const auto initializer = context.injector.make<GameDataInitializer>();
    initializer->loadWorldData();
    answer("null");
    EXPECT_EQ(testing::internal::GetCapturedStderr(),
              "The login has failed: The server's answer has neither success nor a message\n"
              "The world can't be entered: getInitialGameData has brought no result\n");
}

TEST_F(ToldWorld, APlayerWhoWentBackIsNotAskedForAWorld) {
    auto& flow = get<LoginFlow>();
    flow.login("Leonidas", "molon labe");
    answer(R"({"success":true,"sessionid":"s"})");
    EXPECT_THAT(takeCalls().back(), testing::HasSubstr("getPlayedWorlds"));
    // The player goes back at two points: here while the list of worlds is on its way, whose late
    // answer must not move him, and below while the login is, after which the list must not even
    // be requested.
    flow.showStart();
    answer(R"({"worlds":[{"id":"de1"}]})");
    EXPECT_EQ(flow.get_step(), LoginFlow::Step::start);
    flow.login("Leonidas", "molon labe");
    flow.showStart();
    answer(R"({"success":true,"sessionid":"s"})");
    EXPECT_EQ(http.open.size(), 0u);
}

TEST_F(ToldWorld, TheRecommendedWorldComesFirstAndThenTheNewest) {
    auto& model = get<WorldListModel>();
    const auto worldsAfter = [&](const char* result) {
        model.loadWorlds();
        answer(result);
        std::string ids;
        for (const auto& world : *model.get_worldList()) ids += world->id + (world->isPlayingOn ? "* " : " ");
        return ids;
    };
    // de4 leads because it is marked best, and de3 follows as the newest of the others. de2 and
    // de1 started together, so the higher rank decides. The star needs a playing_on that isn't
    // null: the 0 of de4 counts, the null of de3 doesn't.
    EXPECT_EQ(worldsAfter(R"({"worlds":[{"id":"de1","started_at":5,"rank":1},{"id":"de2","started_at":5,"rank":2},
        {"id":"de3","started_at":9,"playing_on":null},{"id":"de4","started_at":1,"best":true,"playing_on":0}]})"),
              "de4* de3 de2 de1 ");
    // An answer without worlds gives an empty list, whereas a refusal leaves no list at all.
    EXPECT_EQ(worldsAfter("{}"), "");
    model.loadWorlds();
    refuse("Not now");
    EXPECT_EQ(model.get_worldList(), nullptr);
}

TEST_F(ToldWorld, ASessionTravelsToASecureAddressOnly) {
    get<WorldLoginModel>().loginToWorld("de1");
    // The answer names plain http for the world, yet the call that follows must go to the same
    // host by https.
    answer(R"({"status":"login","session_id":"s3cret","world_url":"http://de1.example"})");
    EXPECT_THAT(takeCalls().back(), testing::HasSubstr("finalizeGameLogin"));
    EXPECT_THAT(http.request().url, testing::StartsWith("https://de1.example/api"));
}

}  // namespace
}  // namespace korvadia
