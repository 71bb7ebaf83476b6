// What figures stand on. Each sets how the figures after it look.
#include <cmath>

#include "../Ornaments.h"
#include "../Painter.h"

namespace korvadia::art {

namespace {

Look blackFigure(double size, double y = 0.5) {
    Look look;
    look.ink = glaze;
    look.inner.reset();
    look.rim.reset();
    look.light = lighter(clayLight, 0.45).with_alpha(0.7);
    look.size = size;
    look.y = y;
    return look;
}

Look lightFigure(double size, Color ink = bone) {
    Look look;
    look.ink = ink;
    look.inner.reset();
    look.rim.reset();
    look.size = size;
    return look;
}

// A round of fired clay with a glazed rim and a line of gold.
void medallion(Painter& p, const Layer& layer) {
    const double x = p.width / 2, y = p.height / 2, r = p.shorter() / 2 - 2.5;
    const Color face = layer.color(clay), rim = layer.color("rim", glaze);
    Canvas round = p.canvas.empty();
    round.circle(x, y, r).fillRound(lighter(rim, 0.16), darker(rim, 0.3), x - r * 0.5, y - r * 0.7, r * 1.7);
    const double inner = r * 0.885;
    Canvas disc = p.canvas.empty();
    disc.circle(x, y, inner).fillRound(lighter(face, 0.38), darker(face, 0.42), x - r * 0.32, y - r * 0.42, r * 1.5);
    disc.grain(darker(face, 0.6), 0.45, 0.35, 1.6);
    round.paint(disc);
    round.circle(x, y, inner * 0.93).stroke(layer.color("line", gold).with_alpha(0.85), std::max(0.9, r * 0.024));
    cairo_arc(round.cairo(), x, y, r * 0.945, M_PI * 1.08, M_PI * 1.62);
    round.stroke(lighter(rim, 0.55).with_alpha(0.55), std::max(0.8, r * 0.025));
    p.canvas.paintWithShadow(round, {r > 30 ? 1.5 : 0.8, r > 30 ? 2.2 : 1.2, 0.5});
    p.look = blackFigure(0.6);
}

// A square panel of a frieze: clay between two glazed bands.
void metope(Painter& p, const Layer& layer) {
    const Color face = layer.color(clay);
    const double w = p.width, h = p.height, edge = std::max(2.0, p.shorter() * 0.045), round = p.shorter() * 0.07;
    Canvas panel = p.canvas.empty();
    panel.roundRect(1.5, 1, w - 3, h - 4, round).fillDown(glazeLight, darker(glaze, 0.3), 0, h);
    Canvas inside = p.canvas.empty();
    inside.roundRect(1.5 + edge, 1 + edge, w - 3 - 2 * edge, h - 4 - 2 * edge, round * 0.6)
        .fillRound(lighter(face, 0.36), darker(face, 0.36), w * 0.32, h * 0.25, w * 0.95);
    inside.grain(darker(face, 0.6), 0.45, 0.35, 2);
    panel.paint(inside);
    const double line = 1.5 + edge * 1.7;
    panel.roundRect(line, line - 0.5, w - 2 * line, h - 2 * line - 1, round * 0.4).stroke(gold.with_alpha(0.7), 1);
    p.canvas.paintWithShadow(panel, {1.5, 2, 0.5});
    p.look = blackFigure(0.72, 0.49);
    if (layer.has("light")) p.look = Look{.size = 0.72, .y = 0.49};
}

// A worn tablet; figures are carved into it.
void stone(Painter& p, const Layer& layer) {
    const Color face = layer.color(hex(0xb3a58e));
    const double w = p.width, h = p.height;
    static constexpr const char* outline =
        "M.14,.05 C.3,.02 .7,.03 .86,.05 C.94,.07 .96,.13 .965,.2 C.985,.4 .97,.65 .96,.8 C.95,.9 .9,.945 .82,.95 "
        "C.6,.97 .35,.965 .17,.95 C.08,.94 .045,.88 .04,.8 C.02,.6 .03,.35 .04,.18 C.05,.1 .08,.06 .14,.05Z";
    Canvas tablet = p.canvas.empty();
    tablet.svg(outline, 0, 0, p.shorter()).fillDown(lighter(face, 0.3), darker(face, 0.5), 0, h);
    Canvas top = p.canvas.empty();
    cairo_translate(top.cairo(), w * 0.055, h * 0.05);
    cairo_scale(top.cairo(), 0.89, 0.885);
    top.svg(outline, 0, 0, p.shorter()).fillRound(lighter(face, 0.22), darker(face, 0.2), w * 0.35, h * 0.3, w);
    top.grain(darker(face, 0.7), 0.6, 0.5, 1.3);
    top.grain(lighter(face, 0.8), 0.35, 0.2, 1);
    tablet.paint(top);
    cairo_save(tablet.cairo());
    cairo_translate(tablet.cairo(), w * 0.12, h * 0.115);
    cairo_scale(tablet.cairo(), 0.76, 0.755);
    tablet.svg(outline, 0, 0, p.shorter()).strokeKeep(darker(face, 0.62).with_alpha(0.75), 2);
    cairo_restore(tablet.cairo());
    cairo_translate(tablet.cairo(), 0.8, 1.1);
    tablet.stroke(lighter(face, 0.6).with_alpha(0.5), 1);
    p.canvas.paintWithShadow(tablet, {2, 3, 0.55});
    p.look = Look{.inner = darker(face, 0.82), .rim = darker(face, 0.82), .size = 0.64};
    p.look.carved = true;
}

// A sheet of parchment with both ends rolled up.
void scroll(Painter& p, const Layer& layer) {
    const Color paper = layer.color(bone);
    const double w = p.width, h = p.height, roll = h * 0.11;
    Canvas sheet = p.canvas.empty();
    sheet.rect(w * 0.1, roll, w * 0.8, h - 2 * roll).fillDown(lighter(paper, 0.2), darker(paper, 0.16), 0, h);
    sheet.grain(hex(0x8a5a2c), 0.5, 0.5, 2.5);
    sheet.rect(w * 0.1, roll * 1.6, w * 0.8, roll * 0.5)
        .fillDown(glaze.with_alpha(0.35), glaze.with_alpha(0), roll * 1.6, roll * 2.1);
    for (double y : {1.0, h - roll * 1.75 - 2}) {
        sheet.roundRect(w * 0.05, y, w * 0.9, roll * 1.75, roll * 0.8)
            .fillDownKeep(lighter(paper, 0.4), darker(paper, 0.42), y, y + roll * 1.9);
        sheet.stroke(hex(0x6b4222), std::max(1.0, w * 0.012));
        for (double x : {w * 0.05 + roll * 0.55, w * 0.95 - roll * 0.55})
            sheet.ellipse(x, y + roll * 0.87, roll * 0.28, roll * 0.5).stroke(hex(0x6b4222).with_alpha(0.8), 1);
    }
    p.canvas.paintWithShadow(sheet, {1.5, 2, 0.5});
    p.look = blackFigure(0.6);
    p.look.ink = hex(0x4a2a17);
    p.look.light.reset();
}

// Worn parchment with a thin dark line, for pictures of goods.
void sheet(Painter& p, const Layer& layer) {
    const Color paper = layer.color(bone);
    const double w = p.width, h = p.height;
    Canvas sheet = p.canvas.empty();
    sheet.roundRect(1.5, 1, w - 3, h - 4, w * 0.06)
        .fillRound(lighter(paper, 0.5), darker(paper, 0.16), w * 0.4, h * 0.35, w * 0.9);
    sheet.grain(hex(0x8a5a2c), 0.5, 0.5, 2.5);
    const double edge = layer.number("edge", 2);
    if (edge > 0)
        sheet.roundRect(1.5 + edge / 2, 1 + edge / 2, w - 3 - edge, h - 4 - edge, w * 0.055)
            .stroke(layer.color("line", hex(0x6b4222)), edge);
    p.canvas.paintWithShadow(sheet, {1.5, 2, 0.45});
    p.look = blackFigure(0.72);
    p.look.light.reset();
}

// A small dark plate, round or square.
void badge(Painter& p, const Layer& layer) {
    const Color face = layer.color(glaze);
    const double w = p.width, h = p.height, s = p.shorter();
    Canvas plate = p.canvas.empty();
    const bool square = layer.has("square");
    auto outline = [&](double inset) -> Canvas& {
        return square ? plate.roundRect(1.5 + inset, 1 + inset, w - 3 - 2 * inset, h - 3.5 - 2 * inset,
                                        s * 0.14 - inset * 0.5)
                      : plate.circle(w / 2, h / 2 - 0.5, s / 2 - 1.8 - inset);
    };
    outline(0).fillRound(lighter(face, 0.25), darker(face, 0.4), w * 0.35, h * 0.2, s);
    const double line = std::max(1.2, s * 0.035);
    outline(line / 2).stroke(layer.color("line", gold), line);
    p.canvas.paintWithShadow(plate, {1, 1.6, 0.5});
    p.look = Look{.size = 0.64};
}

// Sets the look without a ground: "bare bone", "bare glaze size".
void look(Painter& p, const Layer& layer) {
    p.look = lightFigure(layer.size(0.94), layer.color(bone));
    p.look.y = layer.number("y", 0.5);
    if (layer.has("black")) p.look = blackFigure(layer.size(0.94));
    if (layer.has("light")) p.look.light = layer.color("light", bone);
    if (layer.has("rim")) p.look.rim = layer.color("rim", glaze);
    if (layer.has("in")) p.look.inner = layer.color("in", bone);
}

// A shield seen from the front.
void shieldPlate(Painter& p, const Layer& layer) {
    const Color face = layer.color(clay);
    const double s = layer.size(0.94) * p.shorter(), x = layer.number("x", 0.5) * p.width,
                 y = layer.number("y", 0.5) * p.height;
    Canvas& c = p.canvas;
    c.circle(x, y, s / 2 - 1)
        .fillRoundKeep(lighter(gold, 0.35), darker(gold, 0.45), x - s * 0.2, y - s * 0.25, s * 0.9);
    c.stroke(glaze, std::max(1.2, s * 0.025));
    c.circle(x, y, s * 0.4).fillRoundKeep(lighter(face, 0.3), darker(face, 0.4), x - s * 0.15, y - s * 0.2, s * 0.65);
    c.stroke(glaze, std::max(1.0, s * 0.02));
    if (!layer.has("plain")) {
        star(c, x, y, s * 0.31, 8, 0.42);
        c.fill(lighter(face, 0.72));
        c.circle(x, y, s * 0.07).fill(face);
    }
    p.look = blackFigure(layer.size(0.94) * 0.55);
    p.look.x = layer.number("x", 0.5);
    p.look.y = layer.number("y", 0.5);
}

constexpr NamedShape all[] = {{"medallion", medallion}, {"metope", metope}, {"tablet", stone}, {"scroll", scroll},
                              {"sheet", sheet},         {"badge", badge},   {"look", look},    {"aspis", shieldPlate}};

}  // namespace

std::span<const NamedShape> groundShapes() { return all; }

}  // namespace korvadia::art
