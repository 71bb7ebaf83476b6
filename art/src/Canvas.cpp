/*
 * Draws with cairo in lengths that do not depend on the density class and adds noise, blur, shadow
 * and glow. The outline methods add to cairo's current path, and a following fill or stroke paints
 * it; the Keep forms leave the path in place, the others clear it. Shadow and glow are made on a
 * second canvas of equal size, which is recoloured, blurred and painted back.
 */
#include "Canvas.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "Noise.h"
#include "SvgPath.h"

namespace korvadia::art {

namespace {

constexpr int noiseSize = 256;

// Cloudy noise that repeats after noiseSize pixels.
Surface makeNoise(int first, int last) {
    Surface surface(cairo_image_surface_create(CAIRO_FORMAT_A8, noiseSize, noiseSize));
    std::uint8_t* data = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    // Flat at 0 and 1, so that neighbouring cells meet without creases.
    auto smooth = [](double t) { return t * t * (3 - 2 * t); };
    for (int y = 0; y < noiseSize; ++y)
        for (int x = 0; x < noiseSize; ++x) {
            double sum = 0, weight = 0.5;
            for (int cells = first; cells <= last; cells *= 2, weight /= 1.7) {
                const double u = double(x) * cells / noiseSize, v = double(y) * cells / noiseSize;
                // The modulo ties the last column and row to the first, which makes the tile
                // seamless: with 8 cells, x = 250 gives u = 7.81, i = 7 and k = 0.
                const int i = int(u), j = int(v), k = (i + 1) % cells, l = (j + 1) % cells;
                const double s = smooth(u - i), t = smooth(v - j);
                const double top = std::lerp(speck(i, j, cells), speck(k, j, cells), s);
                const double bottom = std::lerp(speck(i, l, cells), speck(k, l, cells), s);
                sum += (std::lerp(top, bottom, t) - 0.5) * weight;
            }
            data[y * stride + x] = std::uint8_t(std::clamp(sum * 1.5 + 0.42, 0.0, 1.0) * 255);
        }
    cairo_surface_mark_dirty(surface);
    return surface;
}

void blurLine(const std::uint8_t* in, std::uint8_t* out, int count, int step, int radius) {
    int sum = 0;
    const int window = 2 * radius + 1;
    for (int i = -radius; i <= radius; ++i) sum += i >= 0 && i < count ? in[i * step] : 0;
    for (int i = 0; i < count; ++i) {
        out[i * step] = std::uint8_t((sum + radius) / window);
        const int enter = i + radius + 1, leave = i - radius;
        sum += (enter < count ? in[enter * step] : 0) - (leave >= 0 ? in[leave * step] : 0);
    }
}

}  // namespace

// Either side gets at least one pixel. _surface must be declared before _cairo, which is created
// from it.
Canvas::Canvas(double w, double h, double s)
    : width(w),
      height(h),
      scale(s),
      _surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, std::max(1, int(std::lround(w * s))),
                                          std::max(1, int(std::lround(h * s))))),
      _cairo(cairo_create(_surface), cairo_destroy) {
    resetPlace();
    cairo_set_line_join(cairo(), CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cairo(), CAIRO_LINE_CAP_ROUND);
}

void Canvas::resetPlace() {
    cairo_identity_matrix(cairo());
    // Taken from the real pixels instead of scale: width 101 at 0.75 has 76 pixels, and the factor
    // 76 / 101 lets the picture end exactly at the edge.
    cairo_scale(cairo(), pixelWidth() / width, pixelHeight() / height);
}

std::uint32_t* Canvas::row(int y) const {
    return reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(_surface) +
                                            std::ptrdiff_t(y) * cairo_image_surface_get_stride(_surface));
}

Canvas& Canvas::rect(double x, double y, double w, double h) {
    cairo_rectangle(cairo(), x, y, w, h);
    return *this;
}

