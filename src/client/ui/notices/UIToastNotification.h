#pragma once

#include <deque>

#include "controls/Control.h"
#include "core/Timer.h"

namespace korvadia {

class Motion;
class UIToast;

struct ToastData {
    std::string msg;
    bool isError = false;
    int displayTimeInMs = -1;
};

// Shows short messages one after another. A message that is on show or waits already is not added again.
class UIToastNotification : public Control {
public:
    UIToastNotification();
    ~UIToastNotification() override;

    void setToastData(const ToastData& data);
    void dropWaiting() { _queuedToasts.clear(); }
    void hideCurrentToast(double animationDuration = 0.3);  // in seconds
    void onChangeLanguage();
    void dispose() override;

protected:
    void initialize() override;
    void draw() override;

private:
    static constexpr std::string_view INVALIDATION_FLAG_TOAST_DATA = "invalidationflag for new toasts";

    void onStageResized() { invalidate(SIZE); }
    void showCurrentToast();
    void onAutoHide() { hideCurrentToast(); }
    void onHideComplete();
    void onTouch(const Touches& touches);
    void fadeTo(double alpha, double seconds, Callable<> done = {});

    DisplayObject* _modal = nullptr;
    UIToast* _toast = nullptr;
    ToastData _toastData;
    std::deque<ToastData> _queuedToasts;
    bool _isToastCurrentlyShown = false;  // also true while the message fades out
    Ref<Motion> _toastTween;
    Timer _autoHideTimer{this, &UIToastNotification::onAutoHide};
    // the page takes touches again while a longer text still shows
    Timer _modalTimer{this, [this] { _modal->set_touchable(false); }};
};

}  // namespace korvadia
