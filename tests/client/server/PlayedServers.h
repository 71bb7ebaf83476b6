/*
 * Runs the client's server code against answers that a test writes by hand. A request that the
 * client sends waits in PlayedHttp until the test answers it, oldest first. What comes of it, as a
 * result, an error or one of the connected signals, is written as a line into the ear, so a test
 * can check content and order at once. The fixture's constructor has wired the context and entered
 * a world with one town before the test body starts.
 */
#pragma once

#include <gmock/gmock.h>

#include <algorithm>

#include "core/Context.h"
#include "core/JsonValue.h"
#include "core/Loop.h"
#include "device/Http.h"
#include "foundation/Config.h"
#include "foundation/Wiring.h"
#include "foundation/texts/LocaleHelper.h"
#include "messages/ActivateMainMenuSignal.h"
#include "messages/ErrorSignals.h"
#include "messages/LogoutSignals.h"
#include "messages/NavigationObject.h"
#include "messages/ShowDialogSignal.h"
#include "messages/SoundSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "models/account/CredentialManagers.h"
#include "models/account/MarketModel.h"
#include "models/account/MasterLoginModel.h"
#include "models/account/WorldLoginModel.h"
#include "models/player/PlayerModel.h"
#include "models/town/ShowConquestDetailsSignal.h"
#include "models/town/TownCommands.h"
#include "models/town/TownModel.h"
#include "models/world/HandleSystemMessageCommand.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"
#include "server/sync/NotificationVO.h"
#include "support/MemoryStore.h"
#include "support/PlayerFiles.h"
#include "ui/dialogs/ExternalLinks.h"

namespace korvadia {

void wireMessages(Wiring& wiring);
void wireServer(Wiring& wiring);

// Passes the client's requests to the test, which answers them in place of the servers.
class PlayedHttp : public Http {
public:
    // The owner is whoever holds the Ref that send() returned. The list in PlayedHttp has only a
    // bare pointer, which the exchange takes out itself.
    struct Exchange : HttpExchange {
        Exchange(PlayedHttp& http, HttpRequest request, Callable<HttpResponse&> done)
            : http(http), request(std::move(request)), done(std::move(done)) {}
        // Without this, an exchange that the client has let go of would stay in the list, and the
        // next answer would reach a dead object.
        ~Exchange() override { std::erase(http.open, this); }
        // Stays true after an answer or a cancel too, so it doesn't tell whether a request is
        // still open.
        bool isRunning() const override { return true; }
        std::uint64_t bytesReceived() const override { return 0; }
        // Leaves the list without calling done, so the next request becomes the oldest. The
        // destructor later finds nothing to erase, which does no harm.
        void cancel() override { std::erase(http.open, this); }

        PlayedHttp& http;
        HttpRequest request;
        Callable<HttpResponse&> done;
    };

    // The list gets no share in the ownership: if the caller drops the returned Ref, the request
    // is gone from the list at once.
    Ref<HttpExchange> send(HttpRequest request, Callable<HttpResponse&> done) override {
        auto exchange = make<Exchange>(*this, std::move(request), std::move(done));
        open.push_back(exchange.get());
        return exchange;
    }
    // Posted requests are dropped and don't appear in the list, so a test can't answer them.
    void post(HttpRequest) override {}
    Ref<HttpDownload> download(const std::string&, const File&, Callable<std::uint64_t>,
                               Callable<const HttpDownload&>) override {
        return {};
    }

    // The oldest request without an answer.
    const HttpRequest& request() const { return open.at(0)->request; }
    // With no open request, at(0) throws std::out_of_range, which fails the test.
    void answer(HttpResponse response) {
        // Holds the exchange through the callback, in which the client may drop its own Ref. It
        // leaves the list before done runs, so a request sent from inside done is already counted
        // as the next one.
        const Ref<Exchange> exchange(open.at(0));
        open.erase(open.begin());
        exchange->done(response);
    }

    std::vector<Exchange*> open;
};

// The part of the client that talks to the servers. The test plays the servers.
class PlayedServers : public testing::Test {
protected:
    // In milliseconds. The "t" that notify() sends, 1700000000, is the same moment in seconds.
    static constexpr std::int64_t start = 1'700'000'000'000;

