/*
 * Shows four scroll areas: verses between fixed shades, verses with gradients, pages to swipe, and
 * a large picture to zoom. The first two share their content and differ in container and padding.
 */
#include "assets/AssetLoadedTileImage.h"
#include "playtest/gallery/GalleryPage.h"
#include "ui/buttons/KorvaPageIndicator.h"
#include "ui/scroll/ContentScrollContainer.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/scroll/SwipeablePageContainer.h"
#include "ui/scroll/ZoomableScrollContainer.h"

namespace korvadia {

namespace {

void addVerses(ScrollContainer& area) {
    // Twelve lines do not fit into this height, so there is something to scroll.
    area.set_height(scaled(150));
    for (int verse = 1; verse <= 12; ++verse) area.add<Label>("Verse " + std::to_string(verse), "ALIGN_CENTER");
}

Ref<DisplayObject> islandToZoom(int size) {
    const auto island = make<Container>();
    island->add<AssetLoadedTileImage>("tile_ornament")->resize(size, size);
    // Added after the tiles so that it lies on top. Taking off 170 and 30 centres a button of
    // about 340 by 60: for a size of 1200 it is placed at 430, 570.
    island->add<KorvaButton>("Pinch, or turn the wheel", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON)
        ->place(size / 2 - scaled(170), size / 2 - scaled(30));
    return island;
}

}  // namespace

void showScrolling(GalleryPage& page) {
    // Fixed shades never go away, so the first and last verse need room to scroll out from under them.
    const auto padded = column({.gap = scaled(6), .padding = {scaled(24), 0}, .across = Align::stretch});
    addVerses(*page.part("Between fixed shades")->add<ContentScrollContainer>(padded));
    auto* const marked = page.part("Gradients where there is more")
                             ->add<KorvaScrollContainer>(column({.gap = scaled(6), .across = Align::stretch}));
    marked->set_gradients(make<SimpleScrollerGradients>());
    addVerses(*marked);

    auto* const pages = page.part("Pages to swipe")->add<SwipeablePageContainer>(KorvaPageIndicator::OVERLAY_STYLE);
    pages->set_height(scaled(130));
    // Without clipping, the neighbouring pages could be seen beside the current one.
    pages->set_clipsContent(true);
    for (const char* god : {"Zeus", "Hera", "Athena"}) pages->addPage(make<Label>(god, "TRAJAN XL_TEXT ALIGN_CENTER"));

    const int size = scaled(1200);
    // The container is told the same size the island was built with; the last two numbers are the
    // much smaller window onto it.
    auto* const zoomed = page.part("A picture to zoom")
                             ->add<ZoomableScrollContainer>(islandToZoom(size), size, size, scaled(400), scaled(170));
    zoomed->set_clipsContent(true);
    // Starts at the middle, where the button lies, and not in a corner of bare tiles.
    zoomed->set_startPosition({size / 2, size / 2});
}

}  // namespace korvadia
