// The town: its ground in terraces above a bay, and what is built there.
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

constexpr Color ink = hex(0x24140f);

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
        Color sea = mix(hex(0x4f7f92), hex(0x274957), std::clamp(-d / 260, 0.0, 1.0));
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

// Parts of buildings. Lengths are pixels; (x, y) is the middle of the foot.
class Mason {
public:
    Mason(Painter& p, const Layer& layer) : c(p.canvas), edge(2) {
        x = layer.number("x", 0.5) * p.width;
        y = layer.number("y", 0.86) * p.height;
        wide = layer.number("wide", 0.6) * p.width;
        high = layer.number("high", 0.5) * p.height;
    }
    void block(double left, double top, double w, double h, Color color) {
        c.rect(left, top, w, h).fillDownKeep(lighter(color, 0.16), darker(color, 0.22), top, top + h);
        c.stroke(ink, edge);
    }
    void shape(std::initializer_list<double> points, Color color, double from, double to) {
        c.polygon(std::span(points.begin(), points.size()))
            .fillDownKeep(lighter(color, 0.14), darker(color, 0.24), from, to);
        c.stroke(ink, edge);
    }
    void shadow(double reach = 0.6) {
        c.ellipse(x + wide * 0.06, y + 1, wide * reach, std::max(7.0, wide * 0.1)).fill(glaze.with_alpha(0.34));
    }

    Canvas& c;
    double edge, x, y, wide, high;
};

// A hall with columns: "hall columns=6 wide=0.7 high=0.5"; "floors=2", "flat" without a gable, "open" for a gap in the
// middle.
void hall(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color marble = layer.color("wall", hex(0xf2e7d2)), roof = layer.color(hex(0xb8512c));
    const int columns = int(layer.number("columns", 4)), floors = int(layer.number("floors", 1)),
              steps = int(layer.number("steps", 3));
    m.shadow();
    const double step = std::max(3.0, m.high * 0.045), left = m.x - m.wide / 2;
    double base = m.y;
    for (int i = 0; i < steps; ++i, base -= step) {
        const double out = (steps - i) * step * 0.9;
        m.block(left - out, base - step, m.wide + 2 * out, step, marble);
    }
    const bool flat = layer.has("flat");
    const double gable = flat ? m.high * 0.12 : std::min(m.high * 0.34, m.wide * 0.26),
                 beam = std::max(5.0, m.high * 0.07);
    const double body = (base - (m.y - m.high) - gable) / floors;
    for (int f = 0; f < floors; ++f) {
        const double top = base - body, inset = f * m.wide * 0.05, w = m.wide - 2 * inset, l = left + inset;
        m.c.rect(l + 3, top + beam, w - 6, body - beam).fillDown(hex(0x6b4a35), hex(0x2c1a13), top, base);
        const double spacing = w / columns, thick = std::clamp(spacing * 0.42, 5.0, 17.0);
        if (layer.has("door"))
            m.block(m.x - thick, top + beam + (body - beam) * 0.3, thick * 2, (body - beam) * 0.7, hex(0x8f2f1e));
        for (int i = 0; i < columns; ++i) {
            const double at = l + spacing * (i + 0.5);
            if (layer.has("open") && std::abs(at - m.x) < w * 0.14) continue;
            m.block(at - thick / 2, top + beam, thick, body - beam, marble);
            if (thick > 8) m.c.rect(at - 1, top + beam + 5, 1.6, body - beam - 9).fill(darker(marble, 0.3));
            m.block(at - thick * 0.68, top + beam - 1, thick * 1.36, 4, marble);
        }
        m.block(l - 4, top, w + 8, beam, marble);
        for (double at = l + 2; at < l + w - 4; at += 11) m.c.rect(at, top + beam * 0.3, 5, beam * 0.45).fill(roof);
        base = top;
    }
    if (flat) {
        m.shape({left - 8, base, left + 8, base - gable, left + m.wide - 8, base - gable, left + m.wide + 8, base},
                roof, base - gable, base);
    } else {
        m.shape({left - 11, base, m.x, base - gable, left + m.wide + 11, base}, roof, base - gable, base);
        m.c.svg(("M" + std::to_string(left + m.wide * 0.12) + "," + std::to_string(base - 4) + " L" +
                 std::to_string(m.x) + "," + std::to_string(base - gable * 0.76) + " L" +
                 std::to_string(left + m.wide * 0.88) + "," + std::to_string(base - 4) + "Z")
                    .c_str())
            .fillDownKeep(lighter(marble, 0.3), marble, base - gable, base);
        m.c.stroke(ink, 1.3);
        for (double at : {left - 9, m.x, left + m.wide + 9})
            palmette(m.c, at, (at == m.x ? base - gable : base) + 2, std::clamp(m.wide * 0.05, 7.0, 15.0), gold);
    }
    if (const std::string sign = layer.text("sign"); !sign.empty())
        p.icon(sign, m.x, base - (flat ? gable * 0.5 : gable * 0.3), gable * (flat ? 0.9 : 0.46), hex(0x8f2f1e));
}

