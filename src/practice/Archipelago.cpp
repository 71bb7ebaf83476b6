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

struct IslandShape {
    int type;
    std::string_view rows;  // top first; # is land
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
constexpr int firstRock = 17, rocks = 20;
constexpr int cellColumns = 12, cellRows = 8;  // room for one island

bool isRock(int type) { return type >= firstRock && type < firstRock + rocks; }
bool isInhabited(int type) { return type <= 10 || (type >= 37 && type <= 46); }

struct Tile {
    int column, row, slice;
};

std::vector<Tile> landOf(int type) {
    if (isRock(type)) return {{0, 0, type - firstRock + 1}};
    const std::string_view rows = std::ranges::find(islandShapes, type, &IslandShape::type)->rows;
    const int columns = int(rows.find(' '));
    std::vector<Tile> land;
    for (int at = 0; at < int(rows.size()); ++at) {
        const int column = at % (columns + 1), row = at / (columns + 1);
        if (rows[std::size_t(at)] == '#') land.push_back({column, row, row * columns + column});
    }
    return land;
}

void writeBigEndian(std::string& bytes, std::size_t at, std::uint32_t value) {
    for (int i = 0; i < 4; ++i) bytes[at + std::size_t(i)] = char(value >> (24 - 8 * i));
}

int distanceFromMiddle(const Island& island) {
    const int x = island.column - Archipelago::side / 2, y = island.row - Archipelago::side / 2;
    return x * x + y * y;
}

}  // namespace

Archipelago::Archipelago(unsigned seed) {
    std::mt19937 random(seed);
    const auto below = [&](int limit) { return int(random() % unsigned(limit)); };
    for (int row = 0; row + cellRows <= side; row += cellRows)
        for (int column = 0; column + cellColumns <= side; column += cellColumns) {
            const int dice = below(10);
            if (dice == 0) continue;
            const int type = dice < 3 ? firstRock + below(rocks) : islandShapes[below(std::size(islandShapes))].type;
            _islands.push_back({0, type, column + below(4), row + below(4), isInhabited(type), isRock(type)});
        }
    std::ranges::sort(_islands, [](const Island& a, const Island& b) {
        return a.inhabited != b.inhabited ? a.inhabited : distanceFromMiddle(a) < distanceFromMiddle(b);
    });
    for (std::size_t i = 0; i < _islands.size(); ++i) _islands[i].id = Id(i + 1);
}

MapPoint Archipelago::place(const Island& island, int number) {
    static_assert(places == island_places::count);
    static const auto byType = [] {
        std::map<int, std::vector<island_places::Place>> all;
        for (const auto& [type, rows] : islandShapes) all[type] = island_places::of(rows, type);
        return all;
    }();
    const auto [x, y] = byType.at(island.type)[std::size_t(number) % places];
    return {island.corner().x + x, island.corner().y + y};
}

std::string Archipelago::tilesFile() const {
    constexpr std::size_t tileSize = 6;
    std::string bytes(tileSize * side * side, '\0');
    for (const Island& island : _islands)
        for (const Tile& tile : landOf(island.type)) {
            const std::uint32_t odd = island.column % 2 ? 1 : 0;
            const int at = (island.row + tile.row) * side + island.column + tile.column;
            writeBigEndian(bytes, tileSize * std::size_t(at),
                           std::uint32_t(island.type) | std::uint32_t(tile.slice) << 6 | odd << 12);
        }
    return pack(bytes);
}

std::string Archipelago::islandsFile() const {
    std::string bytes;
    for (const Island& island : _islands) {
        if (isRock(island.type)) continue;
        const std::size_t at = bytes.size();
        bytes.resize(at + 8);
        writeBigEndian(bytes, at, std::uint32_t(island.id));
        writeBigEndian(
            bytes, at + 4,
            std::uint32_t(island.type) << 24 | std::uint32_t(island.column) << 14 | std::uint32_t(island.row) << 4);
    }
    return pack(bytes);
}

}  // namespace korvadia::practice
