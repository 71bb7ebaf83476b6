// What is built in the town.
#include <algorithm>
#include <cmath>
#include <random>
#include <string>
#include <tuple>
#include <utility>
#include <vector>

#include "../Noise.h"
#include "../Ornaments.h"
#include "Drawing.h"

namespace korvadia::art {

namespace {

// Parts of buildings. Lengths are pixels; (x, y) is the middle of the foot.
class Mason {
public:
    // Recipes give fractions of the picture, turned into pixels here: in a picture 200 wide, x=0.5
    // becomes 100 and wide=0.6 becomes 120. Since y grows downward and marks the foot, the top of
    // a building is y - high.
    Mason(Painter& p, const Layer& layer) : c(p.canvas), edge(2) {
        x = layer.number("x", 0.5) * p.width;
        y = layer.number("y", 0.86) * p.height;
        wide = layer.number("wide", 0.6) * p.width;
        high = layer.number("high", 0.5) * p.height;
    }
    // Here left and top are the upper left corner, not the middle of the foot. The fill keeps its
    // path so that the outline follows the same rectangle.
    void block(double left, double top, double w, double h, Color color) {
        c.rect(left, top, w, h).fillDownKeep(lighter(color, 0.16), darker(color, 0.22), top, top + h);
        c.stroke(glaze, edge);
    }
    // The points are x, y pairs in one flat list. The caller sets the heights between which the
    // shade runs, so parts that touch can share one light instead of each starting anew.
    void shape(std::initializer_list<double> points, Color color, double from, double to) {
        c.polygon(std::span(points.begin(), points.size()))
            .fillDownKeep(lighter(color, 0.14), darker(color, 0.24), from, to);
        c.stroke(glaze, edge);
    }
    // To be called before the walls, or it would darken them. The shadow lies 6% of the width to
    // the right, and room keeps it a pixel inside the picture: at x 100 of 200 with wide 160, the
    // middle is 109.6, so the reach of 96 is cut to 89.4.
    void shadow(double reach = 0.6) {
        const double middle = x + wide * 0.06, room = std::min(middle, c.width - middle) - 1;
        c.ellipse(middle, y + 1, std::min(wide * reach, room), std::max(7.0, wide * 0.1)).fill(glaze.with_alpha(0.34));
    }

