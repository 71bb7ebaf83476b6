/*
 * Plays a newcomer who gets through the tutorial quests by pressing what the guide lights up,
 * against a practice server whose world and faults are set by each test. One helper takes a single
 * step and another repeats it until a given text is on the screen, so the tests read as chains of
 * hints. Settings and lasting faults have to be in place before the world is entered. Where the
 * client must learn of a change made in the practice world, the test brings it the news itself.
 * The shading serves as the sign of guidance: when it is absent, the player is free.
 */
#include "messages/ViewStates.h"
#include "models/activities/ActivitiesSignalMap.h"
#include "models/activities/CommandsMenuBubbleModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/quests/QuestModel.h"
#include "models/quests/TutorialQuest.h"
#include "models/town/TownModel.h"
#include "models/villages/AttackSpotModel.h"
#include "practice/features/camp/Camp.h"
#include "practice/features/war/Troops.h"
#include "screens/map/UIMapView.h"
#include "screens/quests/GuidanceShadingUi.h"
#include "screens/quests/QuestsListScreen.h"
#include "server/sync/RemoteNotificationModel.h"
#include "stage/Stage.h"
#include "support/GameTest.h"
#include "ui/scroll/ZoomableScrollContainer.h"

namespace korvadia {
namespace {

using practice::Fault;

// A player who knows only two things: to tap the only button of a pop-up, and what the guide points at.
class Newcomer : public GameTest {
protected:
    // Takes one step. It waits until either "Retry" is on the screen or the guide has a place to
    // point at, and when both hold, "Retry" goes first. Tests with cut connections therefore need
    // no path of their own.
    void follow() {
        Player& player = script().player;
        const auto& activities = get<CommandsMenuBubbleModel>().get_activities();
        // A running command can hold back the next hint until it ends, so the wait may then last
        // 600 instead of 15. The activities can be null, hence the check before their commands are
        // read.
        const bool isMarching = activities && !activities->commands.empty();
        player.await([&] { return shows("Retry") || player.placeOfGuide(); }, isMarching ? 600 : 15);
        play(shows("Retry") ? "tap \"Retry\"\n rest" : "follow");
    }
    // Takes no step when the text is already there. The loop has no limit of its own, so the text
    // must lie ahead on the guide's path.
    void followTo(const std::string& text) {
        while (!shows(text)) follow();
    }
    void beLedThroughAllQuests() {
        enter();
        const auto& quests = get<QuestModel>();
        // The running quest alone isn't enough to stop: the list of quests must be open, too. That
        // is the point where the guide has led the player to the end of its path.
        while (!quests.isQuestRunning("BuildStorageQuest") || !find<QuestsListScreen>()) {
            follow();
            // The language is the switch here: only a test that sets "de" has its picture checked,
            // once after each step.
            if (settings.language == "de") checkPicture();
        }
        pass(2);
        EXPECT_FALSE(find<GuidanceShadingUi>());
    }
};

TEST_F(Newcomer, IsLedThroughAllQuestsOnAWideDesktop) {
    settings.world = "quick";
    settings.width = 1920, settings.height = 1080;
    // The notice is in the records before the player enters, so it is there to compete with the
    // guide for the screen during the whole run.
    settings.changes = R"({"records": {"notices": [
        {"notification_type": "world_wonder_completed", "text": "The Colossus stands"}]}})";
    beLedThroughAllQuests();
    back();
    see("The Colossus stands");  // the notice has waited until all guides were done
}

TEST_F(Newcomer, IsLedThroughAllQuestsOnTheSmallestPhone) {
    settings.world = "novice";
    // 160 dpi is Android's baseline density, at which one dp is one pixel. The layout therefore
    // gets no more than 320x480 dp.
    settings.width = 320, settings.height = 480, settings.dpi = 160, settings.platform = "android";
    settings.language = "de";
    beLedThroughAllQuests();
}

