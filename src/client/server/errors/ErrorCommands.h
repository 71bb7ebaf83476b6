#pragma once

#include <exception>
#include <string_view>

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

class AError;
class ErrorManager;
class ShowDialogSignal;

class HandleErrorCommand : public Command {
public:
    void execute(Ref<AError> error);

private:
    Inject<ErrorManager> _errors;
};

// Does what the pressed button of an error's notice promises.
class HandleErrorRespondCommand : public Command {
public:
    void execute(std::string_view target);

private:
    Inject<ErrorManager> _errors;
};

class HideErrorCommand : public Command {
public:
    void execute();

private:
    Inject<ErrorManager> _errors;
};

// Shows an error from which the app can't recover, so the dialog has no button.
class ShowErrorDialogCommand : public Command {
public:
    void execute(const std::exception& error);

private:
    Inject<ShowDialogSignal> _showDialog;
};

}  // namespace korvadia
