/*
 * Checks how a world's start data becomes its tables of researches, units and wonders, and how the
 * research models follow later records. A test passes JSON text to enter, then asks the static
 * tables or a model for the result. The tables outlive a single case, so a test that enters
 * several worlds calls leave in between. Other tests send single records with change and remove
 * and compare the signals that come out.
 */
#include "models/academy/AcademyData.h"
#include "models/academy/DataResearches.h"
#include "models/academy/ResearchesModel.h"
#include "models/units/DataUnits.h"
#include "models/world/DataWonders.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;

class ResearchesTest : public ToldWorld {
protected:
    // Researches "a", "b" and so on, which need these levels of the academy.
    static std::string academyOf(const std::vector<int>& levels) {
        auto data = JsonValue::object().set("feature_flags", JsonValue::object());
        auto map = JsonValue::array();
        // The letter is counted up in place, so {4, 4} gives the researches a and b, both at
        // academy level 4.
        std::string type = "a";
        for (const int level : levels) {
            data.set({"data_researches", type, "building_dependencies", "academy"}, level);
            map.append(type);
            ++type[0];
        }
        return data.set("researches_map", map).view().write();
    }
};

TEST_F(ResearchesTest, HaveTheirPictures) {
    // The flags choose the pictures: battlepoint villages change the one of booty, a revolt world
    // the one of take_over. The slinger is a ground unit here as well, and its picture has no
    // research_ prefix.
    const struct {
        bool isRevolt, hasBattlepointVillages;
        std::vector<std::string> pictures;
    } cases[] = {{false, false, {"slinger", "research_booty", "icon_report_conquered_town"}},
                 {false, true, {"slinger", "research_villagers_loyalty", "icon_report_conquered_town"}},
                 {true, false, {"slinger", "research_booty", "research_take_over"}}};
    for (const auto& [isRevolt, hasBattlepointVillages, pictures] : cases) {
        auto data =
            JsonValue::parse(R"({"researches_map":["slinger","booty","take_over"],"ground_units_map":["slinger"]})");
        data.set({"feature_flags", "is_revolt_world"}, isRevolt);
        data.set({"feature_flags", "battlepoint_villages"}, hasBattlepointVillages);
        enter(data.view().write());
        std::vector<std::string> found;
        for (const char* type : {"slinger", "booty", "take_over"})
            found.push_back(DataResearches::getById(type)->textureId);
        EXPECT_EQ(found, pictures);
        // The index counts from 0 in the order of researches_map, where take_over is third.
        EXPECT_EQ(DataResearches::getById("take_over")->sortIndex, 2);
        EXPECT_EQ(DataResearches::getById("flying"), nullptr);
        leave();
    }
}

TEST_F(ResearchesTest, StandUnderTheLevelThatTheyNeed) {
    // Level 1 has a group even when it is empty: with {4, 4} no research needs level 1, yet its
    // header comes first. Other levels get a group when a research needs them, so 2 and 3 are left
    // out.
    const std::pair<std::vector<int>, std::vector<std::string>> cases[] = {
        {{1, 1, 4, 4, 10}, {"Academy level 1: ab", "Academy level 4: cd", "Academy level 10: e"}},
        {{4, 4}, {"Academy level 1: ", "Academy level 4: ab"}},
        {{}, {"Academy level 1: "}},
    };
    for (const auto& [levels, groups] : cases) {
        enter(academyOf(levels));
        auto answer = JsonValue::object();
        for (const auto& [type, research] : DataResearches::getAll())
            answer.set(type, JsonValue::object().set("inProgress", type == "b"));
        answer.set("flying", JsonValue::object());  // a research that this world doesn't have
        AcademyData academy;
        academy.parseResearches(answer);
        std::vector<std::string> found;
        for (const auto& group : academy.researchesList) {
            found.push_back(group.header + ": ");
            for (const auto& research : group.children) found.back() += research->type;
        }
        EXPECT_EQ(found, groups);
        leave();
    }
}

