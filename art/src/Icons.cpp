#include "Icons.h"

#include <algorithm>
#include <boost/json.hpp>
#include <fstream>
#include <sstream>
#include <stdexcept>
#include <utility>
#include <vector>

#include "SvgPath.h"

namespace korvadia::art {

namespace {

std::string readText(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    if (!in) throw std::runtime_error("Missing file " + file.string());
    std::ostringstream text;
    text << in.rdbuf();
    return text.str();
}

// Chessboard distances to the nearest set pixel, up to limit.
std::vector<int> distances(const std::vector<bool>& set, int size, int limit) {
    std::vector<int> d(set.size());
    for (std::size_t i = 0; i < set.size(); ++i) d[i] = set[i] ? 0 : limit * 3;
    auto offer = [&](int x, int y, int dx, int dy, int cost) {
        if (x + dx < 0 || y + dy < 0 || x + dx >= size || y + dy >= size) return;
        d[y * size + x] = std::min(d[y * size + x], d[(y + dy) * size + x + dx] + cost);
    };
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x)
            offer(x, y, -1, 0, 3), offer(x, y, 0, -1, 3), offer(x, y, -1, -1, 4), offer(x, y, 1, -1, 4);
    for (int y = size - 1; y >= 0; --y)
        for (int x = size - 1; x >= 0; --x)
            offer(x, y, 1, 0, 3), offer(x, y, 0, 1, 3), offer(x, y, 1, 1, 4), offer(x, y, -1, 1, 4);
    return d;
}

// What can be reached from the border without touching a wall.
std::vector<bool> outside(const std::vector<bool>& wall, int size) {
    std::vector<bool> reached(wall.size());
    std::vector<int> next{0};
    reached[0] = true;
    while (!next.empty()) {
        const int at = next.back(), x = at % size, y = at / size;
        next.pop_back();
        for (const auto& [u, v] : {std::pair{x - 1, y}, {x + 1, y}, {x, y - 1}, {x, y + 1}}) {
            if (u < 0 || v < 0 || u >= size || v >= size || reached[v * size + u] || wall[v * size + u]) continue;
            reached[v * size + u] = true;
            next.push_back(v * size + u);
        }
    }
    return reached;
}

}  // namespace

Icons::Icons(const std::filesystem::path& file) {
    const auto json = boost::json::parse(readText(file));
    for (const auto& [name, icon] : json.at("icons").as_object()) {
        const std::string body(icon.at("body").as_string());
        const auto from = body.find(" d=\"") + 4;
        _data[name] = body.substr(from, body.find('"', from) - from);
    }
}

void Icons::outline(const std::string& name, cairo_t* cairo) const {
    const auto found = _data.find(name);
    if (found == _data.end()) throw std::runtime_error("No icon " + name);
    addSvgPath(cairo, found->second);
    std::lock_guard lock(_mutex);
    _drawn.insert(name);
}

std::set<std::string> Icons::takeDrawn() const {
    std::lock_guard lock(_mutex);
    return std::exchange(_drawn, {});
}

Surface Icons::hull(const std::string& name) const {
    {
        std::lock_guard lock(_mutex);
        if (const auto known = _hulls.find(name); known != _hulls.end()) return known->second;
    }
    Surface made = makeHull(name);
    std::lock_guard lock(_mutex);
    return _hulls.try_emplace(name, made).first->second;
}

Surface Icons::makeHull(const std::string& name) const {
    constexpr int size = 512, margin = 40, padded = size + 2 * margin, seal = 9;
    Surface surface(cairo_image_surface_create(CAIRO_FORMAT_A8, size, size));
    cairo_t* cairo = cairo_create(surface);
    outline(name, cairo);
    cairo_fill(cairo);
    cairo_destroy(cairo);
    cairo_surface_flush(surface);

    std::uint8_t* data = cairo_image_surface_get_data(surface);
    const int stride = cairo_image_surface_get_stride(surface);
    std::vector<bool> ink(padded * padded);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) ink[(y + margin) * padded + x + margin] = data[y * stride + x] > 127;

    // close the gaps by thickening the lines, see what is still open, and take the thickness back
    const auto near = distances(ink, padded, margin);
    std::vector<bool> wall(ink.size());
    for (std::size_t i = 0; i < ink.size(); ++i) wall[i] = near[i] <= seal * 3;
    const auto open = outside(wall, padded);
    const auto toOpen = distances(open, padded, margin);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const int far = toOpen[(y + margin) * padded + x + margin] - seal * 3;
            data[y * stride + x] =
                std::max<std::uint8_t>(data[y * stride + x], std::uint8_t(std::clamp(far * 64, 0, 255)));
        }
    cairo_surface_mark_dirty(surface);
    return surface;
}

}  // namespace korvadia::art
