// Things that must be told apart at the size of a fingertip: few parts, strong outlines.
#include <utility>

#include "Drawing.h"

namespace korvadia::art {

namespace {

// Parts are painted from back to front, as in the other signs here: the blade reaches down to 36
// and hides the top of the shaft, which begins at 30. "shaft" colours the wood, the layer's own
// colour the blade.
void spearSign(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    d.paint("M45,30 H55 V112 H45Z", layer.color("shaft", hex(0xd99a56)));
    d.paint("M50,-14 L65,14 L55,36 H45 L35,14Z", layer.color(hex(0xe4e8ea)));
    d.lines("M50,-2 V30", glaze, d.edge * 0.5);
}

void clubSign(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color wood = layer.color(hex(0xc07a3c));
    // One closed outline, about 10 wide at the grip and widening to a round head, so no seam shows
    // between the two.
    d.paint("M45,106 L33,22 C28,-10 72,-10 67,22 L55,106 C54,111 46,111 45,106Z", wood);
    d.lines("M43,12 V20 M57,4 V12 M51,30 V38", glaze, d.edge);
}

void arrowSign(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    d.paint("M46,24 H54 V104 H46Z", hex(0xd99a56));
    d.paint("M50,-12 L70,26 L50,17 L30,26Z", layer.color(hex(0xe4e8ea)));
    // Two feathers in one path, mirrored about x = 50: 46 answers to 54 and 30 to 70. A change on
    // one side needs its twin.
    d.paint("M46,76 L30,88 V114 L46,102Z M54,76 L70,88 V114 L54,102Z", hex(0xd8442c));
}

void cradleSign(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color wood = layer.color(hex(0xc07a3c));
    d.paint("M8,10 C34,8 42,26 42,50 H12Z", lighter(wood, 0.1));
    d.disc(35, 41, 11, 11, hex(0xf0c49c));
    d.lines("M29,41 q2.5,3 5,0 M38,41 q2.5,3 5,0", glaze, 1.8);
    d.paint("M42,52 C44,30 78,34 92,52Z", hex(0xfaf0dc));
    // The body comes after the hood, the head and the blanket, because its upper edge at 48 has to
    // cover their lower ends at 50 to 52.
    d.paint("M6,48 H96 L84,80 H18Z", wood);
    d.lines("M34,52 L38,76 M66,52 L64,76", darker(wood, 0.45), d.edge * 0.7);
    // The same curve twice, first dark and 2 * d.edge wider, then in wood, which leaves an outline
    // of d.edge on both sides.
    for (auto [color, wide] : {std::pair{glaze, 7 + 2 * d.edge}, {lighter(wood, 0.2), 7.0}})
        d.lines("M6,80 C26,96 76,96 96,80", color, wide);
}

// A hill of rock with a way into the dark.
void caveSign(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color rock = layer.color(hex(0xb7a48c));
    d.paint("M2,92 L8,58 L20,44 L26,24 L44,8 L62,10 L78,28 L84,48 L94,60 L98,92Z", rock);
    // The bright side reuses the hill's left corners from (8,58) to (44,8), so both outlines must
    // be moved together.
    d.paint("M8,58 L20,44 L26,24 L44,8 L40,26 L30,38 L26,54Z", lighter(rock, 0.4));
    d.lines("M62,10 L66,24 L78,28 M84,48 L76,52 M94,60 L86,70", darker(rock, 0.5), d.edge * 0.8);
    d.paint("M26,92 L28,62 L38,46 L52,40 L66,48 L73,64 L75,92Z", hex(0x1a0f0c));
    // The boulders come last, as they lie over the lower corners of the dark opening.
    d.paint("M14,94 L20,82 L31,83 L36,94Z M68,94 L72,84 L84,82 L90,94Z", lighter(rock, 0.15));
}

// Burnt logs under the last smoke.
void embersSign(Painter& p, const Layer& layer) {
    Drawing d(p, layer);
    const Color smoke = layer.color(hex(0xe6e0d6));
    // The dark run is wider by 2 * d.edge and goes first, so the smoke keeps a rim that stands out
    // on pale ground.
    for (auto [color, wide] : {std::pair{glaze, 8 + 2 * d.edge}, {smoke, 8.0}})
        d.lines("M34,62 C18,46 48,38 34,20 M62,62 C44,42 78,30 60,4", color, wide);
    d.paint("M4,70 L12,60 L96,84 L90,96Z", hex(0x5a4a44));
    // Painted second, so this log lies across the other one.
    d.paint("M96,70 L88,60 L4,84 L10,96Z", hex(0x6f5c52));
}

// "shaft" is the name under which the arrow is entered; spearSign uses the same word for a colour
// of its layer.
constexpr NamedShape all[] = {{"spear", spearSign},   {"club", clubSign}, {"shaft", arrowSign},
                              {"cradle", cradleSign}, {"cave", caveSign}, {"embers", embersSign}};

}  // namespace

std::span<const NamedShape> signShapes() { return all; }

}  // namespace korvadia::art
