#pragma once

#include "core/Inject.h"
#include "core/Mediator.h"

namespace korvadia {

class HideDialogSignal;
class LayoutableDialog;

class LayoutableDialogMediator : public Mediator {
public:
    void onRegister() override;

protected:
    void close();

    Inject<LayoutableDialog> _view;

private:
    Inject<HideDialogSignal> _hideDialog;
};

}  // namespace korvadia
