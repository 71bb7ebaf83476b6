/*
 * Paints gradient discs and sectors with Cairo into plain memory. Both public functions build a
 * pattern, add the stops and pass it to one helper, which fills the shape, frees the pattern and
 * puts the bytes into RGBA order.
 */
#include "stage/Bitmap.h"

#include <cairo.h>

#include <numbers>

namespace korvadia {

namespace {

// Cairo takes colours that are not multiplied by alpha and multiplies them itself. 0xff8000 gives
// 1.0, 0.502 and 0.
void addStops(cairo_pattern_t* pattern, std::span<const GradientStop> gradient) {
    for (auto& [color, alpha, at] : gradient)
        cairo_pattern_add_color_stop_rgba(pattern, at, (color >> 16 & 255) / 255.0, (color >> 8 & 255) / 255.0,
                                          (color & 255) / 255.0, alpha);
}

// Draws a sector of a disc into a new square picture, and frees the pattern.
Bitmap filledPie(int radius, double from, double to, cairo_pattern_t* pattern) {
    const int size = 2 * radius;
    Bitmap bitmap{size, size, std::vector<std::uint8_t>(std::size_t(size) * size * 4)};
    auto* const surface =
        cairo_image_surface_create_for_data(bitmap.pixels.data(), CAIRO_FORMAT_ARGB32, size, size, size * 4);
    cairo_t* const cairo = cairo_create(surface);
    // Starting at the centre makes the arc begin with a line from there, and filling closes the
    // way back. For a full circle the two lines coincide.
    cairo_move_to(cairo, radius, radius);
    cairo_arc(cairo, radius, radius, radius, from, to);
    cairo_set_source(cairo, pattern);
    cairo_fill(cairo);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    cairo_pattern_destroy(pattern);
    // Cairo's ARGB32 lies in memory as B, G, R, A on little-endian machines. The swap waits until
    // the surface no longer uses the pixels.
    for (std::size_t i = 0; i < bitmap.pixels.size(); i += 4) std::swap(bitmap.pixels[i], bitmap.pixels[i + 2]);
    return bitmap;
}

}  // namespace

Bitmap Bitmap::sector(int radius, double start, double sweep, std::span<const GradientStop> gradient,
                      std::optional<Matrix> gradientPlace) {
    const Matrix place = gradientPlace.value_or(Matrix{2.0 * radius});
    const Point from = place * Point{0, 0}, to = place * Point{1, 0};
    cairo_pattern_t* const pattern = cairo_pattern_create_linear(from.x, from.y, to.x, to.y);
    addStops(pattern, gradient);
    const double degree = std::numbers::pi / 180;
    // A sweep beyond 360 counts as a full turn. Start -90 with sweep 90 gives the upper right
    // quarter, as y points down.
    return filledPie(radius, start * degree, (start + std::min(sweep, 360.0)) * degree, pattern);
}

Bitmap Bitmap::disc(int radius, std::span<const GradientStop> gradient) {
    cairo_pattern_t* const pattern = cairo_pattern_create_radial(radius, radius, 0, radius, radius, radius);
    addStops(pattern, gradient);
    return filledPie(radius, 0, 2 * std::numbers::pi, pattern);
}

}  // namespace korvadia
