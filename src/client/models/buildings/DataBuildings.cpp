/*
 * Describes the buildings of the current world. The table BUILDINGS holds what is written into the
 * client, such as pictures and positions, and worldBuildings holds the server's part, such as
 * names, highest levels and dependencies. setWorld() stores only the server's part; the first
 * lookup after it joins both into `buildings`, which then serves later lookups until reset(). So
 * setWorld() must have run and isHeroWorld must be set before anything asks for a building.
 */
#include "models/buildings/DataBuildings.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <sstream>

#include "core/JsonValue.h"
#include "foundation/texts/Underscore.h"
#include "models/buildings/BuildingStaticData.h"
#include "models/buildings/TownWall.h"

namespace korvadia {

namespace {

using Buildings = std::map<std::string, Ref<BuildingStaticData>, std::less<>>;
using B = DataBuildings;

// Kept as a value of its own, because addInitialData() reads it only at the first lookup, after
// setWorld() has returned.
JsonValue worldBuildings;  // by their ids
// Empty means not made yet; getAll() fills it.
Buildings buildings;

// Pictures are written "stage part part …; stage part …", the first part at the back. For an animation, "name@2" tells
// before which part it is inserted.
struct BuildingRow {
    std::string_view id, group;
    int renderIndex;
    // Must ascend, since getImageStage() stops at the first level that is too high. With {1, 8,
    // 16}, level 10 shows stage 2.
    std::vector<int> stages;
    int heroStage;  // the level at which one more stage begins, in hero worlds only; 0: none
    Point infoPosition;
    std::optional<Point> highlightPosition;
    double highlightSize;
    int corners;  // of `area`, which takes taps
    Rect area;
    const char *pictures, *construction, *animations;
};

// For rows without a highlight position. NaN differs even from itself, so test it with
// std::isnan().
constexpr double NO_SIZE = std::numeric_limits<double>::quiet_NaN();

// The stage numbers in the texts must match those that getImageStage() gives, where 0 is a site
// without the building. In a special group only one row names the empty site: "special1_0" stands
// with the theater and not with the other three.
const BuildingRow BUILDINGS[] = {
    {B::MAIN,
     B::STANDARD_BUILDINGS,
     6,
     {1, 8, 16},
     0,
     {925, 350},
     Point{890, 410},
     1,
     6,
     {743, 253, 362, 238},
     "1 main_1; 2 main_2; 3 main_3",
     "1 main_1_c; 2 main_2_c; 3 main_3_c",
     "1 main_ani_1_@1; 2 main_ani_1_@1; 3 main_ani_3_1_@1 main_ani_3_2_@2"},
    {B::STORAGE,
     B::STANDARD_BUILDINGS,
     8,
     {1, 10, 20},
     30,
     {740, 515},
     Point{740, 545},
     0.85,
     8,
     {655, 439, 208, 152},
     "1 storage_1_1 storage_1_2; 2 storage_2_1 storage_2_2; 3 storage_3_1 storage_3_2; 4 storage_4_1 storage_4_2",
     "1 storage_1_1_c storage_1_2_c; 2 storage_2_1_c storage_2_2_c; 3 storage_3_1_c storage_3_2_c; "
     "4 storage_4_1 storage_4_2",
     ""},
    {B::FARM,
     B::STANDARD_BUILDINGS,
     4,
     {1, 14, 28},
     40,
     {1270, 290},
     Point{1250, 320},
     1,
     13,
     {1013, 114, 418, 281},
     "1 farm_1_1 farm_1_2; 2 farm_2_1 farm_2_2 farm_2_3; 3 farm_3_1 farm_3_2 farm_3_3 farm_3_4; "
     "4 farm_4_1 farm_4_2 farm_4_3 farm_4_4",
     "1 farm_1_1_c farm_1_2_c farm_1_3_c; 2 farm_2_1_c farm_2_2_c farm_2_3_c farm_2_4_c; "
     "3 farm_3_1_c farm_3_2_c farm_3_3_c farm_3_4_c farm_3_5_c; 4 farm_4_1 farm_3_2_c farm_4_2 farm_4_3 farm_4_4",
     "1 farm_ani_@0 mill_ani_@2; 2 farm_ani_@0 mill_ani_@3; 3 farm_ani_@0 mill_ani_@4; 4 farm_ani_@0 mill_ani_@4"},
    {B::ACADEMY,
     B::STANDARD_BUILDINGS,
     3,
     {1, 8, 16},
     30,
     {815, 200},
     Point{805, 220},
     0.85,
     16,
     {673, 62, 285, 226},
     "0 academy_0; 1 academy_1_1 academy_1_2; 2 academy_2_1 academy_2_2; 3 academy_3_1 academy_3_2; "
     "4 academy_4_1 academy_4_2",
     "1 academy_1_1_c academy_1_2_c; 2 academy_2_1_c academy_2_2_c; 3 academy_3_1_c academy_3_2_c; "
     "4 academy_4_1 academy_4_2",
     "1 academy_ani_@2; 2 academy_ani_@2; 3 academy_ani_@2; 4 academy_ani_@2"},
    {B::TEMPLE,
     B::STANDARD_BUILDINGS,
     1,
     {1, 8, 16},
     25,
     {200, 230},
     Point{180, 280},
     1,
     14,
     {106, 146, 215, 175},
     "0 temple_0; 1 temple_1_1 temple_1_2; 2 temple_2_1 temple_2_2; 3 temple_3_1 temple_3_2; 4 temple_4_1 temple_4_2",
     "1 temple_1_1_c temple_1_2_c; 2 temple_2_1_c temple_2_2_c; 3 temple_3_1_c temple_3_2_c; 4 temple_4_1 temple_4_2",
     "1 temple_ani_1_@2; 2 temple_ani_1_@2; 3 temple_ani_1_@2; 4 temple_ani_1_@2"},
    {B::HIDE,
     B::STANDARD_BUILDINGS,
     14,
     {1},
     0,
     {865, 695},
     Point{835, 695},
     0.65,
     4,
     {819, 627, 81, 91},
     "0 hide_0; 1 hide_1",
     "1 hide_1",
     ""},
    {B::PLACE,
     B::STANDARD_BUILDINGS,
     9,
     {1},
     0,
     {1010, 520},
     Point{995, 530},
     0.65,
     7,
     {946, 441, 129, 113},
     "1 place_1",
     "",
     "1 place_ani_1_@1 place_ani_2_@1"},
    {B::PLACE_BLESSING,
     B::STANDARD_BUILDINGS,
     10,
     {1},
     0,
     {1010, 520},
     Point{995, 530},
     0.65,
     0,
     {946, 441, 129, 113},
     "1 place_blessing",
     "",
     "1 bless_ani_@1"},
    {B::LUMBER,
     B::STANDARD_BUILDINGS,
     15,
     {1, 14, 28},
     0,
     {970, 785},
     Point{950, 785},
     0.65,
     8,
     {902, 721, 134, 127},
     "0 lumber_0; 1 lumber_1; 2 lumber_2; 3 lumber_3",
     "1 lumber_1_c; 2 lumber_2_c; 3 lumber_3_c",
     "1 lumber_ani_@1; 2 lumber_ani_@1; 3 lumber_ani_@1"},
    {B::STONER,
     B::STANDARD_BUILDINGS,
     12,
     {1, 14, 28},
     0,
     {335, 565},
     Point{315, 585},
     0.85,
     18,
     {125, 379, 402, 273},
     "0 stoner_0; 1 stoner_1_1 stoner_1_2 stoner_1_3 stoner_1_4 stoner_1_5; 2 stoner_2_1 stoner_2_2; 3 stoner_3",
     "1 stoner_1_1_c stoner_1_2_c stoner_1_3_c stoner_1_4_c stoner_1_5_c; 2 stoner_2_c; 3 stoner_3_c",
     "1 stoner_ani_1_@4 stoner_ani_2_@4; 2 stoner_ani_2_@2 stoner_ani_3_@2 stoner_ani_4_@2; "
     "3 stoner_ani_2_@1 stoner_ani_3_@1 stoner_ani_4_@1"},
    {B::IRONER,
     B::STANDARD_BUILDINGS,
     0,
     {1, 14, 28},
     0,
     {285, 120},
     Point{285, 160},
     0.65,
     7,
     {225, 67, 129, 132},
     "0 ironer_0; 1 ironer_1; 2 ironer_2; 3 ironer_3",
     "1 ironer_1_c; 2 ironer_2_c; 3 ironer_3_c",
     "1 ironer_ani_1_@1; 2 ironer_ani_2_@1; 3 ironer_ani_3_@1"},
    {B::MARKET,
     B::STANDARD_BUILDINGS,
     7,
     {1, 10, 20},
     0,
     {1210, 455},
     Point{1180, 500},
     0.85,
     17,
     {1080, 376, 225, 189},
     "0 market_0; 1 market_1_1 market_1_2; 2 market_2_1 market_2_2; 3 market_3_1 market_3_2",
     "1 market_1_1_c market_1_2_c; 2 market_2_1_c market_2_2_c; 3 market_3_1_c market_3_2_c",
     "1 market_ani_@2; 2 market_ani_@2; 3 market_ani_@2"},
    {B::DOCKS,
     B::STANDARD_BUILDINGS,
     13,
     {1, 8, 16},
     0,
     {635, 755},
     Point{605, 775},
     1,
     19,
     {444, 628, 372, 219},
     "0 docks_0; 1 docks_1; 2 docks_2; 3 docks_3",
     "1 docks_1_c; 2 docks_2_c; 3 docks_3_c",
     "0 dolphins_ani_@0 boat_ani_@0; 1 dolphins_ani_@0 boat_ani_@0; 2 dolphins_ani_@0 boat_ani_@0; "
     "3 dolphins_ani_@0 boat_ani_@0"},
    {B::BARRACKS,
     B::STANDARD_BUILDINGS,
     5,
     {1, 10, 20},
     0,
     {515, 370},
     Point{485, 420},
     1,
     16,
     {360, 244, 311, 211},
     "0 barracks_0; 1 barracks_1_1 barracks_1_2; 2 barracks_2_1 barracks_2_2; 3 barracks_3_1 barracks_3_2",
     "1 barracks_1_1_c barracks_1_2_c; 2 barracks_2_1_c barracks_2_2_c; 3 barracks_3_1_c barracks_3_2_c",
     "1 barracks_ani_1_@2 barracks_ani_2_@2 barracks_ani_3_@2; 2 barracks_ani_1_@2 barracks_ani_2_@2 "
     "barracks_ani_3_@2; 3 barracks_ani_1_@2 barracks_ani_2_@2 barracks_ani_3_@2"},
    {B::WALL,
     B::STANDARD_BUILDINGS,
     11,
     {1, 8, 16},
     0,
     {390, 470},
     {},
     NO_SIZE,
     47,
     {town_wall::LEFT, town_wall::TOP, 1263, 540},
     "0 wall_0_1 wall_0_2 wall_0_3 wall_0_4; 1 wall_1_1 wall_1_2 wall_1_3 wall_1_4; "
     "2 wall_2_1 wall_2_2 wall_2_3 wall_2_4; 3 wall_3_1 wall_3_2 wall_3_3 wall_3_4",
     "1 wall_1_1_c wall_1_2_c wall_1_3_c wall_1_4_c; 2 wall_2_1_c wall_2_2_c wall_2_3_c wall_2_4_c; "
     "3 wall_3_1_c wall_3_2_c wall_3_3_c wall_3_4_c",
     ""},
    {B::THEATER,
     B::SPECIAL_BUILDINGS_1,
     2,
     {1},
     0,
     {570, 140},
     Point{550, 140},
     0.85,
     7,
     {429, 46, 263, 178},
     "0 special1_0; 1 theater_1",
     "1 theater_1_c",
     "1 theater_ani_@1"},
    {B::THERMAL,
     B::SPECIAL_BUILDINGS_1,
     2,
     {1},
     0,
     {585, 140},
     Point{565, 135},
     0.85,
     8,
     {437, 7, 285, 200},
     "1 thermal_1",
     "1 thermal_1_c",
     ""},
    {B::LIBRARY,
     B::SPECIAL_BUILDINGS_1,
     2,
     {1},
     0,
     {570, 140},
     Point{550, 135},
     0.85,
     10,
     {441, 15, 264, 186},
     "1 library_1",
     "1 library_1_c",
     ""},
    {B::LIGHTHOUSE,
     B::SPECIAL_BUILDINGS_1,
     2,
     {1},
     0,
     {165, 740},
     Point{145, 730},
     0.65,
     10,
     {105, 588, 106, 189},
     "1 lighthouse_1",
     "1 lighthouse_1_c",
     ""},
    {B::TOWER,
     B::SPECIAL_BUILDINGS_2,
     10,
     {1},
     0,
     {1085, 640},
     Point{1055, 650},
     0.65,
     12,
     {1015, 537, 168, 167},
     "0 special2_0; 1 tower_1",
     "1 tower_1_c",
     ""},
    {B::STATUE,
     B::SPECIAL_BUILDINGS_2,
     10,
     {1, 2, 3, 4, 5, 6, 7, 8},
     0,
     {1075, 650},
     Point{1045, 650},
     0.65,
     9,
     {1047, 550, 119, 158},
     "1 statue_artemis; 2 statue_athena; 3 statue_hades; 4 statue_hera; 5 statue_poseidon; 6 statue_zeus; "
     "7 statue_aphrodite; 8 statue_ares",
     "1 statue_construction; 2 statue_construction; 3 statue_construction; 4 statue_construction; "
     "5 statue_construction; 6 statue_construction; 7 statue_construction; 8 statue_construction",
     ""},
    {B::ORACLE,
     B::SPECIAL_BUILDINGS_2,
     10,
     {1},
     0,
     {1085, 670},
     Point{1040, 655},
     0.65,
     10,
     {1055, 580, 142, 126},
     "1 oracle_1",
     "1 oracle_1_c",
     ""},
    {B::TRADE_OFFICE,
     B::SPECIAL_BUILDINGS_2,
     10,
     {1},
     0,
     {1090, 645},
     Point{1060, 650},
     0.65,
     7,
     {993, 543, 190, 164},
     "1 trade-office_1",
     "1 trade-office_1_c",
     ""},
    {B::PHOENICIAN_SALESMAN,
     B::NO_GROUP,
     20,
     {1},
     0,
     {300, 850},
     {},
     NO_SIZE,
     8,
     {213, 645, 239, 202},
     "1 trader_1",
     "",
     ""},
    {B::SHIP, B::NO_GROUP, 15, {1}, 0, {540, 900}, {}, NO_SIZE, 11, {369, 793, 361, 287}, "1 ship_1", "", ""},
};

// Areas that differ from a simple box: the senate's wings reach far to both sides, and the hide leans against a rock.
const std::vector<Point> MAIN_AREA = {{1105, 319}, {959, 253}, {743, 355}, {743, 426}, {880, 491}, {1105, 379}};
// Like the main building's outline, this one touches all sides of its row's `area`: it spans 819
// to 900 and 627 to 718, which is {819, 627, 81, 91}. Keep it so, because the pictures are placed
// by the top left corner of the tap area and would shift with it.
const std::vector<Point> HIDE_AREA = {{900, 705}, {897, 627}, {819, 642}, {823, 718}};

// Outlines a house: a box with blunt corners, made of `corners` points, which touches all sides of `box`.
std::vector<Point> bluntBox(const Rect& box, int corners) {
    // The square root moves the points of a circle outwards to the corners. With 4 corners, sine
    // and cosine both become ±0.84, and the points end in the box's corners. With 8, the first
    // point becomes (0.96, 0.62), which lies on the right side at 82% of the height.
    const auto blunt = [](double value) { return std::copysign(std::sqrt(std::abs(value)), value); };
    std::vector<Point> points;
    for (int i = 0; i < corners; ++i) {
        // The half step turns the points off the axes. Without it, 4 corners would make a diamond
        // instead of a box.
        const double angle = 2 * std::numbers::pi * (i + 0.5) / corners;
        points.push_back({blunt(std::cos(angle)), blunt(std::sin(angle))});
    }
    const auto [left, right] =
        std::minmax_element(points.begin(), points.end(), [](auto a, auto b) { return a.x < b.x; });
    const auto [top, bottom] =
        std::minmax_element(points.begin(), points.end(), [](auto a, auto b) { return a.y < b.y; });
    // The extent that the points really reach. With an odd number it is lopsided: 7 corners reach
    // -1 on the left but only 0.95 on the right. So the points are scaled by this extent, not by a
    // fixed 2, to touch all sides of the box.
    const Rect reached{left->x, top->y, right->x - left->x, bottom->y - top->y};
    for (Point& point : points)
        point = {box.x + (point.x - reached.x) / reached.width * box.width,
                 box.y + (point.y - reached.y) / reached.height * box.height};
    return points;
}

// A building's pictures are placed at the top left corner of its tap area. So the wall's area reaches up to that
// corner, by a sliver without width.
std::vector<Point> wallArea(const Rect& pictures) {
    using namespace town_wall;
    constexpr double battlements = 8;
    const Corner &first = COURSE[0], &last = std::end(COURSE)[-1];
    // `below` is chosen so that the lowest corner of the course, moved down by it, ends exactly at
    // the lower edge of the pictures.
    const double above = HEIGHT + battlements, below = pictures.bottom() - std::ranges::max(COURSE, {}, &Corner::y).y;
    // The second point makes the sliver: the outline runs up the left edge to the pictures' corner
    // and comes back down on the same line, which encloses nothing there.
    std::vector<Point> area{{pictures.x, first.y + below}, {pictures.x, pictures.y}, {pictures.x, first.y - above}};
    for (const Corner& corner : COURSE) area.push_back({corner.x, corner.y - above});
    area.push_back({pictures.right(), last.y - above});
    area.push_back({pictures.right(), last.y + below});
    // Back along the lower edge in the opposite direction, so that the outline closes without
    // crossing itself.
    for (auto corner = std::rbegin(COURSE); corner != std::rend(COURSE); ++corner)
        area.push_back({corner->x, corner->y + below});
    return area;
}

std::vector<Point> hitAreaOf(const BuildingRow& row) {
    if (row.id == B::MAIN) return MAIN_AREA;
    if (row.id == B::HIDE) return HIDE_AREA;
    if (row.id == B::WALL) return wallArea(row.area);
    // Without corners, as in the PLACE_BLESSING row, the building gets no tap area. bluntBox()
    // mustn't be called then: it reads the extremes of its points, and there would be none.
    return row.corners ? bluntBox(row.area, row.corners) : std::vector<Point>{};
}

// Splits the text at semicolons, then at blanks, and lets `read` turn each word into a part. "1 a
// b; 2 c" gives a and b for stage 1 and c for stage 2. An empty text gives an empty map, and a
// stage with only a number gets no entry.
template <class Part, class Read>
BuildingStaticData::ByStage<std::vector<Part>> readStages(const char* text, Read read) {
    BuildingStaticData::ByStage<std::vector<Part>> stages;
    std::istringstream all(text);
    for (std::string stage; std::getline(all, stage, ';');) {
        std::istringstream words(stage);
        int number = 0;
        words >> number;
        for (std::string word; words >> word;) stages[number].push_back(read(word));
    }
    return stages;
}

BuildingStaticData::ByStage<BuildingStaticData::Textures> readPictures(const char* text) {
    return readStages<std::string>(text, [](const std::string& word) { return word; });
}

BuildingAnimation readAnimation(const std::string& word) {
    const auto at = word.find('@');
    // "mill_ani_@2" gives the texture "mill_ani_" and the index 2. The number after '@' is
    // required: std::stoi() throws if there is none.
    return {word.substr(0, at), std::stoi(word.substr(at + 1)), {}, {}};
}

// Looks up the world's data by building.id, so makeBuilding() has to set the id first.
void addInitialData(BuildingStaticData& building) {
    const Json data = worldBuildings[building.id];
    building.name = data["name"].text();
    building.description = data["description"].text();
    building.maxLevel = data["max_level"].integer();
    for (const auto& [type, level] : data["dependencies"].members())
        building.dependencies.push_back({type, level.integer()});
}

Ref<BuildingStaticData> makeBuilding(const BuildingRow& row) {
    auto building = make<BuildingStaticData>();
    building->id = row.id;
    building->buildingGroup = row.group;
    building->renderIndex = row.renderIndex;
    building->isResourceBuilding = row.id == B::LUMBER || row.id == B::STONER || row.id == B::IRONER;
    building->dataHolderImageLevels = row.stages;
    // Has to be added last, as the levels must ascend. In a hero world the storage gets {1, 10,
    // 20, 30}, so level 30 shows stage 4; elsewhere it stays at stage 3, and the pictures of the
    // fourth stage aren't reached.
    if (B::isHeroWorld && row.heroStage) building->dataHolderImageLevels.push_back(row.heroStage);
    building->dataHolderImageTextureIds = readPictures(row.pictures);
    building->dataHolderImageConTextureIds = readPictures(row.construction);
    building->dataHolderImageAniTextureIds = readStages<BuildingAnimation>(row.animations, readAnimation);
    building->hitArea = hitAreaOf(row);
    building->buildingInfoPosition = row.infoPosition;
    building->buildingHighlightAnimationPosition = row.highlightPosition;
    building->buildingHighlightSize = row.highlightSize;
    // The plain box, not the outline in hitArea, so lowerHighlight() can cut it without changing
    // where taps count.
    building->guidanceHighlight = row.area;

    // This entry takes its name from the client's texts instead of the world's data, and so keeps
    // a maxLevel of 0, no dependencies and no icon.
    if (row.id == B::PLACE_BLESSING) {
        building->name = _gettext("Agora");
    } else if (row.group != B::NO_GROUP) {
        // Buildings of NO_GROUP don't get here: their name and icon stay empty.
        building->iconTextureId = "senate_icon_" + building->id;
        addInitialData(*building);
    }
    return building;
}

// Lowers the top of the guide's highlight: the farm's fields and the quarry's stones reach behind other buildings.
void lowerHighlight(BuildingStaticData& building) {
    // Moving the top and shortening the height by the same amount keeps the bottom in place: the
    // farm's box from 114 to 395 becomes 214 to 395.
    building.guidanceHighlight.y += 100;
    building.guidanceHighlight.height -= 100;
}

// Makes the buildings from their rows, then adds the few special cases for which the table has no
// columns, such as the layers and offsets of animations.
void setBuildings() {
    for (const auto& row : BUILDINGS) buildings.emplace(row.id, makeBuilding(row));
    // For an id without a row, operator[] would insert a null reference, so the buildings named
    // here must stay in BUILDINGS.
    lowerHighlight(*buildings[std::string(B::FARM)]);
    lowerHighlight(*buildings[std::string(B::STONER)]);
    // There is a front in each list, because readStages() makes a stage's list only together with
    // its first part.
    for (auto& [stage, animations] : buildings[std::string(B::FARM)]->dataHolderImageAniTextureIds)
        animations.front().layer = 0;
    for (auto& [stage, animations] : buildings[std::string(B::DOCKS)]->dataHolderImageAniTextureIds) {
        for (auto& animation : animations) animation.layer = 0;
        // The offsets go by position in the row's text, so each stage of the docks must list
        // dolphins_ani_ first and boat_ani_ second.
        animations[0].offset = {276, 212};
        animations[1].offset = {-284, 372};
    }
    // Both stages need an animation in the temple's row, since operator[] would otherwise make an
    // empty list, which has no front.
    for (const int stage : {3, 4})
        buildings[std::string(B::TEMPLE)]->dataHolderImageAniTextureIds[stage].front().offset = {-20, -5};
}

}  // namespace

void DataBuildings::setWorld(Json initialData) {
    // Drops the buildings made for the previous world, so that the next lookup makes them from the
    // new data.
    reset();
    worldBuildings = JsonValue(initialData["data_buildings"]);
}

const Buildings& DataBuildings::getAll() {
    // A lookup before setWorld() makes the buildings from empty data, and they stay so until
    // setWorld() or reset() clears them.
    if (buildings.empty()) setBuildings();
    return buildings;
}

Ref<BuildingStaticData> DataBuildings::getById(std::string_view buildingId) {
    // getAll() fills the map if needed and returns the same one whose end is compared below. An id
    // without a row gives null.
    const auto found = getAll().find(buildingId);
    return found == buildings.end() ? nullptr : found->second;
}

void DataBuildings::reset() {
    buildings.clear();
    worldBuildings = {};
}

std::span<const std::string_view> DataBuildings::getSiteGroup(std::string_view id) {
    // Ids outside the special groups get an empty span.
    for (const Row& group : SPECIAL_BUILDING_GROUPS)
        if (isIn(group, id)) return group;
    return {};
}

bool DataBuildings::isIn(const Row& group, std::string_view id) {
    return std::find(group.begin(), group.end(), id) != group.end();
}

}  // namespace korvadia
