/*
 * Sends a HEAD request to the master server and records whether a response came. Each check ends
 * in `tell`, which stores the outcome, announces a reachable server and releases whoever waits for
 * `initialize`, even if the server can't be reached.
 */
#include "server/api/NetworkConnectivityModel.h"
#include "server/Session.h"

namespace korvadia {

void NetworkConnectivityModel::initialize(Callable<> onInitialized, bool isDeactivated) {
    _onInitialized = std::move(onInitialized);
    _isDeactivated = isDeactivated;
    _monitoredAddress = _session->get_masterUrl();
    check();
}

void NetworkConnectivityModel::activate() {
    _isDeactivated = false;
    check();
}

void NetworkConnectivityModel::deactivate() {
    _isDeactivated = true;
    check();
}

void NetworkConnectivityModel::check() {
    if (_isDeactivated) return tell(true);
    HttpRequest request{_monitoredAddress, "HEAD"};
    request.timeout = 10'000;
    _running = Http::current().send(std::move(request), {this, &NetworkConnectivityModel::onChecked});
}

// Even a 404 or 500 proves that the server is reachable; 0 means that no status came.
void NetworkConnectivityModel::onChecked(const HttpResponse& response) { tell(response.status != 0); }

void NetworkConnectivityModel::tell(bool isConnected) {
    _running = nullptr;
    _connectedToTheInternet = isConnected;
    if (_connectedToTheInternet) _connected->dispatch();
    Http::current().networkChanged.add(this, &NetworkConnectivityModel::check);
    // Emptied before it runs, so later checks don't report the initialization again.
    std::exchange(_onInitialized, {})();
}

}  // namespace korvadia
