/*
 * Declares the mediator for dialogs with buttons, which has one handler each for confirm, cancel
 * and a free action, and two injected signals for answer and sound.
 */
#pragma once

#include "core/Callable.h"
#include "ui/dialogs/LayoutableDialogMediator.h"

namespace korvadia {

class DialogRespondSignal;
class SoundSignal;
struct DialogData;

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

}  // namespace korvadia