TEST_F(Newcomer, IsLedThroughAllQuestsOverABadConnection) {
    settings.world = "quick";
    // The high counts make these three faults last through the whole tutorial, while the cuts
    // below are tied to single calls that the quests send.
    servers().add({.kind = Fault::Delay, .times = 100'000, .milliseconds = 700});
    servers().add({.kind = Fault::Double, .times = 100'000});
    servers().add({.kind = Fault::Wrong, .times = 100'000});
    for (const char* call : {"ApiBuildingOrder.buildUp", "ApiProgressable.progressTo", "ApiPlayerAttackSpot.attack",
                             "ApiFarmTownPlayerRelation.unlock", "ApiFarmTownPlayerRelation.claim"})
        servers().add({.kind = Fault::Cut, .call = call});
    beLedThroughAllQuests();
}

TEST_F(Newcomer, FindsThePlaceOfABuildingThoughTheServersTellNoLevelOf0) {
    settings.world = "novice";
    // An empty building site has level 0, the very value that is left out here. The guide finds
    // the site only if the client takes a missing level for 0.
    servers().add({Fault::Lean});
    play("enter\n follow\n follow\n follow");  // through two pop-ups to the site
    see("Now open the timber camp's building menu");
}

TEST_F(Newcomer, WhoGoesAstrayIsLedBack) {
    const std::string site = "You can build the timber camp here.", town = "Enter your city to manage it.";
    enter("novice");
    followTo(site);
    tap(Point(30, 0.9 * stage().get_stageHeight()));  // where the button "Map" is, in the shade
    see("Skip tutorial");
    see(site);
    back();
    see(town);
    follow();
    see(site);
    followTo("Here you can see additional building information");
    back();
    see("Now open the timber camp's building menu");

    const std::string quarry = "You can build a quarry on this construction site.";
    followTo(quarry);
    followTo("Now order the construction of a quarry.");
    follow();
    back();  // deselects the building
    back();
    see(town);
    follow();
    see("Tap on the building to speed up the upgrade.");
    // The order vanishes without a tap on this device. The guide must notice that by itself and go
    // back from speeding up the upgrade to ordering the quarry.
    game().inTurn([&] {  // the player cancels the order on another device
        get<BuildingOrderModel>().cancelLastOrder(get<TownModel>().get_activeTownId());
    });
    see(quarry);
    // After a restart the guide has to work out its step from the state of the game alone: first
    // the way into the city, then the quarry that is still to be ordered.
    game().restart();
    enter();
    followTo(town);
    follow();
    see(quarry);
    play("resize 1900x1000\n rest\n resize 400x600\n rest");  // this building is near the town's edge

    const std::string village = "This farming village already belongs to you.";
    followTo(village);
    follow();
    see("Select the action");
    back();
    see(village);
    play("resize 900x1136");
    for (const double notches : {6, -6}) {
        // The hole is read anew in each round, because zooming moves and resizes what it
        // surrounds. Five pixels inside its corner the wheel meets the lit part and not the shade.
        // Six notches one way and six back must leave the light on the village, or the next
        // follow() would miss it.
        const Rect light = find<GuidanceShadingUi>()->get_hole();
        script().player.wheel(Point(light.x + 5, light.y + 5), notches);
        pass(1);
    }
    follow();
    see("Select the action");

    // The server names no village, so the guide has nothing to point at.
    get<QuestModel>().guidedQuest->configuration = JsonValue::object();
    back();
    see("this quest can't be completed at the moment.");
    // The message and the shade have to go by themselves, since a player whose quest can't go on
    // must not stay locked in.
    pass(7);
    EXPECT_FALSE(find<GuidanceShadingUi>());
}

TEST_F(Newcomer, MayTryAgainWhatTheServerRefuses) {
    const std::string attack = "Now give the orders to attack.";
    enter(R"({"newcomer": {"battle_points": 10, "towns": [{}]},
              "any_world": {"quests": true, "speed": 100}, "records": {"quests": [{"quest": "FirstAttackSpotQuest"}]}})");
    follow();
    pass(3);
    EXPECT_FALSE(find<GuidanceShadingUi>());  // there are no troops to send, so the guide points at nothing
    // The town's id is captured by value when the lambda is made, so the model of the client isn't
    // read while the practice world is being changed.
    inWorld([id = get<TownModel>().get_activeTownId()](practice::World& world) {
        practice::station(world, id, id, {{"slinger", 20}});
    });
    // Troops that are put straight into the world come without news. This makes the client fetch
    // them, and the guide can go on.
    game().inTurn([&] { get<RemoteNotificationModel>().triggerManualNotificationDataUpdate(); });
    followTo("This is the bandit camp.");
    inWorld([](practice::World& world) {
        for (auto& [id, player] : world.table("players")) {
            // The 20 slingers now face 200 swordsmen, a fight they can't win, and so the order to
            // attack brings up the loss warning.
            practice::part(player, "camp")["units"] = practice::Record{{"sword", 200}};
            practice::tellCamp(world, player);
        }
    });
    followTo(attack);
    follow();
    see("Loss warning");
    tap("Cancel");
    see(attack);
    // The order matters: a refused attack leaves the troops at home for the second round, while
    // the cut one does send them once "Retry" is tapped.
    for (const char* fault : {"refuse", "cut"}) {
        play(std::string("fault ") + fault + " ApiPlayerAttackSpot.attack");
        follow();
        see("Loss warning");
        play("tap \"Attack\"");
        // Wrapping one side in a std::string compares the letters. Two plain char pointers would
        // be compared by address.
        if (fault == std::string("cut")) tap("Retry");
        see(fault == std::string("cut") ? "Your troops are fighting the bandits." : attack);
        rest();
    }
    EXPECT_FALSE(script().player.placeOfGuide()) << "the player is free until the troops are back";
    inWorld([](practice::World& world) {
        // The attack was sent again after the cut, yet there must be one movement: the repeated
        // call may not start a second army. Emptying the camp afterwards lets the slingers win.
        EXPECT_EQ(world.table("movements").size(), 1u);
        for (auto& [id, player] : world.table("players")) practice::part(player, "camp")["units"] = practice::Record{};
    });

    // The fight ends while the player writes a letter.
    const auto& camps = get<AttackSpotModel>();
    game().inTurn([&] { get<NavigationSignal>().to(ViewStates::COMPOSE_SCREEN); });
    tap("Enter the text here");
    type("The bandits ");
    // The data are asked for anew at each look, so an object that is replaced by an update does no
    // harm. An assertion stands here because the rest of the story needs the won fight.
    ASSERT_TRUE(script().player.await([&] { return camps.get_attackSpotData()->isRewardAvailable; }, 600));
    pass(3);
    EXPECT_FALSE(find<GuidanceShadingUi>());
    // The text is typed in two halves around the end of the fight. It comes out whole only if the
    // guide has taken neither the screen nor the focus from the letter.
    type("have fled.");
    see("The bandits have fled.");
    back();
    back();
    see("You won the fight!");

    // The news arrive while the screen is locked.
    game().inTurn([&] { get<QuestSignalMap>().dispatch(QuestSignalMap::LOCK_SCREEN_FOR_QUEST_ANIMATION); });
    pass(0.1);
    leaveGuide();
    play("resize 700x1000\n rest");
    const auto* const map = find<UIMapView>()->get_scrollContainer();
    const double before = map->get_verticalScrollPosition();
    // A drag of 200 pixels must move the map, which shows that leaving the guide has also lifted
    // its hold on scrolling.
    script().player.drag({300, 500}, {300, 300});
    EXPECT_NE(map->get_verticalScrollPosition(), before);
    game().restart();
    enter();
    pass(3);
    EXPECT_FALSE(find<GuidanceShadingUi>());
}

TEST_F(Newcomer, MayTrainSwordsmenBeforeTheConquest) {
    // The town starts with slingers only, and the guide stays dark until swordsmen are stationed
    // there.
    enter(R"({"newcomer": {"towns": [{"units": {"slinger": 20}}]},
              "any_world": {"quests": true, "speed": 100, "battlepoint_villages": false},
              "records": {"quests": [{"quest": "ConquerFarmQuest"}]}})");
    follow();
    pass(3);
    EXPECT_FALSE(find<GuidanceShadingUi>());

    inWorld([id = get<TownModel>().get_activeTownId()](practice::World& world) {
        practice::station(world, id, id, {{"sword", 30}});
    });
    game().inTurn([&] { get<RemoteNotificationModel>().triggerManualNotificationDataUpdate(); });
    const std::string attack = "Now give the order to attack.";
    followTo(attack);
    play("fault refuse ApiFarmTownInfo.sendUnits");
    follow();
    see(attack);
    play("fault cut ApiFarmTownInfo.sendUnits");
    // The first step gives the order, whose connection is cut, and the second one answers the
    // question that follows. Again a single movement may come of it.
    follow();
    follow();  // taps "Retry"
    rest();
    EXPECT_FALSE(find<GuidanceShadingUi>()) << "the player is free while the troops march";
    inWorld([](practice::World& world) { EXPECT_EQ(world.table("movements").size(), 1u); });
    game().restart();
    enter();
    pass(1);
    EXPECT_FALSE(find<GuidanceShadingUi>());

    // The village is won while the player has a letter open.
    game().inTurn([&] { get<NavigationSignal>().to(ViewStates::COMPOSE_SCREEN); });
    rest();
    // The state is changed on both sides, in the world's table and by an update to the client's
    // model. Otherwise the two would disagree about the quest.
    inWorld([](practice::World& world) {
        for (auto& [id, quest] : world.table("quests")) quest["state"] = "satisfied";
    });
    game().inTurn([&] {
        get<QuestModel>().processBackboneUpdate(
            JsonValue::parse(R"({"progressable_id": "ConquerFarmQuest", "state": "satisfied"})"));
    });
    tap("Collect reward");
    see("Continue");
    tap("Continue");
    pass(3);
    EXPECT_FALSE(find<GuidanceShadingUi>()) << "the next quest waits until the letter is closed";
    back();
    see("Enter your city to manage it.");
}

TEST_F(Newcomer, CanMoveTheMapAgainWhenTheSwordsmenHaveGone) {
    enter(R"({"newcomer": {"towns": [{"units": {"sword": 30}}]},
              "any_world": {"quests": true, "speed": 100, "battlepoint_villages": false},
              "records": {"quests": [{"quest": "ConquerFarmQuest"}]}})");
    // The guide holds the map by switching its scrolling off. The view can exist before its scroll
    // container does, so both are checked, and a map that isn't there counts as not held.
    const auto isMapHeld = [&] {
        const auto* map = find<UIMapView>();
        return map && map->get_scrollContainer() &&
               map->get_scrollContainer()->get_horizontalScrollPolicy() == Scroller::Policy::off;
    };
    while (!isMapHeld()) follow();
    // The swordsmen go at the very moment when the guide is holding the map for them. It must let
    // go of the map together with its shade.
    inWorld([id = get<TownModel>().get_activeTownId()](practice::World& world) {
        for (auto* const group : practice::groupsIn(world, id)) practice::withdraw(world, *group, {{"sword", 30}});
    });
    game().inTurn([&] { get<RemoteNotificationModel>().triggerManualNotificationDataUpdate(); });
    pass(3);
    EXPECT_FALSE(find<GuidanceShadingUi>());
    EXPECT_FALSE(isMapHeld());
}

TEST_F(Newcomer, MayTryAgainWhatAVillageRefuses) {
    enter(R"({"newcomer": {"battle_points": 10, "towns": [{}]}, "any_world": {"quests": true, "speed": 100},
              "records": {"quests": [{"quest": "BuildFarmingVillage1Quest"}]}})");
    // The first pair is written out because it fixes the type for the braces after it. Each call
    // is refused once: the hint has to come back, and the same step then has to work. The second
    // round goes on from the reward of the first.
    for (const auto& [call, hint] : {std::pair("unlock", "Build your first farming village"),
                                     {"claim", "Accept the first resource offer from the villagers."}}) {
        followTo(hint);
        play(std::string("fault refuse ApiFarmTownPlayerRelation.") + call);
        follow();
        see(hint);
        follow();
        see("Collect reward");
    }
}

}  // namespace
}  // namespace korvadia
