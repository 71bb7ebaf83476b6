/*
 * Shows one message card at a time over a half-transparent image and lets later messages wait in a
 * queue. A message that finds the view idle is stored and marked as new, and the next draw fills
 * and places the card, fades it in and starts the timer. The timer or the end of a touch fades it
 * out again. When that fade is over, the next message takes the same way through draw, or the view
 * hides if none is waiting.
 */
#include "dialogs/UIToastNotification.h"

#include <algorithm>
#include <cmath>

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale9Image.h"
#include "foundation/KorvaDeviceCapabilities.h"
#include "foundation/LayoutHelper.h"
#include "shell/AnimationManager.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "stage/Tween.h"
#include "ui/GlowTextFieldTextRenderer.h"
#include "ui/TextFormatPool.h"

namespace korvadia {

void UIToast::initialize() {
    _bg_red = add<AssetLoadedScale9Image>("toast_notifications_frame_red");
    _bg_blue = add<AssetLoadedScale9Image>("toast_notifications_frame_blue");
    // Read before layoutCard stretches the frame: later it would be the height of the last card,
    // and the card would grow with each layout.
    _minFrameHeight = _bg_blue->get_height();
    _medallion = add<AssetLoadedImage>("toast_notifications_medalion");
    _medallionCrossIcon = add<AssetLoadedImage>("toast_notifications_cross");
    _medallionCheckIcon = add<AssetLoadedImage>("toast_notifications_check");
    _label = add<GlowTextFieldTextRenderer>();
    _label->set_glow({TextFormatPool::BEIGE, 1});
    _label->set_textFormat(TextFormatPool::getToastText());
    _label->set_wordWrap(true);
}

void UIToast::onChangeLanguage() {
    // The language may change before initialize has made the label.
    if (!_label) return;
    _label->set_textFormat(TextFormatPool::getToastText());
    invalidate(DATA);
}

void UIToast::draw() {
    // layoutCard gives both frames the same size, so a change of the error state alone only swaps
    // what is visible and needs no new layout.
    for (auto* part : {_bg_red, _medallionCrossIcon}) part->set_visible(_isError);
    for (auto* part : {_bg_blue, _medallionCheckIcon}) part->set_visible(!_isError);
    if (isInvalid(DATA)) layoutCard();
}

void UIToast::layoutCard() {
    const double stageWidth = Stage::current().get_stageWidth();
    // On a stage 1000 wide the label is between 400 and 650 wide, and longer texts wrap.
    _label->set_minWidth(stageWidth * 0.4);
    _label->set_maxWidth(stageWidth * 0.65);
    _label->set_text(_labeltext);
    // Validated at once, as the card is sized below by the width and height of the new text.
    _label->validate();

    const double width = _label->get_width() + scaled(180) + scaled(30);
    // With a frame 100 high and a text 40 high this is 105 plus the scaled 60; the text starts at
    // 68.
    const double height = _label->get_height() + scaled(60) + 0.65 * _minFrameHeight;
    for (auto* frame : {_bg_red, _bg_blue}) frame->resize(width, height);
    resize(width, height);

    // The medallion goes first, since both icons are centred on it.
    _medallion->place(std::trunc((width - _medallion->get_width()) / 2), scaled(10));
    LayoutHelper::centerAlignHorizontally(*_medallionCheckIcon, *_medallion);
    LayoutHelper::centerAlignVertically(*_medallionCheckIcon, *_medallion);
    LayoutHelper::centerAlignHorizontally(*_medallionCrossIcon, *_medallion);
    LayoutHelper::centerAlignVertically(*_medallionCrossIcon, *_medallion);
    _label->place(std::trunc((width - _label->get_width()) / 2), 0.68 * _minFrameHeight);
}

void UIToastNotification::initialize() {
    _modal = add<AssetLoadedImage>("toast_modal");
    _modal->set_alpha(0.6);
    _toast = add<UIToast>();
    set_alpha(0);
    set_visible(false);
}

void UIToastNotification::setToastData(const ToastData& data) {
    // The flag is set here and not in draw, so a second message that comes before the next draw is
    // queued and doesn't replace the first.
    if (!std::exchange(_isToastCurrentlyShown, true)) {
        _toastData = data;
        return invalidate(INVALIDATION_FLAG_TOAST_DATA);
    }
    // Only the text counts: the same text with another display time or error state is dropped too.
    const auto isSame = [&](const ToastData& toast) { return toast.msg == data.msg; };
    if (!isSame(_toastData) && std::ranges::none_of(_queuedToasts, isSame)) _queuedToasts.push_back(data);
}

void UIToastNotification::draw() {
    const Stage& stage = Stage::current();
    _modal->resize(stage.get_stageWidth(), stage.get_stageHeight() / 2);
    // The background follows the stage at every draw, but without a new message the card is left
    // alone; otherwise any redraw would restart the fade and the timer.
    if (!_isToastCurrentlyShown || !isInvalid(INVALIDATION_FLAG_TOAST_DATA)) return;
    _toast->set_labeltext(_toastData.msg);
    _toast->set_isError(_toastData.isError);
    _toast->validate();
    _toast->place(std::round((stage.get_stageWidth() - _toast->get_width()) / 2), scaled(30));
    showCurrentToast();
}

void UIToastNotification::showCurrentToast() {
    set_visible(true);
    fadeTo(1, 0.3);
    _autoHideTimer.start(_toastData.displayTimeInMs);
    on(TOUCH, this, &UIToastNotification::onTouch);
}

void UIToastNotification::hideCurrentToast(double animationDuration) {
    // Touch and timer end before the fade begins, so that neither of them starts it a second time.
    off(TOUCH, this, &UIToastNotification::onTouch);
    _autoHideTimer.stop();
    fadeTo(0, animationDuration, {this, &UIToastNotification::onHideComplete});
}

void UIToastNotification::onHideComplete() {
    if (_queuedToasts.empty()) {
        // Cleared only here, so messages that arrive during the fade-out still join the queue.
        _isToastCurrentlyShown = false;
        set_visible(false);
        return;
    }
    _toastData = _queuedToasts.front();
    _queuedToasts.pop_front();
    invalidate(INVALIDATION_FLAG_TOAST_DATA);
}

void UIToastNotification::onTouch(const Touches& touches) {
    if (touches.on(*this, TouchPhase::ended)) hideCurrentToast(0.2);
}

void UIToastNotification::fadeTo(double alpha, double seconds, Callable<> done) {
    // Two fades at once would both set the alpha.
    if (_toastTween) AnimationManager::cancelTween(_toastTween);
    auto tween = make<Tween>(this, seconds);
    tween->fade(alpha);
    tween->onComplete = std::move(done);
    _toastTween = tween;
    AnimationManager::addTween(tween);
}

void UIToastNotification::dispose() {
    // The tween and the timer both refer to this view, so they are stopped before the base class
    // is disposed.
    if (const auto tween = std::exchange(_toastTween, nullptr)) AnimationManager::cancelTween(tween);
    _autoHideTimer.stop();
    Control::dispose();
}

}  // namespace korvadia
