#pragma once

#include <gmock/gmock.h>

#include "client/server/PlayedServers.h"
#include "foundation/ResetManager.h"
#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "models/account/WorldLoginModel.h"
#include "models/world/StaticGameData.h"
#include "server/Session.h"
#include "server/api/ApiCall.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/UpdatableModelHolder.h"
#include "server/time/HeartbeatModel.h"
#include "shell/Features.h"

namespace korvadia {

// The whole client without its screens. The test gives the world's data, and answers the calls.
class ToldWorld : public testing::Test {
protected:
    static constexpr int NOW = 1'700'000'000;  // in seconds

    struct Ear : Listener {
        void hearCall(ApiCall& call) {
            const auto& request = call.apiRequest;
            // The request's id is taken out of a copy, so that tests can compare the calls without
            // it.
            const auto parameters = request.getApiParamsAsObject().copy().remove("nlreq_id");
            // Gives the class and function, such as "ApiTown.setTownName", followed by a blank and
            // the JSON of the parameters if there are any.
            calls.push_back(request.get_apiClassName() + "." + request.get_apiFunctionName() +
                            (parameters.view().size() ? " " + parameters.view().write() : ""));
        }
        void hearDialog(const Ref<DialogData>& asked) { dialog = asked; }
        void hear() { ++times; }
        std::vector<std::string> calls;
        Ref<DialogData> dialog;
        int times = 0;
    };

    ToldWorld() {
        // The loop counts milliseconds, while the server time below is set in seconds; both have
        // to name the same moment.
        loop.drive(NOW * 1000LL);
        Config::webDomain = "example";
        LocaleHelper::set_lastLocaleMarket("de");
        wireFeatures(context);
        get<StaticGameData>().reset();  // removes the data of an earlier test in this process
        get<Session>().worldUrl = "https://de1.example";
        get<ApiCallRequestedSignal>().add(&ear, &Ear::hearCall);
        get<ShowDialogSignal>().add(&ear, &Ear::hearDialog);
        get<HeartbeatModel>().setServerTimeFromUnixTimestamp(NOW);
    }
    // Resets the models while the context and the members they use still exist.
    ~ToldWorld() override { leave(); }

    template <class T>
    T& get() {
        return context.injector.get<T>();
    }
    void enter(const std::string& initialData, int townId = 0) {
        get<WorldLoginModel>().enter("https://de1.example", "s3cret", townId);
        get<InitialDataReceivers>().initialize(JsonValue::parse(initialData));
        while (!http.open.empty()) answer("{}");
        ear.calls.clear();
    }
    void leave() { get<ResetManager>().executeWorldLogoutReset(); }
    void change(const char* subject, const std::string& record) {
        get<UpdatableModelHolder>().update(subject, JsonValue::parse(record));
    }
    void remove(const char* subject, int id) {
        get<UpdatableModelHolder>().deleteModel(subject, JsonValue::object().set("deleted_id", id));
    }
    // Answers the oldest call that waits.
    void answer(const std::string& result) { http.answer({200, R"({"status":"ok","result":)" + result + "}", ""}); }
    // A refusal also has the HTTP status 200; only the body tells it from a success. `why` goes
    // into the JSON as it is, so quotation marks in it must already be escaped.
    void refuse(const std::string& why) {
        http.answer({200, R"({"status":"error","error_message":")" + why + "\"}", ""});
    }
    // Empties the list, so each call is reported once.
    std::vector<std::string> takeCalls() { return std::exchange(ear.calls, {}); }

    // `more` holds further JSON members without braces: 5 and "\"wood\":9" give {"id":5,"wood":9}.
    static std::string town(int id, const std::string& more = "") {
        return "{\"id\":" + std::to_string(id) + (more.empty() ? "" : "," + more) + "}";
    }
    // The initial data of a player with these towns.
    static std::string towns(const std::vector<std::string>& records) {
        // Keys each record by its own id, with a comma before all but the first: towns({town(1),
        // town(2)}) gives {"towns":{"1":{"id":1},"2":{"id":2}}}.
        std::string all;
        for (const auto& record : records)
            all += (all.empty() ? "\"" : ",\"") + JsonValue::parse(record)["id"].text() + "\":" + record;
        return R"({"towns":{)" + all + "}}";
    }

    Loop loop;
    MemoryStore store;
    PlayerFiles files;
    PlayedHttp http;
    Context context;
    Ear ear;
};

}  // namespace korvadia
