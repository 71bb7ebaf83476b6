#pragma once

#include <memory>

#include "device/Http.h"
#include "device/Sleeper.h"

namespace korvadia {

class NetworkWatch;

struct HttpSettings {
    std::string trustedCertificate;  // PEM; if set, only this certificate is trusted, not the system's authorities
    int localPort = 0;  // the port of this machine's servers, for addresses that name none; 0: the usual one
};

// Exchanges with servers by libcurl, on the loop's own thread. Hosts below "localhost" are on this machine.
class CurlHttp : public Http, Awaited, public Listener {
public:
    CurlHttp(Loop& loop, Sleeper& sleeper, HttpSettings settings = {});
    ~CurlHttp() override;

    Ref<HttpExchange> send(HttpRequest request, Callable<HttpResponse&> done) override;
    void post(HttpRequest request) override;
    Ref<HttpDownload> download(const std::string& url, const File& file, Callable<std::uint64_t> written,
                               Callable<const HttpDownload&> ended) override;

private:
    class Transfer;
    class Exchange;
    class Download;
    bool take() override;
    void onNetworkChanged();

    Loop& _loop;
    Sleeper& _sleeper;
    HttpSettings _settings;
    // Of each kind, a host gets six. Until the network changes, those that aren't urgent are libcurl's own, as some
    // versions don't count the connections of a share.
    std::shared_ptr<void> _connections, _urgent;
    std::vector<Transfer*> _running;
    std::vector<Ref<HttpExchange>> _unread;
    std::unique_ptr<NetworkWatch> _network;
};

}  // namespace korvadia
