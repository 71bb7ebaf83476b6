/*
 * Sends single calls and page requests to the practice servers through the client's own HTTP code
 * and waits for each answer. Both send() and fetch() start an exchange and then turn the event
 * loop until a callback has stored the answer, so they work one request at a time. Whoever uses it
 * must keep the servers alive, since it holds only a reference to them.
 */
#pragma once

#include <optional>

#include "core/Injector.h"
#include "device/CurlHttp.h"
#include "foundation/ResetManager.h"
#include "messages/LogErrorSignals.h"
#include "practice/Practice.h"
#include "server/api/ApiCall.h"
#include "server/api/JsonHttpService.h"
#include "server/api/ProfilingService.h"

namespace korvadia::practice {

// Calls the servers with the client's own code, but without its models.
class Client : public Listener {
public:
    explicit Client(const Servers& servers) : _servers(servers) {
        _injector.mapSingleton<AppActivityLogSignal>();
        _injector.mapSingleton<ApiCallRespondedSignal>();
        _injector.mapSingleton<ResetManager>();
        _injector.mapSingleton<ProfilingService>();
        _injector.mapSingleton<JsonHttpService>();
        _injector.get<ApiCallRespondedSignal>().add(this, &Client::onAnswer);
    }

    // Makes a call in its agreed form with these parameters, and returns the result.
    template <class V>
    JsonValue send(const Call<V>& call, const std::string& host, const std::string& session, const JsonValue& params) {
        const std::string name = call.name;
        const std::size_t dot = name.find('.');
        ApiRequest request(name.substr(0, dot), name.substr(dot + 1));
        request.withParameters(params).withVersion(call.manner.version).withMethod(call.manner.get ? "GET" : "POST");
        if (call.manner.quiet) request.withoutNotifications();
        request.requestUrl = "https://" + host + "." + _servers.address() + "/api";
        // The session's parameter depends on the host's last character: de0 gets ssid, de1 gets
        // gsid.
        request.queryParams = {{host.ends_with('0') ? "ssid" : "gsid", session}, {"town_id", std::to_string(town)}};

        // Without this the answer of the previous call would end the wait at once.
        _answer = nullptr;
        _injector.get<JsonHttpService>().enqueue(make<ApiCall>(request));
        while (!_answer) _loop.turn();
        // A failed call is noted in the test, and its result is still returned.
        EXPECT_EQ(_answer->responseData.status, "ok") << name << ": " << _answer->responseData.errorMessage;
        message = _answer->responseData.message;
        return JsonValue(_answer->responseData.get_result());
    }

    // Loads a page of a host. With a body it sends that.
    std::string fetch(const std::string& host, const std::string& path, const std::string& body = "") {
        HttpRequest request{"https://" + host + "." + _servers.address() + path, body.empty() ? "GET" : "POST"};
        request.body = body;
        // Reset to no value, so that an empty page also ends the wait.
        _page.reset();
        const auto exchange = _http.send(request, {this, &Client::onPage});
        while (!_page) _loop.turn();
        return *_page;
    }

    int town = 0;
    std::string message;  // the message beside the last result

private:
    void onAnswer(ApiCall& call) { _answer = &call; }
    void onPage(const HttpResponse& response) { _page = response.body; }

    const Servers& _servers;
    // The sleeper and the HTTP client are built from the loop, so it must be declared before them.
    Loop _loop;
    Sleeper _sleeper{_loop};
    CurlHttp _http{_loop, _sleeper, {_servers.certificate()}};
    Injector _injector;
    Ref<ApiCall> _answer;
    std::optional<std::string> _page;
};

}  // namespace korvadia::practice
