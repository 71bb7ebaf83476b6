/*
 * Draws pictures, texts and buttons on the fixture's stage and checks them by pixel colour or
 * measured size. The picture tests share a small texture whose red names the source cell and whose
 * green names the source column, so a wrong slice, a stretched tile or a gap turns up as a wrong
 * number. Setters are laid out and drawn by frame(), which therefore stands between them and the
 * checks of pixels.
 */
#include "controls/Button.h"
#include "controls/ControlsFixture.h"
#include "controls/SlicedImage.h"
#include "controls/TextRenderer.h"
#include "support/TestFonts.h"

namespace korvadia {

struct PictureTest : ControlsFixture {
    // A field of 3 x 3 colours, 10 pixels each. Their red goes from 0x10 to 0x90.
    static Ref<Texture> field() {
        std::vector<std::uint8_t> pixels;
        for (int y = 0; y < 30; ++y)
            for (int x = 0; x < 30; ++x) {
                // Integer division picks the cell: x = 25, y = 12 gives 16 * (1 + 3 + 2) = 0x60.
                // No cell has red 0, so a 0 on the stage means that nothing was drawn there.
                const std::uint8_t red = 16 * (1 + y / 10 * 3 + x / 10);
                pixels.insert(pixels.end(), {red, std::uint8_t(x), 0, 255});
            }
        return Texture::fromPixels(30, 30, pixels);
    }
    int red(int x, int y) { return stage.pixelAt(x, y) >> 16; }
    int green(int x, int y) { return stage.pixelAt(x, y) >> 8 & 255; }
};

TEST_F(PictureTest, SlicedPicturesKeepTheirEnds) {
    auto* nine = stage.add<Scale9Image>(Scale9Textures{field(), {10, 10, 10, 10}});
    nine->resize(300, 100);
    auto* three = stage.add<Scale3Image>(Scale3Textures{field(), 10, 10});
    three->resize(300, 30);
    three->place(0, 200);
    frame();
    struct Case {
        int x, y, red;
    };
    // The ends stay 10 pixels wide, so x = 295 falls in the last column. The second picture is as
    // high as its texture, so y = 225 is source row 25.
    for (const Case& at : {Case{5, 5, 0x10}, Case{295, 5, 0x30}, Case{150, 50, 0x50}, Case{150, 95, 0x80},
                           Case{295, 95, 0x90}, Case{5, 205, 0x10}, Case{150, 205, 0x20}, Case{295, 225, 0x90}})
        EXPECT_EQ(red(at.x, at.y), at.red) << at.x << "," << at.y;

    nine->set_textureScale(3);
    frame();
    // At scale 3 the corner takes 30 pixels and covers this point, which at scale 1 belongs to the
    // middle, 0x50.
    EXPECT_EQ(red(25, 25), 0x10);
    nine->set_textures({field(), {0, 0, 30, 30}});
    EXPECT_EQ(nine->get_width(), 300);
}

TEST_F(PictureTest, TiledPicturesRepeatWithoutASeam) {
    auto* three = stage.add<Scale3Image>(Scale3Textures{field(), 10, 10});
    three->set_isTiled(true);
    three->resize(70, 30);
    auto* tiled = stage.add<TiledImage>(field());
    tiled->resize(75, 30);
    tiled->place(0, 100);
    frame();
    // 70 less two ends of 10 leaves room for five whole tiles of source columns 10 to 19.
    for (int x = 10; x < 60; x += 10) {
        EXPECT_EQ(green(x, 5), 10) << "the middle begins anew";
        EXPECT_EQ(green(x + 9, 5), 19);
    }
    EXPECT_EQ(green(60, 5), 20);
    EXPECT_EQ(green(60, 105), 0);
    // 75 holds two copies of 30 and 15 columns of a third, which ends at column 14.
    EXPECT_EQ(green(74, 105), 14);
    EXPECT_EQ(red(75, 105), 0);
}

TEST_F(PictureTest, AStripMeetsThePicturesAtItsEndsAlsoBetweenPixels) {
    for (const double at : {100.5, 100.25, 100.75}) {
        stage.removeChildren();
        stage.add<Image>(field())->place(at, 100.5);
        auto* const strip = stage.add<TiledImage>(field());
        strip->resize(60, 30);
        strip->place(at + 30, 100.5);
        stage.add<Image>(field())->place(at + 90, 100.5);
        frame();
        // The three pieces reach from at to at + 120. The range skips the partly covered outer
        // pixels but crosses both joints, where a gap would show red 0.
        for (int x = 102; x < 219; ++x) EXPECT_GT(red(x, 115), 0) << x << " from " << at;
    }
}

TEST_F(PictureTest, ATextMeasuresItselfAndWrapsWhereItMust) {
    struct Overlaid : TextRenderer {
        using TextRenderer::TextRenderer;
        void drawText() override {
            TextRenderer::drawText();
            ++count;
            end = get_textField().get_characterBox(3)->right();
        }
        int count = 0;
        double end = 0;
    };
    addTestFonts();
    auto* text = stage.add<Overlaid>("Zeus and Hera");
    text->validate();
    const double width = text->get_width(), height = text->get_height();
    EXPECT_GT(text->end, 10);
    EXPECT_LT(text->end, width / 2);
    text->set_wordWrap(true);
    text->set_maxWidth(width - 5);
    frame();
    EXPECT_EQ(text->get_height(), 2 * height);
    EXPECT_LE(text->get_width(), width - 5);
    text->set_width(width + 50);
    frame();
    EXPECT_EQ(text->get_height(), height);
    EXPECT_EQ(text->get_width(), width + 50);
    // One draw for validate() and one for each frame that followed a change; wordWrap and maxWidth
    // were set before the same frame and share a draw.
    EXPECT_EQ(text->count, 3);
    frame();
    EXPECT_EQ(text->count, 3);
}

TEST_F(PictureTest, AButtonMakesRoomForIconAndLabel) {
    addTestFonts();
    auto* button = stage.add<Button>("Zeus", "");
    const auto icon = make<Quad>(20, 40);
    button->set_icon(icon);
    button->set_gap(5);
    button->set_padding(10);
    frame();
    // The icon takes 20, and two paddings of 10 with the gap of 5 take 25.
    const double label = button->get_width() - 20 - 25;
    EXPECT_EQ(button->get_height(), 60);
    EXPECT_EQ(icon->get_x(), 10);
    button->set_iconSide(Button::IconSide::right);
    frame();
    EXPECT_EQ(icon->get_x(), std::floor(15 + label));
    button->set_wordWrap(true);
    button->set_label("Zeus and Hera");
    frame();
    EXPECT_LT(button->get_width(), 200);
    // One pixel more than "Zeus" needs, so the longer label must break into lines.
    button->set_width(20 + 25 + label + 1);
    frame();
    EXPECT_GT(button->get_height(), 60);
}

}  // namespace korvadia
