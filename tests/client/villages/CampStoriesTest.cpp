/*
 * Plays the story of the bandit camp on the island map: choosing units, attacking, waiting, and
 * using or storing the reward. CampStory finds the camp through the client's model, opens its page
 * and drives the unit selectors, while the tests change the server's world behind the page to see
 * how it keeps up. Attacks pass through a loss warning when the chosen troops are too weak. Time
 * is moved on by hand, so marches and cooldowns end at known moments.
 */
#include "client/islandmap/MapTest.h"
#include "models/inventory/InventoryModels.h"
#include "models/villages/AttackSpotModel.h"
#include "models/villages/BattlepointsModel.h"
#include "practice/Town.h"
#include "practice/features/war/Conquest.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/notices/LoadingCircle.h"
#include "widgets/units/UnitList.h"

namespace korvadia {

namespace {

using testing::ElementsAre;
using testing::Pair;

class CampStory : public MapTest {
protected:
    void tapCamp() {
        // The map is moved first, since the icon can be tapped only where it is in view. The
        // camp's data must already be loaded.
        goTo(*get<AttackSpotModel>().get_attackSpotData()->absoluteCoordinates);
        tap("#GuideViewNames.ATTACK_SPOT_ICON");
    }
    void choose(std::string_view unit, int amount) {
        for (auto* const selector : find<UnitList>()->get_unitSelectors())
            if (selector->get_unitData()->id == unit) {
                selector->set_selectedAmount(amount);
                // The event is sent by hand after the amount is set, so that the page learns of
                // the choice as it would from a player's touch. A unit that is not listed is
                // passed over silently.
                selector->bubble(BaseUnitSelector::SELECTION_UPDATED);
            }
    }
    void attack() { tap("#GuideViewNames.ATTACK_SPOT_ATTACK_BUTTON"); }
    UnitCounts defenders() {
        UnitCounts counts;
        for (const auto& unit : get<AttackSpotModel>().get_attackSpotData()->unitsCollection->units)
            counts[unit->id] = unit->total;
        return counts;
    }
    // Empties the log as it counts, so a second count starts from nothing.
    long calls(const std::string& call) { return std::ranges::count(takeCalls(), call); }
    int points() { return get<BattlepointsModel>().get_battlepointsForActivePlayer(); }
    std::size_t items() { return get<InventoryItemModel>().getSortedItems().size(); }
};

TEST_F(CampStory, TheBanditsAreChallenged) {
    settings.poseAs("notch");
    enterMap(R"({"battle_points": 0, "towns": [
        {"name": "Near", "units": {"slinger": 25}}, {"name": "Far", "island_id": 2, "place": 5}]})");
    play("town 0");
    tapCamp();
    see("Challenge ( 1 / 10 )");
    checkPicture();
    tap("#info.archer");
    see("Best counter unit");
    see("Swift raiders");  // the text about the horsemen
    checkPicture();
    tap("OK");
    seeNo("Best counter unit");

    choose("slinger", 5);
    attack();
    see("Loss warning");
    takeCalls();
    tap("Cancel");
    rest();
    // The warning comes before the order is sent, so Cancel leaves the servers untouched.
    EXPECT_EQ(calls("ApiPlayerAttackSpot.attack"), 0);

    // A swordsman is trained before the player answers the question.
    choose("slinger", 5);
    attack();
    see("Loss warning");
    // Changes the garrison in the server's world and announces it, while the client still shows
    // its question. The 60 seconds that follow let the news arrive before the player answers.
    inWorld([town = get<TownModel>().get_activeTownId()](practice::World& world) {
        practice::Record& units = practice::garrison(world, *world.find("towns", town));
        units["sword"] = 1;
        practice::tellUnits(world, units);
    });
    pass(60);
    tap("Attack");
    seeNo("Loss warning");
    // 25 - 5 = 20 slingers stay at home. The new swordsman stays as well, because the attack sends
    // what was chosen before and not what is in town now.
    EXPECT_EQ(atHome("slinger"), 20);
    EXPECT_EQ(atHome("sword"), 1);
    pass(3600);
    EXPECT_THAT(defenders(), ElementsAre(Pair("archer", 2), Pair("sword", 4)));

    tapCamp();
    choose("slinger", 20);
    play("fault cut ApiPlayerAttackSpot.attack");
    takeCalls();
    attack();
    see("Retry");
    tap("Retry");
    seeNo("Retry");
    rest();
    EXPECT_FALSE(find<LoadingCircle>());
    // The first try was carried out although its answer was lost. The single call shows that the
    // retry did not send the slingers twice.
    EXPECT_EQ(calls("ApiPlayerAttackSpot.attack"), 1);
    EXPECT_EQ(atHome("slinger"), 0);

