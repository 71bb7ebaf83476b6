// What figures stand on. Each sets how the figures after it look.
#include <algorithm>
#include <cmath>

#include "../Ornaments.h"
#include "../Painter.h"

namespace korvadia::art {

namespace {

Look lightFigure(double size, Color ink) {
    Look look;
    look.ink = ink;
    look.inner.reset();
    look.rim.reset();
    look.size = size;
    return look;
}

// A round of bright clay in a glazed rim. A colour tells its kind, as a band in the rim.
void medallion(Painter& p, const Layer& layer) {
    const double x = p.width / 2, y = p.height / 2 - 0.5, r = p.shorter() / 2 - 2.5;
    Canvas round = p.canvas.empty();
    round.circle(x, y, r * 0.88).fill(clayBright);
    round.grain(clayDark, 0.11, 0.35, 1.6);
    round.circle(x, y, r * 0.925).stroke(glaze, r * 0.15);
    round.circle(x, y, r * 0.925).stroke(layer.color(gold), layer.has("color") ? r * 0.07 : std::max(1.0, r * 0.028));
    p.canvas.paintWithShadow(round, {1.2, 1.6, 0.4});
    p.look = blackFigure(0.64, 0.495);
}

// A square panel of a frieze. A colour tells its kind, as a band in the frame; "over" lays only the frame, on figures
// that stand behind it.
void metope(Painter& p, const Layer& layer) {
    const double w = p.width, h = p.height, edge = std::clamp(p.shorter() * 0.055, 2.0, 8.0);
    const bool banded = layer.has("color");
    Canvas panel = p.canvas.empty();
    auto frame = [&](double in) -> Canvas& {
        return panel.roundRect(1.5 + in, 1 + in, w - 3 - 2 * in, h - 4 - 2 * in, 2);
    };
    if (!layer.has("over")) {
        frame(1).fill(clayBright);
        panel.grain(clayDark, 0.11, 0.35, 2);
    }
    frame(edge * (banded ? 0.6 : 0.4)).stroke(glaze, edge * (banded ? 1.2 : 0.8));
    if (banded) frame(edge * 0.6).stroke(layer.color(gold), edge * 0.66);
    if (layer.has("over")) {
        cairo_set_operator(p.canvas.cairo(), CAIRO_OPERATOR_CLEAR);
        p.canvas.rect(0, 0, 1.5, h).rect(w - 1.5, 0, 1.5, h).fill(black);
        cairo_set_operator(p.canvas.cairo(), CAIRO_OPERATOR_OVER);
        p.canvas.paint(panel);
    } else
        p.canvas.paintWithShadow(panel, {1.2, 1.6, 0.4});
    p.look = blackFigure(0.74, 0.485);
}

// The ground of a large figure: clay over a meander. The figure stands on the meander's upper edge.
void panel(Painter& p, const Layer& layer) {
    const double w = p.width, h = p.height, foot = std::round(h * 0.075), edge = std::max(3.0, w * 0.016);
    Canvas& c = p.canvas;
    c.roundRect(2, 2, w - 4, h - 4, 4).fill(clayBright);
    c.grain(clayDark, 0.11, 0.5, 2);
    c.rect(2, h - foot - 2, w - 4, foot).fill(glaze);
    meander(c, edge * 2, h - foot * 0.84 - 2, w - edge * 4, foot * 0.62, layer.color(clayBright));
    if (h > w * 1.3) {  // a row of tongues, as under the neck of a vase
        const double step = (w - 2 * edge) / 17;
        for (int i = 0; i < 17; ++i)
            c.roundRect(edge + step * (i + 0.14), edge + 3, step * 0.72, step * 1.6, step).fill(i % 2 ? wine : glaze);
    }
    c.roundRect(edge / 2, edge / 2, w - edge, h - edge, 4).stroke(glaze, edge);
    p.look = blackFigure(0.94, 1 - (foot + 1.5 + p.shorter() * 0.47) / h);
}

// A worn tablet of clay.
void stone(Painter& p, const Layer&) {
    static constexpr const char* outline =
        "M.14,.05 C.3,.02 .7,.03 .86,.05 C.94,.07 .96,.13 .965,.2 C.985,.4 .97,.65 .96,.8 C.95,.9 .9,.945 .82,.95 "
        "C.6,.97 .35,.965 .17,.95 C.08,.94 .045,.88 .04,.8 C.02,.6 .03,.35 .04,.18 C.05,.1 .08,.06 .14,.05Z";
    const double s = p.shorter();
    Canvas tablet = p.canvas.empty();
    tablet.svg(outline, 0, 0, s).fill(glaze);
    tablet.svg(outline, s * 0.03, s * 0.03, s * 0.94).stroke(gold, 1.2);
    tablet.svg(outline, s * 0.06, s * 0.06, s * 0.88).fill(clayBright);
    p.canvas.paintWithShadow(tablet, {1.5, 2, 0.45});
    p.look = blackFigure(0.68);
}

// A sheet of parchment with both ends rolled up.
void scroll(Painter& p, const Layer& layer) {
    const Color paper = layer.color(bone);
    const double w = p.width, h = p.height, roll = h * 0.11;
    Canvas sheet = p.canvas.empty();
    sheet.rect(w * 0.1, roll, w * 0.8, h - 2 * roll).fill(clayBright);
    for (double y : {1.0, h - roll * 1.75 - 2}) {
        sheet.roundRect(w * 0.05, y, w * 0.9, roll * 1.75, roll * 0.8).fillKeep(paper);
        sheet.stroke(glaze, std::max(1.0, w * 0.018));
        for (double x : {w * 0.05 + roll * 0.55, w * 0.95 - roll * 0.55})
            sheet.ellipse(x, y + roll * 0.87, roll * 0.28, roll * 0.5).stroke(hex(0x6b4222).with_alpha(0.8), 1);
    }
    p.canvas.paintWithShadow(sheet, {1.5, 2, 0.5});
    p.look = blackFigure(0.6);
}

// Worn parchment with a thin dark line, for pictures of goods.
void sheet(Painter& p, const Layer& layer) {
    const Color paper = layer.color(bone);
    const double w = p.width, h = p.height;
    Canvas sheet = p.canvas.empty();
    sheet.roundRect(1.5, 1, w - 3, h - 4, w * 0.06).fill(paper);
    const double edge = layer.number("edge", 2);
    if (edge > 0)
        sheet.roundRect(1.5 + edge / 2, 1 + edge / 2, w - 3 - edge, h - 4 - edge, w * 0.055)
            .stroke(layer.color("line", glaze), edge);
    p.canvas.paintWithShadow(sheet, {1.5, 2, 0.45});
    p.look = lightFigure(0.72, glaze);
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
    outline(0).fill(face);
    const double line = std::max(1.2, s * 0.035);
    outline(line / 2).stroke(layer.color("line", gold), line);
    p.canvas.paintWithShadow(plate, {1, 1.6, 0.5});
    p.look = Look{.size = 0.64};
}

// Sets the look without a ground: "look bone", "look fired" for what will lie on clay.
void look(Painter& p, const Layer& layer) {
    p.look = lightFigure(layer.size(0.94), layer.color(bone));
    p.look.y = layer.number("y", 0.5);
    if (layer.has("fired")) p.look = blackFigure(layer.size(0.94));
    if (layer.has("rim")) p.look.rim = layer.color("rim", glaze);
    if (layer.has("in")) p.look.inner = layer.color("in", bone);
}

// A shield seen from the front.
void shieldPlate(Painter& p, const Layer& layer) {
    const Color asked = layer.color(glaze), face = p.look.onClay && asked != clayBright ? fired(asked) : asked;
    const double s = layer.size(0.94) * p.shorter(), x = layer.number("x", 0.5) * p.width,
                 y = layer.number("y", 0.5) * p.height;
    Canvas& c = p.canvas;
    c.circle(x, y, s / 2 - 0.5).fill(glaze);
    c.circle(x, y, s * 0.42).fillKeep(face);
    c.stroke(gold, std::max(1.2, s * 0.04));
    if (layer.has("plain")) return;
    star(c, x, y, s * 0.31, 8, 0.42);
    c.fill(bone);
}

constexpr NamedShape all[] = {{"medallion", medallion}, {"metope", metope}, {"panel", panel},
                              {"tablet", stone},        {"scroll", scroll}, {"sheet", sheet},
                              {"badge", badge},         {"look", look},     {"aspis", shieldPlate}};

}  // namespace

std::span<const NamedShape> groundShapes() { return all; }

}  // namespace korvadia::art
