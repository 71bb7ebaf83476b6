#include "client/server/PlayedServers.h"
#include "foundation/ResetManager.h"
#include "foundation/dates/DateUtils.h"
#include "messages/LogErrorSignals.h"
#include "server/sync/BaseUpdatableCollection.h"
#include "server/sync/NotificationPollingService.h"
#include "server/sync/NotificationVO.h"
#include "server/sync/RemoteNotificationModel.h"
#include "server/sync/UpdatableModelHolder.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "server/time/TimableController.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Ship : Counted {
    static Ref<Ship> parse(Json raw) {
        if (raw["sunk"].flag()) throw std::runtime_error("no ship");
        auto ship = make<Ship>();
        ship->name = raw["name"].text();
        return ship;
    }
    std::string name;
};

struct Ships : BaseUpdatableModel<Ship> {
    void initialize(Json data) override { BaseUpdatableModel::initialize(data["ships"]); }
    std::string all() const {
        std::string names;
        for (auto& ship : records()) names += ship.name + " ";
        return names;
    }
    using BaseUpdatableModel::get;
};

struct Harbours : BaseUpdatableCollection<> {
    std::string_view getInitialKey() const override { return "harbours"; }
    using BaseUpdatableCollection::get;
};

class NotificationTest : public PlayedServers {
protected:
    NotificationTest() {
        context.wire({[](Wiring& wiring) {
            wiring.model<Ships>();
            wiring.model<Harbours>();
            wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
                models.add("Ship", classOf<Ships>);
                models.add("Harbour", classOf<Harbours>);
            });
        }});
    }
    // A notification of a change, as the servers send it.
    static std::string change(int id, const std::string& subject, const std::string& record,
                              const std::string& more = "") {
        return JsonValue::object()
            .set("id", id)
            .set("type", "backbone")
            .set("subject", subject)
            .set("param_str", "{\"" + subject + "\":" + record + "}")
            .view()
            .write()
            .insert(1, more);
    }
    static std::string deletion(int id, const std::string& subject, int recordId) {
        return change(id, "DeletedModelNotification",
                      R"({"deleted_class_type":")" + subject + R"(","deleted_id":)" + std::to_string(recordId) + "}");
    }
    void tick(double seconds) { loop.advance(seconds * 1000); }

    Ships& ships() { return get<Ships>(); }
};

TEST_F(NotificationTest, BringChangesToTheirModels) {
    ships().initialize(JsonValue::parse(R"({"ships":{"a":{"id":10,"name":"Argo"},"b":{"name":"Raft"},"c":null}})"));
    notify("[" + change(1, "Ship", R"({"id":"9","name":"Trireme"})") + "," +
           change(2, "Ship", R"({"id":10,"name":"Argo II"})") + "," + change(3, "Ship", R"({"name":"Wreck"})") + "]");
    EXPECT_EQ(ships().all(), "Trireme Argo II ");
    EXPECT_EQ(ships().get(9), ships().get("9"));

    notify("[" + deletion(4, "Ship", 9) + "," + deletion(5, "Ship", 77) + "," + deletion(6, "Support", 9) + "]");
    EXPECT_EQ(ships().all(), "Argo II ");

    get<ResetManager>().executeWorldLogoutReset();
    EXPECT_EQ(ships().all(), "");
    EXPECT_EQ(get<RemoteNotificationModel>().get_lastNotificationId(), 0);
}

TEST_F(NotificationTest, ARecordThatSaysTheSameAsBeforeIsNoNews) {
    Listener ear;
    int updates = 0;
    ships().get_updateSignal().add(&ear, [&] { ++updates; });
    const std::string argo = R"({"id":1,"name":"Argo"})", renamed = R"({"id":1,"name":"Argo II"})";
    ships().initialize(JsonValue::parse("{\"ships\":[" + argo + "]}"));
    const auto known = ships().get(1);
    notify("[" + change(1, "Ship", argo) + "," + change(2, "Ship", argo) + "]");
    EXPECT_EQ(ships().get(1), known);
    EXPECT_EQ(updates, 0);
    notify("[" + change(3, "Ship", renamed) + "," + deletion(4, "Ship", 1) + "," + change(5, "Ship", renamed) + "]");
    EXPECT_EQ(updates, 3);
    EXPECT_EQ(ships().all(), "Argo II ");
}

