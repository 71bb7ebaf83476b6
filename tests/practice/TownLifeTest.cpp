/*
 * Plays one town through the calls that a client makes and checks what it is told about
 * recruiting, mines, research, culture and the map. The fixture enters the game as it is
 * constructed, so a test starts with a town in world de1. A test then gives orders with player.ask
 * or reads with given, lets time go by with pass and looks at news for what has happened
 * meanwhile. Scenes that the orders here do not bring about are set by changing the world directly
 * in servers.visit.
 */
#include "practice/Practice.h"
#include "practice/Town.h"

namespace korvadia::practice {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

class TownLife : public Practice {
protected:
    TownLife() { enter(); }

    Record recruit(const char* unit, int amount) {
        return player.ask("ApiUnitOrders.build", {{"unit_type", "ground"}, {"unit_id", unit}, {"amount", amount}});
    }
    // Needs an answer that carries a Town record, as it reads the stock from there.
    static double iron(const Record& answer) {
        return number(record(answer, "Town").at("resources").as_object(), "iron");
    }
};

TEST_F(TownLife, TrainsUnitsOneAfterTheOther) {
    const Record ordered = recruit("sword", 4);
    EXPECT_THAT(told(ordered), ElementsAre("UnitOrder", "Town"));
    EXPECT_EQ(text(recruit("hoplite", 1), "error_message"), "You cannot recruit that many.");
    const Record order = record(ordered, "UnitOrder");
    // The four units share the order's span evenly, so a quarter of it is the time for one.
    const int each = int(whole(order, "to_be_completed_at") - whole(order, "created_at")) / 4;

    pass(2 * each);
    const Record half = news();
    EXPECT_EQ(whole(record(half, "Units"), "sword"), 42);
    EXPECT_EQ(whole(record(half, "UnitOrder"), "units_left"), 2);

    const Record cancelled = player.ask("ApiUnitOrders.cancelAndReturnOrders", {{"unit_type", "ground"}});
    EXPECT_THAT(told(cancelled), ElementsAre("-UnitOrder", "Town"));
    // Two swords are unfinished, and 2 * 15 is half of their iron at 30 apiece. More is accepted,
    // since the mines may have added some in the meantime.
    EXPECT_GE(iron(cancelled), iron(ordered) + 2 * 15) << "half of what the other two have cost";
    // By now the cancelled units would long be finished, so the lack of news shows that nothing of
    // the order is still to come due.
    pass(10 * each);
    EXPECT_THAT(told(news()), IsEmpty());
}

TEST_F(TownLife, HasMinesAsRichAsItsWorldSays) {
    servers.visit("de1", [](World& world) { world.settings()["yield"] = 10; });
    const Record mine = given("ApiBuildingLumber.getDataWithMaxLevel");
    const int level = int(whole(mine, "current_level")), hourly = 10 * productionOf(level);
    EXPECT_EQ(text(mine.at("production").as_object(), std::to_string(level)), std::to_string(hourly));
    EXPECT_EQ(whole(record(recruit("sword", 1), "Town").at("production").as_object(), "wood"), hourly);
}

TEST_F(TownLife, GrowsRicherWhileGaiasWealthLasts) {
    const auto wood = [&] {
        double wood = 0;
        servers.visit("de1", [&](World& world) {
            wood = number(countResources(world, *world.find("towns", player.town())), "wood");
        });
        return wood;
    };
    const double before = wood();
    // The benefit covers the second of the three hours that pass below: 108 wood, then 108 * 1.2 =
    // 129.6, of which 129 count, then 108 again.
    servers.visit("de1", [](World& world) {
        world.add("benefits", {{"benefit_type", "augmentation_resource"},
                               {"starts_at", world.now() + 3600},
                               {"ends_at", world.now() + 7200},
                               {"params", {{"wood", 20}}}});
    });
    // The hourly rate changes at both edges without any order, so the town must be announced each
    // time.
    for (const char* turn : {"begins", "ends"}) {
        pass(3600);
        EXPECT_THAT(told(news()), Contains("Town")) << turn;
    }
    pass(3600);
    EXPECT_NEAR(wood() - before, 108 + 129 + 108, 1e-6);
}

TEST_F(TownLife, LearnsWithItsPoints) {
    const auto points = [&] { return whole(given("ApiMobileAcademy.getData"), "available_research_points"); };
    const std::int64_t before = points();
    const Record begun = player.ask("ApiMobileAcademy.researchAndReturnData", {{"id", "archer"}});
    EXPECT_THAT(told(begun), ElementsAre("ResearchOrder", "Town"));
    EXPECT_EQ(points(), before - 6);
    pass(1200);
    const Record learnt = news();
    EXPECT_THAT(told(learnt), ElementsAre("Researches", "-ResearchOrder"));
    EXPECT_TRUE(flag(record(learnt, "Researches"), "archer"));
    EXPECT_EQ(text(player.ask("ApiMobileAcademy.researchAndReturnData", {{"id", "trireme"}}), "error_message"),
              "This cannot be researched now.");
}

TEST_F(TownLife, KeepsItsCultureLevelWhenItForgets) {
    servers.visit("de1", [&](World& world) {
        (*world.find("players", 1001))["culture_points"] = 3;
        part(*world.find("towns", player.town()), "researches")["archer"] = true;
    });
    const auto culture = [&] {
        const Record agora = given("ApiBuildingPlace.getCulture");
        return std::vector{whole(agora, "cultural_step"), whole(agora, "cultural_points"),
                           whole(agora, "needed_cultural_points_for_next_step")};
    };
    EXPECT_THAT(culture(), ElementsAre(3, 3, 6));
    // Losing the archer takes one point, from 3 to 2, and the need falls with it, from 6 to 5. The
    // step itself stays at 3.
    player.ask("ApiMobileAcademy.revertResearch", {{"id", "archer"}});
    EXPECT_THAT(culture(), ElementsAre(3, 2, 5)) << "three are missing, as before";
}

TEST_F(TownLife, ShowsOnTheMapWhereTheTownStands) {
    const Record town = given("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true})
                            .at("towns")
                            .at(std::to_string(player.town()))
                            .as_object();
    // A tile measures 128 in abs_x and abs_y, and a chunk is 20 tiles wide: column 45 would lie in
    // chunk 2, which spans 40 to 59.
    const std::int64_t column = whole(town, "abs_x") / 128, row = whole(town, "abs_y") / 128;
    const auto tilesOf = [&](std::int64_t x, std::int64_t y) {
        const Record answer = given("ApiMap.getDynamicDataForChunks", {{"0", {{"x", x}, {"y", y}}}});
        return answer.at("data").as_array().at(0).at("tiles").as_object();
    };
    const Record tiles = tilesOf(column / 20, row / 20);
    // Rows and columns are keyed by their number in the whole world, not within the chunk.
    const json::value& element = tiles.at(std::to_string(row)).at(std::to_string(column)).at("e").as_array().at(0);
    EXPECT_EQ(element.at("id"), town.at("id"));
    EXPECT_EQ(element.at("name"), "Megara");
    for (const auto& [otherRow, columns] : tiles) EXPECT_EQ(std::stoi(otherRow) / 20, row / 20);
}

}  // namespace
}  // namespace korvadia::practice
