/*
 * Places the icon button on top of its countdown and lets a glow pulse over it. New pictures or
 * texts invalidate the control, and draw then measures the parts and places them anew, starting
 * from the countdown's height. The pulse is not kept in a field: it lives on the stage's clock and
 * is found there by its target, the glow image.
 */
#include "widgets/sidebar/ButtonWithCountdown.h"

#include "models/happenings/ILargeIconHappening.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/frames/StageShade.h"
#include "ui/navigation/OverlayFrameOffsets.h"

namespace korvadia {

namespace {

// Rests while a shade lies over the window.
class Pulse : public Tween {
    using Tween::Tween;
    // Time under a shade is not passed on, so the pulse later goes on from where it stopped.
    void advance(double seconds) override {
        if (!StageShade::liesOver(Stage::current())) Tween::advance(seconds);
    }
};

}  // namespace

ButtonWithCountdown::ButtonWithCountdown() {
    _button->on(TRIGGERED, this, &ButtonWithCountdown::onIconTriggered);
    _buttonGlow->set_touchable(false);
    _buttonGlow->set_alpha(0);
    _plate->set_touchable(false);
    set_countdownVisibility(false);
}

void ButtonWithCountdown::set_countdownVisibility(bool isVisible) {
    for (DisplayObject* const view : {_plate, static_cast<DisplayObject*>(_countdown)}) view->set_visible(isVisible);
}

void ButtonWithCountdown::dispose() {
    // The pulse has to leave the clock before the glow image is disposed of. This needs a stage,
    // and a second call must not try it again.
    if (!isDisposed() && Stage::latest()) stopGlow();
    Control::dispose();
}

void ButtonWithCountdown::set_iconTextureData(const Ref<ISidebarIconDisplayable>& data) {
    if (!data) return;
    _button->set_skin(make<AssetLoadedImage>(data->get_textureName()));
    _button->set_skin(ButtonState::down, make<AssetLoadedImage>(data->get_pressedTextureName()));
    showPicture(*_buttonGlow, data->get_glowTextureName());
    invalidate(DATA);
}

void ButtonWithCountdown::updateCountdown(std::string text) {
    _countdown->set_text(std::move(text));
    invalidate(DATA);
}

void ButtonWithCountdown::standAlone(int padding) {
    anchor().right(0).top(OverlayFrameOffsets::getTopOfSideIcons() + scaled(padding));
}

void ButtonWithCountdown::standBelow(std::string_view icon, int padding) {
    // The icon is looked up among the siblings, so this button must already have been added to its
    // parent.
    anchor().right(0).top(scaled(padding), get_parent()->childNamed(icon));
}

void ButtonWithCountdown::draw() {
    if (isFirstPass() && get_layoutData()) _topAnchor = anchor().get(LayoutData::TOP).to;
    // Without a picture nothing is placed; set_iconTextureData invalidates, so the layout follows
    // once there is one.
    if (!_button->get_skin()) return;
    _button->validate();
    _countdown->validate();
    layoutButtonAndCountdownPosition();
    const double width = std::max(_countdown->get_width(), _button->get_width());
    // With the countdown at 132, a button 100 high is placed at 32. One 150 high would start at
    // -18, so it is held at 0 and reaches over the countdown.
    _button->place(centredIn(width, _button->get_width()), std::max(0.0, _countdown->get_y() - _button->get_height()));
    _countdown->set_x(centredIn(width, _countdown->get_width()));
    _plate->place(_countdown->get_x() - scaled(8), _countdown->get_y() - scaled(1));
    // Twice the margins by which the plate starts further left and higher, so it juts out equally
    // on opposite sides.
    _plate->resize(_countdown->get_width() + scaled(16), _countdown->get_height() + scaled(2));
    _buttonGlow->place(_button->get_x() + centredIn(_button->get_width(), _buttonGlow->get_width()),
                       _button->get_y() + centredIn(_button->get_height(), _buttonGlow->get_height()));
    takeSize(width, _countdown->get_bottomEdgePosition());
}

void ButtonWithCountdown::startGlow() {
    auto& clock = Stage::current().clock();
    // A running pulse is left as it is, so repeated calls do not stack pulses. To begin anew,
    // restartGlow has to stop it first.
    if (clock.containsTarget(_buttonGlow)) return;
    const auto pulse = make<Pulse>(_buttonGlow, 1.3, ease::quadraticInOut);
    pulse->fade(0.8);
    pulse->reverse = true;
    pulse->repeatCount = 0;
    pulse->repeatDelay = 0.3;
    clock.add(pulse);
}

void ButtonWithCountdown::stopGlow() {
    Stage::current().clock().removeAll(_buttonGlow);
    // Removing the pulse would leave the glow at whatever strength it had just reached.
    _buttonGlow->set_alpha(0);
}

void ButtonWithCountdown::restartGlow() {
    stopGlow();
    startGlow();
}

}  // namespace korvadia
