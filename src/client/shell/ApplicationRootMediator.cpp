/*
 * Links the root view with the events of the window, the loop and the session. Window changes
 * become the app's activity signal, uncaught errors are logged and shown, and the state of orders
 * decides whether the root takes touches. A flag, set by the login and cleared by the logout from
 * a world, selects the kind of error that is shown.
 */
#include "shell/ApplicationRootMediator.h"

#include "core/Loop.h"
#include "device/Window.h"
#include "foundation/AnimationManager.h"
#include "foundation/ResetManager.h"
#include "messages/Announcements.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"
#include "models/account/WorldLoginSequencer.h"
#include "server/api/APIService.h"
#include "server/errors/Errors.h"
#include "shell/AppActivity.h"
#include "shell/ApplicationRoot.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {

namespace {

// An exception_ptr can only be read by throwing it again. It must not be null.
std::string messageOf(const std::exception_ptr& event) {
    try {
        std::rethrow_exception(event);
    } catch (const std::exception& error) {
        return error.what();
    } catch (...) {
        return "An unknown error";
    }
}

}  // namespace

void ApplicationRootMediator::injected(ResetManager& resets) {
    resets.registerForWorldLogoutReset(this, &ApplicationRootMediator::onWorldLogout);
}

void ApplicationRootMediator::onRegister() {
    Loop::current().uncaughtError.add(this, &ApplicationRootMediator::onUncaughtError);
    get_view().on(LOG_ERROR_EVENT, this, &ApplicationRootMediator::onLogErrorEvent);
    _guidanceRegistry->set_rootView(get_view());
    AnimationManager::set_engineInitialized();
    // The first state is dispatched too, so listeners needn't wait for a change. This call also
    // chooses which window event is listened to first.
    if (AnimationManager::get_isAppActive())
        onActivate();
    else
        onDeactivate();
    _loginComplete->add(this, &ApplicationRootMediator::onLoginComplete);
    _api->ordersChanged.add(this, &ApplicationRootMediator::onOrdersChanged);
    // The cast relies on this mediator serving no view but the ApplicationRoot.
    _unasked->add(this, [this] { static_cast<ApplicationRoot&>(get_view()).ignoreFirstSecond(); });
}

void ApplicationRootMediator::onOrdersChanged() {
    static_cast<ApplicationRoot&>(get_view()).set_isWaiting(_api->get_isOrderUnderWay());
}

void ApplicationRootMediator::onActivate() {
    // Each handler takes itself off and adds its counterpart, so only one of the two events is
    // listened to. A repeated activation is thus not dispatched again. On the first call from
    // onRegister() there is nothing to remove yet.
    Window::current().activated.remove(this, &ApplicationRootMediator::onActivate);
    Window::current().deactivated.add(this, &ApplicationRootMediator::onDeactivate);
    _appActivity->dispatch(true);
}

void ApplicationRootMediator::onDeactivate() {
    Window::current().deactivated.remove(this, &ApplicationRootMediator::onDeactivate);
    Window::current().activated.add(this, &ApplicationRootMediator::onActivate);
    _appActivity->dispatch(false);
}

void ApplicationRootMediator::onUncaughtError(std::exception_ptr event) {
    // Logged before the notice is dispatched, so the report doesn't depend on how the notice
    // fares.
    _logErrorSignals->logUncaughtErrorEvent(event);
    if (_isLoggedIn)
        _errorSignal->dispatch(make<CaughtErrorWhileLoggedIn>(messageOf(event)));
    else
        _errorSignal->dispatch(make<CaughtErrorWhileLoggedOut>(messageOf(event)));
}

// Errors that a view reports are only logged. The player gets no notice of them from here.
void ApplicationRootMediator::onLogErrorEvent(const std::exception& error, const JsonValue& extra) {
    _logErrorSignals->logError(error, extra);
}

}  // namespace korvadia
