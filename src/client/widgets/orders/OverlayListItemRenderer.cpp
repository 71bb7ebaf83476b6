/*
 * Builds and fills the row of one queued order: a picture, and beside it a column with title, time
 * and buttons. The constructor makes the widgets, apart from the progress bar, and show() later
 * writes the order and the `_state` of the row into them. From there showTime() switches between
 * clock and bar, and setButtonStatesAccordingToFeatureStates() decides which button, subtitle and
 * hint can be seen. updateLayout() fits buttons and title to the width that the base layout has
 * given to the time line.
 */
#include "widgets/orders/OverlayListItemRenderer.h"

#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringCropper.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/ImageWithBorder.h"

namespace korvadia {

namespace {

// Unscaled sizes: they go through scaled() where they are used, so sums such as the button height
// plus a gap are made before scaling.
constexpr int ORDER_PLATE_SIDE = 122, ORDER_BUTTON_HEIGHT = 64, ORDER_BAR_HEIGHT = 34;

}  // namespace

OverlayListItemRenderer::OverlayListItemRenderer(bool isInstantBuyActive)
    : OrderRow(row({.gap = scaled(20), .padding = {scaled(14), scaled(20)}, .across = Align::center}),
               isInstantBuyActive) {
    set_background(ground("queue_bg"));
    _orderImageBg = add<LayoutGroup>(make<AnchorLayout>());
    _orderImageBg->set_background(ground("queue_square_bg"));
    _orderImageBg->resize(scaled(ORDER_PLATE_SIDE), scaled(ORDER_PLATE_SIDE));
    _orderImage = _orderImageBg->add<ImageWithBorder>();
    _orderImage->anchor().center();

    auto* details = add<LayoutGroup>(column({.gap = scaled(6), .across = Align::stretch}));
    details->anchor().percentWidth(100);
    addDetails(*details);
    addButtons(*details->add<LayoutGroup>(make<AnchorLayout>()));
    // Dereferences the three buttons, which have no initial value, so it must come after
    // addButtons().
    connect(*_cancelButton, *_activePremiumButton, *_freeInstantBuyButton);
}

void OverlayListItemRenderer::addDetails(LayoutGroup& details) {
    _orderTitleTextRenderer = details.add<LayoutGroup>()->add<Label>("", "NO_GLOW BLACK_TEXT MEDIUM_TEXT BOLD");
    _time = details.add<LayoutGroup>(make<AnchorLayout>());
    _time->set_height(scaled(ORDER_BAR_HEIGHT));
    _clock = _time->add<LayoutGroup>(row({.gap = scaled(5), .across = Align::center}));
    _clock->anchor().left(0).centerY();
    _clock->add<AssetLoadedImage>("subscreen_time_icon");
    _orderDurationTextRenderer = _clock->add<Label>("", "NO_GLOW BLACK_TEXT BOLD");
    _additionalHintTextRenderer = details.add<Label>("", "MULTILINE RED_TEXT SMALL_TEXT BOLD");
}

void OverlayListItemRenderer::addButtons(LayoutGroup& buttons) {
    _cancelButton = buttons.add<KorvaButton>("BACKGROUND_RED BORDER_GOLD_THIN ICON_X IS_SQUARE");
    _cancelButton->resize(scaled(ORDER_BUTTON_HEIGHT), scaled(ORDER_BUTTON_HEIGHT));
    _activePremiumButton = buttons.add<KorvaButton>(KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON);
    _freeInstantBuyButton =
        buttons.add<KorvaButton>(_gettext("Free"), KorvaButton::STYLE_NAME_LIST_INSTANT_BUY_FREE_BUTTON);
    // Both buttons take the same corner. That works because one is hidden when the order is free
    // and the other when it is not.
    for (auto* button : {_activePremiumButton, _freeInstantBuyButton}) {
        button->resize(scaled(KorvaButton::FIT_DIALOG_WIDTH), scaled(ORDER_BUTTON_HEIGHT));
        button->anchor().top(0).right(0);
    }
    // The wording is picked once, at construction, while the button states look at the flag at
    // every refresh.
    _premiumButtonSubtitle =
        buttons.add<Label>(_isInstantBuyActive ? _gettext("Complete instantly") : _gettext("Halve"),
                           "ALIGN_CENTER BROWN_TEXT SIZE_20_TEXT BOLD");
    _premiumButtonSubtitle->set_width(scaled(KorvaButton::FIT_DIALOG_WIDTH));
    _premiumButtonSubtitle->anchor().top(0, _activePremiumButton).right(0);
}

// A bar keeps the look with which it was first shown, so a new style needs a new bar.
void OverlayListItemRenderer::set_progressBarStyleName(const std::string& styleName) {
    // The member is emptied along with the removal, so the next showTime() of a running order
    // finds no bar and builds one in the new style.
    if (change(_progressBarStyleName, styleName) && _buildProgress)
        std::exchange(_buildProgress, nullptr)->removeFromParent(true);
}

void OverlayListItemRenderer::show(const BaseOrderQueueItem& order) {
    _orderImage->set_imageTextureId(order.get_textureId());
    _orderTitleTextRenderer->set_text(titleOf(order));
    _cancelButton->set_visible(order.get_cancelable());
    showTime();
    setButtonStatesAccordingToFeatureStates();
}

// A waiting order shows its duration beside the clock, a running one inside the bar.
void OverlayListItemRenderer::showTime() {
    const std::string duration = DateUtils::getDurationWithLabels(_state.secondsLeft);
    _clock->set_visible(_state.isWaiting);
    // The bar is missing as long as the row has shown nothing but waiting orders, hence the check.
    if (_buildProgress) _buildProgress->set_visible(!_state.isWaiting);
    if (_state.isWaiting) return _orderDurationTextRenderer->set_text(duration);

    // Made for the first running order and not in the constructor, so that a style set before then
    // still takes effect. The maximum of 100 matches `_state.percent`: a value of 50 fills half
    // the bar.
    if (!_buildProgress) {
        _buildProgress = _time->add<ProgressBarWithText>(true, _progressBarStyleName);
        _buildProgress->set_maximum(100);
        _buildProgress->anchor().fill();
    }
    _buildProgress->set_value(_state.percent);
    _buildProgress->set_text(duration);
}

// The premium button serves one of two offers, instant purchase or halving the time. Being on
// offer makes it visible, being enabled makes it usable. For example, if halving is offered but
// canBeHalved() is false and the order is not free, the button shows the halving cost but is
// disabled, and its subtitle fades to 0.4.
void OverlayListItemRenderer::setButtonStatesAccordingToFeatureStates() {
    const bool isOnOffer = _isInstantBuyActive ? offersInstantBuy() : _isHalvingOffered;
    const bool isEnabled = _isInstantBuyActive ? _state.canBeBought() : canBeHalved();
    _activePremiumButton->set_visible(isOnOffer && !isFree());
    // An instant purchase without a price is labelled 0.
    _activePremiumButton->set_label(
        std::to_string(_isInstantBuyActive ? _state.price.value_or(0) : _halfBuildTimeCost));
    _freeInstantBuyButton->set_visible(isFree());
    for (auto* button : {_activePremiumButton, _freeInstantBuyButton}) button->set_isEnabled(isEnabled);
    // The subtitle does not depend on isFree(), so it can also stand below the free button. For an
    // instant purchase it goes away once no seconds are left; for halving the time left does not
    // matter.
    _premiumButtonSubtitle->set_visible(isOnOffer && (!_isInstantBuyActive || _state.secondsLeft > 0));
    _premiumButtonSubtitle->set_alpha(isEnabled ? 1 : 0.4);
    _premiumButtonSubtitle->set_isEnabled(isEnabled);

    // The text is fetched just for a blocked order. Otherwise the old hint may stay in the label,
    // which is hidden then.
    if (isBlocked()) _additionalHintTextRenderer->set_text(get_blockedHint());
    setShown(*_additionalHintTextRenderer, isBlocked());
}

void OverlayListItemRenderer::updateLayout() {
    // Has to run first, because the width of `_time` is read right after it.
    OrderRow::updateLayout();
    // In a narrow row the buttons shrink, to leave room for the cancel button.
    const double usual = scaled(KorvaButton::FIT_DIALOG_WIDTH), room = _time->get_width();
    // Takes the row's width less the cancel button and a gap of 8, but keeps between half and the
    // whole of the usual width. With a scale of 1 and a usual width of 200, a room of 250 gives
    // 178, while a room of 150 would give 78 and is raised to 100.
    for (auto* button : {_activePremiumButton, _freeInstantBuyButton})
        button->set_width(std::clamp(room - scaled(ORDER_BUTTON_HEIGHT + 8), usual / 2, usual));
    _premiumButtonSubtitle->set_width(std::clamp(room, usual / 2, usual));
    // Cropped during layout and not in show(), since the width to crop to is known only here.
    StringCropper::crop(*_orderTitleTextRenderer, _time->get_width(),
                        {.minLettersToKeep = 10, .maxFontSizeReduction = 0});
}

// Reads name and count from the row's current item, not from the argument. With five units left
// the title ends in " x5"; an item of another class falls back to the plain order type.
std::string TroopsGroupedListItemRenderer::titleOf(const BaseOrderQueueItem& order) const {
    const auto* units = item<UnitOrderQueueItem>();
    return units ? units->get_translatedUnitName() + " x" + std::to_string(units->itemsLeft) : order.itemType;
}

}  // namespace korvadia
