/*
 * Builds the table of island types once, from a list of name ranges and a list of centres that run
 * in parallel, and uses it to find the middle of an island on the map. The position of an entry in
 * the table is the server's number for the type, so the order of both lists matters.
 */
#include "models/map/MapConstants.h"

#include "core/Number.h"

namespace korvadia {

namespace {

// The names of the types in the order of their numbers: each range follows the one before.
constexpr struct {
    std::string_view name;
    int first, last;
} RANGES[] = {{"island", 1, 10}, {"uninhabited", 1, 6}, {"rock", 1, 20}, {"island", 11, 20}, {"uninhabited", 7, 20}};

constexpr std::pair<int, int> CENTERS[] = {
    {512, 320}, {508, 272}, {512, 256}, {384, 192}, {512, 316}, {448, 288}, {320, 288}, {384, 256}, {448, 288},
    {448, 288}, {206, 138}, {242, 160}, {320, 188}, {192, 160}, {256, 192}, {320, 228}, {64, 96},   {64, 96},
    {64, 96},   {64, 96},   {64, 96},   {64, 96},   {64, 96},   {64, 96},   {64, 96},   {64, 96},   {64, 96},
    {64, 96},   {64, 96},   {64, 96},   {64, 96},   {64, 96},   {64, 96},   {64, 96},   {64, 96},   {64, 96},
    {512, 320}, {448, 223}, {448, 213}, {448, 288}, {448, 288}, {448, 352}, {448, 160}, {433, 248}, {448, 288},
    {448, 288}, {350, 224}, {256, 172}, {384, 192}, {256, 256}, {316, 192}, {384, 192}, {320, 174}, {256, 176},
    {286, 162}, {320, 288}, {256, 192}, {320, 288}, {320, 258}, {320, 198}};
// The ranges add up to 10 + 6 + 20 + 10 + 14 = 60 types. A new range needs as many new centres,
// and a larger array.
static_assert(std::size(CENTERS) == 60);

std::array<IslandType, 61> makeIslands() {
    std::array<IslandType, 61> islands;
    int type = 0;
    for (const auto& range : RANGES)
        for (int i = range.first; i <= range.last; ++i) {
            // The centre is read before the number goes up, because the centres count from 0 and
            // the types from 1. Type 11 is "uninhabited1.png" with CENTERS[10], which is {206,
            // 138}. Entry 0 keeps its zeros and its empty image.
            const auto [x, y] = CENTERS[type];
            islands[++type] = {x, y, std::string(range.name) + std::to_string(i) + ".png"};
        }
    return islands;
}

}  // namespace

const std::array<IslandType, 61> MapConstants::ISLANDS = makeIslands();

// An unknown type counts as 0, whose centre is zero, so the result is then the corner of the
// island's block. Type 1 at tile 3, 2 gives x = 384 + 512 = 896 and y = 256 + 320 + 64 = 640,
// where the 64 is the half tile of an odd column.
Coordinates MapConstants::centreOfIsland(int islandX, int islandY, int islandType) {
    const bool isKnown = islandType >= 0 && islandType < static_cast<int>(ISLANDS.size());
    const IslandType& type = ISLANDS[isKnown ? islandType : 0];
    const double lower = islandX % 2 ? TILE_DIMENSION / 2 : 0;
    return {boundedInt(double(islandX) * TILE_DIMENSION + type.centerX),
            boundedInt(double(islandY) * TILE_DIMENSION + type.centerY + lower)};
}

}  // namespace korvadia
