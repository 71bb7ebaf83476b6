#pragma once

#include <algorithm>
#include <cmath>
#include <memory>
#include <string>
#include <vector>

#include "../Painter.h"

namespace korvadia::art {

struct Point {
    double x = 0, y = 0;

    Point operator+(Point other) const { return {x + other.x, y + other.y}; }
    Point operator-(Point other) const { return {x - other.x, y - other.y}; }
    Point operator*(double factor) const { return {x * factor, y * factor}; }
    double length() const { return std::sqrt(x * x + y * y); }
    // Clockwise from the right, like all turns.
    double degrees() const { return std::atan2(y, x) * 180 / M_PI; }
    Point turned(double by) const {
        const double c = std::cos(by * M_PI / 180), s = std::sin(by * M_PI / 180);
        return {x * c - y * s, x * s + y * c};
    }
};

// The painter's hand. It draws on a field of 100 x 100 where the layer wants it, or on the whole picture.
// A figure is laid part over part in flat colours, and a line is incised wherever a part covers an earlier one.
class Drawing {
public:
    enum Field { square, whole };
    Drawing(Painter& p, const Layer& layer, Field field = square);
    ~Drawing();

    // Adds an outline to the part in the making; art/README.md tells how outlines are written.
    Drawing& add(std::string_view outline);
    // Paints the part. Around the joint it grows out of what is there, without a line.
    void lay(Color color, Point joint = {}, double jointRadius = 0);
    void layFlat(Color color);
    // A line in the last part: clay in a dark one, glaze in a light one.
    void cut(std::string_view path);
    // One of art/drawings, with its origin at the place; a negative size mirrors it.
    void use(const std::string& name, Point place = {}, double size = 1, double turn = 0, Color own = glaze);
    void at(Point place, double size, double turn, auto draw) {
        cairo_save(c.cairo());
        move(place, size, turn);
        draw();
        cairo_restore(c.cairo());
    }
    void move(Point place, double size, double turn = 0);
    // Whether lines that many units apart would stay apart.
    bool shows(double units) const;

    // Things have an outline, to show on any ground; on clay they are painted like figures.
    void paint(const char* path, Color color);
    void lines(const char* path, Color color, double width);
    void disc(double x, double y, double rx, double ry, Color color);
    void emblem(const std::string& name, double x, double y, double size, Color color) {
        p.icon(name, x, y, size, lineColor(color));
    }

    Painter& p;
    Canvas& c;
    const Layer& layer;
    double edge;              // of a thing's outline
    bool isFigure = false;    // black, so that it needs a margin of clay where it stands alone in a small picture
    bool keepsColor = false;  // even on clay

private:
    using Path = std::unique_ptr<cairo_path_t, decltype(&cairo_path_destroy)>;

    void keep();
    void addChain(const std::vector<Point>& middles, const std::vector<double>& radii);
    void addTaper(std::string_view path, const std::vector<double>& radii);
    void incise(Color color, Point joint, double jointRadius);
    void follow(std::string_view stroke, Color own);
    void put(std::string_view stroke);
    void paintOutline(Color color);
    Color lineColor(Color color) const;
    bool isFired() const { return p.look.onClay && !keepsColor; }

    std::vector<Path> _part;  // in pixels
    Color _last = bone;
    std::optional<Color> _cast;  // the one colour of a statue
    double _hair;                // the width of an incised line, in pixels
};

}  // namespace korvadia::art
