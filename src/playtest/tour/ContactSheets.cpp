/*
 * Tiles pictures into numbered sheets with cairo. The first picture's proportions set the cell
 * width, and from it follows how many columns fit. The list is then cut into runs of at most three
 * rows, and each run is drawn cell by cell and written as one PNG. Pictures are scaled to the same
 * height, so they should share the first one's proportions to fit the cells.
 */
#include "playtest/tour/ContactSheets.h"

#include <cairo.h>

#include <algorithm>
#include <filesystem>
#include <memory>
#include <span>
#include <stdexcept>

namespace korvadia {

namespace {

constexpr int SHEET_WIDTH = 1980, ROWS = 3, PICTURE_HEIGHT = 480, MARGIN = 10, CAPTION = 26, LETTERS = 14;

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

Surface pictureIn(const std::string& file) {
    return {cairo_image_surface_create_from_png(file.c_str()), cairo_surface_destroy};
}

// The lower bound of 1 keeps the division defined if the height is 0.
double scaleOf(const Surface& picture) {
    return double(PICTURE_HEIGHT) / std::max(1, cairo_image_surface_get_height(picture.get()));
}

void drawCell(cairo_t* pen, const std::string& file, int x, int y) {
    const Surface picture = pictureIn(file);
    const std::string name = std::filesystem::path(file).stem();
    const double room = cairo_image_surface_get_width(picture.get()) * scaleOf(picture);
    cairo_text_extents_t size;
    cairo_set_font_size(pen, LETTERS);
    cairo_text_extents(pen, name.c_str(), &size);
    // A name wider than its picture gets smaller letters: with room for 320 and an advance of 400,
    // the size falls from 14 to 11.2.
    if (size.x_advance > room) cairo_set_font_size(pen, LETTERS * room / size.x_advance);
    cairo_set_source_rgb(pen, 1, 1, 1);
    cairo_move_to(pen, x, y + PICTURE_HEIGHT + CAPTION * 0.7);
    cairo_show_text(pen, name.c_str());
    // Without save and restore, the shift and scale of this cell would add up with those of the
    // next.
    cairo_save(pen);
    cairo_translate(pen, x, y);
    cairo_scale(pen, scaleOf(picture), scaleOf(picture));
    cairo_set_source_surface(pen, picture.get(), 0, 0);
    cairo_paint(pen);
    cairo_restore(pen);
}

void saveSheet(std::span<const std::string> pictures, int columns, int cellWidth, const std::string& file) {
    constexpr int cellHeight = PICTURE_HEIGHT + CAPTION + MARGIN;
    const int count = static_cast<int>(pictures.size());
    const Surface sheet(cairo_image_surface_create(CAIRO_FORMAT_RGB24, std::min(count, columns) * cellWidth + MARGIN,
                                                   (count + columns - 1) / columns * cellHeight + MARGIN),
                        cairo_surface_destroy);
    cairo_t* const pen = cairo_create(sheet.get());
    for (int i = 0; i < count; ++i)
        drawCell(pen, pictures[i], MARGIN + i % columns * cellWidth, MARGIN + i / columns * cellHeight);
    cairo_destroy(pen);
    if (cairo_surface_write_to_png(sheet.get(), file.c_str()) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error("Can't write the picture " + file);
}

}  // namespace

void saveContactSheets(const std::vector<std::string>& pictures, const std::string& path) {
    if (pictures.empty()) return;
    const Surface first = pictureIn(pictures.front());
    const int cellWidth = static_cast<int>(cairo_image_surface_get_width(first.get()) * scaleOf(first)) + MARGIN;
    // Pictures of 640 x 960 are drawn 320 wide, which makes cells of 330 and 6 columns. So 40
    // pictures fill sheets of 18, 18 and 4. At least one column remains even for very wide
    // pictures, or the loop below would never end.
    const int columns = std::max(1, SHEET_WIDTH / cellWidth);
    std::span rest(pictures);
    for (int number = 1; !rest.empty(); ++number) {
        const std::size_t count = std::min<std::size_t>(rest.size(), columns * ROWS);
        saveSheet(rest.first(count), columns, cellWidth, path + "-" + std::to_string(number) + ".png");
        rest = rest.subspan(count);
    }
}

}  // namespace korvadia
