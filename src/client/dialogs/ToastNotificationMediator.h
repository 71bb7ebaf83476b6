/*
 * Declares the mediator between the toast signal and the toast view; onRegister adds the listeners
 * from which the handlers run.
 */
#pragma once

#include "core/Inject.h"
#include "core/Mediator.h"

namespace korvadia {

class ChangeLanguageSignal;
class LoadingUISignal;
class QuestModel;
class ToastNotificationSignal;
class UIToastNotification;

// While the player is guided, he hears of errors only.
class ToastNotificationMediator : public Mediator {
public:
    void onRegister() override;

private:
    void onShowToast(const std::string& msg, bool isError, int displayTimeInMs);
    void onChangeLanguage();

    Inject<ChangeLanguageSignal> _changeLanguage;
    Inject<LoadingUISignal> _loader;
    // Asked anew at each plain toast, so messages get through again once guidance ends.
    Inject<QuestModel> _quests;
    Inject<ToastNotificationSignal> _toast;
    Inject<UIToastNotification> _view;
};

}  // namespace korvadia
