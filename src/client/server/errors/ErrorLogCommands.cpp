/*
 * Hands errors, messages and activity lines to the models that report or keep them.
 */
#include "server/errors/ErrorLogCommands.h"

#include "core/Text.h"
#include "server/api/NetworkConnectivityModel.h"
#include "server/errors/AppActivityLogModel.h"
#include "server/errors/ErrorLogModel.h"

namespace korvadia {

void LogErrorCommand::execute(const std::exception& error, const JsonValue& extra) {
    _errorLog->logError(error, extra);
}
void LogMessageCommand::execute(const std::string& message) { _errorLog->logMessage(message); }
void LogUncaughtErrorEventCommand::execute(std::exception_ptr event) { _errorLog->logUncaughtErrorEvent(event); }
// Queries are cut before the line is stored, as stored lines are attached to later reports.
void AppActivityLogCommand::execute(const std::string& line) { _activities->addActivityToBuffer(withoutQueries(line)); }

void HandleCachedErrorsCommand::execute() {
    // Without a connection the cached records stay in the model until this runs again.
    if (_connectivity->get_connectedToTheInternet()) _errorLog->sendCachedErrorsToBackend();
}

}  // namespace korvadia
