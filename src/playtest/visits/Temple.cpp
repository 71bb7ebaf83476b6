/*
 * Registers visits to the temple and artifact screens, nearly all of them as changes to the world
 * "two-towns" and some with taps to follow.
 */
#include "playtest/Visit.h"

namespace korvadia {

void visitTemple(Visits& visits) {
    const auto inTwoTowns = [&](std::string name, std::string changes, std::string then = {}) {
        visits.push_back({.name = name, .world = "two-towns", .changes = changes, .then = then});
    };
    inTwoTowns("TempleScreen.fury", R"({"towns": [{"god": "ares"}], "favor": {"ares": 320}, "fury": 650})");
    // Takes away only the town's god. The visit ".godless" below also empties the world's list of
    // gods.
    inTwoTowns("TempleScreen.first", R"({"towns": [{"god": null}]})");
    inTwoTowns("TempleScreen.missing", R"({"towns": [{"buildings": {"temple": 0}}]})");
    inTwoTowns("TempleScreen.godless", R"({"towns": [{"god": null}], "worlds": {"de1": {"gods": []}}})");
    // Town 0 has 3 minotaurs at home and 8 more standing in town 1, so its mythical units are
    // spread over both towns.
    inTwoTowns("TempleScreen.dialog",
               R"({"towns": [{"buildings": {"farm": 20}, "units": {"minotaur": 3, "griffin": 12}}],
                   "records": {"units": [{"home_town": 0, "current_town": 1, "minotaur": 8}]}})",
               "tap #aphrodite\n tap #worship\n rest");
    inTwoTowns("ArtifactsScreen.spark", R"({"zeus_spark": true})");

    visits.push_back({.name = "TempleDetailScreen", .way = "town 0\n open TempleScreen\n tap #details"});
}

}  // namespace korvadia
