#pragma once

#include <filesystem>
#include <map>
#include <mutex>
#include <set>
#include <string>

#include "Canvas.h"

namespace korvadia::art {

// The silhouettes of the icon set, each on a field of 512 x 512.
class Icons {
public:
    static constexpr double field = 512;

    explicit Icons(const std::filesystem::path& file);

    bool has(const std::string& name) const { return _data.contains(name); }
    // Adds the icon's outline to the Cairo context.
    void outline(const std::string& name, cairo_t* cairo) const;
    // The icon with its inside filled; small gaps in its lines are closed.
    Surface hull(const std::string& name) const;
    // The names of those that were drawn since the last call.
    std::set<std::string> takeDrawn() const;

private:
    Surface makeHull(const std::string& name) const;

    std::map<std::string, std::string> _data;
    mutable std::mutex _mutex;
    mutable std::set<std::string> _drawn;
    mutable std::map<std::string, Surface> _hulls;
};

}  // namespace korvadia::art
