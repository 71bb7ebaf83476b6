/*
 * Opens pages while the practice servers repeat their records, and checks that a page shows its
 * content without asking the servers on and on. A page that fetched anew whenever records arrive
 * would go round in a circle.
 */
#include "client/units/UnitsFixture.h"

namespace korvadia {
namespace {

// Some servers tell the present state of all records with each answer.
class WhereAllIsRepeated : public InABuilding {
protected:
    // Needs a world entered before. Calls made up to here are thrown away, so the count below
    // belongs to this page alone.
    void seeAtRest(const char* page, const char* content) {
        servers().clearFaults();
        // The fault is set for 300 times, far above the limit of 50 calls, so a circle shows
        // before it runs out.
        servers().add({.kind = practice::Fault::Repeat, .times = 300});
        takeCalls();
        open(page), see(content), pass(10);
        EXPECT_LT(takeCalls().size(), 50u) << page;
    }
};

TEST_F(WhereAllIsRepeated, PagesFillAndComeToRest) {
    enter("empire");
    seeAtRest("AcademyScreen", "Slinger");
    seeAtRest("AgoraCultureScreen", "City festival");
    seeAtRest("TownOverview", "Quests");
    seeAtRest("TownListScreen", "Sort by");
}

TEST_F(WhereAllIsRepeated, ContestAndMerchantComeToRest) {
    enter("contest", R"({"towns": [{"buildings": {"docks": 1}}], "records": {"merchants": [{"town": 0}]}})");
    seeAtRest("KorvathlonTrainingScreen", "How the contest works");
    seeAtRest("PhoenicianTraderScreen", "merchant");
}

TEST_F(WhereAllIsRepeated, SiegesComeToRest) {
    enter("war");
    seeAtRest("ConquestScreen", "Siege ends:");
    // Looks again after the wait, since the text might have gone while records were repeated.
    EXPECT_TRUE(shows("Siege ends:"));
}

TEST_F(WhereAllIsRepeated, VillagesComeToRestDuringAHymn) {
    // The same hymn stands here twice for one town, so the pages must cope with a double record as
    // well.
    constexpr const char* hymns = R"({"records": {"casted_powers": [
        {"town": 0, "power_id": "hymn_to_aphrodite", "end_in": 7200},
        {"town": 0, "power_id": "hymn_to_aphrodite", "end_in": 7200}]}})";
    enter("classic", hymns);
    seeAtRest("DemandResourcesScreen", "Demand");
    seeAtRest("FarmAssistantVillagesDemandScreen", "Demand");
}

}  // namespace
}  // namespace korvadia