// A plain house: "house wide=0.4 high=0.4", "doors", "flip".
void dwelling(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color wall = layer.color("wall", hex(0xf2e3c6)), roof = layer.color(hex(0xb8512c));
    const double side = layer.has("flip") ? -1 : 1, front = m.wide * 0.36, body = m.high * 0.56, slope = m.wide * 0.1;
    m.shadow();
    const double a = m.x - side * m.wide / 2, b = a + side * front, c = m.x + side * m.wide / 2, foot = m.y,
                 eave = foot - body, top = foot - m.high;
    m.shape({b, foot, c, foot - slope, c, eave - slope, b, eave}, darker(wall, 0.16), eave, foot);
    m.shape({a, foot, b, foot, b, eave, (a + b) / 2, top + m.high * 0.08, a, eave}, wall, top, foot);
    m.shape({(a + b) / 2, top, b + side * 5, eave + 4, c + side * 5, eave - slope + 4,
             (a + b) / 2 + side * m.wide * 0.64, top - slope * 0.8},
            roof, top, eave);
    m.shape({(a + b) / 2, top, a - side * 5, eave + 4, a - side * 1, eave - 3, (a + b) / 2, top + 8, b, eave - 2,
             b + side * 5, eave + 4},
            lighter(roof, 0.1), top, eave);
    m.block((a + b) / 2 - front * 0.17, foot - body * 0.6, front * 0.34, body * 0.6, hex(0x6f4426));
    for (double t : {0.3, 0.66}) {
        const double at = std::lerp(b, c, t), base = foot - slope * t - body * 0.4;
        m.block(at, base - body * 0.24, m.wide * 0.07, body * 0.24, hex(0x4a2c1c));
    }
}

// A tower of stone: "watch high=0.9 wide=0.4", "beacon" with a fire.
void tower(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color stone = layer.color(hex(0xd3c3a4));
    m.shadow();
    const double top = m.y - m.high, head = m.high * 0.2, half = m.wide / 2;
    m.shape({m.x - half, m.y, m.x - half * 0.78, top + head, m.x + half * 0.78, top + head, m.x + half, m.y}, stone,
            top, m.y);
    for (int row = 1; row < 9; ++row) {
        const double at = m.y - (m.high - head) * row / 9, reach = half * (1 - 0.22 * row / 9) - 3;
        m.c.rect(m.x - reach, at, 2 * reach, 1.2).fill(darker(stone, 0.34));
        for (double t = row % 2 ? -0.7 : -0.35; t < 0.9; t += 0.7)
            m.c.rect(m.x + t * reach, at, 1.2, (m.high - head) / 9).fill(darker(stone, 0.34));
    }
    m.block(m.x - half * 0.95, top + head * 0.4, half * 1.9, head * 0.62, stone);
    for (int i = 0; i < 4; ++i)
        m.block(m.x - half * 0.95 + i * half * 0.53, top + head * 0.1, half * 0.32, head * 0.32, stone);
    m.c.svg(("M" + std::to_string(m.x - half * 0.2) + "," + std::to_string(m.y) + " v" +
             std::to_string(-m.high * 0.14) + " a" + std::to_string(half * 0.2) + "," + std::to_string(half * 0.2) +
             " 0 0 1 " + std::to_string(half * 0.4) + ",0 v" + std::to_string(m.high * 0.14) + "Z")
                .c_str())
        .fillKeep(hex(0x4a2c1c));
    m.c.stroke(ink, 1.6);
    m.block(m.x - half * 0.12, top + m.high * 0.42, half * 0.24, m.high * 0.1, hex(0x3a2418));
}

