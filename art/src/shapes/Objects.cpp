// Goods, letters, houses and ships for where a silhouette says too little.
#include <cmath>
#include <string>
#include <utility>

#include "../Ornaments.h"
#include "Drawing.h"

namespace korvadia::art {

namespace {

// Draws a lying scroll with its band and seal, then leaves the tilt to the matrix, so the shapes
// below keep plain upright coordinates.
void rolledObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color paper = layer.color(hex(0xeedcb8));
    // Turns about the middle of the 100 by 100 square, not about its corner. The matrix must be
    // set before the first path, since cairo applies it to points as they are added. Minus 0.6
    // radians, about 34 degrees, lifts the right end.
    cairo_translate(d.c.cairo(), 50, 50), cairo_rotate(d.c.cairo(), -0.6), cairo_translate(d.c.cairo(), -50, -50);
    d.paint("M14,33 H86 C96,33 96,67 86,67 H14 C4,67 4,33 14,33Z", paper);
    // The open end is as high as the roll, 17 each way from y 50, and reaches x 94, just past the
    // bulge of the curve under it. fillKeep leaves the path in place for the stroke that follows.
    d.c.ellipse(86, 50, 8, 17).fillKeep(darker(paper, 0.12));
    d.c.stroke(glaze, d.edge);
    d.c.ellipse(86, 50, 3, 8).stroke(glaze, d.edge * 0.7);
    // Band and seal ask for the same "ribbon" colour with the same default, so change both
    // together.
    d.paint("M40,33 H54 V67 H40Z", layer.color("ribbon", hex(0xb5301f)));
    d.disc(47, 56, 9, 9, layer.color("ribbon", hex(0xb5301f)));
}

void unrolledObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color paper = layer.color(hex(0xf4e6ca));
    d.paint("M17,16 H83 V84 H17Z", paper);
    // The writing goes on before the two rolls, and its last line stops short at x 56 like the end
    // of a paragraph.
    if (!layer.has("blank")) d.lines("M27,34 H73 M27,45 H73 M27,56 H73 M27,67 H56", hex(0x8a6a48), 3.6);
    // The rolls come last because they hide the sheet's cut ends: this one covers y 7 to 24, while
    // the sheet begins at 16.
    d.paint("M10,7 H90 C96,7 96,24 90,24 H10 C4,24 4,7 10,7Z", paper);
    d.paint("M10,76 H90 C96,76 96,93 90,93 H10 C4,93 4,76 10,76Z", paper);
}

void coinObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    d.keepsColor = true;
    const Color metal = layer.color(gold);
    // The dark disc is one unit larger and sits two lower, so it shows as a rim about 3 deep below
    // the coin and disappears behind it at the top.
    d.c.circle(50, 52, 45).fill(glaze);
    d.c.circle(50, 50, 44).fill(lighter(metal, 0.1));
    d.c.circle(50, 50, 44).stroke(glaze, d.edge);
    d.c.circle(50, 50, 35).stroke(darker(metal, 0.3), d.edge * 0.7);
    // A sign named in the recipe is struck in the middle. Without one, star() lays an
    // eight-pointed path that the fill after it colours.
    if (const std::string sign = layer.text("sign"); !sign.empty())
        d.emblem(sign, 50, 50, 54, glaze);
    else
        star(d.c, 50, 50, 26, 8, 0.45), d.c.fill(lighter(metal, 0.8));
}

// Piles of coins; "few" for a smaller heap.
void moneyObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    d.keepsColor = true;
    const Color metal = layer.color(gold);
    // `base` is the height of the lowest coin, and each further coin lies `thick` above it.
    // Drawing from the bottom up lets a coin cover the one beneath: base 52, two coins and a
    // thickness of 17 give coins at 52 and 35.
    auto pile = [&](double x, double base, int count, double wide, double thick) {
        for (int i = 0; i < count; ++i) {
            const double y = base - i * thick;
            // The coin's side is the same ellipse, shifted down by 0.6 of the thickness and
            // painted before the face.
            d.c.ellipse(x, y + thick * 0.6, wide, wide * 0.42).fillKeep(darker(metal, 0.1));
            d.c.stroke(glaze, d.edge * 0.8);
            // The last coin of a pile is the top one and gets the brightest face.
            d.c.ellipse(x, y, wide, wide * 0.42).fillKeep(lighter(metal, i + 1 == count ? 0.4 : 0.1));
            d.c.stroke(darker(metal, 0.65), d.edge * 0.6);
        }
        // The inner ring belongs to the top coin, so its height repeats the loop's last y. This
        // expects at least one coin in the pile.
        d.c.ellipse(x, base - (count - 1) * thick, wide * 0.55, wide * 0.2).stroke(darker(metal, 0.4), d.edge * 0.7);
    };
    // "few" wins over "heap" if both are given. The piles hold 3 coins for "few", 7 for "heap" and
    // 6 otherwise. In each case the piles go from the smaller base to the larger, so that nearer
    // ones cover those behind.
    if (layer.has("few")) {
        pile(36, 52, 2, 31, 17);
        pile(64, 72, 1, 31, 17);
    } else if (layer.has("heap")) {
        pile(56, 40, 2, 25, 15);
        pile(27, 66, 3, 25, 15);
        pile(70, 78, 2, 27, 15);
    } else {
        pile(32, 70, 4, 27, 15);
        pile(70, 78, 2, 26, 15);
    }
}

void logsObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    d.keepsColor = true;
    const Color bark = layer.color(hex(0x8a5a33)), cut = hex(0xe8bf86);
    // (x, y) is the middle of the cut face at the left end. The bark starts at the top of that
    // face, runs 36 right and 14 up, rounds the far end and comes back to the bottom of the face.
    auto log = [&](double x, double y) {
        const std::string at = "M" + std::to_string(x) + "," + std::to_string(y - 17);
        // The joined string is a temporary that lives until this statement ends, so its pointer is
        // good for the call and no longer.
        d.paint((at + " l36,-14 a12,17 0 0 1 0,34 l-36,14Z").c_str(), bark);
        d.lines(("M" + std::to_string(x + 16) + "," + std::to_string(y - 13) + " l22,-8.5 M" + std::to_string(x + 17) +
                 "," + std::to_string(y + 3) + " l24,-9")
                    .c_str(),
                darker(bark, 0.5), d.edge * 0.6);
        // Painted over the bark to hide its straight left end; the height of 17 each way must
        // match the path above.
        d.c.ellipse(x, y, 13.5, 17).fillKeep(cut);
        d.c.stroke(glaze, d.edge);
        d.c.ellipse(x, y, 7, 9).stroke(hex(0xa8703c), d.edge * 0.7);
        d.c.ellipse(x, y, 2, 2.5).fill(hex(0xa8703c));
    };
    // The order matters where logs overlap: the second log's bark reaches x 69, and the face of
    // the third, from 39.5 to 66.5, has to lie over it.
    log(42, 40);
    log(21, 70);
    log(53, 74);
}

void stonesObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    d.keepsColor = true;
    const Color rock = layer.color(hex(0xb5ac9c));
    // (x, y) is the upper left corner of the front face. Top and side recede by `deep` to the
    // right and 0.7 of it upwards: with x 26, y 26 and deep 14 the back edge starts at 40, 16.2.
    auto block = [&](double x, double y, double w, double h, double deep) {
        // The trailing space keeps neighbouring numbers apart in the path text.
        auto n = [](double v) { return std::to_string(v) + " "; };
        d.paint(("M" + n(x) + n(y) + "h" + n(w) + "v" + n(h) + "h" + n(-w) + "Z").c_str(), rock);
        d.paint(("M" + n(x) + n(y) + "l" + n(deep) + n(-deep * 0.7) + "h" + n(w) + "l" + n(-deep) + n(deep * 0.7) + "Z")
                    .c_str(),
                lighter(rock, 0.4));
        d.paint(
            ("M" + n(x + w) + n(y) + "l" + n(deep) + n(-deep * 0.7) + "v" + n(h) + "l" + n(-deep) + n(deep * 0.7) + "Z")
                .c_str(),
            darker(rock, 0.32));
        // The cracks are placed by shares of width and height, from 25 to 45 and from 60 to 78
        // percent across, so they stay on the front face of a block of any size.
        d.lines(("M" + n(x + w * 0.25) + n(y + h * 0.35) + "l" + n(w * 0.2) + n(h * 0.15) + "M" + n(x + w * 0.6) +
                 n(y + h * 0.7) + "l" + n(w * 0.18) + n(-h * 0.14))
                    .c_str(),
                darker(rock, 0.4), d.edge * 0.6);
    };
    // The upper block lies behind and goes first; the tops of the two lower ones reach above its
    // bottom edge at 54 and cover it.
    block(26, 26, 36, 28, 14);
    block(5, 59, 34, 30, 12);
    block(46, 61, 34, 29, 14);
}

