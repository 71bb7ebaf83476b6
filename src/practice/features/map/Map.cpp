// The map as a player sees it: chunks, islands, and the looks of the player's towns.

#include "practice/features/map/Map.h"

#include <algorithm>

#include "core/Number.h"
#include "practice/Feature.h"
#include "practice/Kind.h"
#include "practice/Town.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/map/Reservations.h"
#include "practice/features/quests/IslandQuests.h"
#include "practice/features/villages/Villages.h"

namespace korvadia::practice {

namespace {

// The contents of one chunk of the map, by the rows and columns of its tiles.
class Chunk {
public:
    // Counts in chunks, not in tiles or map units.
    Chunk(std::int64_t x, std::int64_t y) : _x(x), _y(y) {}

    // The list for the things on a tile. Clients keep whatever an answer leaves out, so tiles on which something may
    // have stood are sent even if they are empty now.
    json::array* open(MapPoint place) {
        // Null means that the place belongs to another chunk. Callers use this as a test, and for
        // a place inside the call has already left an empty list on the tile.
        if (place.chunkX() != _x || place.chunkY() != _y) return nullptr;
        // The row comes first, then the column, both as text keys. The division drops the rest, so
        // all places within one tile share a list.
        Record& row = part(_rows, std::to_string(place.y / MapPoint::tile));
        return &list(part(row, std::to_string(place.x / MapPoint::tile)), "e");
    }
    // The shift moves only the picture. The unshifted place picks the chunk and the tile, so a
    // picture that reaches over an edge is still sent once, with the chunk of its place. A free
    // place at x 1000 with a shift of 7 gets "abs_x" 1007.
    void add(MapPoint place, Record element, MapPoint shift = {}) {
        element["abs_x"] = place.x + shift.x;
        element["abs_y"] = place.y + shift.y;
        // Things outside the chunk are dropped silently, so callers may offer everything without
        // checking first.
        if (json::array* elements = open(place)) elements->push_back(std::move(element));
    }

    // Moves the tiles out, so it has to be the last call on a chunk.
    Record take(Seconds now) { return {{"x", _x}, {"y", _y}, {"timestamp", now}, {"tiles", std::move(_rows)}}; }

    // Whether a part of the island may lie in the chunk, as islands reach over the edges.
    bool mayHold(const Island& island) const {
        // An island may reach from the chunk of its corner into the next one in x, in y or in
        // both. A corner in chunk (4, 7) lets the island pass for x 4 to 5 and y 7 to 8. This only
        // sorts out islands early; open() decides for each place.
        const std::int64_t x = _x - island.corner().chunkX(), y = _y - island.corner().chunkY();
        return x >= 0 && x <= 1 && y >= 0 && y <= 1;
    }

private:
    std::int64_t _x, _y;
    Record _rows;
};

// A missing row gives an empty name, so callers need not check the id.
std::string nameIn(World& world, std::string_view table, Id id) {
    const Record* record = world.find(table, id);
    return record ? text(*record, "name") : "";
}

// Goes through the table in order and returns the first match, or null. The pointer leads into the
// table itself, so it must not outlive the row.
const Record* rowWith(World& world, std::string_view table, std::string_view key, Id value) {
    for (const auto& [id, row] : world.table(table))
        if (whole(row, key) == value) return &row;
    return nullptr;
}

// Draws the map for one player.
class Chart {
public:
    // Reads the player's village relations once, so one Chart should serve a whole request.
    explicit Chart(const Visit& visit) : _world(visit.world), _player(visit.player) {}

    Record chunk(std::int64_t x, std::int64_t y) {
        Chunk chunk(x, y);
        for (const Island& island : _world.sea().islands()) {
            if (!chunk.mayHold(island)) continue;
            if (island.inhabited) addPlaces(island, chunk);
            // An empty list is sent for the rock even if nothing stands there, so that clients
            // drop a temple or wonder that they still show.
            if (island.isRock) chunk.open(island.corner());
        }
        // Landmarks are taken from their tables rather than island by island; the chunk keeps
        // those that lie within it.
        addLandmarks(chunk);
        return chunk.take(_world.now());
    }

