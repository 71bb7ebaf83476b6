/*
 * Draws whole scenes at densities of 1, 1.5 and 2, under both settings of OnRenderer. The first
 * test puts tiles and slices side by side over a green background and lists the colours of an
 * area, where a gap or a neighbouring texel would appear as a colour of its own. The second puts
 * many kinds of display objects on one page, limits the number of draw calls and saves a picture
 * to look at, which it compares with nothing.
 */
#include <algorithm>

#include "stage/CustomBorder.h"
#include "stage/GlowFilter.h"
#include "stage/PixelMaskDisplayObject.h"
#include "stage/StageFixture.h"
#include "stage/Text.h"
#include "stage/TurningContainer.h"
#include "support/TestFonts.h"

namespace korvadia {
namespace {

constexpr int sceneWidth = 320, sceneHeight = 240;

// A shield of 24 x 24: a brown rim, and blue inside. The pixels round it on the page are red, to show any mistake.
Ref<Texture> shieldTexture() {
    constexpr int size = 32, border = 4;
    std::vector<std::uint8_t> pixels;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // The distance to the nearest edge, less the border: negative in the red surround, 0
            // to 3 in the rim, and 4 or more inside. At x 4, y 10 it is 0, the darkest brown; at x
            // 7 it is 3, which gives 0xb09050.
            const int edge = std::min({x, y, size - 1 - x, size - 1 - y}) - border;
            const Color color = edge < 0 ? 0xff0000 : edge < 4 ? 0x806020 + edge * 0x101010 : 0x204080;
            for (const int shift : {16, 8, 0}) pixels.push_back(color >> shift);
            pixels.push_back(255);
        }
    // The part leaves out the red surround, so red can reach the page only if sampling goes beyond
    // the part's edges.
    return Texture::fromPixels(size, size, pixels)->part({border, border, size - 2 * border, size - 2 * border});
}

// Adds the nine slices of a texture, stretched to this size.
void addSlices(Container& to, const Texture& texture, double width, double height) {
    // Corners keep their 8 x 8 and the slices between them stretch. A width of 95 is cut at 0, 8,
    // 87 and 95; a width or height below 16 would make the middle negative.
    const double from[] = {0, 8, 16, 24}, x[] = {0, 8, width - 8, width}, y[] = {0, 8, height - 8, height};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            auto* slice = to.add<Image>(texture.part({from[column], from[row], 8, 8}));
            slice->place(x[column], y[row]);
            slice->resize(x[column + 1] - x[column], y[row + 1] - y[row]);
        }
}

// The switch in OnRenderer is a base, so it is set before the stage among the members below is
// built.
struct Scene : testing::TestWithParam<std::tuple<double, bool>>, OnRenderer {
    Scene() : OnRenderer(std::get<bool>(GetParam())) {
        loop.drive(0);
        addTestFonts();
        // The stage keeps its 320 x 240 units, and the viewport grows with the density: 480 x 360
        // pixels at 1.5.
        stage.setSize(sceneWidth, sceneHeight, {0, 0, sceneWidth * scale, sceneHeight * scale});
        stage.set_background(0x00ff00);  // green would shine through every gap
    }
    // All colours within a rectangle of the stage.
    std::vector<Color> colorsIn(const Rect& area) {
        const auto pixels = stage.readPixels();
        std::vector<Color> found;
        for (int y = int(area.y * scale); y < int(area.bottom() * scale); ++y)
            for (int x = int(area.x * scale); x < int(area.right() * scale); ++x)
                found.push_back(pixels[y * window.width() + x]);
        // Unique removes equal neighbours only, so the colours have to be sorted first.
        std::ranges::sort(found);
        found.erase(std::unique(found.begin(), found.end()), found.end());
        return found;
    }

    // The order of the members matters: the window takes its size from the scale, and the stage
    // needs the window.
    const double scale = std::get<double>(GetParam());
    Loop loop;
    OffscreenWindow window{int(sceneWidth * scale), int(sceneHeight* scale)};
    Stage stage{window};
    Ref<Texture> shield = shieldTexture();
};

