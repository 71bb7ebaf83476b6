#pragma once

#include <exception>
#include <string>

#include "core/Inject.h"
#include "core/JsonValue.h"
#include "core/Signal.h"

namespace korvadia {

class LogErrorSignal : public Signal<const std::exception&, const JsonValue&> {};
class LogMessageSignal : public Signal<const std::string&> {};
class LogUncaughtErrorEventSignal : public Signal<std::exception_ptr> {};

// Error reports for the developers. Never put a password or session into one.
class LogErrorSignals {
public:
    // `extra`: an object of texts.
    void logError(const std::exception& error, const JsonValue& extra = JsonValue::object()) {
        _logError->dispatch(error, extra);
    }
    void logMessage(const std::string& message) { _logMessage->dispatch(message); }
    void logUncaughtErrorEvent(std::exception_ptr event) { _logUncaughtErrorEvent->dispatch(event); }

private:
    Inject<LogErrorSignal> _logError;
    Inject<LogMessageSignal> _logMessage;
    Inject<LogUncaughtErrorEventSignal> _logUncaughtErrorEvent;
};

// A line about what the app has done. Every error report carries the latest lines.
class AppActivityLogSignal : public Signal<const std::string&> {};

}  // namespace korvadia
