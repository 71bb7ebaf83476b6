// Landscapes, the logo and other large pictures.
#include <algorithm>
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
    const double w = p.width, h = p.height, size = w * 0.108, y = layer.has("emblem") ? h * 0.83 : h * 0.66;
    Canvas name = p.canvas.empty();
    auto letters = [&](double dx, double dy) { addLetters(name.cairo(), "KORVADIA", w / 2 + dx, y + dy, size); };
    letters(0, w * 0.006);
    name.stroke(hex(0x1a0f0b), w * 0.026);
    letters(0, 0);
    name.stroke(hex(0x7a4a1c), w * 0.012);
    letters(0, 0);
    name.fillDown(hex(0xfbe6a4), hex(0xc6862c), y - size, y);
    Canvas gleam = name.empty();
    addLetters(gleam.cairo(), "KORVADIA", w / 2, y, size);
    cairo_clip(gleam.cairo());
    gleam.rect(0, y - size, w, size * 0.46)
        .fillDown(white.with_alpha(0.55), white.with_alpha(0.05), y - size, y - size * 0.5);
    name.paint(gleam);
    if (layer.has("emblem")) {
        const double s = h * 0.56, x = w / 2, top = h * 0.33;
        wreath(name, x, top, s * 0.46, hex(0xd8a23e), 24);
        cairo_save(name.cairo());
        cairo_translate(name.cairo(), x - s * 0.27, top - s * 0.27);
        cairo_scale(name.cairo(), s * 0.54 / Icons::field, s * 0.54 / Icons::field);
        p.icons.outline("greek-temple", name.cairo());
        name.fillDown(hex(0xfbe6a4), hex(0xc6862c), 0, Icons::field);
        cairo_restore(name.cairo());
        name.glowBehind(hex(0x1a0f0b), w * 0.01, 3);
    } else {
        const double high = h * 0.1;
        meander(name, w * 0.16, y + size * 0.34, w * 0.68, high, hex(0xd8a23e));
        palmette(name, w / 2, y - size * 1.32, size * 0.62, hex(0xe2b04a));
        for (int side : {-1, 1})
            taperedLine(name, w / 2 + side * w * 0.08 - (side < 0 ? w * 0.26 : 0), y - size * 1.42, w * 0.26, h * 0.022,
                        hex(0xe2b04a));
        name.glowBehind(hex(0x1a0f0b), w * 0.008, 3);
    }
    p.canvas.paintWithShadow(name, {w * 0.008, w * 0.012, 0.6});
}

// A bronze bowl on a foot.
void brazier(Painter& p, const Layer&) {
    const double w = p.width, h = p.height;
    const Color bronze = hex(0xb07f3c);
    Canvas bowl = p.canvas.empty();
    auto part = [&](const char* path) {
        cairo_save(bowl.cairo());
        cairo_scale(bowl.cairo(), w / 210, h / 120);
        bowl.svg(path).fillDownKeep(lighter(bronze, 0.4), darker(bronze, 0.5), 10, 112);
        bowl.stroke(glaze, 3);
        cairo_restore(bowl.cairo());
    };
    part("M84,78 L126,78 C122,96 132,104 146,112 L64,112 C78,104 88,96 84,78Z");
    part("M12,22 C16,66 60,86 105,86 C150,86 194,66 198,22Z");
    cairo_save(bowl.cairo());
    cairo_scale(bowl.cairo(), w / 210, h / 120);
    bowl.ellipse(105, 22, 97, 15).fillDownKeep(hex(0x2a1610), hex(0x7a3a1c), 8, 38);
    bowl.stroke(lighter(bronze, 0.3), 4);
    bowl.svg("M24,44 C50,66 160,66 186,44").stroke(darker(bronze, 0.5), 2);
    meander(bowl, 62, 60, 86, 11, lighter(bronze, 0.55));
    cairo_restore(bowl.cairo());
    p.canvas.paintWithShadow(bowl, {2, 3, 0.5});
}

std::vector<double> ridge(double width, double y, double high, double step, unsigned seed) {
    std::mt19937 random(seed);
    std::uniform_real_distribution<double> chance(-high, high);
    std::vector<double> line;
    for (double x = -step; x <= width + step; x += step) line.push_back(y + chance(random));
    return line;
}

