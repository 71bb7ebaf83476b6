#include "client/server/PlayedServers.h"
#include "foundation/Config.h"
#include "foundation/ResetManager.h"
#include "messages/ErrorSignals.h"
#include "messages/ToastNotificationSignal.h"
#include "server/GameWorldModel.h"
#include "server/api/ProfilingService.h"
#include "server/errors/AppActivityLogModel.h"
#include "server/sync/ReadingModel.h"
#include "server/sync/RemoteNotificationModel.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

class ApiCallTest : public PlayedServers {};

TEST_F(ApiCallTest, SendsWhatTheServersExpect) {
    notify(R"([{"id":41,"type":"other"}])");
    call(ApiRequest("ApiTown", "rename").with("name", "Αθήνα & more").withVersion(4).withoutNotifications());
    EXPECT_EQ(http.request().url, "https://de1.example/api?gsid=s3cret&town_id=7");
    EXPECT_EQ(http.request().method, "POST");
    EXPECT_EQ(http.request().body,
              formEncoded({{"json", R"({"class_name":"ApiTown","method_name":"rename","params":{"name":"Αθήνα & more",)"
                                    R"("nl_skip":true,"nlreq_id":41}})"}}));
    EXPECT_THAT(http.request().headers, testing::Contains(std::pair<std::string, std::string>("X-API-VERSION", "4")));
    answer("{}");

    call(ApiRequest("ApiMobile", "dummyFetch")
             .toMaster()
             .withMethod("GET")
             .withParameters(JsonValue(std::vector{5, 6})));
    EXPECT_EQ(http.request().url,
              "https://de0.example/api?" +
                  formEncoded({{"json", R"({"class_name":"ApiMobile","method_name":"dummyFetch","params":{"0":5,"1":6,)"
                                        R"("nlreq_id":41}})"},
                               {"town_id", "7"}}));
    EXPECT_EQ(http.request().body, "");
}

struct Answer {
    const char* body;
    int status;
    std::vector<std::string> told;
};

class AnsweredCall : public ApiCallTest, public testing::WithParamInterface<Answer> {};

