/*
 * Checks pictures that know their size from the atlas description at once and get their pixels
 * when the atlas has been read. The fixture writes small atlases with their metadata and builds
 * the dictionary from them. A test puts images on the stage, looks at them while they wait, lets
 * the loop settle and looks again at size, pixels, loading state or the atlas's reference count.
 * The scales in `KorvaDeviceCapabilities` are shared static values, so tests set them before
 * making an image.
 */
#include "assets/AssetLoadedImage.h"

#include "assets/AssetLoadedMovieclip.h"
#include "assets/AssetLoadedScale3Image.h"
#include "assets/AssetLoadedScale9Image.h"
#include "assets/AssetLoadedTileImage.h"
#include "assets/BevelImage.h"
#include "client/assets/AssetsFixture.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

struct AssetLoadedImageTest : AssetsFixture {
    AssetLoadedImageTest() {
        addAtlas("one", {{"red", 0, 0, 20, 12, 0xff0000}, {"green", 24, 4, 8, 8, 0x00ff00}});
        addAtlas("two", {{"blue", 0, 0, 40, 40, 0x0000ff}});
        addAtlas("sliced", {{"bar", 0, 0, 16, 16, 0xffff00}, {"frame", 16, 0, 16, 20, 0xff00ff}});
        // The frames stand out of order, and `Fire_01` differs from the prefix in its capital
        // letter, so the movie clip test can tell sorting from file order and finds three frames,
        // not four.
        addAtlas("clips", {{"fire_02", 0, 0, 8, 8, 0x00ff00},
                           {"Fire_01", 16, 0, 8, 8, 0},
                           {"fire_01", 32, 0, 8, 8, 0xff0000},
                           {"fire_03", 48, 0, 8, 8, 0x0000ff}});
        addMetadata(R"({"movieclips": ["fire_"], "scale3Images": {"bar": {"firstRegionSize": 4, "secondRegionSize": 8}},
                        "scale9Images": {"frame": {"rectX": 4, "rectY": 5, "rectWidth": 6, "rectHeight": 7}}})");
        // Comes after the files are written, as the dictionary is built from what the folder holds
        // at this moment.
        initialize();
    }
    void follow(IAssetLoadedImage& image) { image.loadingChangedSignal.add(this, &AssetLoadedImageTest::onLoading); }
    void onLoading(IAssetLoadedImage& image) { changes.push_back(image.get_isLoading()); }

    std::vector<bool> changes;
};

TEST_F(AssetLoadedImageTest, HasItsSizeAtOnceAndItsPictureWhenTheAtlasIsThere) {
    KorvaDeviceCapabilities::upscaling = 2;
    auto* image = stage.add<AssetLoadedImage>("red");
    follow(*image);
    EXPECT_TRUE(image->get_isLoading());
    EXPECT_EQ(image->get_width(), 40);
    EXPECT_EQ(image->get_height(), 24);
    EXPECT_EQ(pixel(5, 5), 0x000000u);
    loop.settle();
    EXPECT_THAT(changes, ElementsAre(false));
    EXPECT_EQ(image->get_width(), 40);
    // The 20 x 12 region is scaled by 2 to 40 x 24, so (39, 23) is its last pixel and (40, 24) the
    // first one outside.
    EXPECT_EQ(pixel(39, 23), 0xff0000u);
    EXPECT_EQ(pixel(40, 24), 0x000000u);

    auto* next = stage.add<AssetLoadedImage>("green");
    EXPECT_FALSE(next->get_isLoading());
    EXPECT_EQ(pixel(5, 5), 0x00ff00u);
    EXPECT_EQ(files.reads, 1);
}

TEST_F(AssetLoadedImageTest, GivesItsAtlasBackHoweverItEnds) {
    Ref<AssetLoadedImage> kept = make<AssetLoadedImage>("red");
    stage.add<AssetLoadedImage>("green");
    // A change within the same atlas must not count twice: `kept` and the green image on the stage
    // make 2.
    kept->set_textureName("green");
    EXPECT_EQ(atlas("one").get_refCount(), 2);
    kept->set_textureName("blue");
    EXPECT_EQ(atlas("one").get_refCount(), 1);
    EXPECT_EQ(atlas("two").get_refCount(), 1);
    kept->dispose();
    // The second call must not give the atlas back again, which would spoil the count.
    kept->dispose();
    EXPECT_FALSE(kept->get_isLoading());
    EXPECT_EQ(atlas("two").get_refCount(), 0);
    stage.removeChildren();
    loop.settle();
    EXPECT_EQ(atlas("one").get_refCount(), 0);
    EXPECT_EQ(kept->get_texture()->get_place(), nullptr);
}

TEST_F(AssetLoadedImageTest, UnknownNamesAreHardToOverlook) {
    KorvaDeviceCapabilities::totalScale = 0.757;
    auto* image = stage.add<AssetLoadedImage>("no such picture");
    EXPECT_FALSE(image->get_isLoading());
    // 100 * 0.757 is 75.7, which is cut to 75, so the pixel at (74, 74) is still inside.
    EXPECT_EQ(image->get_width(), 75);
    EXPECT_EQ(pixel(74, 74), 0xf100ddu);
    EXPECT_EQ(stage.add<AssetLoadedImage>("")->get_width(), 100);
}

