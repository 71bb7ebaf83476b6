/*
 * Checks how the client waits out an update of the servers. An "updating" answer with status 503
 * makes calls fail with ServerMaintenanceError and starts polls, which the tests answer second by
 * second until the client asks for a new login or is reset. The last test is about answers that
 * carry a new version and may demand a new login themselves.
 */
#include "client/server/PlayedServers.h"
#include "foundation/ResetManager.h"
#include "messages/ErrorSignals.h"
#include "server/api/ServerMaintenanceManager.h"
#include "server/sync/RemoteNotificationModel.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ServerMaintenanceTest : public PlayedServers {
protected:
    // Answers all polls within this time, and gives the seconds at which they came.
    std::vector<int> pollsWithin(int seconds, const std::string& body) {
        std::vector<int> polls;
        // Answers at most one request per second. One that was open beforehand is counted too, at
        // second 1, so a test first answers its own calls.
        for (int second = 0; second < seconds; ++second) {
            loop.advance(1000);
            if (http.open.empty()) continue;
            polls.push_back(second + 1);
            // The body picks the status: "updating" goes with 503, "Unknown call" with 400, and
            // the others, JSON errors among them, with 200.
            answer(body, body == "updating" ? 503 : body == "Unknown call" ? 400 : 200);
        }
        return polls;
    }
};

TEST_F(ServerMaintenanceTest, AsksUntilTheUpdateIsOverAndLogsInAgain) {
    // Two calls fail, yet the times below show a single series of polls.
    for (int i = 0; i < 2; ++i) call();
    for (int i = 0; i < 2; ++i) answer("updating", 503);
    EXPECT_THAT(takeTold(), ElementsAre("ServerMaintenanceError", "ServerMaintenanceError"));
    // The pause grows after six polls each: 10 seconds up to 60, 20 up to 180, 30 up to 360, then
    // 60.
    EXPECT_THAT(pollsWithin(430, "updating"),
                ElementsAre(10, 20, 30, 40, 50, 60, 80, 100, 120, 140, 160, 180, 210, 240, 270, 300, 330, 360, 420));
    // The last poll came at 420 and this window starts at 430, so the next one, at 480, is its
    // second 50. Two updates still run, so the polls go on.
    EXPECT_THAT(pollsWithin(60, R"({"status":"ok","result":{"running_updates":2}})"), ElementsAre(50));
    // This window starts at 490 and the poll comes at 540. A count of zero ends the polls even
    // when it is written as text, and the other 150 seconds stay quiet.
    EXPECT_THAT(pollsWithin(200, R"({"status":"ok","result":{"running_updates":"0"}})"), ElementsAre(50));
    EXPECT_THAT(takeTold(), ElementsAre("log in again"));
    EXPECT_FALSE(get<ServerMaintenanceManager>().get_isServerMaintenanceInProgress());
}

TEST_F(ServerMaintenanceTest, AsksTheMasterServerDuringALogin) {
    get<WorldLoginModel>().logout();
    call(ApiRequest("ApiMasterAuthentication", "login").toMaster());
    answer("updating", 503);
    get<ErrorSignal>().dispatch(make<ServerMaintenanceError>());
    loop.advance(10'000);
    // Without a world the poll goes to the master server, whose address fits the market "de" and
    // the domain "example" from the fixture.
    EXPECT_THAT(http.request().url, testing::StartsWith("https://de0.example/api?"));

    // The poll from second 10 is still open here. The reset must drop it too, or pollsWithin()
    // would count it at second 1.
    get<ResetManager>().executeWorldLogoutReset();
    EXPECT_THAT(pollsWithin(100, "updating"), IsEmpty());
}

TEST_F(ServerMaintenanceTest, EndsWhenTheMasterServerRefusesTheCallButNotWithoutAnAnswerOfItsOwn) {
    // The flag says whether the answer ends the maintenance. A JSON error, a plain refusal and an
    // empty result do; a foreign HTML page, a JSON text cut short and an update still running
    // don't.
    const std::pair<const char*, bool> cases[] = {{R"({"status":"error","error_message":"Unknown call"})", true},
                                                  {"Unknown call", true},
                                                  {R"({"status":"ok","result":null})", true},
                                                  {"null", true},
                                                  {"<html>Back soon</html>", false},
                                                  {R"({"status":"o)", false},
                                                  {R"({"status":"ok","result":{"running_updates":1}})", false}};
    for (const auto& [body, isOver] : cases) {
        call(ApiRequest("ApiMasterAuthentication", "login").toMaster());
        answer("updating", 503);
        get<ErrorSignal>().dispatch(make<ServerMaintenanceError>());
        takeTold();
        // Leaves room for polls at 10 and 20, so an answer that doesn't end the maintenance is
        // given twice.
        pollsWithin(25, body);
        // A vector of isOver copies: one line for true, none for false.
        EXPECT_THAT(takeTold(), testing::ElementsAreArray(std::vector<std::string>(isOver, "log in again"))) << body;
        get<ResetManager>().executeWorldLogoutReset();
    }
}

TEST_F(ServerMaintenanceTest, EndsWhenTheServerIsBackWithoutTheSession) {
    get<ErrorSignal>().add(&ear, &Ear::hearShown);
    get<RemoteNotificationModel>().fetchInBackground();  // a call for which nobody waits
    answer("updating", 503);
    // An invalid session shows that the server answers again, so the first such poll is also the
    // last.
    EXPECT_THAT(pollsWithin(100, R"({"status":"invalid_session"})"), ElementsAre(10));
    EXPECT_THAT(takeTold(), ElementsAre("shown ServerMaintenanceError", "log in again"));
}

TEST_F(ServerMaintenanceTest, DemandsANewLoginAfterAHardUpdate) {
    const auto tell = [&](const char* version, const char* mode) {
        answer(JsonValue::object().set("status", "ok").set("version", version).set("update", mode).view().write());
    };
    const auto answered = [&](const char* version, const char* mode, bool fromMaster = false) {
        ApiRequest request("ApiTown", "look");
        request.isMaster = fromMaster;
        call(request);
        tell(version, mode);
        return takeTold().back();
    };
    // The first version is only noted, even with "hard". After that a soft change passes, a hard
    // change fails the call once, and the same version then passes again.
    EXPECT_EQ(answered("2.94", "hard"), "result ");
    EXPECT_EQ(answered("2.95", "soft"), "result ");
    EXPECT_EQ(answered("2.96", "hard"), "ReloginUserError");
    EXPECT_EQ(answered("2.96", "hard"), "result ");
    answered("1", "", true);
    // After an answer from the master server the next version counts as a first one, so the hard
    // change from 2.96 to 2.97 passes.
    EXPECT_EQ(answered("2.97", "hard"), "result ");

    get<ErrorSignal>().add(&ear, &Ear::hearShown);
    get<RemoteNotificationModel>().fetchInBackground();  // a call for which nobody waits
    tell("2.98", "hard");
    // With no caller to take the error, it is shown instead. The next call shows it too, although
    // its own failures stay hidden.
    EXPECT_THAT(takeTold(), ElementsAre("shown ReloginUserError"));
    get<APIService>().doApiCall(ApiRequest("ApiNotifications", "delete"));  // a call whose failure isn't shown
    tell("2.99", "hard");
    EXPECT_THAT(takeTold(), ElementsAre("shown ReloginUserError"));
    EXPECT_EQ(answered("2.99", "hard"), "result ");
}

}  // namespace
}  // namespace korvadia
