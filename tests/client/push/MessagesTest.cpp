/*
 * Drives push messages end to end: a test hands the push device a payload, lets game time pass,
 * then looks at the screen, at the calls that reached the practice servers and at the device rows
 * the world has stored. The recorded calls are taken out as they are read, so each check covers
 * just what came after the previous one. The long tests are one continuous story in which later
 * steps need the login, the open screen and the waiting messages that earlier steps left behind.
 */
#include "core/Text.h"
#include "device/DeviceProfile.h"
#include "models/account/LoginFlow.h"
#include "models/account/LoginManager.h"
#include "models/account/WorldLoginSequencer.h"
#include "models/player/PlayerModel.h"
#include "support/GameTest.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::AllOf, testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Not;

// Player 1001 lives in both worlds but with different towns, so the sight of "Tarentum" proves
// that the second world is open. The tests address these worlds as en1 and en2 with the market en,
// although the keys here are de1 and de2.
constexpr const char* TWO_WORLDS = R"({
    "accounts": {"1001": {"name": "Leonidas", "password": "molon labe"}},
    "worlds": {"de1": {"players": {"1001": {"name": "Leonidas", "towns": [{"name": "Sparta"}, {"name": "Gytheion"}]}}},
               "de2": {"players": {"1001": {"name": "Leonidas", "towns": [{"name": "Tarentum"}]}}}}})";

class Messages : public GameTest {
protected:
    // Sends a notification in the form in which Android passes it on.
    void tell(int player, const std::string& world, const std::string& more, bool isTapped = false) {
        // The text of more is spliced in right behind the world's value, so it must be empty or
        // begin with a comma and hold whole JSON members, such as , "channel": "crm". The id n-7
        // comes back in the report about an opened message.
        game().device.push.notify(
            R"({"notification": {"title": "Korvadia", "body": "You're being attacked!"}, "data": {"dh": {"game_market": )"
            R"("en", "notification_id": "n-7", "game_player_id": )" +
                std::to_string(player) + R"(}, "world": ")" + world + "\"" + more + "}}",
            isTapped);
        pass(0.5);
    }
    std::string worldId() { return get<LoginManager>().get_currentCredentials()->worldId; }
    // Gives one string for each stored device, made of id, service and token, such as "ab-12 fcm"
    // and then the token. The player must exist in the world's table, since the result of find is
    // dereferenced unchecked.
    std::vector<std::string> devices(int player) {
        std::vector<std::string> known;
        inWorld([&](practice::World& world) {
            for (const auto& [id, device] : practice::part(*world.find("players", player), "devices"))
                known.push_back(std::string(id) + " " + practice::text(device.as_object(), "service") + " " +
                                practice::text(device.as_object(), "token"));
        });
        return known;
    }
};

// Without push messages the client has to ask for news itself. The test shows that it does so
// while it is in the foreground, and falls silent in the background and after the logout.
TEST_F(Messages, AreReplacedByCallsForNewsWhereNoneCanCome) {
    const auto attackIn = [this](int seconds) {
        inWorld([&](practice::World& world) {
            world.add("movements", {{"type", "attack"},
                                    {"origin_town_id", 9999},
                                    {"target_town_id", world.townsOf(1001).back()},  // not the active town
                                    {"arrival_at", world.now() + seconds},
                                    {"units", {{"sword", 5}}}});
        });
    };
    settings.world = TWO_WORLDS;
    enter();
    attackIn(3600);
    // The attack was written straight into the server's table, so the client can learn of it only
    // by asking. The tap after these 62 seconds is itself the check that the icon has come.
    pass(62);
    play("tap #AttackIconUI"), back();

    takeCalls();
    play("background");
    pass(10);
    play("foreground");
    pass(2);
    EXPECT_THAT(takeCalls(), Contains("ApiNotifications.mobileDummyFetch")) << "the app is in the foreground again";

    play("background");
    takeCalls();
    pass(600);
    EXPECT_THAT(takeCalls(), IsEmpty());
    // The attack ends while the client is silent, so the icon can vanish only through news fetched
    // after the return to the foreground.
    inWorld([](practice::World& world) { world.table("movements").clear(); });
    play("foreground\n rest");
    // placeOfName throws if nothing of that name is on the stage, so the exception means that the
    // icon is gone.
    EXPECT_THROW(script().player.placeOfName("AttackIconUI"), std::exception);
    play("logout");
    takeCalls();
    pass(200);
    EXPECT_THAT(takeCalls(), IsEmpty());
}