void fillRidge(Canvas& c, const std::vector<double>& line, double step, double bottom) {
    double x = -step;
    cairo_move_to(c.cairo(), x, line[0]);
    for (std::size_t i = 1; i < line.size(); ++i, x += step)
        cairo_curve_to(c.cairo(), x + step / 2, line[i - 1], x + step / 2, line[i], x + step, line[i]);
    cairo_line_to(c.cairo(), x, bottom);
    cairo_line_to(c.cairo(), -step, bottom);
    cairo_close_path(c.cairo());
}

// A black figure on a ridge: shadow on the ground and one line of light.
void standing(Painter& p, Canvas& c, const char* icon, double x, double ground, double size, Color light) {
    c.ellipse(x, ground - size * 0.03, size * 0.5, size * 0.07).fill(glaze.with_alpha(0.35));
    cairo_save(c.cairo());
    cairo_translate(c.cairo(), x - size / 2, ground - size);
    cairo_scale(c.cairo(), size / Icons::field, size / Icons::field);
    const double pixel = Icons::field / size;
    cairo_translate(c.cairo(), -1.6 * pixel, -1.6 * pixel);
    p.icons.outline(icon, c.cairo());
    c.fill(light);
    cairo_translate(c.cairo(), 1.6 * pixel, 1.6 * pixel);
    p.icons.outline(icon, c.cairo());
    c.fillDown(glazeLight, glaze, 0, Icons::field);
    cairo_restore(c.cairo());
}

// A coast in terraces; "storm" for clouds with lightning.
void coast(Painter& p, const Layer& layer) {
    const double w = p.width, h = p.height, s = w / 720;
    const bool storm = layer.has("storm"), night = layer.has("night");
    Canvas& c = p.canvas;
    c.rect(0, 0, w, h)
        .fillDown(storm   ? hex(0x2c3f4a)
                  : night ? hex(0x14242e)
                          : hex(0xf0c58a),
                  storm   ? hex(0xc98a52)
                  : night ? hex(0x5f7f92)
                          : hex(0xe79a5c),
                  0, h * 0.52);
    if (storm) {
        std::mt19937 random(5);
        std::uniform_real_distribution<double> chance(0, 1);
        for (int row = 0; row < 5; ++row)
            for (int i = 0; i < 9; ++i) {
                const double x = chance(random) * w, y = h * (0.015 + row * 0.045 + chance(random) * 0.03),
                             r = (70 + chance(random) * 90) * s;
                c.ellipse(x, y, r * 1.7, r * 0.5)
                    .fillDown(mix(hex(0x4d6470), hex(0x8a7a70), row / 5.0).with_alpha(0.75),
                              hex(0x1f2d36).with_alpha(0.8), y - r / 2, y + r / 2);
            }
        Canvas flash = c.empty();
        flash.svg("M500,150 L462,262 L492,258 L440,392 L470,384 L428,470 M462,262 L420,300 M440,392 L404,420", 0, 0, s)
            .stroke(hex(0xffe9a0), 5 * s);
        flash.glowBehind(hex(0xffd060), 26 * s, 2);
        c.paint(flash);
    } else {
        c.circle(w * 0.74, h * 0.16, 62 * s).fill(bone.with_alpha(0.9));
        c.circle(w * 0.74, h * 0.16, 76 * s).stroke(gold, 3 * s);
    }
    const double step = 90 * s;
    fillRidge(c, ridge(w, h * 0.43, 46 * s, step, 3), step, h);
    c.fillDown(storm ? hex(0x7d5f52) : hex(0xb98055), hex(0xa8683f), h * 0.38, h * 0.6);
    struct Terrace {
        double y;
        Color top, bottom;
        unsigned seed;
    };
    const Terrace terraces[] = {{0.52, hex(0xb4602f), hex(0x8e4520), 4},
                                {0.65, hex(0xcd7a40), hex(0xa45124), 6},
                                {0.78, hex(0xdc9153), hex(0xb15f2e), 9}};
    const Color light = hex(0xf7d7a6).with_alpha(0.8);
    for (const Terrace& t : terraces) {
        fillRidge(c, ridge(w, h * t.y, 12 * s, step, t.seed), step, h);
        c.fillDownKeep(t.top, t.bottom, h * t.y, h * (t.y + 0.16));
        c.stroke(glaze, 3.5 * s);
        if (t.seed == 4) {
            standing(p, c, "greek-temple", w * 0.34, h * t.y + 14 * s, 200 * s, light);
            standing(p, c, "olive", w * 0.08, h * t.y + 8 * s, 70 * s, light);
            standing(p, c, "greek-temple", w * 0.83, h * t.y + 12 * s, 120 * s, light);
        } else if (t.seed == 6) {
            standing(p, c, "ancient-columns", w * 0.14, h * t.y + 14 * s, 110 * s, light);
            standing(p, c, "discobolus", w * 0.52, h * t.y + 14 * s, 120 * s, light);
            standing(p, c, "greek-sphinx", w * 0.87, h * t.y + 14 * s, 130 * s, light);
        } else {
            standing(p, c, "palm-tree", w * 0.12, h * t.y + 12 * s, 120 * s, light);
            standing(p, c, "amphora", w * 0.36, h * t.y + 12 * s, 80 * s, light);
            standing(p, c, "palm-tree", w * 0.9, h * t.y + 12 * s, 90 * s, light);
        }
    }
    c.rect(0, h * 0.86, w, h * 0.14).fillDown(hex(0x3d6372), hex(0x1c323c), h * 0.86, h);
    for (int i = 0; i < 6; ++i)
        runningWave(c, -20 * s * (i % 2), h * (0.865 + i * 0.024), w + 40 * s, 24 * s, bone.with_alpha(0.5 - i * 0.05));
    c.rect(0, h * 0.86 - 2 * s, w, 4 * s).fill(glaze);
    standing(p, c, "trireme", w * 0.6, h * 0.905, 170 * s, light);
    c.grain(glaze, 0.2, 1.2 * s, 3);
    if (!night) return;
    c.rect(0, h * 0.3, w, h).fillDown(hex(0x1c3a50).with_alpha(0), hex(0x1c3a50).with_alpha(0.6), h * 0.3, h * 0.6);
    std::mt19937 random(21);
    std::uniform_real_distribution<double> chance(0, 1);
    for (const Terrace& t : terraces) {
        fillRidge(c, ridge(w, h * t.y, 12 * s, step, t.seed), step, h * t.y + 44 * s);
        c.fillDown(hex(0xeaf2f6).with_alpha(0.9), hex(0xeaf2f6).with_alpha(0), h * t.y, h * t.y + 44 * s);
    }
    for (int i = 0; i < 260; ++i)
        c.circle(chance(random) * w, chance(random) * h, (1 + chance(random) * 3) * s).fill(white.with_alpha(0.85));
}

