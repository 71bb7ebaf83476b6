// The island map, seen from above: terraces of clay inside a glazed shore.
#include <random>

#include "../Noise.h"
#include "../Ornaments.h"
#include "Drawing.h"
#include "src/practice/IslandPlaces.h"

namespace korvadia::art {

namespace {

namespace places = practice::island_places;

// How many pixels of water are painted around a shore. Land has to keep at least this far from the
// picture's edge, or the surf is cut off.
constexpr double surfReach = 13;

// A number for each pixel. As a coast: about how far inside the land it lies, below 0 at sea.
class Field {
public:
    // Fills row by row, so a pixel sits at y * width + x.
    Field(const Canvas& canvas, auto valueAt) : width(canvas.pixelWidth()), height(canvas.pixelHeight()) {
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) _values.push_back(float(valueAt(Point{double(x), double(y)})));
    }

    // A place outside the picture reads the nearest border pixel, so callers may look past the
    // edge.
    double at(int x, int y) const {
        return _values[std::size_t(std::clamp(y, 0, height - 1)) * width + std::clamp(x, 0, width - 1)];
    }
    double at(Point place) const { return at(int(place.x), int(place.y)); }
    // How many pixels it is from here to where the value is the level.
    double above(double level, int x, int y) const {
        // Divides the difference in value by the steepness here: a value of 50 against level 42
        // with a slope of 2 is 4 pixels. Below the level the result is negative. The floor of 0.05
        // keeps flat ground from dividing by 0.
        const double slope = std::hypot(at(x + 1, y) - at(x - 1, y), at(x, y + 1) - at(x, y - 1)) / 2;
        return (at(x, y) - level) / std::max(slope, 0.05);
    }

    // What lies beyond the border counts as 0.
    Field& blur(int radius) {
        // A running sum makes the cost independent of the radius, and as it is taken before the
        // line is overwritten, the blur can work in place. The divisor stays the full width even
        // at the border: radius 1 turns a line of 3, 3, 3 into 2, 3, 2.
        const auto pass = [&](int count, int lines, int step, int next) {
            std::vector<float> sums(std::size_t(count) + 1);
            for (int line = 0; line < lines; ++line) {
                float* values = &_values[std::size_t(line) * next];
                for (int i = 0; i < count; ++i) sums[i + 1] = sums[i] + values[i * step];
                for (int i = 0; i < count; ++i)
                    values[i * step] =
                        (sums[std::min(i + radius + 1, count)] - sums[std::max(i - radius, 0)]) / float(2 * radius + 1);
            }
        };
        pass(width, height, 1, width);
        pass(height, width, width, 1);
        return *this;
    }

    // Each pixel's way to the nearest one whose value is 0, where that is shorter than its own value.
    Field& spread() {
        // Two sweeps are enough: the first carries distances right and down, the second left and
        // up, each reading neighbours it has already settled. Steps count 1 straight and 1.41
        // aslant, so two across and one down gives 2.41 rather than 2.24.
        for (int step : {1, -1})
            for (int y = step > 0 ? 0 : height - 1; y >= 0 && y < height; y += step)
                for (int x = step > 0 ? 0 : width - 1; x >= 0 && x < width; x += step)
                    _values[std::size_t(y) * width + x] =
                        float(std::min({at(x, y), at(x - step, y) + 1, at(x, y - step) + 1,
                                        at(x - 1, y - step) + M_SQRT2, at(x + 1, y - step) + M_SQRT2}));
        return *this;
    }

