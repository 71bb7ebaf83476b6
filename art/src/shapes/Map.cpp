// The island map, seen from above: land in clay and green inside a glazed shore.
#include <algorithm>
#include <cmath>
#include <random>
#include <string>
#include <vector>

#include "../Noise.h"
#include "../Ornaments.h"
#include "../Painter.h"

namespace korvadia::art {

namespace {

// How far inside the land each pixel lies; 0 is the shore, and the open sea is below it.
class Coast {
public:
    Coast(int w, int h) : width(w), height(h), _depth(std::size_t(w) * h) {}

    // The land keeps inside the cells that are marked, so that every tile without a slice is sea.
    void followCells(const std::vector<std::string>& rows, double cell, int seed) {
        const int reach = 3;
        auto land = [&](int column, int row) {
            return row >= 0 && row < int(rows.size()) && column >= 0 && column < int(rows[row].size()) &&
                   rows[row][column] == '#';
        };
        std::vector<float> raw(_depth.size());
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                const int column = int(x / cell), row = int(y / cell);
                double pull = 0;  // every cell of open sea nearby pushes the shore away, so that corners come out round
                if (land(column, row))
                    for (int r = row - reach; r <= row + reach; ++r)
                        for (int c = column - reach; c <= column + reach; ++c) {
                            if (land(c, r)) continue;
                            const double dx = std::max({c * cell - x, x - (c + 1) * cell, 0.0}),
                                         dy = std::max({r * cell - y, y - (r + 1) * cell, 0.0});
                            pull += std::pow(std::max(1.0, std::hypot(dx, dy)), -2.6);
                        }
                raw[std::size_t(y) * width + x] =
                    land(column, row) ? float(std::min(cell * 1.6, 1.25 * std::pow(pull + 1e-9, -1 / 2.6))) : 0;
            }
        soften(raw, 30);
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                const int column = int(x / cell), row = int(y / cell);
                const double shore = raw[std::size_t(y) * width + x] - 27 -
                                     40 * (cloud(x / 70.0, y / 70.0, seed, 3) - 0.46),
                             // dry ground in the middle of every cell, where a town may stand
                    middle = std::min(6.0, 26 - std::hypot(x - (column + 0.5) * cell, (y - (row + 0.4) * cell) * 1.2));
                at(x, y) = land(column, row) ? float(std::max(shore, middle)) : -99;
            }
    }

    void round(double x0, double y0, double rx, double ry, int seed, double rough = 0.5) {
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                const double r = std::hypot((x - x0) / rx, (y - y0) / ry);
                const double depth =
                    (1 - r - rough * (cloud(x / (rx * 0.7) + 9, y / (ry * 0.7), seed, 2) - 0.4)) * std::min(rx, ry);
                at(x, y) = std::max(at(x, y), float(depth));
            }
    }

    float& at(int x, int y) { return _depth[std::size_t(y) * width + x]; }
    float look(int x, int y) const {
        return x < 0 || y < 0 || x >= width || y >= height ? -99 : _depth[std::size_t(y) * width + x];
    }

    int width, height;

private:
    void soften(std::vector<float>& field, int radius) const {
        std::vector<float> other(field.size());
        auto pass = [&](const std::vector<float>& in, std::vector<float>& out, int count, int lines, std::size_t step,
                        std::size_t next) {
            for (int line = 0; line < lines; ++line) {
                float sum = 0;
                const std::size_t start = line * next;
                for (int i = -radius; i <= radius; ++i) sum += in[start + std::clamp(i, 0, count - 1) * step];
                for (int i = 0; i < count; ++i) {
                    out[start + i * step] = sum / float(2 * radius + 1);
                    sum += in[start + std::min(i + radius + 1, count - 1) * step] -
                           in[start + std::max(i - radius, 0) * step];
                }
            }
        };
        const std::vector<float> hard = field;
        pass(field, other, width, height, 1, width);
        pass(other, field, height, width, width, 1);
        // never more land than the cells hold
        for (std::size_t i = 0; i < field.size(); ++i) field[i] = std::min(field[i], hard[i] * 1.4f);
    }

    std::vector<float> _depth;
};

struct Ground {
    Color beach = hex(0xecc88e), low = hex(0xc98a4a), high = hex(0x8a9a4c), cliff = hex(0x6f3a1c);
    double green = 0.5;
};

