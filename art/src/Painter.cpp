/*
 * Paints a recipe, a list of layers, onto a canvas. run hands each layer, taken at the current
 * time, to step, which decides by its word: a motif with @ leads back into run or step, then come
 * shapes, drawings and at last icons through figure. A shape therefore hides an icon of the same
 * name. Positions and sizes are fractions of width and height, which inPart swaps for those of a
 * smaller square while a motif is drawn.
 */
#include "Painter.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>
#include <utility>

namespace korvadia::art {

namespace {

// Built on the first call and then shared. The keys only refer to the names of the shapes, so
// these must outlive the map.
const std::map<std::string_view, Shape>& shapes() {
    static const auto all = [] {
        std::map<std::string_view, Shape> map;
        for (auto group : {groundShapes(), controlShapes(), ornamentShapes(), paperShapes(), effectShapes(),
                           figureShapes(), objectShapes(), sceneShapes(), furnitureShapes(), flagShapes(), mapShapes(),
                           townShapes(), rampartShapes(), signShapes()})
            for (const NamedShape& shape : group)
                if (!map.emplace(shape.name, shape.draw).second)
                    throw std::runtime_error(std::string("Two shapes named ") + shape.name);
        return map;
    }();
    return all;
}

// Restores the context on every way out of a scope, also when a layer throws.
struct Saved {
    explicit Saved(cairo_t* c) : cairo(c) { cairo_save(cairo); }
    ~Saved() { cairo_restore(cairo); }
    cairo_t* cairo;
};

}  // namespace

void Painter::run(std::span<const Layer> layers) {
    if (!layers.empty() && layers[0].word == "fit") {
        // The word is taken off before fit paints its trial with the same layers; otherwise the
        // trial would call fit again without end.
        layers = layers.subspan(1);
        fit(layers);
    }
    for (const Layer& layer : layers) step(layer.at(time));
}

// Moves and shrinks what would reach over the border. A first drawing at half the size shows how far it reaches.
void Painter::fit(std::span<const Layer> layers) {
    Canvas trial = canvas.empty();
    // The picture lands in the middle half of the trial, which leaves room to see half a side
    // beyond each border.
    cairo_translate(trial.cairo(), width / 4, height / 4);
    cairo_scale(trial.cairo(), 0.5, 0.5);
    Painter(trial, icons, recipes, time).run(layers);
    cairo_surface_flush(trial.surface());
    const int w = trial.pixelWidth(), h = trial.pixelHeight();
    int left = w, top = h, right = 0, bottom = 0;
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x)
            if (trial.row(y)[x] >> 24 > 90)
                left = std::min(left, x), right = std::max(right, x + 1), top = std::min(top, y), bottom = y + 1;
    if (right <= left) return;
    // Turns a trial pixel back into a place on the canvas: at a quarter of the width it gives 0,
    // at the left edge -0.5 * side.
    auto reach = [](double pixel, int pixels, double side) { return (pixel / pixels - 0.25) * 2 * side; };
    const double x0 = reach(left, w, width), x1 = reach(right, w, width), y0 = reach(top, h, height),
                 y1 = reach(bottom, h, height), size = std::min({1.0, width / (x1 - x0), height / (y1 - y0)});
    auto shift = [&](double from, double to, double side) {
        // Shrinks about the centre, then moves just far enough to bring both ends inside. On a
        // side of 100, a reach from 20 to 120 keeps its size and is moved by -20.
        return std::clamp((1 - size) * side / 2, -from * size, std::max(-from * size, side - to * size));
    };
    // Not saved and restored, because the change must hold for the layers that run paints next.
    cairo_translate(canvas.cairo(), shift(x0, x1, width), shift(y0, y1, height));
    cairo_scale(canvas.cairo(), size, size);
}

void Painter::step(const Layer& layer) {
    const bool isNear = layer.has("head") || layer.has("bust") || layer.has("half");
    if (layer.word.starts_with('@') && layer.has("whole")) {
        run(recipes.motif(layer.word.substr(1)));
    } else if (layer.word.starts_with('@') && (isNear || layer.has("at"))) {
        // Only the first layer of the motif is used, joined with the settings of this one.
        Layer somebody = recipes.motif(layer.word.substr(1)).at(0).with(layer);
        if (isNear) somebody.word = "person";
        step(somebody.at(time));
    } else if (layer.word.starts_with('@')) {
        const double alpha = layer.number("a", 1);
        // The parts are painted together into a group and faded once; faded one by one, they would
        // show through each other where they overlap.
        if (alpha < 1) cairo_push_group(canvas.cairo());
        inPart(layer, [&] {
            for (Layer part : recipes.motif(layer.word.substr(1))) {
                // Settings of the whole motif pass to its parts, but a part's own setting wins.
                for (const char* key : {"color", "in", "rim", "cast", "margin", "line"})
                    if (layer.has(key) && !part.has(key)) part.set(key, layer.text(key));
                step(part.at(time));
            }
        });
        if (alpha < 1) cairo_pop_group_to_source(canvas.cairo()), cairo_paint_with_alpha(canvas.cairo(), alpha);
    } else if (const auto shape = shapes().find(layer.word); shape != shapes().end()) {
        Saved saved(canvas.cairo());
        shape->second(*this, layer);
    } else if (recipes.hasDrawing(layer.word)) {
        paintDrawing(*this, layer);
    } else {
        figure(layer.word, layer);
    }
}