    const int width, height;

private:
    std::vector<float> _values;
};

// The greater of two, without a corner where they meet.
double softMax(double a, double b, double soft) {
    // Is 1 where both are equal and 0 once they differ by soft or more. The lift is at most soft /
    // 4: two tens with a soft of 14 give 13.5.
    const double near = std::max(soft - std::abs(a - b), 0.0) / soft;
    return std::max(a, b) + near * near * soft / 4;
}

Field coastOf(const Canvas& canvas, auto isLand) {
    // Deeper than the surf reaches, so the surf ends before the sea's distance levels off.
    constexpr double deep = surfReach + 6;
    Field inland(canvas, [&](Point place) { return isLand(place) ? 999 : 0; });
    Field offshore(canvas, [&](Point place) { return isLand(place) ? 0 : deep; });
    inland.spread(), offshore.spread();
    // Raised by deep so that open sea is 0, the same as the blur assumes beyond the border;
    // otherwise the blur would pull the picture's edge towards land. A pixel 5 inside the land
    // goes 5 - 0 + 19 = 24, then back to 5.
    Field lifted(canvas, [&](Point place) { return inland.at(place) - offshore.at(place) + deep; });
    lifted.blur(2).blur(1);
    return {canvas, [&](Point place) { return lifted.at(place) - deep; }};
}

struct Ground {
    Color beach = hex(0xf0c78e);
    // From the lowest up. The first is painted without a check, so there must be at least one.
    std::vector<Color> terraces = {hex(0xe8a35e), hex(0xdb8c49), hex(0xcb7a3f)};
};

// "zoom" is how many pixels of the picture make one of the map.
void paintLand(Canvas& canvas, const Field& coast, const Field& heights, const Ground& ground, double zoom = 1) {
    // Each further terrace begins at the next multiple of this in heights: 42, 84.
    constexpr double terraceHeight = 42;
    // Turns a distance to an edge into how much of the pixel is covered, which smooths the edge: 0
    // pixels is half, 0.5 is full.
    const auto cover = [](double pixels) { return std::clamp(pixels + 0.5, 0.0, 1.0); };
    for (int y = 0; y < coast.height; ++y)
        for (int x = 0; x < coast.width; ++x) {
            Color c{0, 0, 0, 0};  // multiplied by its alpha
            const auto lay = [&](Color color, double part) { c = mix(c, color, part); };
            const double in = coast.at(x, y), shore = coast.above(0, x, y);
            // The layers go from the outermost inwards, each covering the one before, so their
            // order matters: water, a line of foam 7 out, the dark shore, beach, first terrace.
            lay(hex(0x5a8c9c), cover(coast.above(-surfReach * zoom, x, y)));
            lay(bone, 0.6 * cover(0.7 * zoom - std::abs(coast.above(-7 * zoom, x, y))));
            lay(glaze, cover(shore + 1.4 * zoom));
            lay(ground.beach, cover(shore - 1.4 * zoom));
            lay(ground.terraces[0], cover(coast.above(8 * zoom, x, y)));
            // The test on in keeps higher terraces off the beach, even where heights rises close
            // to the shore.
            for (std::size_t i = 1; i < ground.terraces.size() && in > 8 * zoom; ++i) {
                const double edge = heights.above(terraceHeight * double(i), x, y);
                lay(ground.terraces[i], cover(edge));
                lay(clayDark, 0.7 * cover(0.6 - std::abs(edge)));
            }
            const auto byte = [](double v) { return std::uint32_t(v * 255 + 0.5); };
            // Replaces the pixel rather than blending with it, so the land has to be painted
            // before anything that stands on it. Beyond the surf the picture becomes clear.
            canvas.row(y)[x] = byte(c.a) << 24 | byte(c.r) << 16 | byte(c.g) << 8 | byte(c.b);
        }
    // The pixels were written behind cairo's back; it must be told before it draws on them again.
    cairo_surface_mark_dirty(canvas.surface());
}

// How far a place is from the tiles that the client does not show.
double roomAt(const std::string& grid, Point place) {
    // Looking two tiles around is enough, as the result is capped at two tiles and whatever lies
    // further is beyond that.
    constexpr int tile = places::tile, reach = 2;
    const int columns = int(grid.find('/')), column = int(place.x) / tile, row = int(place.y) / tile;
    double room = reach * tile;
    for (int r = row - reach; r <= row + reach; ++r)
        for (int c = column - reach; c <= column + reach; ++c) {
            // Rows are joined by a slash, so each takes columns + 1 characters. Tiles off the grid
            // count as not shown.
            const int index = r * (columns + 1) + c;
            if (r >= 0 && c >= 0 && c < columns && index < int(grid.size()) && grid[std::size_t(index)] == '#')
                continue;
            // The distance to a tile is 0 along an axis on which the place lies within it, so a
            // place inside a hidden tile has no room at all.
            const double dx = std::max({c * tile - place.x, place.x - (c + 1) * tile, 0.0}),
                         dy = std::max({r * tile - place.y, place.y - (r + 1) * tile, 0.0});
            room = std::min(room, dx * dx + dy * dy < room * room ? std::sqrt(dx * dx + dy * dy) : room);
        }
    return room;
}

double distanceToWay(Point place, Point from, Point to) {
    const Point way = to - from, off = place - from;
    // Where the nearest point lies between from (0) and to (1). For a way from 0,0 to 10,0 the
    // place 13,4 gives 1.3, held to 1, and so a distance of 5. The floor of 1 covers a way without
    // length.
    const double part =
        std::clamp((off.x * way.x + off.y * way.y) / std::max(1.0, way.x * way.x + way.y * way.y), 0.0, 1.0);
    return (off - way * part).length();
}

bool isFree(Point place, const std::vector<Point>& taken, double apart) {
    return std::ranges::none_of(taken, [&](Point other) { return (other - place).length() < apart; });
}

// Each island is known by its heart: mountains, a vineyard, a wood, a herd. It fills the widest room between the towns.
struct Heart {
    const char* drawing;
    // The room is also asked of the shore, with the coast's distance counted 1.2 times: 68 needs
    // about 57 pixels of land.
    double apart, room;  // from each other, and from towns
    // The crown is not counted in this.
    int most;
    const char* crown = nullptr;  // in its middle
};
constexpr Heart hearts[] = {{"map-peak", 34, 68, 12},
                            {"map-hill", 36, 58, 10, "map-volcano"},
                            {"map-vines", 34, 52, 14},
                            {"map-oak", 19, 48, 34},
                            {"map-sheep", 27, 50, 16, "map-fold"},
                            {"map-corn", 36, 52, 12, "map-farm"},
                            {"map-peak", 40, 66, 8, "map-high-peak"}};

// A river from its spring to the nearest sea, unless a town lies on its way.
void letFlow(Canvas& canvas, const Field& coast, Point spring, const std::vector<Point>& taken) {
    std::vector<Point> course{spring};
    Point way{0, 0};
    // Ends just past the shore, or after 90 points of 7 pixels each.
    while (coast.at(course.back()) > -2 && course.size() < 90) {
        const auto [x, y] = course.back();
        // Points downhill, to where the land is nearer the sea. Reading 9 pixels to each side
        // passes over small bumps.
        const Point slope{coast.at({x - 9, y}) - coast.at({x + 9, y}), coast.at({x, y - 9}) - coast.at({x, y + 9})};
        way = way * 0.6 + slope * (1 / std::max(1.0, slope.length()));
        // Swings each step up to 34 degrees either way. The swing is not kept in way, so the river
        // winds without losing its heading.
        const double bend = 34 * std::sin(double(course.size()) * 0.55);
        course.push_back(course.back() + way.turned(bend) * (7 / std::max(0.01, way.length())));
        // Nothing is drawn until the course is complete, so a river that comes too near leaves no
        // trace.
        if (!isFree(course.back(), taken, 46)) return;
    }
    // The same course twice, the wide dark one first, leaves a bank of 1 pixel on each side of the
    // water.
    for (const auto& [color, wide] : {std::pair{clayDark, 7.0}, {hex(0x4f87a0), 5.0}}) {
        for (Point point : course) cairo_line_to(canvas.cairo(), point.x, point.y);
        canvas.stroke(color, wide);
    }
}

void raiseHeart(Drawing& d, const Field& coast, std::vector<Point>& taken, unsigned seed) {
    // Five and seven share no factor, so seven seeds in a row give seven different hearts: 1 the
    // corn, 2 the oaks, 3 the hills.
    const Heart& heart = hearts[seed * 5 % std::size(hearts)];
    // Seeded by the island alone, so an island looks the same each time it is drawn. Another call
    // to random before the loop would shift all that follows.
    std::mt19937 random{seed * 31u};
    Point middle;
    double widest = 0;
    std::vector<Point> places;
    for (double y = 40; y < coast.height; y += heart.apart * 0.62)
        for (double x = 40; x < coast.width; x += heart.apart) {
            const Point place{x + double(random() % 27), y + double(random() % 17)};
            // The smaller of the way to the shore and the way to the nearest taken place.
            double room = coast.at(place) * 1.2;
            for (Point other : taken) room = std::min(room, (other - place).length());
            if (room > widest) widest = room, middle = place;
            if (room > heart.room) places.push_back(place);
        }
    const auto nearer = [&](Point place) { return (place - middle).length(); };
    std::ranges::sort(places, {}, nearer);
    std::vector<Point> standing;
    // Leaves a clearing around the crown; without one, figures may stand right up to the middle.
    const double ring = heart.crown ? heart.apart * 1.5 : 0;
    // As the places are sorted, the heart grows outwards from its middle until it has enough
    // figures or reaches 190 pixels.
    for (Point place : places)
        if (int(standing.size()) < heart.most && nearer(place) >= ring && nearer(place) < 190 &&
            isFree(place, standing, heart.apart * 0.8))
            standing.push_back(place);
    // The crown settles for less room than the others, so it can stand alone on a narrow island.
    if (heart.crown && widest > heart.room * 0.8) standing.push_back(middle);
    // Before the figures, so they stand over the spring, and before the heart joins taken, or the
    // river would stop at its own mountains.
    letFlow(d.c, coast, middle, taken);
    // From the back to the front, so figures lower in the picture overlap those above.
    std::ranges::sort(standing, {}, &Point::y);
    for (Point place : standing) {
        const bool isCrown = heart.crown && nearer(place) == 0;
        // Figures shrink outwards, from 1.1 near the middle to about 0.72 at 190 pixels.
        d.use(isCrown ? heart.crown : heart.drawing, place + Point{0, isCrown ? 26.0 : 14.0},
              isCrown ? 1 : 1.1 - nearer(place) / 500);
    }
    // For the trees, which are planted next and must keep clear of the heart.
    taken.insert(taken.end(), standing.begin(), standing.end());
}

// Takes its own copy of taken, so the caller's list does not grow with the trees.
void plantTrees(Drawing& d, const Field& coast, std::vector<Point> taken, unsigned seed) {
    std::mt19937 random{seed * 77u};
    // The limit on tries ends the search on an island too small for nine trees.
    for (int tries = 0, planted = 0; tries < 400 && planted < 9; ++tries) {
        const Point foot{double(random() % unsigned(coast.width)), double(random() % unsigned(coast.height))},
            middle = foot - Point{0, 16};
        if (coast.at(middle) < 34 || !isFree(middle, taken, 70)) continue;
        taken.push_back(middle);
        // The third, sixth and ninth are olives.
        d.use(++planted % 3 ? "map-cypress" : "map-olive", foot);
    }
}

// A whole island: "landmass grid=..##../.####. seed=3" with its type as seed, "wild" where nobody lives. The sea bites
// into the tiles wherever no town stands, and the surf never leaves them.
void island(Painter& p, const Layer& layer) {
    const std::string grid = layer.text("grid");
    const int seed = int(layer.number("seed", 1));
    const Point middle{p.width / 2, p.height / 2};
    std::vector<Point> towns;
    if (!layer.has("wild"))
        for (const auto [x, y] : places::of(grid, seed))
            towns.push_back({x + places::townWidth / 2.0, y + places::townHeight * 0.68});
    const Field room(p.canvas, [&](Point place) { return roomAt(grid, place); });
    Field rounded = room;
    // Blurring rounds off the corners of the tiles, so the coast does not follow the grid.
    rounded.blur(34).blur(34);
    // With towns the sea may bite deeper, as underTowns holds the land they need.
    const double bite = towns.empty() ? 95 : 140;
    const auto underTowns = [&](Point place) {
        double in = -99;
        // Land reaches 47 pixels around a town and 30 to either side of a straight way to the
        // middle, so the bites do not cut a town off.
        for (Point town : towns)
            in = std::max({in, 47 - (place - town).length(), 30 - distanceToWay(place, town, middle)});
        return in;
    };
    Field land(p.canvas, [&](Point place) {
        // Is 0 on the lines through the middle and 1 in the picture's corners, which lose the most
        // land.
        const double corner = std::pow(std::abs((place.x / middle.x - 1) * (place.y / middle.y - 1)), 1.2);
        const double in =
            rounded.at(place) - 26 - 70 * corner - bite * std::max(cloud(place.x / 90, place.y / 90, seed) - 0.25, 0.0);
        // The small noise is added after the towns' land is joined on, so that coast is ragged
        // too. The test gives 1 or 0, which the next blur softens.
        return softMax(in, underTowns(place), 14) + 22 * (cloud(place.x / 36, place.y / 36, seed + 7) - 0.42) > 0 &&
               room.at(place) > surfReach + 4;
    });
    land.blur(11).blur(11);
    // Blurring and cutting at one half removes specks and thin spikes. It can also push land
    // outwards, so the room is tested again, to keep the surf within the shown tiles.
    const Field coast =
        coastOf(p.canvas, [&](Point place) { return land.at(place) > 0.5 && room.at(place) > surfReach + 3; });
    Field heights(p.canvas, [&](Point place) {
        // Grows from 0 at the shore: 60 pixels inland with a cloud of 0.5 gives 60, one terrace
        // up.
        return std::max(0.0, coast.at(place)) * (0.4 + 1.2 * cloud(place.x / 170, place.y / 170, seed + 3));
    });
    paintLand(p.canvas, coast, heights.blur(14).blur(14), {});
    const auto sign = places::signOf(seed);
    // Added once the land is shaped, so no ground is raised for it, but the heart and the trees
    // keep away. An x of 0 stands for the middle.
    towns.push_back(sign.x ? Point{double(sign.x), double(sign.y)} : middle);
    Drawing d(p, layer, Drawing::whole);
    raiseHeart(d, coast, towns, unsigned(seed));
    plantTrees(d, coast, towns, unsigned(seed));
}

double insideRound(Point place, Point middle, Point radius, int seed) {
    const Point off = place - middle;
    const double rough = 0.4 * (cloud(place.x / (radius.x * 0.6) + 9, place.y / (radius.y * 0.6), seed) - 0.4);
    // Is 1 in the middle and 0 on the rim before the roughness. The smaller radius makes it
    // roughly pixels: with radii of 100 and 50, a place 50 to the right gives 25.
    return (1 - std::hypot(off.x / radius.x, off.y / radius.y) - rough) * std::min(radius.x, radius.y);
}

// A small round piece of land for temples and wonders: "islet 0.9".
void islet(Painter& p, const Layer& layer) {
    const double part = layer.size(0.86) / 2;
    const Point middle{p.width / 2, p.height * layer.number("y", 0.62)};
    const Field coast(p.canvas, [&](Point place) {
        const double room = std::min({place.x, p.width - place.x, p.height - place.y}) - surfReach - 2;
        // Negating both sides and the result turns the greater into a smooth lesser: land has to
        // be inside the round and far enough from the left, right and lower edges.
        return -softMax(
            -insideRound(place, middle, {p.width * part, p.height * part * 0.7}, int(layer.number("seed", 3))), -room,
            10);
    });
    paintLand(p.canvas, coast, coast, {});
    p.look = Look{};
}

// Rocks in the sea, at twice their size.
void rocks(Painter& p, const Layer& layer) {
    constexpr double zoom = 2;
    // One to three stones: seed 3 gives one, seed 4 two.
    const int seed = int(layer.number("seed", 1)), count = 1 + seed % 3;
    std::mt19937 random{unsigned(seed) * 131u};
    std::uniform_real_distribution<double> chance(0, 1);
    const Point middle{p.width / 2, p.height * layer.number("y", 0.5)};
    std::vector<std::pair<Point, double>> stones;
    for (int i = 0; i < count; ++i)
        stones.emplace_back(middle + Point{count > 1 ? 19 * zoom : 0, 0}.turned(seed * 50 + i * 360.0 / count),
                            zoom * (count > 1 ? 10 + chance(random) * 8 : 18 + chance(random) * 10));
    const Field coast(p.canvas, [&](Point place) {
        double in = -99;
        for (const auto& [stone, radius] : stones)
            in = std::max(in, insideRound(place, stone, {radius * 1.15, radius}, seed));
        return in;
    });
    // With a single terrace colour the loop over higher ones never runs. The zoom widens surf and
    // shore to match.
    paintLand(p.canvas, coast, coast, {clayDark, {clay}}, zoom);
}

// The sea: a seamless running wave on blue.
void sea(Painter& p, const Layer&) {
    const double w = p.width, h = p.height;
    p.canvas.rect(0, 0, w, h).fill(hex(0x3b6474));
    // The second row starts a quarter further on, so its two copies run from -0.75 to 1.25 widths
    // and still cover the tile.
    for (int row = 0; row < 2; ++row)  // a line that leaves on the right comes back on the left
        for (double x : {-w, 0.0})
            runningWave(p.canvas, x + row * w / 4, h * (row * 0.5 + 0.2), w, h * 0.11, hex(0xcfe0dc).with_alpha(0.17));
}

// Layers ask for these names, which differ from the functions': "reef" draws rocks.
constexpr NamedShape all[] = {{"landmass", island}, {"islet", islet}, {"reef", rocks}, {"sea-tile", sea}};

}  // namespace

std::span<const NamedShape> mapShapes() { return all; }

}  // namespace korvadia::art
