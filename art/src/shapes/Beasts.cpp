// Beasts, tame and wild.
#include <cmath>
#include <tuple>

#include "../Ornaments.h"
#include "Drawing.h"

namespace korvadia::art {

namespace {

// Painted from back to front: the fan, then the body over the feathers' roots, then eye, crest and
// legs.
void peacockObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    for (int i = 0; i < 9; ++i) {
        // Each feather is the same outline turned about (54, 74), from -1.08 to 1.08 radians.
        // Without save and restore the turns would add up.
        cairo_save(d.c.cairo());
        cairo_translate(d.c.cairo(), 54, 74);
        cairo_rotate(d.c.cairo(), (i - 4) * 0.27);
        d.paint("M0,0 C-8,-26 -9,-50 0,-66 C9,-50 8,-26 0,0Z", i % 2 ? hex(0x4f7f4a) : hex(0x3f7f78));
        d.disc(0, -54, 5, 6.5, gold);
        d.c.circle(0, -54, 2.6).fill(hex(0x24508a));
        cairo_restore(d.c.cairo());
    }
    d.paint("M36,40 C30,24 16,24 14,34 L6,38 L15,41 C22,46 22,56 26,70 C32,94 70,96 74,76 C60,70 44,62 36,40Z",
            hex(0x2f6f9a));
    d.c.circle(20, 34, 2.2).fill(white);
    d.lines("M22,26 L18,12 M25,25 L26,11 M28,26 L33,13 M46,92 V99 M56,92 V99", ink, 2.6);
}

// Beasts on four legs: "beast dogs" with three heads, "beast lion" with a mane, wings and a sting.
void beastObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const bool dogs = layer.has("dogs");
    // Shifts all that follows to the left, which leaves room for the muzzles.
    if (dogs) cairo_translate(d.c.cairo(), -4, 0);
    const Color fur = layer.color(dogs ? hex(0x4a3a36) : hex(0xd08a3c));
    if (dogs) {
        // The same line twice, first wider in ink: half of the edge shows on either side as an
        // outline.
        d.lines("M20,56 C6,50 2,36 12,28", ink, 5 + d.edge);
        d.lines("M20,56 C6,50 2,36 12,28", fur, 5);
    } else {
        d.lines("M20,56 C2,50 -2,20 18,14 C28,12 34,20 28,26", ink, 6 + d.edge);
        d.lines("M20,56 C2,50 -2,20 18,14 C28,12 34,20 28,26", hex(0x9a3a24), 6);
        d.paint("M24,22 L38,34 L26,32Z", hex(0x5b1f14));
        // The wing comes before the trunk, which then covers its root.
        d.paint("M52,50 C34,40 30,20 38,4 C46,14 54,12 62,8 C60,18 68,22 74,22 C66,32 66,44 52,50Z", hex(0x7a3a1c));
        d.lines("M50,46 C44,34 42,20 40,10 M52,46 C54,34 58,22 60,14", hex(0x3a1a0e), 1.4);
    }
    // One outline serves both pairs of legs. The far pair is darker, moved 9 to the right and
    // painted before the trunk; the near pair comes after it, so the trunk lies between them.
    auto legs = [&](double dx, Color color) {
        cairo_save(d.c.cairo());
        cairo_translate(d.c.cairo(), dx, 0);
        d.paint("M18,58 L36,62 L30,78 L34,90 L38,95 H24 L22,80 L16,70Z M60,60 H75 L72,78 L74,90 L80,95 H66 L63,80Z",
                color);
        cairo_restore(d.c.cairo());
    };
    legs(9, darker(fur, 0.35));
    d.paint("M16,62 C14,50 26,46 40,48 C54,48 62,42 72,44 C82,48 82,62 74,68 C62,74 50,66 38,70 C28,74 18,72 16,62Z",
            fur);
    legs(0, fur);
    if (!dogs) {
        // The mane goes before the face, which hides its middle. The fill keeps the path so that
        // the stroke can outline the same star.
        star(d.c, 76, 42, 22, 11, 0.72);
        d.c.fillDownKeep(hex(0xa8501f), hex(0x6f2f14), 20, 64);
        d.c.stroke(ink, d.edge);
        d.paint("M68,32 C76,26 86,30 88,38 L98,44 C98,50 92,52 86,52 C78,56 68,52 66,44Z", lighter(fur, 0.2));
        d.c.circle(83, 38, 2.2).fill(ink);
        d.lines("M90,48 L97,47", ink, 2);
        // What follows belongs to the dogs alone.
        return;
    }
    // Three heads from one outline, each with its own neck root and tilt. The muzzle points right,
    // so a negative turn lifts it: -0.85 looks up, 0.35 looks down. The head with the tilt between
    // these comes last and lies on top.
    for (auto [x, y, turn] : {std::tuple{64.0, 50.0, -0.85}, {72.0, 56.0, 0.35}, {70.0, 50.0, -0.28}}) {
        cairo_save(d.c.cairo());
        cairo_translate(d.c.cairo(), x, y);
        cairo_rotate(d.c.cairo(), turn);
        d.paint("M-8,8 C0,-2 2,-8 4,-14 L2,-26 L11,-18 L18,-16 L32,-9 C34,-5 32,-2 28,-2 L18,-1 C14,4 12,10 6,14Z",
                lighter(fur, 0.08));
        d.c.circle(14, -11, 1.9).fill(hex(0xf0b030));
        d.lines("M21,-4 L31,-5", ink, 1.6);
        d.lines("M-4,9 L8,0", hex(0xb5301f), 3.4);
        cairo_restore(d.c.cairo());
    }
}