// The ground under a building: trodden earth, or paving as the building grows.
void footing(Painter& p, const Layer& layer) {
    const double rx = layer.number("wide", 0.92) * p.width / 2, y = layer.number("y", 0.8) * p.height;
    const double x = layer.number("x", 0.5) * p.width, ry = std::min(rx * 0.36, p.height - y - 5);
    const bool paved = layer.has("paved");
    const Color top = layer.color(paved ? hex(0xe6d6b8) : hex(0xe2b47a));
    p.canvas.ellipse(x, y + 3, rx, ry).fill(hex(0x6f3a1c).with_alpha(0.7));
    p.canvas.ellipse(x, y, rx, ry)
        .fillRoundKeep(lighter(top, 0.2), darker(top, 0.2), x - rx * 0.3, y - ry * 0.4, rx * 1.2);
    p.canvas.stroke(ink, 1.8);
    if (!paved) return;
    cairo_save(p.canvas.cairo());
    p.canvas.ellipse(x, y, rx - 1, ry - 1);
    cairo_clip(p.canvas.cairo());
    for (double t = -1; t < 1; t += 0.13) {
        const double a[] = {x + t * rx * 2, y - ry, x + t * rx * 2 + ry * 2.4, y + ry},
                     b[] = {x - t * rx * 2, y - ry, x - t * rx * 2 - ry * 2.4, y + ry};
        p.canvas.polygon(a, false).stroke(darker(top, 0.35).with_alpha(0.5), 1);
        p.canvas.polygon(b, false).stroke(darker(top, 0.35).with_alpha(0.5), 1);
    }
    cairo_restore(p.canvas.cairo());
}

// Rows of corn or vines in a slanted field: "field x=0.3 y=0.6 wide=0.4 high=0.3 yellow".
void field(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color crop = layer.color(hex(0xe0b445));
    const double lean = m.high * 0.9, l = m.x - m.wide / 2, r = m.x + m.wide / 2, top = m.y - m.high;
    const double area[] = {l, m.y, r, m.y, r + lean, top, l + lean, top};
    m.c.polygon(area).fillDownKeep(hex(0xa8703c), hex(0x7a4a26), top, m.y);
    m.c.stroke(ink, 1.8);
    const int rows = std::max(3, int(m.high / 9));
    for (int row = 0; row < rows; ++row) {
        const double t = (row + 0.7) / rows, y = std::lerp(top, m.y, t), from = std::lerp(l + lean, l, t) + 4,
                     to = std::lerp(r + lean, r, t) - 4;
        const double sway = layer.number("sway", 0);
        for (double x = from; x < to; x += 5.2) {
            const double stalk[] = {x, y, x + sway * std::sin(x * 0.05 + row), y - 8.5};
            m.c.polygon(stalk, false).stroke(int(x + row) % 3 ? crop : darker(crop, 0.25), 2.6);
            m.c.circle(stalk[2], stalk[3], 1.7).fill(lighter(crop, 0.35));
        }
    }
}

// Replaces the upper part of what is drawn by scaffolding.
void worksite(Painter& p, const Layer& layer) {
    Canvas& canvas = p.canvas;
    cairo_surface_flush(canvas.surface());
    const int w = canvas.pixelWidth(), h = canvas.pixelHeight();
    int left = w, right = 0, top = h, bottom = 0;
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x)
            if (canvas.row(y)[x] >> 24 > 128)
                left = std::min(left, x), right = std::max(right, x), top = std::min(top, y),
                bottom = std::max(bottom, y);
    if (right <= left) return;
    const double unit = p.width / w, l = left * unit, r = right * unit, t = top * unit, b = bottom * unit,
                 built = std::lerp(t, b, layer.size(0.46));
    cairo_save(canvas.cairo());
    cairo_set_operator(canvas.cairo(), CAIRO_OPERATOR_CLEAR);
    canvas.rect(0, 0, p.width, built).fill(black);
    cairo_restore(canvas.cairo());
    const double in = (r - l) * 0.12, x0 = l + in, x1 = r - in, foot = std::lerp(t, b, 0.86),
                 head = std::lerp(t, b, 0.1);
    auto beam = [&](double ax, double ay, double bx, double by, double thick) {
        const double line[] = {ax, ay, bx, by};
        canvas.polygon(line, false).stroke(ink, thick + 2.4);
        canvas.polygon(line, false).stroke(hex(0xc98a52), thick);
    };
    const int bays = std::max(2, int((x1 - x0) / 44));
    for (int i = 0; i <= bays; ++i)
        beam(std::lerp(x0, x1, double(i) / bays), foot, std::lerp(x0, x1, double(i) / bays), head, 3);
    for (double y = foot - (foot - head) * 0.3; y > head; y -= (foot - head) * 0.3) beam(x0 - 5, y, x1 + 5, y, 3);
    beam(x0, foot - (foot - head) * 0.3, std::lerp(x0, x1, 1.0 / bays), foot - (foot - head) * 0.6, 2.2);
    beam(x1, foot - (foot - head) * 0.3, std::lerp(x0, x1, 1 - 1.0 / bays), foot - (foot - head) * 0.6, 2.2);
}

