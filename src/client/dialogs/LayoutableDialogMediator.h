/*
 * Declares the mediator that closes a dialog; subclasses can use the view and close, but not the
 * manager itself.
 */
#pragma once

#include "core/Inject.h"
#include "core/Mediator.h"

namespace korvadia {

class LayoutableDialog;
class ViewstateManager;

class LayoutableDialogMediator : public Mediator {
public:
    void onRegister() override;

protected:
    void close();

    Inject<LayoutableDialog> _view;

private:
    Inject<ViewstateManager> _viewManager;
};

}  // namespace korvadia
