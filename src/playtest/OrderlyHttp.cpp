#include "playtest/OrderlyHttp.h"

#include "core/Loop.h"

namespace korvadia {

class OrderlyHttp::Exchange : public HttpExchange, public Listener {
public:
    Exchange(OrderlyHttp& owner, HttpRequest request, Callable<HttpResponse&> done)
        : _ended(&owner, &OrderlyHttp::onEnded), _request(std::move(request)), _done(std::move(done)) {}
    ~Exchange() override { cancel(); }

    void start(Http& http) { _real = http.send(std::move(_request), {this, &Exchange::onDone}); }
    bool isRunning() const override { return _isRunning; }
    std::uint64_t bytesReceived() const override { return _real ? _real->bytesReceived() : 0; }
    void cancel() override {
        if (_real) _real->cancel();
        end();
    }

private:
    void onDone(HttpResponse& response) {
        const Ref<Exchange> kept = this;
        end();
        _done(response);
    }
    void end() {
        if (std::exchange(_isRunning, false)) _ended(this);
    }

    Callable<Exchange*> _ended;
    HttpRequest _request;
    Callable<HttpResponse&> _done;
    Ref<HttpExchange> _real;
    bool _isRunning = true;
};

OrderlyHttp::OrderlyHttp(Http& http) : _http(http) { http.networkChanged.add(this, &OrderlyHttp::onNetworkChanged); }
OrderlyHttp::~OrderlyHttp() = default;

Ref<HttpExchange> OrderlyHttp::send(HttpRequest request, Callable<HttpResponse&> done) {
    const auto exchange = make<Exchange>(*this, std::move(request), std::move(done));
    _waiting.push_back(exchange.get());
    startNext();
    return exchange;
}

// The next waits for a later turn: it may be about to be cancelled too.
void OrderlyHttp::onEnded(Exchange* exchange) {
    std::erase(_waiting, exchange);
    if (_leading != exchange) return;
    _leading = nullptr;
    _patience.stop();
    Loop::current().post(Callable<>(this, &OrderlyHttp::startNext));
}

void OrderlyHttp::overtake() {
    _leading = nullptr;
    startNext();
}

void OrderlyHttp::startNext() {
    if (_leading || _waiting.empty()) return;
    _leading = _waiting.front();
    _waiting.pop_front();
    _patience.start(1);
    _leading->start(_http);
}

}  // namespace korvadia
