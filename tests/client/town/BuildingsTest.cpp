/*
 * These tests cover what the client knows about buildings: their pictures, their fixed
 * descriptions, the levels in each town, what they depend on and what the next level costs. World
 * data come in when a world is entered, and later records replace or remove single entries through
 * change() and remove(). The longest test follows the link between the models, where news about
 * levels, stock or research makes the client ask the server for fresh build data, but only if the
 * news matters to the active town.
 */
#include "models/buildings/Building.h"
#include "models/buildings/BuildingBuildDataModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"
#include "models/premium/PremiumRequestSignals.h"
#include "models/town/Orders.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class BuildingsTest : public ToldWorld {
protected:
    // The references are taken once and used across enter() and leave(), so the models must
    // outlive a single world and just change their content.
    BuildingsModel& model = get<BuildingsModel>();
    BuildingBuildDataModel& buildData = get<BuildingBuildDataModel>();
};

TEST_F(BuildingsTest, LookAsTheirLevelAsks) {
    // The cases sit on the borders between pictures. The main building changes from the first to
    // the second at level 8, and the storage gets its fourth stage at level 30, but in a hero
    // world alone. At level 0 the main building shows nothing, while the academy has a picture for
    // the empty site. A type that is not known gives empty lists.
    const struct {
        const char* type;
        bool isHeroWorld;
        int level;
        std::vector<std::string> pictures, construction;
        std::size_t animations;
    } cases[] = {
        {"main", false, 0, {}, {"main_1_c"}, 0},
        {"main", false, 7, {"main_1"}, {"main_1_c"}, 1},
        {"main", false, 8, {"main_2"}, {"main_2_c"}, 1},
        {"main", false, 30, {"main_3"}, {"main_3_c"}, 2},
        {"academy", false, 0, {"academy_0"}, {"academy_1_1_c", "academy_1_2_c"}, 0},
        {"hide", false, 9, {"hide_1"}, {"hide_1"}, 0},
        {"storage", false, 30, {"storage_3_1", "storage_3_2"}, {"storage_3_1_c", "storage_3_2_c"}, 0},
        {"storage", true, 29, {"storage_3_1", "storage_3_2"}, {"storage_3_1_c", "storage_3_2_c"}, 0},
        {"storage", true, 30, {"storage_4_1", "storage_4_2"}, {"storage_4_1", "storage_4_2"}, 0},
        {"casino", false, 3, {}, {}, 0},
    };
    for (const auto& [type, isHeroWorld, level, pictures, construction, animations] : cases) {
        // Whether it is a hero world comes from the world's data, so every case enters its own
        // world before the building is made, and leaves it again for the next one.
        enter(isHeroWorld ? R"({"is_hero_world":true})" : "{}");
        Building building(type, 0);
        building.set_level(level);
        EXPECT_EQ(building.get_textureIds(), pictures) << type << level;
        EXPECT_EQ(building.get_conTextureIds(), construction) << type << level;
        EXPECT_EQ(building.get_aniTextureIds().size(), animations) << type << level;
        leave();
    }
}

TEST_F(BuildingsTest, AreDescribedByTheWorld) {
    enter(R"({"feature_flags":{},"data_buildings":{"farm":{"name":"Farm","description":"Feeds","max_level":45,
        "dependencies":{"main":5}},"place_blessing":{"name":"Blessing"}}})");
    const auto farm = DataBuildings::getById("farm");
    EXPECT_EQ(farm->name + farm->description + std::to_string(farm->maxLevel), "FarmFeeds45");
    ASSERT_EQ(farm->dependencies.size(), 1u);
    EXPECT_EQ(farm->dependencies[0].buildingType + std::to_string(farm->dependencies[0].level), "main5");
    // The client's own name wins over the one that the server sends for this building.
    EXPECT_EQ(DataBuildings::getById("place_blessing")->name, "Agora");
    // A building that the data leave out still exists, with 0 as its highest level, whereas an
    // unknown type gives null.
    EXPECT_EQ(DataBuildings::getById("docks")->maxLevel, 0);
    EXPECT_EQ(DataBuildings::getById("casino"), nullptr);
    EXPECT_TRUE(DataBuildings::isRightSpecialBuilding("tower") && !DataBuildings::isLeftSpecialBuilding("tower"));
    EXPECT_FALSE(DataBuildings::isSpecialBuilding("main"));
    leave();
    enter("{}");
    // The set of buildings does not depend on the server, so an empty world still has all 25.
    EXPECT_EQ(DataBuildings::getAll().size(), 25u);
}

