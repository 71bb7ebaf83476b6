/*
 * Declares the steps between `APIService` and the HTTP service: one command sends a call, another
 * handles its answer, and three smaller ones pass on an answer's data or fetch news. They hold
 * nothing but injected objects, so what must outlast a step is kept in the call, the session or
 * the services. The same call can pass through the first two more than once, after a redirect or a
 * wait.
 */
#pragma once

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

// Declarations are enough for the `Inject` members; the definitions are included where the
// commands are implemented.
class ApiCall;
class ApiCallRequestedSignal;
class ApiResponse;
class APIService;
class AppActivityLogSignal;
class BackgroundCalls;
class CheckResponseForUpdateDataSignal;
class ErrorSignal;
class FailedOrders;
class GameWorldModel;
class HeartbeatModel;
class JsonHttpService;
class LogErrorSignals;
class NotificationPollingService;
class RemoteNotificationModel;
class ServerMaintenanceManager;
class ToastNotificationSignal;
class UpdateService;
struct Session;

// Addresses a call and sends it.
class OnApiCallRequestedCommand : public Command {
public:
    // May return without sending, if the call is put off. It has to cope with a call that it has
    // already addressed.
    void execute(ApiCall& call);

private:
    Inject<AppActivityLogSignal> _activityLog;
    Inject<BackgroundCalls> _background;
    Inject<FailedOrders> _failedOrders;
    Inject<HeartbeatModel> _heartbeat;
    Inject<JsonHttpService> _http;
    Inject<Session> _session;
    Inject<RemoteNotificationModel> _notifications;
};

// Checks an answer, brings the models up to date with it and then tells the caller. The first check that fails counts.
class OnApiCallRespondedCommand : public Command {
public:
    void execute(ApiCall& call);

private:
    void logAnswer(const ApiCall& call);
    bool redirect(ApiCall& call);  // true: the call was sent again
    void check(ApiCall& call);
    // Expects a call that is still fulfilled, and fails it unless the status is the one for
    // success.
    void checkStatus(ApiCall& call);
    // Only for fulfilled calls, and before the caller is told.
    void applyNotifications(const ApiCall& call);
    void showSuccess(const ApiCall& call);

    Inject<APIService> _apiService;
    // Sends a redirected call through the whole request step again.
    Inject<ApiCallRequestedSignal> _callRequested;
    Inject<AppActivityLogSignal> _activityLog;
    Inject<BackgroundCalls> _background;
    Inject<CheckResponseForUpdateDataSignal> _updateData;
    // For errors that end the session when the call itself has nobody to tell.
    Inject<ErrorSignal> _errorSignal;
    Inject<GameWorldModel> _gameWorld;
    Inject<HeartbeatModel> _heartbeat;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<FailedOrders> _failedOrders;
    Inject<NotificationPollingService> _polling;
    Inject<ServerMaintenanceManager> _maintenance;
    Inject<ToastNotificationSignal> _toast;
    Inject<Session> _session;
};

// Lets an answer's data through to the models only while the session is in a world.
class CheckResponseForUpdateDataCommand : public Command {
public:
    void execute(const ApiResponse& response);

private:
    Inject<UpdateService> _updateService;
    Inject<Session> _session;
};

// Asks the server for nothing but news.
class DoDummyFetchCommand : public Command {
public:
    // Does nothing outside a world, during maintenance or without an active town.
    void execute();

private:
    Inject<ServerMaintenanceManager> _maintenance;
    Inject<RemoteNotificationModel> _notifications;
    Inject<Session> _session;
};

// Unlike `DoDummyFetchCommand`, it sets no conditions of its own.
class TriggerFetchNotificationCommand : public Command {
public:
    void execute();

private:
    Inject<RemoteNotificationModel> _notifications;
};

}  // namespace korvadia