// The guest made first becomes the second player of this device. His id serves later for messages
// that are meant for somebody other than the player who is logged in.
TEST_F(Messages, LeadToThePlayersWorldsAndTickets) {
    settings.poseAs("android");
    settings.world = TWO_WORLDS;
    auto& push = game().device.push;
    push.firebaseFailures = 2;
    // Written in capitals on purpose: the stored row is expected to begin with "ab-12", so the id
    // must be turned to lower case on its way.
    DeviceProfile::current().deviceId = "AB-12";
    script().player.await([&] { return get<LoginFlow>().get_step() == LoginFlow::Step::start; });
    game().inTurn([&] { get<LoginFlow>().playAsNewGuest(); });
    script().player.await([&] { return script().player.isInWorld(); });
    const int guest = get<PlayerModel>().playerId;
    play("rest\n logout");
    takeCalls();

    // The fault makes the client register a second time, hence the two calls below. ElementsAre
    // then allows just one row, so the repetition must not store the device twice.
    servers().add({.kind = practice::Fault::Lose, .call = "ApiPushNotificationsFCM.registerDevice"});
    enter(), pass(2);
    EXPECT_EQ(push.channels.size(), 8U);
    EXPECT_THAT(takeCalls(), Contains("ApiPushNotificationsFCM.registerDevice").Times(2));
    EXPECT_THAT(devices(1001), ElementsAre("ab-12 fcm " + push.token));

    inWorld([](practice::World& world) {
        world.add("movements", {{"type", "attack"},
                                {"origin_town_id", 9999},
                                {"target_town_id", world.townsOf(1001).front()},
                                {"arrival_at", world.now() + 3600},
                                {"units", {{"sword", 5}}}});
    });
    // The attack is on the server but the client has not asked yet. The message that follows makes
    // the icon appear without the 62 seconds of the test above.
    EXPECT_THROW(script().player.placeOfName("AttackIconUI"), std::exception);
    tell(1001, "en1", R"(, "channel": "incoming_attack")");
    play("tap #AttackIconUI"), back();
    inWorld([](practice::World& world) { world.table("movements").clear(); });
    pass(62);  // the player may have switched off these notifications, so the icon must vanish without one
    EXPECT_THROW(script().player.placeOfName("AttackIconUI"), std::exception);

    tell(1001, "en1", R"(, "channel": "support_ticket_response", "link": "?ticket_id=815")", true);
    EXPECT_THAT(takeCalls(), Contains("ApiSupportTool.createSupportLink"));
    // Reports travel as JSON in Base64. The last one must name the message that was tapped, by the
    // id that tell puts into each payload.
    const auto report = JsonValue::parse(fromBase64(servers().reports().back()));
    EXPECT_EQ(report["event_name"].text(), "push-notification-open");
    EXPECT_EQ(report["data"]["push_notification_event_id"].text(), "n-7");
    back();

    // tell lets 0.5 seconds pass, so the answer that takes 3 seconds is still outstanding at the
    // first check. After 3 more seconds, 3.5 in all, it has arrived and the player is free again.
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 3000, .call = "ApiCrmCampaigns.read"});
    tell(1001, "en1", R"(, "collapse_key": "crm")", true);
    EXPECT_THAT(takeCalls(), Contains("ApiCrmCampaigns.read"));
    EXPECT_TRUE(script().player.isKeptWaiting());
    pass(3);
    EXPECT_FALSE(script().player.isKeptWaiting());

    // This text is no valid JSON. It must neither throw nor leave anything on the screen that
    // would keep the next tap from its target.
    push.notify("[broken"), pass(1);
    tap("#message");
    // The open screen holds back all three. Of the two for player 1001 only the later survives, so
    // after the screen closes the guest's message comes first, then a single one about the other
    // world, and then none.
    for (const int player : {1001, guest, 1001}) tell(player, "en2", ""), pass(2);
    EXPECT_FALSE(shows("Event")) << "messages wait while a screen is open";
    back(), see("Event for another player"), tap("Cancel"), pass(2);
    see("Event on another world"), tap("Cancel"), pass(5);
    EXPECT_FALSE(shows("Event")) << "the latest of each is enough";
    tap("#message");
    // The guest's message is not tapped and waits for the screen to close, while the tapped one
    // overtakes it.
    tell(guest, "en2", ""), tell(1001, "en2", "", true);
    see("Event on another world"), tap("Cancel"), pass(2);
    EXPECT_FALSE(shows("Event")) << "only the tapped message opens over a screen";
    back(), see("Event for another player"), tap("Cancel");
    tell(1001, "en2", ""), see("Event on another world"), tap("OK"), see("Tarentum"), rest();
    EXPECT_EQ(worldId(), "en2");

    tap("#message");
    tell(guest, "en1", "", true);
    see("Event for another player"), tap("OK");
    // The login runs on over several turns, and isInWorld alone could still hold for the player
    // who is being left, so the id is awaited as well.
    script().player.await([&] { return script().player.isInWorld() && get<PlayerModel>().playerId == guest; });
    EXPECT_EQ(get<PlayerModel>().playerId, guest);
    EXPECT_EQ(worldId(), "en1");
}

