/*
 * Checks what reaches the screen by building small scenes on a stage and reading single pixels
 * back as 0xRRGGBB. The Drawing tests run once per renderer and expect the same colours from both.
 * The two Renderers tests set up their own loop, window and stage instead: one compares whole
 * pictures between the renderers, the other draws into a frame buffer that is not the default one.
 */
#include <GLES3/gl3.h>

#include "device/DeviceProfile.h"
#include "stage/BlendMode.h"
#include "stage/CustomBorder.h"
#include "stage/GlowFilter.h"
#include "stage/Painter.h"
#include "stage/PixelMaskDisplayObject.h"
#include "stage/QuadBatch.h"
#include "stage/StageFixture.h"

namespace korvadia {
namespace {

// A picture from rows of letters: r, g, b, w (white), and . for transparent.
Ref<Texture> picture(std::initializer_list<const char*> rows) {
    // Each letter becomes four bytes: g gives 0, 255, 0, 255, and the fourth is 0 only for a dot.
    // The width follows from the total, so rows must be equally long and there must be at least
    // one: "w." gives 8 bytes, / 4 / 1 = 2 pixels.
    std::vector<std::uint8_t> pixels;
    for (std::string_view row : rows)
        for (const char letter : row)
            for (const char part : {'r', 'g', 'b', '.'})
                pixels.push_back(letter != '.' && (letter == part || letter == 'w' || part == '.') ? 255 : 0);
    const int height = int(rows.size());
    return Texture::fromPixels(int(pixels.size()) / 4 / height, height, pixels);
}

// Bases are built in the order listed, so OnRenderer has chosen the renderer before StageFixture
// makes its window and stage.
struct Drawing : testing::WithParamInterface<bool>, OnRenderer, StageFixture {
    Drawing() : OnRenderer(GetParam()) {}
};

TEST_P(Drawing, MultipliesAlphaDownTheTree) {
    auto* outer = stage.add<Container>();
    outer->set_alpha(0.5);
    auto* quad = outer->add<Quad>(10, 10, 0xffffff);
    // Alpha is limited to 1, so only the container's 0.5 counts: 255 * 0.5 rounds to 0x80. With
    // 0.5 on both, 255 * 0.25 rounds to 0x40.
    quad->set_alpha(7);
    EXPECT_EQ(pixel(5, 5), 0x808080u);
    quad->set_alpha(0.5);
    EXPECT_EQ(pixel(5, 5), 0x404040u);
}

TEST_P(Drawing, DrawsNothingThatHasNotChanged) {
    auto* outer = stage.add<Container>();
    auto* quad = outer->add<Quad>(10, 10);
    stage.step(0.1);
    const int before = stage.get_drawnFrames();
    stage.step(0.1);
    // Both setters store the value already there, which must not count as a change.
    quad->set_x(0);
    outer->set_visible(true);
    stage.step(0.1);
    EXPECT_EQ(stage.get_drawnFrames(), before);
    outer->set_visible(false);
    stage.step(0.1);
    EXPECT_EQ(stage.get_drawnFrames(), before + 1);
    quad->set_x(20);  // the view is invisible, so nothing is drawn
    stage.step(0.1);
    EXPECT_EQ(stage.get_drawnFrames(), before + 1);
    // Showing the container again costs one frame, and that frame also brings in the move made
    // while it was hidden.
    outer->set_visible(true);
    stage.step(0.1);
    EXPECT_EQ(stage.get_drawnFrames(), before + 2);
}

TEST_P(Drawing, NeverShowsTheNeighboursOnAPage) {
    const auto page = picture({"rrrrrr", "rggggr", "rgbbgr", "rgbbgr", "rggggr", "rrrrrr"});
    stage.add<Image>(page->part({2, 2, 2, 2}))->set_scale(20);
    // The blue part is two texels wide and drawn 40 pixels wide. Pixel 39 samples at 39.5 / 20 =
    // 1.975, beyond the last texel's centre at 1.5, where smoothing would mix in the green
    // neighbour unless the part's edge holds it back.
    for (const int at : {0, 1, 20, 38, 39}) EXPECT_EQ(pixel(at, at), 0x0000ffu) << at;
    auto* moved = stage.add<Image>(page->part({2, 2, 2, 2}));
    moved->place(50.4, 50.6);
    moved->set_scale(7.3);
    // The image spans 50.4 to 65 across and 50.6 to 65.2 down. Pixel 50 has its centre at 50.5,
    // inside across but outside down, hence at + 1. Pixel 65 has its centre at 65.5, past the
    // right edge, and stays black.
    for (const int at : {50, 51, 63}) EXPECT_EQ(pixel(at, at + 1), 0x0000ffu) << at;
    EXPECT_EQ(pixel(65, 60), 0u);
}

TEST_P(Drawing, NeverShowsTheNeighboursOfAPartWhoseEdgeLiesOnAPixelsMiddle) {
    const auto page = picture({"rrrrrr", "rbbbbr", "rbbbbr", "rbbbbr", "rbbbbr", "rrrrrr"});
    for (int i = 0; i < 60; ++i) {
        auto* const tile = stage.add<Image>(page->part({1, 1, 4, 4}));
        tile->set_smoothing(false);
        // Four texels at this scale are i + 1.5 pixels wide. For i = 2 that is 3.5 from x = 0, so
        // the right edge falls on the centre of pixel 3, where rounding could pick the red texel
        // beside the part.
        tile->set_scale((i + 1.5) / 4);
        tile->place(i % 2 ? 0.5 : 0, i % 3 ? 0.5 : 0);
        const auto shown = stage.readPixels();
        EXPECT_TRUE(std::ranges::none_of(shown, [](Color color) { return color & 0xff0000; })) << i;
        tile->removeFromParent(true);
    }
}

TEST_P(Drawing, ShowsMorePicturesThanItsPagesHold) {
    std::vector<std::uint8_t> pixels(500 * 250 * 4, 255);
    Ref<Texture> last;
    for (int i = 0; i < 150; ++i) {
        // Only the first pixel's red byte differs from white, so it tells which picture is shown;
        // i stays below 256.
        pixels[0] = std::uint8_t(i);
        stage.add<Image>(last = Texture::fromPixels(500, 250, pixels))->place(i % 50, i / 50);
    }
    EXPECT_NE(last->get_place()->page->array->isShared, Gpu::present().isSoftware());
    const auto shown = stage.readPixels();
    // The last 50 pictures start in row 2, each one pixel right of the one before, so every marked
    // pixel stays uncovered. 200 is two rows of 100 pixels, and picture 120 is found at 220 with
    // red 120.
    for (int i = 100; i < 150; ++i) EXPECT_EQ(shown[200 + i % 50], Color(i << 16 | 0xffff)) << i;
}

TEST_P(Drawing, ShowsAPictureThatEndsBeforeItsFrame) {
    struct Fleeting : Quad {
        using Quad::Quad;
        void draw(Painter& painter) override {
            const std::vector<std::uint8_t> white(4 * rows * 4, 255), black(4 * rows * 4, 0);
            // The temporary texture is released when this statement ends, before the frame is
            // finished. The painter must see to it that the white pixels are still there when they
            // are drawn, or the black picture made next would show.
            painter.picture({Texture::fromPixels(4, rows, white).get(), localBounds()});
            Texture::fromPixels(4, rows, black);  // this picture would get the same place
        }
        int rows = 0;
    };
    for (const int rows : {4, 1100}) {  // one fits on a shared page, the other is too high for that
        auto* const view = stage.add<Fleeting>(10, 10);
        view->rows = rows;
        EXPECT_EQ(pixel(5, 5), 0xffffffu) << rows;
        view->removeFromParent(true);
    }
}

TEST_P(Drawing, StretchesAPartWithoutWhatLiesBesideIt) {
    auto* middle = stage.add<Image>(picture({"rbbr"}));
    for (int corner = 0; corner < 4; ++corner)
        middle->set_textureCorner(corner, {corner % 2 ? 0.75 : 0.25, corner / 2 ? 1.0 : 0.0});
    middle->resize(80, 10);
    for (const int x : {0, 10, 40, 79}) EXPECT_EQ(pixel(x, 5), 0x0000ffu) << x;
}

TEST_P(Drawing, KeepsTheRoomOfTrimmedPictures) {
    // A picture of 6 x 4 of which only the middle is stored.
    const auto trimmed = picture({"wwww", "wrgw", "wwww"})->part({1, 1, 2, 1}, Rect{-2, -1, 6, 4});
    auto* image = stage.add<Image>(trimmed);
    EXPECT_EQ(image->localBounds(), (Rect{0, 0, 6, 4}));
    EXPECT_EQ(pixel(1, 1), 0u);
    EXPECT_EQ(pixel(2, 1), 0xff0000u);
    EXPECT_EQ(pixel(3, 1), 0x00ff00u);
    EXPECT_EQ(pixel(4, 1), 0u);

    // The region is given in the frame's coordinates, not the stored ones: it starts at column 3,
    // where the green texel lies, so green moves to column 0.
    image->set_texture(trimmed->part({3, 0, 3, 4}));  // the image keeps its size until it is readjusted
    image->readjustSize();
    EXPECT_EQ(pixel(0, 1), 0x00ff00u);
    EXPECT_EQ(pixel(1, 1), 0u);
    image->set_scaleX(-1);
    // Mirrored about x = 10, local column 0 covers pixel 9.
    image->set_x(10);
    EXPECT_EQ(pixel(9, 1), 0x00ff00u);
}

TEST_P(Drawing, RevealsAPictureFromLeftToRight) {
    auto* image = stage.add<Image>(picture({"rgbw"}));
    image->set_smoothing(false);
    image->resize(40, 10);
    EXPECT_EQ(pixel(35, 5), 0xffffffu);
    image->set_width(20);
    // Corners 1 and 3 are the right-hand ones. Half the width with half the picture leaves each
    // texel 10 pixels wide, so the picture is cut off rather than squeezed.
    for (const int corner : {1, 3}) image->set_textureCorner(corner, {0.5, corner == 3 ? 1.0 : 0.0});
    EXPECT_EQ(pixel(4, 5), 0xff0000u);
    EXPECT_EQ(pixel(16, 5), 0x00ff00u);
}

TEST_P(Drawing, CutsAtTheClip) {
    auto* list = stage.add<Container>();
    list->place(10, 10);
    list->set_clip(Rect{0, 0, 20, 20});
    auto* row = list->add<Quad>(100, 10, 0xff0000);
    row->set_x(-50);
    EXPECT_EQ(pixel(9, 15), 0u);
    EXPECT_EQ(pixel(10, 15), 0xff0000u);
    EXPECT_EQ(pixel(29, 15), 0xff0000u);
    EXPECT_EQ(pixel(30, 15), 0u);
    // The strip turns about (-40, 10) on the stage, while the clip belongs to the list and stays
    // upright. At x = 30 the strip begins near y = 17, so it would cover row 18 at all three
    // points below; the clip alone hides the outer two.
    row->set_rotation(0.1);
    EXPECT_EQ(pixel(9, 18), 0u);
    EXPECT_EQ(pixel(15, 18), 0xff0000u);
    EXPECT_EQ(pixel(30, 18), 0u);
    EXPECT_EQ(stage.hitTest({35, 15}), &stage);
}

TEST_P(Drawing, BlendsAsNamed) {
    stage.set_background(0x400000);
    auto* quad = stage.add<Quad>(10, 10, 0x204080);
    quad->set_alpha(0.5);
    quad->set_blendMode(BlendMode::named("add"));
    // Half of 0x204080 is 0x102040, which is added to the background 0x400000.
    EXPECT_EQ(pixel(5, 5), 0x502040u);
    const unsigned zero = 0, one = 1;
    // Source factor zero and destination factor one leave the background as it was.
    quad->set_blendMode(BlendMode::add("nothing", zero, one));
    EXPECT_EQ(pixel(5, 5), 0x400000u);
    EXPECT_EQ(BlendMode::named("unheard of"), nullptr);
}

// A quad that counts how often it is drawn.
struct Counting : Quad {
    using Quad::Quad;
    void draw(Painter& painter) override {
        ++drawn;
        Quad::draw(painter);
    }
    int drawn = 0;
};

TEST_P(Drawing, DrawsAFlattenedContainerOnceUntilItChanges) {
    auto* outer = stage.add<Container>();
    auto* inner = outer->add<Counting>(10, 10, 0xff0000);
    auto* image = outer->add<Image>(Texture::empty(10, 10));
    image->set_x(10);
    outer->flatten();
    EXPECT_EQ(pixel(5, 5), 0xff0000u);
    // Moving or fading the flattened container itself reuses the stored picture, so the quad
    // inside is not drawn again.
    outer->place(20, 20);
    outer->set_alpha(0.5);
    EXPECT_EQ(pixel(25, 25), 0x800000u);
    EXPECT_EQ(inner->drawn, 1);

    // A change in one child makes the whole stored picture out of date, so its sibling is drawn a
    // second time too. After unflatten the children are drawn directly, which makes three.
    image->set_texture(Texture::solid(0x00ff00, 1, 10, 10));  // the picture has been loaded
    EXPECT_EQ(pixel(35, 25), 0x008000u);
    EXPECT_EQ(inner->drawn, 2);
    outer->unflatten();
    EXPECT_EQ(pixel(35, 25), 0x008000u);
    EXPECT_EQ(inner->drawn, 3);
}

TEST_P(Drawing, DrawsTheBorderAloneInItsOwnPixels) {
    stage.set_background(0x000080);
    auto* border = stage.add<CustomBorder>(0xff0000, 2, 100, 40);
    for (auto [x, y, isFrame] :
         {std::tuple{1, 1, true}, {2, 2, false}, {97, 37, false}, {98, 20, true}, {50, 38, true}})
        EXPECT_EQ(pixel(x, y), isFrame ? 0xff0000u : 0x000080u) << x << ", " << y;

    border->set_color(0x00ff00);
    border->set_width(40);
    // 40 units at scale 2 give 80 pixels across, and the frame's 2 units become 4 pixels: 0 to 3
    // are green, 4 is background, 79 is the last of the right side.
    border->set_scale(2);
    EXPECT_EQ(pixel(3, 20), 0x00ff00u);
    EXPECT_EQ(pixel(4, 20), 0x000080u);
    EXPECT_EQ(pixel(79, 20), 0x00ff00u);

    auto* faint = stage.add<Container>();
    faint->set_alpha(0.5);
    faint->addChild(border);
    border->set_alpha(0.5);
    // 0.5 * 0.5 = 0.25 of green is 0x40, and 0.75 of the background's 0x80 is 0x60.
    EXPECT_EQ(pixel(1, 20), 0x004060u);
}

TEST_P(Drawing, ShowsOnlyWhatTheMaskCovers) {
    stage.set_background(0x000080);
    auto* masked = stage.add<PixelMaskDisplayObject>();
    auto* inside = masked->add<Quad>(50, 50, 0xff0000);
    auto mask = make<Image>(picture({"w."}));
    mask->set_smoothing(false);
    // The opaque texel now covers x from 0 to 20 and the transparent one from 20 to 40, so the
    // pixels at 10 and 30 probe one side each.
    mask->set_scale(20);
    masked->set_mask(mask);
    EXPECT_EQ(pixel(10, 10), 0xff0000u);
    EXPECT_EQ(pixel(30, 10), 0x000080u);
    masked->set_inverted(true);
    EXPECT_EQ(pixel(10, 10), 0x000080u);
    EXPECT_EQ(pixel(30, 10), 0xff0000u);

    // Without animation the masked picture is kept, so the new colour stays unseen until set_mask
    // is called again, even with the same mask.
    masked->set_isAnimated(false);
    inside->set_color(0x00ff00);
    EXPECT_EQ(pixel(30, 10), 0xff0000u);
    masked->set_mask(mask);
    EXPECT_EQ(pixel(30, 10), 0x00ff00u);

    EXPECT_THROW(masked->set_mask(make<Quad>(0, 5)), std::invalid_argument);
    // The mask without width is refused, and the old one is gone as well: this pixel, hidden by
    // the inverted mask before, now shows the quad.
    EXPECT_EQ(pixel(10, 10), 0x00ff00u);
}

TEST_P(Drawing, GlowsRoundAPicture) {
    auto* image = stage.add<Image>(picture({"wwww", "wwww", "wwww", "wwww"}));
    image->place(40, 40);
    image->set_filter(make<GlowFilter>(0xff0000, 1, 1, 1));
    EXPECT_EQ(pixel(41, 41), 0xffffffu);
    const Color near = pixel(38, 42), far = pixel(36, 42);
    // The pixels lie 2 and 4 to the left of the picture. Whole colours can be compared as numbers
    // because red fills the highest bits.
    EXPECT_GT(near, far);
    EXPECT_GT(far, 0u);
    EXPECT_EQ(near & 0xffff, 0u);
    EXPECT_EQ(pixel(10, 42), 0u);
}

TEST_P(Drawing, ShowsTheImagesOfABatchWhereTheyStood) {
    auto* islands = stage.add<QuadBatch>();
    // One image on the stack is moved and added three times, so the batch must keep its position
    // at each call and not refer to the image.
    Image image(Texture::solid(0xff0000, 1, 5, 5));
    for (const int x : {0, 10, 20}) {
        image.set_x(x);
        islands->addImage(image);
    }
    islands->set_y(30);
    // The last image ends at 20 + 5 = 25, and the batch's own y is included.
    EXPECT_EQ(islands->boundsIn(&stage), (Rect{0, 30, 25, 5}));
    EXPECT_EQ(pixel(22, 32), 0xff0000u);
    EXPECT_EQ(pixel(17, 32), 0u);
    // The pixel is filled, yet the hit goes to the stage: the batch itself is not a target.
    EXPECT_EQ(stage.hitTest({22, 32}), &stage);
}

TEST_P(Drawing, CoversEverything) {
    stage.add<Quad>(100, 80, 0xff0000);
    const auto cover = make<Quad>(50, 80, 0xffffff);
    stage.set_cover(cover);
    EXPECT_EQ(pixel(10, 10), 0xffffffu);
    // The cover is drawn on top but is not counted among the children, so code that walks them
    // does not meet it.
    EXPECT_EQ(stage.numChildren(), 1);
    stage.set_cover(nullptr);
    EXPECT_EQ(pixel(10, 10), 0xff0000u);
}

TEST_P(Drawing, PixelsWaitWhileAnIPhoneShowsAnotherApp) {
    // The profile is shared by the whole program, so the old one is kept here and put back at the
    // end. EXPECT does not leave the test when it fails, so the last line is still reached.
    const auto before = std::exchange(DeviceProfile::current(), DeviceProfile::posing("ios", 100, 80, 320));
    window.set_active(false);
    stage.add<Image>(picture({"r"}))->set_scale(10);
    // The picture was made while the window was inactive, so its pixels must not show yet. They
    // have to be kept until the window is active again, when they appear without another call on
    // the image.
    EXPECT_NE(pixel(5, 5), 0xff0000u);
    window.set_active(true);
    EXPECT_EQ(pixel(5, 5), 0xff0000u);
    DeviceProfile::current() = before;
}

// Draws pictures stretched, mirrored, cut, tinted and blended.
TEST(Renderers, ShowTheSame) {
    const auto drawnBy = [](bool isGpu) {
        // The renderer is chosen before anything that draws is made, and on return the objects go
        // in the reverse order. The pixels are returned as a value and outlive them.
        const OnRenderer renderer(isGpu);
        Loop loop;
        loop.drive(0);
        OffscreenWindow window(300, 200);
        Stage stage(window);
        stage.set_background(0x405060);
        const auto page = picture({"rrrrrr", "rwbg.r", "rgwbwr", "r.gwbr", "rb.gwr", "rrrrrr"});
        const auto add = [&](const char* blend, double x, double y, double width) {
            // The part leaves out the page's red rim, which would show up as a difference if only
            // one renderer let it through. Fractional places and sizes put edges between pixels,
            // where the two are most likely to disagree.
            auto* const image = stage.add<Image>(page->part({1, 1, 4, 4}));
            image->place(x, y);
            image->resize(width, 87.3);
            image->set_blendMode(BlendMode::named(blend));
            return image;
        };
        add("normal", 3.4, 5.7, 93.2);
        add("normal", 190.6, 4.2, 80)->set_scaleX(-1);
        add("normal", 200.5, 5.5, 60.5)->set_color(0xffa040);
        add("add", 3, 100, 70)->set_alpha(0.4);
        add("multiply", 80, 100, 70);
        add("none", 160, 100, 50)->set_alpha(0.7);
        auto* const list = stage.add<Container>();
        list->set_clip(Rect{220, 110, 70, 60});
        // addChild moves the image from the stage into the list. It spans 215.3 to 385.3 across
        // and 95.6 to 182.9 down, so the clip from (220, 110) to (290, 170) cuts all four sides.
        list->addChild(add("normal", 215.3, 95.6, 170));
        return stage.readPixels();
    };
    const auto ofGpu = drawnBy(true), ofSoftware = drawnBy(false);
    int most = 0;
    for (std::size_t i = 0; i < ofGpu.size(); ++i)
        for (const int shift : {0, 8, 16})
            most = std::max(most, std::abs(int(ofGpu[i] >> shift & 255) - int(ofSoftware[i] >> shift & 255)));
    EXPECT_LE(most, 4);  // of 255, as software calculates with fewer bits
}

// As on iOS.
TEST(Renderers, ShowPicturesInAWindowWithAFrameBufferOfItsOwn) {
    for (const bool isGpu : {true, false}) {
        const OnRenderer renderer(isGpu);
        Loop loop;
        loop.drive(0);
        OffscreenWindow window(100, 80);
        unsigned frameBuffer = 0, pixels = 0;
        glGenFramebuffers(1, &frameBuffer);
        // Left bound while the stage is made, this acts as the window's target, and its number is
        // not 0. Flattening draws into a target of its own, after which drawing has to come back
        // here and not to frame buffer 0.
        glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
        glGenTextures(1, &pixels);
        glBindTexture(GL_TEXTURE_2D, pixels);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, 100, 80);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, pixels, 0);

        Stage stage(window);
        auto* const flat = stage.add<Container>();
        flat->add<Quad>(50, 80, 0xff0000);
        flat->flatten();
        stage.add<Quad>(50, 80, 0x0000ff)->place(50, 0);
        stage.step(0);
        std::uint8_t left[4], right[4];
        // Bound again because drawing may have left another frame buffer bound, and glReadPixels
        // reads from the bound one. Both quads fill the full height, so it does not matter that GL
        // counts rows from the bottom.
        glBindFramebuffer(GL_FRAMEBUFFER, frameBuffer);
        glReadPixels(10, 10, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, left);
        glReadPixels(60, 10, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, right);
        EXPECT_EQ(left[0], 255) << isGpu;
        EXPECT_EQ(right[2], 255) << isGpu;
    }
}

// Runs each Drawing test with false and true, and names the runs Software and Gpu.
INSTANTIATE_TEST_SUITE_P(Renderers, Drawing, testing::Bool(),
                         [](auto& info) { return info.param ? "Gpu" : "Software"; });

}  // namespace
}  // namespace korvadia