void paintLand(Canvas& canvas, const Coast& coast, const Ground& ground, int seed, double lip = 7) {
    auto over = [](Color below, Color above, double alpha) {
        const double a = alpha * above.a, rest = below.a * (1 - a), sum = a + rest;
        if (sum <= 0) return Color{0, 0, 0, 0};
        return Color{(above.r * a + below.r * rest) / sum, (above.g * a + below.g * rest) / sum,
                     (above.b * a + below.b * rest) / sum, sum};
    };
    auto band = [](double value, double middle, double half) {
        return std::clamp(half + 0.5 - std::abs(value - middle), 0.0, 1.0);
    };
    for (int y = 0; y < coast.height; ++y)
        for (int x = 0; x < coast.width; ++x) {
            const double d = coast.look(x, y), under = coast.look(x, y - int(lip));
            Color c{0, 0, 0, 0};
            // lines of surf around the shore
            c = over(c, hex(0x9cc6d2), std::clamp((d + 15) / 15, 0.0, 1.0) * 0.42);
            c = over(c, bone, band(d, -7, 0.6) * 0.6);
            c = over(c, bone, band(d, -13, 0.4) * 0.35);
            // the edge of the land, then its surface
            if (under > 0 || d > 0) {
                c = over(c, ground.cliff, std::clamp(std::max(under, d) + 0.5, 0.0, 1.0));
                c = over(c, glaze, band(under, 0, 1.1) * (d < 0 ? 1 : 0));
                const double mottle = cloud(x / 34.0, y / 26.0, seed + 5), fine = cloud(x / 7.0, y / 5.0, seed + 9, 2);
                Color land = mix(ground.low, ground.high,
                                 std::clamp((mottle - 0.62 + ground.green * 0.42) * 4, 0.0, 1.0) *
                                     std::clamp((d - 9) / 16, 0.0, 1.0));
                land = mix(ground.beach, land, std::clamp((d - 4) / 11 + (mottle - 0.5), 0.0, 1.0));
                // light from the upper left
                const double slope = (coast.look(x + 3, y + 3) - coast.look(x - 3, y - 3)) / 12 + (fine - 0.5) * 0.5;
                land = slope > 0 ? lighter(land, std::min(slope * 0.16, 0.22))
                                 : darker(land, std::min(-slope * 0.2, 0.26));
                c = over(c, land, std::clamp(d + 0.5, 0.0, 1.0));
                c = over(c, glaze, band(d, 0.6, 1.1));
            }
            auto byte = [&](double v) { return std::uint32_t(std::clamp(v * c.a, 0.0, 1.0) * 255 + 0.5); };
            canvas.row(y)[x] = std::uint32_t(c.a * 255 + 0.5) << 24 | byte(c.r) << 16 | byte(c.g) << 8 | byte(c.b);
        }
    cairo_surface_mark_dirty(canvas.surface());
}

// A small black figure with its shadow and a line of light.
void growth(Painter& p, const char* icon, double x, double y, double size, Color ink = glaze) {
    Canvas& c = p.canvas;
    c.ellipse(x + size * 0.08, y, size * 0.4, size * 0.12).fill(glaze.with_alpha(0.3));
    p.icon(icon, x - 0.9, y - size * 0.46 - 0.9, size, hex(0xf7d7a6).with_alpha(0.75));
    p.icon(icon, x, y - size * 0.46, size, ink);
}

std::vector<std::string> gridOf(const Layer& layer) {
    std::vector<std::string> rows{""};
    for (char c : layer.text("grid"))
        if (c == '/')
            rows.emplace_back();
        else
            rows.back() += c;
    return rows;
}