Canvas& Canvas::roundRect(double x, double y, double w, double h, double r) {
    r = std::min({r, w / 2, h / 2});
    // Without a new sub-path cairo would draw a line from the current point to the first arc.
    cairo_new_sub_path(cairo());
    cairo_arc(cairo(), x + w - r, y + r, r, -M_PI / 2, 0);
    cairo_arc(cairo(), x + w - r, y + h - r, r, 0, M_PI / 2);
    cairo_arc(cairo(), x + r, y + h - r, r, M_PI / 2, M_PI);
    cairo_arc(cairo(), x + r, y + r, r, M_PI, M_PI * 3 / 2);
    cairo_close_path(cairo());
    return *this;
}

Canvas& Canvas::circle(double x, double y, double radius) {
    cairo_new_sub_path(cairo());
    cairo_arc(cairo(), x, y, radius, 0, 2 * M_PI);
    cairo_close_path(cairo());
    return *this;
}

Canvas& Canvas::ellipse(double x, double y, double rx, double ry) {
    // Cairo transforms points as they are added, so the matrix can be restored at once and a later
    // stroke keeps an even width.
    cairo_save(cairo());
    cairo_translate(cairo(), x, y);
    cairo_scale(cairo(), rx, ry);
    circle(0, 0, 1);
    cairo_restore(cairo());
    return *this;
}

Canvas& Canvas::polygon(std::span<const double> p, bool closed) {
    for (std::size_t i = 0; i + 1 < p.size(); i += 2) (i ? cairo_line_to : cairo_move_to)(cairo(), p[i], p[i + 1]);
    if (closed) cairo_close_path(cairo());
    return *this;
}

Canvas& Canvas::svg(const char* path, double x, double y, double size) {
    cairo_save(cairo());
    cairo_translate(cairo(), x, y);
    cairo_scale(cairo(), size, size);
    addSvgPath(cairo(), path);
    cairo_restore(cairo());
    return *this;
}

void Canvas::fillKeep(Color c) {
    cairo_set_source_rgba(cairo(), c.r, c.g, c.b, c.a);
    cairo_fill_preserve(cairo());
}

void Canvas::fill(Color c) {
    fillKeep(c);
    cairo_new_path(cairo());
}

namespace {

void fillGradient(cairo_t* cairo, cairo_pattern_t* pattern, Color a, Color b) {
    cairo_pattern_add_color_stop_rgba(pattern, 0, a.r, a.g, a.b, a.a);
    cairo_pattern_add_color_stop_rgba(pattern, 1, b.r, b.g, b.b, b.a);
    cairo_set_source(cairo, pattern);
    // cairo_set_source() holds its own reference, so this gives up the one the caller passed in.
    cairo_pattern_destroy(pattern);
    cairo_fill_preserve(cairo);
}

}  // namespace

void Canvas::fillDownKeep(Color top, Color bottom, double from, double to) {
    fillGradient(cairo(), cairo_pattern_create_linear(0, from, 0, to), top, bottom);
}

void Canvas::fillDown(Color top, Color bottom, double from, double to) {
    fillDownKeep(top, bottom, from, to);
    cairo_new_path(cairo());
}

void Canvas::fillRoundKeep(Color inner, Color outer, double x, double y, double radius) {
    fillGradient(cairo(), cairo_pattern_create_radial(x, y, 0, x, y, radius), inner, outer);
}

void Canvas::fillRound(Color inner, Color outer, double x, double y, double radius) {
    fillRoundKeep(inner, outer, x, y, radius);
    cairo_new_path(cairo());
}

void Canvas::strokeKeep(Color c, double w) {
    cairo_set_source_rgba(cairo(), c.r, c.g, c.b, c.a);
    cairo_set_line_width(cairo(), w);
    cairo_stroke_preserve(cairo());
}

void Canvas::stroke(Color c, double w) {
    strokeKeep(c, w);
    cairo_new_path(cairo());
}

