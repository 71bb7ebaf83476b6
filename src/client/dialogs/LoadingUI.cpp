/*
 * Covers the stage to block touches during a wait, and shows a turning wheel once a delay has
 * passed. show blocks at once and schedules delayedShow, which starts the wheel and fades
 * everything in; hide drops a waiting call, fades out and lets disable release the touches at the
 * end. _delayedCall is set only while such a call is pending, and the touch handler relies on
 * that. Tweens and calls run on the stage clock, so one that is abandoned has to be taken off it.
 */
#include "dialogs/LoadingUI.h"

#include <algorithm>
#include <limits>
#include <numbers>

#include "assets/AssetLoadedImage.h"
#include "foundation/LayoutHelper.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "stage/Tween.h"

namespace korvadia {

void LoadingCircle::initialize() {
    const auto centred = [&](const char* name) {
        auto image = make<AssetLoadedImage>(name);
        // With the pivot in the middle the glow turns about its centre, and draw can place both
        // parts by their centres.
        image->set_pivot(image->get_texture()->get_width() / 2, image->get_texture()->get_height() / 2);
        return add(image);
    };
    _background = centred("loadingUi_background");
    _glow = centred("loadingUi_glow");
}

void LoadingCircle::draw() {
    takeSize(_background->get_width(), _background->get_height());
    for (auto* part : {_background, _glow}) part->place(get_width() / 2, get_height() / 2);
    if (!_isAnimating) return stopTurning();
    // draw may run again while the wheel turns; without this it would add another tween and throw
    // the glow back to 0.
    if (_loadingTween) return;
    _glow->set_rotation(0);
    auto turn = make<Tween>(_glow, 1.0);
    turn->to(&DisplayObject::get_rotation, &DisplayObject::set_rotation, 2 * std::numbers::pi);
    turn->repeatCount = 0;
    _loadingTween = turn;
    Stage::current().clock().add(turn);
}

void LoadingCircle::stopTurning() {
    if (const auto tween = std::exchange(_loadingTween, nullptr)) Stage::current().clock().remove(tween.get());
}

void LoadingCircle::dispose() {
    // Otherwise the clock would keep a tween that works on the glow of a disposed control.
    stopTurning();
    Control::dispose();
}

void LoadingUI::initialize() {
    const Stage& stage = Stage::current();
    _shaderQuad = add<Quad>(stage.get_stageWidth(), stage.get_stageHeight(), 0x000001);
    _shaderQuad->set_visible(false);
    _loadingCircle = add<LoadingCircle>();
    _loadingCircle->set_visible(false);
    set_alpha(0);
    set_touchable(false);
    on(TOUCH, this, &LoadingUI::onShaderTouched);
}

void LoadingUI::draw() {
    const Stage& stage = Stage::current();
    resize(stage.get_stageWidth(), stage.get_stageHeight());
    _shaderQuad->resize(get_width(), get_height());
    _loadingCircle->validate();
    LayoutHelper::centerElementInContainerHorizontally(*_loadingCircle, *this);
    LayoutHelper::centerElementInContainerVertically(*_loadingCircle, *this);
}

void LoadingUI::show(double delay) {
    _shaderQuad->set_visible(true);
    set_touchable(true);
    // A new request never postpones a pending one: if 0.3 of an earlier 0.4 seconds are gone,
    // show(0.4) still comes due after 0.1. With nothing pending, infinity lets the given delay
    // win.
    const double soonest = std::min(delay, clearExistingDelay());
    _delayedCall = Stage::current().clock().delay(soonest, {this, &LoadingUI::delayedShow});
}

double LoadingUI::clearExistingDelay() {
    const auto pending = std::exchange(_delayedCall, nullptr);
    if (!pending) return std::numeric_limits<double>::infinity();
    Stage::current().clock().remove(pending.get());
    return pending->get_total() - pending->get_elapsed();
}

void LoadingUI::delayedShow() {
    // The call has done its work; left set, it would make later taps and requests treat it as
    // still pending.
    _delayedCall = nullptr;
    _loadingCircle->set_visible(true);
    _loadingCircle->set_isAnimating(true);
    fade(*this, 1);
    fade(*_shaderQuad, 0.55);
}

void LoadingUI::hide() {
    // A wait that ends before its delay is up thus never shows the wheel.
    clearExistingDelay();
    fade(*this, 0, {this, &LoadingUI::disable});
    fade(*_shaderQuad, 0);
}

void LoadingUI::disable() {
    _loadingCircle->set_isAnimating(false);
    _loadingCircle->set_visible(false);
    _shaderQuad->set_visible(false);
    set_touchable(false);
    invalidate(SIZE);
}

void LoadingUI::fade(DisplayObject& view, double alpha, Callable<> done) {
    auto& clock = Stage::current().clock();
    // Two fades must not pull at the same alpha. When delayedShow overtakes a fade-out, this also
    // drops the call of disable at its end.
    clock.removeAll(&view);
    auto tween = make<Tween>(&view, 0.3, ease::cubicOut);
    tween->fade(alpha);
    tween->onComplete = std::move(done);
    clock.add(tween);
}

void LoadingUI::onShaderTouched(const Touches& touches) {
    // A tap during the delay brings the wheel up without further waiting, as 0 beats whatever time
    // is left.
    if (_delayedCall && touches.on(*this, TouchPhase::ended)) show(0);
}

}  // namespace korvadia