// Otherwise a tap could hit another building than the player wants.
TEST_F(BuildingsTest, HaveTheLevelsThatTheServerTells) {
    // Notes the town of each update, so that the test can check how many came and for which town.
    struct Builder : Listener {
        void hear(int townId) { towns.push_back(townId); }
        std::vector<int> towns;
    } builder;
    enter(R"({"town_buildings":[{"id":5,"temple":3}]})");
    model.get_updateSignal().add(&builder, &Builder::hear);
    // The level of the farm arrives as text and must be read as the number 3.
    change("Buildings", R"({"id":12,"main":5,"farm":"3"})");
    EXPECT_EQ(model.getBuildingLevelFor(12, "farm"), 3);
    change("Buildings", R"({"id":12,"main":6})");
    EXPECT_EQ(model.getBuildingLevelFor(12, "farm"), 0) << "a record replaces the previous one";
    EXPECT_TRUE(model.hasBuildingWithMinLevelInOneOfHisTowns("temple", 3));
    EXPECT_FALSE(model.hasBuildingWithMinLevelInOneOfHisTowns("temple", 4));
    // No town has a farm any more, and a missing building does not count as one of level 0, so
    // even this lowest demand fails.
    EXPECT_FALSE(model.hasBuildingWithMinLevelInOneOfHisTowns("farm", 0));
    remove("Buildings", 5);
    // Town 77 was not known, yet its removal is signalled like the others. Town 5 is heard once,
    // for its removal, because its first record came before the listener was added.
    remove("Buildings", 77);
    EXPECT_EQ(model.getBuildingsForTown(5), nullptr);
    EXPECT_THAT(builder.towns, ElementsAre(12, 12, 5, 77));
}

TEST_F(BuildingsTest, NeedOthersAndCountWhatIsBeingBuilt) {
    enter(R"({"feature_flags":{},"data_buildings":{"docks":{"dependencies":{"farm":5}}},
        "town_buildings":[{"id":1,"farm":4}]})");
    // Makes an order that has just a type and a direction, which is all that these checks need.
    const auto order = [](const char* type, bool isTearDown) {
        auto order = make<BuildingOrder>();
        order->itemType = type;
        order->isTearDown = isTearDown;
        return order;
    };
    // Docks need farm 5 and the town has farm 4. One order to build brings it to 5 and is enough.
    // A demolition after it leads back to 4, so the farm is missing again.
    EXPECT_TRUE(model.hasBuildingMissingDependenciesInTown("docks", 1, {}));
    EXPECT_FALSE(model.hasBuildingMissingDependenciesInTown("docks", 1, {order("farm", false)}));
    EXPECT_TRUE(model.hasBuildingMissingDependenciesInTown("docks", 1, {order("farm", false), order("farm", true)}));
    EXPECT_TRUE(model.hasBuildingMissingDependenciesInTown("docks", 1, {order("main", false)}));
    EXPECT_FALSE(model.hasBuildingMissingDependenciesInTown("farm", 1, {}));
    // An unknown building has no dependencies, so nothing can be missing.
    EXPECT_FALSE(model.hasBuildingMissingDependenciesInTown("casino", 1, {}));
}

