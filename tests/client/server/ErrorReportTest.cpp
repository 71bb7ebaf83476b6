#include <sstream>

#include "client/server/PlayedServers.h"
#include "device/DeviceProfile.h"
#include "messages/LogErrorSignals.h"
#include "server/errors/AppActivityLogModel.h"
#include "server/errors/ErrorLogModel.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::MatchesRegex;
using testing::SizeIs;

class ErrorReportTest : public PlayedServers {
protected:
    ErrorReportTest() {
        auto leonidas = make<Credentials>();
        leonidas->marketId = "de";
        leonidas->worldId = "de1";
        leonidas->playerId = 5;
        leonidas->playerName = "Leonidas";
        get<PlayerModel>().set_playerCredentials(leonidas);
    }
    void tellAddress(const std::string& address) {
        get<ErrorLogModel>().initialize(JsonValue::object().set("sentry_mobile_dsn", address));
    }
    void report(const std::string& message) { get<LogErrorSignals>().logError(std::runtime_error(message)); }

    // The event in the report that was sent.
    JsonValue receive(int status = 200) {
        std::istringstream envelope(http.request().body);
        std::string header, itemHeader, event;
        std::getline(envelope, header);
        std::getline(envelope, itemHeader);
        std::getline(envelope, event);
        EXPECT_EQ(JsonValue::parse(itemHeader)["type"].text(), "event");
        EXPECT_EQ(JsonValue::parse(itemHeader)["length"].integer(), static_cast<int>(event.size()));
        const auto parsed = JsonValue::parse(event);
        EXPECT_EQ(JsonValue::parse(header)["event_id"].text(), parsed["event_id"].text());
        answer(R"({"id":"1"})", status);
        return parsed;
    }
    std::vector<std::string> receivedMessages() {
        std::vector<std::string> messages;
        while (!http.open.empty()) messages.push_back(receive()["exception"]["values"].at(0)["value"].text());
        return messages;
    }
};

TEST_F(ErrorReportTest, SpeaksTheProtocolOfTheService) {
    tellAddress("https://abc:secret@errors.example:9000/deep/7");
    try {
        throw std::runtime_error("Troy at https://de1.example/api?gsid=s3cret fell");
    } catch (const std::exception& error) {
        get<LogErrorSignals>().logError(error, JsonValue::object().set("horse", "wooden"));
    }
    EXPECT_EQ(http.request().url, "https://errors.example:9000/deep/api/7/envelope/");
    EXPECT_EQ(http.request().method, "POST");
    EXPECT_THAT(http.request().headers,
                ElementsAre(testing::Pair("Content-Type", "application/x-sentry-envelope"),
                            testing::Pair("X-Sentry-Auth",
                                          MatchesRegex("Sentry sentry_version=7, sentry_client=.*, sentry_key=abc"))));
    EXPECT_THAT(http.request().body, testing::Not(HasSubstr("secret")));

    const auto event = receive();
    EXPECT_THAT(event["event_id"].text(), MatchesRegex("[0-9a-f]{32}"));
    EXPECT_EQ(event["timestamp"].text(), "2023-11-14T22:13:20Z");
    EXPECT_EQ(event["platform"].text(), "native");
    EXPECT_EQ(event["level"].text(), "error");
    EXPECT_EQ(event["logger"].text(), "store");
    const Json exception = event["exception"]["values"].at(0);
    EXPECT_EQ(exception["type"].text(), "std::runtime_error");
    EXPECT_EQ(exception["value"].text(), "Troy at https://de1.example/api fell");
    const auto frames = exception["stacktrace"]["frames"].items();
    EXPECT_THAT(frames, SizeIs(testing::Gt(3)));
    EXPECT_THAT(frames.back()["function"].text(), testing::StartsWith("test_client+0x"));
    EXPECT_EQ(event["user"].write(),
              R"({"id":"de 5","username":"Leonidas","market":"de","world":"de1","playerId":"5"})");
    EXPECT_EQ(event["tags"].write(),
              R"({"version":")" + *DeviceProfile::current().versionLabel + R"(","market":"de","world":"de1"})");
    EXPECT_EQ(event["extra"]["horse"].text(), "wooden");
    EXPECT_THAT(event["extra"]["activity_log"].text(), testing::StartsWith("[MOST RECENT FIRST]:\n"));

    get<LogErrorSignals>().logMessage("Hello");
    EXPECT_EQ(receive()["message"].write(), R"({"formatted":"Hello"})");
}

TEST_F(ErrorReportTest, KeepsReportsUntilTheServiceCanBeReached) {
    report("early");
    tellAddress("no address");  // a wrong address is reported, too
    loop.advance(1000);
    EXPECT_THAT(http.request().body, HasSubstr("malformed"));
    answer("{}");
    tellAddress("https://abc@errors.example/7");
    EXPECT_THAT(receivedMessages(), ElementsAre("early"));

    report("first");
    report("second");
    report("second");
    receive(503);
    EXPECT_THAT(http.open, IsEmpty());
    loop.advance(60'000);
    EXPECT_EQ(receive()["exception"]["values"].at(0)["value"].text(), "first");
    EXPECT_EQ(receive()["extra"]["count"].text(), "2");

    for (int i = 0; i < 200; ++i) report("flood " + std::to_string(i));
    EXPECT_THAT(receivedMessages(), SizeIs(testing::Le(RavenClient::MOST_A_MINUTE)));
}

TEST_F(ErrorReportTest, GoToTheGamesServersWithoutAService) {
    get<ErrorLogModel>().initialize(JsonValue::object());
    for (int i = 0; i < 50; ++i) {
        report("Troy fell");
        loop.advance(900);
    }
    EXPECT_THAT(http.open, IsEmpty());
    loop.advance(100);
    EXPECT_EQ(http.request().url, "https://de1.example/api?gsid=s3cret&town_id=7");
    const std::string message =
        "[50x]: Version: " + DeviceProfile::current().versionLabel.value() + " / PlayerID: 5 / Troy fell";
    const auto record = JsonValue::object().set("stack", "(no stack)").set("message", message);
    EXPECT_THAT(http.request().body, HasSubstr(formEncoded({{"0", record.view().write()}}).substr(2)));
    answer("{}");

    for (int i = 0; i <= 100; ++i) report("Error " + std::to_string(i));
    EXPECT_THAT(http.open, SizeIs(1));  // there are too many reports to wait for more
    answer("{}");
}

TEST_F(ErrorReportTest, CarryTheLastThingsThatTheAppDid) {
    auto& activities = get<AppActivityLogModel>();
    for (int i = 1; i <= 12; ++i) activities.addActivityToBuffer(std::to_string(i));
    EXPECT_THAT(activities.get_activities(), ElementsAre("3", "4", "5", "6", "7", "8", "9", "10", "11", "12"));
    activities.initialize(JsonValue::parse(R"({"sentry_config":{"configuration":{"sentry_log_size":2}}})"));
    activities.set_logSize(0);
    tellAddress("https://abc@errors.example/7");
    report("now");
    EXPECT_EQ(receive()["extra"]["activity_log"].text(), "[MOST RECENT FIRST]:\n[1]: 12\n[0]: 11");
}

TEST_F(ErrorReportTest, GoOnAfterAReportThatFailsLate) {
    tellAddress("https://abc@errors.example/7");
    report("slow");
    loop.advance(61'000);
    receive(503);
    loop.advance(60'000);
    EXPECT_THAT(receivedMessages(), ElementsAre("slow"));
}

}  // namespace
}  // namespace korvadia
