/*
 * Shows two tiles, each with a title and a corner button, and the ratio between them. A tap on a
 * tile is passed on with the side it belongs to, and a changed value causes a redraw, as the ratio
 * may depend on it. The other side's amount does not follow by itself: the owner names the side
 * that the player sets, then calls `updateAmountAccordingToRatio`.
 */
#include "widgets/amounts/ExchangeRate.h"

#include "core/Number.h"
#include "foundation/texts/StringUtils.h"
#include "widgets/amounts/ResourceButton.h"

namespace korvadia {

ExchangeRate::ExchangeRate() {
    _arrows->set_touchable(false);
    on(TRIGGERED, this, [this](Ref<Counted>, Event& event) {
        if (event.target == _pay.tile || event.target == _get.tile)
            bubble(TRADE_SELECTION_TRIGGERED, event.target == _get.tile);
    });
    on(AmountSelection::SELECTION_VALUE_CHANGED, this, [this] { invalidate(DATA); });
}

// Runs in the initialisers of `_pay` and `_get`, before the members declared after them exist, so
// it must not use those.
ExchangeRate::Side ExchangeRate::addSide(const std::string& title, const char* buttonStyle,
                                         EventId<const std::string&> buttonEvent) {
    auto* tile = add<AmountSelection>();
    tile->set_gap(scaledDown(10));
    return {tile, add(glowText(TextFormatPool::getDefaultText(), title)), buttonStyle, buttonEvent};
}

void ExchangeRate::setTitle(Side& side, std::string title) {
    side.title->set_text(std::move(title));
    invalidate(DATA);
}

void ExchangeRate::setTexture(Side& side, const std::string& id) {
    // The tile's id tells whether the picture is new. A button takes its icon and resource type
    // only when it is made, so a new picture needs a new button.
    if (id == side.tile->get_imageTextureId()) return;
    side.tile->set_imageTextureId(id);
    if (side.button) side.button->removeFromParent(true);
    side.button = add<ResourceButton>(id, side.buttonStyle);
    // `side` is captured by reference, so it must be one of this object's own members.
    side.button->on(TRIGGERED, this, [this, &side] {
        if (get_isEnabled()) bubble(side.buttonEvent, side.buttonStyle);
    });
    invalidate(STYLES);
}

std::string ExchangeRate::get_offerType() const { return _pay.button ? _pay.button->resourceType : ""; }

void ExchangeRate::updateAmountAccordingToRatio() {
    const auto [from, to] =
        _triggeredSelection == YOU_PAY_SELECTION ? std::pair(_pay.tile, _get.tile) : std::pair(_get.tile, _pay.tile);
    // At a ratio of 0.33, an amount of 10 gives 3.3, so the other side gets 3.
    to->set_value(boundedInt(roundNearest(from->get_value() * _fixedRatio)));
}

std::string ExchangeRate::ratioText() const {
    // A fixed ratio above 0 wins; otherwise 20 paid for 50 gives 2.5. The factor 1.0 makes this a
    // floating-point division, so paying 0 gives infinity or NaN, which the next line turns into
    // dashes, as it does a ratio of 0.
    const double ratio = _fixedRatio > 0 ? _fixedRatio : 1.0 * _get.tile->get_value() / _pay.tile->get_value();
    if (!std::isnormal(ratio)) return "- : -";
    return _isYouPayOnLeftSide ? StringUtils::formatRatioWithOneAlwaysOnLeftSide(ratio)
                               : StringUtils::formatRatioWithVariablePositionOfOne(ratio);
}

void ExchangeRate::draw() {
    Side &left = _isYouPayOnLeftSide ? _pay : _get, &right = _isYouPayOnLeftSide ? _get : _pay;
    left.title->validate();
    const double top = left.title->get_bottomEdgePosition() + scaledDown(10);
    // The left side goes first, as the right one starts from its edge.
    placeSide(left, 0, top);
    constexpr int ROOM_OF_ARROWS = 220;
    placeSide(right, left.tile->get_rightEdgePosition() + scaled(ROOM_OF_ARROWS) + 2 * _gap, top);
    placeRatio(left.tile->get_rightEdgePosition(), right.tile->get_x(), top);
    takeSize(std::max(right.tile->get_rightEdgePosition(), right.title->get_rightEdgePosition()),
             right.tile->get_bottomEdgePosition());
}

void ExchangeRate::placeRatio(double left, double right, double top) {
    _arrows->set_visible(_showArrows);
    // Half of the sum of both edges is the middle between them: with edges at 100 and 400, a width
    // of 60 starts at 220.
    _arrows->place(centredIn(left + right, _arrows->get_width()), top + scaled(6));
    _ratio->set_text(ratioText());
    _ratio->validate();
    _ratio->place(centredIn(left + right, _ratio->get_width()),
                  _showArrows ? _arrows->get_bottomEdgePosition() : top + centredIn(scaled(94), _ratio->get_height()));
}

void ExchangeRate::placeSide(Side& side, double x, double y) {
    constexpr int OVERLAY_PADDING_LEFT = 2, OVERLAY_PADDING_TOP = 5;
    side.tile->validate();
    side.title->validate();
    side.tile->place(x, y);
    side.title->set_x(x + centredIn(side.tile->get_width(), side.title->get_width()));
    if (side.button) side.button->place(x + OVERLAY_PADDING_LEFT, y + OVERLAY_PADDING_TOP);
}

}  // namespace korvadia
