#pragma once

#include <deque>

#include "core/Timer.h"
#include "device/Http.h"

namespace korvadia {

// Runs one exchange after another, so that the same steps always meet the same faults and get their answers in the same
// order. An answer that is late on purpose holds up the next exchange for a millisecond only. With a lag, each answer
// is late by one to three times the lag, so some overtake others.
class OrderlyHttp : public Http, public Listener {
public:
    explicit OrderlyHttp(Http& http, double lag = 0);  // in milliseconds
    ~OrderlyHttp() override;

    Ref<HttpExchange> send(HttpRequest request, Callable<HttpResponse&> done) override;
    void post(HttpRequest request) override { _http.post(std::move(request)); }
    Ref<HttpDownload> download(const std::string& url, const File& file, Callable<std::uint64_t> written,
                               Callable<const HttpDownload&> ended) override {
        return _http.download(url, file, std::move(written), std::move(ended));
    }

private:
    class Exchange;
    void startNext();
    void overtake();
    void onEnded(Exchange* exchange);
    void onNetworkChanged() { networkChanged.dispatch(); }

    Http& _http;
    const double _lag;
    int _sent = 0;
    std::deque<Exchange*> _waiting;
    Exchange* _leading = nullptr;
    Timer _patience{this, &OrderlyHttp::overtake};
};

}  // namespace korvadia