// Runs on another fixture, where the world's answer is given as text and the loop is advanced by
// hand. The dialog about the version must not stop the calls for news.
TEST_F(ToldWorld, AWorldThatIsTooOldIsStillAskedForNews) {
    enter(R"({"version": {"branch": "2.93.0"}, "towns": {"7": {"id": 7}}})", 7);
    get<LoginCompleteSignal>().dispatch();
    EXPECT_EQ(ear.dialog->headline, "World not compatible");
    loop.advance(2000);
    EXPECT_THAT(takeCalls(), Contains("ApiNotifications.mobileDummyFetch"));
}

// After the refusal the game opens the system's settings once and registers nothing. The later
// change of the permission alone must bring the registration, without a new login.
TEST_F(Messages, AreNotSentToWhoeverSaysNo) {
    settings.poseAs("ios");
    auto& push = game().device.push;
    push.answer = PushExtension::Authorisation::Denied;
    enter();
    EXPECT_EQ(push.openedSettings, 1);
    EXPECT_THAT(takeCalls(), Not(Contains("ApiPushNotificationsFCM.registerDevice")));
    EXPECT_THAT(devices(get<PlayerModel>().playerId), IsEmpty());

    // the player has allowed notifications in the system's settings
    push.status = PushExtension::Authorisation::Authorised;
    // The row expected at the end holds 12ab34: the brackets, the blank and also the capitals C
    // and D are dropped, not turned to lower case.
    push.token = "<12ab CD34>";
    // From here on the error output is collected. The text 12ab stands in the token, in the link's
    // code, in the action's token and in the error's key, so one search shows that none of them is
    // logged, while the link's host still is.
    testing::internal::CaptureStderr();
    push.play(PushExtension::AUTHORISATION_CHANGED, push.status), pass(1);
    PushAction action;
    action.payload = R"({"link": "https://help.example/?ticket_id=8&code=12ab", "token": "12ab"})";
    push.play(PushExtension::ACTION, action);
    push.play(PushExtension::ERROR, std::string("No answer from https://push.example/?key=12ab")), pass(1);
    EXPECT_THAT(testing::internal::GetCapturedStderr(), AllOf(HasSubstr("help.example"), Not(HasSubstr("12ab"))));
    const std::string id = lowerCase(DeviceProfile::current().deviceId);
    EXPECT_THAT(devices(get<PlayerModel>().playerId), ElementsAre(id + " apns 12ab34"));
}

}  // namespace
}  // namespace korvadia
