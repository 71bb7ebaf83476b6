// The flags of the markets.
#include <map>
#include <string>
#include <vector>

#include "../Ornaments.h"
#include "../Painter.h"

namespace korvadia::art {

namespace {

// One cloth before its emblem: equal bands in painting order, from left to right when upright is
// set and from top to bottom otherwise. A colour that is repeated makes a wider band: "es" names
// yellow twice among four, so yellow takes 17 of the 34 units of height.
struct Stripes {
    bool upright;
    std::vector<unsigned> colors;
};

// Keyed by the text of the layer's "of". A new key needs an entry here even when emblem() draws
// nearly everything, since flag() looks it up first. A single colour gives a plain field, and
// codes such as "de" or "fr" are finished by their bands alone.
const std::map<std::string, Stripes> stripes = {
    {"ar", {false, {0x74acdf, 0xffffff, 0x74acdf}}},
    {"br", {false, {0x229e45}}},
    {"cz", {false, {0xffffff, 0xd7141a}}},
    {"de", {false, {0x1a1a1a, 0xdd1c1c, 0xffce00}}},
    {"dk", {false, {0xc8102e}}},
    {"en", {false, {0x012169}}},
    {"es", {false, {0xc60b1e, 0xffc400, 0xffc400, 0xc60b1e}}},
    {"fi", {false, {0xffffff}}},
    {"fr", {true, {0x002654, 0xffffff, 0xce1126}}},
    {"gr", {false, {0x0d5eaf, 0xffffff, 0x0d5eaf, 0xffffff, 0x0d5eaf, 0xffffff, 0x0d5eaf, 0xffffff, 0x0d5eaf}}},
    {"hu", {false, {0xce2939, 0xffffff, 0x477050}}},
    {"it", {true, {0x009246, 0xffffff, 0xce2b37}}},
    {"jp", {false, {0xffffff}}},
    {"kr", {false, {0xffffff}}},
    {"mx", {true, {0x006847, 0xffffff, 0xce1126}}},
    {"nl", {false, {0xae1c28, 0xffffff, 0x21468b}}},
    {"no", {false, {0xba0c2f}}},
    {"pl", {false, {0xffffff, 0xdc143c}}},
    {"pt", {true, {0x046a38, 0x046a38, 0xda291c, 0xda291c, 0xda291c}}},
    {"ro", {true, {0x002b7f, 0xfcd116, 0xce1126}}},
    {"ru", {false, {0xffffff, 0x0039a6, 0xd52b1e}}},
    {"se", {false, {0x006aa7}}},
    {"sk", {false, {0xffffff, 0x0b4ea2, 0xee1c25}}},
    {"tr", {false, {0xe30a17}}},
    {"us", {false, {0xb22234, 0xffffff, 0xb22234, 0xffffff, 0xb22234, 0xffffff, 0xb22234}}},
    {"zz", {false, {0xffffff}}},
};

// On a field of 48 x 34.
void emblem(Canvas& c, const std::string& of) {
    // The bars cross at (16, 17), a third along and half way down. With thick = 5 the upright one
    // covers x from 13.5 to 18.5.
    auto cross = [&](Color color, double thick) {
        c.rect(16 - thick / 2, 0, thick, 34).fill(color);
        c.rect(0, 17 - thick / 2, 48, thick).fill(color);
    };
    if (of == "dk") cross(white, 5);
    if (of == "fi") cross(hex(0x003580), 8);
    if (of == "se") cross(hex(0xfecc02), 6);
    // The comma keeps both calls under the one condition. The narrow cross must come second: 4
    // over 8 leaves 2 units of white on either side.
    if (of == "no") cross(white, 8), cross(hex(0x00205b), 4);
    if (of == "jp") c.circle(24, 17, 9).fill(hex(0xbc002d));
    if (of == "ar") {
        star(c, 24, 17, 5, 12, 0.6);
        c.fill(hex(0xf6b40e));
    }
    if (of == "br") {
        c.svg("M24,3 L44,17 L24,31 L4,17Z").fill(hex(0xf8e509));
        c.circle(24, 17, 7).fill(hex(0x2b49a3));
        c.svg("M17.5,15 C22,14 27,16 30.5,20").stroke(white, 1.5);
    }
    // The point of the wedge lies at (24, 17), where the two bands meet.
    if (of == "cz") c.svg("M0,0 L24,17 L0,34Z").fill(hex(0x11457e));
    if (of == "gr") {
        // The canton of 19 covers about five of the nine stripes (5 * 34 / 9 = 18.9). Its white
        // arms are a fifth of it, 3.8, and start after two fifths, at 7.6.
        c.rect(0, 0, 19, 19).fill(hex(0x0d5eaf));
        c.rect(7.6, 0, 3.8, 19).fill(white);
        c.rect(0, 7.6, 19, 3.8).fill(white);
    }
    if (of == "en") {
        c.svg("M0,0 L48,34 M48,0 L0,34").stroke(white, 7);
        c.svg("M0,0 L48,34 M48,0 L0,34").stroke(hex(0xc8102e), 2.6);
        // The upright cross follows the diagonals so that it covers them where they meet; 6.4 of
        // red over 11 of white leaves a rim of 2.3.
        c.svg("M24,0 V34 M0,17 H48").stroke(white, 11);
        c.svg("M24,0 V34 M0,17 H48").stroke(hex(0xc8102e), 6.4);
    }
    if (of == "kr") {
        c.circle(24, 17, 8).fill(hex(0xcd2e3a));
        // The red disc is laid whole, then this path covers its lower half. The two small arcs
        // bend opposite ways and make the wavy border.
        c.svg("M16,17 A4,4 0 0 0 24,17 A4,4 0 0 1 32,17 A8,8 0 0 1 16,17Z").fill(hex(0x0047a0));
        c.svg("M7,9 L12,5 M9,11 L14,7 M36,7 L41,11 M34,9 L39,13 M7,25 L12,29 M9,23 L14,27 M36,27 L41,23 M34,25 L39,21")
            .stroke(black, 1.6);
    }
    if (of == "mx") {
        c.circle(24, 17, 5).fill(hex(0x8a5a30));
        c.svg("M18,19 C20,25 28,25 30,19").stroke(hex(0x006847), 1.8);
    }
    if (of == "pt") {
        // Centred on x = 19, close to the border of the green: two of five bands end at 48 * 2 / 5
        // = 19.2.
        c.circle(19, 17, 7).fill(hex(0xffe000));
        c.roundRect(15.5, 13, 7, 8, 3).fill(hex(0xda291c));
        c.roundRect(17, 14.5, 4, 5, 2).fill(white);
    }
    if (of == "es") c.roundRect(11, 12, 7, 9, 2).fill(hex(0xad1519));
    if (of == "sk") {
        // fillKeep leaves the path in place, so the stroke that follows outlines the same shield.
        c.svg("M7,8 H23 V19 C23,24 18,27 15,28 C12,27 7,24 7,19Z").fillKeep(hex(0xee1c25));
        c.stroke(white, 1.6);
        c.svg("M15,11 V22 M11,14 H19 M10.5,18 H19.5").stroke(white, 2);
        c.svg("M9,24 C11,20 13,21 15,22 C17,21 19,20 21,24 L15,27.5Z").fill(hex(0x0b4ea2));
    }
    if (of == "tr") {
        c.circle(18, 17, 8.5).fill(white);
        // The crescent is what this disc leaves of the white one. Its red must equal the field
        // colour in the table, and it reaches to x = 27, past the white edge at 26.5, so the
        // crescent stays open on the right.
        c.circle(20.2, 17, 6.8).fill(hex(0xe30a17));
        star(c, 29, 17, 4.6, 5, 0.4, -18);
        c.fill(white);
    }
    if (of == "us") {
        c.rect(0, 0, 21, 19.4).fill(hex(0x3c3b6e));
        // Twelve dots in three rows of four. The integer division i / 4 gives the row before it is
        // multiplied: i = 7 is column 3, row 1, at (17.9, 9.6).
        for (int i = 0; i < 12; ++i) c.circle(3.2 + i % 4 * 4.9, 3.6 + i / 4 * 6, 1.1).fill(white);
    }
    if (of == "zz") {
        c.circle(24, 17, 10).fillKeep(hex(0x9cc6d2));
        c.stroke(hex(0x35627a), 1.8);
        c.svg("M14,17 H34 M24,7 V27 M24,7 C17,12 17,22 24,27 M24,7 C31,12 31,22 24,27").stroke(hex(0x35627a), 1.4);
    }
}

// Builds the flag on a canvas of its own, bands first, then emblem, folds and rim, so that the
// finished cloth casts one shadow when it is laid on the painter's canvas.
void flag(Painter& p, const Layer& layer) {
    const std::string of = layer.text("of");
    // at() throws std::out_of_range for a code that the table lacks.
    const Stripes& bars = stripes.at(of);
    Canvas cloth = p.canvas.empty();
    // From here on everything is in units of 48 x 34; a target of other proportions stretches the
    // cloth.
    cairo_scale(cloth.cairo(), p.width / 48, p.height / 34);
    cloth.roundRect(1.5, 1, 45, 30.5, 2.5);
    // The clip stays on for the rest of the cloth, so bands, emblems and folds may run to the full
    // 48 x 34 and still end at the rounded outline.
    cairo_clip(cloth.cairo());
    const double count = double(bars.colors.size());
    for (std::size_t i = 0; i < bars.colors.size(); ++i) {
        // For the second band of "fr", at is 1/3: it starts at x = 16 and is 16.5 wide. The extra
        // 0.5 runs under the next band and hides the seam; after the last band the clip cuts it
        // off.
        const double at = double(i) / count;
        (bars.upright ? cloth.rect(48 * at, 0, 48 / count + 0.5, 34) : cloth.rect(0, 34 * at, 48, 34 / count + 0.5))
            .fill(hex(bars.colors[i]));
    }
    emblem(cloth, of);
    // Two gradients of 24 units, dark at both ends and light just before the middle. They come
    // after the emblem so that it is shaded with the cloth.
    for (double x : {0.0, 24.0}) {  // the folds of the cloth
        cairo_pattern_t* fold = cairo_pattern_create_linear(x, 0, x + 24, 0);
        cairo_pattern_add_color_stop_rgba(fold, 0, 0, 0, 0, 0.2);
        cairo_pattern_add_color_stop_rgba(fold, 0.45, 1, 1, 1, 0.16);
        cairo_pattern_add_color_stop_rgba(fold, 1, 0, 0, 0, 0.2);
        cairo_set_source(cloth.cairo(), fold);
        cairo_rectangle(cloth.cairo(), x, 0, 24, 34);
        cairo_fill(cloth.cairo());
        // The context holds its own reference to the pattern, so this gives up ours; without it
        // each fold would leak.
        cairo_pattern_destroy(fold);
    }
    // The rim runs 0.5 inside the clip, so of the outer 0.7 of its stroke the last 0.2 is cut
    // away.
    cloth.roundRect(2, 1.5, 44, 29.5, 2.5).stroke(glaze, 1.4);
    p.canvas.paintWithShadow(cloth, {1, 1.5, 0.45});
}

constexpr NamedShape all[] = {{"flag", flag}};

}  // namespace

// The span views a constexpr array of static storage, so it stays valid after the call.
std::span<const NamedShape> flagShapes() { return all; }

}  // namespace korvadia::art