    // Borrowed from the painter, so a Mason must not outlive it. The other fields are plain
    // numbers that a shape may change before it draws.
    Canvas& c;
    double edge, x, y, wide, high;
};

// A hall that is being built: a wall laid in courses, columns of different height before it.
void unfinishedHall(Mason& m, double base, double high, int columns, Color marble) {
    // A flat hall passes 0 columns, hence the lower bound of 1 for the division; the loop over the
    // columns then does nothing. Four courses of a sixth each bring the wall to two thirds of the
    // given height.
    const double left = m.x - m.wide / 2, spacing = m.wide / std::max(columns, 1), course = high / 6,
                 stone = course * 2.4;
    const Color wall = hex(0xc4a98c);
    for (int row = 0; row < 4; ++row) {
        // Each row starts half a stone further in and ends 0.8 of a stone earlier than the row
        // below, so both ends of the wall climb like stairs.
        const double from = left + row * stone * 0.5, to = left + m.wide - row * stone * 0.8;
        m.c.rect(from, base - (row + 1) * course, to - from, course).fill(wall);
        for (double at = from + stone * (row % 2 ? 0.5 : 1); at < to; at += stone)
            m.c.rect(at, base - (row + 1) * course, 1.2, course).fill(darker(wall, 0.35));
        m.c.rect(from, base - (row + 1) * course, to - from, course).stroke(darker(wall, 0.45), 1.2);
    }
    // Shares of the full column height. The list repeats after eight columns, and because it is
    // fixed the same hall looks the same in every build.
    constexpr double heights[] = {1, 1, 0.8, 0.5, 0.66, 0.34, 0.9, 1};
    for (int i = 0; i < columns; ++i) {
        const double thick = std::clamp(spacing * 0.4, 6.0, 17.0), at = left + spacing * (i + 0.5),
                     top = base - high * heights[i % 8];
        m.block(at - thick / 2, top, thick, base - top, marble);
        m.c.rect(at - 1, top + 3, 1.6, base - top - 6).fill(darker(marble, 0.3));
    }
}

// A hall with columns: "hall columns=6 wide=0.7 high=0.5"; "floors=2", "flat" without a gable, "open" for a gap in the
// middle.
void hall(Painter& p, const Layer& layer) {
    // The hall grows upward along base, the y of the top of what stands so far. The steps, each
    // floor and then the roof start from it, so a new part between them must move base up by its
    // own height.
    Mason m(p, layer);
    const Color marble = layer.color("wall", hex(0xf2e7d2)), roof = layer.color(hex(0xb8512c));
    const int columns = int(layer.number("columns", 4)), floors = int(layer.number("floors", 1)),
              steps = int(layer.number("steps", 3));
    m.shadow();
    const double step = std::max(3.0, m.high * 0.045), left = m.x - m.wide / 2;
    double base = m.y;
    // The lowest step reaches out furthest. With high 100 a step is 4.5, and three steps stand out
    // by 12.15, 8.1 and 4.05 on each side.
    for (int i = 0; i < steps; ++i, base -= step) {
        const double out = (steps - i) * step * 0.9;
        m.block(left - out, base - step, m.wide + 2 * out, step, marble);
    }
    const bool flat = layer.has("flat");
    if (p.unfinished) {
        // Reports how high the finished hall will be, so that worksite builds its scaffolding to
        // that height and cuts nothing off. The smaller y is the higher one, and min keeps the
        // highest of several buildings.
        p.ridge = std::min(p.ridge, m.y - m.high);
        // The columns rise to 56% of what is left above the steps at most.
        return unfinishedHall(m, base, (base - m.y + m.high) * 0.56, flat ? 0 : columns, marble);
    }
    // The width limits the gable too, so a tall, narrow hall gets no steep spike for a roof.
    const double gable = flat ? m.high * 0.12 : std::min(m.high * 0.34, m.wide * 0.26),
                 beam = std::max(5.0, m.high * 0.07);
    // What the steps and the gable leave is shared evenly by the floors. With high 100, wide 200
    // and three steps: 100 - 13.5 - 34 = 52.5 for one floor, or 26.25 each for two.
    const double body = (base - (m.y - m.high) - gable) / floors;
    for (int f = 0; f < floors; ++f) {
        const double top = base - body, inset = f * m.wide * 0.05, w = m.wide - 2 * inset, l = left + inset;
        // The dark inside comes first; door, columns and beam are then set before it.
        m.c.rect(l + 3, top + beam, w - 6, body - beam).fillDown(hex(0x6b4a35), hex(0x2c1a13), top, base);
        const double spacing = w / columns, thick = std::clamp(spacing * 0.42, 5.0, 17.0);
        if (layer.has("door"))
            m.block(m.x - thick, top + beam + (body - beam) * 0.3, thick * 2, (body - beam) * 0.7, hex(0x8f2f1e));
        for (int i = 0; i < columns; ++i) {
            const double at = l + spacing * (i + 0.5);
            // Leaves out columns whose middle is less than 14% of the width from the centre. With
            // four columns, at 12.5% and 37.5% on either side, the inner two go.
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
        // A smaller marble triangle inside the roof, from 12% to 88% of the width; what stays
        // visible of the roof around it forms the frame of the gable.
        m.c.svg(("M" + std::to_string(left + m.wide * 0.12) + "," + std::to_string(base - 4) + " L" +
                 std::to_string(m.x) + "," + std::to_string(base - gable * 0.76) + " L" +
                 std::to_string(left + m.wide * 0.88) + "," + std::to_string(base - 4) + "Z")
                    .c_str())
            .fillDownKeep(lighter(marble, 0.3), marble, base - gable, base);
        m.c.stroke(glaze, 1.3);
        // The comparison with m.x is exact, because that value is copied from the list unchanged.
        // It puts the middle ornament on the peak and the other two on the eaves.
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
    // side multiplies the horizontal distances that shape walls and roof, so -1 mirrors the house.
    // The front takes 36% of the width, and slope is how far the side wall climbs toward its far
    // end to suggest depth.
    const double side = layer.has("flip") ? -1 : 1, front = m.wide * 0.36, body = m.high * 0.56, slope = m.wide * 0.1;
    m.shadow();
    // a is the outer edge of the front, b the corner shared by both walls, c the far end. For x
    // 100 and wide 100 they are 50, 86 and 150; flipped, 150, 114 and 50.
    const double a = m.x - side * m.wide / 2, b = a + side * front, c = m.x + side * m.wide / 2, foot = m.y,
                 eave = foot - body, top = foot - m.high;
    if (p.unfinished) {
        // As in hall, the final height is made known although no roof is drawn yet.
        p.ridge = std::min(p.ridge, top);
        m.shape({b, foot, c, foot - slope, c, eave - slope, b, eave}, darker(wall, 0.16), eave, foot);
        m.shape({a, foot, b, foot, b, eave, a, eave}, wall, top, foot);
        m.block((a + b) / 2 - front * 0.17, foot - body * 0.6, front * 0.34, body * 0.6, hex(0x2c1a13));
        const double middle = (a + b) / 2, back = c - b, high = top - slope * 0.8;
        // All timbers are first drawn wide and dark, then all again in wood. Finishing one beam at
        // a time would let the outline of the next cut across it.
        for (auto [color, thick] : {std::pair{glaze, 5.4}, {hex(0xa8703c), 3.0}}) {
            // From the far gable to the near one: t moves a rafter along the side wall, and its
            // peak along the line of the ridge.
            for (double t : {1.0, 0.5, 0.0}) {
                const double rafter[] = {a + back * t, eave - slope * t, middle + back * t, std::lerp(top, high, t),
                                         b + back * t, eave - slope * t};
                m.c.polygon(rafter, false).stroke(color, thick);
            }
            const double beam[] = {middle, top, middle + back, high};
            m.c.polygon(beam, false).stroke(color, thick);
        }
        return;
    }
    m.shape({b, foot, c, foot - slope, c, eave - slope, b, eave}, darker(wall, 0.16), eave, foot);
    m.shape({a, foot, b, foot, b, eave, (a + b) / 2, top + m.high * 0.08, a, eave}, wall, top, foot);
    // The roof follows the walls because its slabs overlap their upper edges; the lighter strip
    // after it marks the rim of the front gable.
    m.shape({(a + b) / 2, top, b + side * 5, eave + 4, c + side * 5, eave - slope + 4,
             (a + b) / 2 + side * m.wide * 0.64, top - slope * 0.8},
            roof, top, eave);
    m.shape({(a + b) / 2, top, a - side * 5, eave + 4, a - side * 1, eave - 3, (a + b) / 2, top + 8, b, eave - 2,
             b + side * 5, eave + 4},
            lighter(roof, 0.1), top, eave);
    m.block((a + b) / 2 - front * 0.17, foot - body * 0.6, front * 0.34, body * 0.6, hex(0x6f4426));
    // Windows sit at parts of the way from the corner to the far end, and their sill rises with
    // the same slope as the wall.
    for (double t : {0.3, 0.66}) {
        const double at = std::lerp(b, c, t), base = foot - slope * t - body * 0.4;
        m.block(at, base - body * 0.24, m.wide * 0.07, body * 0.24, hex(0x4a2c1c));
    }
}

// A tower of stone: "watch high=0.9 wide=0.4".
void tower(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color stone = layer.color(hex(0xd3c3a4));
    m.shadow();
    // The upper room takes 30% of the height, but no more than 0.8 of the width, so a slim tower
    // doesn't become top-heavy.
    const double top = m.y - m.high, head = std::min(m.high * 0.3, m.wide * 0.8), half = m.wide / 2;
    m.shape({m.x - half, m.y, m.x - half * 0.78, top + head, m.x + half * 0.78, top + head, m.x + half, m.y}, stone,
            top, m.y);
    for (int row = 1; row < 9; ++row) {
        // The courses narrow along with the wall, which shrinks to 0.78 of its foot at the head;
        // the 3 keeps the lines off the outline. With half 40, the third course reaches 34.
        const double at = m.y - (m.high - head) * row / 9, reach = half * (1 - 0.22 * row / 9) - 3;
        m.c.rect(m.x - reach, at, 2 * reach, 1.2).fill(darker(stone, 0.34));
        // Odd rows have joints at -0.7, 0 and 0.7, even rows at -0.35 and 0.35, so no joint stands
        // on the one below.
        for (double t = row % 2 ? -0.7 : -0.35; t < 0.9; t += 0.7)
            m.c.rect(m.x + t * reach, at, 1.2, (m.high - head) / 9).fill(darker(stone, 0.34));
    }
    // Comes after the shaft to cover its upper edge.
    towerRoom(m.c, m.x, top + head + 2, half * 0.86, head * 1.16, stone);
    // A door with a round head: up one side, a half circle with a radius of 0.2 half widths, and
    // down the other side.
    m.c.svg(("M" + std::to_string(m.x - half * 0.2) + "," + std::to_string(m.y) + " v" +
             std::to_string(-m.high * 0.14) + " a" + std::to_string(half * 0.2) + "," + std::to_string(half * 0.2) +
             " 0 0 1 " + std::to_string(half * 0.4) + ",0 v" + std::to_string(m.high * 0.14) + "Z")
                .c_str())
        .fillKeep(hex(0x4a2c1c));
    m.c.stroke(glaze, 1.6);
    m.block(m.x - half * 0.12, top + m.high * 0.5, half * 0.24, m.high * 0.1, hex(0x3a2418));
}

// The ground under a building: trodden earth, or paving as the building grows.
void footing(Painter& p, const Layer& layer) {
    const double rx = layer.number("wide", 0.92) * p.width / 2, y = layer.number("y", 0.8) * p.height;
    // The height is limited so that the ground ends at least 5 pixels above the bottom of the
    // picture; the dark rim under it, 3 lower, then still fits.
    const double x = layer.number("x", 0.5) * p.width, ry = std::min(rx * 0.36, p.height - y - 5);
    const bool paved = layer.has("paved");
    const Color top = layer.color(paved ? hex(0xe6d6b8) : hex(0xe2b47a));
    p.canvas.ellipse(x, y + 3, rx, ry).fill(hex(0x6f3a1c).with_alpha(0.7));
    p.canvas.ellipse(x, y, rx, ry)
        .fillRoundKeep(lighter(top, 0.2), darker(top, 0.2), x - rx * 0.3, y - ry * 0.4, rx * 1.2);
    p.canvas.stroke(glaze, 1.8);
    if (!paved) return;
    // The paving lines run across the whole box round the ellipse, so they are clipped to it, one
    // pixel in to spare the outline. Without the restore, the clip would also cut whatever is
    // drawn next.
    cairo_save(p.canvas.cairo());
    p.canvas.ellipse(x, y, rx - 1, ry - 1);
    cairo_clip(p.canvas.cairo());
    // Each pass draws one line leaning right and its mirror image, and together they cross into
    // diamonds.
    for (double t = -1; t < 1; t += 0.13) {
        const double a[] = {x + t * rx * 2, y - ry, x + t * rx * 2 + ry * 2.4, y + ry},
                     b[] = {x - t * rx * 2, y - ry, x - t * rx * 2 - ry * 2.4, y + ry};
        p.canvas.polygon(a, false).stroke(darker(top, 0.35).with_alpha(0.5), 1);
        p.canvas.polygon(b, false).stroke(darker(top, 0.35).with_alpha(0.5), 1);
    }
    cairo_restore(p.canvas.cairo());
}

// Pegs and ropes that mark where a house will stand: "pegs wide=0.6 high=0.2".
void pegs(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const double l = m.x - m.wide / 2, r = m.x + m.wide / 2, top = m.y - m.high, lean = m.high * 0.7, tall = 13;
    // Four corners as x, y pairs. The far side is moved to the right by lean, so the plot seems to
    // lie on the ground.
    const double trench[] = {l, m.y, l + lean, top, r, top, r - lean, m.y};
    m.c.polygon(trench).fillKeep(hex(0xb9824c));
    m.c.stroke(hex(0x7a4a26), 5);
    // The rope is the outline of the trench raised by 13, the height at which the pegs hold it.
    const double rope[] = {l, m.y - tall, l + lean, top - tall, r, top - tall, r - lean, m.y - tall};
    m.c.polygon(rope).stroke(glaze, 3.4);
    m.c.polygon(rope).stroke(hex(0xf4e0b4), 1.6);
    // Steps by two through the corners of the trench. A peg reaches from 4 above the rope to 2
    // below the ground line, and comes last to cover the rope.
    for (int i = 0; i < 8; i += 2) m.block(trench[i] - 2.5, trench[i + 1] - tall - 4, 5, tall + 6, hex(0xc98a52));
}

// Furrows that follow the ground, with corn or vines: "field x=0.3 y=0.6 wide=0.4 high=0.3 yellow".
void field(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color crop = layer.color(hex(0xe0b445));
    const double lean = m.high * 0.34, middle = m.y - m.high / 2, sway = layer.number("sway", 0);
    // u runs along a furrow from -1 to 1, v across them
    auto place = [&](double u, double v) {
        // Rows at the front and back edge are 10% shorter, while bow is largest in the middle of a
        // furrow and makes it sag there. The noise is scaled by the distance from the middle, so
        // only the ends wander.
        const double round = 1 - 0.1 * v * v * v * v, bow = 1 - u * u;
        return std::pair{m.x + u * m.wide / 2 * round - v * lean + lean / 2 +
                             4 * (cloud(m.x + v * 3, u * 2 + 9, 5, 2) - 0.5) * std::abs(u),
                         middle + v * m.high / 2 * (1 - 0.12 * u * u * u * u) + bow * m.high * 0.09 -
                             m.high * 0.05 * std::sin(u * 2.2 + v)};
    };
    auto border = [&](double part) {
        constexpr int corners = 72;
        for (int i = 0; i < corners; ++i) {  // a square whose corners are worn round
            // The square root pushes the circle outward into the corners: at 45 degrees, 0.71
            // becomes 0.84 in both directions. The sign is copied back because the root is taken
            // of the absolute value.
            const double a = i * 2 * M_PI / corners, c = std::cos(a), s = std::sin(a),
                         rough = part * (1 + 0.035 * (cloud(m.x + c * 5, m.y + s * 5, 8, 2) - 0.5));
            const auto [x, y] = place(std::copysign(std::pow(std::abs(c), 0.5), c) * rough,
                                      std::copysign(std::pow(std::abs(s), 0.5), s) * rough);
            (i ? cairo_line_to : cairo_move_to)(m.c.cairo(), x, y);
        }
        cairo_close_path(m.c.cairo());
    };
    // Three larger outlines of thin brown lie over each other, so the earth grows denser toward
    // the field and has no hard rim.
    for (double part : {1.13, 1.09, 1.05}) border(part), m.c.fill(hex(0x8a5a2c).with_alpha(0.28));
    border(1);
    m.c.fillDown(hex(0xa8703c), hex(0x7a4a26), m.y - m.high, m.y);
    const int rows = std::max(3, int(m.high / 8));
    for (int row = 0; row < rows; ++row) {
        // Rows go from the back to the front, so nearer stalks cover farther ones. With seven
        // rows, v runs from about -0.79 to 0.84 and stays clear of the edges, where a row would
        // have no length.
        const double v = (row + 0.6) / rows * 1.9 - 0.95;
        // The same curve as the border without its roughness: the fourth powers of u and v add up
        // to 1, so rows stop where the field does.
        const double end = std::pow(1 - std::pow(std::abs(v), 4), 0.25);
        // A whole furrow is 2 long in u and wide in pixels, so this step sets a stalk about every
        // 4.6 pixels whatever the size of the field.
        for (double u = -end; u < end; u += 4.6 / m.wide * 2) {
            const auto [x, y] = place(u, v);
            const double hue = cloud(x / 22, y / 14, 3, 2), tall = 7 + 4 * cloud(x / 9, y / 9, 6, 2);
            const Color stalk = hue > 0.52 ? lighter(crop, 0.14) : darker(crop, 0.16);
            // Only the tip moves with sway, and by a different amount along the row; the foot
            // stays in the furrow.
            const double line[] = {x, y, x + sway * std::sin(x * 0.05 + row), y - tall};
            m.c.polygon(line, false).stroke(darker(stalk, 0.3), 3.2);
            m.c.polygon(line, false).stroke(stalk, 2.1);
            m.c.circle(line[2], line[3], 1.7).fill(lighter(crop, 0.35));
        }
    }
}

// Takes away what is above the courses laid so far, from l to r.
void breakOff(Canvas& canvas, double l, double r, double built, double high) {
    // Seeded with the width, so a building breaks off in the same way in every build.
    std::mt19937 random(unsigned(r - l));
    std::vector<double> edge;
    double course = 0, x = l;
    for (int i = 0; x < r; ++i) {
        // The level changes at every second step only, by -1.5, -0.5, 0.5 or 1.5 times 5.5% of the
        // height. The fourth power below then lowers the edge toward both ends, by up to 14%.
        if (i % 2 == 0) course = (int(random() % 4) - 1.5) * high * 0.055;
        const double next = x + 11 + random() % 12, side = 2 * (x - l) / (r - l) - 1,
                     y = built + course + high * 0.14 * std::pow(side, 4);
        // Two points per ledge, so four numbers; the jump in y to the next ledge makes the upright
        // side of the stair.
        edge.insert(edge.end(), {x, y, next, y});
        x = next;
    }
    std::vector<double> above = edge;
    // Closes the outline above the picture, so that everything over the ledges falls inside.
    above.insert(above.end(), {x, -9, l, -9});
    cairo_save(canvas.cairo());
    // CLEAR erases whatever the colour is. ATOP then paints the rim only where something is left
    // of the building, so no line hangs in the air. The restore brings back the usual operator.
    cairo_set_operator(canvas.cairo(), CAIRO_OPERATOR_CLEAR);
    canvas.polygon(above).fill(black);
    cairo_set_operator(canvas.cairo(), CAIRO_OPERATOR_ATOP);
    canvas.polygon(edge, false).stroke(glaze, 4);
    cairo_restore(canvas.cairo());
    // Pixels are read directly below, and cairo must first finish its pending drawing.
    cairo_surface_flush(canvas.surface());
    const int w = canvas.pixelWidth(), h = canvas.pixelHeight();
    // Size of a pixel in drawing units; positions are divided by it to find their pixel.
    const double unit = canvas.width / w;
    // A ledge takes four numbers, so this visits every third one from the second on and leaves out
    // the last.
    for (std::size_t i = 4; i + 4 < edge.size(); i += 12) {  // stones that wait on top
        const double left = edge[i], y = edge[i + 1];
        const int column = int((left + 5) / unit), below = std::min(h - 1, int((y + 4) / unit));
        // The top byte is the opacity. Where the spot 4 below the ledge isn't nearly solid, a
        // stone would float, so none is laid.
        if (canvas.row(below)[std::clamp(column, 0, w - 1)] >> 24 < 200) continue;
        canvas.rect(left, y - 7, 11, 7).fillDownKeep(hex(0xe6dcc8), hex(0xb3a58e), y - 7, y);
        canvas.stroke(glaze, 1.6);
    }
}

// Scaffolding round what is drawn, or none: "worksite bare". What can't be shown unfinished loses its upper part.
void worksite(Painter& p, const Layer& layer) {
    Canvas& canvas = p.canvas;
    // Must come after the layers it surrounds, for it finds the building by its pixels. The box
    // starts inside out and shrinks onto what is more than half opaque; a shadow of 0.34, about 87
    // of 255, doesn't count on its own.
    cairo_surface_flush(canvas.surface());
    const int w = canvas.pixelWidth(), h = canvas.pixelHeight();
    int left = w, right = 0, top = h, bottom = 0;
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x)
            if (canvas.row(y)[x] >> 24 > 128)
                left = std::min(left, x), right = std::max(right, x), top = std::min(top, y),
                bottom = std::max(bottom, y);
    // Nothing solid was found, so there is nothing to surround.
    if (right <= left) return;
    // From here on lengths are drawing units again. The ridge a building reported may lie above
    // its highest pixel, since its roof is still to come.
    const double unit = p.width / w, l = left * unit, r = right * unit, t = std::min(top * unit, p.ridge),
                 b = bottom * unit;
    // A ridge below the picture's bottom means that no building reported one. The break then lies
    // 46% of the way down by default: between 100 and 200, at 146.
    if (p.ridge > p.height) breakOff(canvas, l, r, std::lerp(t, b, layer.size(0.46)), b - t);
    if (layer.has("bare")) return;
    const double in = (r - l) * 0.12, x0 = l + in, x1 = r - in, foot = std::lerp(t, b, 0.86),
                 head = std::lerp(t, b, 0.1);
    auto beam = [&](double ax, double ay, double bx, double by, double thick) {
        const double line[] = {ax, ay, bx, by};
        canvas.polygon(line, false).stroke(glaze, thick + 2.4);
        canvas.polygon(line, false).stroke(hex(0xc98a52), thick);
    };
    // About one bay for every 44 units and at least two; a width of 150 gives three bays between
    // four poles.
    const int bays = std::max(2, int((x1 - x0) / 44));
    for (int i = 0; i <= bays; ++i)
        beam(std::lerp(x0, x1, double(i) / bays), foot, std::lerp(x0, x1, double(i) / bays), head, 3);
    // Boards at 30%, 60% and 90% of the poles' height; a fourth would lie above their heads.
    for (double y = foot - (foot - head) * 0.3; y > head; y -= (foot - head) * 0.3) beam(x0 - 5, y, x1 + 5, y, 3);
    // The braces run from the first board at an outer pole to the second board at the next pole
    // inward, once from each side.
    beam(x0, foot - (foot - head) * 0.3, std::lerp(x0, x1, 1.0 / bays), foot - (foot - head) * 0.6, 2.2);
    beam(x1, foot - (foot - head) * 0.3, std::lerp(x0, x1, 1 - 1.0 / bays), foot - (foot - head) * 0.6, 2.2);
}

// A market stall under a striped awning.
void stall(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color cloth = layer.color(wine);
    m.shadow();
    const double l = m.x - m.wide / 2, top = m.y - m.high, awning = m.high * 0.34, table = m.high * 0.4;
    // Posts, table and goods come before the awning, which hides the tops of the posts.
    for (double x : {l + 3, l + m.wide - 7}) m.block(x, top + awning * 0.6, 4, m.high - awning * 0.6, hex(0x8a5a33));
    m.block(l + 1, m.y - table, m.wide - 2, table * 0.82, hex(0xb07a46));
    for (int i = 0; i < 6; ++i) {
        constexpr Color goods[] = {hex(0xdd8630), hex(0x7f9f45), hex(0xc23f26),
                                   hex(0xe2b04a), hex(0x7d4672), hex(0xf2e3c6)};
        // The offsets 0.8 and 6.6 centre the row: the first fruit lies at 12% of the width, the
        // last at 88%.
        m.c.circle(l + m.wide * (i + 0.8) / 6.6, m.y - table - 2.5, m.wide * 0.055).fillKeep(goods[i]);
        m.c.stroke(glaze, 1.1);
    }
    const int stripes = 6;
    for (int i = 0; i < stripes; ++i) {
        const double a = double(i) / stripes, b = double(i + 1) / stripes, in = m.wide * 0.1;
        // Each strip widens downward: the upper edge is 10% short at both ends, the lower one
        // stands out by 4. All strips divide these edges evenly, so they meet without gaps.
        const double strip[] = {
            l + in + (m.wide - 2 * in) * a, top,          l + in + (m.wide - 2 * in) * b, top,
            l - 4 + (m.wide + 8) * b,       top + awning, l - 4 + (m.wide + 8) * a,       top + awning};
        m.c.polygon(strip).fillDownKeep(i % 2 ? hex(0xf7ecd6) : lighter(cloth, 0.14),
                                        i % 2 ? hex(0xdcc9a6) : darker(cloth, 0.2), top, top + awning);
        m.c.stroke(glaze, 1.4);
        // A circle as wide as the strip hangs on its lower edge and makes the scalloped hem.
        m.c.circle(l - 4 + (m.wide + 8) * (a + b) / 2, top + awning, (m.wide + 8) / stripes / 2)
            .fillKeep(i % 2 ? hex(0xe9dabb) : cloth);
        m.c.stroke(glaze, 1.1);
    }
}

void plinth(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color marble = layer.color(hex(0xe6dcc8));
    // Foot and cap take 16% of the height each and the body the 68% between. Both slabs are 12%
    // wider than the body, 6% on each side.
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
    // Leaves a path for the caller to paint. The matrix is restored before that, or the outline
    // would be stretched with the half circle. From pi to 0 cairo goes round by way of the top,
    // and the lines to 0.16 add a low front.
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
    // From the outermost row inward: each smaller bow covers the middle of the last and leaves a
    // ring. Light and dark rings alternate as seats and risers.
    for (int row = 0; row < 8; ++row) {
        bow(1 - row * 0.085);
        c.fillDownKeep(lighter(stone, row % 2 ? 0.24 : 0.02), darker(stone, row % 2 ? 0.06 : 0.24), y - h * 0.5, y);
        c.stroke(glaze, row ? 1.2 : 2.2);
    }
    for (double turn : {-0.9, -0.45, 0.0, 0.45, 0.9}) {
        // A turn of 0 points straight up. Sine and cosine place both ends on ellipses, so the
        // stairs fan out from the stage across the rows.
        const double stair[] = {x + w * 0.18 * std::sin(turn), y - h * 0.22 * std::cos(turn),
                                x + w * 0.46 * std::sin(turn), y - h * 0.55 * std::cos(turn)};
        c.polygon(stair, false).stroke(glaze, 5);
        c.polygon(stair, false).stroke(lighter(stone, 0.5), 3);
    }
    c.ellipse(x, y + 3, w * 0.17, h * 0.13).fillKeep(hex(0xe2a05f));
    c.stroke(glaze, 1.8);
    // Serves for its block() here; the measures of the stage come from the picture, not from the
    // recipe.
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
    // Ends are given as parts of s, counted from (x, y), so the whole crane scales with its size.
    // Both beams and both ropes meet at (0.12, -0.42), where the gold pulley is set last.
    auto beam = [&](double ax, double ay, double bx, double by, double thick, Color color) {
        const double line[] = {x + ax * s, y + ay * s, x + bx * s, y + by * s};
        p.canvas.polygon(line, false).stroke(glaze, thick + 2.4);
        p.canvas.polygon(line, false).stroke(color, thick);
    };
    const Color wood = hex(0xb07a46);
    beam(-0.36, 0.5, 0.12, -0.42, 4.4, wood);
    beam(-0.02, 0.5, 0.12, -0.42, 4.4, wood);
    beam(-0.26, 0.3, 0.02, 0.3, 3.2, wood);
    beam(0.12, -0.42, -0.5, 0.2, 1, hex(0xe6cfa0));
    beam(0.12, -0.42, 0.2, -0.1, 1, hex(0xe6cfa0));
    p.canvas.rect(x + 0.13 * s, y - 0.1 * s, 0.15 * s, 0.11 * s).fillKeep(hex(0xd3c8b4));
    p.canvas.stroke(glaze, 1.8);
    p.canvas.circle(x + 0.12 * s, y - 0.42 * s, 0.035 * s).fillKeep(gold);
    p.canvas.stroke(glaze, 1.4);
}

// A quay of stone over the water.
void pier(Painter& p, const Layer& layer) {
    // Of the space beside the quay 30% lies to the left, so more open water shows on the right.
    const double w = p.width, h = p.height, wide = layer.number("wide", 0.6) * w, top = h * 0.56,
                 left = (w - wide) * 0.3;
    Canvas& c = p.canvas;
    const double water[] = {left - 12,       top + h * 0.2,  left + wide + 16, top + h * 0.2,
                            left + wide - 4, top + h * 0.28, left - 20,        top + h * 0.28};
    c.polygon(water).fill(hex(0x1f3b47).with_alpha(0.55));
    // The front edge is 14 longer on each side than the back edge, so the deck is seen from above;
    // the front wall starts at that longer edge.
    const double deck[] = {left, top, left + wide, top, left + wide + 14, top + h * 0.13, left - 14, top + h * 0.13};
    c.polygon(deck).fillDownKeep(hex(0xeadcbf), hex(0xc9b38c), top, top + h * 0.13);
    c.stroke(glaze, 2);
    c.rect(left - 14, top + h * 0.13, wide + 28, h * 0.1)
        .fillDownKeep(hex(0xa89270), hex(0x6b563e), top + h * 0.13, top + h * 0.23);
    c.stroke(glaze, 2);
    for (double x = left; x < left + wide; x += 26) {
        c.rect(x, top + h * 0.13, 1.4, h * 0.1).fill(glaze.with_alpha(0.6));
        c.rect(x - 2, top + 1, 1, h * 0.12).fill(glaze.with_alpha(0.3));
    }
    for (double x = left + 14; x < left + wide; x += 58) {
        c.roundRect(x, top + h * 0.06, 7, 13, 2).fillKeep(hex(0x6f4426));
        c.stroke(glaze, 1.4);
    }
}

// Steps cut into a hill: "quarry wide=0.9 steps=3".
void quarry(Painter& p, const Layer& layer) {
    const double w = p.width, h = p.height, wide = layer.number("wide", 0.8) * w, x = w / 2, foot = h * 0.9;
    const int steps = int(layer.number("steps", 2));
    const Color rock = layer.color(hex(0xcfc2ab));
    Mason m(p, layer);
    m.c.ellipse(x, foot - h * 0.08, wide * 0.53, h * 0.14).fill(glaze.with_alpha(0.34));
    // The hill grows with the number of steps: two make it half the height of the picture, three
    // 63%.
    const double high = h * (0.24 + 0.13 * steps);
    m.shape({x - wide * 0.5, foot - h * 0.06, x - wide * 0.42, foot - high * 0.8, x - wide * 0.24, foot - high * 1.04,
             x + wide * 0.06, foot - high, x + wide * 0.3, foot - high * 1.08, x + wide * 0.46, foot - high * 0.7,
             x + wide * 0.5, foot - h * 0.06},
            hex(0xa8795a), foot - high, foot);
    // One ledge more than steps, from the highest down. With two steps they lie at 100%, 72% and
    // 44% of the cut height, and each lower one covers the foot of the ledge above it.
    for (int i = 0; i < steps + 1; ++i) {
        const double part = 1 - double(i) / (steps + 1.6), top = foot - h * 0.05 - high * 0.86 * part,
                     l = x - wide * (0.36 - 0.03 * i) + i * 9, r = x + wide * (0.36 - 0.02 * i),
                     next = high * 0.86 / (steps + 1.6);
        // A ledge is a light tread over the first 35% of its height and a darker face below; the
        // tread widens by 10 toward the viewer.
        m.shape({l, top, r, top, r + 10, top + next * 0.35, l - 10, top + next * 0.35}, lighter(rock, 0.3), top,
                top + next);
        m.shape({l - 10, top + next * 0.35, r + 10, top + next * 0.35, r + 10, top + next, l - 10, top + next}, rock,
                top, top + next * 1.3);
        // Joints move by 15 on odd ledges, so they don't line up from one to the next.
        for (double at = l + 12; at < r; at += 34)
            m.c.rect(at + (i % 2) * 15, top + next * 0.35, 1.3, next * 0.65).fill(glaze.with_alpha(0.45));
    }
}

void pool(Painter& p, const Layer& layer) {
    const double rx = layer.number("wide", 0.6) * p.width / 2, x = layer.number("x", 0.5) * p.width,
                 y = layer.number("y", 0.8) * p.height;
    p.canvas.ellipse(x, y, rx, rx * 0.26).fillKeep(hex(0xf2e7d2));
    p.canvas.stroke(glaze, 2);
    // The water is smaller than the marble and one pixel lower, which leaves a rim that looks
    // thicker at the back.
    p.canvas.ellipse(x, y + 1, rx * 0.88, rx * 0.2)
        .fillDownKeep(hex(0x3f7f92), hex(0x9cd2dc), y - rx * 0.2, y + rx * 0.2);
    p.canvas.stroke(glaze, 1.4);
    runningWave(p.canvas, x - rx * 0.5, y - 3, rx, 8, white.with_alpha(0.7));
}

// A windmill whose sails turn.
void mill(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    // The width follows from the height and replaces the one in the recipe. It must be set before
    // the shadow, which is measured by it.
    m.wide = m.high * 0.42;
    m.shadow(0.8);
    const double top = m.y - m.high, half = m.wide / 2;
    m.shape({m.x - half, m.y, m.x - half * 0.7, top + m.high * 0.26, m.x + half * 0.7, top + m.high * 0.26, m.x + half,
             m.y},
            hex(0xf2e7d2), top, m.y);
    m.shape({m.x - half * 0.86, top + m.high * 0.27, m.x, top, m.x + half * 0.86, top + m.high * 0.27}, hex(0xb8512c),
            top, top + m.high * 0.3);
    m.block(m.x - half * 0.2, m.y - m.high * 0.2, half * 0.4, m.high * 0.2, hex(0x6f4426));
    // The sails reach higher than the roof: upright, their tips are 16% of the height above the
    // top, so the picture needs that much room over the mill.
    const double hub = top + m.high * 0.3, reach = m.high * 0.46;
    for (int i = 0; i < 4; ++i) {
        cairo_save(m.c.cairo());
        cairo_translate(m.c.cairo(), m.x, hub);
        // turn is in degrees. Four equal sails stand 90 apart, so the drawing repeats after a
        // quarter turn.
        cairo_rotate(m.c.cairo(), (layer.number("turn", 20) + i * 90) * M_PI / 180);
        m.c.rect(-1.4, -reach, 2.8, reach).fillKeep(hex(0x8a5a33));
        m.c.stroke(glaze, 1);
        const double sail[] = {1.4, -reach, reach * 0.3, -reach * 0.92, reach * 0.22, -reach * 0.3, 1.4, -reach * 0.24};
        m.c.polygon(sail).fillKeep(hex(0xf7ecd6));
        m.c.stroke(glaze, 1.5);
        cairo_restore(m.c.cairo());
    }
    m.c.circle(m.x, hub, 3.4).fillKeep(gold);
    m.c.stroke(glaze, 1.2);
}

// A globe of rings that turns on a foot.
void armillary(Painter& p, const Layer& layer) {
    const double r = layer.size(0.2) * p.shorter() / 2, x = layer.number("x", 0.5) * p.width,
                 y = layer.number("y", 0.8) * p.height;
    // Two upright rings at right angles, seen from the side: a ring's width shrinks with the
    // cosine of the turn, the other's with the sine. At 0 one is full and the other on edge; the
    // 0.06 below keeps that one visible as a narrow loop.
    const double turn = std::abs(std::cos(layer.number("turn", 0) * M_PI / 180)),
                 other = std::abs(std::sin(layer.number("turn", 0) * M_PI / 180));
    Canvas& c = p.canvas;
    c.rect(x - 1.5, y, 3, r * 1.5).fillKeep(hex(0x8a5a33));
    c.stroke(glaze, 1);
    for (double wide : {1.0, std::max(0.06, turn), std::max(0.06, other)}) {
        c.ellipse(x, y, r * wide, r).stroke(glaze, 3.6);
        c.ellipse(x, y, r * wide, r).stroke(gold, 1.8);
    }
    c.ellipse(x, y, r, r * 0.24).stroke(glaze, 3.4);
    c.ellipse(x, y, r, r * 0.24).stroke(gold, 1.8);
    c.circle(x, y, r * 0.22).fill(hex(0x8f2f1e));
}

// A warehouse: wide doors under a hoist, and what it keeps behind them: "granary wide=0.6 high=0.7", "hoist".
void granary(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color wall = layer.color("wall", hex(0xe3c08c)), roof = layer.color(hex(0xa8482a)), wood = hex(0x8a5a33);
    m.shadow();
    // The gate fills the lower 80% of the wall between eave and ground.
    const double left = m.x - m.wide / 2, top = m.y - m.high, gable = m.high * 0.34, eave = top + gable,
                 gate = m.wide * 0.46, lintel = m.y - (m.y - eave) * 0.8;
    m.block(left, eave, m.wide, m.y - eave, wall);
    for (double y = eave + 9; y < m.y - 3; y += 9) m.c.rect(left + 2, y, m.wide - 4, 1).fill(darker(wall, 0.3));
    m.shape({left - 9, eave + 3, m.x, top, left + m.wide + 9, eave + 3}, roof, top, eave);
    m.shape({left + m.wide * 0.13, eave, m.x, top + gable * 0.3, left + m.wide * 0.87, eave}, wall, top, eave);
    m.c.rect(m.x - gate / 2, lintel, gate, m.y - lintel).fillDownKeep(hex(0x2a1a14), hex(0x5a3a26), lintel, m.y);
    m.c.stroke(glaze, m.edge);
    // Three jars, 1.06 apart and 0.84 wide, need 2.96 of these units, so they fit in a gate of
    // 3.4.
    const double jar = gate / 3.4;
    for (int i = 0; i < 3; ++i) {
        const double x = m.x + (i - 1) * jar * 1.06;
        m.c.ellipse(x, m.y - jar * 0.66, jar * 0.42, jar * 0.62).fillKeep(i == 1 ? hex(0xd07a3c) : hex(0xb8612f));
        m.c.stroke(glaze, 1.2);
        m.c.rect(x - jar * 0.24, m.y - jar * 1.4, jar * 0.48, 3).fill(hex(0xe79a5c));
    }
    for (int side : {-1, 1}) {  // the open leaves
        // A leaf hangs on each side of the gate and opens outward by 30% of its width. Its outer
        // edge is lower than the hinge, as if it swung toward the viewer.
        const double hinge = m.x + side * gate / 2, out = hinge + side * gate * 0.3;
        m.shape({hinge, lintel, out, lintel + 5, out, m.y + 4, hinge, m.y}, wood, lintel, m.y);
        for (double t : {0.25, 0.72}) {
            const double y = std::lerp(lintel, m.y, t), band[] = {hinge, y, out, y + 4};
            m.c.polygon(band, false).stroke(glaze, 1.6);
        }
    }
    if (!layer.has("hoist")) return;
    // The order within this declaration counts: the rope starts at arm[3], the height of the arm's
    // end. That end lies 24% of the width beyond the right wall, so the picture needs room there.
    const double end = m.x + m.wide * 0.74, arm[] = {m.x, top + gable * 0.66, end, top + gable * 0.2},
                 rope[] = {end, arm[3], end, m.y - m.high * 0.3}, box = std::max(12.0, m.wide * 0.15);
    m.c.polygon(rope, false).stroke(glaze, 1.6);
    m.c.polygon(arm, false).stroke(glaze, 6.4);
    m.c.polygon(arm, false).stroke(hex(0xc98a52), 3.6);
    m.c.circle(end, arm[3], 3.4).fillKeep(gold);
    m.c.stroke(glaze, 1.4);
    // The box hangs from rope[3], the lower end of the rope.
    m.block(end - box / 2, rope[3], box, box * 0.8, hex(0xb07a46));
}

// A long house of soldiers, its wall hung with shields: "quarters wide=0.5 high=0.4 shields=4".
void quarters(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color wall = hex(0xe6cfa4), roof = layer.color(hex(0x8f2f1e));
    const int shields = int(layer.number("shields", 4));
    m.shadow();
    const double left = m.x - m.wide / 2, top = m.y - m.high, eave = top + m.high * 0.36, door = m.wide * 0.16;
    m.block(left, eave, m.wide, m.y - eave, wall);
    m.block(left - 2, m.y - m.high * 0.1, m.wide + 4, m.high * 0.1, hex(0xb3a58e));
    m.shape({left - 8, eave + 4, left + m.wide * 0.08, top, left + m.wide * 0.92, top, left + m.wide + 8, eave + 4},
            roof, top, eave);
    for (double t = 0.12; t < 0.9; t += 0.08) {
        // The lines lean like the ends of the roof: closer together at the ridge, spread over the
        // full width at the eave.
        const double tile[] = {left + m.wide * std::lerp(0.08, 0.92, t), top + 2, left + m.wide * t, eave + 2};
        m.c.polygon(tile, false).stroke(darker(roof, 0.4), 1.2);
    }
    m.block(m.x - door / 2, m.y - m.high * 0.46, door, m.high * 0.46, hex(0x3a2418));
    // The second limit is 30% of the space for one shield, so many shields become smaller rather
    // than touch.
    const double radius = std::min(m.high * 0.15, m.wide / shields * 0.3);
    for (int i = 0; i < shields; ++i) {
        // Squeezes each half of the row toward its wall and leaves the middle 16% for the door,
        // which is that wide. Four shields stand at 10.5%, 31.5%, 68.5% and 89.5% of the width.
        const double t = (i + 0.5) / shields, x = left + m.wide * (t < 0.5 ? t * 0.84 : 1 - (1 - t) * 0.84),
                     y = (eave + m.y) / 2 + 1;
        constexpr Color fields[] = {hex(0xb5301f), hex(0x2b4a57), hex(0xe2b04a), hex(0x1e1512)};
        m.c.circle(x, y, radius).fillKeep(fields[i % 4]);
        m.c.strokeKeep(glaze, 4.4);
        m.c.stroke(hex(0xf0cf6a), 1.8);
        m.c.circle(x, y, radius * 0.3).fill(i % 4 == 2 ? glaze : hex(0xf2e3c6));
    }
}

// Spears that lean in a rack.
void spearRack(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const double left = m.x - m.wide / 2, top = m.y - m.high;
    auto beam = [&](double ax, double ay, double bx, double by, double thick, Color color) {
        const double line[] = {ax, ay, bx, by};
        m.c.polygon(line, false).stroke(glaze, thick + 2.4);
        m.c.polygon(line, false).stroke(color, thick);
    };
    // Posts first, then the spears, and the crossbar last, so that the spears seem to stand behind
    // it.
    for (double x : {left, left + m.wide}) beam(x, m.y, x, m.y - m.high * 0.56, 3, hex(0x8a5a33));
    for (int i = 0; i < 5; ++i) {
        // Foot and tip lie 6% of the height to the left and right of the spear's place, so all
        // lean alike.
        const double x = left + m.wide * (i + 0.5) / 5, tip = x + m.high * 0.06;
        beam(x - m.high * 0.06, m.y, tip, top + 9, 1.8, hex(0xc98a52));
        // The blade reaches 5 below the end of the shaft and hides it.
        const double blade[] = {tip + 1, top, tip + 4, top + 8, tip, top + 14, tip - 3.6, top + 7};
        m.c.polygon(blade).fillKeep(hex(0xe6e8e8));
        m.c.stroke(glaze, 1.5);
    }
    beam(left - 3, m.y - m.high * 0.46, left + m.wide + 3, m.y - m.high * 0.46, 3, hex(0x8a5a33));
}

// A round temple on a rock that is split.
void tholos(Painter& p, const Layer& layer) {
    Mason m(p, layer);
    const Color marble = hex(0xf2e7d2), rock = hex(0x8d8276), roof = layer.color(hex(0x655a96));
    // flat is how high a circle looks compared with its width when seen from slightly above.
    // Floor, columns, beam and ribs use it, so they seem to lie in the same view.
    const double half = m.wide / 2, flat = 0.2, top = m.y - m.high, floor = m.y - m.high * 0.3,
                 beam = top + m.high * 0.3, cleft = m.wide * 0.13;
    m.shadow(0.66);
    m.shape(
        {m.x - half * 1.24, m.y, m.x - half * 1.12, floor + 8, m.x - half * 0.6, floor - 1, m.x + half * 0.7, floor - 1,
         m.x + half * 1.16, floor + 6, m.x + half * 1.26, m.y, m.x + half * 0.6, m.y + 7, m.x - half * 0.7, m.y + 6},
        rock, floor, m.y + 7);
    // Two round steps, the upper one a little smaller and 4 higher, so the rim of the lower one
    // shows.
    for (int i = 0; i < 2; ++i) {
        m.c.ellipse(m.x, floor - i * 4, half * (1.06 - i * 0.07), half * flat).fillKeep(darker(marble, i ? 0 : 0.12));
        m.c.stroke(glaze, 1.8);
    }
    m.c.rect(m.x - half * 0.5, beam, half, floor - beam - 4).fillDown(hex(0x4a3a5a), hex(0x2a1a24), beam, floor);
    for (int i = 0; i < 7; ++i) {  // the columns stand in a ring
        // Sine gives the place from side to side, cosine the nearness: columns toward the middle
        // stand lower in the picture and are thicker. From the second column from the middle
        // outward this falls to about 0.1 of half the width at the ends.
        const double turn = (i - 3) * 0.46, x = m.x + half * 0.88 * std::sin(turn),
                     foot = floor - 4 + half * flat * 0.8 * std::cos(turn),
                     thick = half * (0.09 + 0.05 * std::cos(turn));
        if (i == 3) continue;  // the way in
        m.block(x - thick, beam - 2, thick * 2, foot - beam + 2, marble);
    }
    // Laid over the tops of the columns, so they seem to carry it.
    m.c.ellipse(m.x, beam, half * 1.02, half * flat)
        .fillDownKeep(lighter(marble, 0.2), darker(marble, 0.14), beam - 8, beam + 8);
    m.c.stroke(glaze, m.edge);
    // Two curves rise to the peak and fall to the other eave; the third runs back below the beam's
    // height, so the front rim of the roof bulges like the ring under it.
    const std::string dome = "M" + std::to_string(m.x - half * 1.1) + "," + std::to_string(beam - 2) + " Q" +
                             std::to_string(m.x - half * 0.3) + "," + std::to_string(top + 3) + " " +
                             std::to_string(m.x) + "," + std::to_string(top) + " Q" + std::to_string(m.x + half * 0.3) +
                             "," + std::to_string(top + 3) + " " + std::to_string(m.x + half * 1.1) + "," +
                             std::to_string(beam - 2) + " Q" + std::to_string(m.x) + "," +
                             std::to_string(beam + half * flat * 1.5) + " " + std::to_string(m.x - half * 1.1) + "," +
                             std::to_string(beam - 2) + "Z";
    m.c.svg(dome.c_str()).fillDownKeep(lighter(roof, 0.24), darker(roof, 0.24), top, beam);
    m.c.stroke(glaze, m.edge);
    for (double t : {-0.62, -0.3, 0.0, 0.3, 0.62}) {
        // A rib ends lower the nearer it is to the middle, which follows that rim: the drop is
        // full at 0 and 62% of it at 0.62.
        const double rib[] = {m.x, top + 3, m.x + half * t * 1.1, beam + half * flat * 0.64 * (1 - t * t)};
        m.c.polygon(rib, false).stroke(darker(roof, 0.45), 1.2);
    }
    palmette(m.c, m.x, top + 2, 9, gold);
    // Painted last, because the split must cut through rock that has already been drawn.
    m.shape({m.x - cleft, m.y + 7, m.x - cleft * 0.7, floor + 12, m.x - cleft * 0.2, floor + 16, m.x + cleft * 0.2,
             floor + 8, m.x + cleft * 0.5, floor + 15, m.x + cleft * 1.1, m.y + 7},
            hex(0x2a1420), floor, m.y);
}

// The text is the name under which a shape is offered, and it may differ from the function's:
// "watch" is tower, "rack" is spearRack. Renaming a function is harmless, but a changed text
// changes what can be asked for.
constexpr NamedShape all[] = {{"hall", hall},         {"dwelling", dwelling},
                              {"watch", tower},       {"footing", footing},
                              {"pegs", pegs},         {"field", field},
                              {"worksite", worksite}, {"plinth", plinth},
                              {"stall", stall},       {"granary", granary},
                              {"quarters", quarters}, {"rack", spearRack},
                              {"tholos", tholos},     {"amphitheatre", amphitheatre},
                              {"crane-wood", crane},  {"pier", pier},
                              {"quarry", quarry},     {"pool", pool},
                              {"mill", mill},         {"globe-stars", armillary}};

}  // namespace

std::span<const NamedShape> buildingShapes() { return all; }

}  // namespace korvadia::art
