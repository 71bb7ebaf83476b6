#pragma once

#include <cairo.h>

#include <string_view>

namespace korvadia::art {

// Adds the outline that the "d" attribute of an SVG path describes.
void addSvgPath(cairo_t* cairo, std::string_view data);

}  // namespace korvadia::art
