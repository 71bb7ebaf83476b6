/*
 * Draws classical ornaments from short fixed paths that are scaled, turned and repeated by moving
 * the Cairo context. Patterns in a row first round their number of repeats to a whole one and then
 * stretch the step to fill the width. wreath is made of two calls to laurelBranch, the second one
 * mirrored. star only adds its outline to the current path and leaves the painting to the caller;
 * the others paint at once.
 */
#include "Ornaments.h"

#include <cmath>

#include "SvgPath.h"

namespace korvadia::art {

void meander(Canvas& canvas, double x, double y, double width, double height, Color color) {
    // A key is about as wide as it is high: 100 x 30 gives 3 keys with a step of 33.3. At least
    // one is drawn, however narrow the strip.
    const int keys = std::max(1, int(std::lround(width / height)));
    const double step = width / keys, u = step / 6, v = height / 6, line = height / 8.5;
    cairo_t* c = canvas.cairo();
    cairo_save(c);
    cairo_set_line_join(c, CAIRO_LINE_JOIN_MITER);
    cairo_set_line_cap(c, CAIRO_LINE_CAP_BUTT);
    for (int i = 0; i < keys; ++i) {
        // Moved inward by half a line, so that the stroke stays within the top and bottom of the
        // rectangle.
        const double a = x + i * step, top = y + line / 2, bottom = y + height - line / 2;
        const double key[] = {a,           bottom,      a + u / 2,   bottom,      a + u / 2,   top,
                              a + u * 5.2, top,         a + u * 5.2, y + v * 4.1, a + u * 2.2, y + v * 4.1,
                              a + u * 2.2, y + v * 2.6, a + u * 3.6, y + v * 2.6};
        canvas.polygon(key, false).stroke(color, line);
        // The foot runs on to the start of the next key and joins the keys into one band; the last
        // one ends at x + width.
        const double foot[] = {a + u / 2, bottom, a + step, bottom};
        canvas.polygon(foot, false).stroke(color, line);
    }
    cairo_restore(c);
}

void palmette(Canvas& canvas, double x, double y, double size, Color color, double degrees) {
    cairo_t* c = canvas.cairo();
    cairo_save(c);
    cairo_translate(c, x, y);
    cairo_rotate(c, degrees * M_PI / 180);
    cairo_scale(c, size, size);
    for (int i = -3; i <= 3; ++i) {
        cairo_save(c);
        cairo_rotate(c, i * 0.38);
        // The middle petal has the scale 0.92 and the outermost ones 0.92 - 0.225 = 0.695, which
        // rounds the fan.
        const double l = 0.92 - 0.075 * std::abs(i);
        canvas.svg("M0,-0.12 C-0.05,-0.4 -0.13,-0.75 0,-1 C0.13,-0.75 0.05,-0.4 0,-0.12Z", 0, 0, l).fill(color);
        cairo_restore(c);
    }
    canvas.circle(0, -0.06, 0.11).fill(color);
    for (int side : {-1, 1}) {
        cairo_save(c);
        cairo_scale(c, side, 1);
        canvas
            .svg("M0,0.02 C0.2,0.1 0.5,0.12 0.56,-0.06 C0.6,-0.22 0.4,-0.28 0.34,-0.16 C0.31,-0.08 0.4,-0.05 0.42,-0.1")
            .stroke(color, 0.075);
        cairo_restore(c);
    }
    cairo_restore(c);
}

// The context itself walks along the branch: after each pair of leaves it moves on by a step and
// turns by a seventh of bend. The tip leaf therefore points in the direction degrees + bend.
void laurelBranch(Canvas& canvas, double x, double y, double length, double degrees, double bend, Color color) {
    cairo_t* c = canvas.cairo();
    cairo_save(c);
    cairo_translate(c, x, y);
    cairo_rotate(c, degrees * M_PI / 180);
    const int pairs = 7;
    const double step = length / pairs, leaf = length * 0.2;
    for (int i = 0; i < pairs; ++i) {
        // Leaves get smaller toward the tip, from 1 for the first pair to 1 - 0.4 * 6 / 7 = 0.66
        // for the last.
        const double shrink = 1 - 0.4 * i / pairs;
        for (double side : {-1.0, 1.0}) {
            cairo_save(c);
            cairo_rotate(c, side * 0.55);
            canvas.svg("M0,0 C0.25,-0.3 0.7,-0.3 1,0 C0.7,0.22 0.25,0.22 0,0Z", 0, 0, leaf * shrink).fill(color);
            cairo_restore(c);
        }
        cairo_move_to(c, 0, 0);
        cairo_line_to(c, step, 0);
        canvas.stroke(color, length * 0.018);
        cairo_translate(c, step, 0);
        cairo_rotate(c, bend / pairs * M_PI / 180);
    }
    canvas.svg("M0,0 C0.25,-0.25 0.7,-0.25 1,0 C0.7,0.25 0.25,0.25 0,0Z", 0, 0, leaf * 0.7).fill(color);
    cairo_restore(c);
}

void wreath(Canvas& canvas, double x, double y, double radius, Color color, double open) {
    const double turn = 180 - open, length = radius * turn * M_PI / 180;
    // The branch starts at the bottom and heads left. Half of one pair's turn is added to the
    // start so that the straight steps lie as chords along the circle: open = 40 gives turn 140,
    // 20 degrees a pair and a start at 190.
    laurelBranch(canvas, x - radius * 0.04, y + radius, length, 180 + turn / 14, turn, color);
    cairo_save(canvas.cairo());
    cairo_translate(canvas.cairo(), x, y);
    cairo_scale(canvas.cairo(), -1, 1);
    laurelBranch(canvas, -radius * 0.04, radius, length, 180 + turn / 14, turn, color);
    cairo_restore(canvas.cairo());
}

void runningWave(Canvas& canvas, double x, double y, double width, double height, Color color) {
    const int waves = std::max(1, int(std::lround(width / (height * 1.5))));
    const double step = width / waves;
    cairo_t* c = canvas.cairo();
    for (int i = 0; i < waves; ++i) {
        cairo_save(c);
        cairo_translate(c, x + i * step, y);
        cairo_scale(c, step, height);
        addSvgPath(c,
                   "M0,0.82 C0.2,0.82 0.22,0.12 0.48,0.12 C0.72,0.12 0.74,0.62 0.54,0.62 C0.42,0.62 0.4,0.4 0.54,0.4 "
                   "M0.48,0.12 C0.8,0.05 0.86,0.82 1,0.82");
        // Undone before the stroke, so that the unequal scale of step and height doesn't distort
        // the pen. The path keeps its place.
        cairo_restore(c);
        canvas.stroke(color, height * 0.11);
    }
}

void star(Canvas& canvas, double x, double y, double radius, int points, double waist, double degrees) {
    cairo_t* c = canvas.cairo();
    cairo_new_sub_path(c);
    for (int i = 0; i < points * 2; ++i) {
        // Even corners lie on the radius and odd ones at waist of it; the quarter turn back puts
        // the first point at the top.
        const double angle = degrees * M_PI / 180 - M_PI / 2 + i * M_PI / points, r = i % 2 ? radius * waist : radius;
        cairo_line_to(c, x + r * std::cos(angle), y + r * std::sin(angle));
    }
    cairo_close_path(c);
}

}  // namespace korvadia::art
