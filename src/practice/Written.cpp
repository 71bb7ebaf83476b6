#include "practice/Written.h"

#include "practice/Town.h"

namespace korvadia::practice {
namespace {

// Takes the numbers out of the record whose keys end so.
Record takeNumbers(Record& record, std::string_view ending) {
    Record taken;
    for (const auto& [key, value] : record)
        if (value.is_number() && ("_" + std::string(key)).ends_with(ending)) taken[key] = value;
    for (const auto& [key, value] : taken) record.erase(key);
    return taken;
}

void dateValue(json::value& value, Seconds now) {
    if (value.is_object()) dateWritten(value.get_object(), now);
    if (value.is_array())
        for (json::value& item : value.get_array()) dateValue(item, now);
}

void nameTowns(Record& record, const std::vector<Id>& towns) {
    const Record places = takeNumbers(record, "_town");
    for (const auto& [key, place] : places)
        record[std::string(key) + "_id"] = towns.at(std::size_t(whole(places, key)));
}

}  // namespace

void dateWritten(Record& record, Seconds now) {
    const Record delays = takeNumbers(record, "_in");
    for (const auto& [key, delay] : delays)
        record[std::string(key.substr(0, key.size() - 2)) + "at"] = now + whole(delays, key);
    for (auto& [key, value] : record) dateValue(value, now);
}

void unpackWritten(World& world, Record& player) {
    const Id id = whole(player, "id");
    if (const json::value* towns = player.if_contains("towns"))
        for (const json::value& town : towns->as_array()) foundTown(world, id, town.as_object());
    if (const json::value* tables = player.if_contains("records"))
        for (const auto& [table, records] : tables->as_object())
            for (const json::value& written : records.as_array()) {
                Record& record = world.add(table, written.as_object());
                if (!table.ends_with("_orders") && table != "celebrations" && table != "units")
                    record["player_id"] = id;
                nameTowns(record, world.townsOf(id));
            }
    player.erase("towns");
    player.erase("records");
    nameTowns(player, world.townsOf(id));
}

}  // namespace korvadia::practice