// Short legs and a heavy trunk: "herd boar" with tusks and bristles, "herd cow" with horns.
void herdObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const bool boar = layer.has("boar");
    // The darker tone is for the legs on the far side, painted first; the near legs close the
    // method, so they cover the trunk's lower edge.
    const Color fur = layer.color(boar ? hex(0x5a3a2a) : hex(0x8a4f2c)), far = darker(fur, 0.35);
    d.paint("M30,66 L43,68 L41,82 L42,94 H30 L29,82Z M66,66 H78 L75,82 L76,94 H65 L65,82Z", far);
    if (boar) {
        d.lines("M14,48 C6,46 4,54 8,58 C12,60 12,54 8,53", ink, 3 + d.edge * 0.6);
        // The bristles lie under the trunk, so only their tips stand out above the back.
        d.paint(
            "M13,50 L14,37 L21,40 L22,30 L29,33 L32,23 L38,27 L43,18 L48,23 L54,15 L59,21 L65,16 L68,23 L74,22 L78,36 "
            "Z",
            darker(fur, 0.5));
        d.paint(
            "M12,60 C10,40 28,28 46,26 C60,22 74,28 81,40 L99,58 C101,66 96,71 90,71 C82,74 76,76 68,76 C50,80 30,80 "
            "22,76 "
            "C14,74 12,68 12,60Z",
            fur);
        d.paint("M66,32 L66,16 L78,30Z", darker(fur, 0.15));
        d.paint("M84,66 C82,56 88,48 93,46 C92,54 94,60 93,67Z", hex(0xfff4dc));
        d.c.circle(80, 46, 2.6).fill(hex(0xf0b030));
        d.c.circle(96, 62, 1.6).fill(ink);
    } else {
        d.lines("M12,42 C4,46 6,60 4,70", ink, 3 + d.edge);
        d.lines("M12,42 C4,46 6,60 4,70", fur, 3);
        d.paint(
            "M10,46 C12,34 28,34 46,36 C58,36 66,32 72,34 L80,48 C80,60 76,68 68,70 C50,76 30,74 18,70 C10,66 10,56 "
            "10,46Z",
            fur);
        d.paint("M30,38 C40,38 46,48 38,54 C30,58 22,48 30,38Z", hex(0xf2e3c6), 0.1, 0.1);
        // The horns precede the head, which covers their roots.
        d.lines("M74,26 C68,22 68,14 72,10 M86,25 C92,20 92,14 88,10", ink, 2.6 + d.edge);
        d.lines("M74,26 C68,22 68,14 72,10 M86,25 C92,20 92,14 88,10", hex(0xf2e3c6), 2.6);
        d.paint("M68,30 C74,22 86,22 90,30 L97,44 C97,50 92,52 88,51 C78,52 70,44 68,30Z", lighter(fur, 0.1));
        d.c.circle(84, 34, 2.2).fill(ink);
    }
    d.paint("M18,64 L33,68 L30,82 L31,96 H18 L18,82Z M54,68 L68,66 L66,82 L67,96 H54 L55,82Z", fur);
}