// A market stall under a striped awning.
void stall(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color cloth = layer.color(wine);
    m.shadow();
    const double l = m.x - m.wide / 2, top = m.y - m.high, awning = m.high * 0.34, table = m.high * 0.4;
    for (double x : {l + 3, l + m.wide - 7}) m.block(x, top + awning * 0.6, 4, m.high - awning * 0.6, hex(0x8a5a33));
    m.block(l + 1, m.y - table, m.wide - 2, table * 0.82, hex(0xb07a46));
    for (int i = 0; i < 6; ++i) {
        constexpr Color goods[] = {hex(0xdd8630), hex(0x7f9f45), hex(0xc23f26),
                                   hex(0xe2b04a), hex(0x7d4672), hex(0xf2e3c6)};
        m.c.circle(l + m.wide * (i + 0.8) / 6.6, m.y - table - 2.5, m.wide * 0.055).fillKeep(goods[i]);
        m.c.stroke(ink, 1.1);
    }
    const int stripes = 6;
    for (int i = 0; i < stripes; ++i) {
        const double a = double(i) / stripes, b = double(i + 1) / stripes, in = m.wide * 0.1;
        const double strip[] = {
            l + in + (m.wide - 2 * in) * a, top,          l + in + (m.wide - 2 * in) * b, top,
            l - 4 + (m.wide + 8) * b,       top + awning, l - 4 + (m.wide + 8) * a,       top + awning};
        m.c.polygon(strip).fillDownKeep(i % 2 ? hex(0xf7ecd6) : lighter(cloth, 0.14),
                                        i % 2 ? hex(0xdcc9a6) : darker(cloth, 0.2), top, top + awning);
        m.c.stroke(ink, 1.4);
        m.c.circle(l - 4 + (m.wide + 8) * (a + b) / 2, top + awning, (m.wide + 8) / stripes / 2)
            .fillKeep(i % 2 ? hex(0xe9dabb) : cloth);
        m.c.stroke(ink, 1.1);
    }
}

void plinth(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color marble = layer.color(hex(0xe6dcc8));
    const double cap = m.high * 0.16;
    m.block(m.x - m.wide * 0.56, m.y - cap, m.wide * 1.12, cap, marble);
    m.block(m.x - m.wide / 2, m.y - m.high + cap, m.wide, m.high - 2 * cap, marble);
    m.block(m.x - m.wide * 0.56, m.y - m.high, m.wide * 1.12, cap, marble);
    meander(m.c, m.x - m.wide * 0.44, m.y - m.high * 0.66, m.wide * 0.88, m.high * 0.26, hex(0xb8512c));
}

// Rows of seats in a half circle around a stage.
void amphitheatre(Painter& p, const Layer& layer) {
    const double w = p.width, h = p.height, x = w / 2, y = h * 0.62;
    const Color stone = layer.color(hex(0xeadcbf));
    Canvas& c = p.canvas;
    c.ellipse(x, h * 0.66, w * 0.48, h * 0.3).fill(glaze.with_alpha(0.34));
    auto bow = [&](double part) {
        cairo_save(c.cairo());
        cairo_translate(c.cairo(), x, y);
        cairo_scale(c.cairo(), w * 0.47 * part, h * 0.56 * part);
        cairo_arc(c.cairo(), 0, 0, 1, M_PI, 0);
        cairo_line_to(c.cairo(), 1, 0.16);
        cairo_line_to(c.cairo(), -1, 0.16);
        cairo_close_path(c.cairo());
        cairo_restore(c.cairo());
    };
    for (int row = 0; row < 8; ++row) {
        bow(1 - row * 0.085);
        c.fillDownKeep(lighter(stone, row % 2 ? 0.24 : 0.02), darker(stone, row % 2 ? 0.06 : 0.24), y - h * 0.5, y);
        c.stroke(ink, row ? 1.2 : 2.2);
    }
    for (double turn : {-0.9, -0.45, 0.0, 0.45, 0.9}) {
        const double stair[] = {x + w * 0.18 * std::sin(turn), y - h * 0.22 * std::cos(turn),
                                x + w * 0.46 * std::sin(turn), y - h * 0.55 * std::cos(turn)};
        c.polygon(stair, false).stroke(ink, 5);
        c.polygon(stair, false).stroke(lighter(stone, 0.5), 3);
    }
    c.ellipse(x, y + 3, w * 0.17, h * 0.13).fillKeep(hex(0xe2a05f));
    c.stroke(ink, 1.8);
    Mason m(p, layer);
    m.x = x;
    const double top = y + h * 0.1, high = h * 0.16, left = x - w * 0.3, wide = w * 0.6;
    m.block(left, top, wide, high, stone);
    for (int i = 0; i < 7; ++i)
        m.block(left + wide * (i + 0.3) / 7, top + 3, wide * 0.05, high - 4, lighter(stone, 0.3));
    m.block(left - 6, top + high, wide + 12, 6, stone);
    m.block(left - 4, top - 5, wide + 8, 6, hex(0xb8512c));
}

