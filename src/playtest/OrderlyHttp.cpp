/*
 * Queues HTTP requests and lets one lead at a time. send() appends an exchange, and startNext()
 * hands the foremost to the real Http; its end, or the patience timer, makes room for the next.
 * The queue holds bare pointers, so an exchange reports to onEnded() when it ends, is cancelled or
 * is destroyed.
 */
#include "playtest/OrderlyHttp.h"

#include "core/Loop.h"

namespace korvadia {

class OrderlyHttp::Exchange : public HttpExchange, public Listener {
public:
    Exchange(OrderlyHttp& owner, HttpRequest request, Callable<HttpResponse&> done, double lag)
        : _ended(&owner, &OrderlyHttp::onEnded), _request(std::move(request)), _done(std::move(done)), _lag(lag) {}
    ~Exchange() override { cancel(); }

    void start(Http& http) { _real = http.send(std::move(_request), {this, &Exchange::onDone}); }
    bool isRunning() const override { return _isRunning; }
    std::uint64_t bytesReceived() const override { return _real ? _real->bytesReceived() : 0; }
    void cancel() override {
        if (_real) _real->cancel();
        _journey.stop();
        _isRunning = false;
        _ended(this);
    }

private:
    void onDone(HttpResponse& response) {
        // The callbacks below may drop the last outside reference.
        const Ref<Exchange> kept = this;
        _response = std::move(response);
        // Comes before the lag, so that the next exchange can start and overtake this answer.
        _ended(this);
        if (_lag > 0)
            _journey.start(_lag);
        else
            arrive();
    }
    void arrive() {
        const Ref<Exchange> kept = this;
        _isRunning = false;
        _done(_response);
    }

    Callable<Exchange*> _ended;
    HttpRequest _request;
    Callable<HttpResponse&> _done;
    const double _lag;
    Ref<HttpExchange> _real;
    HttpResponse _response;
    Timer _journey{this, &Exchange::arrive};
    bool _isRunning = true;
};

OrderlyHttp::OrderlyHttp(Http& http, double lag) : _http(http), _lag(lag) {
    http.networkChanged.add(this, &OrderlyHttp::onNetworkChanged);
}
OrderlyHttp::~OrderlyHttp() = default;

Ref<HttpExchange> OrderlyHttp::send(HttpRequest request, Callable<HttpResponse&> done) {
    // With a lag of 10 the answers are late by 10, 20, 30 and then 10 again.
    const auto exchange = make<Exchange>(*this, std::move(request), std::move(done), _lag * (1 + _sent++ % 3));
    _waiting.push_back(exchange.get());
    startNext();
    return exchange;
}

// Starts the next exchange in a later turn, as the client may be about to cancel that one, too.
void OrderlyHttp::onEnded(Exchange* exchange) {
    std::erase(_waiting, exchange);
    if (_leading != exchange) return;
    _leading = nullptr;
    _patience.stop();
    Loop::current().post(Callable<>(this, &OrderlyHttp::startNext));
}

// The slow exchange keeps running. When it ends, onEnded() no longer finds it leading and leaves
// the queue alone.
void OrderlyHttp::overtake() {
    _leading = nullptr;
    startNext();
}

void OrderlyHttp::startNext() {
    if (_leading || _waiting.empty()) return;
    // Leader and timer are set before start(), as an answer that came at once would have to clear
    // both.
    _leading = _waiting.front();
    _waiting.pop_front();
    _patience.start(1);
    _leading->start(_http);
}

}  // namespace korvadia