TEST_F(AssetLoadedImageTest, AnUnreadableAtlasEndsTheWaitingAndIsReported) {
    // Uses up the tries of the first load, so that the counter is back at 0 when the second image
    // asks for the same atlas.
    files.spoilt = 5;
    auto* image = stage.add<AssetLoadedImage>("red");
    loop.settle();
    EXPECT_FALSE(image->get_isLoading());
    EXPECT_EQ(image->get_width(), 20);
    EXPECT_THAT(reported, ElementsAre(HasSubstr("error occurred while loading a texture")));
    EXPECT_FALSE(manager().get_isLoading());

    auto* next = stage.add<AssetLoadedImage>("green");
    loop.settle();
    EXPECT_FALSE(next->get_isLoading());
    EXPECT_EQ(pixel(5, 5), 0x00ff00u);
    EXPECT_THAT(uncaught, IsEmpty());
}

TEST_F(AssetLoadedImageTest, SlicedPicturesTakeTheirMeasuresFromTheMetadata) {
    KorvaDeviceCapabilities::upscaling = 2;
    auto* bar = stage.add<AssetLoadedScale3Image>("bar");
    auto* frame = stage.add<AssetLoadedScale9Image>("frame");
    auto* tiles = stage.add<AssetLoadedTileImage>("red");
    EXPECT_EQ(bar->get_width(), 32);
    EXPECT_EQ(frame->get_width(), 200);  // the frame already has this size, before its picture is loaded
    EXPECT_EQ(tiles->get_height(), 24);
    frame->resize(60, 50);
    loop.settle();
    for (const IAssetLoadedImage* image : {static_cast<IAssetLoadedImage*>(bar), static_cast<IAssetLoadedImage*>(frame),
                                           static_cast<IAssetLoadedImage*>(tiles)})
        EXPECT_FALSE(image->get_isLoading());
    EXPECT_EQ(frame->get_width(), 60);
    EXPECT_EQ(frame->get_minWidth(), 16);
    EXPECT_EQ(as<Scale9TextureId>(frame->get_textureId())->scale9Grid, (Rect{4, 5, 6, 7}));
    // An unknown name gets a fallback of the default size, whereas a known picture of the wrong
    // kind is an error.
    EXPECT_EQ(stage.add<AssetLoadedScale9Image>("unknown")->get_width(), 200);
    EXPECT_ANY_THROW(stage.add<AssetLoadedScale9Image>("red"));
    EXPECT_ANY_THROW(stage.add<AssetLoadedScale3Image>(""));
}

TEST_F(AssetLoadedImageTest, AMovieClipShowsItsFramesInTheOrderOfTheirNames) {
    // Starts at frame 1, counted from 0, with 10 frames a second. Sorted by name the frames are
    // red, green, blue, so steps of 0.1 seconds show green, blue, red and green again.
    auto* clip = stage.add<AssetLoadedMovieclip>("fire_", 1, 10);
    stage.clock().add(clip->get_motion());
    EXPECT_EQ(clip->get_width(), 8);
    EXPECT_EQ(pixel(4, 4), 0x000000u);
    loop.settle();
    EXPECT_EQ(clip->get_numFrames(), 3);
    for (const Color expected : {0x00ff00u, 0x0000ffu, 0xff0000u, 0x00ff00u}) {
        EXPECT_EQ(pixel(4, 4), expected);
        stage.step(0.1);
    }
    clip->loadFrames({});
    EXPECT_EQ(clip->get_numFrames(), 1) << "a blank frame";
    EXPECT_FALSE(dictionary().isTextureIdKnown("fire_02"));
    EXPECT_ANY_THROW(stage.add<AssetLoadedMovieclip>("red"));
}

TEST_F(AssetLoadedImageTest, ABevelKeepsItsContentInsideTheBorder) {
    KorvaDeviceCapabilities::upscaling = 2;
    const auto bevel = make<BevelImage>();
    const auto inner = make<Quad>(1, 1);
    bevel->set_bevelTextureName("frame");
    bevel->set_scaledInnerDisplayObject(inner);
    stage.addChild(bevel);
    bevel->resize(100, 80);
    loop.settle();
    stage.step(0);
    // The frame region is 16 x 20 with the inner rectangle {4, 5, 6, 7}, which leaves borders of
    // 4, 5, 6 and 8 at the left, top, right and bottom. Doubled they are 8, 10, 12 and 16, so 100
    // x 80 leaves 80 x 54 at (8, 10).
    EXPECT_EQ(inner->boundsIn(bevel.get()), (Rect{8, 10, 80, 54}));
    EXPECT_EQ(bevel->childAt(0)->get_width(), 100);
}

}  // namespace
}  // namespace korvadia
