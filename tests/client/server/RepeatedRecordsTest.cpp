#include "client/units/UnitsFixture.h"

namespace korvadia {
namespace {

// Some servers tell the present state of all records with each answer.
TEST_F(InABuilding, PagesFillAndComeToRestThoughEachAnswerRepeatsAllRecords) {
    enter("empire");
    servers().add({.kind = practice::Fault::Repeat, .times = 1'000'000});
    for (const auto& [page, content] :
         {std::pair("AcademyScreen", "Slinger"), {"AgoraCultureScreen", "City festival"}, {"TownOverview", "Quests"}}) {
        open(page), see(content);
        takeCalls(), pass(10);
        EXPECT_LT(takeCalls().size(), 5u) << page;
    }
}

}  // namespace
}  // namespace korvadia
