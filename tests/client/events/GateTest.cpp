/*
 * Plays the gate event and its neighbour, the mermaid, against a practice server whose clock,
 * tables and faults the tests control. A test starts from a world made by gateOf() or its own
 * JSON, opens the gate's page through enterGate() and then judges three things: the texts on the
 * screen, the calls sent, and the rows in the server's tables. The calls are emptied whenever they
 * are taken, so a count only covers the time since the last takeCalls() or timesCalled(). Steps
 * that depend on a server change need a fetch or enough passed time before they look.
 */
#include "messages/NavigationObject.h"
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "models/player/PlayerModel.h"
#include "practice/Town.h"
#include "practice/servers/Caller.h"
#include "screens/spawn/SpawnMissionRenderer.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"
#include "ui/notices/LoadingCircle.h"
#include "widgets/events/BaseInfoScreen.h"
#include "widgets/events/MermaidMapAnimationUi.h"
#include "widgets/events/SpawnPortalUi.h"

namespace korvadia {
namespace {

// The changes to the world. No other event welcomes the player.
std::string gateOf(const std::string& skin, int stones, const std::string& runs = "") {
    // The runs are JSON objects without the brackets around them, so the default empty string
    // makes a valid empty array.
    return R"({"newcomer": {"gate": {"stones": )" + std::to_string(stones) + R"(}, "records": {"spawn_runs": [)" +
           runs +
           R"(]}}, "worlds": {"de1": {"benefits": null, "events": {"1": {"starts_in": 900000}, "2": {"skin": ")" +
           skin + "\"}}}}}";
}

struct GateStory : GameTest {
    bool isGateInTown() {
        // A gate can be missing altogether or exist unseen; both count as no gate in town.
        const auto* const gate = find<SpawnPortalUi>();
        return gate && gate->get_isSeen();
    }
    void enterGate() {
        open("TownOverview");
        // The town is dragged first so that the gate comes within reach of the tap.
        play("drag 400,600 200,300\n rest");
        tap(find<SpawnPortalUi>());
        rest();
    }
    std::int64_t timesCalled(const std::string& call) { return std::ranges::count(takeCalls(), call); }
    std::int64_t powersInInventory() {
        std::int64_t count = 0;
        // Counts the rows on the server, not what the client shows, so a claim that never arrived
        // can't pass for a success.
        inWorld([&](practice::World& world) { count = std::ssize(world.table("premium_inventory_items")); });
        return count;
    }
};

TEST_F(GateStory, TroopsBringTheSixthStoneAndTheGateIsClosed) {
    enter("events", gateOf("hades", 5));
    enterGate();
    see("stands open in your city");  // the help opens by itself
    back();
    see("Collect six skull stones");

    // The town at the start lacks the troops and town 1 has them, so the same button is tried in
    // both cases.
    tap("Send troops");
    see("doesn't have the troops");
    play("town 1");
    rest();
    takeCalls();
    // The cut call and its retry must together start one mission, hence the count of 1 below.
    play("fault cut ApiSpawnMissions.startMission");
    tap("Send troops");
    see("Retry");
    tap("Retry");
    see("Your troops are in the underworld");
    EXPECT_EQ(timesCalled("ApiSpawnMissions.startMission"), 1);
    shot("gate-running");

    inWorld([](practice::World& world) {
        // The server ends the run 60 seconds later than the client was told, so the client's
        // countdown runs out first.
        for (auto& [id, run] : world.table("spawn_runs")) run["end_at"] = practice::whole(run, "end_at") + 60;
        for (auto& [id, town] : world.table("towns"))
            if (practice::text(town, "name") == "Lerna") practice::receive(world, town, {90000, 90000, 90000});
    });
    Listener ear;
    int toasts = 0;
    get<ToastNotificationSignal>().add(&ear, [&] { ++toasts; });
    // After 1790 + 40 = 1830 seconds the run is still open on the server because of the added 60.
    // Another 35 make 1865, and by then the end must have been told.
    pass(1790);
    takeCalls();
    pass(40);
    EXPECT_FALSE(find<LoadingCircle>()) << "the server is late";
    pass(35);
    EXPECT_LE(timesCalled("ApiNotifications.mobileDummyFetch"), 7 + 1) << "the server isn't pestered";
    EXPECT_EQ(toasts, 1);
    rest();
    shot("gate-stones");
    play("drag 320,800 320,300\n rest");
    see("Your troops have come back.");
    shot("gate-reward");

    tap("Claim reward");
    see("Waste resources?");
    tap("Yes");
    seeNo("Claim reward");

    play("rest\n wheel 320,600 -60\n rest");
    shot("gate-four-kinds");
    EXPECT_TRUE(shows("7000")) << "the troops leave the reward in sight";
    play("wheel 320,600 60\n rest");
    // The first closing is abandoned after 0.2 seconds, so no power may arrive and the gate must
    // still be there to enter.
    tap("Close the gate");
    pass(0.2);
    play("back");
    pass(3);
    EXPECT_EQ(powersInInventory(), 0) << "the player left before the gate was destroyed";
    enterGate();
    pass(3);
    play("drag 320,800 320,300\n rest\n tap \"Send troops\"");
    see("Your troops are in the underworld");  // so no reward waits yet
    play("rest\n wheel 320,600 60\n rest");
    takeCalls();
    // Two quick taps may send one claim only. This time the player leaves after the claim has gone
    // out, so the powers arrive all the same.
    play("twice \"Close the gate\"");
    pass(0.5);
    play("back");  // the gate lies in ruins
    pass(3);
    EXPECT_EQ(timesCalled("ApiSpawn.claimEndReward"), 1);
    EXPECT_EQ(powersInInventory(), 3);
    EXPECT_FALSE(isGateInTown());
}

TEST_F(GateStory, TheHelpsPicturesGrowAgainWithTheWindow) {
    enter("events", gateOf("hades", 0));
    // Goes straight to the page with the mission's picture instead of leafing through the help.
    get<NavigationSignal>().dispatch(
        make<NavigationChain>(ViewStates::SPAWN_INFO_POPUP, make<InfoPageNavigationTarget>(3)));
    rest();
    // Finds the picture anew for each measurement, because a resize may have rebuilt the page.
    const auto width = [&] { return find<SpawnMissionRenderer>()->boundsIn(nullptr).width; };
    const double whole = width();
    // Shrinking alone would not prove much: the picture must also get back to its first width,
    // within 1.
    play("resize 640x500\n rest");
    EXPECT_LT(width(), whole - 50);
    play("resize 640x960\n rest");
    EXPECT_NEAR(width(), whole, 1);
}

TEST_F(GateStory, GateAndMermaidComeToWhoeverIsInHisTownByThen) {
    settings.poseAs("notch");
    enter("events", R"({"worlds": {"de1": {"benefits": null,
                                           "events": {"1": {"starts_in": 300}, "2": {"starts_in": 90}}}}})");
    open("TownOverview");
    EXPECT_FALSE(isGateInTown());
    // Event 2, the gate, starts after 90 seconds and event 1, the mermaid, after 300. At 160 only
    // the gate is due, at 160 + 200 = 360 both are.
    pass(160);
    EXPECT_TRUE(isGateInTown());
    pass(200);
    see("Have you heard the singing"), rest(), back();
    EXPECT_TRUE(find<MermaidMapAnimationUi>()->get_isSeen());
}

