/*
 * Marks the first tutorial quest as read and closes it in a world with quests.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfQuests) {
    change([](World& world, Record&) { world.settings()["quests"] = true; });
    // SetUp has loaded the game before quests were switched on, so it is loaded again.
    ask("ApiGameLogin.getInitialGameData");
    change([&](World& world, Record&) { part(*world.find("towns", town), "buildings")["lumber"] = 10; });
    ask("ApiProgressable.markAsRead", {{"progressable_id", "StartTutorialQuest"}});
    ask("ApiProgressable.progressTo", {{"progressable_id", "StartTutorialQuest"}, {"state", "closed"}});
}

}  // namespace
}  // namespace korvadia::practice