// A crane of two beams with a rope.
void crane(Painter& p, const Layer& layer) {
    const double s = layer.size(0.5) * p.shorter(), x = layer.number("x", 0.5) * p.width,
                 y = layer.number("y", 0.5) * p.height;
    auto beam = [&](double ax, double ay, double bx, double by, double thick, Color color) {
        const double line[] = {x + ax * s, y + ay * s, x + bx * s, y + by * s};
        p.canvas.polygon(line, false).stroke(ink, thick + 2.4);
        p.canvas.polygon(line, false).stroke(color, thick);
    };
    const Color wood = hex(0xb07a46);
    beam(-0.36, 0.5, 0.12, -0.42, 4.4, wood);
    beam(-0.02, 0.5, 0.12, -0.42, 4.4, wood);
    beam(-0.26, 0.3, 0.02, 0.3, 3.2, wood);
    beam(0.12, -0.42, -0.5, 0.2, 1, hex(0xe6cfa0));
    beam(0.12, -0.42, 0.2, -0.1, 1, hex(0xe6cfa0));
    p.canvas.rect(x + 0.13 * s, y - 0.1 * s, 0.15 * s, 0.11 * s).fillKeep(hex(0xd3c8b4));
    p.canvas.stroke(ink, 1.8);
    p.canvas.circle(x + 0.12 * s, y - 0.42 * s, 0.035 * s).fillKeep(gold);
    p.canvas.stroke(ink, 1.4);
}

// A quay of stone over the water.
void pier(Painter& p, const Layer& layer) {
    const double w = p.width, h = p.height, wide = layer.number("wide", 0.6) * w, top = h * 0.56,
                 left = (w - wide) * 0.3;
    Canvas& c = p.canvas;
    const double water[] = {left - 12,       top + h * 0.2,  left + wide + 16, top + h * 0.2,
                            left + wide - 4, top + h * 0.28, left - 20,        top + h * 0.28};
    c.polygon(water).fill(hex(0x1f3b47).with_alpha(0.55));
    const double deck[] = {left, top, left + wide, top, left + wide + 14, top + h * 0.13, left - 14, top + h * 0.13};
    c.polygon(deck).fillDownKeep(hex(0xeadcbf), hex(0xc9b38c), top, top + h * 0.13);
    c.stroke(ink, 2);
    c.rect(left - 14, top + h * 0.13, wide + 28, h * 0.1)
        .fillDownKeep(hex(0xa89270), hex(0x6b563e), top + h * 0.13, top + h * 0.23);
    c.stroke(ink, 2);
    for (double x = left; x < left + wide; x += 26) {
        c.rect(x, top + h * 0.13, 1.4, h * 0.1).fill(ink.with_alpha(0.6));
        c.rect(x - 2, top + 1, 1, h * 0.12).fill(ink.with_alpha(0.3));
    }
    for (double x = left + 14; x < left + wide; x += 58) {
        c.roundRect(x, top + h * 0.06, 7, 13, 2).fillKeep(hex(0x6f4426));
        c.stroke(ink, 1.4);
    }
}