void Canvas::grain(Color color, double strength, double size, double stretch, bool broad) {
    static const Surface fine = makeNoise(8, 128), wide = makeNoise(2, 32);
    const Surface& noise = broad ? wide : fine;
    cairo_pattern_t* pattern = cairo_pattern_create_for_surface(noise);
    cairo_pattern_set_extend(pattern, CAIRO_EXTEND_REPEAT);
    cairo_matrix_t matrix;
    // The matrix leads from the canvas to the noise, hence the inverse: with size 2 and stretch 3
    // the tile of 256 spans 1536 by 512.
    cairo_matrix_init_scale(&matrix, 1 / (size * stretch), 1 / size);
    cairo_pattern_set_matrix(pattern, &matrix);
    cairo_save(cairo());
    // ATOP colours only what is already painted and leaves its alpha as it was.
    cairo_set_operator(cairo(), CAIRO_OPERATOR_ATOP);
    cairo_set_source_rgba(cairo(), color.r, color.g, color.b, color.a * strength);
    cairo_mask(cairo(), pattern);
    cairo_restore(cairo());
    cairo_pattern_destroy(pattern);
}

void Canvas::paint(const Canvas& other, double alpha) {
    cairo_save(cairo());
    // Makes other cover its own lengths whatever its pixels: 100 wide at 0.5 has 50 pixels, each
    // drawn 2 wide. A shift set before still applies, which cut() and paintWithShadow() rely on.
    cairo_scale(cairo(), other.width / other.pixelWidth(), other.height / other.pixelHeight());
    cairo_set_source_surface(cairo(), other.surface(), 0, 0);
    cairo_paint_with_alpha(cairo(), alpha);
    cairo_restore(cairo());
}

void Canvas::blur(double radius) {
    cairo_surface_flush(surface());
    // Two rounds of averaging come near to a bell curve. Radius 6 at scale 0.5 gives lround(1.5) =
    // 2 pixels.
    const int r = std::max(1, int(std::lround(radius * scale / 2)));
    const int w = pixelWidth(), h = pixelHeight(), stride = cairo_image_surface_get_stride(surface());
    std::uint8_t* data = cairo_image_surface_get_data(surface());
    std::vector<std::uint8_t> other(std::size_t(stride) * h);
    for (int round = 0; round < 2; ++round) {
        // Rows go from data to other, each of the four channels by itself; columns then come back,
        // so data holds the result of each round.
        for (int y = 0; y < h; ++y)
            for (int c = 0; c < 4; ++c) blurLine(data + y * stride + c, other.data() + y * stride + c, w, 4, r);
        for (int x = 0; x < w * 4; ++x) blurLine(other.data() + x, data + x, h, stride, r);
    }
    cairo_surface_mark_dirty(surface());
}

void Canvas::paintWithShadow(const Canvas& other, Shadow shadow) {
    Canvas dark = empty();
    cairo_save(dark.cairo());
    cairo_translate(dark.cairo(), 0, shadow.down);
    dark.paint(other);
    cairo_restore(dark.cairo());
    // ATOP colours the shifted copy but keeps its shape, which the blur then softens.
    cairo_set_operator(dark.cairo(), CAIRO_OPERATOR_ATOP);
    dark.rect(0, 0, width, height).fill(shadow.color);
    dark.blur(shadow.soft);
    paint(dark, shadow.strength);
    paint(other);
}

void Canvas::glowBehind(Color color, double radius, double strength) {
    Canvas glow = empty();
    glow.paint(*this);
    cairo_set_operator(glow.cairo(), CAIRO_OPERATOR_ATOP);
    glow.rect(0, 0, width, height).fill(color);
    glow.blur(radius);
    cairo_save(cairo());
    cairo_set_operator(cairo(), CAIRO_OPERATOR_DEST_OVER);
    // One pass cannot exceed full alpha, so strength 2.5 is painted as 1, 1 and 0.5. DEST_OVER
    // puts each pass behind the picture.
    for (double left = strength; left > 0; --left) paint(glow, std::min(left, 1.0));
    cairo_restore(cairo());
}

}  // namespace korvadia::art
