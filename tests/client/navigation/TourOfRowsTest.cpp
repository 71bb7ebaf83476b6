/*
 * Runs the tour on a small stage over the "tried::" screens from Screens.h and prints its report
 * on failure.
 */
#include "client/navigation/Screens.h"
#include "playtest/tour/Tour.h"

namespace korvadia::tried {

TEST_F(NavigationTest, TheTourOpensAndLeavesEveryKindOfRow) {
    settings.width = 320, settings.height = 480;
    std::ostringstream said;
    EXPECT_TRUE((Tour{settings, KORVADIA_SOURCE "/build/pictures/rows", "tried::", {"empire"}}.run(said)))
        << said.str();
}

}  // namespace korvadia::tried