TEST_F(ResearchesTest, TheAcademyUpdatesTheWorldsRecords) {
    enter(R"({"feature_flags":{},"researches_map":["berth"],"data_researches":{"berth":{"resources":{"wood":100},
        "research_points":8}}})");
    // Taken before the academy changes anything. The last checks on it show that this object
    // doesn't follow the table: it stays at 100 wood and out of research.
    const auto kept = DataResearches::getNewInstance("berth");
    AcademyData academy;
    // Without needed_resources the answer leaves the costs at 100 wood, while inProgress is taken
    // over.
    academy.parseResearches(JsonValue::parse(R"({"berth":{"inProgress":true,"research":{"research_points":3}}})"));
    EXPECT_TRUE(DataResearches::getNewInstance("berth")->isInResearch);
    EXPECT_EQ(DataResearches::getById("berth")->resources->get_wood(), 100) << "no costs were told";
    academy.parseResearches(
        JsonValue::parse(R"({"berth":{"research":{"needed_resources":{"wood":80},"research_points":3}}})"));
    EXPECT_EQ(DataResearches::getById("berth")->resources->get_wood(), 80);
    EXPECT_EQ(DataResearches::getById("berth")->resources->researchPoints, 3);
    EXPECT_FALSE(kept->isInResearch);
    EXPECT_EQ(kept->resources->get_wood(), 100);

    // The queue is full as soon as the orders reach the maximum, 2 of 2. With a maximum of 0 the
    // comparison 0 >= 0 would hold too, but that doesn't count as full.
    academy.maxOrderQueueLength = 2;
    EXPECT_TRUE(academy.isResearchQueueFull(2));
    EXPECT_FALSE(academy.isResearchQueueFull(1));
    academy.maxOrderQueueLength = 0;
    EXPECT_FALSE(academy.isResearchQueueFull(0));
}

TEST_F(ResearchesTest, TellWhenBuildingIsTouched) {
    struct Scribe : Listener {
        void hear(const ResearchUpdateData& update) {
            told.push_back(std::to_string(update.elementId) + ":" + std::to_string(update.updatedProperties));
        }
        std::vector<std::string> told;
    } scribe;
    auto& model = get<ResearchesModel>();
    model.get_updateSignal().add(&scribe, &Scribe::hear);
    change("Researches", R"({"id":17,"town_id":17,"architecture":false,"building_crane":true,"berth":1})");
    // Of the two buildings, architecture changes here, which is told as 1. The record after it
    // names neither of them, so both are touched and the bits make 3.
    change("Researches", R"({"id":17,"architecture":true,"building_crane":true})");
    EXPECT_TRUE(model.isResearchedInTown("architecture", 17));
    EXPECT_FALSE(model.isResearchedInTown("berth", 17));
    EXPECT_FALSE(model.isResearchedInTown("town_id", 17));
    change("Researches", R"({"id":17})");
    // A record without an id isn't told, which is why five calls give four entries. The removal is
    // told as -1.
    change("Researches", R"({"architecture":true})");
    remove("Researches", 17);
    EXPECT_FALSE(model.isResearchedInTown("architecture", 17));
    EXPECT_THAT(scribe.told, ElementsAre("17:0", "17:1", "17:3", "17:-1"));
}

TEST_F(ResearchesTest, OrdersAreListedByTheirEnd) {
    // Order 1 is first in the data but ends at 300, so order 2, which ends at 100, must lead the
    // list. Order 3 counts as running in its town though it names neither type nor end.
    enter(R"({"research_orders":[{"id":1,"town_id":5,"to_be_completed_at":300},{"id":2,"town_id":5,
        "to_be_completed_at":100,"research_type":"berth"},{"id":3,"town_id":6}]})");
    const auto orders = get<ResearchOrderModel>().getResearchOrdersForTown(5);
    ASSERT_EQ(orders.size(), 2u);
    EXPECT_EQ(orders[0]->get_textureId(), "research_berth");
    EXPECT_EQ(get<ResearchOrderModel>().getNumberOfRunningResearchesForTown(6), 1);
}

