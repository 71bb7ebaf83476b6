/*
 * Answers for chunks of the map, for single islands and for the skins of a player's towns, and
 * adds the skins to the initial data. For a chunk, addIsland offers the towns, free places and
 * villages of the islands nearby, and the Chunk keeps what falls within its bounds until take
 * hands it over. islandInfo builds on the same townElement, so both answers describe a town alike.
 * changeSkin stores the choice in the player's record, from which skinRecord works out what is
 * selected.
 */
#include <algorithm>

#include "practice/Alliances.h"
#include "practice/Feature.h"
#include "practice/Town.h"

namespace korvadia::practice {
namespace {

// A chunk is 20 tiles wide and a tile 128 map units, so a chunk spans 2560 units each way.
constexpr int chunkSide = 20, tileSide = 128;

// What lies in one chunk of the map, by tile row and column.
class Chunk {
public:
    Chunk(std::int64_t x, std::int64_t y) : _x(x), _y(y) {}

    // Keeps an element only if its place lies in this chunk, so callers may offer whole islands
    // without checking. A place at x 2700 and y 300 is in column 21 and row 2, and so belongs to
    // chunk 1, 0. Columns and rows count over the whole map, not from the edge of the chunk.
    void add(MapPoint place, Record element) {
        const int column = place.x / tileSide, row = place.y / tileSide;
        if (column / chunkSide != _x || row / chunkSide != _y) return;
        element["abs_x"] = place.x;
        element["abs_y"] = place.y;
        // Several elements can share a tile, so each tile holds a list. A new "e" starts as null
        // and must become an array before the first push.
        json::value& elements = part(part(_rows, std::to_string(row)), std::to_string(column))["e"];
        if (!elements.is_array()) elements.emplace_array();
        elements.get_array().push_back(std::move(element));
    }
    // Moves the rows out, so call it once, after the last add.
    Record take(Seconds now) { return {{"x", _x}, {"y", _y}, {"timestamp", now}, {"tiles", std::move(_rows)}}; }

