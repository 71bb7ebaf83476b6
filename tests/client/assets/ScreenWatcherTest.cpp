/*
 * Checks when a watcher shows the content of a screen. The content stays hidden while pictures in
 * the screen load or, if there are none, until the loading sign ends. The watcher follows pictures
 * that are there at the start as well as those added or removed later. The test's `Screen` merely
 * notes what it is told.
 */
#include "assets/ScreenWatcher.h"

#include "assets/AssetLoadedImage.h"
#include "assets/ViewContracts.h"
#include "client/assets/AssetsFixture.h"
#include "messages/LoadingUISignal.h"

namespace korvadia {
namespace {

struct ScreenWatcherTest : AssetsFixture {
    struct Screen : Container, IContentHideable, IScreenLoadedEventDispatchable {
        void set_contentVisible(bool visible) override { isVisible = visible; }
        void dispatchScreenLoadedEvent() override { ++loaded; }
        // Empty until the watcher has decided, which differs from false.
        std::optional<bool> isVisible;
        int loaded = 0;
    };

    ScreenWatcherTest() {
        addAtlas("one", {{"one", 0, 0, 4, 4, 0}});
        addAtlas("two", {{"two", 0, 0, 4, 4, 0}});
        initialize();
    }
    Screen* screen = stage.add<Screen>();
    LoadingUISignal loader;
};

TEST_F(ScreenWatcherTest, ContentStaysHiddenWhilePicturesInItAreMissing) {
    auto* inner = screen->add<Container>();
    inner->add<AssetLoadedImage>("one");
    ScreenWatcher watcher(*screen);
    EXPECT_EQ(screen->isVisible, false);
    auto* late = inner->add<AssetLoadedImage>("two");
    // A picture that leaves while loading must not be waited for; the new one takes its place.
    inner->removeChild(late);
    inner->addChild(make<AssetLoadedImage>("two"));
    EXPECT_EQ(screen->loaded, 0);
    loop.settle();
    EXPECT_EQ(screen->isVisible, true);
    EXPECT_GE(screen->loaded, 1);
    EXPECT_FALSE(watcher.get_imagesAreLoading());
}

TEST_F(ScreenWatcherTest, PicturesThatAreThereShowTheContentAtOnce) {
    // Holds the atlas, so the second picture from it is complete at once.
    const auto kept = make<AssetLoadedImage>("one");
    loop.settle();
    screen->add<AssetLoadedImage>("one");
    ScreenWatcher watcher(*screen);
    EXPECT_EQ(screen->isVisible, true);
    EXPECT_EQ(screen->loaded, 0);
}

TEST_F(ScreenWatcherTest, AScreenWithoutPicturesWaitsForTheFirstEndOfTheLoadingSign) {
    ScreenWatcher watcher(*screen, &loader);
    EXPECT_FALSE(screen->isVisible);
    // After the sign has ended once, showing it again must not hide the content.
    for (const auto& [isShown, isVisible] : {std::pair(true, false), std::pair(false, true), std::pair(true, true)}) {
        loader.dispatch(isShown, 0);
        EXPECT_EQ(screen->isVisible, isVisible);
    }
}

TEST_F(ScreenWatcherTest, APictureThatLeavesWithoutItsAtlasHoldsNothingUp) {
    screen->add<AssetLoadedImage>("one");
    ScreenWatcher watcher(*screen);
    screen->removeChildren();
    // One turn instead of settling, as the content must not wait for the atlas of the removed
    // picture.
    loop.turn(0);
    EXPECT_EQ(screen->isVisible, true);
}

}  // namespace
}  // namespace korvadia