    tapCamp();
    // The second town lies on another island, so the page asks for a town on this one, and
    // withdraws that when the first town is active again.
    play("town 1");
    see("You have to select a city on this island");
    checkPicture();
    play("town 0");
    seeNo("You have to select a city");

    pass(3 * 3600);
    // Of the 25 slingers sent in the two attacks, 20 are home again.
    EXPECT_EQ(atHome("slinger"), 20);
    EXPECT_EQ(points(), 14);
}

TEST_F(CampStory, AdviceIsGivenOnlyAgainstTroopsOnLand) {
    enterMap(R"({"camp": {"units": {"archer": 2, "trireme": 1}}})");
    tapCamp();
    see("Challenge");
    // The tree is searched for the names of the views, so the missing advice for the ship is
    // checked by its button and not by a text.
    const std::string tree = play("tree");
    EXPECT_THAT(tree, testing::HasSubstr("#info.archer"));
    EXPECT_THAT(tree, testing::Not(testing::HasSubstr("#info.trireme")));
}

TEST_F(CampStory, ChosenUnitsStayAsFarAsTheyAreInTown) {
    enterMap(R"({"towns": [{"name": "Near", "units": {"slinger": 25, "sword": 4}},
                           {"name": "Other", "units": {"slinger": 9}}]})");
    play("town 0");
    tapCamp();
    const auto chosen = [this] {
        UnitCounts counts;
        for (const auto* selector : find<UnitList>()->get_unitSelectors())
            counts[selector->get_unitData()->id] = selector->get_selectedAmount();
        return counts;
    };
    const auto recruit = [&](int swords) {
        // Sets the number of swordsmen rather than adding to it, so recruit(3) after recruit(5) is
        // a loss of two.
        inWorld([swords, town = get<TownModel>().get_activeTownId()](practice::World& world) {
            practice::Record& units = practice::garrison(world, *world.find("towns", town));
            units["sword"] = swords;
            practice::tellUnits(world, units);
        });
        pass(61);
    };
    play("rest\n wheel 320,700 -8\n rest");
    tap("Select all units");
    EXPECT_THAT(chosen(), ElementsAre(Pair("slinger", 25), Pair("sword", 4)));
    recruit(5);
    EXPECT_THAT(chosen(), ElementsAre(Pair("slinger", 25), Pair("sword", 4)));
    // The fifth swordsman is in town but not chosen, so the choice no longer covers everybody.
    EXPECT_FALSE(find<UnitList>()->get_isAllUnitsSelected());
    recruit(3);
    // Four were chosen and three are left, so the choice is lowered to 3 and again covers the
    // whole garrison.
    EXPECT_THAT(chosen(), ElementsAre(Pair("slinger", 25), Pair("sword", 3)));
    EXPECT_TRUE(find<UnitList>()->get_isAllUnitsSelected());
    play("town 1\n rest");
    // The 25 slingers are cut to the 9 of this town, and the swordsmen drop out because it has
    // none.
    EXPECT_THAT(chosen(), ElementsAre(Pair("slinger", 9)));
    EXPECT_TRUE(find<UnitList>()->get_isAllUnitsSelected());
    attack();
    rest();
    EXPECT_EQ(atHome("slinger"), 0);
}

TEST_F(CampStory, AfterAChangeOfTownNobodyMarches) {
    enterMap(R"({"towns": [{"name": "Near", "units": {"slinger": 25}},
                           {"name": "Far", "island_id": 2, "place": 5, "units": {"slinger": 25}}]})");
    play("town 0");
    tapCamp();
    choose("slinger", 25);
    // The answer of the simulation is held back for 2 seconds, so the town changes between the
    // attack and its result. The late result must not start a march or ask about one.
    play("fault delay 2000 ApiSimulator.simulate");
    takeCalls();
    attack();
    play("town 1");
    pass(5);
    play("town 0\n rest");
    choose("slinger", 5);
    attack();
    see("Loss warning");
    play("town 1");
    seeNo("Loss warning");
    // The log was emptied before the first attack, so this covers both ways: leaving before the
    // simulation has answered, and leaving while the warning is open.
    EXPECT_EQ(calls("ApiPlayerAttackSpot.attack"), 0);
}