TEST_F(NotificationTest, ABrokenRecordOfTheInitialDataIsReportedAndSkipped) {
    struct Reports : Listener {
        void hear(const std::exception& error) { all += error.what(); }
        std::string all;
    } reports;
    get<LogErrorSignal>().add(&reports, &Reports::hear);
    ships().initialize(JsonValue::parse(R"({"ships":[{"id":1,"sunk":true},{"id":2,"name":"Argo"}]})"));
    EXPECT_EQ(ships().all(), "Argo ");
    EXPECT_EQ(reports.all, "no ship");
}

TEST_F(NotificationTest, OnlyTheOlderSubjectsNeedNoInitialTown) {
    get<UpdatableModelHolder>().add("TutorialQuest", classOf<Ships>);
    get<WorldLoginModel>().set_initialTownId(0);
    notify("[" + change(1, "Ship", R"({"id":1,"name":"Raft"})") + "," +
           change(2, "TutorialQuest", R"({"id":2,"name":"Argo"})") + "]");
    EXPECT_EQ(ships().all(), "Argo ");
}

TEST_F(NotificationTest, AListenerThatThrowsStopsNeitherTheHeartNorTheResets) {
    struct Careless : Listener {
        void fail() {
            if (calls++ == 0) throw std::runtime_error("out of olives");
        }
        int calls = 0;
    } onBeat, onReset;
    get<HeartbeatSignal>().add(&onBeat, &Careless::fail);
    EXPECT_ANY_THROW(get<HeartbeatModel>().manualBeat());
    tick(2);
    EXPECT_EQ(onBeat.calls, 3);

    get<ResetManager>().registerForWorldLogoutReset(&onReset, &Careless::fail);
    ships().initialize(JsonValue::parse(R"({"ships":[{"id":2,"name":"Argo"}]})"));
    EXPECT_ANY_THROW(get<ResetManager>().executeWorldLogoutReset());
    EXPECT_EQ(ships().all(), "");
}

