// Landscapes, the logo and other large pictures.
#include <cmath>
#include <random>
#include <vector>

#include "../Lettering.h"
#include "../Ornaments.h"
#include "../Painter.h"

namespace korvadia::art {

namespace {

// The name of the game in carved gold.
void logo(Painter& p, const Layer& layer) {
    // The letters scale with the width and their baseline with the height: at w = 1000 the size is
    // 108, and the baseline sits lower when an emblem needs the room above it.
    const double w = p.width, h = p.height, size = w * 0.108, y = layer.has("emblem") ? h * 0.83 : h * 0.66;
    Canvas name = p.canvas.empty();
    // Only adds the outlines to the path. A stroke or fill uses the path up, so the letters are
    // added anew before each pass.
    auto letters = [&](double dx, double dy) { addLetters(name.cairo(), "KORVADIA", w / 2 + dx, y + dy, size); };
    letters(0, w * 0.006);
    // The passes run from wide to narrow, so each leaves a rim around the next: the dark stroke
    // shows 0.013 w outside the letters, the brown one 0.006 w, and the gold fill covers the inner
    // halves of both.
    name.stroke(hex(0x1a0f0b), w * 0.026);
    letters(0, 0);
    name.stroke(hex(0x7a4a1c), w * 0.012);
    letters(0, 0);
    name.fillDown(hex(0xfbe6a4), hex(0xc6862c), y - size, y);
    Canvas gleam = name.empty();
    addLetters(gleam.cairo(), "KORVADIA", w / 2, y, size);
    // The clip limits the pale rectangle to the inside of the letters. It sits on a canvas of its
    // own, so nothing painted later on "name" is cut by it.
    cairo_clip(gleam.cairo());
    gleam.rect(0, y - size, w, size * 0.46)
        .fillDown(white.with_alpha(0.55), white.with_alpha(0.05), y - size, y - size * 0.5);
    name.paint(gleam);
    if (layer.has("emblem")) {
        const double s = h * 0.56, x = w / 2, top = h * 0.33;
        wreath(name, x, top, s * 0.46, hex(0xd8a23e), 24);
        cairo_save(name.cairo());
        // Half of the icon's width, s * 0.27, is taken off both ways, which puts the middle of the
        // temple on the middle of the wreath.
        cairo_translate(name.cairo(), x - s * 0.27, top - s * 0.27);
        cairo_scale(name.cairo(), s * 0.54 / Icons::field, s * 0.54 / Icons::field);
        p.icons.outline("greek-temple", name.cairo());
        // The gradient runs from 0 to Icons::field because the icon's scale still holds here; it
        // must be filled before the restore.
        name.fillDown(hex(0xfbe6a4), hex(0xc6862c), 0, Icons::field);
        cairo_restore(name.cairo());
        name.glowBehind(hex(0x1a0f0b), w * 0.01, 3);
    } else {
        const double high = h * 0.1;
        meander(name, w * 0.16, y + size * 0.34, w * 0.68, high, hex(0xd8a23e));
        palmette(name, w / 2, y - size * 1.32, size * 0.62, hex(0xe2b04a));
        // The left bar runs from 0.16 w to 0.42 w and the right one from 0.58 w to 0.84 w. Their
        // outer ends meet those of the meander, and the gap between them is left for the palmette.
        for (int side : {-1, 1})
            name.rect(w / 2 + side * w * 0.08 - (side < 0 ? w * 0.26 : 0), y - size * 1.42, w * 0.26, h * 0.012)
                .fill(hex(0xe2b04a));
        name.glowBehind(hex(0x1a0f0b), w * 0.008, 3);
    }
    p.canvas.paintWithShadow(name, {w * 0.008, w * 0.012, 0.6});
}

// Heights for a line of hills, one for each step, strayed by at most "high" from y. The line
// begins one step left of the picture and goes on past its right edge, so no end shows. The seed
// fixes the heights, so the same picture comes out each time.
std::vector<double> ridge(double width, double y, double high, double step, unsigned seed) {
    std::mt19937 random(seed);
    std::uniform_real_distribution<double> chance(-high, high);
    std::vector<double> line;
    for (double x = -step; x <= width + step; x += step) line.push_back(y + chance(random));
    return line;
}

// Adds the area under a ridge to the path and leaves the painting to the caller. Height i belongs
// to x = (i - 1) * step, so "step" must be the one given to ridge(), and the line may not be
// empty. Both control points lie halfway between two heights, level with their own ends; every
// joint is therefore flat and shows no corner.
void fillRidge(Canvas& c, const std::vector<double>& line, double step, double bottom) {
    double x = -step;
    cairo_move_to(c.cairo(), x, line[0]);
    for (std::size_t i = 1; i < line.size(); ++i, x += step)
        cairo_curve_to(c.cairo(), x + step / 2, line[i - 1], x + step / 2, line[i], x + step, line[i]);
    cairo_line_to(c.cairo(), x, bottom);
    cairo_line_to(c.cairo(), -step, bottom);
    cairo_close_path(c.cairo());
}

// A black figure on a ridge.
void standing(Painter& p, const char* icon, double x, double ground, double size) {
    // The icon is raised by half its size, so that its lower edge and not its middle rests on the
    // ground.
    p.icon(icon, x, ground - size / 2, size, glaze);
}

// A coast in terraces, whose left and right edges match; "sun", and "night" with snow.
void coast(Painter& p, const Layer& layer) {
    // All lengths in s count the width as 720, so 18 snow dots, 40 s apart, fill it exactly and
    // the pattern goes on unbroken at the other edge.
    const double w = p.width, h = p.height, s = w / 720;
    Canvas& c = p.canvas;
    const bool isNight = layer.has("night");
    c.rect(0, 0, w, h).fill(isNight ? sea : hex(0xeba968));
    if (isNight)  // snow, as white is painted on vases
        for (int row = 0; row * 30 * s < h * 0.5; ++row)
            for (double x = row % 2 * 20 * s; x < w; x += 40 * s) c.circle(x, (12 + row * 30) * s, 2.4 * s).fill(bone);
    if (layer.has("sun")) {
        const double x = w * 0.68, y = h * 0.205;
        c.circle(x, y, 56 * s).fill(bone);
        for (int i = 0; i < 32; ++i)
            c.circle(x + 72 * s * std::cos(i * M_PI / 16), y + 72 * s * std::sin(i * M_PI / 16), 3.2 * s).fill(bone);
    }
    // The sines make 2 and 5 whole turns across the width, so the height at x = 0 equals that at x
    // = w. Only whole numbers keep the edges matching. The path reaches 8 past the sides and the
    // bottom, which keeps its outline there out of the picture. It starts with a line_to, which in
    // cairo begins a new path when there is none.
    const auto terrace = [&](double y, double high, double phase) -> Canvas& {
        for (double x = -8; x <= w + 8; x += 4) {
            const double turn = x / w * 2 * M_PI;
            cairo_line_to(c.cairo(), x,
                          y * h + high * s * (std::sin(turn * 2 + phase) + 0.5 * std::sin(turn * 5 + phase * 3)));
        }
        cairo_line_to(c.cairo(), w + 8, h + 8), cairo_line_to(c.cairo(), -8, h + 8);
        return c;
    };
    terrace(0.375, 16, 0.9).fill(isNight ? hex(0x223c47) : hex(0xd47f3e));
    // From back to front: each terrace covers the lower part of the one before. The phase is taken
    // from y, giving 10, 12.8 and 15.6, so the three edges do not swing in step.
    for (const auto& [y, color, dark] : {std::tuple{0.5, clay, hex(0x4a342b)},
                                         {0.64, hex(0xd9823f), hex(0x3d2b24)},
                                         {0.78, clayLight, hex(0x31221d)}}) {
        terrace(y, 3, y * 20).fillKeep(isNight ? dark : color);
        c.stroke(isNight ? bone : glaze, 3.5 * s);
    }
    c.rect(0, h * 0.86, w, h * 0.14).fill(isNight ? hex(0x223c47) : hex(0x356072));
    // Odd rows are moved 18 s to the right, which would leave a gap at the left edge; the second
    // run, one width further left, fills it.
    for (int i = 0; i < 6; ++i)
        for (double x : {-w, 0.0})
            runningWave(c, x + 18 * s * (i % 2), h * (0.865 + i * 0.024), w, 24 * s, bone.with_alpha(0.5 - i * 0.05));
    c.rect(0, h * 0.86 - 2 * s, w, 4 * s).fill(glaze);
    p.look = blackFigure(0.2);
}

// The ground of an illustration: sky, hills and a stretch of land for black figures, or sea.
void frieze(Painter& p, const Layer& layer) {
    const double w = p.width, h = p.height, ground = layer.number("ground", 0.72) * h,
                 round = layer.number("round", 10);
    const Color sky = mix(layer.color("sky", clayLight), clayLight, 0.7), land = mix(layer.color(clay), clay, 0.8);
    Canvas scene = p.canvas.empty();
    scene.roundRect(1, 1, w - 2, h - 2, round);
    // From here on everything stays inside the rounded frame, so hills, waves and rays may run
    // past the edges.
    cairo_clip(scene.cairo());
    scene.rect(0, 0, w, h).fill(sky);
    if (layer.has("sun")) {
        const double x = layer.number("sunx", 0.78) * w, y = layer.number("suny", 0.3) * h, r = h * 0.14;
        if (layer.has("rising"))
            for (int i = 0; i < 17; ++i) {
                // The angle goes from pi to 2 pi, the upper half since y grows downwards: ray 0
                // points left, ray 8 straight up, ray 16 right.
                const double a = M_PI * (1 + i / 16.0), far[] = {x + r * 1.3 * std::cos(a), y + r * 1.3 * std::sin(a),
                                                                 x + h * 1.2 * std::cos(a), y + h * 1.2 * std::sin(a)};
                scene.polygon(far, false).stroke(hex(0xfff0c0).with_alpha(0.35), h * 0.022);
            }
        scene.circle(x, y, r).fill(hex(0xfdf0d0));
        scene.circle(x, y, r * 1.2).stroke(gold, h * 0.008);
    }
    const double step = w / 7;
    if (!layer.has("plain")) {
        // The far hills stay between 0.06 h and 0.2 h above the ground, and the land strays only
        // 0.015 h from it, so the land, painted later, never hides their crest.
        fillRidge(scene, ridge(w, ground - h * 0.13, h * 0.07, step, unsigned(layer.number("seed", 3))), step, h);
        scene.fill(mix(sky, clay, 0.45));
    }
    if (layer.has("seats"))  // the spectators of a stadium
        for (int row = 0; row < 5; ++row) {
            // Row 0 is the highest, 0.4 h above the ground. The bodies are centred on the lower
            // edge of their row, and the next row, or the ground after the last, covers their
            // lower halves.
            const double high = h * 0.08, y = ground - (5 - row) * high;
            scene.rect(0, y, w, high + 1).fill(mix(sky, bone, row % 2 ? 0.5 : 0.35));
            for (double x = row % 2 ? high * 0.4 : 0; x < w + high; x += high * 0.8) {
                scene.circle(x, y + high * 0.46, high * 0.24).fill(mix(clayDark, glaze, 0.45));
                scene.ellipse(x, y + high, high * 0.34, high * 0.3).fill(mix(clayDark, glaze, 0.45));
            }
            scene.rect(0, y + high - 1, w, 2).fill(clayDark);
        }
    // The layer's colour also chooses the ground: exactly "sea" gives water with waves, any other
    // gives land in that tint.
    if (layer.color(clay) == sea) {
        scene.rect(0, ground, w, h - ground).fill(hex(0x4f7f92));
        for (double y = ground + h * 0.02; y < h; y += h * 0.075)
            runningWave(scene, 0, y, w, h * 0.06, bone.with_alpha(0.4));
        scene.rect(0, ground - 1.5, w, 3).fill(glaze);
    } else {
        fillRidge(scene, ridge(w, ground, h * 0.015, step, 8), step, h);
        scene.fillKeep(land);
        scene.stroke(glaze, 3);
    }
    // Snow ends before the seats, which reach 0.4 h above the ground. With h = 500 and the ground
    // at 360 the limit is 130, so the last row lies at 135 and the seats begin at 160.
    if (layer.has("snow"))
        for (int row = 0; row * 17 < ground - (layer.has("seats") ? h * 0.46 : 40); ++row)
            for (double x = row % 2 ? 11 : 0; x < w; x += 22) scene.circle(x, 16 + row * 17, 1.7).fill(bone);
    if (layer.has("key")) {
        scene.rect(0, h - 22, w, 22).fill(glaze);
        meander(scene, 0, h - 19, w, 15, gold);
    }
    scene.grain(glaze, 0.05, 0.9, 3);
    // The borders come after the grain and so lie on top of it. The dark one reaches 4.5 inwards
    // and the gold one starts at 5.25, which leaves a thin gap between them.
    scene.roundRect(2.5, 2.5, w - 5, h - 5, round - 1).stroke(glaze, 4);
    scene.roundRect(6, 6, w - 12, h - 12, round - 3).stroke(gold.with_alpha(0.8), 1.5);
    p.canvas.paint(scene);
    p.look = blackFigure(0.5);
}

// A black figure whose feet stand at (x, y): "stand icon=greek-temple 0.4 x=0.3 y=0.74".
void stand(Painter& p, const Layer& layer) {
    // The size is a share of the shorter side, so a figure keeps its proportions in wide and tall
    // pictures. The usual y of 0.75 is just below the lowest point, 0.735, of a frieze's usual
    // ground.
    const double size = layer.size(0.4) * p.shorter();
    standing(p, layer.text("icon").c_str(), layer.number("x", 0.5) * p.width, layer.number("y", 0.75) * p.height, size);
}

// A band of rock in steps, each with a line of light.
void cliffs(Painter& p, const Layer& layer) {
    const Color rock = layer.color(clayDark);
    const double w = p.width, h = p.height;
    // One generator serves all four ledges, so they differ from one another, while its fixed seed
    // gives the same rock on every call.
    std::mt19937 random(11);
    std::uniform_real_distribution<double> chance(0, 1);
    for (int ledge = 0; ledge < 4; ++ledge) {
        std::vector<double> edge{-4, h + 4};
        const double top = h * (0.08 + 0.22 * ledge), step = w / 15;
        for (int i = 0; i <= 15; ++i) {
            // Columns 6 to 9 keep one height and draw no random number. A change to this range
            // also changes the heights of all columns after it.
            const bool middle = i > 5 && i < 10;  // plain, since the client stretches it
            const double y = middle ? top + h * 0.05 : top + chance(random) * h * 0.11;
            edge.insert(edge.end(), {i * step - 4, y, (i + 0.7) * step, y});
        }
        edge.insert(edge.end(), {w + 4, h + 4});
        p.canvas.polygon(edge).fillKeep(darker(rock, 0.3 + 0.12 * ledge));
        // The path is kept through the fill and the dark stroke, so the thin bright line runs
        // along the middle of the dark one.
        p.canvas.strokeKeep(glaze, 6);
        p.canvas.stroke(clayBright, 1.4);
    }
}

// A town's wall from side to side, its battlements at "top": "bulwark top=0.6".
void bulwark(Painter& p, const Layer& layer) {
    // Thirteen equal parts, merlons on the even ones, so the wall begins and ends with a merlon.
    // At a width of 148 each part is 10 wide.
    const double left = 9, right = p.width - 9, top = layer.number("top", 0.6) * p.height, foot = p.height * 0.93,
                 high = (foot - top) / 6, merlon = (right - left) / 13;
    Canvas& c = p.canvas;
    for (int i = 0; i < 13; i += 2) {
        c.rect(left + i * merlon, top - high * 1.2, merlon, high * 1.4).fill(bone);
        c.rect(left + i * merlon, top - high * 1.5, merlon, high * 0.5).fill(wine);
    }
    c.rect(left, top, right - left, foot - top).fill(bone);
    c.rect(left, top + high, right - left, 3).fill(glaze);
    // The slits stand under the gaps, on the odd parts, 0.4 of a part in and 0.2 wide, which
    // centres them.
    for (int i = 1; i < 13; i += 2)
        c.rect(left + (i + 0.4) * merlon, top + high * 2, merlon * 0.2, high * 2).fill(glaze);
}

constexpr NamedShape all[] = {{"bulwark", bulwark}, {"cliffs", cliffs}, {"frieze", frieze},
                              {"stand", stand},     {"logo", logo},     {"coast", coast}};

}  // namespace

// The table lasts as long as the program, so the span stays valid.
std::span<const NamedShape> sceneShapes() { return all; }

}  // namespace korvadia::art
