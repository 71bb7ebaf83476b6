/*
 * Declares a message, the card that draws it and the view that hands messages to the card one by
 * one. The setters only store values and flag the change; the layout happens in draw. The view
 * owns the order of events: its timer, its touch handler and the end of its fade decide when the
 * next message comes.
 */
#pragma once

#include <deque>
#include <string>

#include "controls/Control.h"
#include "core/Timer.h"
#include "stage/Tween.h"

namespace korvadia {

class GlowTextFieldTextRenderer;

struct ToastData {
    std::string msg;
    bool isError = false;
    // Handed to the timer as it is.
    int displayTimeInMs = -1;
};

// The card of a short message.
class UIToast : public Control {
public:
    // Another text changes the size of the card, so it uses the flag for which draw does a new
    // layout.
    void set_labeltext(std::string text) { change(_labeltext, std::move(text), DATA); }
    void set_isError(bool isError) { change(_isError, isError, STATE); }
    void onChangeLanguage();

protected:
    void initialize() override;
    void draw() override;

private:
    void layoutCard();

    DisplayObject* _bg_red = nullptr;
    DisplayObject* _bg_blue = nullptr;
    DisplayObject* _medallion = nullptr;
    DisplayObject* _medallionCrossIcon = nullptr;
    DisplayObject* _medallionCheckIcon = nullptr;
    GlowTextFieldTextRenderer* _label = nullptr;
    double _minFrameHeight = 0;
    std::string _labeltext;
    bool _isError = false;
};

// Shows short messages one after another. A text that is on its way already is not shown twice.
class UIToastNotification : public Control {
public:
    void setToastData(const ToastData& data);
    void hideCurrentToast(double animationDuration = 0.3);  // in seconds
    void onChangeLanguage() { _toast->onChangeLanguage(); }
    void dispose() override;

protected:
    void initialize() override;
    void draw() override;

private:
    // A flag of its own, so that a redraw for another reason doesn't show the message again.
    static constexpr std::string_view INVALIDATION_FLAG_TOAST_DATA = "invalidationflag for new toasts";

    void showCurrentToast();
    void onAutoHide() { hideCurrentToast(); }
    void onHideComplete();
    void onTouch(const Touches& touches);
    void fadeTo(double alpha, double seconds, Callable<> done = {});

    DisplayObject* _modal = nullptr;
    UIToast* _toast = nullptr;
    // The message on the card or about to be; it is no longer in the queue.
    ToastData _toastData;
    std::deque<ToastData> _queuedToasts;
    // Stays true between two messages, until a fade-out ends with an empty queue.
    bool _isToastCurrentlyShown = false;
    Ref<Motion> _toastTween;
    Timer _autoHideTimer{this, &UIToastNotification::onAutoHide};
};

}  // namespace korvadia
