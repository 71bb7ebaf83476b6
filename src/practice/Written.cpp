/*
 * Turns what people write by hand into state and table rows. stateIn() reads a file or a folder,
 * has each text parsed by stateFrom() and merges the results with join(). unpackWritten() needs a
 * player who already has his id: it founds his towns first, since the rows that it adds next name
 * them by number, and then removes both lists from his record. dateWritten() works on its own and
 * turns delays into moments wherever objects or arrays hold them.
 */
#include "practice/Written.h"

#include <fstream>
#include <set>
#include <stdexcept>

#include "practice/Town.h"
#include "practice/features/alliance/Recruitment.h"
#include "practice/features/forum/Forum.h"
#include "practice/features/mail/Mail.h"
#include "practice/features/reports/Reports.h"

namespace korvadia::practice {
namespace {

// Removes and returns all numbers whose keys have this ending.
Record takeNumbers(Record& record, std::string_view ending) {
    // The "_" put before each key lets a bare "town" match the ending "_town", just as
    // "origin_town" does. Texts with such keys stay where they are. Erasing waits for a second
    // loop, as it would disturb the first.
    Record taken;
    for (const auto& [key, value] : record)
        if (value.is_number() && ("_" + std::string(key)).ends_with(ending)) taken[key] = value;
    for (const auto& [key, value] : taken) record.erase(key);
    return taken;
}

void join(Record& all, std::string_view key, const json::value& value) {
    // A new key starts as null and takes the value as it is. Two objects are merged member by
    // member, so two files can both add to "newcomer"; any other clash throws.
    json::value& known = all[key];
    if (known.is_null())
        known = value;
    else if (known.is_object() && value.is_object())
        for (const auto& [inner, part] : value.get_object()) join(known.get_object(), inner, part);
    else
        throw std::runtime_error("another file has \"" + std::string(key) + "\" already");
}

std::string contentOf(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("cannot read " + path.string());
    return {std::istreambuf_iterator<char>(file), {}};
}

void dateValue(json::value& value, Seconds now) {
    if (value.is_object()) dateWritten(value.get_object(), now);
    if (value.is_array())
        for (json::value& item : value.get_array()) dateValue(item, now);
}

void nameTowns(Record& record, const std::vector<Id>& towns) {
    const Record places = takeNumbers(record, "_town");
    // With the towns 2001 and 2002, "destination_town": 1 becomes "destination_town_id": 2002. A
    // number without a town throws, and so does a negative one, which turns into a huge index.
    for (const auto& [key, place] : places)
        record[std::string(key) + "_id"] = towns.at(std::size_t(whole(places, key)));
}

}  // namespace

Record stateFrom(std::string_view written) {
    Record state;
    for (const auto& [key, value] : recordFrom(written)) {
        const bool isOfState = key == "newcomer" || key == "accounts" || key == "worlds" || key == "any_world";
        join(isOfState ? state : part(state, "newcomer"), key, value);
    }
    return state;
}

Record stateIn(const std::filesystem::path& path) {
    if (!is_directory(path)) return stateFrom(contentOf(path));
    // The set sorts the paths, so the files are joined in the same order whatever order the folder
    // lists them in.
    std::set<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(path))
        if (entry.path().extension() == ".json") files.insert(entry.path());
    Record all;
    for (const std::filesystem::path& file : files) try {
            for (const auto& [key, value] : stateFrom(contentOf(file))) join(all, key, value);
        } catch (const std::runtime_error& error) {
            throw std::runtime_error(file.string() + ": " + error.what());
        }
    return all;
}

void dateWritten(Record& record, Seconds now) {
    const Record delays = takeNumbers(record, "_in");
    // Only the last two letters are replaced: at moment 1000, "arrival_in": 60 becomes
    // "arrival_at": 1060.
    for (const auto& [key, delay] : delays)
        record[std::string(key.substr(0, key.size() - 2)) + "at"] = now + whole(delays, key);
    for (auto& [key, value] : record) dateValue(value, now);
}

void unpackWritten(World& world, Record& player) {
    const Id id = whole(player, "id");
    if (const json::value* towns = player.if_contains("towns"))
        for (const json::value& town : towns->as_array()) foundTown(world, id, town.as_object());
    // Attacks point to the report added last, so "reports" has to stand before "recent_attacks" in
    // the file; otherwise they get 0.
    Id lastReport = 0;
    if (const json::value* tables = player.if_contains("records"))
        for (const auto& [table, records] : tables->as_object())
            for (const json::value& written : records.as_array())
                for (auto left = whole(written.as_object(), "times", 1); left > 0; --left) {
                    // Asked anew for each repetition, so a forum that the player has by now is not
                    // added again.
                    if (table == "forums" && hasForum(world, player, written.get_object())) continue;
                    Record& record = world.add(table, written.as_object());
                    record.erase("times");
                    if (!table.ends_with("_orders") && table != "celebrations" && table != "units")
                        record["player_id"] = id;
                    nameTowns(record, world.townsOf(id));
                    if (table == "recent_attacks") record["report_id"] = lastReport;
                    if (table == "conversations") fillIn(world, record);
                    if (table == "forums") fillForum(world, record);
                    for (const Recruiting kind : {Recruiting::Invitation, Recruiting::Application})
                        if (table == tableOf(kind)) tellOfRecruiting(world, kind, record);
                    // What follows is for reports alone, whose "raw_report" names towns by number
                    // as well.
                    if (table != "reports") continue;
                    lastReport = whole(record, "id");
                    nameTowns(part(record, "raw_report"), world.townsOf(id));
                    nameParties(world, record);
                }
    // The rows live in the tables now. Left in the record, the lists would be saved with the
    // player and could be unpacked twice.
    player.erase("towns");
    player.erase("records");
    nameTowns(player, world.townsOf(id));
}

}  // namespace korvadia::practice
