/*
 * Builds a box whose ribbon, ornament and title belong to the background, while the children stand
 * in a column above it. The column's padding alone keeps the children clear of the ribbon, so both
 * use the same constants.
 */
#include "widgets/boxes/BannerBox.h"

#include "ui/Kit.h"

namespace korvadia {

namespace {

constexpr int RIBBON_HEIGHT = 52;
constexpr int RIBBON_ABOVE = 9, RIBBON_BESIDE = 15;  // how far the ribbon reaches beyond the box

}  // namespace

BannerBox::BannerBox(const std::string& bannerTextureName)
    : _column(column({.gap = scaled(10), .across = Align::center})) {
    auto behind = make<LayoutGroup>(make<AnchorLayout>());
    behind->add(ground("quest_bg_tasks"))->anchor().top(scaled(RIBBON_ABOVE)).sides(scaled(RIBBON_BESIDE)).bottom(0);
    auto* const banner = behind->add<AssetLoadedScale3Image>(bannerTextureName);
    banner->anchor().top(0).sides(0);
    banner->set_height(scaled(RIBBON_HEIGHT));
    _ornament = behind->add<AssetLoadedImage>("subscreen_ornament_1");
    _ornament->resize(scaled(208), scaled(24));
    _ornament->anchor().top(scaled(9)).centerX();
    _title = behind->add<Label>("", "CALIBRI BOLD YELLOW_TEXT SMALL_GLOW BLACK_GLOW ALIGN_CENTER");
    _title->anchor().sides(scaled(40)).top(scaled(6));
    set_background(behind);
    set_layout(_column);
    setPadding(0, scaled(20), scaled(20), scaled(20));
}

void BannerBox::set_title(std::string title) {
    _title->set_text(std::move(title));
    // The title takes the ornament's place on the ribbon, and nothing here shows the ornament
    // again.
    _ornament->set_visible(false);
}

void BannerBox::setPadding(int top, int right, int bottom, int left) {
    // The caller's padding counts from the ribbon's lower end and the ground's sides: 20 at the
    // right becomes 15 + 20, in design sizes.
    _column->set_padding(
        {scaled(RIBBON_HEIGHT) + top, scaled(RIBBON_BESIDE) + right, bottom, scaled(RIBBON_BESIDE) + left});
}

}  // namespace korvadia
