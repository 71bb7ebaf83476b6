/*
 * Sends the menu bubble, notification and debug requests one after another, among them one for the
 * fixture's town.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfActivitiesAndNotices) {
    ask("ApiCommandsMenuBubble.forceUpdate");
    ask("ApiNotifications.mobileDummyFetch");
    ask("ApiNotifications.delete", {{"id", 1}});
    ask("debug.commands_due", {{"offset", 12}, {"town_id", town}});
    ask("debugRequest.debugRequest");
}

}  // namespace
}  // namespace korvadia::practice