    // Gives the town without a position, which add() fills in. The island's page uses the same
    // record for its list of towns, and so shows the same names and points as the map.
    Record town(const Record& town) {
        const Id id = whole(town, "id");
        Record element{{"tp", "town"},
                       {"id", id},
                       {"name", text(town, "name")},
                       {"points", pointsOf(town)},
                       {"player_id", whole(town, "player_id")},
                       {"player_name", nameIn(_world, "players", whole(town, "player_id"))},
                       {"island_id", whole(town, "island_id")},
                       {"number_on_island", whole(town, "place")}};
        // Protection and reservation are left out when there is none, rather than sent as 0 or as
        // an empty record.
        if (whole(town, "protection_ends_at")) element["protection_ends_at"] = whole(town, "protection_ends_at");
        if (Record seen = reservationSeenBy(_world, _player, id); !seen.empty())
            element["reservation"] = std::move(seen);

        const Record* owner = _world.find("players", whole(town, "player_id"));
        // A town without an owner's row ends here, as skin, blessing and alliance all come from
        // the owner.
        if (!owner) return element;
        if (owner->contains("city_skin")) element["city_skin"] = text(*owner, "city_skin");
        // The blessing is worked out from the owner, not stored with the town. So an owner who
        // never chose a town has the first one shown as blessed.
        if (_isCasual && blessedTownOf(_world, *owner) == id) element["blessed"] = true;
        if (const Record* alliance = allianceOf(_world, *owner)) {
            element["alliance_id"] = whole(*alliance, "id");
            element["alliance_name"] = text(*alliance, "name");
        }
        return element;
    }

    // A village as the list on the island's page has it.
    Record village(const Island& island, int place) {
        const Record village = villageRecord(island, place);
        // The player may have no relation to this village yet. The square brackets then add an
        // empty one to the Chart's own map, and the defaults apply.
        const Record& relation = _relations[whole(village, "id")];
        return {{"id", whole(village, "id")},
                {"name", text(village, "name")},
                {"stage", whole(relation, "level")},
                {"demand", text(village, "resource_demand")},
                {"offer", text(village, "resource_offer")},
                {"ratio", tradeRatioOf(_world, relation)},
                {"mood", std::int64_t(moodOf(_world, relation))},
                {"loot", whole(relation, "lootable_at")},
                {"rel", statusOf(relation)}};
    }

private:
    void addPlaces(const Island& island, Chunk& chunk) {
        // Towns by their place number, so that the loop below can tell a taken place from a free
        // one.
        std::map<std::int64_t, const Record*> towns;
        for (const Id id : _world.townsOn(island.id))
            towns[whole(_world.get("towns", id), "place")] = _world.find("towns", id);
        for (int place = 0; place < island.townPlaces; ++place) {
            const MapPoint at = Archipelago::place(island, place);
            // Besides testing the place, this opens its tile, so the tile is sent whatever stands
            // there.
            if (!chunk.open(at)) continue;
            // A free place has no row of its own, so its id is made from the island's id times
            // Archipelago::places, plus the place. Place 3 of island 12 gets 12 * places + 3,
            // which stays unique as long as places are numbered below that factor.
            if (towns.contains(place))
                addTown(*towns[place], at, chunk);
            else
                chunk.add(at,
                          {{"tp", "free"},
                           {"id", island.id * Archipelago::places + place},
                           {"island_id", island.id},
                           {"number_on_island", place}},
                          {7, 14});
        }
        // Villages are sent for inhabited islands only, since this method runs for no others.
        for (int place = 0; place < island.villages; ++place) addVillage(island, place, chunk);
        // The quest's tile is opened even without a quest, so that a finished one disappears from
        // the client's map.
        chunk.open(Archipelago::place(island, Archipelago::quest));
    }

    // A town with a domination marker puts two elements on the same tile, and the marker is
    // shifted to stand beside the town's own point.
    void addTown(const Record& record, MapPoint at, Chunk& chunk) {
        chunk.add(at, town(record));
        if (const Record* marker = rowWith(_world, "domination_markers", "town_id", whole(record, "id")))
            chunk.add(at,
                      {{"tp", "domination_area_marker"},
                       {"id", whole(*marker, "id")},
                       {"island_id", whole(record, "island_id")}},
                      {44, -8});
    }

