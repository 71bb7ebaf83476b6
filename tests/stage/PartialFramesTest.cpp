/*
 * Checks that a frame which redraws just the changed areas looks like one drawn whole. Each change
 * is followed by one step, after which the window's pixels are read; then the window's exposed
 * signal makes the stage draw everything, and the two pictures are compared. Two further tests
 * cover a frame broken off by an exception and pixels that a partial frame must leave untouched.
 */
#include <GLES3/gl3.h>

#include <functional>

#include "stage/BlendMode.h"
#include "stage/CustomBorder.h"
#include "stage/GlowFilter.h"
#include "stage/StageFixture.h"

namespace korvadia {
namespace {

struct PartialFrames : StageFixture {
    PartialFrames() : StageFixture(320, 320) {}

    static std::vector<std::uint8_t> filled(std::uint8_t red) {
        std::vector<std::uint8_t> pixels;
        // The alpha of 200 lets what lies beneath shine through, so an area drawn twice without
        // being cleared would look different.
        for (int i = 0; i < 30 * 30; ++i) pixels.insert(pixels.end(), {red, std::uint8_t(i % 30 * 4), 0, 200});
        return pixels;
    }
    std::vector<std::uint8_t> shown() {
        std::vector<std::uint8_t> pixels(320 * 320 * 4);
        // Reads what the framebuffer holds and does not ask the stage to draw. GL begins with the
        // bottom row, so the first byte is the red of the lower left corner.
        glReadPixels(0, 0, 320, 320, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
        return pixels;
    }
    // Equal but for roundings, as the renderer's two ways round differently.
    static bool areAlike(const std::vector<std::uint8_t>& one, const std::vector<std::uint8_t>& other) {
        return std::ranges::equal(one, other, [](int a, int b) { return std::abs(a - b) <= 2; });
    }
};

TEST_F(PartialFrames, LookLikeWholeOnes) {
    stage.set_background(0x203040);
    // A translucent layer under most of the scene: a partial frame has to draw the background and
    // this again beneath whatever changed.
    auto* const veil = stage.add<Quad>(300, 250, 0xffffff);
    veil->set_alpha(0.3);
    auto* const image = stage.add<Image>(Texture::fromPixels(30, 30, filled(100)));
    image->place(50, 50);
    auto* const clipped = stage.add<Container>();
    clipped->set_clip(Rect(180, 180, 25, 25));
    auto* const turned = clipped->add<Quad>(40, 40, 0x00ff00);
    turned->place(190, 170);
    turned->set_rotation(0.5);
    auto* const flat = stage.add<Container>();
    flat->place(250, 20);
    auto* const inFlat = flat->add<Quad>(20, 20, 0x0000ff);
    flat->flatten();
    auto* const other = stage.add<Quad>(20, 20, 0xff00ff);
    other->place(60, 60);

    // The order matters, as each change works on what the earlier ones left: "and is gone" removes
    // the last child, which is the border added just before. For the picture in the same room, the
    // old texture is taken off the image before the new one is made, so that its place can be free
    // by then.
    const std::vector<std::pair<const char*, std::function<void()>>> changes{
        {"a move", [&] { image->place(55.5, 47); }},
        {"another order", [&] { stage.swapChildren(image, other); }},
        {"new pixels", [&] { image->get_texture()->update(filled(200)); }},
        {"another picture in the same room",
         [&] { image->set_texture(nullptr), image->set_texture(Texture::fromPixels(30, 30, filled(20))); }},
        {"a blend mode", [&] { image->set_blendMode(BlendMode::named("add")); }},
        {"a clip", [&] { clipped->set_clip(Rect(180, 180, 15, 15)); }},
        {"a kept picture", [&] { inFlat->set_color(0xff0000); }},
        {"a glow", [&] { other->set_filter(make<GlowFilter>(0xffff00, 1, 2)); }},
        {"a look at another part", [&] { other->place(100, 60), stage.readPixels({0, 0, 10, 10}); }},
        {"two far apart", [&] { other->place(300, 300); }},
        {"one that leaves", [&] { other->set_visible(false); }},
        {"one that draws by itself", [&] { stage.add<CustomBorder>(0xffffff, 2, 20, 20)->place(10, 250); }},
        {"and is gone", [&] { stage.childAt(stage.numChildren() - 1)->removeFromParent(true); }},
        {"the background", [&] { stage.set_background(0x402010); }},
    };
    // Draws the first whole picture, without which the first "before" would have nothing to show.
    stage.step(0);
    for (auto& [name, change] : changes) {
        const auto before = shown();
        change();
        stage.step(0);
        const auto partly = shown();
        window.exposed.dispatch();
        // The change must be visible, or the comparison below would prove nothing.
        EXPECT_FALSE(areAlike(before, partly)) << name;
        EXPECT_TRUE(areAlike(partly, shown())) << name;
    }
}

TEST_F(PartialFrames, ShowNothingOfAFrameThatAnErrorHasEnded) {
    struct Failing : Quad {
        using Quad::Quad;
        void draw(Painter& painter) override {
            // The exchange clears the flag as it throws, so the quad fails once and the next frame
            // can succeed.
            if (std::exchange(fails, false)) throw std::runtime_error("no picture");
            Quad::draw(painter);
        }
        bool fails = false;
    };
    stage.add<Quad>(200, 200, 0xff0000);
    auto* const top = stage.add<Failing>(100, 100, 0x00ff00);
    stage.step(0);
    const auto before = shown();
    top->fails = true;
    // Setting the flag alone is no change to the stage; this makes the step draw the quad.
    top->changed();
    EXPECT_THROW(stage.step(0), std::runtime_error);
    top->changed();
    stage.step(0);
    // Nothing differs from the scene before the error, so no trace of the broken frame may remain.
    EXPECT_TRUE(areAlike(before, shown()));
}

TEST_F(PartialFrames, LeaveTheRestAlone) {
    if (!Gpu::present().isSoftware()) GTEST_SKIP() << "A GPU draws all";
    stage.add<Quad>(200, 200);
    auto* const flat = stage.add<Container>();
    auto* const quad = flat->add<Quad>(10, 10);
    flat->flatten();
    stage.step(0);
    Gpu::present().clear(0xff0000, 1);  // changes the window without the stage's knowledge
    quad->set_color(0x00ff00);
    stage.step(0);
    // The changed quad is 10 x 10 at the upper left, far from the lower left corner that is read
    // here. Its red must survive the partial frame; the whole frame below replaces it with the
    // background.
    EXPECT_EQ(shown()[0], 255);
    window.exposed.dispatch();
    EXPECT_EQ(shown()[0], 0);
}

}  // namespace
}  // namespace korvadia