TEST_P(Scene, HasNoSeamsBetweenTilesAndSlices) {
    // Shifts by part of a pixel put the edges between device pixels, where seams would appear.
    for (const double shift : {0.0, 0.3, 0.5, 0.77}) {
        stage.removeChildren(true);
        auto* tiles = stage.add<Container>();
        tiles->place(10 + shift, 10 + shift);
        // 25 tiles of 12 x 12 from the blue middle of the shield cover 60 x 60. The area checked
        // lies inside that at each shift, so it must hold a single colour.
        for (int i = 0; i < 25; ++i) tiles->add<Image>(shield->part({6, 6, 12, 12}))->place(i % 5 * 12, i / 5 * 12);
        EXPECT_EQ(colorsIn({12, 12, 56, 56}), std::vector<Color>{0x204080}) << shift;

        auto* panel = stage.add<Container>();
        panel->place(100 + shift, 10 + shift);
        addSlices(*panel, *shield, 95, 61);
        EXPECT_EQ(colorsIn({110, 20, 75, 41}), std::vector<Color>{0x204080}) << shift;
        // This area crosses the seams and the brown rim, so many colours are allowed. The rim's
        // green goes up to 0x90; more than 0xb0 would be the background shining through.
        for (const Color color : colorsIn({102, 12, 91, 57})) EXPECT_LT(color >> 8 & 255, 0xb0u) << shift;
    }
}

TEST_P(Scene, ShowsEverythingAtOnce) {
    stage.set_background(0xe8e0c8);
    auto* panel = stage.add<Container>();
    panel->place(10, 10);
    addSlices(*panel, *shield, 120, 60);
    auto format = make<TextFormat>();
    format->font = "Calibri";
    format->size = 14;
    format->color = 0xffffff;
    auto* text = panel->add<Text>("Αθήνα: 12 ships", format);
    text->set_glow({0, 3});
    text->place(12, 20);

    for (int i = 0; i < 6; ++i) {
        auto* turned = stage.add<Image>(shield);
        turned->set_pivot(12, 12);
        turned->place(160 + i * 26, 30);
        turned->set_rotation(i * 0.2);
        turned->set_scale(0.6 + i * 0.1);
        turned->set_alpha(1 - i * 0.1);
    }
    auto* glowing = stage.add<Image>(shield);
    glowing->place(20, 90);
    glowing->set_filter(make<GlowFilter>(0xd02000, 1, 2));
    stage.add<CustomBorder>(0x9C6F2E, 2, 60, 40)->place(70, 85);

    auto* flat = stage.add<Container>();
    flat->place(150, 80);
    addSlices(*flat, *shield, 70, 50);
    // A copy, so that the white format given to the first text stays as it is.
    auto dark = make<TextFormat>(*format);
    dark->color = 0xffe080;
    flat->add<Text>("flattened", dark)->place(8, 16);
    flat->flatten();

    auto* card = stage.add<TurningContainer>();
    card->place(275, 105);
    // Half of 70 x 50, so the card turns about its own middle.
    card->set_pivot(35, 25);
    addSlices(*card, *shield, 70, 50);
    card->set_rotationY(1);

    auto* masked = stage.add<PixelMaskDisplayObject>();
    masked->place(20, 150);
    masked->add<Quad>(80, 80, 0x800080);
    auto letters = make<TextFormat>(*format);
    letters->size = 40;
    masked->set_mask(make<Text>("Mask", letters));

    auto* list = stage.add<Container>();
    list->place(130, 150);
    list->set_clip(Rect{0, 0, 100, 45});
    for (int i = 0; i < 4; ++i) {
        auto* row = list->add<Quad>(100, 18, i % 2 ? 0xc0a060 : 0xa08040);
        // The rows start at -9, 9, 27 and 45, and the clip ends at 45: the first is cut in half,
        // the third ends at the edge, and the last lies wholly outside.
        row->set_y(i * 18 - 9);
        auto black = make<TextFormat>(*format);
        black->color = 0;
        list->add<Text>("Row " + std::to_string(i), black)->place(5, i * 18 - 9);
    }
    auto* shade = stage.add<Quad>(60, 60, 0xc04000);
    shade->place(245, 150);
    shade->set_cornerAlpha(3, 0);

    stage.step(0);
    const bool isGpu = std::get<bool>(GetParam());
    // Objects have to share draw calls to stay within this limit, which is stricter for the GPU's
    // way of drawing.
    EXPECT_LE(stage.get_drawCalls(), isGpu ? 15 : 30);
    // One name for each combination, such as scene-150-gpu.png, so the runs don't overwrite each
    // other's pictures.
    const std::string path =
        KORVADIA_BUILD "/scene-" + std::to_string(int(scale * 100)) + (isGpu ? "-gpu.png" : ".png");
    stage.savePicture(path);
}

INSTANTIATE_TEST_SUITE_P(Densities, Scene, testing::Combine(testing::Values(1.0, 1.5, 2.0), testing::Bool()));

}  // namespace
}  // namespace korvadia