TEST_P(AnsweredCall, EndsInOneCallback) {
    const auto& [body, status, told] = GetParam();
    call();
    answer(body, status);
    EXPECT_EQ(takeTold(), told) << body;
    EXPECT_THAT(http.open, IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(
    Answers, AnsweredCall,
    testing::Values(
        Answer{R"({"status":"ok","result":{"a":1}})", 200, {R"(result {"a":1})"}},
        Answer{R"({"status":"ok","success":true,"message":"Built"})", 200, {"toast Built", "result "}},
        Answer{R"({"status":"ok","result":{"success":"Sent"}})", 200, {"toast Sent", R"(result {"success":"Sent"})"}},
        Answer{R"({"status":"no","error_message":"Too poor","success":true,"message":"Built"})",
               200,
               {"error toast Too poor", "APIResultError: Too poor"}},
        Answer{R"({"status":"fatal","error_message":"Too poor"})", 200, {"APIResultError: Too poor"}},
        Answer{R"({"status":"no"})",
               200,
               {"error toast An internal error has occurred", "APIResultError: An internal error has occurred"}},
        Answer{R"({"status":"invalid_session"})", 200, {"ReloginUserError"}},
        Answer{R"({"status":"outdated_app_version","appstore_url":"https://a"})", 200, {"VersionOutdatedError"}},
        Answer{R"({"status":"invalid_town","error_message":"{\"kdSwitchtown\":\"123\"}"})", 200, {"SwitchTownError"}},
        Answer{
            R"({"status":"invalid_town","error_message":"Gone"})", 200, {"error toast Gone", "APIResultError: Gone"}},
        Answer{R"({"status":"verification_required","error_message":"{\"code\":\"x\"}"})", 200, {"VerificationError"}},
        Answer{R"({"status":"ok"})", 400, {"APIError"}}, Answer{R"({"status":"ok"})", 500, {"APIError"}},
        Answer{"updating", 503, {"ServerMaintenanceError"}}, Answer{"updating", 200, {"APIError"}},
        Answer{"<html></html>", 200, {"APIError"}}, Answer{"null", 200, {"APIError"}},
        Answer{R"({"status":"ok")", 200, {"APIError"}}, Answer{"", 0, {"APIError"}}, Answer{"", 307, {"APIError"}}));

TEST_F(ApiCallTest, BringsTheModelsUpToDateBeforeItTellsTheCaller) {
    struct Caller : Listener {
        void onResult(Json) { lastId = notifications->get_lastNotificationId(); }
        RemoteNotificationModel* notifications;
        int lastId = 0;
    } caller;
    caller.notifications = &get<RemoteNotificationModel>();
    get<APIService>().doApiCall(ApiRequest("ApiTown", "look").onSuccess(&caller, &Caller::onResult));
    answer(R"({"status":"ok","t":1700000100,"notifications":[{"id":9,"type":"other"}]})");
    EXPECT_EQ(caller.lastId, 9);
    EXPECT_EQ(get<HeartbeatModel>().get_currentServertime(), 1'700'000'100'000);

    call();
    answer(R"({"status":"ok"})");  // without a time in the answer, the clock just goes on
    EXPECT_EQ(get<HeartbeatModel>().get_currentServertime(), 1'700'000'100'000);

    call();
    loop.advance(15'000);
    answer(R"({"status":"ok","t":1700000100})");  // this answer was on its way for 15 seconds
    EXPECT_EQ(get<HeartbeatModel>().get_currentServertime(), 1'700'000'115'000);
}

TEST_F(ApiCallTest, ConfirmsWhatTheServerWantsConfirmed) {
    struct Player : Listener {
        void onError(AError& error) { again = make<ApiRequest_>(error.as<VerificationError>()->get_apiRequest()); }
        struct ApiRequest_ : Counted {
            explicit ApiRequest_(const ApiRequest& request) : request(request) {}
            ApiRequest request;
        };
        Ref<ApiRequest_> again;
    } player;
    get<APIService>().doApiCall(ApiRequest("ApiInventory", "use").with("id", 3).onFailure(&player, &Player::onError));
    answer(R"({"status":"verification_required","error_message":"{\"code\":\"override\",\"ok\":\"Yes\"}"})");
    get<APIService>().doApiCall(player.again->request);
    EXPECT_THAT(http.request().body, HasSubstr("verification_code%22%3A%22override"));
}

TEST_F(ApiCallTest, GoesOverToTheSecureProtocol) {
    get<WorldLoginModel>().enter("http://de1.example", "s", 7);
    call();
    EXPECT_THAT(http.request().url, testing::StartsWith("https://"));
    answer("{}");
    takeTold();

    Config::PLAIN_HTTP_HOSTS = {"de1.example"};
    get<WorldLoginModel>().enter("http://de1.example:80", "s", 7);
    call();
    EXPECT_THAT(http.request().url, testing::StartsWith("http://"));
    answer("", 307);
    EXPECT_THAT(http.request().url, testing::StartsWith("https://de1.example:80/api?gsid=s"));
    answer("", 307);
    EXPECT_THAT(takeTold(), ElementsAre("APIError"));
    EXPECT_THAT(http.open, IsEmpty());
    Config::PLAIN_HTTP_HOSTS.clear();
}

TEST_F(ApiCallTest, NoKeyTravelsInTheClear) {
    Config::PLAIN_HTTP_HOSTS = {"near.example"};
    const std::pair<const char*, std::string> cases[] = {
        {"HTTP://de1.example", "https://de1.example/api"},
        {"HTTPS://de1.example", "https://de1.example/api"},
        {"de1.example:8443", "https://de1.example:8443/api"},
        {"https://de1.example/", "https://de1.example/api"},
        {"//de1.example", "https://de1.example/api"},
        {"http://near.example:1@far.example", "https://near.example:1@far.example/api"},
        {"ftp://de1.example", ""},
        {"", ""},
    };
    for (const auto& [told, used] : cases) {
        get<WorldLoginModel>().enter(told, "s", 7);
        call();
        const std::string url = http.open.empty() ? "" : http.request().url;
        EXPECT_EQ(url.substr(0, url.find('?')), used);
        if (!http.open.empty()) answer("", 0);
        loop.settle();
        EXPECT_THAT(takeTold(), ElementsAre("APIError")) << told;
    }
    Config::PLAIN_HTTP_HOSTS.clear();
}

TEST_F(ApiCallTest, TellsTheProfilerItsSteps) {
    get<ProfilingService>().isEnabled = true;
    call();
    answer("{}");
    EXPECT_THAT(get<ProfilingService>().get_profilerEventsCsv(),
                testing::ContainsRegex("ApiTown_look,enqueue,.*Loader Start.*enqueue done.*onLoadingComplete,.* done"));
}

TEST_F(ApiCallTest, ForgetsCallsAtTheLogout) {
    call();
    get<ResetManager>().executeWorldLogoutReset();
    EXPECT_THAT(http.open, IsEmpty());
    call();  // a call in the next world
    answer(R"({"status":"ok"})");
    EXPECT_THAT(takeTold(), ElementsAre("result "));
}

TEST_F(ApiCallTest, AnOrderIsUnderWayUntilItHasEnded) {
    auto& api = get<APIService>();
    const std::function<void()> ends[] = {
        [&] { answer(R"({"status":"ok"})"); },
        [&] { answer("", 0); },
        [&] { get<ResetManager>().executeWorldLogoutReset(); },
    };
    for (int number = 0; const auto& end : ends) {
        call();
        const double patience = http.request().timeout;
        EXPECT_FALSE(http.request().isUrgent);
        EXPECT_FALSE(api.get_isOrderUnderWay());
        call(ApiRequest("ApiTown", "sell").with("number", ++number).onlyOnce());
        answer("{}");
        EXPECT_TRUE(api.get_isOrderUnderWay());
        EXPECT_LT(http.request().timeout, patience);
        EXPECT_TRUE(http.request().isUrgent);
        end();
        EXPECT_FALSE(api.get_isOrderUnderWay());
    }
}

TEST_F(ApiCallTest, AModelThatReadsHearsOnlyOfItsLastCallAndOfItsLossIfThePlayerWaits) {
    struct Reader : ReadingModel {
        void read(Ear& ear) { ask(ApiRequest("ApiTown", "look"), {&ear, &Ear::hearResult}); }
    };
    const auto reader = context.injector.make<Reader>();
    get<ErrorSignal>().add(&ear, &Ear::hearShown);
    for (const auto& [late, status] : {std::pair{R"({"status":"ok","result":1})", 200}, {"", 0}}) {
        reader->read(ear);
        reader->read(ear);
        answer(late, status);
        EXPECT_TRUE(reader->get_isAsking());
        EXPECT_THAT(takeTold(), IsEmpty());
        answer(R"({"status":"ok","result":2})");
        EXPECT_THAT(takeTold(), ElementsAre("result 2"));
    }
    reader->read(ear);
    answer(R"({"status":"no","error_message":"No"})");
    EXPECT_TRUE(reader->get_hasFailed());
    EXPECT_THAT(takeTold(), IsEmpty());
    make<Question>()->put([&] { reader->read(ear); });
    answer("", 0);
    EXPECT_THAT(takeTold(), ElementsAre("shown APIError"));
}

TEST_F(ApiCallTest, LeavesNoSecretInTheActivityLog) {
    call(ApiRequest("ApiMasterAuthentication", "login")
             .toMaster()
             .with("player_name", "Leonidas")
             .with("password", "xyz"));
    answer(R"({"status":"ok","result":{"sessionid":"abc","passwordhash":"def","player_id":5}})");
    std::string log;
    for (const auto& line : get<AppActivityLogModel>().get_activities()) log += line + "\n";
    EXPECT_THAT(log, HasSubstr(R"(ApiMasterAuthentication_login p:{"player_name":"Leonidas")"));
    EXPECT_THAT(log, HasSubstr(R"([200] ok : {"player_id":5})"));
    for (const char* secret : {"xyz", "abc", "def", "s3cret"}) EXPECT_THAT(log, Not(HasSubstr(secret)));
}

TEST_F(ApiCallTest, TheConsoleSaysWhyACallHasFailedAndNoSecret) {
    const std::pair<HttpResponse, const char*> cases[] = {
        {{200, R"({"status":"ok"})", ""}, ""},
        {{0, "", "No certificate for de1.example"}, "No certificate for de1.example\n"},
        {{404, R"(<a href="/n3w">)", ""}, "HTTP status 404, The text is not JSON: syntax error\n"},
        {{200, R"({"status":"ok","result":{"session_id":"n3w")", ""}, "The text is not JSON: incomplete JSON\n"},
        {{503, "updating", ""}, "HTTP status 503, updating\n"},
        {{400, R"({"status":"no","error_message":"Who?"})", ""}, "HTTP status 400, status \"no\": Who?\n"},
        {{200, R"({"status":"no","error_message":"Not xyz1\nin s3cret: https://a.example/?key=n3w"})", ""},
         "status \"no\": Not *** in ***: https://a.example/\n"},
        {{200, R"({"status":"invalid_town","error_message":"{\"kdSwitchtown\":8,\"token\":\"n3w\"}"})", ""},
         "status \"invalid_town\": {\"kdSwitchtown\":8}\n"},
        {{200, "{}", ""}, "status \"\"\n"},
    };
    get<WorldLoginModel>().enter("https://player:n3w@de1.example/s3cret", "s3cret", 7);
    for (const auto& [response, cause] : cases) {
        testing::internal::CaptureStderr();
        call(ApiRequest("ApiTown", "look").with("password", "xyz1"));
        http.answer(response);
        const std::string start = *cause ? "https://de1.example/***/api ApiTown.look: " : "";
        EXPECT_EQ(testing::internal::GetCapturedStderr(), start + cause);
    }
    testing::internal::CaptureStderr();
    call();
    get<ResetManager>().executeWorldLogoutReset();
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "") << "the game itself has given the call up";
}

}  // namespace
}  // namespace korvadia
