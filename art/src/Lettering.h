#pragma once

#include <cairo.h>

#include <filesystem>
#include <string>

namespace korvadia::art {

// Opens the typefaces; call once before any letters are drawn.
void openTypefaces(const std::filesystem::path& capitals, const std::filesystem::path& sans);

// Adds the outlines of the letters, centred on x and standing on y; size is the height of a capital.
void addLetters(cairo_t* cairo, const std::string& text, double x, double y, double size, bool serif = true);

}  // namespace korvadia::art
