/*
 * Declares the base mediator for dialogs: an override of onRegister() calls this one as well, and
 * subclasses reach the dialog through _view and hide it through close().
 */
#pragma once

#include "core/Inject.h"
#include "core/Mediator.h"

namespace korvadia {

class HeartbeatSignal;
class HideDialogSignal;
class LayoutableDialog;

class LayoutableDialogMediator : public Mediator {
public:
    void onRegister() override;

protected:
    void close();

    Inject<LayoutableDialog> _view;

private:
    Inject<HeartbeatSignal> _heartbeat;
    Inject<HideDialogSignal> _hideDialog;
};

}  // namespace korvadia
