#pragma once

#include "core/Callable.h"
#include "core/Inject.h"
#include "core/Ref.h"
#include "device/Http.h"
#include "server/sync/IDeactivatable.h"

namespace korvadia {

struct Session;

// The master server can be reached.
class ConnectedToInternetSignal : public Signal<> {};

// Knows whether the market's master server can be reached. It checks again whenever the device changes its network.
class NetworkConnectivityModel : public Listener, public IDeactivatable {
public:
    // If the model is deactivated, the server counts as reachable and isn't asked.
    void initialize(Callable<> onInitialized, bool isDeactivated = false);
    bool get_connectedToTheInternet() const { return _connectedToTheInternet; }

    void activate() override;
    void deactivate() override;

private:
    void check();
    void onChecked(const HttpResponse& response);
    void tell(bool isConnected);

    Inject<ConnectedToInternetSignal> _connected;
    Inject<Session> _session;

    std::string _monitoredAddress;
    Ref<HttpExchange> _running;
    Callable<> _onInitialized;
    bool _connectedToTheInternet = false;
    bool _isDeactivated = false;
};

}  // namespace korvadia