TEST_F(NotificationTest, ABrokenNotificationHoldsUpNothing) {
    const std::string broken[] = {R"({"id":11,"type":"backbone","subject":"Ship","param_str":"{"})",
                                  R"({"id":12,"type":"backbone","subject":"Ship"})",
                                  R"({"id":13,"type":"mass_notification","param_str":"<html>"})",
                                  R"({"id":14,"type":"building_finished","param_str":""})",
                                  change(15, "Ship", R"({"id":1,"sunk":true})"),
                                  "null",
                                  "17",
                                  R"({"id":"x","type":[]})"};
    std::string all;
    for (const auto& one : broken) all += one + ",";
    call();
    answer(R"({"status":"ok","result":1,"notifications":[)" + all + change(20, "Ship", R"({"id":2,"name":"Argo"})") +
           "]}");
    EXPECT_EQ(ships().all(), "Argo ");
    EXPECT_EQ(get<RemoteNotificationModel>().get_lastNotificationId(), 20);
    EXPECT_THAT(takeTold(), ElementsAre("result 1"));
}

TEST_F(NotificationTest, CountOnceHoweverAnswersOvertakeEachOther) {
    const std::string older = change(5, "Ship", R"({"id":1,"name":"Argo"})");
    notify("[" + change(7, "Ship", R"({"id":2,"name":"Raft"})") + "]");
    notify("[" + older + "]");  // a new change, even if its id is lower
    EXPECT_EQ(ships().all(), "Argo Raft ");
    notify("[" + deletion(8, "Ship", 1) + "]");
    notify("[" + older + "]");
    EXPECT_EQ(ships().all(), "Raft ");
    EXPECT_EQ(get<RemoteNotificationModel>().get_lastNotificationId(), 8);

    // of two changes of the same thing, the later one counts
    notify("[" + change(10, "Ship", R"({"id":2,"name":"Late"})", R"("param_id":2,"time":1700000050,)") + "]");
    notify("[" + change(9, "Ship", R"({"id":2,"name":"Early"})", R"("param_id":2,"time":1700000040,)") + "]");
    EXPECT_EQ(ships().all(), "Late ");
}

TEST_F(NotificationTest, AreAllKnownBeforeTheFirstSetsOffACall) {
    struct Asking : Listener {
        void ask() { notifications->triggerManualNotificationDataUpdate(); }
        RemoteNotificationModel* notifications;
    } asking;
    asking.notifications = &get<RemoteNotificationModel>();
    get<Harbours>().get_updateSignal().add(&asking, &Asking::ask);
    notify("[" + change(41, "Harbour", R"({"id":1})") + R"(,{"id":42,"type":"other"}])");
    EXPECT_THAT(http.request().body, testing::HasSubstr("nlreq_id%22%3A42"));
}

TEST_F(NotificationTest, AKnownIdHidesOnlyTheSameNotificationAndSystemMessages) {
    struct Messages : Listener {
        void hear() { ++count; }
        int count = 0;
    } messages;
    get<HandleSystemMessageSignal>().removeAll();  // the game's own command would need a map
    get<HandleSystemMessageSignal>().add(&messages, &Messages::hear);
    const auto message = [](int time) {
        return R"({"id":5,"type":"systemmessage","subject":"x","param_str":"","time":)" + std::to_string(time) + "}";
    };
    const std::pair<std::string, const char*> cases[] = {
        {change(5, "Ship", R"({"id":1,"name":"Argo"})", R"("time":40,)"), "Argo "},
        {change(5, "Ship", R"({"id":1,"name":"Again"})", R"("time":40,)"), "Argo "},
        {change(5, "Ship", R"({"id":1,"name":"Later"})", R"("time":50,)"), "Later "},
        {deletion(5, "Ship", 1), ""},
        {message(40) + "," + message(50), ""},
    };
    for (const auto& [news, ships] : cases) {
        notify("[" + news + "]");
        EXPECT_EQ(this->ships().all(), ships) << news;
    }
    EXPECT_EQ(messages.count, 1);
}

TEST_F(NotificationTest, CollectionsKeepTheirFieldsAndHaveSignalsOfTheirOwn) {
    struct Watch : Listener {
        void hear(const BaseUpdateData& update) { heard += std::to_string(update.elementId) + " "; }
        std::string heard;
    } watch;
    auto& harbours = get<Harbours>();
    harbours.initialize(JsonValue::parse(R"({"harbours":[{"id":3,"piers":2}]})"));
    harbours.initialize(JsonValue::parse("{}"));
    harbours.get_updateSignal().add(&watch, &Watch::hear);
    notify("[" + change(1, "Harbour", R"({"id":4,"piers":5,"mole":null})") + "," + deletion(2, "Harbour", 3) + "]");
    EXPECT_EQ(watch.heard, "4 ");
    EXPECT_EQ(harbours.get(3), nullptr);
    EXPECT_EQ(harbours.get(4)->fields.view().write(), R"({"piers":5,"mole":null})");
}

TEST_F(NotificationTest, MakeSoundsOnceTheOldOnesAreRead) {
    const std::string finished = R"({"id":1,"type":"building_finished","param_str":"{\"new_level\":1}"})";
    notify("[" + finished + "]");
    EXPECT_THAT(takeTold(), IsEmpty());
    notify("[" + finished + R"(,{"id":2,"type":"newmessage"},{"id":3,"type":"awmessage"}])");
    EXPECT_THAT(takeTold(), ElementsAre("sound 002001", "sound 002004"));
    notify("[" + change(4, "Ship", R"({"id":1})") +
           R"(,{"id":5,"type":"systemmessage","subject":"x","param_str":""}])");
    EXPECT_THAT(takeTold(), IsEmpty());
}

struct Voyage : ITimable {
    explicit Voyage(double end, int id = 1) : end(end), id(id) {}
    double get_timestampInMs() const override { return end; }
    int get_timableId() const override { return id; }
    std::string_view get_notificationType() const override { return "Ship"; }
    double end;
    int id;
};