TEST_F(GateStory, TheGateStaysForARewardThatStillWaitsWhenItsTimeIsUp) {
    enter("events",
          R"({"newcomer": {"records": {"spawn_runs": [{"mission_id": 2, "origin_town": 1, "is_finished": true}]}},
        "worlds": {"de1": {"benefits": null, "events": {"1": {"starts_in": 900000}, "2": {"ends_in": 120}}}}})");
    // The event ended after 120 seconds, so at 150 only the waiting reward keeps the gate in town.
    pass(150);
    enterGate();
    tap("Claim reward");
    pass(3);
    play("back");
    pass(3);
    EXPECT_FALSE(isGateInTown());
    // Claiming deletes the run, and with it goes the last reason for the gate to stay.
    inWorld([](practice::World& world) { EXPECT_TRUE(world.table("spawn_runs").empty()); });
}

TEST_F(GateStory, OnceItsTimeIsUpNoTroopsLeaveButSixStonesStillCloseIt) {
    enter("events", R"({"newcomer": {"gate": {"stones": 6}},
        "worlds": {"de1": {"benefits": null, "events": {"1": {"starts_in": 900000}, "2": {"ends_in": 60}}}}})");
    enterGate();
    back();
    // Town 1 has troops, so the refusal below can only come from the time.
    play("town 1\n rest");
    Listener ear;
    std::vector<std::string> toasts;
    get<ToastNotificationSignal>().add(&ear, [&](const std::string& text) { toasts.push_back(text); });
    pass(60);
    // Fetches at once, as the toast would otherwise depend on when the next regular fetch falls.
    get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
    pass(2);
    // Drops the earlier calls so that the last check only sees what the tap on the button sends:
    // the client has to refuse by itself.
    takeCalls();
    play("drag 320,800 320,500\n rest");
    tap("Send troops");
    see("The time is up");
    shot("gate-too-late");
    EXPECT_EQ(toasts.size(), 1U) << "no toast for a stone that the player already had";
    EXPECT_THAT(takeCalls(), testing::Each(testing::Not(testing::StartsWith("ApiSpawn"))));

    // The new login makes the client read the gate's state from the server again, after the event
    // has ended.
    play("back\n rest\n logout\n enter");
    enterGate();
    pass(3);
    tap("Close the gate");
    pass(5);
    EXPECT_EQ(powersInInventory(), 3);
    EXPECT_FALSE(isGateInTown());
}