    struct Ear : Listener {
        void hearResult(Json result) { told.push_back("result " + result.write()); }
        void hearError(AError& error) { told.push_back(error.toString()); }
        // The constructor doesn't connect this one. A test that cares about shown errors adds it
        // to ErrorSignal, and the prefix tells them from errors that went to the caller.
        void hearShown(Ref<AError> error) { told.push_back("shown " + error->toString()); }
        void hearToast(const std::string& text, bool isError) {
            told.push_back((isError ? "error toast " : "toast ") + text);
        }
        void hearReLogin() { told.push_back("log in again"); }
        // Sounds whose names share the first six characters give the same line.
        void hearSound(const SoundVO& sound) { told.push_back("sound " + sound.name.substr(0, 6)); }
        std::vector<std::string> told;
    };

    // The wiring has to come before the first get(), which takes its objects from the context's
    // injector. The ear is connected last, so signals sent during the setup leave no lines in it.
    PlayedServers() {
        loop.drive(start);
        context.wire({wireMessages, wireServer, wireWorld});
        Config::webDomain = "example";
        LocaleHelper::set_lastLocaleMarket("de");
        get<WorldLoginModel>().enter("https://de1.example", "s3cret", 7);
        get<TownModel>().initialize(JsonValue::parse(R"({"towns":{"7":{"id":7}}})"));
        get<ToastNotificationSignal>().add(&ear, &Ear::hearToast);
        get<ReLoginSignal>().add(&ear, &Ear::hearReLogin);
        get<SoundSignal>().add(&ear, &Ear::hearSound);
    }
    static void wireWorld(Wiring& wiring) {
        wiring.signal<ActiveTownChangedSignal>();
        wiring.signal<ChangeActiveTownSignal>();
        wiring.signal<NavigationSignal>();
        wiring.signal<OpenExternalLinkFromDravenholtSignal>();
        wiring.signal<ReLoginSignal>();
        wiring.signal<ShowConquestDetailsSignal>();
        wiring.signal<ShowDialogSignal>();
        wiring.signal<TownActivitiesSignal>();
        wiring.signal<TownSignalMap>();
        wiring.signal<TownSortingChangedSignal>();
        wiring.signal<TownUpdateSignal>();
        wiring.signal<WorldLogoutSignal>();
        wiring.manager<AutoLoginCredentialManager>();
        wiring.manager<DirectPlayCredentialManager>();
        wiring.command<HandleSystemMessageSignal, HandleSystemMessageCommand>();
        wiring.command<TownLostSignal, LeaveLostTownCommand>();
        wiring.model<TownModel>();
        wiring.model<MarketModel>();
        wiring.model<MasterLoginModel>();
        wiring.model<PlayerModel>();
        wiring.model<WorldLoginModel>();
    }

    template <class T>
    T& get() {
        return context.injector.get<T>();
    }
    // Either outcome leaves a line in the ear, but only once the test has given the answer.
    void call(ApiRequest request = ApiRequest("ApiTown", "look")) {
        get<APIService>().doApiCall(request.onSuccess(&ear, &Ear::hearResult).onFailure(&ear, &Ear::hearError));
    }
    void answer(const std::string& body, int status = 200) { http.answer({status, body, ""}); }
    // Makes a call, and answers it with these notifications.
    void notify(const std::string& notifications) {
        // The body goes to the oldest open request, so no other may be open here, or that one
        // would get the notifications.
        get<APIService>().doApiCall(ApiRequest("ApiNotifications", "mobileDummyFetch"));
        answer(R"({"status":"ok","t":1700000000,"notifications":)" + notifications + "}");
    }
    // Empties the ear, so the next check sees only what came after this one.
    std::vector<std::string> takeTold() { return std::exchange(ear.told, {}); }

    // Members are destroyed in reverse order: the context goes before http, so exchanges that its
    // objects still hold can take themselves off the list of a living PlayedHttp.
    Loop loop;
    MemoryStore store;
    PlayerFiles files;
    PlayedHttp http;
    Context context;
    Ear ear;
};

}  // namespace korvadia
