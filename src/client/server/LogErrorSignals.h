#pragma once

#include <exception>
#include <string>

#include "core/JsonValue.h"
#include "core/Signal.h"

namespace korvadia {

// Reports for the developers, from anywhere. Players, passwords and sessions have no place in them.
class LogErrorSignals {
public:
    void logError(const std::exception& error, const JsonValue& extra = JsonValue::object()) {
        logErrorSignal.dispatch(error, extra);
    }
    void logMessage(const std::string& message) { logMessageSignal.dispatch(message); }
    void logUncaughtErrorEvent(std::exception_ptr event) { logUncaughtErrorEventSignal.dispatch(event); }

    Signal<const std::exception&, const JsonValue&> logErrorSignal;
    Signal<const std::string&> logMessageSignal;
    Signal<std::exception_ptr> logUncaughtErrorEventSignal;
};

// A line about what the app did. The latest ones travel with every report.
class AppActivityLogSignal : public Signal<const std::string&> {};

}  // namespace korvadia
