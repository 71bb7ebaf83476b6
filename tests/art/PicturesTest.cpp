/*
 * Draws the pictures from the recipes in memory and checks the pixels that come out. One test
 * compares the colour in the middle of a ground with the colour of the letters that stand on it.
 * The other goes through the pictures cut into slices and checks that nothing is drawn outside the
 * kept tiles, and that the towns have room and clay beneath them. The recipes and icons are loaded
 * once, on first use, and shared by both tests.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "art/src/Painter.h"
#include "src/practice/IslandPlaces.h"

namespace korvadia::art {
namespace {

const Recipes& recipes() {
    static const Recipes all(KORVADIA_SOURCE "/art");
    return all;
}

// The flush makes cairo finish its pending drawing. Without it, the callers that read the rows
// directly could see old pixels.
Canvas drawn(const Picture& picture) {
    static const Icons icons(KORVADIA_SOURCE "/art/node_modules/@iconify-json/game-icons/icons.json");
    Canvas canvas(picture.width, picture.height, 1);
    Painter(canvas, icons, recipes()).run(picture.layers);
    cairo_surface_flush(canvas.surface());
    return canvas;
}

// The result of the search is used unchecked, so the name must be one of the recipes' pictures.
Canvas drawn(const std::string& name) { return drawn(*std::ranges::find(recipes().pictures, name, &Picture::name)); }

// The contrast ratio of WCAG, from 1 for equal colours to 21 for black and white: (1 + 0.05) / (0
// + 0.05). The larger of both quotients is taken, so the order of the arguments doesn't matter.
double contrast(Color a, Color b) {
    const auto light = [](Color c) {
        const auto linear = [](double v) { return v <= 0.04045 ? v / 12.92 : std::pow((v + 0.055) / 1.055, 2.4); };
        return 0.2126 * linear(c.r) + 0.7152 * linear(c.g) + 0.0722 * linear(c.b) + 0.05;
    };
    return std::max(light(a) / light(b), light(b) / light(a));
}

TEST(Pictures, LettersCanBeReadOnTheirGrounds) {
    const auto expectReadable = [](const std::string& name, unsigned letters) {
        const Canvas ground = drawn(name);
        // One pixel stands for the whole ground, so a pattern or an icon in the middle would be
        // measured instead of the ground.
        const Color middle = hex(ground.row(ground.pixelHeight() / 2)[ground.pixelWidth() / 2]);
        EXPECT_GE(contrast(middle, hex(letters)), 4.5) << name;
    };
    constexpr unsigned ink = 0x1e1512, yellow = 0xffcc64, white = 0xffffff;
    for (const Picture& picture : recipes().pictures) {
        const auto has = [&](const char* part) { return picture.name.find(part) != std::string::npos; };
        if (has("BACKGROUND_"))
            expectReadable(picture.name, has("BLUE") || has("GOLD") || has("RESOURCE") ? ink : yellow);
        if (has("overlay_title_bar") || has("units_banner") || has("TAB_BUTTON")) expectReadable(picture.name, yellow);
    }
    for (const char* bar : {"fill_blue", "fill_green", "fill_orange", "fill_red", "background", "paper_background"})
        expectReadable(std::string("progressbar_") + bar, white);
}

TEST(Pictures, IslandsCarryTheirTownsAndKeepToTheirTiles) {
    namespace places = practice::island_places;
    for (const Picture& picture : recipes().pictures) {
        if (picture.kind != Kind::slices) continue;
        const Canvas island = drawn(picture);
        const int columns = island.pixelWidth() / places::tile;
        // Tiles are numbered row by row: with 3 columns, the first tile of the second row is
        // number 3. A place left of, above or right of the picture counts as hidden.
        const auto isShown = [&](int x, int y) {
            return x >= 0 && y >= 0 && x < island.pixelWidth() &&
                   std::ranges::count(picture.slices, y / places::tile * columns + x / places::tile);
        };
        // Counts the pixels with an alpha above 8 that have a hidden place diagonally before or
        // after them. So the drawing must end at least a pixel before a hidden tile, or its edge
        // would look cut off.
        int cut = 0;
        for (int y = 0; y < island.pixelHeight(); ++y)
            for (int x = 0; x < island.pixelWidth(); ++x)
                cut += island.row(y)[x] >> 24 > 8 && !(isShown(x - 1, y - 1) && isShown(x + 1, y + 1));
        EXPECT_EQ(cut, 0) << picture.name;
        if (picture.layers[0].has("wild")) continue;
        const int type = int(picture.layers[0].number("seed", 1));
        const auto all = places::of(picture.layers[0].text("grid"), type);
        for (int number = 0; number < places::count; ++number) {
            const auto [left, top] = all[number];
            const auto covers = [&](places::Place other) {
                return std::abs(other.x - left) < places::townWidth && std::abs(other.y - top) < places::townHeight;
            };
            // A town also covers itself, so a count of 1 means that no other town overlaps it.
            EXPECT_EQ(std::ranges::count_if(all, covers), 1) << picture.name << ' ' << number;
            const auto sign = places::signOf(type);
            // The sign must keep its distance from the point (35, 28) within the town, in at least
            // one direction. For a town at (100, 100) that point is (135, 128), so the sign's x is
            // at most 80 or at least 190, or its y at most 80 or at least 176.
            EXPECT_TRUE(std::abs(sign.x - left - 35) >= 55 || std::abs(sign.y - top - 28) >= 48) << picture.name;
            // points on the rim of the town's ground
            for (auto [x, y] : {std::pair{2, 41}, {68, 41}, {35, 54}, {35, 28}}) {
                const Color below = hex(island.row(top + y)[left + x]);
                EXPECT_GT(below.r, below.b + 0.2) << "no clay under " << picture.name << ' ' << number;
            }
        }
    }
}

}  // namespace
}  // namespace korvadia::art
