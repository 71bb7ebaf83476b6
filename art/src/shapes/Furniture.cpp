// Shelves, sherds and ropes: the furniture of the larger screens.
#include <cmath>

#include "../Panels.h"
#include "Drawing.h"

namespace korvadia::art {

namespace {

// A glazed board with hollows of clay: "shelf count=4 rows=2". What code lays into them wants "cell=", "gap=" and
// "rim=".
void shelf(Painter& p, const Layer& layer) {
    // Both counts are divisors below, so neither may be 0.
    const int count = int(layer.number("count", 4)), rows = int(layer.number("rows", 1));
    const double top = layer.number("top", 0) * p.height, w = p.width, h = p.height - top;
    Canvas& board = p.canvas;
    outline(board, {2, top + 2, w - 4, h - 6, 6}).fill(glaze);
    // Without "cell=", a hollow takes the largest square that fits both ways. For a board of 400
    // by 200 with four in two rows that is min(360 / 4, 166 / 2) = 83, which leaves gaps of 13.6
    // across and 8.7 down. The row is centred through left, so a given "gap=" keeps it in the
    // middle.
    const double cell = layer.number("cell", std::min((w - 40) / count, (h - 34) / rows)),
                 gapX = layer.number("gap", (w - cell * count) / (count + 1)),
                 gapY = layer.number("rim", (h - 8 - cell * rows) / (rows + 1)),
                 left = (w - cell * count - gapX * (count - 1)) / 2, line = std::min(6.0, gapY / 2);
    outline(board, {line, top + line, w - 2 * line, h - 2 - 2 * line, 4}).stroke(layer.color(gold), 1.6);
    for (int row = 0; row < rows; ++row)
        for (int i = 0; i < count; ++i) {
            const double x = left + i * (cell + gapX), y = top + gapY + row * (cell + gapY);
            outline(board, {x + 3, y + 3, cell - 6, cell - 6, 4}).fill(clayBright);
            outline(board, {x + 6, y + 6, cell - 12, cell - 12, 2}).stroke(glaze, 1.4);
        }
    p.look = Look{};
}

// The five sherds of a painted bowl: "shard piece=2" is one of them, "shard held=3" the bowl as far as it is found.
void shard(Painter& p, const Layer& layer) {
    // Neighbours repeat each other's corner points exactly, so the five join without a seam. The
    // outer corners lie beyond the bowl's circle, which trims them.
    static constexpr struct {
        const char* outline;
        Point middle;
    } sherds[] = {{"M47,53 L38,30 L40,-5 H105 V18 L66,42Z", {68, 20}},
                  {"M47,53 L66,42 L105,18 V92 H98 L64,66Z", {78, 54}},
                  {"M47,53 L64,66 L98,92 V108 H34 L42,72Z", {62, 82}},
                  {"M47,53 L42,72 L34,108 H-6 V50 L24,58Z", {24, 76}},
                  {"M47,53 L24,58 L-6,50 V-5 H40 L38,30Z", {22, 30}}};
    // A piece counts from 0, so "piece=2" is the third entry; -1 draws all five. The first "held"
    // entries are painted, the rest shown as lost.
    const int only = int(layer.number("piece", -1)), held = int(layer.number("held", 5));
    Drawing d(p, layer);
    if (only >= 0) {
        d.move({50, 50}, 1.55);
        // Comes after the scaling, so the sherd's own middle lands on 50,50.
        d.move(sherds[only].middle * -1, 1);
    }
    d.c.circle(50, 50, 49);
    cairo_clip(d.c.cairo());
    for (int i = 0; i < 5; ++i) {
        if (only >= 0 && i != only) continue;
        // A cairo clip can only shrink. Without save and restore the second sherd would be cut to
        // its overlap with the first.
        cairo_save(d.c.cairo());
        d.c.svg(sherds[i].outline);
        cairo_clip(d.c.cairo());
        d.use(i < held ? "painted-bowl" : "lost-sherd", {}, 1, 0, layer.color(bone));
        // The clip used up the path, so it is laid again. The clip also hides the outer half of
        // the stroke, leaving 2.5 inside.
        d.c.svg(sherds[i].outline).stroke(glaze, 5);
        cairo_restore(d.c.cairo());
    }
}

// Ropes between the corners.
void ropes(Painter& p, const Layer& layer) {
    const double w = p.width, h = p.height, thick = layer.size(0.08) * p.shorter();
    for (int way = 0; way < 2; ++way) {
        const Point from{0, way ? h : 0}, to{w, way ? 0 : h}, along = to - from;
        cairo_save(p.canvas.cairo());
        cairo_translate(p.canvas.cairo(), from.x, from.y);
        // From here x runs along the rope and y across it, for either diagonal.
        cairo_rotate(p.canvas.cairo(), along.degrees() * M_PI / 180);
        p.canvas.rect(0, -thick * 0.7, along.length(), thick * 1.4).fill(glaze);
        // Strands are 0.62 thick wide and start 0.9 apart, so 0.28 of dark rope shows between
        // them.
        for (double x = 0; x < along.length(); x += thick * 0.9) {
            const double strand[] = {x,
                                     thick * 0.5,
                                     x + thick * 0.62,
                                     thick * 0.5,
                                     x + thick * 1.2,
                                     -thick * 0.5,
                                     x + thick * 0.58,
                                     -thick * 0.5};
            p.canvas.polygon(strand).fill(layer.color(bone));
        }
        cairo_restore(p.canvas.cairo());
    }
    p.look = Look{.size = 0.5};
}

constexpr NamedShape all[] = {{"shelf", shelf}, {"shard", shard}, {"ropes", ropes}};

}  // namespace

std::span<const NamedShape> furnitureShapes() { return all; }

}  // namespace korvadia::art
