/*
 * Shows a ratio as text and keeps one flag for whether either side is beyond the limit.
 * `setTradeRatio` updates both and raises an event when the flag flips; `draw` turns the flag into
 * the text's colour. The limit is read when a ratio is set, so a new limit takes effect with the
 * next ratio.
 */
#include "widgets/trade/TradeRatioDisplay.h"

#include "foundation/texts/StringUtils.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

TradeRatioDisplay::TradeRatioDisplay(bool showArrows, bool showRatioText) : LayoutGroup(make<AnchorLayout>()) {
    Label* title = nullptr;
    if (showRatioText) {
        title = add<Label>(_gettext("Ratio"), "CALIBRI ALIGN_CENTER BLACK_TEXT MEDIUM_TEXT BOLD");
        title->anchor().top(0).centerX();
    }
    auto* band = add<AssetLoadedScale3Image>("bg_ratio");
    band->anchor().top(scaled(15), title).sides(0);
    _ratio = add<Label>("", "CALIBRI ALIGN_CENTER BLACK_TEXT LARGE_TEXT BOLD");
    _ratio->anchor().sides(0).centerY(0, band);
    if (!showArrows) return;
    add<AssetLoadedImage>("arrow_flat_up")->anchor().centerX().bottom(-scaled(5), band);
    add<AssetLoadedImage>("arrow_flat_down")->anchor().centerX().top(-scaled(5), band);
}

void TradeRatioDisplay::setTradeRatio(double left, double right) {
    // A side equal to the limit is still valid.
    const bool isInvalid = left > _limit || right > _limit;
    _ratio->set_text(textOf(left) + " : " + textOf(right));
    if (change(_isInvalid, isInvalid, STATE)) raise(VALID_TRADE_RATIO, !isInvalid);
}

void TradeRatioDisplay::setTradeRatioNotAvailable() {
    // Clears the flag without an event, so a later invalid ratio is announced again, but a valid
    // one is not.
    change(_isInvalid, false, STATE);
    _ratio->set_text("- : -");
}

// What is just above the limit never reads as the limit.
std::string TradeRatioDisplay::textOf(double value) const {
    const auto rounded = [](double number) { return StringUtils::toRoundedString(number, 2); };
    // With a limit of 3, the value 3.002 would round to the same text as the limit, so 3.01 is
    // shown instead.
    return rounded(value > _limit && rounded(value) == rounded(_limit) ? _limit + SMALLEST_VALUE_TO_ROUND_TO : value);
}

void TradeRatioDisplay::draw() {
    if (const auto format = _ratio->get_textFormat())
        _ratio->set_textFormat(TextFormatPool::getTextformatCopyWithAnOtherColor(
            *format, _isInvalid ? TextFormatPool::DARK_RED : TextFormatPool::BLACK));
    LayoutGroup::draw();
}

}  // namespace korvadia
