#pragma once

#include <cairo.h>

#include <cstdint>
#include <memory>
#include <span>

#include "Color.h"

namespace korvadia::art {

struct Surface {
    explicit Surface(cairo_surface_t* owned) : handle(owned, cairo_surface_destroy) {}
    std::shared_ptr<cairo_surface_t> handle;
    operator cairo_surface_t*() const { return handle.get(); }
};

struct Shadow {
    double down = 2, soft = 3, strength = 0.5;
    Color color = black;
};

// A picture in the making. Lengths are pixels of the largest density class, whatever class is drawn.
class Canvas {
public:
    Canvas(double width, double height, double scale);

    double width, height, scale;
    cairo_t* cairo() const { return _cairo.get(); }
    cairo_surface_t* surface() const { return _surface; }
    int pixelWidth() const { return cairo_image_surface_get_width(_surface); }
    int pixelHeight() const { return cairo_image_surface_get_height(_surface); }
    std::uint32_t* row(int y) const;

    // Lengths count from the picture's corner again.
    void resetPlace();

    // outlines, to be filled or stroked next
    Canvas& rect(double x, double y, double w, double h);
    Canvas& roundRect(double x, double y, double w, double h, double radius);
    Canvas& circle(double x, double y, double radius);
    Canvas& ellipse(double x, double y, double rx, double ry);
    Canvas& polygon(std::span<const double> coordinates, bool closed = true);
    Canvas& svg(const char* path, double x = 0, double y = 0, double size = 1);

    // painting the outline; those ending in Keep leave it for more
    void fill(Color color);
    void fillKeep(Color color);
    void fillDown(Color top, Color bottom, double from, double to);
    void fillDownKeep(Color top, Color bottom, double from, double to);
    void fillRound(Color inner, Color outer, double x, double y, double radius);
    void fillRoundKeep(Color inner, Color outer, double x, double y, double radius);
    void stroke(Color color, double width);
    void strokeKeep(Color color, double width);

    // Stains what is already painted with soft noise, stretched along x; broad stains are wide and calm.
    void grain(Color color, double strength, double size, double stretch, bool broad = false);
    void paint(const Canvas& other, double alpha = 1);
    void paintWithShadow(const Canvas& other, Shadow shadow);
    void glowBehind(Color color, double radius, double strength);
    void blur(double radius);
    Canvas empty() const { return {width, height, scale}; }

private:
    Surface _surface;
    std::shared_ptr<cairo_t> _cairo;
};

}  // namespace korvadia::art
