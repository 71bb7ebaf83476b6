/*
 * Keeps one game world in memory: tables of records by id, and beside them indexes of each
 * player's towns, of the taken places and of counted rankings. Towns come in through settle() and
 * leave or change owner through giveUp() and handOver(), which update table and indexes together;
 * a town put straight into its table would be missing from townsOf() and look like a free place.
 * advance() runs due events in the order of their moments, and what players are told waits in a
 * queue for noticesAbove(). save() writes settings, counters and tables, from which the
 * constructor rebuilds the town indexes; notices and rankings are not saved.
 */
#include "practice/World.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "practice/rules/Records.h"
#include "practice/servers/Complaints.h"

namespace korvadia::practice {
namespace {

// Gives everything but the tables.
Record settingsOf(const Record& saved) {
    Record settings;
    // In a file without "tables", an object at the top is a table and anything else is a setting.
    // The same test keeps "tables" itself out of the settings.
    for (const auto& [name, value] : saved)
        if (!value.is_object()) settings[name] = value;
    return settings;
}

// Gives the tables. A saved world has them apart, as a setting may have a table's name.
const Record& tablesOf(const Record& saved) {
    const json::value* const tables = saved.if_contains("tables");
    return tables ? tables->as_object() : saved;
}

}  // namespace

World::World(std::string id, const Record& saved, Seconds now, Complaints& complaints)
    : _id(std::move(id)),
      _complaints(complaints),
      _settings(settingsOf(saved)),
      _sea(unsigned(whole(saved, "seed", 1)), flag(saved, "battlepoint_villages", true)),
      _now(whole(saved, "now", now)) {
    constexpr Seconds month = 30 * 86400;
    // emplace() leaves a saved value alone, so only a world without "started_at" counts as thirty
    // days old.
    _settings.emplace("started_at", now - month);
    _settings.emplace("map_version", now);
    _lastNotice = whole(saved, "last_notice", _lastNotice);
    _lastId = whole(saved, "last_id", _lastId);
    const Record& tables = tablesOf(saved);
    for (const auto& [name, value] : tables) {
        // Towns wait for settle() below, which also enters their places and owners; copying the
        // rows here would leave the indexes empty.
        if (!value.is_object() || name == "towns") continue;
        for (const auto& [key, record] : value.get_object()) {
            Record& kept = table(name)[idOf(key)] = record.as_object();
            kept["id"] = idOf(key);
        }
    }
    if (const json::value* towns = tables.if_contains("towns"))
        for (const auto& [key, record] : towns->as_object()) {
            Record town = record.as_object();
            town["id"] = idOf(key);
            settle(std::move(town), whole(record.get_object(), "player_id"));
        }
    // Puts each player's towns in the order in which he got them. "taken" comes from the same
    // counter as the ids, so a town that was never handed over counts by its own id: if 2003 was
    // taken as 2010 and 2005 never was, the order is 2005, 2003.
    for (auto& [player, towns] : _townsOf)
        std::ranges::stable_sort(towns, {}, [&](Id town) { return whole(get("towns", town), "taken", town); });
    // New ids must lie above those in use, even if the file has no "last_id" or one that is too
    // low. The last key of a table is its highest.
    for (const auto& [name, records] : _tables)
        if (!records.empty()) _lastId = std::max(_lastId, records.rbegin()->first);
}

Seconds World::lasting(Seconds normally) const {
    // At speed 4, 100 seconds become 25, while 1 second becomes 0.25, rounds to 0 and is raised to
    // 1.
    return std::max<Seconds>(1, std::llround(double(normally) / speed()));
}

Table& World::table(std::string_view name) {
    // An unknown name creates an empty table, so find() gives null for it instead of failing.
    const auto found = _tables.find(name);
    return found != _tables.end() ? found->second : _tables[std::string(name)];
}

Record* World::find(std::string_view name, Id id) {
    Table& records = table(name);
    const auto found = records.find(id);
    return found == records.end() ? nullptr : &found->second;
}

Record& World::get(std::string_view name, Id id) {
    if (Record* const record = find(name, id)) return *record;
    throw std::out_of_range("There is no " + std::to_string(id) + " in " + std::string(name));
}

Record& World::add(std::string_view name, Record record) {
    // An "id" of 0 counts as none. A row whose id is already in the table is replaced.
    const Id id = whole(record, "id") ? whole(record, "id") : newId();
    record["id"] = id;
    if (name == "players" || name == "towns") forgetRankings();
    return table(name)[id] = std::move(record);
}

std::vector<Id> World::townsOf(Id player) const {
    // Callers get a copy, so they can give up or hand over towns while they go through it.
    const auto found = _townsOf.find(player);
    return found == _townsOf.end() ? std::vector<Id>() : found->second;
}

std::vector<Id> World::townsOn(Id island) const {
    std::vector<Id> towns;
    // The keys are sorted by island and then by place, so one island's towns lie side by side,
    // from its place 0 on.
    for (auto place = _taken.lower_bound({island, 0}); place != _taken.end() && place->first.first == island; ++place)
        towns.push_back(place->second);
    return towns;
}

World::Place World::freePlace() const {
    for (const Island& island : _sea.islands())
        for (int number = 0; number < island.townPlaces; ++number)
            if (!_taken.contains({island.id, number})) return {island.id, number};
    throw std::runtime_error("the world is full");
}

Record& World::settle(Record town, Id player) {
    Place place{whole(town, "island_id"), whole(town, "place")};
    const auto isAVillages = [&] {
        const Island& island = _sea.island(place.first);
        return island.inhabited && place.second >= island.townPlaces;
    };
    // A town that names no island reads as island 0 and gets a free place. The range has to be
    // tested before isAVillages(), which looks the island up by this id. With 20 town places,
    // place 19 of an inhabited island is a town's and place 20 a village's.
    if (place.first < 1 || place.first > Id(_sea.islands().size()) || _taken.contains(place) || isAVillages())
        place = freePlace();
    town["player_id"] = player;
    town["island_id"] = place.first;
    town["place"] = place.second;
    Record& settled = add("towns", std::move(town));
    _taken[place] = whole(settled, "id");
    _townsOf[player].push_back(whole(settled, "id"));
    return settled;
}

void World::giveUp(Id id) {
    const Record* town = find("towns", id);
    if (!town) return;
    // The row says which index entries belong to the town, so it is erased after them.
    std::erase(_townsOf[whole(*town, "player_id")], id);
    _taken.erase({whole(*town, "island_id"), whole(*town, "place")});
    table("towns").erase(id);
    forgetRankings();
}

void World::remove(Id player) {
    // This copy must be made first: giveUp() empties the player's own list, but isHis still has to
    // recognise rows by his former towns, such as orders without a "player_id".
    const std::vector<Id> towns = townsOf(player);
    const auto isHis = [&](const auto& row) {
        constexpr const char* keys[] = {"town_id", "home_town_id", "current_town_id", "origin_town_id"};
        return whole(row.second, "player_id") == player ||
               std::ranges::any_of(keys, [&](auto key) { return std::ranges::count(towns, whole(row.second, key)); });
    };
    for (const Id town : towns) giveUp(town);
    for (auto& [name, rows] : _tables)
        if (name != "purchases") std::erase_if(rows, isHis);  // these are paid, and will be booked
    table("players").erase(player);
    _notices.erase(player);
    forgetRankings();
}

void World::handOver(Record& town, Id player) {
    // The old owner is read from the row, so this has to happen before "player_id" is overwritten.
    std::erase(_townsOf[whole(town, "player_id")], whole(town, "id"));
    town["player_id"] = player;
    town["taken"] = newId();  // when the world is loaded, the player's towns come in the same order again
    _townsOf[player].push_back(whole(town, "id"));
    forgetRankings();
}

const Ranking& World::ranking(const std::string& name, const std::function<Ranking()>& count) {
    const auto known = _rankings.find(name);
    if (known != _rankings.end()) return known->second;
    Ranking counted = count();  // before the map is changed, as `count` may ask for other rankings
    // The reference stays valid while other rankings are added, until forgetRankings() clears the
    // map.
    return _rankings[name] = std::move(counted);
}

void World::advance(Seconds now, std::span<const Due> dues) {
    const bool isNewSecond = std::exchange(_lookedAt, now) != now;
    // Each round runs only the earliest event and then searches again, as `finish` may add, change
    // or erase rows. With `now` at 100 and rows due at 40 and 70, the first runs at 40; if it adds
    // a row due at 50, that one comes next. `finish` must erase its row or move its moment on, or
    // the same row is found again.
    for (;;) {
        const Due* next = nullptr;
        Id id = 0;
        // One more than `now`, so that events due exactly at `now` still run.
        Seconds at = now + 1;
        for (const Due& due : dues) {
            if (due.isDaysAhead && !isNewSecond) continue;
            for (const auto& [key, record] : table(due.table)) {
                const Seconds end = due.at(record);
                // Of events with the same moment the first one found wins: by the order of `dues`,
                // then by the lower id.
                if (end >= at || _failed.contains({&due, key})) continue;
                next = &due;
                id = key;
                at = end;
            }
        }
        if (!next) break;
        // An event that is overdue from before the world's own moment must not turn its clock
        // back.
        _now = std::max(_now, at);
        try {
            next->finish(*this, id);
        } catch (const std::exception& error) {
            // Without this entry the row would be found again at once and the loop would not end.
            // The key holds the address of the Due, so callers have to pass the same objects each
            // time. The set isn't saved: a loaded world tries again.
            _failed.insert({next, id});
            _complaints.add(std::to_string(id) + " in " + next->table + " is left as it is: " + error.what());
        }
    }
    _now = now;
}

void World::changed(Id player, std::string_view subject, Id id, Record record) {
    if (const Shape* shape = changeShape(subject))
        _complaints.check(std::string(subject), *shape, record);
    else
        _complaints.add("the practice servers' own " + std::string(subject) + " is no subject");
    backbone(player, subject, id, {{subject, std::move(record)}});
}

void World::gone(Id player, std::string_view subject, Id id) {
    backbone(player, subject, id,
             {{"DeletedModelNotification", {{"deleted_class_type", subject}, {"deleted_id", id}}}});
}

void World::backbone(Id player, std::string_view subject, Id id, const Record& payload) {
    tell(player, {{"type", "backbone"},
                  {"subject", subject},
                  {"param_id", id},
                  {"time", _now},
                  {"param_str", json::serialize(payload)}});
}

void World::announce(Id player, std::string_view type, Record params) {
    tell(player, {{"type", type}, {"param_str", json::serialize(params)}});
}

void World::tell(Id player, Record notice) {
    constexpr std::size_t kept = 5000;
    // One counter serves all players, so ids rise within each queue, which the binary search in
    // noticesAbove() relies on. Beyond 5000 notices the oldest is dropped, whether it was read or
    // not.
    notice["id"] = ++_lastNotice;
    auto& notices = _notices[player];
    notices.push_back({_lastNotice, std::move(notice)});
    if (notices.size() > kept) notices.pop_front();
}

json::array World::noticesAbove(Id player, Id last) const {
    json::array all;
    const auto found = _notices.find(player);
    if (found == _notices.end()) return all;
    const auto& notices = found->second;
    for (auto notice = std::ranges::upper_bound(notices, last, {}, &Notice::id); notice != notices.end(); ++notice)
        all.push_back(notice->record);
    return all;
}

void World::forget(Id player, Id notice) {
    std::erase_if(_notices[player], [notice](const Notice& one) { return one.id == notice; });
}

Record World::save() const {
    Record saved = _settings;
    saved["now"] = _now;
    saved["last_id"] = _lastId;
    saved["last_notice"] = _lastNotice;
    Record& tables = part(saved, "tables");
    for (const auto& [name, records] : _tables) tables[name] = byId(records);
    return saved;
}

}  // namespace korvadia::practice
