/*
 * Shows three ways to arrange children: a grid of buildings with four columns, a flow of name
 * tags, and an offer whose parts are anchored to each other. The first two need only a gap and an
 * alignment, while in the third each part states its own distances to the edges or to a part
 * placed before it.
 */
#include "playtest/gallery/GalleryPage.h"

namespace korvadia {

void showLayouts(GalleryPage& page) {
    auto* town =
        page.part("Tiles", tiles({.gap = scaled(10), .rowGap = scaled(14), .columns = 4, .align = Align::center}));
    for (const auto& [name, picture] : {std::pair{"Senate", "main"},
                                        {"Barracks", "barracks"},
                                        {"Farm", "farm"},
                                        {"Harbour", "docks"},
                                        {"Warehouse", "storage"},
                                        {"Academy", "academy"},
                                        {"Market", "market"},
                                        {"Wall", "wall"}}) {
        auto* building = town->add<LayoutGroup>(column({.gap = scaled(4), .across = Align::center}));
        // Gives short and long names the same least width, so the columns stay even.
        building->set_minWidth(scaled(122));
        building->add<AssetLoadedImage>("senate_icon_" + std::string(picture));
        building->add<Label>(name, "BOLD");
    }

    auto* tags = page.part("Flow", flow({.gap = scaled(10), .align = Align::center}));
    for (const char* name : {"Zeus", "Poseidon", "Hera", "Athena", "Hades", "Artemis", "Aphrodite", "Ares"}) {
        // The padding is 6 above and below and 18 at the sides, so each tag is as wide as its own
        // name needs.
        auto* tag = tags->add<LayoutGroup>(row({.padding = {scaled(6), scaled(18)}}));
        tag->set_background(make<AssetLoadedScale9Image>("hint_bg"));
        tag->add<TextRenderer>(name);
    }

    auto* offer = page.part("Anchors", make<AnchorLayout>());
    const auto paper = make<AssetLoadedScale9Image>("dialog_bg_with_frame");
    paper->set_isTiled(true);
    offer->set_background(paper);
    auto* close = offer->add<KorvaButton>("BUTTON_CLOSE");
    auto* title = offer->add<Label>("A merchant has arrived", GalleryPage::HEADLINE);
    auto* text = offer->add<TextRenderer>(
        "He offers 500 wood for 400 silver and leaves when the sun has set. Your harbour is large enough for his "
        "ship.");
    text->set_wordWrap(true);
    auto* accept = offer->add<KorvaButton>("Trade", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    // The anchors form a chain: the title is centred on the close button, the text hangs below
    // that button, and the trade button hangs below the text. Its bottom distance ends the chain,
    // so a longer text asks for a taller offer.
    close->anchor().top(scaled(24)).right(scaled(24));
    title->anchor().left(scaled(36)).centerY(0, close);
    text->anchor().top(scaled(10), close).sides(scaled(36));
    accept->anchor().top(scaled(18), text).bottom(scaled(34)).centerX();
    accept->set_width(scaled(200));
}

}  // namespace korvadia
