/*
 * Shows a stock in the header, whose number runs to a new value by a tween, and draws a plus or
 * minus over its icon. _goal holds the value last asked for, while the text may still be on its
 * way there; both update methods first remove a running count, so that two never write to the same
 * text.
 */
#include "widgets/resources/AnimatedResource.h"

#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/Kit.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

AnimatedResource::AnimatedResource(const std::string& type) : ResourceItem(ANIMATED_HEADER_STYLE + (" " + type)) {
    resourceType = type;
}

void AnimatedResource::instantUpdateAmountText(int amount) {
    Stage::current().clock().removeAll(this);
    _goal = amount;
    showAmount(amount);
}

void AnimatedResource::updateAmountTextWithAnimation(int amount) {
    // smaller steps are shown at once, so that the stocks' growth does not keep the frame rate high
    constexpr double LEAST_COUNTED_STEP = 10;
    // A repeated value must not restart a count that is already running towards it.
    if (amount == _goal) return;
    // Measured from the number on show: from 500, 509 appears at once and 510 is counted up to.
    // The double factor keeps the difference from overflowing.
    if (std::abs(1.0 * amount - get_amount()) < LEAST_COUNTED_STEP) return instantUpdateAmountText(amount);
    _goal = amount;
    auto& clock = Stage::current().clock();
    clock.removeAll(this);
    auto counting = make<Tween>(this, 0.5, ease::quadraticOut);
    counting->to(&ResourceItem::get_amount, &AnimatedResource::showAmount, amount);
    clock.add(counting);
}

void AnimatedResource::draw() {
    ResourceItem::draw();
    // The sign is rebuilt only when the marker or the styles have changed.
    if (!isInvalid(STATE | STYLES)) return;
    _sign->removeChildren(true);
    if (_marker == Marker::none) return;

    const auto addBars = [this](double rim, Color color) {
        const double reach = scaled(5) + rim, half = scaled(2) + rim;
        // The bars are centred on the sign's origin: a reach of 5 and a half of 2 give a bar 12 by
        // 4, placed at -6, -2. A plus adds the same bar upright.
        _sign->add<Quad>(2 * reach + 2, 2 * half, color)->place(-reach - 1, -half);
        if (_marker == Marker::plus) _sign->add<Quad>(2 * half, 2 * reach + 2, color)->place(-half, -reach - 1);
    };
    // The darker, larger bars come first and show as a rim around the coloured ones.
    addBars(scaled(1.5), TextFormatPool::SHADE);
    addBars(0, _marker == Marker::plus ? 0x7ED63E : 0xF0432E);
    _sign->place(_paddings.left + scaled(28), _paddings.top + scaled(30));
    addChild(_sign);  // above the icon
}

}  // namespace korvadia
