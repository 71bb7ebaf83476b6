/*
 * Keeps a tab's content and a hint in one group and shows one of them at a time. The constructor
 * builds both and starts with the content. showHint fills the hint and swaps it in,
 * showNoBuildingHint does this with the text for a town without a marketplace, and
 * hideNoBuildingHint swaps back.
 */
#include "screens/market/BaseMarketTabScreen.h"

#include "foundation/texts/StringHelper.h"
#include "ui/boxes/HintTextDisplay.h"
#include "ui/scroll/KorvaScrollContainer.h"

namespace korvadia {

BaseMarketTabScreen::BaseMarketTabScreen(std::string title) : BaseOverlayFrameScreen(make<AnchorLayout>()) {
    set_title(std::move(title));
    // content and hint share this group, so that a "Retry" can replace whichever is shown
    auto* const room = add<LayoutGroup>(make<AnchorLayout>());
    room->anchor().fill();
    _content = room->add<LayoutGroup>(column({.gap = scaled(8), .across = Align::stretch}));
    _content->anchor().fill().top(scaled(20)).bottom(scaled(15));
    _hintRoom = room->add<KorvaScrollContainer>(column({.padding = scaled(10), .across = Align::stretch}));
    _hintRoom->anchor().fill();
    _hint = _hintRoom->add<HintTextDisplay>();
    hideNoBuildingHint();
}

// There is a single hint display, so a later hint overwrites the earlier one. The content is
// hidden, not removed, and can come back as it was.
void BaseMarketTabScreen::showHint(std::string title, const Markup& text) {
    _hint->set_titleText(std::move(title));
    _hint->set_hintText(text);
    _hintRoom->set_visible(true);
    _content->set_visible(false);
}

void BaseMarketTabScreen::hideNoBuildingHint() {
    _hintRoom->set_visible(false);
    _content->set_visible(true);
}

void BaseMarketTabScreen::showNoBuildingHint(const std::string& requirements) {
    Markup text = _gettext("This city does not have a marketplace.") + "\n\n" +
                  _gettext(
                      "The marketplace gives you the opportunity to send and trade resources with other players. "
                      "You can also trade with the farming villages in your island and use the gold exchange to "
                      "buy and sell resources.");
    // With no requirements the heading is left out too, so it doesn't stand over nothing.
    if (!requirements.empty()) text += "\n\n" + StringHelper::toBold(_gettext("Requirements")) + "\n" + requirements;
    showHint(_gettext("Marketplace not available"), text);
}

}  // namespace korvadia
