#pragma once

#include <string>
#include <string_view>

namespace korvadia {

// How a colour joins what is drawn already. The factors are OpenGL's, for colours that are not multiplied by alpha.
struct BlendMode {
    std::string name;
    unsigned source;
    unsigned destination;

    // Known from the start: "none", "normal", "add", "multiply", "screen", "erase", "mask" and "maskinverted".
    static const BlendMode* named(std::string_view name);  // null: there is no such mode
    // Adding a name again changes its factors.
    static const BlendMode* add(std::string name, unsigned source, unsigned destination);
};

}  // namespace korvadia