// Steps cut into a hill: "quarry wide=0.9 steps=3".
void quarry(Painter& p, const Layer& layer) {
    const double w = p.width, h = p.height, wide = layer.number("wide", 0.8) * w, x = w / 2, foot = h * 0.9;
    const int steps = int(layer.number("steps", 2));
    const Color rock = layer.color(hex(0xcfc2ab));
    Mason m(p, layer);
    m.c.ellipse(x, foot - h * 0.08, wide * 0.53, h * 0.14).fill(glaze.with_alpha(0.34));
    const double high = h * (0.24 + 0.13 * steps);
    m.shape({x - wide * 0.5, foot - h * 0.06, x - wide * 0.42, foot - high * 0.8, x - wide * 0.24, foot - high * 1.04,
             x + wide * 0.06, foot - high, x + wide * 0.3, foot - high * 1.08, x + wide * 0.46, foot - high * 0.7,
             x + wide * 0.5, foot - h * 0.06},
            hex(0xa8795a), foot - high, foot);
    for (int i = 0; i < steps + 1; ++i) {
        const double part = 1 - double(i) / (steps + 1.6), top = foot - h * 0.05 - high * 0.86 * part,
                     l = x - wide * (0.36 - 0.03 * i) + i * 9, r = x + wide * (0.36 - 0.02 * i),
                     next = high * 0.86 / (steps + 1.6);
        m.shape({l, top, r, top, r + 10, top + next * 0.35, l - 10, top + next * 0.35}, lighter(rock, 0.3), top,
                top + next);
        m.shape({l - 10, top + next * 0.35, r + 10, top + next * 0.35, r + 10, top + next, l - 10, top + next}, rock,
                top, top + next * 1.3);
        for (double at = l + 12; at < r; at += 34)
            m.c.rect(at + (i % 2) * 15, top + next * 0.35, 1.3, next * 0.65).fill(ink.with_alpha(0.45));
    }
}

void pool(Painter& p, const Layer& layer) {
    const double rx = layer.number("wide", 0.6) * p.width / 2, x = layer.number("x", 0.5) * p.width,
                 y = layer.number("y", 0.8) * p.height;
    p.canvas.ellipse(x, y, rx, rx * 0.26).fillKeep(hex(0xf2e7d2));
    p.canvas.stroke(ink, 2);
    p.canvas.ellipse(x, y + 1, rx * 0.88, rx * 0.2)
        .fillDownKeep(hex(0x3f7f92), hex(0x9cd2dc), y - rx * 0.2, y + rx * 0.2);
    p.canvas.stroke(ink, 1.4);
    runningWave(p.canvas, x - rx * 0.5, y - 3, rx, 8, white.with_alpha(0.7));
}

// A windmill whose sails turn.
void mill(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    m.wide = m.high * 0.42;
    m.shadow(0.8);
    const double top = m.y - m.high, half = m.wide / 2;
    m.shape({m.x - half, m.y, m.x - half * 0.7, top + m.high * 0.26, m.x + half * 0.7, top + m.high * 0.26, m.x + half,
             m.y},
            hex(0xf2e7d2), top, m.y);
    m.shape({m.x - half * 0.86, top + m.high * 0.27, m.x, top, m.x + half * 0.86, top + m.high * 0.27}, hex(0xb8512c),
            top, top + m.high * 0.3);
    m.block(m.x - half * 0.2, m.y - m.high * 0.2, half * 0.4, m.high * 0.2, hex(0x6f4426));
    const double hub = top + m.high * 0.3, reach = m.high * 0.46;
    for (int i = 0; i < 4; ++i) {
        cairo_save(m.c.cairo());
        cairo_translate(m.c.cairo(), m.x, hub);
        cairo_rotate(m.c.cairo(), (layer.number("turn", 20) + i * 90) * M_PI / 180);
        m.c.rect(-1.4, -reach, 2.8, reach).fillKeep(hex(0x8a5a33));
        m.c.stroke(ink, 1);
        const double sail[] = {1.4, -reach, reach * 0.3, -reach * 0.92, reach * 0.22, -reach * 0.3, 1.4, -reach * 0.24};
        m.c.polygon(sail).fillKeep(hex(0xf7ecd6));
        m.c.stroke(ink, 1.5);
        cairo_restore(m.c.cairo());
    }
    m.c.circle(m.x, hub, 3.4).fillKeep(gold);
    m.c.stroke(ink, 1.2);
}

