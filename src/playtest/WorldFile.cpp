/*
 * Builds the JSON state a practice world starts from. The world and the changes are loaded the
 * same way, moved to the wanted market one by one, and then laid over each other in that order.
 * The player is looked up only in the merged result, so the changes can supply or alter the
 * account.
 */
#include "playtest/WorldFile.h"

#include <algorithm>
#include <filesystem>
#include <stdexcept>

#include "practice/Written.h"

namespace korvadia {

namespace {

namespace json = boost::json;
using practice::Record;

Record stateOf(const std::string& world) {
    if (world.empty()) return {};
    // A brace anywhere makes it JSON, so this has to come before the argument is tried as a path.
    if (world.find('{') != world.npos) return practice::stateFrom(world);
    if (std::filesystem::is_regular_file(world)) return practice::stateIn(world);
    // Starting from the running program's own path makes world names work from any working
    // directory.
    const auto project = std::filesystem::canonical("/proc/self/exe").parent_path() / "../../..";
    const auto folder = project / "src/practice/worlds" / std::filesystem::path(world).stem();
    const std::filesystem::path file = folder.string() + ".json";
    if (!is_directory(folder) && !std::filesystem::exists(file)) throw std::runtime_error("there is no world " + world);
    return practice::stateIn(is_directory(folder) ? folder : file);
}

// Merges a change into old data: objects member by member, lists of objects item by item. Null removes a member.
void layOver(json::value& old, const json::value& change) {
    const auto isObject = [](const json::value& item) { return item.is_object(); };
    if (old.is_object() && change.is_object()) {
        for (const auto& [key, value] : change.get_object())
            value.is_null() ? void(old.get_object().erase(key)) : layOver(old.get_object()[key], value);
    } else if (old.is_array() && change.is_array() && std::ranges::any_of(change.get_array(), isObject)) {
        // Items are matched by position: one item laid over a list of three changes the first and
        // keeps the other two. A longer change extends the list.
        const json::array& items = change.get_array();
        old.get_array().resize(std::max(old.get_array().size(), items.size()));
        for (std::size_t i = 0; i < items.size(); ++i) layOver(old.get_array()[i], items[i]);
    } else {
        // Lists without objects end here and are replaced whole, so [9] over [1, 2, 3] leaves [9].
        old = change;
    }
}

Record movedTo(const std::string& market, const Record& worlds) {
    json::value moved = Record();
    // With the market "en", "de7" becomes "en7". Nulls within a world survive the move, so they
    // can still remove members in the merge.
    for (const auto& [id, world] : worlds) layOver(moved.get_object()[market + std::string(id.substr(2))], world);
    return moved.get_object();
}

}  // namespace

WorldFile::WorldFile(const std::string& world, const std::string& changes, const std::string& market) {
    json::value all = Record();
    for (Record layer : {stateOf(world), stateOf(changes)}) {
        Record& worlds = practice::part(layer, "worlds");
        // Both layers must be moved before they are merged, or their worlds would end up under
        // different ids. One id with another beginning leaves the whole layer as it is.
        if (std::ranges::all_of(worlds, [](auto& one) { return one.key().starts_with("de"); }))
            worlds = movedTo(market, worlds);
        layOver(all, layer);
    }
    for (const auto& [id, value] : practice::part(all.get_object(), "accounts")) {
        const Record& account = value.as_object();
        if (!player && account.contains("password"))
            player = {practice::text(account, "name"), practice::text(account, "password")};
    }
    state = json::serialize(all);
}

}  // namespace korvadia