class PollingTest : public NotificationTest {
protected:
    PollingTest() {
        notify("[]");  // this answer has the time
        get<HeartbeatModel>().startHeartbeat();
    }
    // The seconds after which the client has asked for news.
    std::vector<int> pollsWithin(int seconds) {
        std::vector<int> polls;
        for (int second = 1; second <= seconds; ++second) {
            tick(1);
            for (; !http.open.empty(); answer(R"({"status":"ok"})")) polls.push_back(second);
        }
        return polls;
    }
};

TEST_F(PollingTest, AsksFiveTimesForWhatIsDue) {
    auto& timables = get<TimableController>();
    timables.addTimable(Voyage(start + 9000, 2));
    timables.addTimable(Voyage(start + 3000));
    timables.addTimable(Voyage(start + 5000));  // replaces the last voyage with this id
    timables.removeTimable(Voyage(0, 2));
    EXPECT_THAT(pollsWithin(60), ElementsAre(6, 7, 9, 12, 15));
}

TEST_F(PollingTest, EndsWithTheNewsWithADeletionAndWithTheWorld) {
    auto& polling = get<NotificationPollingService>();
    polling.registerForNotification("Ship");
    polling.registerForNotification("Trade");
    notify("[" + change(1, "Ship", "{}") + "," + deletion(2, "Trade", 5) + "]");
    EXPECT_THAT(pollsWithin(20), IsEmpty());

    polling.registerForNotification("Ship");
    get<TimableController>().addTimable(Voyage(start));
    get<ResetManager>().executeWorldLogoutReset();
    EXPECT_THAT(pollsWithin(20), IsEmpty());
}

TEST(HeartbeatModel, BeatsEachSecondMinuteAndServerDay) {
    struct Clock : Listener {
        void second() { told += "s"; }
        void minute() { told += "m"; }
        void day() { told += "d"; }
        std::string told;
    } clock;
    Loop loop;
    Context context;
    context.injector.mapSingleton<HeartbeatSignal>();
    context.injector.mapSingleton<HeartbeatByMinuteSignal>();
    context.injector.mapSingleton<LocalMidnightSignal>();
    context.injector.mapSingleton<HeartbeatModel>();
    auto& heartbeat = context.injector.get<HeartbeatModel>();
    heartbeat.beatPerSecond->add(&clock, &Clock::second);
    heartbeat.beatPerMinute->add(&clock, &Clock::minute);
    heartbeat.beatPerDay->add(&clock, &Clock::day);

    loop.drive(0);
    heartbeat.startHeartbeat();
    loop.advance(1000);
    EXPECT_EQ(std::exchange(clock.told, ""), "s");  // the client doesn't know the server's time yet

    constexpr int evening = 1'700'000'000 / 86400 * 86400 + 21 * 3600;  // 21:00 UTC, 23:00 on the server
    heartbeat.setLocalServerTimeOffset(7200);
    heartbeat.setServerTimeFromUnixTimestamp(evening + 3600 + 57);  // 00:00:57 on the server
    loop.advance(1000);
    EXPECT_EQ(std::exchange(clock.told, ""), "sm");
    heartbeat.startHeartbeat();
    loop.advance(1000);
    EXPECT_EQ(std::exchange(clock.told, ""), "s");
    loop.advance(1000);
    EXPECT_EQ(std::exchange(clock.told, ""), "smd");

    const double before = heartbeat.get_currentServertime();
    loop.drive(loop.wallTime() + 86'400'000);  // the player changes the device's clock
    EXPECT_EQ(heartbeat.get_currentServertime(), before);
    EXPECT_THAT(DateUtils::getColloquialDate(before / 1000), testing::StartsWith("Today at"));

    const int now = heartbeat.get_currentServertimeInSec();
    heartbeat.setServerTimeFromUnixTimestamp(now - 15, now - 15);  // the answer was on its way for 15 seconds
    EXPECT_EQ(heartbeat.get_currentServertime(), before);
    heartbeat.setServerTimeFromUnixTimestamp(now - 15, now - 10);
    EXPECT_EQ(heartbeat.get_currentServertime(), before - 5000);

    heartbeat.stopHeartbeat();
    loop.advance(5000);
    heartbeat.manualBeat();
    loop.advance(1000);
    EXPECT_EQ(clock.told, "ss");
}

}  // namespace
}  // namespace korvadia
