/*
 * Shows toasts one after another over a shaded upper half of the screen. A toast that comes while
 * another is shown waits in a queue. Marking the toast data as changed leads through `draw` to
 * `showCurrentToast`; a timer or a tap then starts the fade, and its end takes the next toast or
 * hides everything.
 */
#include "ui/notices/UIToastNotification.h"

#include <algorithm>
#include <cmath>

#include "assets/AssetLoadedImage.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "messages/ToastNotificationSignal.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "stage/Tween.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "ui/notices/UIToast.h"

namespace korvadia {

UIToastNotification::UIToastNotification() = default;
UIToastNotification::~UIToastNotification() = default;

void UIToastNotification::initialize() {
    auto* const modal = add<AssetLoadedImage>("toast_modal");
    modal->set_alpha(0.6);
    modal->allow(Flaw::unreachable);  // the shade takes the taps of the page that shows through it
    // The lower corners are clear, so the shade fades out downwards instead of ending in a hard
    // edge.
    for (const int lowerCorner : {2, 3}) modal->set_cornerAlpha(lowerCorner, 0);
    _modal = modal;
    _toast = add<UIToast>();
    set_alpha(0);
    set_visible(false);
    Stage::current().resized.add(this, &UIToastNotification::onStageResized);
}

void UIToastNotification::setToastData(const ToastData& data) {
    // The exchange marks a toast as shown and tells whether one was shown before. The flag stays
    // set between queued toasts.
    if (!std::exchange(_isToastCurrentlyShown, true)) {
        _toastData = data;
        return invalidate(INVALIDATION_FLAG_TOAST_DATA);
    }
    const auto isSame = [&](const ToastData& toast) { return toast.msg == data.msg; };
    // Only the message counts as the same, not the error state or the time. While A is shown,
    // another A is dropped, a first B is queued and a second B is dropped.
    if (!isSame(_toastData) && std::ranges::none_of(_queuedToasts, isSame)) _queuedToasts.push_back(data);
}

void UIToastNotification::draw() {
    const Stage& stage = Stage::current();
    _modal->set_x(stage.get_windowArea().x);
    _modal->resize(stage.get_windowArea().width, stage.get_stageHeight() / 2);
    // Draws without new data only place the toast again. They must not restart the fade and the
    // timers.
    const bool isNew = _isToastCurrentlyShown && isInvalid(INVALIDATION_FLAG_TOAST_DATA);
    if (isNew) {
        _toast->set_labeltext(_toastData.msg);
        _toast->set_isError(_toastData.isError);
    }
    // The card has to know its new size before it can be centred.
    _toast->validate();
    _toast->place(std::round((stage.get_stageWidth() - _toast->get_width()) / 2),
                  scaled(OverlayFrameOffsets::getAdjustedTopOffset(30)));
    if (isNew) showCurrentToast();
}

void UIToastNotification::showCurrentToast() {
    set_visible(true);
    fadeTo(1, 0.3);
    _autoHideTimer.start(_toastData.displayTimeInMs);
    _modal->set_touchable(true);
    _modalTimer.start(ToastNotificationSignal::TOAST_DISPLAY_TIME_MS);
    on(TOUCH, this, &UIToastNotification::onTouch);
}

void UIToastNotification::hideCurrentToast(double animationDuration) {
    // Without the listener and the timer, a second tap or the end of the display time cannot start
    // the fade anew.
    off(TOUCH, this, &UIToastNotification::onTouch);
    _autoHideTimer.stop();
    fadeTo(0, animationDuration, {this, &UIToastNotification::onHideComplete});
}

void UIToastNotification::onHideComplete() {
    if (_queuedToasts.empty()) {
        _isToastCurrentlyShown = false;
        set_visible(false);
        return;
    }
    _toastData = _queuedToasts.front();
    _queuedToasts.pop_front();
    // The next toast takes the same way as a first one, and fades in from zero, as the old one has
    // just faded out.
    invalidate(INVALIDATION_FLAG_TOAST_DATA);
}

void UIToastNotification::onChangeLanguage() { _toast->onChangeLanguage(); }

void UIToastNotification::onTouch(const Touches& touches) {
    if (touches.on(*this, TouchPhase::ended)) hideCurrentToast(0.2);
}

void UIToastNotification::fadeTo(double alpha, double seconds, Callable<> done) {
    // An earlier fade must not run on, or its end could call `onHideComplete` while a new toast is
    // showing.
    Stage::current().clock().remove(_toastTween.get());
    auto tween = make<Tween>(this, seconds);
    tween->fade(alpha);
    tween->onComplete = std::move(done);
    _toastTween = tween;
    Stage::current().clock().add(tween);
}

void UIToastNotification::dispose() {
    // The tween targets this control but runs on the stage's clock, so it is taken off before the
    // control is disposed of.
    if (const auto tween = std::exchange(_toastTween, nullptr)) Stage::current().clock().remove(tween.get());
    _autoHideTimer.stop();
    Control::dispose();
}

}  // namespace korvadia
