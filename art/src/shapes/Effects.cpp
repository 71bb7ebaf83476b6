// What happens to the whole picture drawn so far.
#include <algorithm>
#include <cmath>

#include "../Painter.h"

namespace korvadia::art {

namespace {

// Moves the picture into a copy and leaves the canvas empty, so that callers can paint it back
// changed.
Canvas takeAway(Canvas& canvas) {
    Canvas copy = canvas.empty();
    copy.paint(canvas);
    cairo_save(canvas.cairo());
    cairo_set_operator(canvas.cairo(), CAIRO_OPERATOR_CLEAR);
    cairo_paint(canvas.cairo());
    cairo_restore(canvas.cairo());
    return copy;
}

void shadeAll(Canvas& canvas, Color color) {
    cairo_save(canvas.cairo());
    // Atop colours only what is already drawn; empty ground stays transparent.
    cairo_set_operator(canvas.cairo(), CAIRO_OPERATOR_ATOP);
    canvas.rect(0, 0, canvas.width, canvas.height).fill(color);
    cairo_restore(canvas.cairo());
}

// A pushed button: smaller, lower and darker.
void press(Painter& p, const Layer& layer) {
    const Canvas copy = takeAway(p.canvas);
    const double size = layer.size(0.95);
    // By default a picture of 100 by 40 shrinks to 95 by 38 and is shifted by 2.5 and 1 to stay
    // centred, plus 1 down. The shift comes before the scale, so it isn't shrunk itself.
    cairo_translate(p.canvas.cairo(), p.width * (1 - size) / 2, p.height * (1 - size) / 2 + 1);
    cairo_scale(p.canvas.cairo(), size, size);
    p.canvas.paint(copy);
    // The shading must cover the whole canvas, so the shrinking is undone first.
    p.canvas.resetPlace();
    shadeAll(p.canvas, hex(0x120a08).with_alpha(0.3));
}

// A pushed face that must keep its edges: darker, with a shadow under its upper edge.
void sink(Painter& p, const Layer&) {
    shadeAll(p.canvas, hex(0x120a08).with_alpha(0.12));
    cairo_set_operator(p.canvas.cairo(), CAIRO_OPERATOR_ATOP);
    p.canvas.rect(0, 0, p.width, 14).fillDown(black.with_alpha(0.55), black.with_alpha(0), 2, 14);
}

void lit(Painter& p, const Layer& layer) {
    shadeAll(p.canvas, hex(0xffe9a8).with_alpha(0.12));
    p.canvas.glowBehind(layer.color(hex(0xffcf5a)), layer.size(0.07) * p.shorter(), 1.2);
}

void grey(Painter& p, const Layer& layer) {
    // The pixels are changed without cairo knowing: pending drawing is flushed before, and the
    // surface is marked dirty after.
    cairo_surface_flush(p.canvas.surface());
    const double keep = layer.size(0.15);
    for (int y = 0; y < p.canvas.pixelHeight(); ++y)
        for (int x = 0; x < p.canvas.pixelWidth(); ++x) {
            std::uint32_t& pixel = p.canvas.row(y)[x];
            const double a = pixel >> 24, r = pixel >> 16 & 255, g = pixel >> 8 & 255, b = pixel & 255;
            // The range of greys is narrowed: opaque white becomes about 227 and opaque black
            // about 43.
            const double middle = (r * 0.3 + g * 0.59 + b * 0.11) * 0.72 + a * 0.17;
            // Colours are stored multiplied by alpha, so no channel may exceed it.
            auto mixed = [&](double c) { return std::uint32_t(std::clamp(std::lerp(middle, c, keep), 0.0, a)); };
            pixel = std::uint32_t(a) << 24 | mixed(r) << 16 | mixed(g) << 8 | mixed(b);
        }
    cairo_surface_mark_dirty(p.canvas.surface());
}

// takeAway runs as an argument, so the canvas is already empty when the copy goes back at lower
// strength.
void fade(Painter& p, const Layer& layer) { p.canvas.paint(takeAway(p.canvas), layer.size(0.5)); }

void shade(Painter& p, const Layer& layer) { shadeAll(p.canvas, layer.color(black).with_alpha(layer.size(0.3))); }

// Soft round light.
void halo(Painter& p, const Layer& layer) {
    const Color c = layer.color(hex(0xffd76a));
    const double x = layer.number("x", 0.5) * p.width, y = layer.number("y", 0.5) * p.height;
    const double r = layer.size(1) * p.shorter() / 2, a = layer.number("a", 0.9);
    cairo_translate(p.canvas.cairo(), x, y);
    cairo_scale(p.canvas.cairo(), 1, layer.number("tall", 1));
    cairo_pattern_t* pattern = cairo_pattern_create_radial(0, 0, 0, 0, 0, r);
    for (int i = 0; i <= 8; ++i) {
        // The strength falls from 1 in the middle through 0.35 halfway to 0 at the rim, so the
        // light has no visible edge; cairo blends evenly between the stops.
        const double t = i / 8.0, strength = (1 - t) * (1 - t) * (1 + t * 0.8);
        cairo_pattern_add_color_stop_rgba(pattern, t, c.r, c.g, c.b, a * strength);
    }
    cairo_set_source(p.canvas.cairo(), pattern);
    cairo_paint(p.canvas.cairo());
    cairo_pattern_destroy(pattern);
}

void rays(Painter& p, const Layer& layer) {
    const Color c = layer.color(hex(0xffd76a));
    const double x = layer.number("x", 0.5) * p.width, y = layer.number("y", 0.5) * p.height;
    const double r = layer.size(1) * p.shorter() / 2;
    const int count = int(layer.number("count", 16));
    // The rays get a canvas of their own, so that the blur softens them and not the picture below.
    Canvas light = p.canvas.empty();
    for (int i = 0; i < count; ++i) {
        // With 16 rays they stand 22.5 degrees apart. Even ones reach about 6.2 degrees to each
        // side, odd ones about 4 and only 0.8 of the length.
        const double a = i * 2 * M_PI / count, half = M_PI / count * (i % 2 ? 0.36 : 0.55), far = i % 2 ? r * 0.8 : r;
        cairo_move_to(light.cairo(), x, y);
        cairo_line_to(light.cairo(), x + far * std::cos(a - half), y + far * std::sin(a - half));
        cairo_line_to(light.cairo(), x + far * std::cos(a + half), y + far * std::sin(a + half));
        cairo_close_path(light.cairo());
        light.fillRound(c.with_alpha(layer.number("a", 0.85)), c.with_alpha(0), x, y, far);
    }
    light.blur(1.5);
    p.canvas.paint(light);
}

constexpr NamedShape all[] = {{"press", press}, {"sink", sink},   {"lit", lit},   {"grey", grey},
                              {"fade", fade},   {"shade", shade}, {"halo", halo}, {"rays", rays}};

}  // namespace

std::span<const NamedShape> effectShapes() { return all; }

}  // namespace korvadia::art
