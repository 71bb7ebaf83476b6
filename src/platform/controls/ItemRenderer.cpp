/*
 * Makes a list row act on taps. Touches go to the tap tracker; a finished tap raises the row's
 * event and then selects the row, while a change of the pressed look only invalidates the state
 * for the next drawing. Taking the touch away or leaving the stage drops a tap that has begun.
 */
#include "controls/ItemRenderer.h"

#include "controls/Button.h"
#include "controls/ListBase.h"
#include "stage/Touch.h"

namespace korvadia {

TapRow::TapRow(Ref<Layout> layout) : ItemRenderer(std::move(layout)) { on(TOUCH, this, &TapRow::onTouch); }

void TapRow::draw() {
    if (isInvalid(DATA)) {
        // Changes that showItem() makes to the children must not ask for another layout, since
        // placeChildren() follows below.
        const While placing(_isPlacing);
        showItem();
    }
    if (isInvalid(DATA | LAYOUT | SIZE)) placeChildren();
}

void TapRow::onTouch(const Touches& touches) {
    if (!takesTaps()) return _tap.forget();
    // Climbs from the touched part up to the row. A button on the way ends the handling before the
    // tap tracker learns of the touch.
    if (const Touch* const begun = touches.on(*this, TouchPhase::began))
        for (const DisplayObject* part = begun->target.get(); part && part != this; part = part->get_parent())
            if (dynamic_cast<const Button*>(part)) return;
    const bool wasPressed = isPressed();
    const bool isTapped = _tap.follow(touches);
    if (isPressed() != wasPressed) invalidate(STATE);
    if (isTapped) onTap();
}

void TapRow::onTap() {
    // Keeps the row alive to the end of this method, as a listener may drop it during tapped().
    const Ref<ItemRenderer> kept = this;
    tapped();
    if (!_owner || _owner->get_isSelectable()) set_isSelected(true);
}

void TapRow::touchTaken(int touchId) {
    _tap.forget(touchId);
    invalidate(STATE);
}

void TapRow::onLeaveStage() {
    _tap.forget();
    ItemRenderer::onLeaveStage();
}

}  // namespace korvadia