// Necks of a serpent that rise from below and end in heads: "serpents green heads=5".
void serpentsObject(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color skin = layer.color(hex(0x5f8f3c));
    const int heads = int(layer.number("heads", 5));
    // The common body is painted first, and the necks rise in front of it.
    d.paint("M22,99 C20,76 34,66 50,66 C66,66 80,76 78,99Z", darker(skin, 0.15));
    for (int k = 0; k < heads; ++k) {
        // Five heads are drawn in the order 0, 4, 1, 3, 2, so the middle one ends on top.
        const int i = k % 2 ? heads - 1 - k / 2 : k / 2;  // from both sides inward
        // t runs from -1 at the left to 1 at the right; a single head gets 0, which avoids a
        // division by zero. The outer heads hang lower: with five, the first is at y 50, the
        // second at 31.5 and the middle one at 16. The middle head looks right and stands 5 to the
        // left to make up for it.
        const double t = heads > 1 ? 2.0 * i / (heads - 1) - 1 : 0, side = t < -0.01 ? -1 : 1, far = std::abs(t),
                     x = 50 + t * 27 - (far < 0.1 ? 5 : 0), y = 16 + far * far * 34 + (i % 2) * 7, root = 50 + t * 16;
        // The path is built anew for each pass: ink for the outline, skin, then a thin light.
        auto neck = [&](Color color, double thick) {
            cairo_move_to(d.c.cairo(), root, 84);
            cairo_curve_to(d.c.cairo(), root + t * 26, 66, x - side * 22, y + 22, x, y);
            d.c.stroke(color, thick);
        };
        const Color shade = i % 2 ? darker(skin, 0.16) : skin;
        neck(ink, 9 + d.edge * 1.6);
        neck(shade, 9);
        neck(lighter(shade, 0.4), 2);
        cairo_save(d.c.cairo());
        cairo_translate(d.c.cairo(), x, y);
        // A side of -1 mirrors the head, so that heads left of the middle look left.
        cairo_scale(d.c.cairo(), side, 1);
        d.paint("M2,2 L18,6 L14,12 C6,13 -2,10 -4,5Z", darker(shade, 0.15));
        d.paint("M-8,4 C-10,-8 0,-11 6,-8 L20,-1 C21,3 19,5 15,5 L4,4 C0,7 -4,8 -8,4Z", lighter(shade, 0.12));
        d.paint("M-6,-6 L-13,-13 L0,-9Z", layer.color("crest", gold));
        d.c.circle(4, -3, 2).fill(hex(0xffd95a));
        cairo_restore(d.c.cairo());
    }
}

constexpr NamedShape all[] = {
    {"beast", beastObject}, {"herd", herdObject}, {"serpents", serpentsObject}, {"peacock", peacockObject}};

}  // namespace

// The span refers to a constant array with static lifetime, so it stays valid after the call.
std::span<const NamedShape> beastShapes() { return all; }

}  // namespace korvadia::art