// The ground of an illustration: sky, hills and a stretch of land for black figures, or sea.
void frieze(Painter& p, const Layer& layer) {
    const double w = p.width, h = p.height, ground = layer.number("ground", 0.72) * h,
                 round = layer.number("round", 10);
    const Color sky = layer.color("sky", hex(0xf0c58a)), land = layer.color(clay);
    Canvas scene = p.canvas.empty();
    scene.roundRect(1, 1, w - 2, h - 2, round);
    cairo_clip(scene.cairo());
    scene.rect(0, 0, w, h).fillDown(lighter(sky, 0.2), mix(sky, clayLight, 0.5), 0, ground);
    if (layer.has("sun")) {
        const double x = layer.number("sunx", 0.78) * w, y = layer.number("suny", 0.3) * h, r = h * 0.14;
        if (layer.has("rising"))
            for (int i = 0; i < 17; ++i) {
                const double a = M_PI * (1 + i / 16.0), far[] = {x + r * 1.3 * std::cos(a), y + r * 1.3 * std::sin(a),
                                                                 x + h * 1.2 * std::cos(a), y + h * 1.2 * std::sin(a)};
                scene.polygon(far, false).stroke(hex(0xfff0c0).with_alpha(0.35), h * 0.022);
            }
        scene.circle(x, y, r).fill(hex(0xfdf0d0));
        scene.circle(x, y, r * 1.2).stroke(gold, h * 0.008);
    }
    const double step = w / 7;
    if (!layer.has("plain")) {
        fillRidge(scene, ridge(w, ground - h * 0.13, h * 0.07, step, unsigned(layer.number("seed", 3))), step, h);
        scene.fill(mix(sky, clayDark, 0.5).with_alpha(0.7));
    }
    if (layer.has("seats"))  // the spectators of a stadium
        for (int row = 0; row < 5; ++row) {
            const double high = h * 0.075, y = ground - (5 - row) * high;
            scene.rect(0, y, w, high + 1).fillDown(hex(0xe8d3ab), hex(0xb98d5c), y, y + high);
            scene.rect(0, y, w, 1.5).fill(hex(0x7a4a2a));
            for (double x = row % 2 ? h * 0.03 : 0; x < w; x += h * 0.062) {
                const int who = int(x * 7 + row * 13) % 5;
                constexpr Color clothes[] = {hex(0x8f2f1e), hex(0x2b4a57), hex(0x5f7a3a), hex(0x1e1512), hex(0xc9713a)};
                scene.ellipse(x, y + high * 0.86, h * 0.022, high * 0.36).fill(clothes[who]);
                scene.circle(x, y + high * 0.36, h * 0.014).fill(hex(0x3a2a24));
            }
        }
    if (layer.has("seats")) scene.rect(0, ground - h * 0.38, w, h * 0.38).fill(hex(0xf0dcb4).with_alpha(0.5));
    if (layer.has("sea")) {
        scene.rect(0, ground, w, h - ground).fillDown(hex(0x4f7f92), hex(0x22404d), ground, h);
        for (double y = ground + h * 0.02; y < h; y += h * 0.075)
            runningWave(scene, 0, y, w, h * 0.06, bone.with_alpha(0.4));
        scene.rect(0, ground - 1.5, w, 3).fill(glaze);
    } else {
        fillRidge(scene, ridge(w, ground, h * 0.015, step, 8), step, h);
        scene.fillDownKeep(lighter(land, 0.1), darker(land, 0.3), ground, h);
        scene.stroke(glaze, 3);
    }
    if (layer.has("bunting"))
        for (int i = 0; i * h * 0.09 < w; ++i) {
            constexpr Color cloths[] = {hex(0x8f2f1e), hex(0xe2b04a), hex(0x35627a), hex(0x5f7a3a)};
            const double x = i * h * 0.09, y = h * (0.07 + 0.03 * std::sin(i * 0.9)),
                         tip[] = {x, y, x + h * 0.075, y, x + h * 0.038, y + h * 0.1};
            scene.polygon(tip).fillKeep(cloths[i % 4]);
            scene.stroke(glaze, 1.2);
        }
    if (layer.has("snow")) {
        std::mt19937 random(7);
        std::uniform_real_distribution<double> chance(0, 1);
        for (int i = 0; i < 90; ++i)
            scene.circle(chance(random) * w, chance(random) * h, 1.2 + chance(random) * 2.6)
                .fill(white.with_alpha(0.9));
    }
    if (layer.has("key")) {
        scene.rect(0, h - 22, w, 22).fill(glaze);
        meander(scene, 0, h - 19, w, 15, gold);
    }
    scene.grain(glaze, 0.18, 0.9, 3);
    scene.roundRect(2.5, 2.5, w - 5, h - 5, round - 1).stroke(glaze, 4);
    scene.roundRect(6, 6, w - 12, h - 12, round - 3).stroke(gold.with_alpha(0.8), 1.5);
    p.canvas.paint(scene);
    p.look = blackFigure(0.5);
}

