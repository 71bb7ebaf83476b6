// Plates, grooves, frames, papers and bars: mostly pictures that the client stretches.
#include "../Panels.h"

#include <cmath>
#include <cstdio>

#include "../Ornaments.h"

namespace korvadia::art {

// Turns the "inset" text, or the default inset, into the rectangle that remains of the picture.
// The numbers stand in the order left, top, right, bottom.
Area areaOf(const Painter& p, const Layer& layer, double inset, double round) {
    double l = inset, t = inset, r = inset, b = inset;
    if (const std::string text = layer.text("inset"); !text.empty()) {
        // Missing numbers are taken from those given: "4" means 4 on all sides, "4,2" means 4 left
        // and right and 2 above and below. The top must be settled before the bottom copies it.
        // Text without a leading number leaves the default on all four sides.
        const int count = std::sscanf(text.c_str(), "%lf,%lf,%lf,%lf", &l, &t, &r, &b);
        if (count < 2) t = l;
        if (count < 3) r = l;
        if (count < 4) b = t;
    }
    return {l, t, p.width - l - r, p.height - t - b, layer.number("round", round)};
}

// Only lays the path and hands back the canvas, so the caller decides whether to fill, stroke or
// clip. A fill or stroke uses the path up, which is why callers lay it again for each step.
Canvas& outline(Canvas& canvas, const Area& a) { return canvas.roundRect(a.x, a.y, a.width, a.height, a.round); }

void raised(Canvas& canvas, const Area& a, Color face) {
    outline(canvas, a).fill(glaze);
    // The glaze rim is 8 percent of the shorter side but at most 2.4: a plate 20 high gets 1.6,
    // and from 30 on the limit holds.
    const Area body = a.in(std::min(2.4, std::min(a.width, a.height) * 0.08));
    outline(canvas, body)
        .fillDown(face == glaze ? glazeLight : lighter(face, 0.06), darker(face, 0.04), body.y, body.y + body.height);
}

// The counterpart of raised(): a rim of fixed width and one flat colour, with no light from above.
void recessed(Canvas& canvas, const Area& a, Color face) {
    outline(canvas, a).fill(glaze);
    outline(canvas, a.in(1.5)).fill(face);
}

namespace {

void plate(Painter& p, const Layer& layer) {
    const Area area = areaOf(p, layer);
    // The plate is finished on its own canvas, so that the shadow is cast by the whole and not by
    // each part.
    Canvas body = p.canvas.empty();
    raised(body, area, layer.color(clay));
    if (layer.has("line"))
        outline(body, area.in(layer.number("gap", 4.5)))
            .stroke(layer.color("line", gold).with_alpha(0.9), layer.number("lw", 1.3));
    if (layer.has("flat"))
        p.canvas.paint(body);
    else
        p.canvas.paintWithShadow(body, {1, 1.4, 0.45});
}

void groove(Painter& p, const Layer& layer) {
    const Area area = areaOf(p, layer);
    // Goes straight onto the picture, since a groove casts no shadow.
    recessed(p.canvas, area, layer.color(glaze));
    if (layer.has("line"))
        outline(p.canvas, area.in(layer.number("gap", 0.7))).stroke(layer.color("line", gold), layer.number("lw", 1.4));
}

// A plain area: "box bone to=rust inset=4 round=3".
void box(Painter& p, const Layer& layer) {
    const Area a = areaOf(p, layer, 0, 0);
    const double alpha = layer.number("a", 1);
    // Without "to" both ends of the fade are the same colour, which gives a flat box. The opacity
    // "a" applies to both.
    const Color from = layer.color(glaze).with_alpha(alpha),
                to = layer.has("to") ? layer.color("to", glaze).with_alpha(alpha) : from;
    outline(p.canvas, a).fillDown(from, to, a.y, a.y + a.height);
}

void edge(Painter& p, const Layer& layer) {
    const double thick = layer.size(2);
    // A stroke spreads to both sides of its path, so the path moves in by half the thickness and
    // the line's outer side falls on the edge of the area.
    const Area a = areaOf(p, layer, 0, 6).in(thick / 2);
    outline(p.canvas, a).stroke(layer.color(gold).with_alpha(layer.number("a", 1)), thick);
}

// A frame of glaze with a band of colour, and nothing in the middle.
void bevel(Painter& p, const Layer& layer) {
    const double thick = layer.size(8);
    const Area middle = areaOf(p, layer, 1, 8).in(thick / 2);
    // The glaze is 9 wide at the default size and the colour 3.36, both on the same middle line.
    // The default inset of 1 leaves room for the extra half unit of glaze on the outside.
    outline(p.canvas, middle).stroke(glaze, thick + 1);
    outline(p.canvas, middle).stroke(darker(layer.color(gold), layer.has("in") ? 0.35 : 0), thick * 0.42);
}

// Light along the inside of the picture's edge.
void edgeGlow(Painter& p, const Layer& layer) {
    // One thin outline is drawn for each whole unit of depth, so a size below 1 gives no light.
    const double deep = layer.size(16);
    const Color c = layer.color(hex(0xd8301c));
    const double strength = layer.number("a", 0.9);
    Canvas light = p.canvas.empty();
    const int steps = int(deep);
    for (int i = 0; i < steps; ++i) {
        // t falls from 1 at the edge towards 0, and its square sets the opacity. At the defaults
        // the outline 8 units in has t 0.5 and opacity 0.225 against 0.9 at the edge. The strokes
        // are slightly wider than their step, which closes the seams.
        const double t = 1 - double(i) / steps;
        outline(light, Area{0, 0, p.width, p.height, layer.number("round", 0)}.in(i))
            .stroke(c.with_alpha(strength * t * t), 1.05);
    }
    p.canvas.paint(light);
}

// The wavy outline of worn paper; it repeats after `period`, so that the middle may be tiled.
void worn(Canvas& canvas, const Area& a, double deep, double period) {
    // The waves run 2, 5 and 11 times in a period; whole numbers are what make the outline meet
    // itself again after `period`. Their heights 0.45, 0.35 and 0.2 add up to 1, so the result
    // stays between 0 and `deep`, and the outline never leaves the area.
    auto wave = [&](double s) {
        const double t = s * 2 * M_PI / period;
        return deep * 0.5 * (1 + 0.45 * std::sin(2 * t + 1) + 0.35 * std::sin(5 * t + 2.2) + 0.2 * std::sin(11 * t));
    };
    cairo_t* c = canvas.cairo();
    const double r = a.round;
    // Walks clockwise round the four sides, leaving out `round` at both ends, so that a straight
    // line cuts each corner. The path must be empty at the start, or a line would run in from its
    // last point. The added 20, 41 and 66 shift the wave so that the sides do not look alike.
    for (double s = r; s < a.width - r; s += 2) cairo_line_to(c, a.x + s, a.y + wave(s));
    for (double s = r; s < a.height - r; s += 2) cairo_line_to(c, a.x + a.width - wave(s + 20), a.y + s);
    for (double s = a.width - r; s > r; s -= 2) cairo_line_to(c, a.x + s, a.y + a.height - wave(s + 41));
    for (double s = a.height - r; s > r; s -= 2) cairo_line_to(c, a.x + wave(s + 66), a.y + s);
    cairo_close_path(c);
}

// Parchment; "period" is the width of the middle that the client tiles.
void paper(Painter& p, const Layer& layer) {
    const Color face = layer.color(bone);
    const Area a = areaOf(p, layer, 2, 6);
    const double period = layer.number("period", 64), torn = layer.number("torn", 0);
    Canvas sheet = p.canvas.empty();
    // Lays the sheet's outline, torn or plain, and is called again for the fill, the clip and the
    // line, since each of these uses the path up.
    auto shape = [&]() -> Canvas& {
        if (torn > 0)
            worn(sheet, a, torn, period);
        else
            outline(sheet, a);
        return sheet;
    };
    shape().fill(face);
    // The zoom follows the period, 0.125 at the default 64, so the grain changes scale together
    // with the part that is tiled. Zero leaves the paper smooth.
    if (const double grain = layer.number("grain", 0.32); grain > 0) {
        const double zoom = period / 512;
        sheet.grain(hex(0x9b7040), grain * 0.8, zoom, 2, true);
        sheet.grain(hex(0x9b7040), grain * 0.34, zoom, 2);
        sheet.grain(hex(0xfffaf0), grain * 0.3, zoom, 2, true);
    }
    // The burnt strokes follow a smooth outline, so the clip is needed to keep them from spilling
    // over a torn edge.
    cairo_save(sheet.cairo());
    shape();
    cairo_clip(sheet.cairo());
    const double deep = layer.number("burnt", 10);
    // Rings one unit apart and 2 wide overlap, and each is fainter than the last: with depth 10
    // the opacity is 0.16 at the edge and 0.08 five units in. On torn paper they start half the
    // tear depth inside, at the middle of the wave.
    for (double i = 0; i < deep; i += 1) {
        const double t = 1 - i / deep;
        outline(sheet, a.in(i + torn * 0.5)).stroke(hex(0x8a5426).with_alpha(0.16 * t), 2);
    }
    cairo_restore(sheet.cairo());
    // Comes after the restore, because the clip would cut away the outer half of the line.
    if (layer.has("line")) shape().stroke(layer.color("line", hex(0x6b4222)), layer.number("lw", 1.4));
    if (layer.has("flat"))
        p.canvas.paint(sheet);
    else
        p.canvas.paintWithShadow(sheet, {1, 1.5, 0.4});
    // The look belongs to the painter, so these settings last beyond this shape: whatever is drawn
    // next on the paper finds brown ink and neither rim nor inner setting.
    p.look.ink = hex(0x4a2a17);
    p.look.inner.reset(), p.look.rim.reset();
}

void key(Painter& p, const Layer& layer) {
    const Area a = areaOf(p, layer, 0, 0);
    const double high = layer.size(12);
    if (layer.has("upright")) {
        // After the quarter turn x runs down the picture and y to the left. Starting at a.x + high
        // therefore puts the band between a.x and a.x + high, along the left side.
        cairo_translate(p.canvas.cairo(), a.x + high, a.y);
        cairo_rotate(p.canvas.cairo(), M_PI / 2);
        return meander(p.canvas, 0, 0, a.height, high, layer.color(gold));
    }
    // "low" sets the band against the bottom of the area instead of the top.
    meander(p.canvas, a.x, layer.has("low") ? a.y + a.height - high : a.y, a.width, high,
            layer.color(gold).with_alpha(layer.number("a", 1)));
}

// A colour that fades to one side: "shadow to=down", "to=up", "to=left", "to=right", "to=sides".
void gradient(Painter& p, const Layer& layer) {
    const Area a = areaOf(p, layer, 0, 0);
    // The size is not a length here but the greatest opacity, 0.6 by default.
    const Color c = layer.color(glaze).with_alpha(layer.size(0.6));
    const std::string to = layer.text("to", "down");
    // The pattern starts at the strong end, so "down" is strongest at the top. "right", "sides",
    // "middle" and unknown words share the last case, from left to right.
    cairo_pattern_t* pattern = to == "down"   ? cairo_pattern_create_linear(0, a.y, 0, a.y + a.height)
                               : to == "up"   ? cairo_pattern_create_linear(0, a.y + a.height, 0, a.y)
                               : to == "left" ? cairo_pattern_create_linear(a.x + a.width, 0, a.x, 0)
                                              : cairo_pattern_create_linear(a.x, 0, a.x + a.width, 0);
    // Nine stops stand in for a curve. "sides" is strongest in the middle and clear at both ends,
    // and "middle" is the opposite. The other directions fall from 1 through 0.375 halfway to 0.
    for (int i = 0; i <= 8; ++i) {
        const double t = i / 8.0, k = to == "sides"    ? std::sin(t * M_PI)
                                      : to == "middle" ? 1 - std::sin(t * M_PI)
                                                       : (1 - t) * (1 - t * 0.5);
        cairo_pattern_add_color_stop_rgba(pattern, t, c.r, c.g, c.b, c.a * k);
    }
    cairo_set_source(p.canvas.cairo(), pattern);
    outline(p.canvas, a);
    cairo_fill(p.canvas.cairo());
    // The canvas holds its own reference to the pattern, so this gives up only the one from its
    // creation.
    cairo_pattern_destroy(pattern);
}

// A palmette in each corner.
void corner(Painter& p, const Layer& layer) {
    const double size = layer.size(24), inset = layer.number("inset", 3) + size * 0.2;
    Canvas petals = p.canvas.empty();
    // Bit 1 of `side` chooses the right and bit 2 the bottom. The turns come out as 135 and -135
    // above, 45 and -45 below, each right one the mirror of the left.
    for (int side = 0; side < 4; ++side)
        palmette(petals, side & 1 ? p.width - inset : inset, side & 2 ? p.height - inset : inset, size * 0.74,
                 layer.color(gold), (side & 1 ? -1 : 1) * (side & 2 ? 45 : 135));
    // The glow is made once, after the four palmettes are on their canvas.
    petals.glowBehind(glaze, 1, 3);
    p.canvas.paint(petals);
}

void filling(Painter& p, const Layer& layer) { outline(p.canvas, areaOf(p, layer, 0, 3)).fill(layer.color(laurel)); }

// Woven cloth with a gold hem: "cloth sea ends=notch", "ends=fold", "ends=plain".
void cloth(Painter& p, const Layer& layer) {
    const Color c = layer.color(glaze);
    const Area a = areaOf(p, layer, 2, 0);
    const std::string ends = layer.text("ends", "plain");
    const double x0 = a.x, x1 = a.x + a.width, y0 = a.y, y1 = a.y + a.height, cut = a.height * 0.3;
    // "left" and "right" name the end that this piece forms, so each word takes the notch from the
    // opposite end. With neither word the piece is a whole band with both ends cut.
    const bool left = !layer.has("right"), right = !layer.has("left");
    Canvas band = p.canvas.empty();
    if (ends == "fold") {
        // The tails hang `drop` lower than the front and are `fold` wide. At height 50 a tail
        // covers 31 across and y 8 to 50, and the front begins at 19.2, hiding the rest of it.
        const double drop = a.height * 0.16, fold = a.height * 0.62;
        for (int side = 0; side < 2; ++side) {
            // Measures inwards from either end, so one list of points serves both tails.
            auto X = [&](double v) { return side ? x1 - v : x0 + v; };
            const double tail[] = {X(0), y0 + drop, X(fold), y0 + drop,    X(fold),
                                   y1,   X(0),      y1,      X(cut * 0.7), (y0 + drop + y1) / 2};
            band.polygon(tail).fillKeep(c == glaze ? clayDark : darker(c, 0.35));
            band.stroke(darker(c, 0.75), 1.2);
            // The dark triangle is the cloth turning back under the front, between the front's
            // lower edge and the bottom of the tail.
            const double under[] = {X(fold), y1 - drop, X(fold), y1, X(fold * 0.62), y1 - drop};
            band.polygon(under).fill(darker(c, 0.78));
        }
        const double front[] = {x0 + fold * 0.62, y0,        x1 - fold * 0.62, y0,
                                x1 - fold * 0.62, y1 - drop, x0 + fold * 0.62, y1 - drop};
        // The front must follow the tails, since it covers their inner parts.
        band.polygon(front).fillKeep(c);
        band.stroke(darker(c, 0.75), 1.2);
        for (double y : {y0 + 4.5, y1 - drop - 4.5})
            band.rect(x0 + fold * 0.62 + 1, y - 1, a.width - fold * 1.24 - 2, 2).fill(layer.color("hem", gold));
    } else {
        // A notch of 0 puts the middle point on the straight end, so the same six points draw
        // plain cloth as well.
        const double notch = ends == "notch" ? cut : 0;
        const double body[] = {x0, y0, x1, y0, x1 - (right ? notch : 0), (y0 + y1) / 2,
                               x1, y1, x0, y1, x0 + (left ? notch : 0),  (y0 + y1) / 2};
        band.polygon(body).fill(c);
        // The hems are plain rectangles over the full width; the clip cuts them off at the
        // notches.
        cairo_save(band.cairo());
        band.polygon(body);
        cairo_clip(band.cairo());
        for (double y : {y0 + 4, y1 - 6}) band.rect(x0, y, a.width, 2.2).fill(layer.color("hem", gold));
        band.rect(x0, y0, a.width, 1.3).fill(darker(c, 0.7));
        band.rect(x0, y1 - 1.3, a.width, 1.3).fill(darker(c, 0.7));
        cairo_restore(band.cairo());
        // Hides the function outline() within this block. `inwards` is negative at the right end,
        // where the notch points left.
        const auto outline = [&](double x, double inwards) {
            cairo_move_to(band.cairo(), x, y0);
            cairo_line_to(band.cairo(), x + inwards, (y0 + y1) / 2);
            cairo_line_to(band.cairo(), x, y1);
            band.stroke(darker(c, 0.72), 1.2);
        };
        // An end without a notch meets the next piece.
        if (notch > 0 && left) outline(x0, notch);
        if (notch > 0 && right) outline(x1, -notch);
    }
    if (layer.has("flat"))
        p.canvas.paint(band);
    else
        p.canvas.paintWithShadow(band, {1.5, 2, 0.45});
    // Drops whatever look earlier layers had set, so that what follows on the cloth starts from
    // the defaults, without rim or inner setting.
    p.look = Look{};
    p.look.rim.reset(), p.look.inner.reset();
}

// A flag that hangs from a staff: "pennant wine", "torn" for a tattered one.
void pennant(Painter& p, const Layer& layer) {
    const Color c = layer.color(wine);
    const double w = p.width, h = p.height;
    Canvas flag = p.canvas.empty();
    const double x0 = w * 0.1, x1 = w * 0.9, top = h * 0.09, low = h * 0.93, mid = h * 0.76;
    const bool torn = layer.has("torn");
    // Lays the outline for each of the four uses below. The torn points run from right to left,
    // from x 0.9 to 0.1, to fit the corners at the top; otherwise the sides swing slightly and the
    // lower edge is cut upwards to `mid`.
    auto body = [&] {
        cairo_t* k = flag.cairo();
        cairo_move_to(k, x0, top);
        cairo_line_to(k, x1, top);
        if (torn) {
            for (auto [x, y] : {std::pair{0.9, 0.6},
                                {0.83, 0.68},
                                {0.86, 0.78},
                                {0.74, 0.72},
                                {0.7, 0.9},
                                {0.6, 0.74},
                                {0.52, 0.8},
                                {0.47, 0.95},
                                {0.38, 0.7},
                                {0.3, 0.84},
                                {0.24, 0.64},
                                {0.16, 0.72},
                                {0.1, 0.55}})
                cairo_line_to(k, w * x, h * y);
        } else {
            cairo_curve_to(k, x1 - w * 0.03, h * 0.4, x1 + w * 0.02, h * 0.6, x1, low);
            cairo_line_to(k, w / 2, mid);
            cairo_line_to(k, x0, low);
            cairo_curve_to(k, x0 + w * 0.03, h * 0.6, x0 - w * 0.02, h * 0.4, x0, top);
        }
        cairo_close_path(k);
    };
    body();
    flag.fill(c);
    cairo_save(flag.cairo());
    body();
    cairo_clip(flag.cairo());
    // The clip used up the path, so it is laid again. The hem is stroked along the edge with its
    // outer half clipped away, leaving about 0.0375 of the width to be seen.
    body();
    flag.stroke(layer.color("hem", torn ? hex(0x8a7a60) : gold), w * 0.075);
    cairo_restore(flag.cairo());
    body();
    flag.stroke(glaze, 1.3);
    // The staff goes over the cloth, from 0.035 to 0.095 of the height, and so hides the cloth's
    // upper edge at 0.09.
    flag.roundRect(w * 0.02, h * 0.035, w * 0.96, h * 0.06, h * 0.03).fillKeep(glaze);
    flag.stroke(glaze, 1.1);
    for (double x : {0.035, 0.965}) {
        flag.circle(w * x, h * 0.065, h * 0.042).fillKeep(gold);
        flag.stroke(glaze, 1);
    }
    p.canvas.paintWithShadow(flag, {2, 3, 0.45});
    // The new look must be set before its fields, or it would wipe them. It leaves gold ink and
    // its own size and height for what is drawn on the flag.
    p.look = Look{};
    p.look.ink = gold;
    p.look.rim.reset(), p.look.inner.reset();
    p.look.size = 0.5, p.look.y = 0.42;
}

// The names are those of the recipes: "meander" runs key, and "paper" is one entry among the
// plates and frames that paperShapes() hands out.
constexpr NamedShape all[] = {{"plate", plate},       {"groove", groove},     {"box", box},       {"edge", edge},
                              {"bevel", bevel},       {"edgeglow", edgeGlow}, {"paper", paper},   {"meander", key},
                              {"gradient", gradient}, {"filling", filling},   {"corner", corner}, {"cloth", cloth},
                              {"pennant", pennant}};

}  // namespace

std::span<const NamedShape> paperShapes() { return all; }

}  // namespace korvadia::art
