/*
 * Draws one order of a queue as a picture, a title with a countdown, a progress bar and buttons.
 * The constructor builds the parts once, and show then fills them from two sources: the order
 * itself and the _state that is set on the row from outside. The buttons depend on the instant-buy
 * mode, which is fixed for the life of the row. A subclass adds its own details in a hook that
 * runs last.
 */
#include "widgets/orders/OrderListItemRenderer.h"

#include "foundation/dates/DateUtils.h"
#include "foundation/texts/Sprintf.h"
#include "foundation/texts/StringCropper.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/times/ConstructionTime.h"

namespace korvadia {

OrderListItemRenderer::OrderListItemRenderer(bool isInstantBuyActive)
    : OrderRow(
          column({.gap = scaled(14), .padding = {scaled(20), scaled(30), 0, scaled(30)}, .across = Align::stretch}),
          isInstantBuyActive) {
    auto* body = add<LayoutGroup>(row(scaled(30)));
    auto* picture = body->add<LayoutGroup>();
    _orderImage = picture->add<ImageWithBorder>();
    _tearDownIcon = picture->add<AssetLoadedImage>("tearDownIcon");
    _tearDownIcon->set_visible(false);
    auto* details = body->add<LayoutGroup>(column({.gap = scaled(8), .across = Align::stretch}));
    details->anchor().percentWidth(100);
    addParts(*details);
    add<AssetLoadedScale3Image>("subscreen_h_line")->set_alpha(0.8);
    // Has to follow addParts, which creates the three buttons that are passed here by reference.
    connect(*_cancelButton, *_activePremiumButton, *_freeInstantBuyButton);
}

void OrderListItemRenderer::addParts(LayoutGroup& details) {
    auto* head = details.add<LayoutGroup>(make<AnchorLayout>());
    _orderTitleTextRenderer = head->add<Label>("", "BOLD YELLOW_TEXT MEDIUM_TEXT");
    _orderTitleTextRenderer->anchor().left(0).centerY();
    _constructionTime = head->add<ConstructionTime>("barracks-construction-time");
    _constructionTime->anchor().right(0).centerY();

    _buildProgress = details.add<ProgressBarWithText>(true, "barracks-progress-bar-name");
    _buildProgress->set_maximum(100);
    _buildProgress->set_height(scaled(31));
    _instantBuyNotPossibleTextRenderer = details.add<Label>("", "MULTILINE BOLD LIGHT_RED_TEXT SIZE_20_TEXT");

    auto* buttons = details.add<LayoutGroup>(make<AnchorLayout>());
    _cancelButton = buttons->add<Button>("cancel-button");
    _cancelButton->resize(scaled(90), scaled(63));
    _activePremiumButton =
        buttons->add<KorvaButton>(_gettext("Halve"), KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON);
    _freeInstantBuyButton =
        buttons->add<KorvaButton>(_gettext("Free"), KorvaButton::STYLE_NAME_LIST_INSTANT_BUY_FREE_BUTTON);
    // Both buttons take the same place at the top right. This works because showButtons leaves at
    // most one of them visible.
    for (auto* button : {_activePremiumButton, _freeInstantBuyButton}) {
        button->resize(scaled(_isInstantBuyActive ? 179 : 230), scaled(63));
        button->anchor().top(0).right(0);
    }
    _instantBuySubtitle = buttons->add<Label>(_gettext("Complete instantly"), "BEIGE_TEXT SIZE_20_TEXT");
    _instantBuySubtitle->anchor().top(scaled(5), _activePremiumButton).right(0);
    // The subtitle belongs to instant buying only, so in halving mode it takes no part in the
    // layout.
    _instantBuySubtitle->set_includeInLayout(_isInstantBuyActive);
}

void OrderListItemRenderer::show(const BaseOrderQueueItem& order) {
    _orderImage->set_imageTextureId(order.get_textureId());
    _orderTitleTextRenderer->set_text(order.itemType);
    _constructionTime->countDown(DateUtils::convertSecondsToFormattedString(_state.secondsLeft));
    _buildProgress->set_visible(!_state.isWaiting);
    _buildProgress->set_value(_state.percent);
    _buildProgress->set_text(std::to_string(_state.percent) + "%");
    _instantBuyNotPossibleTextRenderer->set_text(get_blockedHint());
    setShown(*_instantBuyNotPossibleTextRenderer, isBlocked());
    _cancelButton->set_visible(order.get_cancelable());
    showButtons();
    adjustOrderSpecificData();
}

// Outside instant-buy mode offersInstantBuy is false, which hides the subtitle and the free
// button. In that mode a price of 0 shows the free button, and a price of 25 the gold one with the
// label "25". Without a price, or with no seconds left, neither appears.
void OrderListItemRenderer::showButtons() {
    const bool isOnOffer = offersInstantBuy() && _state.secondsLeft > 0;
    _instantBuySubtitle->set_visible(isOnOffer);
    _freeInstantBuyButton->set_visible(isOnOffer && isFree());
    // Halving keeps the gold button visible and only enables or disables it. Returning here also
    // keeps its "Halve" label from being overwritten by a price.
    if (!_isInstantBuyActive) return _activePremiumButton->set_isEnabled(canBeHalved());

    _activePremiumButton->set_visible(isOnOffer && !isFree());
    // The price may be absent; the 0 then only avoids reading an empty optional, since the button
    // is hidden.
    _activePremiumButton->set_label(std::to_string(_state.price.value_or(0)));
    for (auto* button : {_activePremiumButton, _freeInstantBuyButton}) button->set_isEnabled(_state.canBeBought());
    _instantBuySubtitle->set_alpha(_state.canBeBought() ? 1 : 0.4);
    _instantBuySubtitle->set_isEnabled(_state.canBeBought());
}

void OrderListItemRenderer::updateLayout() {
    // The base layout runs first, because the crop below reads the position it gives the
    // countdown.
    OrderRow::updateLayout();
    // Title and countdown share a line from opposite ends, so the countdown's left edge limits the
    // title. With the countdown at x 400 and a scaled gap of 10, the limit is 390.
    StringCropper::crop(*_orderTitleTextRenderer, _constructionTime->get_x() - scaled(10),
                        {.minLettersToKeep = 10, .maxFontSizeReduction = 0});
}

void BuildingOrderListItemRenderer::adjustOrderSpecificData() {
    const auto* order = item<BuildingOrderQueueItem>();
    // An order of another kind leaves the amount and the icon as they are.
    if (!order) return;
    const int arrowSize = scaled(16);
    // An order from level 4 to level 5 puts 4, a bold arrow and 5 on the picture; the arrow's size
    // is scaled like the rest of the row.
    _orderImage->set_amountText(Markup::written(
        Sprintf::sprintf("%1s<font size='%2s'><b>►</b></font>%3s", {order->levelFrom, arrowSize, order->levelTo})));
    _tearDownIcon->set_visible(order->get_isTornDown());
}

}  // namespace korvadia
