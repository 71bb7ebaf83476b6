/*
 * Stacks a text and two refill buttons in a column, of which set_refillCosts shows one: the free
 * one for a cost of 0, else the one labelled with the price. Both send the same PRESSED event
 * without the cost, so a listener has to work out the cost itself.
 */
#include "screens/wheel/RefillBanner.h"

#include "models/wheel/WheelHappeningAssetConstants.h"
#include "models/wheel/WheelTexts.h"
#include "ui/WidgetTools.h"

namespace korvadia {

// The division is one of integers, so the second padding is 87 before it is scaled.
RefillBanner::RefillBanner()
    : LayoutGroup(column({.gap = scaled(2), .padding = {scaled(22), scaled(175 / 2)}, .across = Align::center})) {
    using Assets = WheelHappeningAssetConstants;
    if (const std::string banner = Assets::getAssetName(Assets::BANNER); !banner.empty())
        set_background(make<AssetLoadedScale3Image>(banner));
    set_minWidth(scaled(465));
    set_minHeight(scaled(150));
    add<Label>(_gettext(WheelTexts::current().refillBannerText), "CALIBRI LARGE_GLOW BLACK_GLOW YELLOW_TEXT BOLD");
    const auto addButton = [this](std::string label, const char* style) {
        auto* const button = add<KorvaButton>(std::move(label), style);
        button->set_name("refill");
        button->set_width(scaled(KorvaButton::SHORT_WIDTH));
        // PRESSED bubbles, so WheelScreen can listen on the banner and its mediator on the whole
        // screen.
        button->set_customTriggered(PRESSED);
        return button;
    };
    _free = addButton(_gettext("Free"), KorvaButton::STYLE_NAME_LIST_POSITIVE_BLUE_STANDARD_BUTTON);
    _paid = addButton("", KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON);
}

void RefillBanner::set_refillCosts(int gold) {
    setShown(*_free, gold == 0);
    setShown(*_paid, gold != 0);
    _paid->set_label(std::to_string(gold));
}

}  // namespace korvadia