    // Islands may reach over the edge.
    bool mayHold(const Island& island) const {
        // A coarse test that also lets the neighbouring chunks through, diagonal ones included;
        // add then decides for each place. An island may not reach further than one chunk from its
        // own, or its far places would be missing from the answer.
        return std::abs(island.column / chunkSide - _x) <= 1 && std::abs(island.row / chunkSide - _y) <= 1;
    }

private:
    std::int64_t _x, _y;
    Record _rows;
};

Record townElement(World& world, const Record& town, const Island& island) {
    // A town without an owner is valid: it gets an empty player name and no alliance keys.
    const Record* owner = world.find("players", whole(town, "player_id"));
    Record element{{"tp", "town"},
                   {"id", whole(town, "id")},
                   {"name", text(town, "name")},
                   {"points", pointsOf(town)},
                   {"player_id", whole(town, "player_id")},
                   {"player_name", owner ? text(*owner, "name") : ""},
                   {"island_id", island.id},
                   {"number_on_island", whole(town, "place")}};
    // Without an alliance the two keys are left out rather than set to null, which fits their
    // question marks in chunkAnswer.
    if (const Record* alliance = owner ? allianceOf(world, *owner) : nullptr) {
        element["alliance_id"] = whole(*alliance, "id");
        element["alliance_name"] = text(*alliance, "name");
    }
    return element;
}

void addIsland(World& world, const Island& island, Chunk& chunk) {
    // Sorts the towns by the place they stand on, so that the loop below can look each place up.
    // Two towns on one place would leave only the later one.
    std::map<std::int64_t, const Record*> towns;
    for (const Id town : world.townsOn(island.id)) {
        const Record* record = world.find("towns", town);
        towns[whole(*record, "place")] = record;
    }
    // Each place starts as free and is replaced if a town stands there, so the client gets an
    // element for every place. The id of a free place is computed from island and place, as no
    // record exists for it.
    for (int place = 0; place < Archipelago::townPlaces; ++place) {
        Record element{{"tp", "free"},
                       {"id", island.id * Archipelago::places + place},
                       {"island_id", island.id},
                       {"number_on_island", place}};
        if (towns.contains(place)) element = townElement(world, *towns[place], island);
        chunk.add(Archipelago::place(island, place), std::move(element));
    }
    // Villages follow the town places in the island's numbering, so village 0 lies at place number
    // townPlaces. The number_on_island sent along starts again at 0.
    for (int village = 0; village < Archipelago::villagePlaces; ++village)
        chunk.add(Archipelago::place(island, Archipelago::townPlaces + village),
                  {{"tp", "farmtown"},
                   {"id", Archipelago::village(island, village)},
                   {"name", Archipelago::villageNames[village]},
                   {"exp", 1},
                   {"md", "100"},
                   {"tr", "1.25"},
                   {"mup", world.now()},
                   {"rup", world.now()},
                   {"loot", 0},
                   {"island_id", island.id},
                   {"number_on_island", village}});
}

json::value chunks(const Visit& visit) {
    json::array data;
    // The keys of the request are ignored, and the chunks are answered in the order in which they
    // were asked for. An empty request gives an empty list.
    for (const auto& [position, wanted] : visit.params) {
        Chunk chunk(whole(wanted.as_object(), "x"), whole(wanted.as_object(), "y"));
        for (const Island& island : visit.world.sea().islands())
            if (island.inhabited && chunk.mayHold(island)) addIsland(visit.world, island, chunk);
        data.push_back(chunk.take(visit.world.now()));
    }
    return {{"data", data}};
}

json::value islandInfo(const Visit& visit) {
    const Id id = whole(visit.params, "island_id");
    // Island ids count from 1, so with 50 islands both 1 and 50 are valid and 0 and 51 are
    // refused. The check must come before the lookup below.
    if (id < 1 || id > Id(visit.world.sea().islands().size())) throw Refusal("There is no such island.");
    const Island& island = visit.world.sea().island(id);
    json::array towns, villages;
    for (const Id town : visit.world.townsOn(id)) {
        const Record element = townElement(visit.world, *visit.world.find("towns", town), island);
        towns.push_back({{"id", town},
                         {"name", element.at("name")},
                         {"player", element.at("player_name")},
                         {"points", element.at("points")}});
    }
    // The test for inhabited stands in the loop's condition, so an uninhabited island gets an
    // empty village list and a farm_town_spots of 0.
    for (int village = 0; island.inhabited && village < Archipelago::villagePlaces; ++village)
        villages.push_back({{"id", Archipelago::village(island, village)},
                            {"name", Archipelago::villageNames[village]},
                            {"stage", 1},
                            {"demand", "stone"},
                            {"offer", "wood"},
                            {"ratio", 1.25},
                            {"mood", 100},
                            {"loot", 0},
                            {"rel", 0}});
    // An uninhabited island offers no places at all. The subtraction below is unsigned and relies
    // on there being no more towns than places.
    const std::size_t places = island.inhabited ? Archipelago::townPlaces : 0;
    return {{"uninhabited_place_count", places - towns.size()},
            {"sea", island.sea()},
            {"farm_town_list", villages},
            {"town_list", towns},
            {"resource", {{"rare", "iron"}, {"plenty", "wood"}}},
            {"farm_town_spots", villages.size()}};
}

constexpr const char* skins[] = {"default", "olympus"};

// A player who has never chosen a skin has "default" selected.
Record skinRecord(const Record& player, const char* skin) {
    return {{"id", skin}, {"available", true}, {"selected", text(player, "city_skin", "default") == skin}};
}

json::value changeSkin(const Visit& visit) {
    const std::string skin = text(visit.params, "skin_id");
    // The search compares text, not pointers, since skin is a std::string. Unknown ids are refused
    // before anything is stored.
    if (std::ranges::find(skins, skin) == std::end(skins)) throw Refusal("There is no such skin.");
    visit.player["city_skin"] = skin;
    // Both skins are reported, not just the new one, because the one selected before has to lose
    // its mark at the client too.
    for (const char* one : skins)
        visit.world.changed(visit.playerId(), "PlayerCitySkin", visit.playerId(), skinRecord(visit.player, one));
    return nullptr;
}

void mapData(const Visit& visit, Record& data) {
    json::array all;
    for (const char* skin : skins) all.push_back(skinRecord(visit.player, skin));
    data["player_city_skins"] = all;
}

// The two open levels under tiles are the row and the column, as Chunk::add nests them. Free
// places, towns and villages share this one shape, so what only some of them carry is marked as
// optional.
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
     "resource(rare:text, plenty:text), wonders?:object, farm_town_spots:int",
     islandInfo,
     {.version = 2}},
    {"ApiPlayerCitySkins.activate", "skin_id:text", "", changeSkin},
};

}  // namespace

extern const Feature mapFeature{.calls = mapCalls, .initialData = mapData};

}  // namespace korvadia::practice
