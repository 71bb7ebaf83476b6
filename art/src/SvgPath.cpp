/*
 * Replays SVG path data, in one pass over the text, as calls that extend a cairo context's current
 * path; filling and stroking are left to the caller. run() settles which command applies, then
 * draw() reads that command's operands and moves the pen. Pen, subpath start and last control
 * point live on between commands, because relative and smooth commands build on them. A bad number
 * or an unknown letter throws, and what was added before stays in the cairo path.
 */
#include "SvgPath.h"

#include <cctype>
#include <charconv>
#include <cmath>
#include <stdexcept>
#include <string>

namespace korvadia::art {

namespace {

struct Point {
    double x = 0, y = 0;
};

class PathReader {
public:
    PathReader(cairo_t* cairo, std::string_view data) : _cairo(cairo), _at(data.data()), _end(_at + data.size()) {}

    void run() {
        char command = 0;
        while (skip()) {
            // A number in place of a letter repeats the last command: "L1,2 3,4" draws two lines.
            if (std::isalpha(static_cast<unsigned char>(*_at)))
                command = *_at++;
            else if (command == 'M' || command == 'm')
                --command;  // further points of a move are lines
            draw(command);
        }
    }

private:
    bool skip() {
        while (_at < _end && (std::isspace(static_cast<unsigned char>(*_at)) || *_at == ',')) ++_at;
        return _at < _end;
    }
    double number() {
        skip();
        double value = 0;
        // from_chars refuses a leading plus, so it is stepped over. Reading stops where the number
        // can't go on: "3-4" gives 3, then -4.
        const auto [next, error] = std::from_chars(_at + (_at < _end && *_at == '+'), _end, value);
        if (error != std::errc{}) throw std::runtime_error("Bad path near " + std::string(_at, _end).substr(0, 20));
        _at = next;
        return value;
    }
    bool flag() {
        skip();
        // A flag is one character, so "01" without a separator is two flags.
        return *_at++ == '1';
    }
    Point point(Point origin) {
        const double x = number(), y = number();
        return {origin.x + x, origin.y + y};
    }

    void lineTo(Point p) {
        cairo_line_to(_cairo, p.x, p.y);
        _now = p;
    }
    void curveTo(Point a, Point b, Point p) {
        cairo_curve_to(_cairo, a.x, a.y, b.x, b.y, p.x, p.y);
        _handle = b;
        _now = p;
    }
    void bendTo(Point handle, Point p) {
        const Point from = _now;
        // Raises a quadratic curve to a cubic one: both handles lie two thirds of the way to the
        // single handle, so 0 and 30 give 20.
        curveTo({from.x + (handle.x - from.x) * 2 / 3, from.y + (handle.y - from.y) * 2 / 3},
                {p.x + (handle.x - p.x) * 2 / 3, p.y + (handle.y - p.y) * 2 / 3}, p);
        // curveTo left a cubic handle here; a following T must mirror the quadratic one.
        _handle = handle;
    }
    void arcTo(double rx, double ry, double degrees, bool large, bool clockwise, Point p);
    Point mirrored(bool fits) const { return fits ? Point{2 * _now.x - _handle.x, 2 * _now.y - _handle.y} : _now; }

    void draw(char command) {
        const char kind = static_cast<char>(std::toupper(command));
        // The origin is fixed before any operand is read, so all points of a "c" count from the
        // same pen position.
        const Point origin = command == kind ? Point{} : _now;
        const bool afterCurve = _last == 'C' || _last == 'S', afterBend = _last == 'Q' || _last == 'T';
        _last = kind;
        if (kind == 'M') {
            _start = _now = point(origin);
            cairo_move_to(_cairo, _now.x, _now.y);
        } else if (kind == 'L') {
            lineTo(point(origin));
        } else if (kind == 'H') {
            lineTo({origin.x + number(), _now.y});
        } else if (kind == 'V') {
            lineTo({_now.x, origin.y + number()});
        } else if (kind == 'C') {
            // Separate declarations keep the reading order; function arguments have none that is
            // guaranteed.
            const Point a = point(origin), b = point(origin);
            curveTo(a, b, point(origin));
        } else if (kind == 'S') {
            const Point a = mirrored(afterCurve), b = point(origin);
            curveTo(a, b, point(origin));
        } else if (kind == 'Q') {
            const Point handle = point(origin);
            bendTo(handle, point(origin));
        } else if (kind == 'T') {
            const Point handle = mirrored(afterBend);
            bendTo(handle, point(origin));
        } else if (kind == 'A') {
            const double rx = number(), ry = number(), degrees = number();
            const bool large = flag(), clockwise = flag();
            arcTo(rx, ry, degrees, large, clockwise, point(origin));
        } else if (kind == 'Z') {
            cairo_close_path(_cairo);
            _now = _start;
        } else {
            throw std::runtime_error(std::string("Unknown path command ") + command);
        }
    }

    cairo_t* _cairo;
    const char* _at;
    const char* _end;
    Point _now, _start, _handle;
    char _last = 0;
};

void PathReader::arcTo(double rx, double ry, double degrees, bool large, bool clockwise, Point p) {
    const double turn = degrees * M_PI / 180, cosine = std::cos(turn), sine = std::sin(turn);
    const double dx = (_now.x - p.x) / 2, dy = (_now.y - p.y) / 2;
    const double x = cosine * dx + sine * dy, y = -sine * dx + cosine * dy;
    rx = std::abs(rx), ry = std::abs(ry);
    if (rx == 0 || ry == 0) return lineTo(p);
    // Above 1, the ellipse can't span both ends: radius 5 for points 20 apart gives 2, and the
    // radius grows to 10.
    const double stretch = std::sqrt(x * x / (rx * rx) + y * y / (ry * ry));
    if (stretch > 1) rx *= stretch, ry *= stretch;

    const double below = rx * rx * y * y + ry * ry * x * x;
    double factor = below == 0 ? 0 : std::sqrt(std::max(0.0, (rx * rx * ry * ry - below) / below));
    // Two centres fit; the flags choose one.
    if (large == clockwise) factor = -factor;
    const double cx = factor * rx * y / ry, cy = -factor * ry * x / rx;
    const double from = std::atan2((y - cy) / ry, (x - cx) / rx), to = std::atan2((-y - cy) / ry, (-x - cx) / rx);

    // The arc is a unit circle under a changed matrix. Points already in the path keep their place
    // when the matrix is restored.
    cairo_save(_cairo);
    cairo_translate(_cairo, cosine * cx - sine * cy + (_now.x + p.x) / 2, sine * cx + cosine * cy + (_now.y + p.y) / 2);
    cairo_rotate(_cairo, turn);
    cairo_scale(_cairo, rx, ry);
    (clockwise ? cairo_arc : cairo_arc_negative)(_cairo, 0, 0, 1, from, to);
    cairo_restore(_cairo);
    _now = p;
}

}  // namespace

void addSvgPath(cairo_t* cairo, std::string_view data) { PathReader(cairo, data).run(); }

}  // namespace korvadia::art
