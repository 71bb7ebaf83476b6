#pragma once

#include "controls/LayoutGroup.h"
#include "core/Mediator.h"

namespace korvadia {

class DebugModel;

// Lets developers send an error report, to test the reporting.
class SentryDebugUi : public LayoutGroup {
public:
    static constexpr EventId<> SENTRY_TEST_BUTTON_TRIGGERED{"SENTRY_TEST_BUTTON_TRIGGERED"};
    SentryDebugUi();

protected:
    void initialize() override;
};

class SentryDebugUiMediator : public Mediator {
public:
    void onRegister() override;

private:
    Inject<DebugModel> _debug;
    Inject<SentryDebugUi> _view;
};

}  // namespace korvadia
