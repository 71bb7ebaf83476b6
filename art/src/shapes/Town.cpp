// The ground of the town, in terraces above a bay.
#include <algorithm>
#include <cmath>
#include <random>
#include <string>
#include <vector>

#include "../Noise.h"
#include "../Ornaments.h"
#include "../Painter.h"

namespace korvadia::art {

namespace {

struct Point {
    double x, y;
};

// A line through the points, without corners.
double along(const std::vector<Point>& points, double x) {
    for (std::size_t i = 1; i < points.size(); ++i) {
        if (x > points[i].x) continue;
        const double t = std::clamp((x - points[i - 1].x) / (points[i].x - points[i - 1].x), 0.0, 1.0);
        return std::lerp(points[i - 1].y, points[i].y, t * t * (3 - 2 * t));
    }
    return points.back().y;
}

const std::vector<Point> shore = {{-300, 730}, {-60, 745},  {60, 790},   {160, 815},  {222, 716},
                                  {330, 694},  {450, 700},  {560, 716},  {700, 742},  {806, 792},
                                  {888, 878},  {1040, 935}, {1250, 985}, {1440, 960}, {1700, 900}};

// Where buildings stand: the middle of the ground, and half its width.
struct Plot {
    double x, y, half;
};
constexpr Plot plots[] = {{924, 440, 165},  {759, 556, 92},  {1222, 350, 188}, {815, 240, 128}, {213, 288, 96},
                          {860, 700, 36},   {1010, 515, 60}, {969, 824, 60},   {326, 604, 186}, {289, 172, 58},
                          {1192, 522, 104}, {515, 402, 140}, {560, 188, 122},  {1100, 672, 76}};
const std::vector<std::vector<Point>> roads = {
    {{924, 440}, {1010, 515}, {1100, 672}, {969, 824}},
    {{515, 402}, {690, 470}, {759, 556}, {860, 700}},
    {{924, 440}, {759, 556}},
    {{1010, 515}, {1192, 522}, {1222, 350}, {1460, 300}, {1700, 260}},
    {{924, 440}, {815, 240}, {560, 188}, {289, 172}, {140, 90}, {60, -260}},
    {{515, 402}, {560, 188}},
    {{213, 288}, {326, 604}, {560, 690}, {759, 556}},
    {{213, 288}, {0, 330}, {-260, 360}},
    {{815, 240}, {1010, 60}, {1080, -260}},
};

double depthAt(double x, double y) { return (along(shore, x) - y) * 0.9 + 26 * (cloud(x / 60, y / 60, 4, 3) - 0.45); }

// The terraces climb away from the sea; whole numbers are their edges.
double heightAt(double x, double y) {
    return (along(shore, x) - y) / 205 + 0.75 * (cloud(x / 330 + 7, y / 210, 12, 2) - 0.45) - 0.35;
}

Color groundAt(double x, double y) {
    const double d = depthAt(x, y);
    if (d < 0) {
        double off = 0;  // from the shore, without its steps
        for (int i = -4; i <= 4; ++i) off += (y - along(shore, x + i * 45)) / 9;
        Color sea = mix(hex(0x4f7f92), hex(0x274957), std::clamp(off / 290, 0.0, 1.0));
        sea = mix(sea, hex(0x1f3b47), 0.35 * cloud(x / 90, y / 24, 31, 3));
        if (std::abs(d + 9) < 1.2 || std::abs(d + 20) < 0.9) sea = mix(sea, bone, 0.45);
        return std::abs(d) < 2 ? glaze : sea;
    }
    const double h = heightAt(x, y), level = std::floor(std::max(0.0, h)), part = h - level;
    static constexpr Color steps[] = {hex(0xe2a05f), hex(0xd68a4c), hex(0xc8763d), hex(0xb9673a),
                                      hex(0xa85d36), hex(0x985433), hex(0x8a4d30)};
    const int step = std::min(6, int(level));
    Color land = steps[step];
    const double mottle = cloud(x / 60, y / 34, 17), fine = cloud(x / 9, y / 5, 23, 2);
    land = mix(land, mix(hex(0x8a9a4c), steps[step], 0.25), std::clamp((mottle - 0.56) * 3.2, 0.0, 0.72));
    land = mix(land, hex(0xf0d09a), std::clamp(1 - d / 26, 0.0, 0.85));
    land = fine > 0.5 ? lighter(land, (fine - 0.5) * 0.22) : darker(land, (0.5 - fine) * 0.24);
    if (h > 0.02) {  // the edge of a terrace: one dark line, shade below it, light above
        const double pixels = part * 190, below = (1 - part) * 190;
        if (h > 1 && pixels < 2.6) return glaze;
        if (h > 1 && pixels < 6) land = lighter(land, 0.34);
        if (below < 16) land = darker(land, 0.34 * (1 - below / 16));
    }
    return land;
}

// A window onto the town's surroundings: "country left=0 top=0" begins at the town picture's corner.
void country(Painter& p, const Layer& layer) {
    Canvas& canvas = p.canvas;
    const double left = layer.number("left", 0), top = layer.number("top", 0);
    const int w = canvas.pixelWidth(), h = canvas.pixelHeight();
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x) {
            const Color c = groundAt(left + (x + 0.5) * p.width / w, top + (y + 0.5) * p.height / h);
            auto byte = [](double v) { return std::uint32_t(std::clamp(v, 0.0, 1.0) * 255 + 0.5); };
            canvas.row(y)[x] = 0xff000000u | byte(c.r) << 16 | byte(c.g) << 8 | byte(c.b);
        }
    cairo_surface_mark_dirty(canvas.surface());
    cairo_t* k = canvas.cairo();
    cairo_translate(k, -left, -top);

