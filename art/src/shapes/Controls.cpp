// Buttons, boxes to tick, and the signs on them.
#include <algorithm>
#include <cmath>

#include "../Lettering.h"
#include "../Panels.h"

namespace korvadia::art {

namespace {

// A sign with a dark edge: what all arrows, crosses and ticks share.
template <class Outline>
void sign(Painter& p, const Layer& layer, Color otherwise, Outline draw) {
    // Outlines are drawn in a box about one unit wide around 0,0, and side is the length of that
    // unit. A size of 0.56 on a canvas whose shorter side is 100 gives 56.
    const double side = layer.size(p.look.size) * p.shorter();
    cairo_t* c = p.canvas.cairo();
    // x and y are fractions of the canvas. Moving comes before turning and scaling, so the sign
    // turns about its own middle and "r" doesn't shift its place.
    cairo_translate(c, layer.number("x", p.look.x) * p.width, layer.number("y", p.look.y) * p.height);
    cairo_rotate(c, layer.number("r", 0) * M_PI / 180);
    cairo_scale(c, side, side);
    // On clay, a sign without a colour of its own is painted in glaze and gets no rim, which would
    // be glaze on glaze by default.
    const bool isPlain = p.look.onClay && !layer.has("color");
    const Color color = isPlain ? glaze : layer.color(otherwise);
    if (!layer.has("bare") && !isPlain) {
        draw();
        // The width is divided by side because the scale is already in force. With side 56, 5.6 is
        // held to 5 and passed as about 0.09; with side 10, 1 is raised to 2. The fill comes
        // afterwards and covers the inner half of the rim.
        p.canvas.stroke(layer.color("rim", glaze), std::clamp(side * 0.1, 2.0, 5.0) / side);
    }
    draw();
    p.canvas.fill(color);
}

void cross(Painter& p, const Layer& layer) {
    sign(p, layer, bone, [&] {
        p.canvas.svg(
            "M-.4,-.24 L-.24,-.4 L0,-.15 L.24,-.4 L.4,-.24 L.15,0 L.4,.24 L.24,.4 L0,.15 L-.24,.4 L-.4,.24 L-.15,0Z");
    });
}
void tick(Painter& p, const Layer& layer) {
    sign(p, layer, laurel,
         [&] { p.canvas.svg("M-.44,.02 L-.28,-.13 L-.1,.07 C.05,-.18 .2,-.32 .43,-.42 C.24,-.18 .1,.1 -.05,.4 Z"); });
}
void plus(Painter& p, const Layer& layer) {
    sign(p, layer, bone, [&] { p.canvas.svg("M-.12,-.4 H.12 V-.12 H.4 V.12 H.12 V.4 H-.12 V.12 H-.4 V-.12 H-.12Z"); });
}
void minus(Painter& p, const Layer& layer) {
    sign(p, layer, bone, [&] { p.canvas.svg("M-.4,-.12 H.4 V.12 H-.4Z"); });
}
// An arrowhead that points right; "r" turns it.
void head(Painter& p, const Layer& layer) {
    sign(p, layer, gold, [&] { p.canvas.svg("M-.24,-.44 L.3,0 L-.24,.44 C-.1,.16 -.1,-.16 -.24,-.44Z"); });
}
void triangle(Painter& p, const Layer& layer) {
    sign(p, layer, gold, [&] { p.canvas.svg("M-.3,-.42 L.42,0 L-.3,.42Z"); });
}
// An arrow with a shaft.
void arrow(Painter& p, const Layer& layer) {
    sign(p, layer, gold,
         [&] { p.canvas.svg("M-.45,-.15 H.02 V-.4 L.46,0 L.02,.4 V.15 H-.45 C-.38,.05 -.38,-.05 -.45,-.15Z"); });
}
// An arrow that turns round.
void turning(Painter& p, const Layer& layer) {
    sign(p, layer, bone, [&] {
        p.canvas.svg("M.4,-.02 A.4,.4 0 1 1 .14,-.37 L.2,-.5 L.43,-.24 L.1,-.14 L.09,-.25 A.27,.27 0 1 0 .27,-.02Z");
    });
}
void exclamation(Painter& p, const Layer& layer) {
    sign(p, layer, hex(0xc23f26), [&] {
        p.canvas.svg("M-.12,-.46 H.12 L.07,.16 H-.07Z");
        // Bar and dot go into one path, so both get the same rim and fill. The dot ends at 0.46,
        // as far below the middle as the bar starts above it.
        p.canvas.circle(0, 0.35, 0.11);
    });
}
// Letters cut in stone: "letter t=IV".
void letter(Painter& p, const Layer& layer) {
    const std::string text = layer.text("t", "?");
    sign(p, layer, p.look.ink, [&] { addLetters(p.canvas.cairo(), text, 0, 0.5, 1, !layer.has("sans")); });
}

// A round button in a colour of its own; most are medallions.
void knob(Painter& p, const Layer& layer) {
    const double x = p.width / 2, y = p.height / 2 - 0.5, r = p.shorter() / 2 - 2.5;
    Canvas k = p.canvas.empty();
    k.circle(x, y, r).fill(glaze);
    // The glaze disc below shows as a dark edge. With r 27.5, 9% is 2.475, so the least width of
    // 2.6 holds.
    k.circle(x, y, r - std::max(2.6, r * 0.09)).fillKeep(layer.color(glaze));
    k.stroke(layer.color("ring", gold), std::max(1.3, r * 0.035));
    p.canvas.paintWithShadow(k, {1.2, 1.6, 0.4});
    // Signs in later layers take their size and place from this look unless they give their own.
    // Fields not named here go back to their defaults.
    p.look = Look{.inner = {}, .size = 0.56, .y = 0.49};
}

// The face of a button, to be stretched: "face sea", "pattern" for a key in each corner.
void face(Painter& p, const Layer& layer) {
    const Color c = layer.color(clay);
    const Area a = areaOf(p, layer, 2, 9);
    Canvas k = p.canvas.empty();
    raised(k, a, c);
    // Each key fills a cell of 13, set 7 in from the edges: on an area 200 wide starting at 0, the
    // cells run from 7 to 20 and from 180 to 193.
    if (layer.has("pattern"))
        for (double x : {a.x + 7, a.x + a.width - 20})
            for (double y : {a.y + 7, a.y + a.height - 20}) {
                cairo_save(k.cairo());
                cairo_translate(k.cairo(), x + 6.5, y + 6.5);
                // The key is drawn for the top left corner and mirrored for the others, so its
                // outer angle always points to the nearest corner.
                cairo_scale(k.cairo(), x < p.width / 2 ? 1 : -1, y < p.height / 2 ? 1 : -1);
                k.svg("M-5,5 V-5 H5 V2.5 H-2 V-2 H2").stroke(glaze, 1.3);
                cairo_restore(k.cairo());
            }
    p.canvas.paintWithShadow(k, {1, 1.4, 0.45});
}

void checkbox(Painter& p, const Layer& layer) {
    const double s = p.shorter();
    const Area a{s * 0.08, s * 0.08, s * 0.84, s * 0.84, s * 0.12};
    if (layer.has("error")) {
        // The red glow must come before the box, because the blur would soften the box's edges
        // too. Painting the canvas over itself makes the faint halo stronger.
        outline(p.canvas, a).fill(hex(0xd8301c));
        p.canvas.blur(s * 0.12);
        p.canvas.paint(p.canvas);
    }
    outline(p.canvas, a).fill(glaze);
    outline(p.canvas, a.in(s * 0.065)).fill(hex(0xfff8ea));
    if (layer.has("error")) outline(p.canvas, a.in(0.7)).stroke(hex(0xc9301c), 2);
    p.look = blackFigure(0.68, 0.49);
}

void radio(Painter& p, const Layer& layer) {
    // The gap of 4 leaves room for the outer half of the stroke: with s 40, r is 16 and the ring
    // reaches 17.3 of the 20 there are.
    const double s = p.shorter(), m = s / 2, r = s / 2 - 4;
    p.canvas.circle(m, m, r).fillKeep(layer.has("on") ? clayBright : hex(0xfff8ea));
    p.canvas.stroke(glaze, s * 0.065);
    if (layer.has("on")) p.canvas.circle(m, m, r * 0.5).fill(glaze);
}

// A new shape needs an entry here to be found through controlShapes().
constexpr NamedShape all[] = {{"cross", cross},       {"tick", tick},       {"plus", plus},
                              {"minus", minus},       {"head", head},       {"triangle", triangle},
                              {"arrow", arrow},       {"turning", turning}, {"exclamation", exclamation},
                              {"letter", letter},     {"knob", knob},       {"face", face},
                              {"checkbox", checkbox}, {"radio", radio}};

}  // namespace

std::span<const NamedShape> controlShapes() { return all; }

}  // namespace korvadia::art