TEST_F(CampStory, ThePageFollowsTheCampToTheNextCitysIsland) {
    settings.poseAs("notch");
    const auto travelTime = [this] {
        const auto lines = texts();
        // Takes the text that follows the label, so the label must be on the screen with its value
        // right behind it. The value is returned as a copy, as the list of texts ends with the
        // call.
        return std::ranges::find(lines, "Travel time")[1];
    };
    enterMap(R"({"towns": [{"name": "First"},
                           {"name": "Next", "island_id": 2, "place": 5, "units": {"slinger": 25}}]})");
    play("town 1");
    tapCamp();
    choose("slinger", 5);
    const std::string before = travelTime();
    // The first town changes hands in the server's world while the page is open. The camp then
    // moves to the island of the remaining town, which shortens the way for the slingers already
    // chosen.
    inWorld([first = get<TownModel>().get_townList().front()->id](practice::World& world) {
        conquer(world, world.get("towns", first), world.townsOn(3).front(), {});
    });
    pass(61);
    // The times are compared as texts, so both must be written with the same number of digits.
    EXPECT_LT(travelTime(), before);
    attack();
    see("Loss warning");
}

TEST_F(CampStory, APrizeIsUsedOrStoredAndTheCampRises) {
    settings.poseAs("notch");
    enterMap(R"({"camp": {"level": 1, "cooldown_in": 3600,
                          "reward": {"power_id": "instant_resources", "configuration": {"amount": 200}}},
                 "towns": [{"buildings": {"storage": 5}, "resources": {"wood": 2700, "stone": 2700, "iron": 2700}}]})");
    const std::size_t before = items();
    tapCamp();
    see("Challenge completed");
    checkPicture();
    takeCalls();
    // With 2700 of each resource in the storage, 200 more do not fit, which is why the player is
    // asked. The answer No must send nothing.
    tap("Use");
    see("Waste resources?");
    tap("No");
    seeNo("Waste resources?");
    EXPECT_EQ(calls("ApiPlayerAttackSpot.useReward"), 0);

    // The refusal hits one call. The prize has to stay on the page after it, or the second Store
    // would have nothing to tap.
    play("fault refuse ApiPlayerAttackSpot.stashReward");
    tap("Store");
    rest();
    see("Challenge completed");
    tap("Store");
    seeNo("Challenge completed");
    EXPECT_EQ(items(), before + 1);

    tapCamp();
    see("You have to wait until the time is up");
    checkPicture();
    // The cooldown of 3600 seconds ends with the page open, and the page moves from level 1 to
    // level 2 without a tap.
    pass(3600);
    see("Challenge ( 2 / 10 )");
    see("Your units");
}

TEST_F(CampStory, ASpellWithoutAConfigurationIsAPrize) {
    // The reward has no configuration at all, unlike the one in the test above. The world is set
    // directly because the fault has to be in force before the script enters the game.
    settings.world = R"({"camp": {"level": 2, "cooldown_in": 3600, "reward": {"power_id": "town_protection"}}})";
    play("fault lean\n enter\n open UIMapView\n rest");
    tapCamp();
    see("Challenge completed");
    see("Aegis");
    tap("Use");
    seeNo("Challenge completed");
    tapCamp();
    see("You have to wait until the time is up");
}

TEST_F(CampStory, APlayerWhoWaitsForTheFightSeesTheReward) {
    enterMap(R"({"towns": [{"units": {"slinger": 300}}]})");
    tapCamp();
    choose("slinger", 300);
    attack();
    seeNo("Your units");
    tapCamp();
    // The camp still shows the old challenge while the troops are on their way. The reward then
    // has to appear on the open page after the wait, with no further tap.
    see("Challenge ( 1 / 10 )");
    pass(3600);
    see("Challenge completed");
    tap("Use");
    seeNo("Challenge completed");
    tapCamp();
    see("You have to wait until the time is up");
}

TEST_F(CampStory, APlayerWhoLeavesTheRestingCampIsNotLedBack) {
    enterMap(R"({"camp": {"cooldown_in": 600}})");
    tapCamp();
    see("You have to wait until the time is up");
    auto& clock = get<HeartbeatModel>();
    const double end = get<AttackSpotModel>().get_attackSpotData()->cooldownFinishedAt;
    // The server time is in milliseconds and the end in seconds. This stops about 3 seconds early
    // to leave room for watching single beats.
    pass(end - clock.get_currentServertime() / 1000 - 3);
    bool isNextTheLast = false;
    // Set on the beat after which one more second reaches the end of the cooldown. The listener
    // writes to a local variable, so no beat may reach it once the test has returned.
    clock.beatPerSecond->add(this, [&] { isNextTheLast = clock.get_currentServertimeInSec() + 1 >= end; });
    while (!isNextTheLast) pass(0.05);
    // The steps of 0.05 notice the beat at most that much late, so this lands 0.85 to 0.9 seconds
    // after it. The last beat then falls into the fading of the screen, when the end of the
    // cooldown could still open the camp's page again.
    pass(0.85);
    play("back");  // while the screen is still fading out
    pass(10);
    EXPECT_FALSE(shows("Bandit camp"));
}

}  // namespace
}  // namespace korvadia