    for (double y = 700; y < 1400; y += 34)
        for (double x = -320; x < 1760; x += 64) {
            const double offset = int(y / 34) % 2 * 32.0;
            if (depthAt(x + offset, y) < -34 && depthAt(x + offset + 50, y + 14) < -34)
                runningWave(canvas, x + offset, y, 50, 15, bone.with_alpha(0.3));
        }
    for (const auto& [color, width] :
         {std::pair{hex(0x7a4222).with_alpha(0.5), 19.0}, {hex(0xecc88e).with_alpha(0.85), 14.0}})
        for (const auto& road : roads) {
            cairo_move_to(k, road[0].x, road[0].y);
            for (std::size_t i = 1; i < road.size(); ++i) {
                const Point a = road[i - 1], b = road[i];
                cairo_curve_to(k, a.x + (b.x - a.x) * 0.5, a.y + 8, a.x + (b.x - a.x) * 0.5, b.y - 8, b.x, b.y);
            }
            canvas.stroke(color, width);
        }
    for (const Plot& plot : plots) {
        canvas.ellipse(plot.x, plot.y + 3, plot.half, plot.half * 0.36).fill(hex(0x6f3a1c).with_alpha(0.6));
        canvas.ellipse(plot.x, plot.y, plot.half, plot.half * 0.36)
            .fillRoundKeep(hex(0xf0cf98), hex(0xcf9a5c), plot.x - plot.half * 0.3, plot.y - 14, plot.half * 1.2);
        canvas.stroke(hex(0x7a4222), 2);
    }

    // groves and hills keep off the plots and the roads
    std::mt19937 random(17);
    std::uniform_real_distribution<double> chance(0, 1);
    struct Plant {
        double x, y, size;
        const char* icon;
    };
    std::vector<Plant> plants;
    for (int tries = 0; tries < 2600; ++tries) {
        const double x = -300 + chance(random) * 2040, y = -290 + chance(random) * 1290;
        static constexpr const char* icons[] = {"pine-tree", "fruit-tree", "palm-tree",
                                                "pine-tree", "fruit-tree", "rock"};
        const bool hill = y < 40 && tries % 4 == 0;
        const double size = hill ? 110 + chance(random) * 60 : 30 + chance(random) * 16;
        const int grove = int(cloud(x / 170, y / 120, 3, 2) * 12) % 5;
        if (depthAt(x, y) < 24 || (!hill && cloud(x / 120, y / 90, 41, 2) < 0.44)) continue;
        if (std::ranges::any_of(plots, [&](const Plot& o) {
                return std::hypot((x - o.x) / (o.half + 44), (y - o.y - 8) / (o.half * 0.36 + (hill ? 60 : 34))) < 1;
            }))
            continue;
        const bool onRoad = std::ranges::any_of(roads, [&](const auto& road) {
            for (std::size_t i = 1; i < road.size(); ++i)
                for (double t = 0; t <= 1; t += 0.04)
                    if (std::hypot(x - std::lerp(road[i - 1].x, road[i].x, t),
                                   y - std::lerp(road[i - 1].y, road[i].y, t)) < (hill ? 70 : 26))
                        return true;
            return false;
        });
        if (onRoad || std::ranges::any_of(plants, [&](const Plant& o) {
                return std::hypot(o.x - x, (o.y - y) * 1.6) < (o.size + size) * 0.4;
            }))
            continue;
        plants.push_back({x, y, size, hill ? "peaks" : icons[tries % 11 == 0 ? 5 : grove]});
    }
    std::ranges::sort(plants, {}, &Plant::y);
    for (const Plant& t : plants) {
        if (t.x < left - 120 || t.x > left + p.width + 120 || t.y < top - 120 || t.y > top + p.height + 180) continue;
        canvas.ellipse(t.x + t.size * 0.1, t.y, t.size * 0.42, t.size * 0.1).fill(glaze.with_alpha(0.3));
        p.icon(t.icon, t.x - 1.2, t.y - t.size * 0.46 - 1.2, t.size, hex(0xf7d7a6).with_alpha(0.7));
        p.icon(t.icon, t.x, t.y - t.size * 0.46, t.size, t.size > 90 ? hex(0x4f2c1a) : hex(0x2a1a12));
    }
}

constexpr NamedShape all[] = {{"country", country}};

}  // namespace

std::span<const NamedShape> townShapes() { return all; }

}  // namespace korvadia::art