// A whole island: "island grid=..##../.####. seed=3", "wild" where nobody lives.
void island(Painter& p, const Layer& layer) {
    const auto rows = gridOf(layer);
    const int seed = int(layer.number("seed", 1)), w = p.canvas.pixelWidth(), h = p.canvas.pixelHeight();
    const bool wild = layer.has("wild");
    Coast coast(w, h);
    coast.followCells(rows, 128, seed);
    Ground ground;
    ground.green = wild ? 0.72 : 0.42 + 0.2 * (seed % 3) / 2;
    paintLand(p.canvas, coast, ground, seed);

    // mountains and groves stand inland, where no town is built
    std::mt19937 random{unsigned(seed) * 77u};
    std::uniform_real_distribution<double> chance(0, 1);
    struct Plant {
        double x, y, size;
        const char* icon;
    };
    std::vector<Plant> plants;
    for (int tries = 0; tries < 900; ++tries) {
        const double x = chance(random) * w, y = chance(random) * h, depth = coast.look(int(x), int(y));
        const double needed = wild ? 26 : 50;
        if (depth < needed) continue;
        static constexpr const char* icons[] = {"peaks",      "fruit-tree", "pine-tree", "palm-tree",
                                                "fruit-tree", "rock",       "pine-tree"};
        const int grove = int(cloud(x / 150, y / 110, seed + 3, 2) * 12) % 5;
        const int kind = depth > (wild ? 48 : 84) && tries % 3 == 0 ? 0 : tries % 9 == 0 ? 5 : 1 + grove;
        const double size = kind == 0 ? 62 + chance(random) * 34 : kind == 5 ? 20 : 26 + chance(random) * 12;
        if (std::ranges::any_of(
                plants, [&](const Plant& o) { return std::hypot(o.x - x, (o.y - y) * 1.5) < (o.size + size) * 0.42; }))
            continue;
        plants.push_back({x, y, size, icons[kind]});
        if (plants.size() > std::size_t(wild ? 26 : 34)) break;
    }
    std::ranges::sort(plants, {}, &Plant::y);
    for (const Plant& plant : plants)
        growth(p, plant.icon, plant.x, plant.y, plant.size, plant.size > 60 ? hex(0x4a2a1a) : glaze);
}

// A small round piece of land for temples and wonders: "islet 0.9".
void islet(Painter& p, const Layer& layer) {
    const int w = p.canvas.pixelWidth(), h = p.canvas.pixelHeight();
    const double part = layer.size(0.86) / 2;
    Coast coast(w, h);
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x) coast.at(x, y) = -99;
    coast.round(w / 2.0, h * layer.number("y", 0.62), w * part, h * part * 0.66, int(layer.number("seed", 3)), 0.35);
    Ground ground;
    ground.green = layer.number("green", 0.5);
    paintLand(p.canvas, coast, ground, int(layer.number("seed", 3)));
    p.look = Look{};
}

void rocks(Painter& p, const Layer& layer) {
    const int seed = int(layer.number("seed", 1)), w = p.canvas.pixelWidth(), h = p.canvas.pixelHeight();
    std::mt19937 random{unsigned(seed) * 131u};
    std::uniform_real_distribution<double> chance(0, 1);
    Coast coast(w, h);
    for (int y = 0; y < h; ++y)
        for (int x = 0; x < w; ++x) coast.at(x, y) = -99;
    for (int i = 0, count = 1 + seed % 4; i < count; ++i) {
        const double r = 11 + chance(random) * (count == 1 ? 26 : 15);
        coast.round(w * (0.5 + (chance(random) - 0.5) * 0.36), h * (0.46 + (chance(random) - 0.5) * 0.34), r * 1.3, r,
                    seed * 9 + i, 0.5);
    }
    paintLand(p.canvas, coast, {hex(0xb9a68c), hex(0x94806a), hex(0x7d6a58), hex(0x4a382c), 0.6}, seed, 9);
}

// The sea: a seamless running wave on blue.
void sea(Painter& p, const Layer&) {
    const double w = p.width, h = p.height;
    p.canvas.rect(0, 0, w, h).fill(hex(0x3b6474));
    p.canvas.grain(hex(0x274552), 0.5, w / 512, 2);
    p.canvas.rect(0, 0, w, h);
    cairo_clip(p.canvas.cairo());
    for (int row = 0; row < 2; ++row)  // a line that leaves on the right comes back on the left
        for (double x : {-w, 0.0})
            runningWave(p.canvas, x + row * w / 4, h * (row * 0.5 + 0.2), w, h * 0.11, hex(0xcfe0dc).with_alpha(0.17));
}

constexpr NamedShape all[] = {{"landmass", island}, {"islet", islet}, {"reef", rocks}, {"sea-tile", sea}};

}  // namespace

std::span<const NamedShape> mapShapes() { return all; }

}  // namespace korvadia::art