// A globe of rings that turns on a foot.
void armillary(Painter& p, const Layer& layer) {
    const double r = layer.size(0.2) * p.shorter() / 2, x = layer.number("x", 0.5) * p.width,
                 y = layer.number("y", 0.8) * p.height;
    const double turn = std::abs(std::cos(layer.number("turn", 0) * M_PI / 180)),
                 other = std::abs(std::sin(layer.number("turn", 0) * M_PI / 180));
    Canvas& c = p.canvas;
    c.rect(x - 1.5, y, 3, r * 1.5).fillKeep(hex(0x8a5a33));
    c.stroke(ink, 1);
    for (double wide : {1.0, std::max(0.06, turn), std::max(0.06, other)}) {
        c.ellipse(x, y, r * wide, r).stroke(ink, 3.6);
        c.ellipse(x, y, r * wide, r).stroke(gold, 1.8);
    }
    c.ellipse(x, y, r, r * 0.24).stroke(ink, 3.4);
    c.ellipse(x, y, r, r * 0.24).stroke(gold, 1.8);
    c.circle(x, y, r * 0.22).fill(hex(0x8f2f1e));
}

// A woodcutter; "swing" turns his axe.
void woodcutter(Painter& p, const Layer& layer) {
    const double s = layer.size(0.34) * p.shorter(), x = layer.number("x", 0.5) * p.width,
                 y = layer.number("y", 0.8) * p.height;
    auto draw = [&](const char* icon, double at, double up, double size, double turn, Color color) {
        cairo_save(p.canvas.cairo());
        cairo_translate(p.canvas.cairo(), at, up);
        cairo_rotate(p.canvas.cairo(), turn * M_PI / 180);
        cairo_translate(p.canvas.cairo(), -size / 2, -size / 2);
        cairo_scale(p.canvas.cairo(), size / Icons::field, size / Icons::field);
        p.icons.outline(icon, p.canvas.cairo());
        p.canvas.stroke(bone, 3 * Icons::field / size);
        p.icons.outline(icon, p.canvas.cairo());
        p.canvas.fill(color);
        cairo_restore(p.canvas.cairo());
    };
    draw("character", x, y, s * 0.8, 0, glaze);
    draw("wood-axe", x + s * 0.34, y - s * 0.2, s * 0.56, layer.number("swing", 0), hex(0x6f4426));
}

// The course of the town wall in the picture of 1263 x 540, four sections from the left.
const std::vector<Point> wallCourse = {{-20, 150}, {150, 168}, {318, 176},  {352, 232},  {470, 316}, {632, 402},
                                       {760, 392}, {905, 444}, {1002, 533}, {1112, 533}, {1240, 424}};