TEST_F(GateStory, ItsPageClosesWhenAnotherDeviceHasClosedTheGate) {
    enter("events", gateOf("hades", 6));
    enterGate();
    back();
    see("Close the gate");
    // A second session of the same player that talks to the servers directly. The game on the
    // screen learns of its claim only through the fetch below.
    practice::Caller phone(servers(), settings.language);
    phone.enterAs(get<PlayerModel>().playerId);
    EXPECT_EQ(phone.ask("ApiSpawn.claimEndReward").at("status"), "ok");
    get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
    pass(3);
    EXPECT_FALSE(shows("Close the gate"));
    EXPECT_FALSE(isGateInTown());
}

TEST_F(GateStory, TheMaelstromIsCalmAtOnceUnlessThatWouldWasteAReward) {
    // Six stones would allow closing, but the finished run still holds a reward that closing would
    // destroy.
    enter("events", gateOf("hydra", 6, R"({"mission_id": 5, "origin_town": 0, "is_finished": true})"));
    enterGate();
    back();
    pass(3);
    tap("Calm the maelstrom");
    see("Waste resources?");
    // No must leave everything as it was: no claim sent, and the button still there.
    tap("No");
    pass(3);
    EXPECT_EQ(timesCalled("ApiSpawn.claimEndReward"), 0);
    EXPECT_TRUE(shows("Calm the maelstrom"));
    tap("Calm the maelstrom");
    see("Waste resources?");
    // The player's Yes has to survive the lost connection; the retry may neither ask again nor
    // claim twice.
    play("fault cut ApiSpawn.claimEndReward");
    tap("Yes");
    see("Retry");
    tap("Retry");
    pass(3);
    EXPECT_EQ(timesCalled("ApiSpawn.claimEndReward"), 1);
    pass(3);
    EXPECT_EQ(powersInInventory(), 3);
    EXPECT_FALSE(isGateInTown());
}

}  // namespace
}  // namespace korvadia