    void addVillage(const Island& island, int place, Chunk& chunk) {
        // Indexed by "rel", so the order must match the numbers of statusOf(): 0, 1 and 2.
        constexpr const char* relations[] = {"unconquered", "conquered", "revolt"};
        // Villages are numbered after the town places: with 20 of these, village 0 stands at place
        // 20 of the island. The "number_on_island" sent below still counts from 0.
        const MapPoint at = Archipelago::place(island, island.townPlaces + place);
        // Leaves before the village's record is built, which would be wasted for another chunk.
        if (!chunk.open(at)) return;
        // This call also makes sure that the relation exists in the map, so the reference taken
        // below finds the entry that the record was built from.
        const Record row = village(island, place);
        // the client calculates mood and ratio from the same moments
        const Record& relation = _relations[whole(row, "id")];
        // Mood and ratio go out as stored, each with the moment from which it counts. A village
        // without a relation starts at mood 100 and ratio 1.25, counted from now.
        chunk.add(at, {{"tp", "farmtown"},
                       {"id", row.at("id")},
                       {"name", row.at("name")},
                       {"relation", relations[whole(row, "rel")]},
                       {"exp", row.at("stage")},
                       {"md", toText(number(relation, "mood", 100))},
                       {"tr", toText(number(relation, "trade_ratio", 1.25))},
                       {"mup", whole(relation, "mood_at", _world.now())},
                       {"rup", whole(relation, "ratio_at", _world.now())},
                       {"loot", row.at("loot")},
                       {"resource_demand", row.at("demand")},
                       {"resource_offer", row.at("offer")},
                       {"island_id", island.id},
                       {"number_on_island", place}});
    }

    void addLandmarks(Chunk& chunk) {
        for (auto& [id, quest] : _world.table("island_quests")) {
            // Quests belong to one player, so those of others stay off this map. Temples and
            // wonders below are shown to everybody.
            if (whole(quest, "player_id") != whole(_player, "id")) continue;
            const Island& island = islandOfQuest(_world, quest);
            chunk.add(Archipelago::place(island, Archipelago::quest), {{"tp", "specialtown"},
                                                                       {"id", id},
                                                                       {"island_id", island.id},
                                                                       {"island_quest_id", text(quest, "quest")}});
        }
        // The rows are not const here, because islandOfLandmark() may have to write an "island_id"
        // into them.
        for (auto& [id, temple] : _world.table("temples")) {
            const Island& island = islandOfLandmark(_world, temple);
            // The size only decides how far the picture moves to the left: 125 for "olympus", 50
            // for "large" and 29 for anything else, a missing size included.
            const std::string size = text(temple, "temple_size", "small");
            chunk.add(
                island.corner(),
                {{"tp", "olympus_temple"}, {"id", id}, {"island_id", island.id}, {"god", text(temple, "god", "zeus")}},
                {size == "olympus" ? -125
                 : size == "large" ? -50
                                   : -29,
                 0});  // the picture's middle is below the corner
        }
        for (auto& [id, wonder] : _world.table("wonders")) {
            const Island& island = islandOfLandmark(_world, wonder);
            // Without an alliance the row is drawn as a "wbg", with one as a "wonder".
            Record element{
                {"tp", whole(wonder, "alliance_id") ? "wonder" : "wbg"}, {"id", id}, {"island_id", island.id}};
            // A site without a type sends no "wonder_type" at all.
            if (wonder.contains("wonder_type")) element["wonder_type"] = text(wonder, "wonder_type");
            chunk.add(island.corner(), std::move(element), {-36, -40});
        }
    }

