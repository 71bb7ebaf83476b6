/*
 * Blocks touches as soon as a wait begins, but fades in the shade and the wheel only after a
 * delay. `show` schedules `delayedShow`, and `hide` cancels a pending delay and fades out, with
 * `disable` as the last step. The stage's clock runs both the delay and the fades, so each change
 * first clears what is still running.
 */
#include "ui/notices/LoadingUI.h"

#include <algorithm>
#include <limits>

#include "assets/LayoutHelper.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "stage/Tween.h"
#include "ui/frames/StageShade.h"
#include "ui/notices/LoadingCircle.h"

namespace korvadia {

LoadingUI::LoadingUI() = default;
LoadingUI::~LoadingUI() = default;

void LoadingUI::initialize() {
    _shaderQuad = add<StageShade>(1, false);
    _shaderQuad->allow(Flaw::unreachable);  // the shade takes taps before it can be seen
    _loadingCircle = add<LoadingCircle>();
    set_alpha(0);
    disable();
    on(TOUCH, this, &LoadingUI::onShaderTouched);
    Stage::current().resized.add(this, &LoadingUI::onStageResized);
}

void LoadingUI::draw() {
    const Stage& stage = Stage::current();
    resize(stage.get_stageWidth(), stage.get_stageHeight());
    _loadingCircle->validate();
    LayoutHelper::centerElementInContainerHorizontally(*_loadingCircle, *this);
    LayoutHelper::centerElementInContainerVertically(*_loadingCircle, *this);
}

// An indicator that is still fading out is shown again at once.
void LoadingUI::show(double delay) {
    _shaderQuad->set_visible(true);
    set_touchable(true);
    // A tween without a pending delay means that a fade is under way. The wait is then already
    // visible, and a new delay would leave it half faded.
    const bool isFadingOut = !_delayedCall && Stage::current().clock().containsTarget(this);
    if (isFadingOut && get_alpha() > 0) delay = 0;
    // This also drops the fade's final call of `disable`, which would otherwise hide the indicator
    // again.
    Stage::current().clock().removeAll(this);
    // The earlier moment wins: if 1.5 seconds of an old delay are left and the new call asks for
    // 3, the indicator appears in 1.5. Repeated calls therefore cannot put it off.
    const double soonest = std::min(delay, clearExistingDelay());
    _delayedCall = Stage::current().clock().delay(soonest, {this, &LoadingUI::delayedShow});
}

double LoadingUI::clearExistingDelay() {
    const auto pending = std::exchange(_delayedCall, nullptr);
    // Infinity loses against any finite delay in the `min` of `show`.
    if (!pending) return std::numeric_limits<double>::infinity();
    Stage::current().clock().remove(pending.get());
    return pending->get_total() - pending->get_elapsed();
}

void LoadingUI::delayedShow() {
    _delayedCall = nullptr;
    _loadingCircle->set_visible(true);
    _loadingCircle->set_isAnimating(true);
    fade(*this, 1);
    fade(*_shaderQuad, 0.55);
}

void LoadingUI::hide() {
    clearExistingDelay();
    // Touches stay blocked until the fade has ended, since `disable` is what gives them free.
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
    // Two fades on one view would work against each other.
    clock.removeAll(&view);
    auto tween = make<Tween>(&view, 0.3, ease::cubicOut);
    tween->fade(alpha);
    tween->onComplete = std::move(done);
    clock.add(tween);
}

void LoadingUI::onShaderTouched(const Touches& touches) {
    // A tap during the silent delay gets an answer at once: the indicator appears.
    if (_delayedCall && touches.on(*this, TouchPhase::ended)) show(0);
}

}  // namespace korvadia
