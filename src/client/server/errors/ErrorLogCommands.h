/*
 * Declares the commands through which the app reports errors and messages, notes its activities
 * and sends delayed reports. They keep no data themselves: the injected models do the grouping,
 * storing and sending.
 */
#pragma once

#include <exception>
#include <string>

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

class AppActivityLogModel;
class ErrorLogModel;
class JsonValue;
class NetworkConnectivityModel;

class LogErrorCommand : public Command {
public:
    // `extra` is copied into the report, so the caller's value stays as it is when the activity
    // log is added.
    void execute(const std::exception& error, const JsonValue& extra);

private:
    Inject<ErrorLogModel> _errorLog;
};

class LogMessageCommand : public Command {
public:
    void execute(const std::string& message);

private:
    Inject<ErrorLogModel> _errorLog;
};

class LogUncaughtErrorEventCommand : public Command {
public:
    // The event may be null, which the model ignores.
    void execute(std::exception_ptr event);

private:
    Inject<ErrorLogModel> _errorLog;
};

class AppActivityLogCommand : public Command {
public:
    void execute(const std::string& line);

private:
    Inject<AppActivityLogModel> _activities;
};

// Sends the reports that had to wait for a connection.
class HandleCachedErrorsCommand : public Command {
public:
    void execute();

private:
    Inject<ErrorLogModel> _errorLog;
    Inject<NetworkConnectivityModel> _connectivity;
};

}  // namespace korvadia
