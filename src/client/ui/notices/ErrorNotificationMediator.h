/*
 * Declares the mediator between an error view and the signal for responses; it holds no state
 * besides the two injected objects.
 */
#pragma once

#include "core/Inject.h"
#include "core/Mediator.h"

namespace korvadia {

class ErrorNotificationRespondSignal;
class UIErrorNotification;

class ErrorNotificationMediator : public Mediator {
public:
    void onRegister() override;

private:
    void onErrorButtonClicked(std::string_view target);

    Inject<ErrorNotificationRespondSignal> _respond;
    Inject<UIErrorNotification> _view;
};

}  // namespace korvadia