template <class Draw>
void Painter::inPart(const Layer& layer, Draw draw) {
    const double side = layer.size(look.size) * shorter();
    Saved saved(canvas.cairo());
    cairo_translate(canvas.cairo(), layer.number("x", look.x) * width, layer.number("y", look.y) * height);
    cairo_rotate(canvas.cairo(), layer.number("r", 0) * M_PI / 180);
    if (layer.has("flip")) cairo_scale(canvas.cairo(), -1, 1);
    cairo_translate(canvas.cairo(), -side / 2, -side / 2);
    // Inside the part, its square is the full area and a layer without a place fills it from the
    // centre. Saved brings back only Cairo's state, so look, width and height are put back by hand
    // after drawing.
    const Look outer = look;
    const double outerWidth = std::exchange(width, side), outerHeight = std::exchange(height, side);
    look.size = 1, look.x = look.y = 0.5;
    draw();
    look = outer, width = outerWidth, height = outerHeight;
}

void Painter::figure(const std::string& name, const Layer& layer) {
    if (!icons.has(name)) throw std::runtime_error("Neither shape nor icon: " + name);
    cairo_t* c = canvas.cairo();
    // pixel is the number of icon units in one unit of the canvas: a side of 64 gives 512 / 64 =
    // 8.
    const double side = layer.size(look.size) * shorter(), pixel = Icons::field / side, alpha = layer.number("a", 1);
    const bool ownInner = layer.has("in"), bare = layer.has("bare");
    const bool solo = look.rim && !layer.has("color");
    Color ink = layer.color(ownInner && solo ? glaze : look.ink);
    std::optional<Color> inner = look.inner, rim = look.rim;
    if (ownInner) inner = layer.color("in", bone);
    if (layer.has("rim")) rim = layer.color("rim", glaze);
    // Comes after the layer's own in and rim, so bare overrides them too.
    if (bare) inner.reset(), rim.reset();
    if (look.onClay && !bare) {  // a light figure is laid over glaze; in a dark one the gaps are incisions
        ink = figured(ink);
        rim = isLight(ink) ? std::optional(glaze) : std::nullopt;
        inner = isLight(ink) ? glaze : ownInner ? bone : clayBright;
    }

    Saved saved(c);
    cairo_translate(c, layer.number("x", look.x) * width, layer.number("y", look.y) * height);
    cairo_rotate(c, layer.number("r", 0) * M_PI / 180);
    cairo_scale(c, side / Icons::field * (layer.has("flip") ? -1 : 1), side / Icons::field * layer.number("tall", 1));
    cairo_translate(c, -Icons::field / 2, -Icons::field / 2);
    if (layer.has("clip")) {
        // Left, top, right and bottom as fractions of the icon's field; numbers that are absent
        // stay 0.
        double part[4] = {};
        std::sscanf(layer.text("clip").c_str(), "%lf,%lf,%lf,%lf", part, part + 1, part + 2, part + 3);
        for (double& p : part) p *= Icons::field;
        cairo_rectangle(c, part[0], part[1], part[2] - part[0], part[3] - part[1]);
        cairo_clip(c);
    }
    auto outline = [&] { icons.outline(name, c); };
    auto hull = [&](Color color) {
        cairo_set_source_rgba(c, color.r, color.g, color.b, color.a * alpha);
        cairo_mask_surface(c, icons.hull(name), 0, 0);
    };
    if (rim) {
        const double thick = look.onClay ? 1.1 : std::clamp(side * 0.035, 1.6, 3.0);
        outline();
        // Half of a stroke falls inside the outline, so the pen is twice as thick as the rim that
        // shows. At a side of 64, off clay, that is 2 * 2.24 * 8 = 35.8 icon units.
        canvas.stroke(rim->with_alpha(alpha), 2 * thick * pixel);
        hull(*rim);
    }
    // Painted over the rim and under the ink, so this colour shows only in the gaps of the figure.
    if (inner) hull(*inner);
    outline();
    canvas.fill(ink.with_alpha(alpha));
}

// Paints the plain outline in one colour, centred on x and y; size is in canvas units here, not a
// fraction, and look plays no part.
void Painter::icon(const std::string& name, double x, double y, double size, Color color) {
    cairo_t* c = canvas.cairo();
    Saved saved(c);
    cairo_translate(c, x - size / 2, y - size / 2);
    cairo_scale(c, size / Icons::field, size / Icons::field);
    icons.outline(name, c);
    canvas.fill(color);
}

}  // namespace korvadia::art
