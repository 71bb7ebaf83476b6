#pragma once

#include <algorithm>
#include <cmath>
#include <string>

#include "../Painter.h"

namespace korvadia::art {

constexpr Color ink = hex(0x24140f);

// Draws on a field of 100 x 100 where the layer wants it; outlines stay readable at small sizes.
class Drawing {
public:
    Drawing(Painter& p, const Layer& layer) : p(p), c(p.canvas), layer(layer) {
        const double side = layer.size(p.look.size) * p.shorter();
        cairo_t* k = c.cairo();
        cairo_translate(k, layer.number("x", p.look.x) * p.width, layer.number("y", p.look.y) * p.height);
        cairo_rotate(k, layer.number("r", 0) * M_PI / 180);
        cairo_scale(k, side / 100 * (layer.has("flip") ? -1 : 1), side / 100);
        cairo_translate(k, -50, -50);
        edge = std::clamp(150 / side, 1.6, 5.0);
    }

    void paint(const char* path, Color color, double light = 0.2, double dark = 0.22) {
        double x0, y0, x1, y1;
        c.svg(path);
        cairo_path_extents(c.cairo(), &x0, &y0, &x1, &y1);
        c.fillDownKeep(lighter(color, light), darker(color, dark), y0, y1);
        c.stroke(ink, edge);
    }
    void lines(const char* path, Color color, double width) { c.svg(path).stroke(color, width); }
    void disc(double x, double y, double rx, double ry, Color color) {
        c.ellipse(x, y, rx, ry).fillDownKeep(lighter(color, 0.3), darker(color, 0.2), y - ry, y + ry);
        c.stroke(ink, edge);
    }
    void emblem(const std::string& name, double x, double y, double size, Color color) {
        p.icon(name, x, y, size, color);
    }

    Painter& p;
    Canvas& c;
    const Layer& layer;
    double edge;
};

// The room of the catapults on a tower: windows with shutters under a low roof of tiles. Its floor's middle is (x, y).
void towerRoom(Canvas& canvas, double x, double y, double half, double high, Color stone);

}  // namespace korvadia::art
