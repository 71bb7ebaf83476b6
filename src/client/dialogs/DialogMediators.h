/*
 * Declares the mediators that stand between the dialog, error, loading and toast views and the
 * rest of the client. onRegister is the way in: the private handlers are reached through the
 * listeners added there. Views, signals and managers are injected, so forward declarations are
 * enough for them here.
 */
#pragma once

#include "core/Inject.h"
#include "core/Mediator.h"

namespace korvadia {

class AssetManager;
class ChangeLanguageSignal;
class DialogRespondSignal;
class ErrorNotificationRespondSignal;
class LayoutableDialog;
class LoadingUI;
class LoadingUISignal;
class QuestModel;
class SoundSignal;
class ToastNotificationSignal;
class UIErrorNotification;
class UIToastNotification;
class ViewstateManager;
struct DialogData;

class LayoutableDialogMediator : public Mediator {
public:
    void onRegister() override;

protected:
    // Protected because FlexibleDialogMediator listens to the same view and hides the dialog
    // through the same manager.
    Inject<LayoutableDialog> _view;
    Inject<ViewstateManager> _viewManager;

private:
    void onClose();
};

// Gets _view from the base as a LayoutableDialog, yet listens for FlexibleDialog events on it, so
// it suits views that send these.
class FlexibleDialogMediator : public LayoutableDialogMediator {
public:
    void onRegister() override;

private:
    void onConfirm(Ref<DialogData> data);
    void onCancel(Ref<DialogData> data);
    void onAction(Callable<> action);

    Inject<DialogRespondSignal> _respond;
    Inject<SoundSignal> _sound;
};

class ErrorNotificationMediator : public Mediator {
public:
    void onRegister() override;

private:
    void onErrorButtonClicked(std::string_view target);

    Inject<ErrorNotificationRespondSignal> _respond;
    Inject<UIErrorNotification> _view;
};

class LoadingUIMediator : public Mediator {
public:
    // In seconds, as LoadingUI::show expects.
    static constexpr double STANDARD_DELAY = 0.4;
    void onRegister() override;

private:
    void toggleVisibility(bool isShown, double showingDelay);
    void updateVisibility();

    // The last request, kept so that updateVisibility can apply it without arguments.
    bool _isCurrentlyLoading = false;
    // Matters for showing only; a hide ignores it.
    double _delay = STANDARD_DELAY;

    Inject<LoadingUISignal> _loader;
    Inject<LoadingUI> _view;
};

class ToastNotificationMediator : public Mediator {
public:
    void onRegister() override;

private:
    void onShowToast(const std::string& msg, bool isError, int displayTimeInMs);
    void onChangeLanguage();

    Inject<ChangeLanguageSignal> _changeLanguage;
    Inject<LoadingUISignal> _loader;
    Inject<ToastNotificationSignal> _toast;
    Inject<UIToastNotification> _view;
};

}  // namespace korvadia
