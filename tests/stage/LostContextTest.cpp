/*
 * Takes the GL context away from a stage and checks what its picture looks like afterwards. The
 * scene mixes a texture that has a restore callback with content made from it or drawn by the
 * library: a part, a filter, a flattened container, a mask and a border. The pixels must be equal
 * before and after each loss, under both settings of OnRenderer.
 */
#include "stage/CustomBorder.h"
#include "stage/GlowFilter.h"
#include "stage/PixelMaskDisplayObject.h"
#include "stage/StageFixture.h"

namespace korvadia {
namespace {

// Draws its picture again when the GPU has lost it.
struct Painting : Listener {
    Painting() { texture = Texture::fromPixels(8, 8, pixels(), {this, &Painting::restore}); }
    static std::vector<std::uint8_t> pixels() {
        std::vector<std::uint8_t> pixels;
        // 8 x 8 pixels of four bytes. With i up to 63 the parts stay within a byte: 252 at most, 3
        // at least, and 210 at most.
        for (int i = 0; i < 64; ++i)
            for (const int part : {i * 4, 255 - i * 4, i % 8 * 30, 255}) pixels.push_back(part);
        return pixels;
    }
    void restore(Texture& texture) { texture.update(pixels()); }
    Ref<Texture> texture;
};

// OnRenderer stands before StageFixture so that its switch is set when the stage is built and
// reset after the stage is gone.
struct LostContext : testing::WithParamInterface<bool>, OnRenderer, StageFixture {
    LostContext() : OnRenderer(GetParam()) {}
};

TEST_P(LostContext, BringsBackTheSamePicture) {
    Painting painting;
    stage.set_background(0x203040);
    stage.add<Image>(painting.texture)->set_scale(3);
    auto* part = stage.add<Image>(painting.texture->part({2, 2, 3, 3}));
    part->place(30, 5);
    part->set_filter(make<GlowFilter>(0xffff00));
    stage.add<CustomBorder>(0xff0000, 3, 60, 50)->place(20, 20);
    auto* flat = stage.add<Container>();
    flat->add<Image>(painting.texture)->place(60, 10);
    flat->flatten();
    auto* masked = stage.add<PixelMaskDisplayObject>(-1, false);
    masked->place(30, 40);
    masked->add<Quad>(50, 50, 0x00ff00);
    masked->set_mask(make<Image>(painting.texture));

    const auto before = stage.readPixels();
    // Compares with a page of one colour, since two blank pictures would be equal too.
    EXPECT_NE(before, std::vector(before.size(), before[0]));
    window.loseContext();
    EXPECT_EQ(stage.readPixels(), before);
    // A second loss shows that what was restored can be restored again.
    window.loseContext();
    EXPECT_EQ(stage.readPixels(), before);
}

TEST_P(LostContext, LeavesWhatNobodyRestoresEmpty) {
    const auto texture = Texture::fromPixels(8, 8, Painting::pixels());
    stage.add<Image>(texture);
    window.loseContext();
    // Without a callback the pixels are gone, but the texture keeps its size.
    EXPECT_EQ(pixel(4, 4), 0u);
    EXPECT_EQ(texture->get_width(), 8);
}

INSTANTIATE_TEST_SUITE_P(Renderers, LostContext, testing::Bool());

}  // namespace
}  // namespace korvadia
