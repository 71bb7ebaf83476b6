#include "client/units/UnitsFixture.h"

namespace korvadia {
namespace {

// Some servers tell the present state of all records with each answer.
TEST_F(InABuilding, PagesFillAndComeToRestThoughEachAnswerRepeatsAllRecords) {
    enter("empire");
    servers().add({.kind = practice::Fault::Repeat, .times = 300});
    for (const auto& [page, content] :
         {std::pair("AcademyScreen", "Slinger"), {"AgoraCultureScreen", "City festival"}, {"TownOverview", "Quests"}}) {
        takeCalls();
        open(page), see(content), pass(10);
        EXPECT_LT(takeCalls().size(), 50u) << page;
    }
}

}  // namespace
}  // namespace korvadia
