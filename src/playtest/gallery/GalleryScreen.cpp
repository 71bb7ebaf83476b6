/*
 * Lays out a framed page with a title bar, then fills it from a gallery entry.
 */
#include "playtest/gallery/GalleryScreen.h"

#include "assets/AssetLoadedTileImage.h"

namespace korvadia {

GalleryScreen::GalleryScreen(Injector& injector) : LayoutGroup(make<AnchorLayout>()) {
    add<AssetLoadedTileImage>("main_background_tile_1")->anchor().fill();
    // Views added later lie higher, so the bar covers the paper's upper edge, which is tucked
    // beneath it.
    auto* const paper = add<AssetLoadedScale9Image>("overlay_background");
    paper->set_isTiled(true);
    auto* const bar = add<AssetLoadedScale3Image>("overlay_title_bar");
    _title = add<Label>("", GalleryPage::TITLE);
    _page = add<GalleryPage>(injector);

    bar->anchor().top(scaled(8)).sides(scaled(6));
    paper->anchor().top(scaled(-22), bar).sides(scaled(10)).bottom(scaled(8));
    _title->anchor().centerX().centerY(scaled(-6), bar);
    _page->anchor().top(scaled(2), bar).sides(scaled(24)).bottom(scaled(22));
}

void GalleryScreen::show(const GalleryPage::Entry& page) {
    _title->set_text(page.name);
    // Nothing is emptied first, so a second call would add its parts below those of the first.
    page.fill(*_page);
}

}  // namespace korvadia
