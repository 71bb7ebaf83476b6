/*
 * Queues visits to the alliance forum, turning a list of taps into a written way that starts at
 * the forum's overview.
 */
#include "playtest/Visit.h"

namespace korvadia {

// Finds the parts of the forum by the names that settlers have given them.
void visitForum(Visits& visits) {
    // Puts a rest before each tap, so that the screen opened by the last one can settle. A tap
    // that begins with # is passed on as it is, anything else is wrapped as said "...": {agora,
    // "#ICON_NEW_THREAD"} rests, taps said "The agora", rests again and taps #ICON_NEW_THREAD.
    const auto walk = [&](const std::string& name, const std::vector<std::string>& taps,
                          const std::string& world = "empire") {
        std::string way = "open AllianceForumOverviewScreen";
        for (const std::string& tap : taps) way += "\n rest\n tap " + (tap[0] == '#' ? tap : "said \"" + tap + '"');
        visits.push_back({.name = name, .world = world, .way = way});
    };
    const std::string agora = "The agora", fleet = "The fleet sails";
    walk("AllianceSubForumScreen", {agora});
    walk("AllianceSubForumScreen.empty", {"Songs and stories"});
    walk("AllianceForumThreadScreen", {agora, fleet});
    walk("AllianceForumThreadScreen.end", {agora, fleet, "#BUTTON_SCROLL_DOWN"});
    walk("AllianceForumThreadScreen.survey", {agora, "Which god for our next temple?"});
    walk("AllianceForumThreadScreen.closed", {agora, "The rules of our alliance"}, "war");
    walk("AllianceForumCreateThreadScreen", {agora, "#ICON_NEW_THREAD"});
    walk("AllianceForumPostReplyScreen", {agora, fleet, "#ICON_REPLY_FORUM"});
    walk("AllianceForumPostEditScreen", {agora, fleet, "#Post.edit"});
}

}  // namespace korvadia