    // The initial values of the last two members use the first two. Members are set up in the
    // order of their declaration, so these must stay in front.
    World& _world;
    const Record& _player;
    const bool _isCasual = has(_world, "casual_world");
    // The Chart's own map. Empty relations added while drawing stay in here and never reach the
    // world's tables.
    std::map<Id, Record> _relations = relationsOf(_world, whole(_player, "id"));
};

json::value chunks(const Visit& visit) {
    // One Chart draws all the chunks asked for, so the relations are read once and not for each
    // chunk.
    Chart chart(visit);
    json::array data;
    // The keys of the request do not matter: the answer is a plain list in the order in which the
    // params are walked, and each chunk names its own x and y.
    for (const auto& [position, wanted] : visit.params)
        data.push_back(chart.chunk(whole(wanted.as_object(), "x"), whole(wanted.as_object(), "y")));
    return {{"data", data}};
}

json::value islandInfo(const Visit& visit) {
    World& world = visit.world;
    const Id id = whole(visit.params, "island_id");
    // Island ids run from 1 to the number of islands. This has to come before the lookup below,
    // which takes the id as given.
    if (id < 1 || id > Id(world.sea().islands().size())) throw Refusal("There is no such island.");
    const Island& island = world.sea().island(id);

    Chart chart(visit);
    json::array towns, villages;
    for (const Id town : world.townsOn(id)) {
        // Building the whole map element costs more than the four fields need, but keeps the page
        // and the map in step.
        const Record element = chart.town(world.get("towns", town));
        towns.push_back({{"id", town},
                         {"name", element.at("name")},
                         {"player", element.at("player_name")},
                         {"points", element.at("points")}});
    }
    for (int place = 0; place < island.villages; ++place) villages.push_back(chart.village(island, place));

    // Every town takes one place: 20 places with 6 towns leave 14 uninhabited.
    Record info{{"uninhabited_place_count", island.townPlaces - std::int64_t(towns.size())},
                {"sea", island.sea()},
                {"farm_town_list", villages},
                {"town_list", towns},
                {"resource", {{"rare", "iron"}, {"plenty", "wood"}}},
                {"farm_town_spots", villages.size()}};
    // The key is missing altogether if no wonder's row names this island. A mere site is sent with
    // "display_wonder" false.
    if (const Record* wonder = rowWith(world, "wonders", "island_id", id))
        info["wonders"] = {{"display_wonder", wonder->contains("wonder_type")},
                           {"wonder_type", text(*wonder, "wonder_type")},
                           {"wonder_name", nameOfWonder(text(*wonder, "wonder_type"))},
                           {"expansion_stage", whole(*wonder, "expansion_stage")},
                           {"alliance_id", whole(*wonder, "alliance_id")},
                           {"alliance_name", nameIn(world, "alliances", whole(*wonder, "alliance_id"))}};
    return info;
}

// Locked for every player alike; both the list of skins and the change of skin ask here.
bool isSkinLocked(std::string_view skin) { return skin == "ten_anniversary"; }

// A player without a "city_skin" has "default" selected, so exactly one of the known skins is
// marked.
Record skinRecord(const Record& player, const char* skin) {
    return {
        {"id", skin}, {"available", !isSkinLocked(skin)}, {"selected", text(player, "city_skin", "default") == skin}};
}

json::value changeSkin(const Visit& visit) {
    // The old skin must be read before it is overwritten, as its record has to be sent again
    // below.
    const std::string skin = text(visit.params, "skin_id"), before = text(visit.player, "city_skin", "default");
    if (std::ranges::find(citySkins, skin) == std::end(citySkins)) throw Refusal("There is no such skin.");
    // Unknown skins were refused above, so this sentence is kept for skins that exist but are
    // locked.
    if (isSkinLocked(skin)) throw Refusal("You do not own this skin.");
    visit.player["city_skin"] = skin;
    // Both records change: the old skin loses its mark and the new one gets it. They are built
    // after the player's row is written, since skinRecord() reads the selection from there. Going
    // from "default" to "olympus" sends "default" unselected, then "olympus" selected.
    for (const std::string& one : {before, skin})
        visit.world.changed(visit.playerId(), "PlayerCitySkin", visit.playerId(),
                            skinRecord(visit.player, one.c_str()));
    return nullptr;
}

// Copies just these five numbers, so a field such as "hidden_from" stays on the server.
Record attackRecord(const Record& attack) {
    Record record{{"type", "attack"}};
    for (const char* key : {"id", "report_id", "target_town_id", "started_at", "finished_at"})
        record[key] = whole(attack, key);
    return record;
}

// Removes the row first, then takes the model away from players who have logged in. The model's
// name and id must be the ones that tellAttack() used, or the entry would stay with the client.
void clearSmoke(World& world, Id attack) {
    world.table("recent_attacks").erase(attack);
    for (const auto& [id, player] : world.table("players"))
        if (player.contains("logged_in_at")) world.gone(id, "MapExtraInfo", attack);
}

// An attack leaves the map at its "finished_at", by way of clearSmoke().
const Due mapDues[] = {
    {"recent_attacks", [](const Record& attack) { return whole(attack, "finished_at"); }, clearSmoke}};

void mapData(const Visit& visit, Record& data) {
    // Locked skins are listed too, marked as not available.
    for (const char* skin : citySkins) list(data, "player_city_skins").push_back(skinRecord(visit.player, skin));
    json::array& attacks = list(part(data, "map_extra_infos"), "recent_attacks");
    // The player named in "hidden_from" does not get this attack with the first data.
    for (const auto& [id, attack] : visit.world.table("recent_attacks"))
        if (whole(attack, "hidden_from") != visit.playerId()) attacks.push_back(attackRecord(attack));
}

// One shape covers towns, free places, villages and landmarks, so fields that only some of them
// have carry a "?". The two "{}" after tiles are the row and the column that Chunk::open() uses as
// keys.
constexpr const char* chunkAnswer =
    "data[](x:int, y:int, timestamp:number, tiles{}{}.e[](tp:text, id:int, exp?:number, md?:text, tr?:text, "
    "mup?:number, rup?:number, loot?:int, abs_x:int, abs_y:int, name?:text, points?:int, player_id?:int, "
    "player_name?:text, alliance_id?:int, alliance_name?:text, island_id:int, number_on_island?:int, relation?:text, "
    "protection_ends_at?:int, blessed?:bool, city_skin?:text, reservation?:object, resource_offer?:text, "
    "resource_demand?:text, island_quest_id?:text, wonder_type?:text, temple_id?:int, god?:text))";

const Call<Visit> mapCalls[] = {
    {"ApiMap.getDynamicDataForChunks", "{}(x:int, y:int)", chunkAnswer, chunks},
    {"ApiIslandInfo.getInfo",
     "island_id:int",
     "uninhabited_place_count:int, sea:int, farm_town_list[](id:int, name:text, stage:int, demand:text, offer:text, "
     "ratio:number, mood:int, loot:int, rel:int), town_list[](id:int, name:text, player:text, points:int), "
     "resource(rare:text, plenty:text), wonders?(display_wonder:bool, wonder_type:text, "
     "wonder_name:prose, expansion_stage:int, alliance_id:int, alliance_name:text), farm_town_spots:int",
     islandInfo,
     {.version = 2}},
    {"ApiPlayerCitySkins.activate", "skin_id:text", "", changeSkin},
};

}  // namespace

// Takes the first rock in the order of the islands that has an id above `after` and neither a
// temple nor a wonder. If rocks 5, 9 and 12 are free, 0 gives 5, and 5 gives 9 even while 5 is
// still empty.
Id freeRock(World& world, Id after) {
    return std::ranges::find_if(
               world.sea().islands(),
               [&](const Island& island) {
                   // A table's entry is a pair of id and row, hence the second. Landmarks without
                   // an "island_id" do not block any rock yet.
                   const auto isThere = [&](const auto& row) { return whole(row.second, "island_id") == island.id; };
                   return island.isRock && island.id > after && std::ranges::none_of(world.table("temples"), isThere) &&
                          std::ranges::none_of(world.table("wonders"), isThere);
               })
        ->id;
}

const Island& islandOfLandmark(World& world, Record& landmark) {
    // The choice is written into the row, so the landmark keeps its rock from then on, and the
    // next search finds that rock taken. Landmarks therefore get their rocks in the order in which
    // they are first asked for.
    if (!landmark.contains("island_id")) landmark["island_id"] = freeRock(world);
    return world.sea().island(whole(landmark, "island_id"));
}

// Sends the same record that the first data has, to players who have logged in. clearSmoke() takes
// it back under the same id.
void tellAttack(World& world, const Record& attack) {
    for (const auto& [id, player] : world.table("players"))
        if (player.contains("logged_in_at"))
            world.changed(id, "MapExtraInfo", whole(attack, "id"), attackRecord(attack));
}

extern const Feature mapFeature{.calls = mapCalls, .dues = mapDues, .initialData = mapData};

}  // namespace korvadia::practice
