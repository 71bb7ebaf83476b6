#pragma once

#include <exception>
#include <string_view>

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

class AError;
class ErrorManager;
class ErrorSignal;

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

// Tells the player of an error that only a new start of the app can mend.
class ShowErrorDialogCommand : public Command {
public:
    void execute(const std::exception& error);

private:
    Inject<ErrorSignal> _errorSignal;
};

}  // namespace korvadia
