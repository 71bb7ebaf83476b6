/*
 * Decides which error is on show and does what its buttons ask for. `handleError` lets an error in
 * by its priority; each button's handler closes the notice, acts on the error that was on it and
 * then lets `_failedOrders` know. `ini` has to run before any notice can appear, as without a
 * display an error only reaches the activity log.
 */
#include "server/errors/ErrorManager.h"

#include "device/WebView.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"
#include "messages/LogoutSignals.h"
#include "messages/ViewStates.h"
#include "server/GameWorldModel.h"
#include "server/api/APIService.h"
#include "server/errors/Errors.h"
#include "server/sync/FailedOrders.h"

namespace korvadia {

void ErrorManager::ini(ErrorDisplay& display, WebView& webView) {
    _display = &display;
    webView.on(WebView::ERROR, this, &ErrorManager::onWebViewError);
}

void ErrorManager::onWebViewError(const std::string& text, Event& event) {
    event.stopAtOnce();
    _logErrorSignals->logMessage("WebView error occurred: " + text);
}

void ErrorManager::handleError(Ref<AError> error) {
    _activityLog->dispatch(error->toString());
    if (!_display) return;
    // Equal priority isn't enough: of two failed requests with priority 0 the first stays, while
    // one that is part of an order has 1 and replaces it.
    if (_currentError && error->prio <= _currentError->prio) return;
    _currentError = error;
    _display->show(*error);
    logFailedApiCallRetry();
}

void ErrorManager::logFailedApiCallRetry() {
    const auto* const error = _currentError->as<APIError>();
    // A first failure has a count of 0 and isn't reported, only one that follows a retry.
    if (!error || error->get_request().retryCount == 0) return;
    const auto& request = error->get_request();
    _logErrorSignals->logError(std::runtime_error("An ApiCall retry failed"),
                               JsonValue::object()
                                   .set("Retry count", std::to_string(request.retryCount))
                                   .set("Api call", request.get_apiClassName() + "::" + request.get_apiFunctionName()));
}

// Called before a button's action runs, as the action may raise an error of its own.
Ref<AError> ErrorManager::closeErrorUi() {
    if (_display) _display->close();
    return std::exchange(_currentError, nullptr);
}

void ErrorManager::handleOkButtonRequests() {
    const auto error = closeErrorUi();
    // With no error on show there is nothing to confirm, and `_failedOrders` isn't told either.
    if (!error) return;
    act(*error);
    _failedOrders->onNoticeClosed();
}

void ErrorManager::act(AError& error) {
    // The error's type decides. If no branch fits, OK merely closes the notice.
    if (const auto* failed = error.as<APIError>()) {
        ApiRequest again = failed->get_request();
        // Raised in the copy that is sent, so that a new failure carries the count to
        // `logFailedApiCallRetry`.
        ++again.retryCount;
        _apiService->doApiCall(again);
    } else if (const auto* refused = error.as<VerificationError>()) {
        _apiService->doApiCall(refused->get_apiRequest());
    } else if (const auto* lost = error.as<SwitchTownError>()) {
        _townLost->dispatch(lost->get_townID());
    } else if (error.is<ReloginUserError>() || error.is<CaughtErrorWhileLoggedIn>()) {
        _reLogin->dispatch();
    } else if (error.is<APIResultError>() && error.get_navigateBack()) {
        _navigate->to(ViewStates::BACK);
    } else if (error.is<VersionOutdatedError>()) {
        _gameWorld->openAppStore();
    }
}

void ErrorManager::handleCancelButtonRequests() {
    const auto error = closeErrorUi();
    if (error && (error->is<LoadRemoteMapDataError>() || error->is<CaughtErrorWhileLoggedIn>() ||
                  error->is<CaughtErrorWhileLoggedOut>()))
        _worldLogout->dispatch();
    // Only a cancelled `NewsLostError` gives up. In any other case, even with no error on show,
    // the notice just counts as closed.
    error && error->is<NewsLostError>() ? _failedOrders->giveUp() : _failedOrders->onNoticeClosed();
}

void ErrorManager::handleCallbackButtonRequests() {
    // The callback runs after the notice has closed, so an error that it raises can be shown.
    if (const auto error = closeErrorUi()) error->callCallback();
    _failedOrders->onNoticeClosed();
}

}  // namespace korvadia
