/*
 * Dims the page behind a plate of text and lets two arrows bounce above and below that plate. The
 * owner asks isDue before it makes a hint, and then sets the free band with set_room; draw centres
 * the text in that band and fits the plate and the arrows around it. While the hint is on the
 * stage a tween moves _lift, from which draw works out how far the arrows stand off. A touch on
 * the shade ends in dismiss, which stores the fact, tells the owner and removes the hint.
 */
#include "screens/wheel/PremiumHint.h"

#include "foundation/device/EncryptedLocalStoreService.h"
#include "models/wheel/WheelHappeningAssetConstants.h"
#include "models/wheel/WheelTexts.h"
#include "stage/Stage.h"
#include "stage/Tween.h"
#include "ui/WidgetTools.h"

namespace korvadia {

static constexpr std::string_view PREMIUM_INFO = "WHEEL_PREMIUM_INFO";  // the key in the store, and also its value
static constexpr int PADDING = 10;                                      // within the plate, in design pixels

bool PremiumHint::isDue() { return EncryptedLocalStoreService::getProperty(PREMIUM_INFO) != PREMIUM_INFO; }

PremiumHint::PremiumHint() {
    using Assets = WheelHappeningAssetConstants;
    auto black = make<Quad>(1, 1, 0);
    black->set_alpha(0.6);
    _shade = add<Button>("invisibleButton");
    _shade->set_name("hint");
    _shade->set_skin(black);
    for (DisplayObject* const veil : {static_cast<DisplayObject*>(_shade), static_cast<DisplayObject*>(black.get())})
        veil->allow(Flaw::unreachable);  // it covers the buttons that shine through it on purpose
    _shade->on(TRIGGERED, this, &PremiumHint::dismiss);
    _plate = add(ground("queue_title_bg"));
    _text = add<Label>(_gettext(WheelTexts::current().premiumHintText),
                       "CALIBRI MULTILINE ALIGN_CENTER LARGE_GLOW BLACK_GLOW YELLOW_TEXT");
    _up = add<AssetLoadedImage>(Assets::getAssetName(Assets::WHEEL_ARROW));
    _down = add<AssetLoadedImage>(Assets::getAssetName(Assets::WHEEL_ARROW));
    _arrowScale = _down->get_scaleY();
    // Touches go past the plate, the text and the arrows to the shade, so a tap on them dismisses
    // the hint too.
    for (DisplayObject* const view : {_plate, static_cast<DisplayObject*>(_text), _up, _down})
        view->set_touchable(false);
}

void PremiumHint::set_room(double top, double bottom) {
    change(_top, top, SIZE);
    change(_bottom, bottom, SIZE);
}

// The store is written first, so isDue is already false when a listener of the signal runs. The
// removal stands last because the parent may hold the last reference to this object.
void PremiumHint::dismiss() {
    EncryptedLocalStoreService::setProperty(PREMIUM_INFO, PREMIUM_INFO);
    dismissedSignal.dispatch();
    removeFromParent(true);
}

void PremiumHint::draw() {
    _shade->resize(get_width(), get_height());
    _text->set_width(get_width() - scaled(60));
    // The text wraps at its new width, so its height is known only after this; the lines below
    // centre the text by it and size the plate.
    _text->validate();
    _text->place(scaled(30), _top + centredIn(_bottom - _top, _text->get_height()));
    _plate->place(scaled(12), _text->get_y() - scaled(PADDING));
    _plate->resize(get_width() - scaled(24), _text->get_height() + scaled(2 * PADDING));

    // With little room the arrows are smaller.
    const double room = _plate->get_y() - _top, arrow = _down->localBounds().height * _arrowScale;
    // For example, an arrow 80 high with a room of 60 is drawn at three quarters of its scale;
    // more room never enlarges it.
    const double scale = _arrowScale * std::min(1.0, room / arrow);
    // The bounce uses only what a full-sized arrow leaves free. With a room of 100 and an arrow of
    // 80 it is at most 20 pixels, and it is 0 as soon as the arrows have to shrink.
    const auto lift = [&](int most) { return _lift * std::clamp<double>(room - arrow, 0, scaled(most)); };
    for (auto* const view : {_up, _down}) view->set_scale(scale);
    _up->set_scaleY(-scale);
    const double x = centredIn(get_width(), _down->get_width());
    _up->place(x, std::round(_plate->get_y() - lift(30)));  // the picture is upside down, so this is its lower edge
    _down->place(x, std::round(_plate->get_y() + _plate->get_height() + lift(20)));
    // An arrow that would shrink below half its size is hidden. This also covers a negative room,
    // for which the scale above would be negative.
    for (auto* const view : {_up, _down}) view->set_visible(room >= arrow / 2);
}

void PremiumHint::onEnterStage() {
    Control::onEnterStage();
    _bob = make<Tween>(this, 1.3);
    _bob->to(&PremiumHint::get_lift, &PremiumHint::set_lift, 1);
    _bob->repeatCount = 0;
    _bob->reverse = true;
    Stage::current().clock().add(_bob);
}

void PremiumHint::onLeaveStage() {
    Stage::current().clock().remove(_bob.get());
    Control::onLeaveStage();
}

}  // namespace korvadia
