/*
 * These tests play the part of a building's screen: they ask a model for data, give the server's
 * answer by hand and look at what the model then signals. One listener keeps the latest object of
 * each kind and a log of words, so that both content and order can be checked. Requests are
 * answered oldest first, and reading the list of calls leaves them open for an answer. Along the
 * way the tests fix how odd answers are read, such as numbers sent as text, negative limits and
 * unknown units.
 */
#include "models/farm/BuildingFarmModel.h"
#include "models/farm/FarmData.h"
#include "models/hide/BuildingHideModel.h"
#include "models/hide/HideData.h"
#include "models/hide/HideSignalMap.h"
#include "models/mines/ResourceBuildingsModel.h"
#include "models/monuments/SpecialBuildingsModel.h"
#include "models/temple/BuildingTempleModel.h"
#include "models/units/Units.h"
#include "models/wall/BuildingWallModel.h"
#include "models/warehouse/BuildingStorageModel.h"
#include "models/warehouse/BuildingStorageVO.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// What the screens of single buildings ask the servers.
class BuildingScreens : public ToldWorld {
protected:
    // Stands for the open screens. Production, hide and wall are just stored; the other handlers
    // also write to the log or do nothing else, so the log shows the order of those signals alone.
    struct Screen : Listener {
        void hearProduction(const Ref<ResourceBuildingVO>& shown) { production = shown; }
        void hearFarm(const Ref<FarmData>& shown) {
            told.push_back("farm");
            farm = shown;
        }
        void hearSound() { told.push_back("sound"); }
        void hearHide(const Ref<HideData>& shown) { hide = shown; }
        void hearStored() { told.push_back("stored"); }
        void hearWarehouse(const Ref<BuildingStorageVO>& shown, bool updateCountdowns) {
            warehouse = shown;
            told.push_back(updateCountdowns ? "warehouse anew" : "warehouse");
        }
        void hearWall(const Ref<WallDataVo>& shown) { wall = shown; }
        void hearSpecial(Json result) { told.push_back("level " + result["level"].text()); }

        std::vector<std::string> told;
        // These stay null until their signal has come, so a test has to answer the request before
        // it looks into them.
        Ref<ResourceBuildingVO> production;
        Ref<FarmData> farm;
        Ref<HideData> hide;
        Ref<BuildingStorageVO> warehouse;
        Ref<WallDataVo> wall;
    };
    BuildingScreens() {
        get<FarmDataSignal>().add(&screen, &Screen::hearFarm);
        // The hide has one map with two keys: the success of storing arrives without data, the
        // update carries them.
        get<HideSignalMap>().add(HideSignalMap::ON_RESPONSE_SUCCESS, &screen, &Screen::hearStored);
        get<HideSignalMap>().add(HideSignalMap::ON_UPDATE_DATA, &screen, &Screen::hearHide);
        get<ResourceBuildingSignal>().add(&screen, &Screen::hearProduction);
        get<SoundSignal>().add(&screen, &Screen::hearSound);
        get<SpecialBuildingDataSignal>().add(&screen, &Screen::hearSpecial);
        get<StorageDataSignal>().add(&screen, &Screen::hearWarehouse);
        get<WallDataSignal>().add(&screen, &Screen::hearWall);
    }
    // The signals get this object by its address, so it has to stay in place for the whole test.
    Screen screen;
};

TEST_F(BuildingScreens, ListTheProductionOfEachLevel) {
    // The farm is no resource building here, so this request sends nothing and the list below
    // holds one call.
    get<ResourceBuildingsModel>().getResourceBuildingData("farm");
    get<ResourceBuildingsModel>().getResourceBuildingData("stoner");
    EXPECT_THAT(takeCalls(), ElementsAre("ApiBuildingStoner.getDataWithMaxLevel"));
    // The levels are keys in text form and out of order. They must be sorted as numbers, 1, 2, 10,
    // since sorting as text would put 10 before 2. Amounts may come as text or as numbers.
    answer(R"({"current_level":2,"production":{"10":"90","2":"14","1":8},"production_premium":{"10":"117"}})");
    std::string rows;
    for (const auto& row : screen.production->productions)
        rows += std::to_string(row->level) + (row->isSelected ? "*" : "") + ":" + row->production + "/" +
                row->premiumProduction + " ";
    // The star marks current level 2. Level 10 alone has a premium value, and the others show an
    // empty text.
    EXPECT_EQ(rows, "1:8/ 2*:14/ 10:90/117 ");
}

TEST_F(BuildingScreens, CallTheMilitia) {
    get<BuildingFarmModel>().getFarmData();
    answer("{}");
    EXPECT_FALSE(screen.farm->isMilitiaActive);
    get<BuildingFarmModel>().requestMilitia();
    get<BuildingFarmModel>().getFarmData();  // a building was finished, so the data are read again
    // This answers the militia request, and the {} after it answers the read that was sent later.
    // An empty answer meant no militia at the start of the test, yet here it must not undo the
    // active one. The server's 1 is in seconds and becomes 1000 milliseconds.
    answer(R"({"next_militia_available":1})");
    answer("{}");
    EXPECT_TRUE(screen.farm->isMilitiaActive);
    EXPECT_EQ(screen.farm->nextMilitiaAvailableInMs, 1000);
    EXPECT_THAT(screen.told, ElementsAre("farm", "sound", "farm"));
}

