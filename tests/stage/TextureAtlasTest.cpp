/*
 * Checks that pictures cut from a compressed atlas file are shown with the right colours, places
 * and sizes, on both choices of renderer. The fixture builds a tiny file, waits on the loop until
 * it is ready, and names its parts by XML; tests then put those parts on the stage and read single
 * pixels. Two further tests build pictures of 1024 pixels, to check parts at their borders and the
 * joins inside them.
 */
#include "stage/TextureAtlas.h"

#include <array>

#include "core/Xml.h"
#include "stage/StageFixture.h"
#include "support/TestAtlas.h"

namespace korvadia {
namespace {

// A file of 16 x 8 pixels: red, green, blue and half transparent red, each 4 pixels wide.
std::string atlasFile() {
    std::vector<std::uint8_t> blocks;
    // A block covers 4 x 4 pixels, so 16 x 8 pixels need two rows of four blocks, 16 bytes each.
    // Colours go in low byte first: push_back keeps the lowest eight bits, so 0xf800 becomes 0x00,
    // 0xf8.
    for (int row = 0; row < 2; ++row)
        for (auto [color, alpha] : {std::pair{0xf800, 255}, {0x07e0, 255}, {0x001f, 255}, {0xf800, 128}})
            for (const int part : {alpha, alpha, 0, 0, 0, 0, 0, 0, color, color >> 8, color, color >> 8, 0, 0, 0, 0})
                blocks.push_back(part);
    const auto file = writeAtf({16, 8, blocks, {}});
    return {file.begin(), file.end()};
}

// OnRenderer stands before StageFixture among the bases, so it is constructed with the parameter
// before there is a stage.
struct AtlasTest : testing::WithParamInterface<bool>, OnRenderer, StageFixture, Listener {
    AtlasTest() : OnRenderer(GetParam()) {
        const Ref<AtfPicture> picture = make<AtfPicture>(atlasFile(), Callable<>(this, &AtlasTest::onReady));
        // The picture is never ready within its constructor; the callback comes while the loop
        // runs. Code that needs the finished picture has to wait for it.
        EXPECT_FALSE(isReady);
        loop.settle();
        EXPECT_TRUE(isReady);
        atlas = make<TextureAtlas>(picture, Xml::parse(R"(<TextureAtlas>
            <SubTexture name="ship_2" x="4" y="0" width="4" height="8"/>
            <SubTexture name="Ship_1" x="0" y="0" width="4" height="8"/>
            <SubTexture name="ship_3" x="8" y="0" width="4" height="8"/>
            <SubTexture name="trimmed" x="8" y="0" width="4" height="4" frameX="-6" frameY="-2" frameWidth="20" frameHeight="10"/>
            <SubTexture name="unframed" x="8" y="0" width="4" height="4" frameX="-6" frameWidth="20" frameHeight="0"/>
            <SubTexture name="glass" x="12" y="0" width="4" height="4"/>
        </TextureAtlas>)"));
    }
    void onReady() { isReady = true; }

    bool isReady = false;
    Ref<TextureAtlas> atlas;
};

TEST_P(AtlasTest, ShowsItsPicturesAndBringsThemBack) {
    int x = 0;
    for (const char* name : {"Ship_1", "ship_2", "ship_3", "glass"})
        stage.add<Image>(atlas->getTexture(name))->set_x(10 * x++);
    const auto look = [&] { return std::array{pixel(1, 1), pixel(11, 1), pixel(21, 1), pixel(31, 1)}; };
    const auto before = look();
    // The last one is red at an alpha of 128 over black, which leaves 0x80 of 0xff.
    EXPECT_EQ(before, (std::array<Color, 4>{0xff0000, 0x00ff00, 0x0000ff, 0x800000}));
    window.loseContext();
    EXPECT_EQ(look(), before);
    // A single name must match in its case, too.
    EXPECT_EQ(atlas->getTexture("ship_1"), nullptr);
}

TEST_P(AtlasTest, TellsTheFullSizeOfTrimmedPictures) {
    EXPECT_EQ(atlas->getTexture("trimmed")->get_width(), 20);
    // A frame with a height of 0 is no frame, so the picture's own width of 4 counts and not the
    // 20.
    EXPECT_EQ(atlas->getTexture("unframed")->get_width(), 4);
    stage.add<Image>(atlas->getTexture("trimmed"));
    // The frame starts at -6, -2, which moves the 4 x 4 picture to 6, 2 within its 20 x 10.
    // Columns 6 to 9 are blue, and 5 and 10 stay empty.
    EXPECT_EQ(pixel(5, 2), 0u);
    EXPECT_EQ(pixel(6, 2), 0x0000ffu);
    EXPECT_EQ(pixel(10, 2), 0u);
}

TEST_P(AtlasTest, GivesThePicturesOfAPrefixInTheOrderOfTheirNames) {
    std::vector<Ref<Texture>> expected;
    for (const char* name : {"glass", "Ship_1", "ship_2", "ship_3", "trimmed", "unframed"})
        expected.push_back(atlas->getTexture(name));
    // Plain byte order would put the capital of "Ship_1" before "glass".
    EXPECT_EQ(atlas->getTextures(""), expected) << "whatever their case";
    // The order ignores case but the prefix does not: "Ship_1" is left out.
    EXPECT_EQ(atlas->getTextures("ship_").size(), 2);
    EXPECT_TRUE(atlas->getTextures("boat").empty());
}

TEST_P(AtlasTest, APictureMayBeShownFirstWhenItsAtlasHasGone) {
    stage.add<Image>(atlas->getTexture("ship_2"));
    // Nothing has been drawn yet, so the first drawing happens after the atlas is disposed of.
    atlas->dispose();
    EXPECT_EQ(pixel(1, 1), 0x00ff00u);
}

TEST_P(AtlasTest, LargePicturesArriveAsAWhole) {
    const std::vector<TestRegion> corners{{"first", 0, 0, 8, 8, 0xff0000}, {"last", 1000, 1000, 24, 24, 0x0000ff}};
    const Ref<AtfPicture> picture = make<AtfPicture>(atfOf(corners, 1024, true), Callable<>());
    loop.settle();
    stage.add<Image>(picture->part({0, 0, 8, 8}, {}));
    // the part reaches beyond the picture, and is cut there
    stage.add<Image>(picture->part({1000, 1000, 900, 24}, {}))->place(20, 0);
    // This part lies wholly outside the picture, and shows nothing instead of failing.
    stage.add<Image>(picture->part({5000, -9, 9, 9}, {}))->place(50, 0);
    EXPECT_EQ(pixel(7, 7), 0xff0000u);
    // Of the 900 columns asked for, 24 exist. Placed at 20, they end at 43, so this is the last
    // pixel of the picture in both directions.
    EXPECT_EQ(pixel(43, 23), 0x0000ffu);
    EXPECT_EQ(pixel(50, 0), 0u);
}

// For software renderers, large pictures consist of pieces. Here four of them meet in the middle of the stage, on a
// blue mark.
TEST_P(AtlasTest, LargePicturesShowNoSeams) {
    const std::vector<TestRegion> regions{{"ground", 0, 0, 1024, 1024, 0xff0000}, {"mark", 252, 252, 4, 4, 0x0000ff}};
    const Ref<AtfPicture> picture = make<AtfPicture>(atfOf(regions, 1024), Callable<>());
    loop.settle();
    auto* const image = stage.add<Image>(picture->part({0, 0, 1024, 1024}, Rect{-6, -2, 1040, 1040}));
    for (const double scale : {0.4, 0.9, 1.0, 8.0}) {
        image->set_scale(scale);
        // The mark's middle is at 254, 254; the frame moves it by 6 and 2 to 260, 256. This keeps
        // it at 50, 40, the middle of the stage, at every scale.
        image->place(50 - 260 * scale, 40 - 256 * scale);
        const auto pixels = stage.readPixels();
        for (int y = 0; y < 80; ++y)
            for (int x = 0; x < 100; ++x) {
                const double away = std::max(std::abs(x + 0.5 - 50), std::abs(y + 0.5 - 40));
                // The mark reaches 2 * scale from the middle. At a scale of 1, pixels nearer than
                // 1 must be blue and those beyond 3 red; the band between is left out.
                if (std::abs(away - 2 * scale) <= scale) continue;  // here both colours mix
                ASSERT_EQ(pixels[y * 100 + x], away < 2 * scale ? 0x0000ffu : 0xff0000u)
                    << x << ", " << y << " at " << scale;
            }
    }
}

INSTANTIATE_TEST_SUITE_P(Renderers, AtlasTest, testing::Bool());

}  // namespace
}  // namespace korvadia
