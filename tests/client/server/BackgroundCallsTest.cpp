#include "client/server/PlayedServers.h"
#include "core/Text.h"
#include "foundation/ResetManager.h"
#include "server/api/BackgroundCalls.h"
#include "server/sync/RemoteNotificationModel.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using testing::UnorderedElementsAre;

class BackgroundCallsTest : public PlayedServers {
protected:
    static constexpr int MINUTE = 60;

    void ask(std::string_view method) { call(ApiRequest("ApiTown", method).inBackground()); }

    // Lets time pass, and gives the calls that were sent. Calls for which `isLost` is true fail.
    std::vector<std::string> pass(int seconds, const std::function<bool(const std::string&)>& isLost) {
        std::vector<std::string> sent;
        for (int half = 0; half < 2 * seconds; ++half) {
            while (!http.open.empty()) {
                const std::string& body = http.request().body;
                const std::string key = "method_name%22%3A%22";
                const auto begin = body.find(key) + key.size();
                sent.push_back(body.substr(begin, body.find("%22", begin) - begin));
                const std::string result = R"({"status":"ok","result":")" + sent.back() + "\"}";
                isLost(sent.back()) ? answer("", 0) : answer(result);
            }
            loop.advance(500);
        }
        return sent;
    }
    static bool always(const std::string&) { return true; }
    static bool never(const std::string&) { return false; }
};

TEST_F(BackgroundCallsTest, GoOutNowAndThenWithoutALineAndOnceEachWhenItIsBack) {
    for (const char* method : {"farm", "wall", "hide", "bubble"}) ask(method);
    EXPECT_THAT(pass(30 * MINUTE, always), SizeIs(testing::Le(4 + 2 * 30 + 4)));
    EXPECT_THAT(takeTold(), IsEmpty());
    EXPECT_THAT(pass(MINUTE, never), UnorderedElementsAre("farm", "wall", "hide", "bubble"));
    EXPECT_THAT(takeTold(),
                UnorderedElementsAre("result \"farm\"", "result \"wall\"", "result \"hide\"", "result \"bubble\""));
}

TEST_F(BackgroundCallsTest, WaitNoLongerWhileOthersAreAnswered) {
    ask("farm");
    pass(30 * MINUTE, always);
    for (int second = 0; second < 2; ++second) {
        notify("[]");
        EXPECT_THAT(http.open, IsEmpty());
        loop.advance(500);
    }
    EXPECT_THAT(http.open, SizeIs(1));
}

TEST_F(BackgroundCallsTest, FollowEachOtherAtOnceWhileTheServerAnswersThem) {
    for (int chunk = 0; chunk < 21; ++chunk) ask("chunk" + std::to_string(chunk));
    pass(2 * MINUTE, always);
    notify("[]");
    EXPECT_THAT(pass(2, never), SizeIs(21));
}

TEST_F(BackgroundCallsTest, AreSentOnceWhenTheyAreRefusedOrOfNoUseLater) {
    ask("farm");
    answer(R"({"status":"no","error_message":"Too poor"})");
    call(ApiRequest("ApiEventTracking", "logEvent").inBackgroundOnce());
    answer("", 0);
    EXPECT_THAT(takeTold(), ElementsAre("APIResultError: Too poor", "APIError"));
    EXPECT_THAT(pass(MINUTE, never), IsEmpty());
}

TEST_F(BackgroundCallsTest, ACallThatAlwaysFailsHoldsUpNoOtherAndIsGivenUp) {
    const auto isBroken = [](const std::string& method) { return method == "map"; };
    ask("map");
    ask("farm");
    answer("", 0);
    answer("", 0);
    pass(5, isBroken);
    EXPECT_THAT(takeTold(), ElementsAre("result \"farm\""));
    int tries = 0;
    for (int minute = 0; minute < 30; ++minute) {
        ask("news");
        tries += static_cast<int>(std::ranges::count(pass(MINUTE, isBroken), "map"));
    }
    EXPECT_THAT(takeTold(), testing::Contains("APIError").Times(1));
    EXPECT_LT(tries, 100);
    ask("news");
    EXPECT_THAT(pass(MINUTE, isBroken), ElementsAre("news"));
}

TEST_F(BackgroundCallsTest, ARepeatedCallReplacesTheOlderWhicheverIsLostFirst) {
    for (const bool isOlderFirst : {true, false}) {
        ask("farm");
        answer("", 0);
        loop.advance(1000);
        Ear later;  // asks again while the first call is being repeated
        get<APIService>().doApiCall(ApiRequest("ApiTown", "farm")
                                        .inBackground()
                                        .onSuccess(&later, &Ear::hearResult)
                                        .onFailure(&later, &Ear::hearError));
        if (!isOlderFirst) std::swap(http.open.at(0), http.open.at(1));
        answer("", 0);
        answer("", 0);
        EXPECT_THAT(takeTold(), ElementsAre("APIError"));
        EXPECT_THAT(pass(MINUTE, never), ElementsAre("farm"));
        EXPECT_THAT(later.told, ElementsAre("result \"farm\""));
    }
}

TEST_F(BackgroundCallsTest, RestWithTheGameAndEndWithTheWorld) {
    auto& calls = get<BackgroundCalls>();
    ask("farm");
    answer("", 0);
    calls.set_isResting(true);
    ask("wall");
    ask("wall");
    EXPECT_THAT(pass(30 * MINUTE, never), IsEmpty());
    EXPECT_THAT(takeTold(), ElementsAre("APIError"));
    calls.set_isResting(false);
    EXPECT_THAT(pass(MINUTE, never), ElementsAre("farm", "wall"));

    ask("farm");
    answer("", 0);
    get<ResetManager>().executeWorldLogoutReset();
    EXPECT_THAT(pass(MINUTE, never), IsEmpty());
    ask("hide");
    answer("", 0);
    EXPECT_THAT(pass(MINUTE, never), ElementsAre("hide"));
}

TEST_F(BackgroundCallsTest, AskForTheLatestNewsWhenTheyAreRepeated) {
    get<RemoteNotificationModel>().fetchInBackground();
    answer("", 0);
    notify(R"([{"id":41,"type":"other"}])");
    loop.advance(1000);
    EXPECT_THAT(http.request().body, testing::HasSubstr("nlreq_id%22%3A41"));
}

}  // namespace
}  // namespace korvadia