// A black figure whose feet stand at (x, y): "stand icon=greek-temple 0.4 x=0.3 y=0.74".
void stand(Painter& p, const Layer& layer) {
    const double size = layer.size(0.4) * p.shorter();
    standing(p, p.canvas, layer.text("icon").c_str(), layer.number("x", 0.5) * p.width,
             layer.number("y", 0.75) * p.height, size, hex(0xf7d7a6).with_alpha(0.8));
}

// A band of rock with a jagged crest.
void cliffs(Painter& p, const Layer& layer) {
    const Color tint = layer.color(hex(0x7d4672)), rock = mix(hex(0x5b534c), tint, 0.25);
    const double w = p.width, h = p.height;
    std::mt19937 random(11);
    std::uniform_real_distribution<double> chance(0, 1);
    Canvas c = p.canvas.empty();
    for (int layerOf = 0; layerOf < 4; ++layerOf) {
        std::vector<double> edge{-2, h + 2};
        const double top = h * (0.08 + 0.22 * layerOf), step = w / 15;
        for (int i = 0; i <= 15; ++i) {
            const bool middle = i > 5 && i < 10;  // plain, since the client stretches it
            edge.push_back(i * step);
            edge.push_back(middle ? top + h * 0.05 : top + chance(random) * h * 0.13);
        }
        edge.push_back(w + 2), edge.push_back(h + 2);
        c.polygon(edge).fillDownKeep(lighter(rock, 0.22 - 0.05 * layerOf), darker(rock, 0.4 + 0.08 * layerOf), top, h);
        c.stroke(glaze, 3);
    }
    c.grain(glaze, 0.3, 0.7, 1.5);
    p.canvas.paint(c);
}

