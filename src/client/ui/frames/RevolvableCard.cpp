/*
 * Keeps two contents in one turning container and shows the one that faces the viewer. REVOLVE
 * bubbles from a content up to the container and starts half a turn, in which each step of the
 * tween decides anew which side is visible. Both sides stay flattened until onTurned, which notes
 * the current side and raises REVOLVE_COMPLETE.
 */
#include "ui/frames/RevolvableCard.h"

#include <numbers>

#include "stage/Stage.h"
#include "stage/TurningContainer.h"
#include "stage/Tween.h"

namespace korvadia {

RevolvableCard::RevolvableCard() : _turner(add<TurningContainer>()) {
    _turner->on(REVOLVE, this, &RevolvableCard::revolve);
}

void RevolvableCard::addTurnButton(LayoutGroup& side, std::string look) {
    auto* const turn = side.add<KorvaButton>(std::move(look));
    turn->set_name("turn");
    turn->set_customTriggered(REVOLVE);
    turn->anchor().top(scaled(6)).right(scaled(6));
}

void RevolvableCard::setContent(Ref<Control>& place, Ref<Control> content) {
    // Setting the same content again must not go on, as the next line would dispose of the control
    // that is to stay.
    if (place == content) return;
    if (place) place->removeFromParent(true);
    place = std::move(content);
    if (place) {
        _turner->addChild(place);
        // layOut resizes the content too, but only where the content decides the card's height
        // does its new size call for another layout.
        place->on(RESIZE, this, [this] {
            if (_isAsHighAsContent) invalidate(SIZE);
        });
    }
    showFacingSide();
    invalidate(DATA);
}

void RevolvableCard::draw() {
    if (!isInvalid(DATA | SIZE)) return;
    for (const auto& content : {_front, _back})
        if (content) layOut(*content);
    if (_isAsHighAsContent && _front && _back)
        takeSize(get_width(), std::max(_front->get_height(), _back->get_height()));
    // Pivot and x are equal, so the contents stay in place and turn about the card's middle. A
    // width of 301 gives 150, a whole pixel.
    const double middle = static_cast<int>(get_width() / 2);
    _turner->set_pivot(middle, 0);
    _turner->set_x(middle);
}

void RevolvableCard::layOut(Control& content) {
    const double left = scaled(_horizontalPadding), width = get_width() - 2 * left;
    content.resize(width, _isAsHighAsContent ? NOT_SET : get_height() - scaled(_bottomPadding));
    content.validate();
    // The card's turning mirrors the back, so the back is mirrored once more.
    const bool isBack = &content == _back.get();
    content.set_scaleX(isBack ? -1 : 1);
    // A mirrored content reaches to the left of its x, so x is its right edge: with a width of 300
    // and a padding of 10, the back stands at 290 and reaches to 10.
    content.set_x(isBack ? left + width : left);
}

void RevolvableCard::revolve() {
    // A second turn begun halfway would start from an angle between the sides and not end on one
    // of them.
    if (_isTurning || !_front || !_back) return;
    _isTurning = true;
    _front->flatten();
    _back->flatten();
    auto turn = make<Tween>(_turner, SECONDS);
    // The angle grows by half a turn each time, so the card keeps turning the same way.
    turn->to(&TurningContainer::get_rotationY, &TurningContainer::set_rotationY,
             _turner->get_rotationY() + std::numbers::pi);
    turn->onUpdate = {this, &RevolvableCard::showFacingSide};
    turn->onComplete = {this, &RevolvableCard::onTurned};
    Stage::current().clock().add(turn);
}

void RevolvableCard::showBack() {
    // No tween runs here, so REVOLVE_COMPLETE is not raised.
    _turner->set_rotationY(std::numbers::pi);
    _currentSide = SIDE_BACK;
    showFacingSide();
}

void RevolvableCard::showFacingSide() {
    if (_front) _front->set_visible(!_turner->showsBack());
    if (_back) _back->set_visible(_turner->showsBack());
}

void RevolvableCard::onTurned() {
    _isTurning = false;
    for (const auto& content : {_front, _back})
        if (content) content->unflatten();
    showFacingSide();
    _currentSide = _turner->showsBack() ? SIDE_BACK : SIDE_FRONT;
    raise(REVOLVE_COMPLETE);
}

}  // namespace korvadia
