/*
 * Builds four pairs of a caption and an empty value label, and keeps the value labels in a list.
 * The setters reach them by position, so the captions' order in the constructor is part of the
 * contract: 0 is the creation date, 3 the visibility.
 */
#include "widgets/trade/OfferInfoDisplay.h"

namespace korvadia {

OfferInfoDisplay::OfferInfoDisplay() : LayoutGroup(make<AnchorLayout>()) {
    auto* paper = add<AssetLoadedScale9Image>("bg_resources");
    paper->set_isTiled(true);
    paper->anchor().fill().bottom(scaled(-20));

    const bool isTall = KorvaDeviceCapabilities::get_isCloseTo16To9Ratio();
    auto* facts = add<LayoutGroup>(column({.gap = scaled(isTall ? 10 : 0), .across = Align::stretch}));
    facts->anchor().top(scaled(isTall ? 20 : 30)).sides(scaled(40)).bottom(scaled(isTall ? 0 : 10));

    const std::string style = "CALIBRI ALIGN_LEFT BLACK_TEXT MEDIUM_TEXT MULTILINE";
    for (const auto& name :
         {_gettext("Created on"), _gettext("City name"), _gettext("Maximum delivery time"), _gettext("Visible for")}) {
        // On a tall screen the value stands below its caption, otherwise beside it.
        auto* fact =
            facts->add<LayoutGroup>(isTall ? column({.across = Align::stretch}) : row({.isDistributed = true}));
        fact->add<Label>(name + ":", style + " BOLD");
        _values.push_back(fact->add<Label>("", style));
    }
}

// A text's position is the index that `set_visibleFor` takes, so reordering them changes what an
// index means.
std::vector<std::string> OfferInfoDisplay::visibilityTexts() {
    return {_gettext("All"), _gettext("Your alliance"), _gettext("Your alliance and pact members"),
            _gettext("All but enemies")};
}

void OfferInfoDisplay::set_visibleFor(int index) {
    const auto texts = visibilityTexts();
    // An index outside the list, such as -1 or 4, falls back to the first text.
    _values[3]->set_text(texts[index >= 0 && index < std::ssize(texts) ? index : 0]);
}

}  // namespace korvadia