TEST_F(ResearchesTest, UnitsAreThoseOfTheWorld) {
    EXPECT_EQ(DataUnits::getUnitByID("zyklop"), nullptr) << "no world yet";
    // A table of 23 units exists before the world is entered. Entering must replace it, or the
    // zyklop looked up below would lack its told attack of 756.
    EXPECT_EQ(DataUnits::getGroundUnits().size(), 23u);
    enter(R"({"feature_flags":{},"ground_units_map":["zyklop","bireme","dragon"],"naval_units_map":["bireme","trireme"],
        "militia_units_map":["militia"],"data_units":{"zyklop":{"attack":756,"god_id":"poseidon","flying":false,
        "resources":{"stone":1000},"building_dependencies":{"temple":10},"name_plural":"Cyclopes"}}})");
    const auto cyclops = DataUnits::getUnitByID("zyklop");
    ASSERT_NE(as<UnitGroundVO>(cyclops), nullptr);
    EXPECT_EQ(cyclops->textureId + cyclops->templeTextureId, "cycloptemple_cyclop");
    EXPECT_EQ(cyclops->sortIndex, 10);
    EXPECT_EQ(cyclops->attack + cyclops->resources->get_stone(), 1756);
    EXPECT_TRUE(cyclops->get_isMythic());
    EXPECT_EQ(cyclops->building_dependencies.at(0).level, 10);
    EXPECT_EQ(DataUnits::getGroundUnits().find("zyklop")->second->attack, 756) << "the early table is gone";
    // Two calls give two objects, so units can't be matched by reference.
    EXPECT_NE(DataUnits::getUnitByID("zyklop"), cyclops);
    EXPECT_EQ(DataUnits::getName("zyklop") + DataUnits::getName("zyklop", 2), "CyclopsCyclopes");

    EXPECT_NE(as<UnitGroundVO>(DataUnits::getUnitByID("bireme")), nullptr) << "the bireme is in both lists";
    EXPECT_NE(as<UnitNavalVo>(DataUnits::getUnitByID("trireme")), nullptr);
    EXPECT_NE(as<MilitiaUnitVo>(DataUnits::getUnitByID("militia")), nullptr);
    // The dragon is in the world's list and gets an object, but no picture. The sword is the
    // reverse, a valid id without a unit in this world, so isValidUnitId doesn't go by the lists.
    EXPECT_EQ(DataUnits::getUnitByID("dragon")->textureId, "");
    EXPECT_EQ(DataUnits::getUnitByID("sword"), nullptr);
    EXPECT_TRUE(DataUnits::isValidUnitId("sword"));
    EXPECT_FALSE(DataUnits::isValidUnitId("dragon"));
}

TEST_F(ResearchesTest, WondersAreKnownWhereTheyCanBeBuilt) {
    const char* const data = R"(,"data_wonders":{"colossus_of_rhodes":{"name":"Colossus"}}})";
    enter(R"({"feature_flags":{"wonders_active":true})" + std::string(data));
    EXPECT_EQ(DataWonders::getById("colossus_of_rhodes")->name, "Colossus");
    // The map is a copy, but its entries are shared: clearing it leaves the table whole, while the
    // change to buildable shows through getById.
    auto all = DataWonders::getAll();
    all.find("colossus_of_rhodes")->second->buildable = true;
    all.clear();
    EXPECT_TRUE(DataWonders::getById("colossus_of_rhodes")->buildable);
    leave();
    enter(R"({"feature_flags":{"wonders_active":false})" + std::string(data));
    // With the flag off the wonder is still found, but without its told name. An id that is no
    // wonder gives null.
    EXPECT_EQ(DataWonders::getById("colossus_of_rhodes")->name, "");
    EXPECT_EQ(DataWonders::getById("eiffel_tower"), nullptr);
}

}  // namespace
}  // namespace korvadia
