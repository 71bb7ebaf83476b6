#include "widgets/trade/OfferInfoDisplay.h"

namespace korvadia {

OfferInfoDisplay::OfferInfoDisplay() : LayoutGroup(make<AnchorLayout>()) {
    auto* paper = add<AssetLoadedScale9Image>("bg_resources");
    paper->set_isTiled(true);
    paper->anchor().fill().bottom(scaled(-20));

    const bool isTall = KorvaDeviceCapabilities::get_isCloseTo16To9Ratio();
    auto* labels = add<LayoutGroup>(column());
    auto* values = isTall ? labels : add<LayoutGroup>(column());
    if (isTall) {
        labels->anchor().top(scaled(20)).left(scaled(40));
    } else {
        labels->anchor().top(scaled(30)).left(scaled(25)).bottom(scaled(10));
        values->anchor().top(scaled(30)).right(scaled(20));
    }

    const std::string style = "CALIBRI ALIGN_LEFT BLACK_TEXT MEDIUM_TEXT MULTILINE";
    const double widest = std::trunc((isTall ? 0.7 : 0.4) * KorvaDeviceCapabilities::stageWidth);
    for (const auto& name :
         {_gettext("Created on"), _gettext("City name"), _gettext("Maximum delivery time"), _gettext("Visible for")}) {
        if (isTall && !_values.empty()) labels->add<Control>()->set_height(scaled(10));
        labels->add<Label>(name + ":", style + " BOLD")->set_maxWidth(widest);
        _values.push_back(values->add<Label>("", style));
        _values.back()->set_maxWidth(widest);
    }
}

std::vector<std::string> OfferInfoDisplay::visibilityTexts() {
    return {_gettext("All"), _gettext("Your alliance"), _gettext("Your alliance and pact members"),
            _gettext("All but enemies")};
}

void OfferInfoDisplay::set_visibleFor(int index) {
    const auto texts = visibilityTexts();
    _values[3]->set_text(texts[index >= 0 && index < std::ssize(texts) ? index : 0]);
}

}  // namespace korvadia
