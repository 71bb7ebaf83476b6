/*
 * Builds a scrolling column in which each part is an optional headline followed by a group. The
 * caller gets that group and fills it with controls.
 */
#include "playtest/gallery/GalleryPage.h"

namespace korvadia {

GalleryPage::GalleryPage(Injector& injector)
    : ScrollContainer(column(
          {.gap = scaled(18), .padding = {scaled(20), scaled(20), scaled(30), scaled(20)}, .across = Align::stretch})),
      injector(injector) {
    set_horizontalScrollPolicy(Policy::off);
}

void GalleryPage::addHeadline(const std::string& headline) {
    if (headline.empty()) return;
    auto* title = add<LayoutGroup>(column({.gap = scaled(2), .across = Align::center}));
    title->add<Label>(headline, HEADLINE);
    title->add<AssetLoadedScale3Image>("ornament_scale3");
}

LayoutGroup* GalleryPage::part(const std::string& headline, Ref<Layout> layout) {
    addHeadline(headline);
    // This fallback applies only to a missing layout; one that is given decides on gaps and widths
    // itself.
    if (!layout) layout = column({.gap = scaled(18), .across = Align::stretch});
    return add<LayoutGroup>(std::move(layout));
}

LayoutGroup* GalleryPage::darkPart(const std::string& headline, Ref<Layout> layout) {
    // The plate keeps the padding and dark ground, and the group inside takes the caller's layout,
    // which therefore needs no padding of its own.
    auto* plate = part(headline, column({.padding = scaled(16), .across = Align::stretch}));
    plate->set_background(make<Quad>(1, 1, 0x2B201B));
    if (!layout) layout = column({.gap = scaled(18), .across = Align::stretch});
    return plate->add<LayoutGroup>(std::move(layout));
}

}  // namespace korvadia
