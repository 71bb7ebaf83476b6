// Niches, gates, shelves, wheels and doors: the furniture of the larger screens.
#include <cmath>

#include "../Ornaments.h"
#include "../Panels.h"

namespace korvadia::art {

namespace {

// Adds the outline of a doorway with a half circle of radius w / 2 on top, without painting it.
// The height should be at least w / 2, or the sides would run upwards.
void arch(Canvas& c, double x, double y, double w, double h) {
    cairo_t* k = c.cairo();
    cairo_move_to(k, x, y + h);
    cairo_line_to(k, x, y + w / 2);
    // cairo raises the end angle until it passes the start, so pi to 0 becomes pi to 2 pi, which
    // is the way over the top.
    cairo_arc(k, x + w / 2, y + w / 2, w / 2, M_PI, 0);
    cairo_line_to(k, x + w, y + h);
    cairo_close_path(k);
}

void blocks(Canvas& c, double w, double h, Color stone, double size) {
    // Rows are half as high as a block is wide, and odd ones move by half a block. Counting from
    // -1 fills the half block this would leave open on the left. The shade follows from the place
    // and not from chance: i = 3 in row 1 gives 26 % 4 = 2 and a tone of 0.12, so a wall looks the
    // same each time.
    for (int row = 0; row * size * 0.5 < h; ++row)
        for (int i = -1; i * size < w; ++i) {
            const double x = i * size + row % 2 * size / 2, y = row * size * 0.5, tone = 0.06 * ((i * 7 + row * 5) % 4);
            c.roundRect(x + 1, y + 1, size - 2, size * 0.5 - 2, 3)
                .fillDown(lighter(stone, 0.16), darker(stone, 0.08 + tone), y, y + size * 0.5);
        }
}

// A wall with an arched recess: "niche stone", "flat" for a wide one without the arch.
void niche(Painter& p, const Layer& layer) {
    const Color stone = layer.color(hex(0xb3a58e));
    const double w = p.width, h = p.height, edge = layer.size(0.13) * std::min(w, h);
    Canvas wall = p.canvas.empty();
    wall.roundRect(2, 2, w - 4, h - 4, 8).fill(darker(stone, 0.6));
    Canvas face = p.canvas.empty();
    face.roundRect(3.5, 3.5, w - 7, h - 7, 7);
    // Keeps the blocks and their grain inside the rounded wall; the dark shape below shows as a
    // rim of 1.5.
    cairo_clip(face.cairo());
    blocks(face, w, h, stone, layer.number("block", 46));
    face.grain(darker(stone, 0.7), 0.4, 0.5, 1.5);
    wall.paint(face);
    // Adds the recess to the path, smaller by "by" on its sides. "round" goes before "flat", and a
    // picture more than 1.2 times as wide as high is flat without being asked. In the arch "by"
    // cancels out at the foot: with w = 300, h = 400 and edge = 39 it stands at 384.4 for both
    // calls, so the bevel shows at the sides and the top only.
    auto recess = [&](double by) {
        if (layer.has("round"))
            wall.circle(w / 2, h / 2, std::min(w, h) / 2 - edge - by);
        else if (layer.has("flat") || w > h * 1.2)
            wall.roundRect(edge + by, edge + by, w - 2 * (edge + by), h - 2 * (edge + by), 16);
        else
            arch(wall, edge + by, edge + by, w - 2 * (edge + by), h - edge * 1.4 - by);
    };
    // The recess drawn 5 larger comes first, and the true one covers its middle; what is left is a
    // bevel, light above and dark below.
    recess(-5);
    wall.fillDown(lighter(stone, 0.4), darker(stone, 0.4), 0, h);
    recess(0);
    wall.fillDownKeep(darker(layer.color("in", sea), 0.62), darker(layer.color("in", sea), 0.1), edge, h);
    wall.stroke(glaze, 2.5);
    if (layer.has("snow"))
        for (int i = 0; i < 13; ++i) {
            // Thirteen mounds at twelfths of the width put the first and last on the very edges,
            // so the snow reaches both corners.
            const double x = w * i / 12;
            wall.ellipse(x, 8 + 5 * (i % 3), w * 0.06, 13 + 3 * (i % 2)).fillDown(white, hex(0xcfe0ea), 0, 26);
        }
    if (layer.has("vines"))
        for (int i = 0; i < 14; ++i) {
            // Lengths go round through 0.05, 0.095, 0.14 and 0.185 of the height, and the angles
            // through 76, 90 and 104 degrees, which keeps the vines from looking like a comb.
            const double x = w * (i + 0.3) / 14, long_ = h * (0.05 + 0.045 * ((i * 5) % 4));
            laurelBranch(wall, x, 4, long_, 90 + 14 * (i % 3 - 1), 8, i % 2 ? hex(0x6f8f3c) : hex(0x557a34));
        }
    p.canvas.paintWithShadow(wall, {2, 3, 0.5});
    p.look = Look{};
}

// Hanging cloth in folds.
void drape(Painter& p, const Layer& layer) {
    const Color cloth = layer.color(wine);
    const double w = p.width, h = p.height;
    // The fraction is cut off. Below one fold the loop does not run, so nothing is divided by zero
    // and only the rail is drawn.
    const int folds = int(layer.number("folds", 7));
    Canvas k = p.canvas.empty();
    for (int i = 0; i < folds; ++i) {
        const double x = w * i / folds, wide = w / folds;
        cairo_pattern_t* fold = cairo_pattern_create_linear(x, 0, x + wide, 0);
        // Dark at both sides and lightest at 0.35, so neighbouring folds meet in shadow.
        for (auto [at, tone] :
             {std::pair{0.0, darker(cloth, 0.5)}, {0.35, lighter(cloth, 0.2)}, {1.0, darker(cloth, 0.42)}})
            cairo_pattern_add_color_stop_rgb(fold, at, tone.r, tone.g, tone.b);
        // Each fold is 0.7 wider than its share, so no hairline shows between it and the next,
        // which is painted over the surplus.
        k.rect(x, 6, wide + 0.7, h - 16);
        k.ellipse(x + wide / 2, h - 10, wide / 2, 7);
        cairo_set_source(k.cairo(), fold);
        cairo_fill(k.cairo());
        // The canvas holds its own reference to the pattern once it is set as source; without this
        // call each fold would leak one.
        cairo_pattern_destroy(fold);
        k.ellipse(x + wide / 2, h - 12, wide / 2, 6).stroke(gold, 2.5);
    }
    // The rail covers 2 to 14 and hides the upper edge of the cloth, which starts at 6.
    k.roundRect(0, 2, w, 12, 5).fillDownKeep(hex(0xd9a24a), hex(0x7a4a1c), 2, 14);
    k.stroke(glaze, 1.4);
    k.lightDown(0.05, -0.25);
    p.canvas.paintWithShadow(k, {2, 3, 0.5});
    p.look = Look{.ink = gold, .size = 0.5};
}

// The round gate of the underworld: "portal purple", "open" with light in it, "broken", "turn" for the whirl.
void portal(Painter& p, const Layer& layer) {
    const Color light = layer.color(hex(0x7d4672)), stone = hex(0x6d675f);
    const double w = p.width, h = p.height, x = w / 2, y = h * 0.5, r = std::min(w, h) * 0.46 * layer.size(1);
    const bool broken = layer.has("broken");
    Canvas g = p.canvas.empty();
    if (!broken) {
        g.circle(x, y, r * 0.72)
            .fillRound(layer.has("open") ? lighter(light, 0.6) : darker(light, 0.45), darker(light, 0.75), x, y,
                       r * 0.74);
        // In degrees. The seven arms are alike, so a turn of 360 / 7, about 51.4, brings back the
        // same picture, and a repeating whirl needs no more than that.
        const double turn = layer.number("turn", 0) * M_PI / 180;
        for (int i = 0; i < 7; ++i) {
            const double a = turn + i * 2 * M_PI / 7;
            cairo_new_path(g.cairo());
            for (int k = 0; k <= 20; ++k) {
                // An arm winds 2.4 radians from 0.06 r out to 0.68 r. With half its stroke it ends
                // near 0.70 r, inside the ring, which begins at 0.72 r.
                const double t = k / 20.0, q = r * (0.06 + 0.62 * t), b = a + t * 2.4;
                cairo_line_to(g.cairo(), x + q * std::cos(b), y + q * std::sin(b));
            }
            g.stroke(lighter(light, layer.has("open") ? 0.75 : 0.3).with_alpha(0.6), r * 0.045);
        }
    }
    const int blocksCount = 14;
    for (int i = 0; i < blocksCount; ++i) {
        // Blocks 1, 6, 10, 11 and 12 are left out, so a wide gap of three opens beside two single
        // ones, and nine remain. Those sink by 0, 0.04 r or 0.08 r as if they had slipped.
        if (broken && (i % 5 == 1 || i == 10 || i == 12)) continue;
        const double a = i * 2 * M_PI / blocksCount - M_PI / 2, b = a + 2 * M_PI / blocksCount - 0.03,
                     shift = broken ? r * 0.04 * (i % 3) : 0;
        cairo_new_path(g.cairo());
        cairo_arc(g.cairo(), x, y + shift, r, a, b);
        // The inner arc runs backwards from b to a, so the path closes into a piece of the ring.
        // The 0.03 radians taken off b leave the joint to the next block.
        cairo_arc_negative(g.cairo(), x, y + shift, r * 0.72, b, a);
        cairo_close_path(g.cairo());
        // The centre of the light lies to the upper left of the gate for every block, so the ring
        // is lit as one body.
        g.fillRoundKeep(lighter(stone, 0.3 - 0.08 * (i % 3)), darker(stone, 0.45), x - r * 0.4, y - r * 0.5, r * 1.8);
        g.stroke(glaze, 2.5);
    }
    if (layer.has("hollows"))
        for (int i = 0; i < 6; ++i) {
            // The centres lie at 0.86 r, midway between the inner edge at 0.72 r and the outer at
            // 1, and the first is at the top. With a radius of 0.12 r a hollow keeps 0.02 r of
            // stone on either side.
            const double a = i * M_PI / 3 - M_PI / 2, u = x + r * 0.86 * std::cos(a), v = y + r * 0.86 * std::sin(a);
            g.circle(u, v, r * 0.12).fillDownKeep(black, darker(light, 0.2), v - r * 0.12, v + r * 0.14);
            g.stroke(gold, 2.5);
        }
    g.grain(glaze, 0.35, 0.6, 1.2);
    p.canvas.paintWithShadow(g, {3, 5, 0.5});
    p.look = Look{.size = 0.4};
}

// The wheel of fortune; a border between two fields points straight up.
void fortune(Painter& p, const Layer& layer) {
    const double s = layer.size(1) * p.shorter(), x = layer.number("x", 0.5) * p.width,
                 y = layer.number("y", 0.5) * p.height, r = s / 2 - 3;
    constexpr Color fields[] = {hex(0x8f2f1e), hex(0xe6cfa0), hex(0x35627a),
                                hex(0xe6cfa0), hex(0x5f7a3a), hex(0xe6cfa0)};
    Canvas& c = p.canvas;
    c.circle(x, y, r).fill(glaze);
    c.circle(x, y, r - s * 0.006).fillDown(lighter(gold, 0.45), darker(gold, 0.5), y - r, y + r);
    const double in = r * 0.89;
    for (int i = 0; i < 6; ++i) {
        // Angle -pi / 2 is straight up, and angles grow clockwise as y points down. Field 0 thus
        // covers the first 60 degrees to the right of the top; whatever turns the wheel to a field
        // has to count the same way.
        const double a = -M_PI / 2 + i * M_PI / 3;
        cairo_move_to(c.cairo(), x, y);
        cairo_arc(c.cairo(), x, y, in, a, a + M_PI / 3);
        cairo_close_path(c.cairo());
        c.fillRoundKeep(lighter(fields[i], 0.25), darker(fields[i], 0.25), x, y, in);
        c.stroke(glaze, s * 0.008);
    }
    for (int i = 0; i < 6; ++i) {
        // The spokes wait until all six fields are painted, or the next field would cover half of
        // the one before. The gold line, narrower by 0.01 s, leaves a dark rim on both sides.
        const double a = -M_PI / 2 + i * M_PI / 3, spoke[] = {x, y, x + in * std::cos(a), y + in * std::sin(a)};
        c.polygon(spoke, false).stroke(glaze, s * 0.026);
        c.polygon(spoke, false).stroke(gold, s * 0.016);
    }
    for (int i = 0; i < 24; ++i) {
        const double a = -M_PI / 2 + i * M_PI / 12;
        // Studs stand 15 degrees apart, so every fourth falls on a border between two fields and
        // is marked in wine.
        c.circle(x + r * 0.945 * std::cos(a), y + r * 0.945 * std::sin(a), s * 0.012).fillKeep(i % 4 ? bone : wine);
        c.stroke(glaze, s * 0.003);
    }
    // The hub hides the middle, where the six spokes run into one another.
    c.circle(x, y, s * 0.1).fillRoundKeep(lighter(gold, 0.5), darker(gold, 0.35), x - s * 0.03, y - s * 0.04, s * 0.13);
    c.stroke(glaze, s * 0.009);
    star(c, x, y, s * 0.065, 8, 0.45);
    c.fill(darker(gold, 0.6));
}

// A wooden shelf with hollows: "shelf count=4 rows=2".
void shelf(Painter& p, const Layer& layer) {
    const Color wood = layer.color(hex(0x9a6437));
    const int count = int(layer.number("count", 4)), rows = int(layer.number("rows", 1));
    // "top" leaves the upper part of the picture free; h is what remains below it, and every later
    // y has to add "top" again.
    const double top = layer.number("top", 0) * p.height, w = p.width, h = p.height - top;
    Canvas board = p.canvas.empty();
    raised(board, {2, top + 2, w - 4, h - 6, 12}, wood);
    board.grain(darker(wood, 0.7), 0.5, 0.4, 8);
    outline(board, {8, top + 8, w - 16, h - 18, 8}).stroke(gold.with_alpha(0.8), 1.6);
    // The smaller of the two fits keeps the hollows square, and what is left over is shared among
    // the gaps, outer ones included. With w = 440, h = 134, four in one row: cell 100, gapX 40 / 5
    // = 8 and gapY 26 / 2 = 13.
    const double cell = std::min((w - 40) / count, (h - 34) / rows), gapX = (w - cell * count) / (count + 1),
                 gapY = (h - 8 - cell * rows) / (rows + 1);
    for (int row = 0; row < rows; ++row)
        for (int i = 0; i < count; ++i) {
            const double x = gapX + i * (cell + gapX), y = top + gapY + row * (cell + gapY);
            recessed(board, {x + 3, y + 3, cell - 6, cell - 6, 12}, darker(wood, 0.45));
        }
    p.canvas.paintWithShadow(board, {2, 3, 0.5});
    p.look = Look{};
}

// A small door: "door", "open" to see behind it, "shutter" with slats.
void door(Painter& p, const Layer& layer) {
    const Color wood = layer.color(hex(0x8a5a33));
    const double w = p.width, h = p.height;
    Canvas d = p.canvas.empty();
    raised(d, {3, 3, w - 6, h - 8, 8}, hex(0xb3a58e));
    if (layer.has("open")) {
        recessed(d, {12, 11, w - 24, h - 24, 4}, hex(0x2a1a14));
        // The leaf is seen almost from its edge: a strip 9 wide at the right, higher on its outer
        // side, which makes it seem to swing towards the viewer.
        const double leaf[] = {w - 12, 11, w - 3, 3, w - 3, h - 4, w - 12, h - 13};
        d.polygon(leaf).fillKeep(wood);
        d.stroke(glaze, 1.5);
    } else {
        raised(d, {12, 11, w - 24, h - 24, 4}, wood);
        // The count is one more than the lines drawn, since the loop starts at 1: four upright
        // joints, or seven slats across for a shutter.
        const int planks = layer.has("shutter") ? 8 : 5;
        for (int i = 1; i < planks; ++i) {
            const double t = double(i) / planks;
            if (layer.has("shutter"))
                d.rect(16, 11 + (h - 24) * t, w - 32, 2).fill(darker(wood, 0.6));
            else
                d.rect(12 + (w - 24) * t, 13, 2, h - 28).fill(darker(wood, 0.6));
        }
        if (!layer.has("shutter"))
            for (double y : {0.28, 0.68})
                d.roundRect(14, h * y, w - 28, 7, 2).fillDown(hex(0x8d867c), hex(0x3d3833), h * y, h * y + 7);
        d.circle(w - 28, h * 0.5, 5).fillKeep(gold);
        d.stroke(glaze, 1.3);
    }
    d.grain(glaze, 0.25, 0.4, 1);
    if (layer.has("snow")) {
        // The snow is drawn in fixed units from 3 to 145 and does not follow w; it spans the frame
        // exactly when the door is 148 wide.
        d.svg(
             "M3,12 C14,0 24,10 36,4 C50,-2 62,8 76,4 C92,-2 104,8 118,3 C130,0 140,4 145,12 L145,16 C132,11 126,20 "
             "112,14 C98,10 92,20 76,14 C60,10 54,20 40,14 C28,10 18,22 3,16Z")
            .fillDown(white, hex(0xcfe0ea), 0, 20);
    }
    p.canvas.paintWithShadow(d, {1.5, 2, 0.5});
    p.look = Look{.size = 0.6, .y = 0.48};
}

// One of five pieces of a crystal or a disc: "shard piece=2 sky", "all" for the five together.
void shard(Painter& p, const Layer& layer) {
    const Color c = layer.color(hex(0x9cc6d2));
    static constexpr const char* pieces[] = {"M50,50 L22,8 L50,2 L78,10Z", "M50,50 L78,10 L98,40 L94,62Z",
                                             "M50,50 L94,62 L74,94 L54,98Z", "M50,50 L54,98 L20,90 L6,62Z",
                                             "M50,50 L6,62 L3,34 L22,8Z"};
    const double side = layer.size(1) * p.shorter(), x = layer.number("x", 0.5) * p.width,
                 y = layer.number("y", 0.5) * p.height;
    // "piece" counts from 0 and must be below 5, as it is used as an index; any negative number
    // draws all five. "held" tells how many pieces, from the first on, keep their colour; the
    // others turn grey and get no gleam.
    const int only = int(layer.number("piece", -1)), held = int(layer.number("held", 5));
    // a single piece is shown larger, in the middle
    static constexpr double middles[][2] = {{50, 20}, {82, 40}, {70, 78}, {30, 78}, {20, 38}};
    cairo_t* k = p.canvas.cairo();
    cairo_translate(k, x, y);
    if (only >= 0) {
        // cairo applies the last call first: the piece's middle goes to the origin, is scaled, and
        // then lands on (x, y). Dividing by 66 and not 104 makes a single piece about 1.6 times as
        // large.
        cairo_scale(k, side / 66, side / 66);
        cairo_translate(k, -middles[only][0], -middles[only][1]);
    } else {
        cairo_scale(k, side / 104, side / 104);
        cairo_translate(k, -50, -50);
    }
    for (int i = 0; i < 5; ++i) {
        if (only >= 0 && i != only) continue;
        const Color tone = i < held ? c : hex(0x5b534c);
        // All pieces share one gradient from 0 to 100, and each is a little darker below than the
        // one before, so the facets differ when joined.
        p.canvas.svg(pieces[i]).fillDownKeep(lighter(tone, i < held ? 0.6 : 0.1), darker(tone, 0.15 + 0.05 * i), 0,
                                             100);
        p.canvas.stroke(glaze, 3);
        if (i < held) {
            cairo_save(k);
            // Shrinks the piece to half about its own middle, so the pale facet stays inside the
            // outline. The restore keeps this from adding up over the pieces.
            cairo_translate(k, middles[i][0], middles[i][1]);
            cairo_scale(k, 0.5, 0.5);
            cairo_translate(k, -middles[i][0], -middles[i][1]);
            p.canvas.svg(pieces[i]).fill(white.with_alpha(0.35));
            cairo_restore(k);
        }
    }
}

// Iron chains between two corners.
void chains(Painter& p, const Layer& layer) {
    const Color iron = layer.color(hex(0x8d8a86));
    const double w = p.width, h = p.height, link = layer.size(0.13) * p.shorter();
    for (int way = 0; way < 2; ++way) {
        // The first chain falls from the upper left to the lower right, and the second, drawn over
        // it, rises from the lower left.
        const double x0 = link * 0.4, x1 = w - link * 0.4, y0 = way ? h - link : link, y1 = way ? link : h - link;
        const double length = std::hypot(x1 - x0, y1 - y0), turn = std::atan2(y1 - y0, x1 - x0);
        // Rounding down and then sharing the whole length puts a link on both ends. With link = 50
        // and a length of 400, 10.26 becomes 10, so eleven links stand 40 apart; each is over 50
        // long, so they overlap.
        const int count = int(length / (link * 0.78));
        for (int i = 0; i <= count; ++i) {
            cairo_save(p.canvas.cairo());
            cairo_translate(p.canvas.cairo(), x0 + (x1 - x0) * i / count, y0 + (y1 - y0) * i / count);
            cairo_rotate(p.canvas.cairo(), turn);
            // Odd links are seen from the edge as bars and even ones from the front as rings. A
            // ring's light stroke is narrower than the dark one on the same path, which outlines
            // it inside and out.
            if (i % 2) {
                p.canvas.roundRect(-link * 0.55, -link * 0.11, link * 1.1, link * 0.22, link * 0.1)
                    .fillKeep(darker(iron, 0.2));
                p.canvas.stroke(glaze, link * 0.07);
            } else {
                p.canvas.roundRect(-link * 0.52, -link * 0.34, link * 1.04, link * 0.68, link * 0.34)
                    .strokeKeep(glaze, link * 0.34);
                p.canvas.stroke(lighter(iron, 0.2), link * 0.2);
            }
            cairo_restore(p.canvas.cairo());
        }
    }
    p.look = Look{.size = 0.5};
}

// "gateway" leads to portal and "hatch" to door; a layer is found by the name given here.
constexpr NamedShape all[] = {{"niche", niche}, {"drape", drape}, {"gateway", portal}, {"fortune", fortune},
                              {"shelf", shelf}, {"hatch", door},  {"shard", shard},    {"chains", chains}};

}  // namespace

std::span<const NamedShape> stoneworkShapes() { return all; }

}  // namespace korvadia::art