// The server calculates what can be built. The client only asks again after a change that concerns the active town.
TEST_F(BuildingsTest, AskWhatTheyMayDoWhenThatHasChanged) {
    const std::string stock = R"("resources":{"wood":5,"stone":5,"iron":5},"available_trade_capacity":0,"storage":9)";
    enter(R"({"towns":{"1":{"id":1,)" + stock + R"(},"2":{"id":2,)" + stock +
              R"(}},"town_buildings":[{"id":1,"main":4,"place":1}],"town_researches":[{"id":1}]})",
          1);
    change("Buildings", R"({"id":1,"main":5,"place":1})");
    EXPECT_THAT(takeCalls(), IsEmpty()) << "no screen has asked for these data yet";
    // From now on the client holds build data for town 1, so later changes can make them outdated.
    change("BuildingBuildData", R"({"id":1,"building_data":{"main":{"level":5}}})");

    const std::string poorer = R"("resources":{"wood":4,"stone":5,"iron":5},"available_trade_capacity":0,"storage":9)";
    // The order of the cases matters, since each is compared with what the earlier ones left
    // behind. The first keeps main at 5 and changes just the place and its blessing, so nothing is
    // asked. Later, dropping wood from 5 to 4 asks, and so does the added population, because it
    // is new compared with the record before.
    const struct {
        const char* subject;
        std::string record;
        bool isAsked;
    } cases[] = {
        {"Buildings", R"({"id":1,"main":5,"place":2,"place_blessing":1})", false},
        {"Buildings", R"({"id":1,"main":6})", true},
        {"Buildings", R"({"id":1,"main":5,"farm":1})", true},
        {"Buildings", R"({"id":2,"main":9})", false},
        {"Town", town(1, stock + R"(,"name":"Renamed","god":"zeus")"), false},
        {"Town", town(1, poorer), true},
        {"Town", town(2, poorer), false},
        {"Town", town(1, poorer + R"(,"population":{"max":3})"), true},
        {"Researches", R"({"id":1,"slinger":true})", false},
        {"Researches", R"({"id":1,"architecture":true})", true},
        {"Researches", R"({"id":1,"architecture":true,"building_crane":true})", true},
        {"Researches", R"({"id":2,"architecture":true})", false},
    };
    // The question is not sent at once but from the loop, so time has to pass before the calls are
    // read.
    const auto callsAfterNews = [&] {
        loop.advance(1);
        return takeCalls();
    };
    for (const auto& [subject, record, isAsked] : cases) {
        change(subject, record);
        EXPECT_EQ(callsAfterNews().size(), isAsked ? 1u : 0u) << subject << record;
    }
    remove("Buildings", 1);
    EXPECT_THAT(callsAfterNews(), IsEmpty());
    // This takes back architecture and the crane, which both led to a question when they came.
    remove("Researches", 1);
    EXPECT_THAT(callsAfterNews(), ElementsAre("ApiBuildingBuildData.forceUpdate"));
    // Three signals in a row lead to one question, because they arrive before the loop runs.
    for (const char* advisor : {"captain", "none", "curator"}) get<PremiumFeatureUpdateSignal>().dispatch(advisor);
    EXPECT_THAT(callsAfterNews(), ElementsAre("ApiBuildingBuildData.forceUpdate"));
}

TEST_F(BuildingsTest, KnowTheirNextStep) {
    change("BuildingBuildData", R"({"id":1,"is_building_order_queue_full":true,"building_data":{
        "farm":{"population_for":3,"resources_for":{"wood":7},"missing_dependencies":[{"name":"academy","needed_level":5}]},
        "wall":{"population_for":0}}})");
    const auto farm = buildData.getBuildingBuildDataForTownForSpecificBuilding(1, "farm");
    EXPECT_FALSE(farm->hasEnoughPopulation(2));
    EXPECT_TRUE(farm->hasEnoughPopulation(3));
    // Population counts as part of the cost. The factor 10 keeps the two numbers apart in one sum:
    // 7 wood + 3 * 10 = 37.
    EXPECT_EQ(farm->resourceCost->get_wood() + farm->resourceCost->population * 10, 37);
    // The record names no reduced cost, but the population is filled in there as well.
    EXPECT_EQ(farm->resourceCostReduced->population, 3);
    EXPECT_EQ(farm->missingDependencies.at(0).buildingType, "academy");
    // A building that needs no population can be built even when the town has less than none free.
    EXPECT_TRUE(buildData.getBuildingBuildDataForTownForSpecificBuilding(1, "wall")->hasEnoughPopulation(-5));
    EXPECT_TRUE(buildData.getBuildingBuildDataForTown(1)->isBuildingOrderQueueFull);
    EXPECT_EQ(buildData.getBuildingBuildDataForTownForSpecificBuilding(2, "farm"), nullptr);
    // The new record replaces the old one as a whole, so without building_data the farm is gone
    // too.
    change("BuildingBuildData", R"({"id":1})");
    EXPECT_EQ(buildData.getBuildingBuildDataForTownForSpecificBuilding(1, "farm"), nullptr);
}

}  // namespace
}  // namespace korvadia
