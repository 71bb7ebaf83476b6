// The wall around the town.
#include <algorithm>
#include <cmath>
#include <vector>

#include "Drawing.h"

namespace korvadia::art {

namespace {

// The course of the town wall in the picture of 1263 x 540, four sections from the left.
const std::vector<Point> wallCourse = {{-20, 150}, {150, 168}, {318, 176},  {352, 232},  {470, 316}, {632, 402},
                                       {760, 392}, {905, 444}, {1002, 533}, {1112, 533}, {1240, 424}};

// "rampart stage=2 part=1": earth bank, palisade, stone wall, high wall with towers.
void rampart(Painter& p, const Layer& layer) {
    const int stage = int(layer.number("stage", 0)), part = int(layer.number("part", 1));
    const bool building = layer.has("work");
    Canvas& c = p.canvas;
    const double high = stage == 0 ? 14 : stage == 1 ? 34 : stage == 2 ? 46 : 60;
    const Color stone = stage == 3 ? hex(0xe0d0b2) : hex(0xc9b491);
    std::vector<Point> posts;
    for (std::size_t i = 1; i < wallCourse.size(); ++i) {
        const Point a = wallCourse[i - 1], b = wallCourse[i];
        const int count = std::max(1, int(std::hypot(b.x - a.x, b.y - a.y) / (stage == 1 ? 9 : 21)));
        for (int k = 0; k < count; ++k)
            posts.push_back({std::lerp(a.x, b.x, double(k) / count), std::lerp(a.y, b.y, double(k) / count)});
    }
    posts.push_back(wallCourse.back());
    // The sections meet beside the towers, between two posts: nothing is cut in two.
    auto cut = [&](int after) {
        constexpr double near[] = {0, 288, 602, 947};
        if (after % 4 == 0) return after ? p.width : 0;
        const auto next = std::ranges::find_if(posts, [&](const Point& q) { return q.x > near[after]; });
        return std::round((next->x + (next - 1)->x) / 2 * c.pixelWidth() / p.width) * p.width / c.pixelWidth();
    };
    cairo_rectangle(c.cairo(), cut(part - 1), 0, cut(part) - cut(part - 1), p.height);
    cairo_clip(c.cairo());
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
        c.stroke(glaze, 2);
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
            c.stroke(glaze, 1.6);
        }
        strip(high * 0.5, high * 0.5 + 4);
        c.fillKeep(hex(0x8a5a33));
        c.stroke(glaze, 1);
    } else {
        const double built = building ? high * 0.5 : high;
        strip(-4, built);
        c.fillDownKeep(lighter(stone, 0.1), darker(stone, 0.3), 120, 520);
        c.stroke(glaze, 2.2);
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
                c.stroke(glaze, 1.6);
            }
        if (building) {
            for (std::size_t i = 0; i < posts.size(); i += 3) {
                c.rect(posts[i].x, posts[i].y - high - 14, 3.4, high + 16).fillKeep(hex(0xc98a52));
                c.stroke(glaze, 1.2);
            }
            strip(high * 0.84, high * 0.84 + 4);
            c.fillKeep(hex(0xc98a52));
            c.stroke(glaze, 1.2);
        }
    }
    if (stage != 3 && !(stage == 2 && !building)) return;
    for (std::size_t i = 2; i < wallCourse.size(); i += stage == 3 ? 1 : 3) {  // towers where the wall turns
        const Point& q = wallCourse[i];
        const double tall = (building ? 0.62 : 1) * (high + (stage == 3 ? 20 : 32)), half = stage == 3 ? 21 : 17;
        c.rect(q.x - half, q.y - tall, half * 2, tall + 6)
            .fillDownKeep(lighter(stone, 0.2), darker(stone, 0.3), q.y - tall, q.y);
        c.stroke(glaze, 2.2);
        for (double y = q.y - 10; y > q.y - tall + 10; y -= 11)
            c.rect(q.x - half + 2, y, half * 2 - 4, 1.1).fill(darker(stone, 0.42));
        if (building) continue;
        const double top = q.y - tall;
        if (stage == 2) {  // an open platform behind battlements
            for (int k = 0; k < 3; ++k) {
                c.rect(q.x - half + k * (half - 4.5), top - 8, 9, 9)
                    .fillDownKeep(lighter(stone, 0.2), stone, top - 8, top);
                c.stroke(glaze, 1.6);
            }
            c.rect(q.x - 3, top + 12, 6, 13).fill(glaze);
            continue;
        }
        towerRoom(c, q.x, top, half, 32, stone);
    }
}

constexpr NamedShape all[] = {{"rampart", rampart}};

}  // namespace

void towerRoom(Canvas& c, double x, double y, double half, double high, Color stone) {
    const double eave = y - high * 0.66, top = y - high, edge = std::min(2.2, half * 0.14), slit = half * 0.48;
    c.rect(x - half * 1.14, y - high * 0.07, half * 2.28, high * 0.15).fillKeep(lighter(stone, 0.3));
    c.stroke(glaze, edge);
    c.rect(x - half, eave, half * 2, y - high * 0.04 - eave)
        .fillDownKeep(lighter(stone, 0.24), darker(stone, 0.1), eave, y);
    c.stroke(glaze, edge);
    for (double left : {x - half * 0.76, x + half * 0.76 - slit}) {
        c.rect(left, y - high * 0.53, slit, high * 0.31).fillKeep(glaze);
        c.stroke(hex(0x8f2f1e), edge * 0.8);
    }
    const double roof[] = {x - half * 1.24, eave, x - half * 0.72, top, x + half * 0.72, top, x + half * 1.24, eave};
    c.polygon(roof).fillDownKeep(hex(0xc9633a), hex(0x9a4426), top, eave);
    c.stroke(glaze, edge);
    for (double t = -0.75; t < 0.8; t += 0.25) {
        const double tile[] = {x + t * half * 0.72, top + 1, x + t * half * 1.24, eave - 1};
        c.polygon(tile, false).stroke(hex(0x6f2a18), edge * 0.45);
    }
}

std::span<const NamedShape> rampartShapes() { return all; }

}  // namespace korvadia::art
