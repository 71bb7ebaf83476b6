#pragma once

#include <map>

#include "core/Inject.h"
#include "core/Ref.h"
#include "core/Signal.h"
#include "device/Http.h"
#include "server/api/ApiCall.h"

namespace korvadia {

class AppActivityLogSignal;
class ProfilingService;

// Sends calls to the servers, as JSON in a form, and reads their answers, which are JSON.
class JsonHttpService : public Listener {
public:
    static constexpr std::string_view API_VERSION_HEADER_NAME = "X-API-VERSION";

    void enqueue(const Ref<ApiCall>& call);
    bool isBusy() const { return !_running.empty(); }

    void reset() { onLogout(); }
    void onLogout() { _running.clear(); }  // drops the calls under way; their callers hear nothing

private:
    void refuse(Ref<ApiCall> call);
    void profile(const ApiCall& call, std::string_view event);
    void onLoadingEnded(const HttpResponse& response, Ref<ApiCall> call);
    void readAnswer(const HttpResponse& response, ApiCall& call);
    JsonValue safeJsonParse(const std::string& text, std::string& fault);

    Inject<AppActivityLogSignal> _activityLog;
    Inject<ApiCallRespondedSignal> _callResponded;
    Inject<ProfilingService> _profiling;
    std::map<unsigned, Ref<HttpExchange>> _running;  // by the call's id
};

}  // namespace korvadia
