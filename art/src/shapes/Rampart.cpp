// The wall around the town.
#include "Drawing.h"
#include "src/client/models/buildings/TownWall.h"

namespace korvadia::art {

namespace {

using town_wall::COURSE;

// Ascending, because band() walks from one gate to the next. The first gap runs from 68 to 108.
constexpr double gates[] = {88, 598, 1030}, gateHalf = 20;  // where the roads pass
// Part n lies between entries n - 1 and n, measured from the picture's left edge.
constexpr double joints[] = {0, 270, 680, 960, 1263};       // of the four pictures, clear of towers and gates

// Interpolates between the two corners around x, which must be sorted by x. Past the last corner
// the search falls back on that corner, so the last stretch is extended.
double footAt(double x) {
    const auto next =
        std::ranges::find_if(COURSE + 1, std::end(COURSE) - 1, [&](auto& corner) { return corner.x >= x; });
    return std::lerp(next[-1].y, next->y, (x - next[-1].x) / (next->x - next[-1].x));
}

// Places at even steps along the wall, outside the gates.
std::vector<Point> postsEvery(double step) {
    std::vector<Point> posts;
    // Dividing by the slope's length keeps the spacing even along the ground: at slope 0.75 a step
    // of 30 advances x by 24.
    for (double x = COURSE[0].x; x < std::end(COURSE)[-1].x; x += step / std::hypot(1, footAt(x + 1) - footAt(x)))
        if (std::ranges::none_of(gates, [&](double gate) { return std::abs(x - gate) < gateHalf; }))
            posts.push_back({x, footAt(x)});
    return posts;
}

// The wall's face between two heights above its foot, from gate to gate.
Canvas& band(Canvas& c, double low, double high) {
    // Three gates make four stretches, each a closed outline. They are only added to the path; the
    // caller fills them.
    for (std::size_t i = 0; i <= std::size(gates); ++i) {
        const double from = i ? gates[i - 1] + gateHalf : COURSE[0].x,
                     to = i < std::size(gates) ? gates[i] - gateHalf : std::end(COURSE)[-1].x;
        cairo_new_sub_path(c.cairo());
        for (double x = from; x <= to; x += 2) cairo_line_to(c.cairo(), x, footAt(x) - low);
        for (double x = to; x >= from; x -= 2) cairo_line_to(c.cairo(), x, footAt(x) - high);
        cairo_close_path(c.cairo());
    }
    return c;
}

void palisade(Drawing& d) {
    // Sizes 1, 1.07 and 1.14 depend on position alone, so they agree in neighbouring pictures.
    for (const Point& post : postsEvery(8)) d.use("stake", post, 1 + 0.07 * (int(post.x) % 3));
    band(d.c, 11, 13).fill(clayBright);
}

void masonry(Drawing& d, double high, Color top) {
    // Battlements reach 6 below the wall's top, where the face painted next hides their feet.
    for (const Point& post : postsEvery(17)) d.c.rect(post.x - 4.5, post.y - high - 7, 9, 13).fill(top);
    band(d.c, 0, high).fillKeep(bone);
    d.c.stroke(glaze, 1.6);
    band(d.c, high - 4, high).fill(top);
    // A height of 40 gives 3 courses of 12 under the coping of 4.
    const int courses = int(high / 12);
    const double course = (high - 4) / courses;
    for (int i = 1; i < courses; ++i) band(d.c, i * course, i * course + 0.9).fill(clay);
    int count = 0;
    for (const Point& post : postsEvery(15))
        for (int i = count++ % 2; i < courses; i += 2)
            d.c.rect(post.x, post.y - (i + 1) * course, 0.9, course - 1).fill(clay);
}

// "rampart stage=2 part=1": boundary stones, palisade, stone wall, high wall with roofed towers; "work" with scaffolds.
void rampart(Painter& p, const Layer& layer) {
    const int stage = int(layer.number("stage", 0)), part = int(layer.number("part", 1));
    const auto joint = [&](int i) {
        // Rounds to whole pixels so that neighbouring pictures meet without a seam: 270 on 500
        // pixels for 400 units becomes 338 pixels, or 270.4.
        return std::round(joints[i] * p.canvas.pixelWidth() / p.width) * p.width / p.canvas.pixelWidth();
    };
    p.canvas.rect(joint(part - 1), 0, joint(part) - joint(part - 1), p.height);
    // The whole wall is drawn each time and cut to one part, so its patterns run on across the
    // joints.
    cairo_clip(p.canvas.cairo());
    Drawing d(p, layer, Drawing::whole);
    d.move({-town_wall::LEFT, -town_wall::TOP}, 1);
    if (stage == 0) {
        for (const Point& post : postsEvery(30)) d.use("boundary-stone", post);
        return;
    }
    band(d.c, -6, 1).fill(glaze.with_alpha(0.24));
    const double size = stage == 3 ? 1 : 0.78;
    if (stage == 1)
        palisade(d);
    else
        masonry(d, town_wall::HEIGHT * size, stage == 3 ? wine : glaze);
    // Gates shrink half as much as the wall: 0.89 where it has 0.78.
    for (double x : gates)
        d.use(stage == 1 ? "timber-gate" : "stone-gate", {x, footAt(x) + 2}, stage == 1 ? 1 : size * 0.5 + 0.5);
    for (const auto& corner : COURSE) {
        // Compares addresses, so the loop variable must remain a reference.
        const bool isEnd = &corner == COURSE || &corner == std::end(COURSE) - 1;
        if (corner.hasTower && (isEnd || stage > 1))
            d.use(stage == 1 ? "timber-tower" : stage == 2 ? "wall-tower" : "roofed-tower", {corner.x, corner.y + 5});
    }
    constexpr double worksites[] = {200, 520, 810, 1110};
    // The index is used even without "work", so part must be 1 to 4.
    if (const double x = worksites[part - 1]; layer.has("work")) d.use("scaffolding", {x, footAt(x) + 6}, 0.62);
}

constexpr NamedShape all[] = {{"rampart", rampart}};

}  // namespace

std::span<const NamedShape> rampartShapes() { return all; }

}  // namespace korvadia::art
