#include "practice/Feature.h"
#include "practice/features/war/Movements.h"

namespace korvadia::practice {
namespace {

json::value forceCommands(const Visit& visit) {
    visit.town()["known_commands"] = nullptr;
    return nullptr;
}

// Sums up the commands, to find changes.
std::string gistOf(const Record& commands) {
    return std::to_string(std::hash<std::string>()(json::serialize(commands)));
}

// Reports changes of the commands of the town that calls, and no other, as the client shows the news for its active
// town.
void watchCommands(const Visit& visit) {
    if (!visit.ownTown) return;
    static const std::string nothing = gistOf(noCommands());
    Record commands = commandsOf(visit.world, visit.town());
    const std::string gist = gistOf(commands);
    json::value& known = visit.town().emplace("known_commands", nothing).first->value();
    if (known == json::value(gist)) return;
    known = gist;
    visit.world.changed(visit.playerId(), "CommandsMenuBubble", whole(visit.town(), "id"), std::move(commands));
}

json::value deleteNotice(const Visit& visit) {
    const Id id = whole(visit.params, "id");
    visit.world.forget(visit.playerId(), id);
    std::erase_if(visit.world.table("notices"), [&](const auto& notice) {
        return whole(notice.second, "player_id") == visit.playerId() && whole(notice.second, "told_as") == id;
    });
    return nullptr;
}

// For developers: ends all orders of the town at once.
json::value makeDue(const Visit& visit) {
    for (const char* orders : {"building_orders", "research_orders", "unit_orders"})
        for (auto& [id, order] : visit.world.table(orders))
            if (whole(order, "town_id") == whole(visit.town(), "id"))
                order["created_at"] = order["to_be_completed_at"] = visit.world.now();
    return nullptr;
}

const Call<Visit> activityCalls[] = {
    {"ApiCommandsMenuBubble.forceUpdate", "", "", forceCommands, {.get = true}},
    {"ApiNotifications.mobileDummyFetch", "", "", noted},
    {"ApiNotifications.delete", "id:int", "", deleteNotice},
    {"debug.commands_due", "offset:int=12, town_id:int", "", makeDue},
    {"debugRequest.debugRequest", "", "", noted},
};

}  // namespace

extern const Feature activityFeature{.calls = activityCalls, .keepUp = watchCommands};

}  // namespace korvadia::practice
