/*
 * Grows a sea of islands from a seed and writes it as two packed map files. The constructor fills
 * a grid of cells, sorts the islands and numbers them in that order, so an id is its index plus
 * one and lookups need no search. The tiles file combines the land of the shapes with small rocks,
 * which are worked out again from the islands at each call; the islands file holds only ids, types
 * and positions.
 */
#include "practice/Archipelago.h"

#include <algorithm>
#include <map>
#include <random>
#include <stdexcept>
#include <string_view>

#include "core/Gzip.h"
#include "practice/IslandPlaces.h"

namespace korvadia::practice {
namespace {

// The rows of one shape have equal length and are parted by single spaces, since landOf takes the
// width from the first space.
struct IslandShape {
    int type;
    std::string_view rows;  // from the top; # is land
};

constexpr IslandShape islandShapes[] = {
    {1, "......... ..#####.. .#######. .#######. ...###..."},
    {2, "..####.. .######. ######## .######."},
    {3, "..####... .#######. ########. .######.. ........."},
    {4, "....... .###### ####### .##...."},
    {5, "..####... .#######. .#######. .######.. ...##...."},
    {6, "........ .######. #######. .####### .....##."},
    {7, ".#.... #####. #####. .####. ..##.."},
    {8, "....... ####... ####### .###### ......."},
    {9, "..####.. #######. ######## .######. ........"},
    {10, "..#..#.. .####### #######. .######. ...##..."},
    {11, ".##.. ####. ...##"},
    {12, ".##. #### .##."},
    {13, ".###.. #####. .####. ...##."},
    {14, ".##. #### .##."},
    {15, ".##.. ##### .####"},
    {16, "...... #####. .##### ......"},
    {37, "......... ..#####.. .#######. .#######. ...###..."},
    {38, ".######. #######. #######. .#####.."},
    {39, "...###.. .######. ######## .######."},
    {40, "...##... .######. ######## .######. ....#..."},
    {41, "...##... .######. .####### .######. ...##..."},
    {42, "...##... .######. ######## .######. .####..."},
    {43, ".######. ######## #######. ...##..."},
    {44, ".######. ######## .######. ...###.."},
    {45, "...#.... .######. .######. #######. ..###..."},
    {46, "...##.. .###### ####### ####### .####.."},
    {47, "..#... #####. ..#### ......"},
    {48, ".###. .#### .##.."},
    {49, "....### ####### .####.."},
    {50, ".##.. .#### .#### .#### .##.."},
    {51, ".##.. .#### .###."},
    {52, ".####.. ######. .######"},
    {53, "###... ###### .##..."},
    {54, "..##. ####. ####. ....."},
    {55, ".###. ##### .####"},
    {56, "...##. .##### .##### .####."},
    {57, ".##.. ####. .###. ....."},
    {58, ".####. .####. .####. .####."},
    {59, ".##.. .###. .#### ###.."},
    {60, ".####. .##### #####. ...#.."},
};
// Rocks have the types 17 to 36, the gap in islandShapes.
constexpr int firstRock = 17, rocks = 20;
// The largest shapes are 9 columns wide and 5 rows high. Moved by at most 3 each way they end at
// 12 and 8, so islands never reach into the next cell. A larger shape needs larger cells.
constexpr int cellColumns = 12, cellRows = 8;  // each cell has room for one island

bool isRock(int type) { return type >= firstRock && type < firstRock + rocks; }
bool isInhabited(int type) { return type <= 10 || (type >= 37 && type <= 46); }

using Tile = Archipelago::Tile;

// Takes only types listed in islandShapes, so callers sort out rocks first.
std::vector<Tile> landOf(int type) {
    const std::string_view rows = std::ranges::find(islandShapes, type, &IslandShape::type)->rows;
    const int columns = int(rows.find(' '));
    std::vector<Tile> land;
    for (int at = 0; at < int(rows.size()); ++at) {
        // The space after each row counts as one more column. In type 12, position 6 is column 1,
        // row 1, and its slice is 1 * 4 + 1 = 5, as slices are counted without the spaces.
        const int column = at % (columns + 1), row = at / (columns + 1);
        if (rows[std::size_t(at)] == '#') land.push_back({column, row, row * columns + column});
    }
    return land;
}

void writeBigEndian(std::string& bytes, std::size_t at, std::uint32_t value) {
    for (int i = 0; i < 4; ++i) bytes[at + std::size_t(i)] = char(value >> (24 - 8 * i));
}

// The square of the distance, which is enough for sorting and stays a whole number.
int distanceFromMiddle(const Island& island) {
    const int x = island.column - Archipelago::side / 2, y = island.row - Archipelago::side / 2;
    return x * x + y * y;
}

}  // namespace

Archipelago::Archipelago(unsigned seed, bool hasBandits) {
    std::mt19937 random(seed);
    // The standard fixes the numbers of mt19937 but not those of its distributions, so the plain
    // remainder keeps a seed's sea the same with every library.
    const auto below = [&](int limit) { return int(random() % unsigned(limit)); };
    for (int row = 0; row + cellRows <= side; row += cellRows)
        for (int column = 0; column + cellColumns <= side; column += cellColumns) {
            // Of ten throws, 0 leaves the cell empty, 1 and 2 give a rock, and 3 to 9 give a shape
            // from the table.
            const int dice = below(10);
            if (dice == 0) continue;
            const int type = dice < 3 ? firstRock + below(rocks) : islandShapes[below(std::size(islandShapes))].type;
            // Braces are evaluated from left to right, so the column is drawn before the row. One
            // draw more, less or in another order changes the rest of the sea.
            _islands.push_back({0, type, column + below(4), row + below(4), isInhabited(type), isRock(type)});
        }
    // Must come before the numbering below, because ids follow this order.
    std::ranges::sort(_islands, [](const Island& a, const Island& b) {
        return a.inhabited != b.inhabited ? a.inhabited : distanceFromMiddle(a) < distanceFromMiddle(b);
    });
    for (std::size_t i = 0; i < _islands.size(); ++i) {
        Island& island = _islands[i];
        island.id = Id(i + 1);
        if (!island.inhabited) continue;
        // With bandits, places 0 to 7 are for towns and 8 to 13 for villages, which leaves 14 to
        // the bandits. Without them, 0 to 6 are for towns and 7 to 14 for villages. Place 15 stays
        // free for the quest either way.
        island.townPlaces = hasBandits ? 8 : 7;
        island.villages = hasBandits ? 6 : 8;
    }
}

MapPoint Archipelago::place(const Island& island, int number) {
    // Rocks have no shape and so no entry in byType; all their numbers mean the corner.
    if (island.isRock) return island.corner();
    static_assert(places == island_places::count);
    static const auto byType = [] {
        std::map<int, std::vector<island_places::Place>> all;
        for (const auto& [type, rows] : islandShapes) all[type] = island_places::of(rows, type);
        return all;
    }();
    // Numbers from 16 on start again at place 0.
    const auto [x, y] = byType.at(island.type)[std::size_t(number) % places];
    return {island.corner().x + x, island.corner().y + y};
}

const Island& Archipelago::island(Id id) const {
    if (id < 1 || id > std::ssize(_islands)) throw std::out_of_range("There is no island " + std::to_string(id));
    return _islands[std::size_t(id - 1)];
}

// Places up to three rocks in each cell, away from the islands. Some rocks are small islands, where a temple or a
// wonder may be built.
std::vector<Archipelago::Tile> Archipelago::rocksAtSea() const {
    std::vector<bool> taken(std::size_t(side * side));
    // Marks a rectangle, cut off at the sea's edges: around counts tiles to the left and above,
    // further those to the right and below.
    const auto take = [&](int column, int row, int around, int further) {
        for (int y = std::max(0, row - around); y <= std::min(side - 1, row + further); ++y)
            for (int x = std::max(0, column - around); x <= std::min(side - 1, column + further); ++x)
                taken[std::size_t(y * side + x)] = true;
    };
    for (const Island& island : _islands) {
        if (island.isRock)
            take(island.column, island.row, 2, 4);
        else
            for (const Tile& tile : landOf(island.type)) take(island.column + tile.column, island.row + tile.row, 1, 1);
    }
    // The seed depends only on the number of islands, so repeated calls for one sea find the same
    // rocks.
    std::mt19937 random(unsigned(_islands.size()));
    std::vector<Tile> found;
    for (int row = 0; row + cellRows <= side; row += cellRows)
        for (int column = 0; column + cellColumns <= side; column += cellColumns)
            for (int left = 3, tries = 60; left > 0 && tries > 0; --tries) {
                // Here slice is the rock's kind, from 1 to 20. A crowded cell may use up its 60
                // tries and get fewer than three rocks.
                const Tile rock{column + int(random() % cellColumns), row + int(random() % cellRows),
                                1 + int(random() % rocks)};
                if (taken[std::size_t(rock.row * side + rock.column)]) continue;
                take(rock.column, rock.row, 2, 2);
                found.push_back(rock);
                --left;
            }
    return found;
}

std::string Archipelago::tilesFile() const {
    constexpr std::size_t tileSize = 6;
    std::string bytes(tileSize * side * side, '\0');
    // The type fills bits 0 to 5, the slice bits 6 to 11, and odd is bit 12. Types go up to 60 and
    // slices stay below 45, so both fit into six bits. Type 12 with slice 5 in an odd column gives
    // 12 + 320 + 4096 = 4428. The last two of a tile's six bytes stay zero.
    const auto draw = [&](int column, int row, int type, int slice, int odd) {
        writeBigEndian(bytes, tileSize * std::size_t(row * side + column),
                       std::uint32_t(type) | std::uint32_t(slice) << 6 | std::uint32_t(odd) << 12);
    };
    for (const Island& island : _islands)
        if (!island.isRock)
            for (const Tile& tile : landOf(island.type))
                draw(island.column + tile.column, island.row + tile.row, island.type, tile.slice, island.column % 2);
    // Kind 1 becomes type 17 and kind 20 becomes type 36.
    for (const Tile& rock : rocksAtSea()) draw(rock.column, rock.row, firstRock + rock.slice - 1, rock.slice, 0);
    return pack(bytes);
}

std::string Archipelago::islandsFile() const {
    std::string bytes;
    for (const Island& island : _islands) {
        if (isRock(island.type)) continue;
        const std::size_t at = bytes.size();
        bytes.resize(at + 8);
        writeBigEndian(bytes, at, std::uint32_t(island.id));
        // Column and row are below 1000 and take ten bits each, under the eight bits of the type;
        // the lowest four bits stay zero.
        writeBigEndian(
            bytes, at + 4,
            std::uint32_t(island.type) << 24 | std::uint32_t(island.column) << 14 | std::uint32_t(island.row) << 4);
    }
    return pack(bytes);
}

}  // namespace korvadia::practice
