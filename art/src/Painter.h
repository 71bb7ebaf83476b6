#pragma once

#include <optional>
#include <span>

#include "Canvas.h"
#include "Icons.h"
#include "Recipe.h"

namespace korvadia::art {

// How figures look on the ground below them.
struct Look {
    Color ink = bone;
    std::optional<Color> inner = glaze;  // what fills the gaps inside a figure
    std::optional<Color> rim = glaze;
    double size = 0.94;
    double x = 0.5, y = 0.5;
    bool onClay = false;  // where everything is painted in the colours of the kiln
};

inline Look blackFigure(double size, double y = 0.5) {
    return {.ink = glaze, .inner = {}, .rim = {}, .size = size, .y = y, .onClay = true};
}

// Carries out the layers of a recipe. The box (0, 0, width, height) is the picture, or the part that a motif takes.
class Painter {
public:
    Painter(Canvas& canvas, const Icons& icons, const Recipes& recipes, double time = 0)
        : canvas(canvas), width(canvas.width), height(canvas.height), time(time), icons(icons), recipes(recipes) {}

    void run(std::span<const Layer> layers);

    Canvas& canvas;
    double width, height;
    Look look;
    double time;
    bool isPart = false;  // of a drawing, into which its lines are incised

    double shorter() const { return std::min(width, height); }
    void figure(const std::string& icon, const Layer& layer);
    // Draws inside the part that the layer's size, place and turn describe.
    template <class Draw>
    void inPart(const Layer& layer, Draw draw);
    void icon(const std::string& name, double x, double y, double size, Color color);
    const Icons& icons;
    const Recipes& recipes;

private:
    void step(const Layer& layer);
    void fit(std::span<const Layer> layers);
};

using Shape = void (*)(Painter&, const Layer&);
struct NamedShape {
    const char* name;
    Shape draw;
};
// The drawing that the layer names.
void paintDrawing(Painter& p, const Layer& layer);
std::span<const NamedShape> groundShapes();
std::span<const NamedShape> controlShapes();
std::span<const NamedShape> ornamentShapes();
std::span<const NamedShape> paperShapes();
std::span<const NamedShape> effectShapes();
std::span<const NamedShape> figureShapes();
std::span<const NamedShape> sceneShapes();
std::span<const NamedShape> flagShapes();
std::span<const NamedShape> mapShapes();
std::span<const NamedShape> townShapes();
std::span<const NamedShape> rampartShapes();
std::span<const NamedShape> furnitureShapes();
std::span<const NamedShape> objectShapes();
std::span<const NamedShape> signShapes();

}  // namespace korvadia::art
