#pragma once

#include <deque>
#include <string>

#include "core/JsonValue.h"
#include "core/Ref.h"
#include "core/Timer.h"
#include "device/Http.h"
#include "foundation/Config.h"

namespace korvadia {

// What a report carries besides its message: three objects of texts, each of which may be missing.
struct RavenAdditionalParameters {
    // where both have a value, the one of `other` counts
    RavenAdditionalParameters merge(const RavenAdditionalParameters& other) const;

    JsonValue user;
    JsonValue tags;
    JsonValue extra;
};

// What is to be reported: a text, or an error with the name of its class.
struct RavenReport {
    std::string errorType;  // empty if the report is a text
    std::string message;
    std::string stack;  // a line for each call, the innermost first; may be empty
    RavenAdditionalParameters parameters;
};

// Sends reports to a service that speaks the Sentry protocol. Equal reports that are waiting go out as one, and only
// MOST_A_MINUTE go out in a minute. While the service can't be reached, up to MOST_WAITING reports wait for it.
class RavenClient : public Listener {
public:
    static constexpr int MOST_A_MINUTE = 20;
    static constexpr std::size_t MOST_WAITING = 100;

    RavenClient();

    // The service's address, "https://KEY@HOST/PROJECT". Throws if the address is malformed.
    void set_dsn(const std::string& dsn);
    void forgetDsn() { _service = {}; }  // reports that wait still go there
    bool get_isEnabled() const { return !_service.url.empty(); }

    void capture(const RavenReport& report);

    std::string logger{Config::RAVEN_LOGGER};
    RavenAdditionalParameters additionalParameters;  // sent with every report

private:
    struct Service {
        std::string dsn;  // without the key's secret half
        std::string key;
        std::string url;
    };
    struct Event {
        std::string likeness;  // equal for reports that go out as one
        JsonValue data;
        Service service;  // the one at the time of the report, as the next world may name another
        int count = 1;
    };
    JsonValue eventFor(const RavenReport& report) const;
    void sendNext();
    void onAnswered(const HttpResponse& response);
    void onMinutePassed();

    Service _service;
    std::deque<Event> _waiting;
    Ref<HttpExchange> _sending;  // the first of `_waiting`
    int _sentThisMinute = 0;
    Timer _minute{this, &RavenClient::onMinutePassed};
};

}  // namespace korvadia