// Mount Olympus above the clouds, with its temple.
void summit(Painter& p, const Layer&) {
    const double w = p.width, h = p.height;
    Canvas c = p.canvas.empty();
    c.roundRect(1, 1, w - 2, h - 2, 10);
    cairo_clip(c.cairo());
    c.rect(0, 0, w, h).fillDown(hex(0x3f6478), hex(0xf0c58a), 0, h * 0.8);
    for (int i = 0; i < 15; ++i) {
        const double a = M_PI * (1 + i / 14.0),
                     far[] = {w / 2, h * 0.3, w / 2 + w * std::cos(a), h * 0.3 + w * std::sin(a)};
        c.polygon(far, false).stroke(hex(0xfff0c0).with_alpha(0.18), h * 0.035);
    }
    const double back[] = {w * 0.02, h,        w * 0.24, h * 0.5,  w * 0.36, h * 0.66,
                           w * 0.6,  h * 0.62, w * 0.78, h * 0.46, w * 0.98, h};
    c.polygon(back).fill(hex(0x8a6a58));
    const double peak[] = {w * 0.14, h,        w * 0.36, h * 0.56, w * 0.42, h * 0.36,
                           w * 0.58, h * 0.36, w * 0.66, h * 0.58, w * 0.86, h};
    c.polygon(peak).fillDownKeep(hex(0xc98a5a), hex(0x8e4520), h * 0.36, h);
    c.stroke(glaze, 3);
    const double snow[] = {w * 0.42, h * 0.36, w * 0.58, h * 0.36, w * 0.63, h * 0.5,  w * 0.57, h * 0.45,
                           w * 0.53, h * 0.53, w * 0.48, h * 0.45, w * 0.43, h * 0.52, w * 0.38, h * 0.48};
    c.polygon(snow).fillDown(white, hex(0xdfe6ea), h * 0.36, h * 0.55);
    for (int i = 0; i < 11; ++i) {
        const double x = w * (i * 0.1), y = h * (0.82 + 0.05 * ((i * 7) % 3)), r = h * (0.1 + 0.03 * (i % 3));
        c.ellipse(x, y, r * 1.7, r).fillDown(hex(0xfff6e6), hex(0xe6cfae), y - r, y + r);
    }
    c.rect(0, h * 0.88, w, h * 0.12).fillDown(hex(0xf4e6cc), hex(0xdcc29c), h * 0.88, h);
    c.grain(glaze, 0.14, 0.9, 3);
    c.roundRect(2.5, 2.5, w - 5, h - 5, 9).stroke(glaze, 4);
    c.roundRect(6, 6, w - 12, h - 12, 7).stroke(gold.with_alpha(0.8), 1.5);
    p.canvas.paint(c);
    standing(p, p.canvas, "greek-temple", w / 2, h * 0.385, h * 0.32, hex(0xffe9b8));
    p.look = Look{};
}

// A wall from side to side, its battlements at "top": "bulwark top=0.6".
void bulwark(Painter& p, const Layer& layer) {
    const double left = 9, right = p.width - 9, top = layer.number("top", 0.6) * p.height, foot = p.height * 0.9,
                 course = (foot - top) / 5;
    const Color stone = layer.color(hex(0xb98a5c)), joint = darker(stone, 0.55);
    Canvas& c = p.canvas;
    const int merlons = 11;
    for (int i = 0; i < merlons; ++i) {
        const double x = std::lerp(left, right, (i + 0.18) / merlons), wide = (right - left) / merlons * 0.64;
        c.rect(x, top - course * 0.8, wide, course).fillDownKeep(lighter(stone, 0.25), stone, top - course, top);
        c.stroke(glaze, 3);
    }
    c.rect(left, top, right - left, foot - top).fillDownKeep(stone, darker(stone, 0.4), top, foot);
    c.stroke(glaze, 3);
    for (int row = 0; row < 5; ++row) {
        c.rect(left, top + row * course, right - left, 1.6).fill(joint);
        for (double x = left + (row % 2 ? 26 : 52); x < right; x += 52)
            c.rect(x, top + row * course, 1.6, course).fill(joint);
    }
}

constexpr NamedShape all[] = {{"summit", summit}, {"bulwark", bulwark}, {"cliffs", cliffs},   {"frieze", frieze},
                              {"stand", stand},   {"logo", logo},       {"brazier", brazier}, {"coast", coast}};

}  // namespace

std::span<const NamedShape> sceneShapes() { return all; }

}  // namespace korvadia::art