// Draws in its own 100 by 100 square, moved to (x, y) and scaled by `s`. The save and restore
// around it give the caller back the old matrix.
void temple(Drawing& d, double x, double y, double s, Color marble, Color roof) {
    cairo_save(d.c.cairo());
    cairo_translate(d.c.cairo(), x, y);
    cairo_scale(d.c.cairo(), s, s);
    d.paint("M16,38 H84 V82 H16Z", darker(marble, 0.62));
    // The shafts run from y 40 to 82. The beam and the steps are painted after them and overlap
    // both ends by one unit, so no gap shows.
    for (double at : {14.0, 31.5, 49.0, 66.5}) {
        d.paint(("M" + std::to_string(at + 3) + ",40 h13 v42 h-13Z").c_str(), marble);
        d.lines(("M" + std::to_string(at + 7.5) + ",44 v36 M" + std::to_string(at + 11.5) + ",44 v36").c_str(),
                darker(marble, 0.3), d.edge * 0.4);
    }
    d.paint("M10,31 H90 V41 H10Z", marble);
    d.paint("M6,32 L50,6 L94,32Z", roof);
    d.paint("M20,30 L50,13 L80,30Z", lighter(marble, 0.2));
    d.paint("M10,81 H90 V88 H10Z M4,88 H96 V95 H4Z", marble);
    cairo_restore(d.c.cairo());
}

void templeObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    // The layer's colour goes to the roof here, and the marble is fixed; bigTempleObject does the
    // reverse.
    temple(d, 0, 0, 1, hex(0xf0e4cf), layer.color(hex(0xb8512c)));
}

void flagObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color cloth = layer.color(hex(0xb5301f));
    d.paint("M22,8 H29 V96 H22Z", hex(0x8a5a33));
    d.disc(25.5, 8, 6, 6, gold);
    // The cloth begins at x 29, the right side of the staff, and the point at 80,34 cuts in
    // between the two tails.
    d.paint("M29,14 C44,4 56,24 72,16 C80,13 86,14 92,18 L80,34 L90,54 C74,46 62,62 46,56 C40,54 34,54 29,58Z", cloth);
}

// A swallow-tailed pennant on a short staff.
void markObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    d.paint("M46,6 H54 V96 H46Z", hex(0x8a5a33));
    d.paint("M54,10 L96,26 L54,46Z", layer.color(white));
    // The mound comes last so that it covers the foot of the staff.
    d.disc(50, 94, 15, 5, hex(0x8a6a48));
}

void boltObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color c = layer.color(p.look.onClay ? glaze : gold);
    d.paint("M58,3 L18,54 H44 L30,97 L84,38 H55 L76,3Z", c);
    d.lines("M60,14 L34,46 H52 L46,68", bone, 3);
}

void flameObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    d.keepsColor = true;
    const Color c = layer.color(hex(0xc23f26));
    d.paint(
        "M50,3 C58,22 82,36 82,64 C82,86 66,97 50,97 C34,97 18,86 18,64 C18,50 26,42 30,30 C36,38 38,42 40,46 C48,34 "
        "50,20 50,3Z",
        c);
    // The inner tongue turns gold when fired() makes wine of the outer colour, and is bone
    // otherwise. The test is on the fired colour, not on the one the recipe asked for.
    d.c.svg(
           "M52,40 C56,52 70,58 69,72 C68,84 61,90 50,90 C39,90 32,82 32,72 C32,64 36,60 39,54 C43,60 45,62 47,64 "
           "C51,58 53,50 52,40Z")
        .fill(fired(c) == wine ? gold : bone);
}

void bagObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color cloth = layer.color(hex(0xb98a55));
    d.paint("M36,26 C28,16 26,8 30,6 C40,12 44,4 52,8 C60,4 66,12 72,6 C76,10 72,18 66,26Z", cloth);
    d.paint("M36,30 C14,44 6,64 10,80 C14,96 86,96 90,80 C94,64 86,44 66,30Z", cloth);
    // Neck and body leave a gap from y 26 to 30. The cord, 7 thick about y 28, closes it.
    d.lines("M34,28 H68", hex(0x6b3a1e), 7);
    if (const std::string sign = layer.text("sign"); !sign.empty()) d.emblem(sign, 50, 66, 42, hex(0x5b3520));
}

// A temple so wide that a statue stands in its middle, before the colour "in".
void bigTempleObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color marble = layer.color(hex(0xf0e4cf));
    // The building reaches from x -54 to 154, far outside the usual 0 to 100, so the picture needs
    // room at both sides.
    d.c.rect(-34, 38, 168, 48).fill(glaze);
    d.c.rect(30, 38, 40, 48).fill(layer.color("in", wine));
    // Four columns stand on each side, mirrored about x 50. The gap from 29 to 71 leaves the panel
    // in the colour "in" free for the statue.
    for (double x : {-35.0, -17.0, 1.0, 19.0, 71.0, 89.0, 107.0, 125.0}) {
        const std::string at = std::to_string(x);
        d.paint(("M" + at + ",38 h10 v48 h-10Z").c_str(), marble);
        d.paint(("M" + std::to_string(x - 1.5) + ",36 h13 v4 h-13Z").c_str(), marble);
        d.lines(("M" + std::to_string(x + 3.4) + ",43 v40 M" + std::to_string(x + 6.6) + ",43 v40").c_str(),
                darker(marble, 0.3), 0.9);
    }
    d.paint("M-40,28 H140 V36 H-40Z", marble);
    meander(d.c, -38, 29.5, 176, 5, hex(0xb8512c));
    d.paint("M-46,28 L50,-8 L146,28Z", hex(0xb8512c));
    d.c.svg("M-22,26 L50,-1 L122,26Z").fill(isLight(marble) ? bone : clayBright);
    d.paint("M-42,86 H142 V91 H-42Z M-48,91 H148 V97 H-48Z M-54,97 H154 V103 H-54Z", marble);
}

void hillObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    d.paint("M-60,90 C-20,84 10,30 50,30 C90,30 120,84 160,90Z", layer.color(laurel));
}

void scaffoldObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    // Each group of beams gets its dark pass and then its wood, so later groups cross over earlier
    // ones with their edges intact. The widths 4.4 and 2.6 leave a dark edge of 0.9 on both sides.
    for (const char* beam : {"M12,96 V14 M36,96 V4 M64,96 V4 M88,96 V14", "M6,76 H94 M6,54 H94 M6,32 H94",
                             "M12,76 L36,54 M88,54 L64,32 M36,32 L64,10"}) {
        d.lines(beam, glaze, 4.4);
        d.lines(beam, hex(0xc98a52), 2.6);
    }
}

// A levelled piece of ground.
void plotObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    d.disc(50, 70, 62, 24, clayLight);
    // Ten stones, 36 degrees apart, follow an ellipse slightly inside the edge of the ground. The
    // first lies at 110,70, so this shape too runs past the square.
    for (int i = 0; i < 10; ++i) {
        const double a = i * M_PI / 5;
        d.disc(50 + 60 * std::cos(a), 70 + 23 * std::sin(a), 5, 3.6, hex(0xc4baa8));
    }
}

// Spears in a row, their points up: "lances red count=4".
void lancesObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color blade = layer.color(hex(0xd8dada));
    // The fraction is cut off, and a count of zero or less draws nothing.
    const int count = int(layer.number("count", 4));
    for (int i = 0; i < count; ++i) {
        // t runs from -1 at the left to 1 at the right; four lances get -1, -1/3, 1/3 and 1. A
        // single lance takes 0, which avoids a division by zero and stands it upright in the
        // middle.
        const double t = count > 1 ? 2.0 * i / (count - 1) - 1 : 0;
        cairo_save(d.c.cairo());
        // The feet of four lances stand at x 20, 40, 60 and 80. The turn grows with t, so the
        // points fan outwards.
        cairo_translate(d.c.cairo(), 50 + t * 30, 98);
        cairo_rotate(d.c.cairo(), t * 0.16);
        d.paint("M-2.8,0 V-66 H2.8 V0Z", layer.color("shaft", hex(0xa8703c)));
        d.paint("M0,-98 L9,-74 L3,-60 H-3 L-9,-74Z", blade);
        d.c.svg("M0,-94 L7.4,-74 L2.4,-62 H0Z").fill(darker(blade, 0.35));
        cairo_restore(d.c.cairo());
    }
}

void dividersObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    // The same lines are drawn twice, wide in glaze and then 8 wide in colour, and what sticks out
    // forms the edge. The first element names std::pair so that the braces after it can take that
    // type.
    for (auto [color, thick] : {std::pair{glaze, 8 + d.edge * 1.6}, {layer.color(gold), 8.0}})
        d.lines("M50,22 L22,92 M50,22 L78,92 M50,22 V8 M36,60 C44,68 56,68 64,60", color, thick);
    d.disc(50, 24, 9, 9, hex(0xb07f3c));
}

// The text is the name to look up, and it need not resemble the function's: "banner" runs
// flagObject and "blaze" runs flameObject. A new shape needs an entry here, because the functions
// cannot be named outside this file.
constexpr NamedShape all[] = {{"lances", lancesObject}, {"dividers", dividersObject}, {"bigtemple", bigTempleObject},
                              {"hill", hillObject},     {"scaffold", scaffoldObject}, {"plot", plotObject},
                              {"rolled", rolledObject}, {"unrolled", unrolledObject}, {"coin", coinObject},
                              {"money", moneyObject},   {"logs", logsObject},         {"stones", stonesObject},
                              {"temple", templeObject}, {"banner", flagObject},       {"mark", markObject},
                              {"bolt", boltObject},     {"blaze", flameObject},       {"bag", bagObject}};

}  // namespace

// The span points at a constant array with static lifetime, so it stays valid after the call.
std::span<const NamedShape> objectShapes() { return all; }

}  // namespace korvadia::art
