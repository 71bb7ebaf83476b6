/*
 * Lets the player choose an amount for one tile with a slider or a number field, on a panel that
 * slides up from the stage's lower edge. The slider holds the valid amount: edits in the field go
 * to the slider, whose change event updates the field, the tile and the secondary listener.
 * Changes made at the tile come back through followTile(). A flag blocks the way to the tile while
 * the code itself moves the slider. Opening and closing are steered by two more flags, so that
 * calls during a slide don't collide.
 */
#include "widgets/amounts/AmountFooter.h"

#include "controls/Slider.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/choices/NumberField.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/guidance/TutorialUiRegistry.h"
#include "ui/sliders/ExtendedSlider.h"

namespace korvadia {

AmountFooter::AmountFooter()
    : _slider(_panel->add<PositionableSlider>()), _field(_panel->add<NumberField>("amount-footer-number")) {
    _field->set_width(scaledDown(100));
    _panel->set_touchable(false);
    set_visible(false);
    takeSize(_base->get_width(), _base->get_height());

    _slider->on(CHANGE, this, &AmountFooter::onSliderChange);
    _field->on(TextInput::TEXT_EDITED, this, &AmountFooter::onFieldEdited);
    _field->on(FOCUS_OUT, this, &AmountFooter::onFieldLeft);
    _field->on(TextInput::ENTER, this, &AmountFooter::hide);
    // Confirming just closes the footer, as the tile has received each valid amount already.
    _confirm->on(TRIGGERED, this, &AmountFooter::hide);
}

void AmountFooter::initialize() {
    Stage::current().resized.add(this, [this] { invalidate(SIZE); });
}

void AmountFooter::set_selection(Ref<AmountSelection> tile) {
    _selection = std::move(tile);
    if (_selection) _selection->on(AmountSelection::SELECTION_VALUE_CHANGED, this, &AmountFooter::followTile);
    // A tile reached through goOn() doesn't count as new, so bind() won't propose the maximum for
    // it.
    _isSelectionNew = !_isGoingOn;
    invalidate(DATA);
}

void AmountFooter::set_groundWidth(double width) {
    _base->set_width(width);
    // Cancels the footer's own offset, so the ground starts at the parent's left edge.
    _base->set_x(-get_x());
}

void AmountFooter::draw() {
    // Tile and icon are set separately, and binding waits until both are there.
    if (isInvalid(DATA) && isBound() && !_iconTextureId.empty()) bind();
    if (_steps > 0) _slider->set_steps(_steps);
    if (isInvalid(SIZE)) refreshLayout();
}

// The amount

void AmountFooter::bind() {
    // The flag is used up first, whatever the tile's value. With a maximum of 50, a new tile at 0
    // opens with 50, and one at 12 keeps 12.
    const bool isOpen = std::exchange(_isSelectionNew, false) && _selection->get_value() == 0;
    const int amount = isOpen ? _maxAmount : _selection->get_value();
    _icon->set_textureName(_iconTextureId);
    {
        // A new range moves the slider, which still has the amount of the last tile.
        const While blocked(_isTileUpdateBlocked);
        // The lower bound can't pass the upper one: a minimum of 10 with a maximum of 4 gives the
        // range 4 to 4.
        _slider->get_slider()->setRange(std::min(_minAmount, _maxAmount), _maxAmount);
        _slider->get_slider()->set_value(amount);
    }
    // The block has ended here, so field and tile get the final amount once.
    _field->set_number(get_currentValue());
    updateAmountSelection();
}

int AmountFooter::get_currentValue() const { return static_cast<int>(_slider->get_slider()->get_value()); }

void AmountFooter::setCurrentValueNoAmountSelectionUpdate(int value) {
    // Only the tile is left out; onSliderChange() still updates the field.
    const While blocked(_isTileUpdateBlocked);
    _slider->get_slider()->set_value(value);
}

// The amount may also change elsewhere, such as by "Select all units".
void AmountFooter::followTile() {
    // The comparison also ends the circle: when updateAmountSelection() has written the slider's
    // amount to the tile, the tile's event finds both equal.
    if (isBound() && _selection->get_value() != get_currentValue())
        setCurrentValueNoAmountSelectionUpdate(_selection->get_value());
}

void AmountFooter::updateAmountSelection() {
    if (isBound()) {
        _selection->set_value(get_currentValue());
        bubble(CHANGE);
    }
    _secondaryListener();
}

void AmountFooter::onSliderChange() {
    _field->set_number(get_currentValue());
    if (!_isTileUpdateBlocked) updateAmountSelection();
}

// Leaves a number that is too small, as it may be the beginning of a larger one.
void AmountFooter::onFieldEdited() {
    // The cap comes before the slider is moved. With a range of 10 to 50, typing 70 becomes 50,
    // while 1 stays in the field and leaves the slider alone until 15 is complete.
    if (_field->get_number() > _maxAmount) _field->set_number(_maxAmount);
    if (_field->get_number() >= _minAmount) _slider->get_slider()->set_value(_field->get_number());
}

void AmountFooter::onFieldLeft() {
    // Remembered here because the field is overwritten before the toast is sent.
    const bool isTooSmall = _field->get_number() < _minAmount;
    if (isTooSmall) _slider->get_slider()->set_value(_minAmount);
    _field->set_number(get_currentValue());
    if (isTooSmall) bubble(SHOW_TOAST, _gettext("The smallest valid amount is %1s.", _minAmount));
}

// Moves to the next tile that can be used, wrapping round at the ends, and returns false if there
// is none. Of 5 children with the own one at 3, the search visits 4, 0, 1, 2 forwards and 2, 1, 0,
// 4 backwards. Adding the count keeps the backward index from becoming negative.
bool AmountFooter::goOn(bool isBackward) {
    if (!isBound()) return false;
    Container& around = *_selection->get_parent();
    const int count = around.numChildren(), own = around.childIndex(_selection.get());
    for (int i = 1; i < count; ++i) {
        auto* const tile =
            dynamic_cast<AmountSelection*>(around.childAt((isBackward ? own + count - i : own + i) % count));
        if (!tile || !tile->get_touchable() || !tile->get_isEnabled()) continue;
        // Settles the number for the present tile before the selection changes.
        onFieldLeft();
        const While goingOn(_isGoingOn);
        // Acts like a tap on that tile. The flag above is set only while the event runs, so the
        // selection has to be replaced within it.
        tile->bubble(TRIGGERED, nullptr);
        return true;
    }
    return false;
}

// Sliding

void AmountFooter::show() {
    // A footer that is sliding out first finishes; onClosed() then opens it again.
    _isOpeningPending = _isSlidingOut;
    if (_isOpeningPending) return;
    _open = this;
    set_visible(true);
    _panel->set_touchable(true);
    _field->awaitTyping();
    slide(1, ease::cubicOut, {this, &AmountFooter::onOpened});
}

void AmountFooter::hide() {
    if (_open == this) _open = nullptr;
    // The last call wins: hiding cancels an opening that still waits.
    _isOpeningPending = false;
    _field->clearFocus();
    // A second call during the slide doesn't start it anew.
    if (!std::exchange(_isSlidingOut, true)) slide(0, ease::quadraticIn, {this, &AmountFooter::onClosed});
}

void AmountFooter::onLeaveStage() {
    // Otherwise the pointer would go on naming a footer that has left the stage.
    if (_open == this) _open = nullptr;
    Control::onLeaveStage();
}

void AmountFooter::onOpened() {
    registerForGuidance(*_confirm, GuideViewNames::CONQUER_FARMTOWN_AMOUNT_FOOTER_CONFIRM_BUTTON);
    invalidate(SIZE);  // tells the procession at the page's foot to make room
}

void AmountFooter::onClosed() {
    // Has to be cleared before show(), which would otherwise only postpone the opening again. A
    // footer that reopens here doesn't report CLOSE.
    _isSlidingOut = false;
    if (_isOpeningPending) return show();
    set_visible(false);
    _panel->set_touchable(false);
    bubble(CLOSE);
}

void AmountFooter::slide(double openness, Ease ease, Callable<> done) {
    auto& clock = Stage::current().clock();
    clock.removeAll(this);
    // Places the panel by the present stage height before the tween starts from the current
    // openness.
    set_openness(_openness);
    auto tween = make<Tween>(this, 0.3, ease);
    tween->to(&AmountFooter::get_openness, &AmountFooter::set_openness, openness);
    tween->onComplete = std::move(done);
    clock.add(tween);
}

// At 0 the panel's top lies on the stage's lower edge, at 1 a full footer height above it. With
// the edge at 800 and a height of 120, 0.5 gives 740.
void AmountFooter::set_openness(double openness) {
    _openness = openness;
    const double lowerEdge = toLocal({0, Stage::current().get_stageHeight()}).y;
    _panel->set_y(std::round(lowerEdge - openness * get_height()));
}

void AmountFooter::refreshLayout() {
    const auto put = [](DisplayObject* part, double x, double y) { part->place(std::round(x), std::round(y)); };
    const auto centreOn = [&](const DisplayObject* plate, DisplayObject* part) {
        const LayoutItem item(*part);
        put(part, plate->get_x() + (plate->get_width() - item.width()) / 2,
            plate->get_y() + (plate->get_height() - item.height()) / 2);
    };
    const double margin = 0.28 * _iconPlate->get_width();
    put(_iconPlate, margin, (get_height() - _iconPlate->get_height()) / 2);
    const double left = _iconPlate->get_rightEdgePosition(), bottom = _iconPlate->get_bottomEdgePosition();
    put(_confirmPlate, get_width() - margin - _confirmPlate->get_width(), bottom - _confirmPlate->get_height());
    // The room left between the outer plates is halved on both sides of the centre plate. If the
    // left plate ends at 128, the right one starts at 872 and the centre is 400 wide, 344 are free
    // and the centre starts at 300.
    const double free = _confirmPlate->get_x() - left - _centrePlate->get_width();
    put(_centrePlate, left + free / 2, bottom - _centrePlate->get_height());
    put(_leftLeaves, _centrePlate->get_x() - free, 0);
    put(_rightLeaves, _centrePlate->get_rightEdgePosition() - _rightLeaves->get_width() + free, 0);

    _slider->set_width(std::round(0.45 * get_width()));
    centreOn(_iconPlate, _icon);
    centreOn(_confirmPlate, _confirm);
    centreOn(_centrePlate, _field);
    centreOn(_centrePlate, _slider);
    // Field and slider were centred for their x only; here they are stacked, the slider right
    // below the field.
    _field->set_y(_iconPlate->get_y());
    _slider->set_y(_field->get_bottomEdgePosition());
    _slider->set_buttonHeight(static_cast<int>(-(_field->get_height() + _slider->get_buttonSizeVertical()) / 2));
    _slider->set_buttonDist(static_cast<int>(1.3 * _field->get_width()));
    // The panel's y depends on the stage and the footer's height, so it is set again at the same
    // openness.
    set_openness(_openness);
}

}  // namespace korvadia