// "rampart stage=2 part=1": earth bank, palisade, stone wall, high wall with towers.
void rampart(Painter& p, const Layer& layer) {
    const int stage = int(layer.number("stage", 0)), part = int(layer.number("part", 1));
    const bool building = layer.has("work");
    Canvas& c = p.canvas;
    cairo_rectangle(c.cairo(), p.width / 4 * (part - 1), 0, p.width / 4, p.height);
    cairo_clip(c.cairo());
    const double high = stage == 0 ? 14 : stage == 1 ? 34 : stage == 2 ? 46 : 66;
    const Color stone = stage == 3 ? hex(0xe0d0b2) : hex(0xc9b491);
    std::vector<Point> posts;
    for (std::size_t i = 1; i < wallCourse.size(); ++i) {
        const Point a = wallCourse[i - 1], b = wallCourse[i];
        const int count = std::max(1, int(std::hypot(b.x - a.x, b.y - a.y) / (stage == 1 ? 9 : 21)));
        for (int k = 0; k < count; ++k)
            posts.push_back({std::lerp(a.x, b.x, double(k) / count), std::lerp(a.y, b.y, double(k) / count)});
    }
    posts.push_back(wallCourse.back());
    auto strip = [&](double from, double to) {
        cairo_move_to(c.cairo(), posts[0].x, posts[0].y - from);
        for (const Point& q : posts) cairo_line_to(c.cairo(), q.x, q.y - from);
        for (auto q = posts.rbegin(); q != posts.rend(); ++q) cairo_line_to(c.cairo(), q->x, q->y - to);
        cairo_close_path(c.cairo());
    };
    strip(-9, 3);
    c.fill(glaze.with_alpha(0.3));
    if (stage == 0) {
        strip(-5, high);
        c.fillDownKeep(hex(0xb98a55), hex(0x7a4a26), 140, 520);
        c.stroke(ink, 2);
        for (std::size_t i = 0; i < posts.size(); i += 2)
            c.ellipse(posts[i].x, posts[i].y - high + 3, 11, 5).fill(hex(0x8a9a4c));
        return;
    }
    if (stage == 1) {
        for (std::size_t i = 0; i < posts.size(); ++i) {
            if (building && i % 5 > 2) continue;
            const Point& q = posts[i];
            const double tall = high + 4 * double(i * 7 % 3) / 2,
                         stake[] = {q.x - 4.2,  q.y + 3,   q.x - 4.2,      q.y - tall + 7, q.x,
                                    q.y - tall, q.x + 4.2, q.y - tall + 7, q.x + 4.2,      q.y + 3};
            c.polygon(stake).fillDownKeep(hex(0xc08a52), hex(0x6f4426), q.y - tall, q.y);
            c.stroke(ink, 1.6);
        }
        strip(high * 0.5, high * 0.5 + 4);
        c.fillKeep(hex(0x8a5a33));
        c.stroke(ink, 1);
    } else {
        const double built = building ? high * 0.5 : high;
        strip(-4, built);
        c.fillDownKeep(lighter(stone, 0.1), darker(stone, 0.3), 120, 520);
        c.stroke(ink, 2.2);
        for (int row = 1; row * 10 < built; ++row) {
            strip(row * 10, row * 10 + 1.1);
            c.fill(darker(stone, 0.42));
            for (std::size_t i = row % 2; i < posts.size(); i += 2)
                c.rect(posts[i].x, posts[i].y - row * 10, 1.2, 10).fill(darker(stone, 0.42));
        }
        if (!building)
            for (std::size_t i = 0; i < posts.size(); i += stage == 3 ? 1 : 2) {
                c.rect(posts[i].x - 5, posts[i].y - high - 8, 10, 9)
                    .fillDownKeep(lighter(stone, 0.2), stone, posts[i].y - high - 8, posts[i].y - high);
                c.stroke(ink, 1.6);
            }
        if (building) {
            for (std::size_t i = 0; i < posts.size(); i += 3) {
                c.rect(posts[i].x, posts[i].y - high - 14, 3.4, high + 16).fillKeep(hex(0xc98a52));
                c.stroke(ink, 1.2);
            }
            strip(high * 0.84, high * 0.84 + 4);
            c.fillKeep(hex(0xc98a52));
            c.stroke(ink, 1.2);
        }
    }
    if (stage != 3 && !(stage == 2 && !building)) return;
    for (std::size_t i = 2; i < wallCourse.size(); i += stage == 3 ? 1 : 3) {  // towers where the wall turns
        const Point& q = wallCourse[i];
        const double tall = (building ? 0.62 : 1) * (high + 32), half = stage == 3 ? 21 : 17;
        c.rect(q.x - half, q.y - tall, half * 2, tall + 6)
            .fillDownKeep(lighter(stone, 0.2), darker(stone, 0.3), q.y - tall, q.y);
        c.stroke(ink, 2.2);
        for (double y = q.y - 10; y > q.y - tall + 10; y -= 11)
            c.rect(q.x - half + 2, y, half * 2 - 4, 1.1).fill(darker(stone, 0.42));
        if (building) continue;
        const double cap[] = {q.x - half - 6, q.y - tall, q.x, q.y - tall - (stage == 3 ? 26 : 18),
                              q.x + half + 6, q.y - tall};
        c.polygon(cap).fillDownKeep(hex(0xd0643a), hex(0x8f3a20), q.y - tall - 26, q.y - tall);
        c.stroke(ink, 2);
        c.rect(q.x - 3, q.y - tall + 12, 6, 13).fill(ink);
        if (stage == 3) {
            const double flag[] = {q.x, q.y - tall - 44, q.x + 18, q.y - tall - 38, q.x, q.y - tall - 32};
            c.rect(q.x - 1, q.y - tall - 44, 2, 20).fill(ink);
            c.polygon(flag).fillKeep(wine);
            c.stroke(ink, 1.2);
        }
    }
}

constexpr NamedShape all[] = {{"country", country},
                              {"hall", hall},
                              {"dwelling", dwelling},
                              {"watch", tower},
                              {"footing", footing},
                              {"field", field},
                              {"worksite", worksite},
                              {"rampart", rampart},
                              {"plinth", plinth},
                              {"stall", stall},
                              {"amphitheatre", amphitheatre},
                              {"crane-wood", crane},
                              {"pier", pier},
                              {"quarry", quarry},
                              {"pool", pool},
                              {"mill", mill},
                              {"globe-stars", armillary},
                              {"person-with-axe", woodcutter}};

}  // namespace

std::span<const NamedShape> townShapes() { return all; }

}  // namespace korvadia::art
