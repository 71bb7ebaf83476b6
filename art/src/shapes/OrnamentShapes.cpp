// Ornaments by their names in the recipes.
#include <algorithm>
#include <cmath>

#include "../Ornaments.h"
#include "../Painter.h"

namespace korvadia::art {

namespace {

// A place already turned into the picture's own units, ready for the drawing functions.
struct Spot {
    double x, y, size, turn;
};
// x and y are shares of width and height, with the middle as default, while the size is a share of
// the shorter side. With no settings and a default of 0.7, a picture of 200 by 100 gives the point
// 100,50 and size 70.
Spot spotOf(const Painter& p, const Layer& layer, double size) {
    return {layer.number("x", 0.5) * p.width, layer.number("y", 0.5) * p.height, layer.size(size) * p.shorter(),
            layer.number("r", 0)};
}

// Draws twice: a dark edge first, then the metal or paint.
template <class Draw>
void edged(Painter& p, const Layer& layer, Color color, double thick, Draw draw) {
    // The ornament gets a canvas of its own so that the rim can follow its finished outline. It
    // takes over the matrix of the picture, so that it lands where it would have been drawn
    // directly.
    Canvas ornament = p.canvas.empty();
    cairo_matrix_t matrix;
    cairo_get_matrix(p.canvas.cairo(), &matrix);
    cairo_set_matrix(ornament.cairo(), &matrix);
    const bool isBlack = p.look.onClay;
    // On clay the given colour gives way to glaze, and the rim below is left out as well.
    draw(ornament, isBlack ? glaze : color);
    // The place is already part of the drawn pixels, so the matrix is dropped before the rim is
    // made.
    ornament.resetPlace();
    if (thick > 0 && !isBlack) ornament.glowBehind(layer.color("rim", glaze), thick, 3);
    cairo_save(p.canvas.cairo());
    // The surface is copied in plain pixel units; with the old matrix still set, the ornament
    // would be moved and scaled a second time.
    cairo_identity_matrix(p.canvas.cairo());
    cairo_set_source_surface(p.canvas.cairo(), ornament.surface(), 0, 0);
    cairo_paint(p.canvas.cairo());
    cairo_restore(p.canvas.cairo());
}

void palmetteShape(Painter& p, const Layer& layer) {
    const Spot s = spotOf(p, layer, 0.7);
    // "edge=0" leaves out the rim. The lambda may capture by reference because edged() calls it
    // before returning.
    edged(p, layer, layer.color(gold), layer.number("edge", 1.2),
          [&](Canvas& c, Color color) { palmette(c, s.x, s.y, s.size, color, s.turn); });
}

void branch(Painter& p, const Layer& layer) {
    const Spot s = spotOf(p, layer, 0.8);
    edged(p, layer, layer.color(laurel), layer.number("edge", 1.2),
          [&](Canvas& c, Color color) { laurelBranch(c, s.x, s.y, s.size, s.turn, 0, color); });
}

void wreathShape(Painter& p, const Layer& layer) {
    const Spot s = spotOf(p, layer, 0.8);
    // wreath() is given half the size, as a radius, where palmette and branch get the whole.
    edged(p, layer, layer.color(laurel), layer.number("edge", 1.2),
          [&](Canvas& c, Color color) { wreath(c, s.x, s.y, s.size / 2, color, layer.number("open", 26)); });
}

void starShape(Painter& p, const Layer& layer) {
    const Spot s = spotOf(p, layer, 0.9);
    const Color c = layer.color(gold);
    auto draw = [&] {
        star(p.canvas, s.x, s.y, s.size / 2, int(layer.number("points", 5)), layer.number("waist", 0.42), s.turn);
    };
    // The rim is stroked first and the fill then covers its inner half. Its width follows the size
    // within limits: size 40 gives 3.6, size 10 is raised to 1.8 and size 100 is held at 4. The
    // path is laid again afterwards because the stroke uses it up.
    if (!layer.has("bare")) draw(), p.canvas.stroke(layer.color("rim", glaze), std::clamp(s.size * 0.09, 1.8, 4.0));
    draw();
    p.canvas.fill(c);
}

// A line with an ornament in its middle: "rule knot=palmette".
void rule(Painter& p, const Layer& layer) {
    const Color c = layer.color(hex(0x8a5a30));
    const double y = layer.number("y", 0.5) * p.height, thick = layer.size(2.5) * 0.6, mid = p.width / 2,
                 inset = layer.number("inset", 2);
    const std::string knot = layer.text("knot", "none");
    // The gap is measured from the middle to each side, so the knot gets twice this room.
    const double gap = knot == "none" ? 0 : p.height * 0.9;
    // Two pieces of equal length. At width 200, height 20 and inset 2 with a knot, they run from 2
    // to 82 and from 118 to 198; without a knot they meet in the middle.
    for (double x : {inset, mid + gap}) p.canvas.rect(x, y - thick / 2, mid - gap - inset, thick).fill(c);
    if (knot == "palmette") {
        // The palmette stands near the bottom of the picture whatever "y" says, while the diamond
        // below follows the line. A name other than "none" or "palmette" gives the diamond.
        palmette(p.canvas, mid, p.height * 0.9, p.height * 0.82, c);
    } else if (knot != "none") {
        const double s = p.height * 0.4, diamond[] = {mid - s, y, mid, y - s, mid + s, y, mid, y + s};
        p.canvas.polygon(diamond).fill(c);
    }
}

// Spirals that run out to both sides of a palmette.
void scrollwork(Painter& p, const Layer& layer) {
    const Color metal = layer.color(hex(0xc08d42));
    const double w = p.width, h = p.height;
    const bool down = layer.has("down");
    edged(p, layer, metal, layer.number("edge", 1.4), [&](Canvas& c, Color color) {
        cairo_t* k = c.cairo();
        // Turns the picture upside down by sending y to h - y. No restore is needed, since this is
        // the separate canvas of edged(), which resets its place after drawing.
        if (down) cairo_translate(k, 0, h), cairo_scale(k, 1, -1);
        const double base = h * 0.94, unit = h * 0.86;
        palmette(c, w / 2, base - unit * 0.08, unit * 0.84, color);
        // One set of paths serves both sides: the scale mirrors x for the left and makes y grow
        // upwards from the base line.
        for (int side : {-1, 1}) {
            cairo_save(k);
            cairo_translate(k, w / 2, base);
            cairo_scale(k, side, -1);
            double x = unit * 0.5, s = unit * 0.78;
            while (x + s * 0.9 < w / 2 - 2) {
                c.svg("M0,.02 C.35,.02 .3,.75 .62,.75 C.9,.75 .95,.3 .66,.27 C.45,.26 .44,.56 .64,.54", x, 0, s)
                    .stroke(color, std::max(1.6, s * 0.11));
                c.svg("M.2,.18 C.02,.3 .02,.55 .12,.72 C.24,.58 .28,.36 .2,.18Z", x, 0, s).fill(color);
                x += s * 0.92;
                s *= 0.84;
            }
            cairo_restore(k);
        }
        // Drawn after the restore, so the ground bar is back in the unmirrored coordinates and
        // spans both sides.
        c.roundRect(2, base - 1, w - 4, std::max(2.5, h * 0.05), 1.5).fill(color);
    });
}

// A ring that lies on the ground.
void ring(Painter& p, const Layer& layer) {
    const Color c = layer.color(gold);
    const double rx = p.width * 0.44, ry = p.height * 0.38, thick = layer.size(7);
    // The dark stroke is 3 wider than the colour and shows 1.5 on each side. The thin light one
    // sits a unit higher, as if lit from above.
    p.canvas.ellipse(p.width / 2, p.height / 2, rx, ry).stroke(glaze.with_alpha(0.8), thick + 3);
    p.canvas.ellipse(p.width / 2, p.height / 2, rx, ry).stroke(c, thick);
    p.canvas.ellipse(p.width / 2, p.height / 2 - 1, rx, ry).stroke(lighter(c, 0.6), thick * 0.3);
}

void waves(Painter& p, const Layer& layer) {
    // The size is a share of the picture's height here, not of its shorter side.
    const double high = layer.size(0.3) * p.height, y = layer.number("y", 0.5) * p.height;
    runningWave(p.canvas, 0, y, p.width, high, layer.color(bone).with_alpha(layer.number("a", 0.9)));
}

// A meander bent into a ring; "tail" lets it fade towards one end, for a ring that turns.
void keyRing(Painter& p, const Layer& layer) {
    const int keys = int(layer.number("keys", 14));
    // The depth of a key shrinks as their number grows, so a key keeps its proportions. With 14
    // keys it is 0.26 of the outer radius: radius 90 gives 23.4.
    const double outer = layer.size(0.9) * p.shorter() / 2, high = outer * 3.64 / keys;
    cairo_t* c = p.canvas.cairo();
    cairo_translate(c, p.width / 2, p.height / 2);
    cairo_set_line_join(c, CAIRO_LINE_JOIN_MITER);
    cairo_set_line_cap(c, CAIRO_LINE_CAP_BUTT);
    for (int i = 0; i < keys; ++i) {
        // u is the place along one key's share of the circle, v the depth from the outer edge
        // inwards. The first point, u 1.1, is where the next key has its 0.1 at the same depth, so
        // the separate strokes join up. Points in the middle of a long side help the straight
        // pieces follow the curve.
        for (auto [u, v] : {std::pair{1.1, 1.0},
                            {0.6, 1.0},
                            {0.1, 1.0},
                            {0.1, 0.0},
                            {0.46, 0.0},
                            {0.82, 0.0},
                            {0.82, 0.66},
                            {0.36, 0.66},
                            {0.36, 0.33},
                            {0.6, 0.33}}) {
            const double angle = (i + u) * 2 * M_PI / keys, r = outer - v * high;
            // With no current point cairo treats the first line_to as a move_to, so no line runs
            // in from the key before.
            cairo_line_to(c, r * std::cos(angle), r * std::sin(angle));
        }
        // Each key is stroked alone because its opacity may differ. With "tail" and 14 keys it
        // rises from 2/15 at the first to 1 at the last.
        p.canvas.stroke(layer.color(gold).with_alpha(layer.has("tail") ? (i + 2.0) / (keys + 1) : 1), high * 0.17);
    }
}

// Recipes use the text, which may differ from the function's name, as "runningwave" does for
// waves.
constexpr NamedShape all[] = {{"keyring", keyRing},       {"palmette", palmetteShape}, {"branch", branch},
                              {"wreath", wreathShape},    {"star", starShape},         {"rule", rule},
                              {"scrollwork", scrollwork}, {"runningwave", waves},      {"ring", ring}};

}  // namespace

std::span<const NamedShape> ornamentShapes() { return all; }

}  // namespace korvadia::art