TEST_F(BuildingScreens, HideSilverAndReadWhatSpiesSay) {
    get<BuildingHideModel>().storeIron(70);
    get<BuildingHideModel>().updateHideData();
    EXPECT_THAT(takeCalls(),
                ElementsAre(R"(ApiBuildingHide.storeIron {"iron_to_store":70})", "ApiBuildingHide.getData"));
    // Storing was requested first, so it gets this answer, and the data request gets the next one.
    answer("{}");
    EXPECT_THAT(screen.told, ElementsAre("stored"));
    // A storage of -1 means that there is no limit, while a negative amount to store is raised to
    // 0. The report without a status still gets a row, with the other picture.
    answer(R"({"max_hide_storage":-1,"max_iron_to_store":-50,"last_espionage_reports":[{"id":4,"status":"new"},{}]})");
    EXPECT_TRUE(screen.hide->get_isHideStorageInfinite());
    EXPECT_EQ(screen.hide->maxIronToStore, 0);
    ASSERT_EQ(screen.hide->espionageVOList.size(), 2u);
    EXPECT_EQ(screen.hide->espionageVOList[0]->get_imageTextureId(), "hide_report");
    EXPECT_EQ(screen.hide->espionageVOList[1]->get_imageTextureId(), "hide_post");
}

TEST_F(BuildingScreens, FillTheWarehouseWhileThePlayerLooks) {
    auto& model = get<BuildingStorageModel>();
    TownVo town;
    town.resources = make<ResourcesVo>(55.9, 6, 7);
    // Changes of the town are passed on only if storage data have been read before, so this one is
    // dropped.
    model.updateCachedVo(town);
    EXPECT_THAT(screen.told, IsEmpty()) << "nothing has been read yet";
    model.getStorageData(true);
    answer(
        R"({"current_storage_volume":800,"current_hide_volume":100,"resources":{"wood":50},"wood_times":[120,300]})");
    EXPECT_EQ(screen.warehouse->getCurrentValue("wood"), 50);
    // The two numbers are checked by their sum, 120 + 300, which shows that both were taken from
    // the answer but not which is which.
    EXPECT_EQ(screen.warehouse->getCountdown("wood") + screen.warehouse->getTimestamp("wood"), 420);
    // The limit for iron is the storage volume, and gold, which the warehouse does not hold, has
    // 0.
    EXPECT_EQ(screen.warehouse->getMaxValue("iron"), 800);
    EXPECT_EQ(screen.warehouse->getMaxValue("gold"), 0);
    model.updateCachedVo(town);
    // The town's 55.9 wood is cut down to 55, not rounded to 56.
    EXPECT_EQ(screen.warehouse->getCurrentValue("wood"), 55);
    model.getStorageData();
    // A refused request leaves the earlier data in place, so the next change of the town still
    // reaches the screen.
    refuse("No");
    town.resources = make<ResourcesVo>(56, 6, 7);
    model.updateCachedVo(town);
    EXPECT_EQ(screen.warehouse->getCurrentValue("wood"), 56);
    leave();
    // Leaving the world drops the data that were read. This call therefore adds no fourth entry to
    // the three from the answer and the changes to 55 and 56.
    model.updateCachedVo(town);
    EXPECT_THAT(screen.told, ElementsAre("warehouse anew", "warehouse", "warehouse"));
}

TEST_F(BuildingScreens, CountTheFallenAtTheWall) {
    enter(R"({"feature_flags":{},"ground_units_map":["sword","archer"]})");
    get<BuildingWallModel>().getWallData();
    // The losses hold a number, a text, a unit that the world does not list and a count of zero.
    // The last two get no row, and the sword comes first as in ground_units_map, although the
    // answer names the archer first.
    answer(R"({"current_level":3,"all_losses_and_kills":{"def_losses":{"archer":5,"sword":"7","dragon":9},
        "att_losses":{"sword":1,"archer":0}}})");
    const auto count = [](const WallDataVo::Units& units) {
        std::string all;
        for (const auto& unit : units) all += unit->id + std::to_string(unit->total);
        return all;
    };
    EXPECT_TRUE(screen.wall->activeCityHasWall);
    EXPECT_EQ(count(screen.wall->defenseLosses), "sword7archer5");
    EXPECT_EQ(count(screen.wall->offenseLosses), "sword1");
    // A group that the answer leaves out becomes an empty list.
    EXPECT_EQ(count(screen.wall->defenseDefeats), "");
}

TEST_F(BuildingScreens, AskForSpecialBuildingsAndChangeTheGod) {
    get<SpecialBuildingsModel>().getData("oracle");
    get<BuildingTempleModel>().changeGod("hera");
    EXPECT_THAT(takeCalls(), ElementsAre(R"(ApiTown.getBuildingLevelByType {"building_type":"oracle"})",
                                         R"(ApiBuildingTemple.changeGod {"god_id":"hera"})"));
    // Answers the question about the oracle, which was sent first. The change of the god stays
    // unanswered and adds nothing to the log.
    answer(R"({"level":1})");
    EXPECT_THAT(screen.told, ElementsAre("level 1"));
}

}  // namespace
}  // namespace korvadia
