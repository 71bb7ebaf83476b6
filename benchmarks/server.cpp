/*
 * Times how long the game takes to bring an answer with 5,000 notifications into its models,
 * beside a parser that only reads the same text. The answer is built once from records for 200
 * towns. In each of seven runs the models are reset and filled with the same initial data, and a
 * call is made whose answer StillHttp leaves waiting. The benchmark then gives the prepared answer
 * to that callback and checks one building's level before it trusts the time.
 */
#include <boost/json.hpp>

#include "../tests/support/MemoryStore.h"
#include "../tests/support/PlayerFiles.h"
#include "Report.h"
#include "StillHttp.h"
#include "core/Context.h"
#include "core/JsonValue.h"
#include "core/Loop.h"
#include "foundation/ResetManager.h"
#include "models/account/WorldLoginModel.h"
#include "models/buildings/BuildingsModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/sync/UpdatableModelHolder.h"
#include "shell/Features.h"

using namespace korvadia;

namespace {

// The check in main depends on both numbers: they decide which notification is the last for a
// town.
constexpr int towns = 200;
constexpr int changes = 5000;

std::string town(int id, int number) {
    return R"({"id":)" + std::to_string(id) + R"(,"name":"Town )" + std::to_string(number) +
           R"(","points":420,"resources":{"wood":1050.5,"stone":800,"iron":600},"population":{"max":240,"blocked":180},)"
           R"("production":{"wood":120,"stone":110,"iron":90},"conquest":false,"storage":3000,"island_id":301,)"
           R"("island_x":500,"island_y":500,"sea_id":55,"resources_contraints":{"rare":"iron","plenty":"wood"},)"
           R"("abs_x":64256,"abs_y":64128,"resources_last_update":1700000000,"god":"zeus",)"
           R"("available_trade_capacity":1600,"max_trade_capacity":1600})";
}

// All buildings of a record get the same level, the number's remainder by 20, so that one of them
// is enough to tell which change was applied last.
std::string buildings(int id, int number) {
    std::string levels = R"({"id":)" + std::to_string(id);
    for (const char* building :
         {"main",    "lumber",     "stoner",  "ironer", "farm",   "storage",     "barracks", "temple",
          "market",  "docks",      "academy", "wall",   "hide",   "place",       "theater",  "thermal",
          "library", "lighthouse", "tower",   "statue", "oracle", "trade_office"})
        levels += ",\"" + std::string(building) + "\":" + std::to_string(number % 20);
    return levels + "}";
}

// Describes 22 buildings, from building0 to building21, which makes this by far the largest of the
// three records.
std::string buildData(int id, int number) {
    std::string data;
    for (int i = 0; i < 22; ++i)
        data +=
            (i ? ",\"building" : "\"building") + std::to_string(i) +
            R"(":{"can_upgrade":true,"can_upgrade_reduced":true,"can_tear_down":true,"has_max_level":false,"level":)" +
            std::to_string(number % 20) +
            R"(,"next_level":7,"tear_down_level":5,"special":false,"group_locked":false,"missing_dependencies":)"
            R"([{"name":"main","needed_level":20}],"resources_for":{"wood":150,"stone":100,"iron":50},)"
            R"("resources_for_reduced":{"wood":112,"stone":75,"iron":37},"enough_storage":true,)"
            R"("enough_resources":true,"population_for":2,"population_free":2,"building_time":"0:20:00"})";
    return R"({"id":)" + std::to_string(id) + R"(,"town_id":)" + std::to_string(id) +
           R"(,"player_id":1001,"is_building_order_queue_full":false,"building_data":{)" + data + "}}";
}

// An answer in which one of sixteen notifications has all that can be built in a town.
std::string answer() {
    std::string text = R"({"status":"ok","t":1700000000,"result":null,"notifications":[)";
    for (int i = 0; i < changes; ++i) {
        // The changes go round the towns, so each town gets 25 of them. Odd ones are towns; of the
        // even ones, each eighth has the build data and the others have levels. In all that is
        // 2,500 towns, 313 build data and 2,187 building levels.
        const int id = 1 + i % towns;
        const char* const subject = i % 16 == 0 ? "BuildingBuildData" : i % 2 ? "Town" : "Buildings";
        const std::string record = i % 16 == 0 ? buildData(id, i) : i % 2 ? town(id, i) : buildings(id, i);
        const auto notification = JsonValue::object()
                                      .set("id", i + 1)
                                      .set("type", "backbone")
                                      .set("subject", subject)
                                      .set("param_id", id)
                                      .set("time", 1'700'000'000 + i)
                                      .set("param_str", "{\"" + std::string(subject) + "\":" + record + "}");
        text += (i ? "," : "") + notification.view().write();
    }
    return text + "]}";
}

// The same towns that the answer changes later, keyed by their ids, so that its notifications meet
// models that exist.
std::string initialData() {
    std::string all;
    for (int id = 1; id <= towns; ++id) all += (id > 1 ? ",\"" : "\"") + std::to_string(id) + "\":" + town(id, id);
    return R"({"towns":{)" + all + "}}";
}

// Uses only the parser.
void parseAll(const std::string& text) {
    const auto value = boost::json::parse(text);
    for (const auto& notification : value.at("notifications").as_array())
        boost::json::parse(notification.at("param_str").as_string());
}

}  // namespace

int main() {
    bench::Report report("server");
    Loop loop;
    // The time of the loop is the answer's "t", in milliseconds.
    loop.drive(1'700'000'000'000);
    bench::StillHttp http;
    PlayerFiles files;
    MemoryStore store;
    Context context;
    wireFeatures(context);
    const std::string text = answer();
    const std::string initial = initialData();

    double best = 1e300;
    double parser = 1e300;
    for (int run = 0; run < 7; ++run) {
        // Without the reset, later runs would find the values of the answer already in place and
        // have less to change.
        context.injector.get<ResetManager>().executeWorldLogoutReset();
        context.injector.get<WorldLoginModel>().enter("https://de1.example", "s", 1);
        context.injector.get<UpdatableModelHolder>().initialize(JsonValue::parse(initial));
        context.injector.get<APIService>().doApiCall(ApiRequest("ApiNotifications", "mobileDummyFetch"));
        // Takes a copy of the callback, which stays whole even if `http.waiting` changes while it
        // runs.
        const auto done = http.waiting;
        HttpResponse response{200, text, ""};
        best = std::min(best, bench::fastest(1, [&] { done(response); }));
        parser = std::min(parser, bench::fastest(1, [&] { parseAll(text); }));
        // The last notification with levels for town 199 is number 4998: 4998 % 200 is 198, which
        // gives id 199, and it is even but no multiple of 16. Its level is 18. Another level means
        // that changes were lost or applied in the wrong order, and the time would be worth
        // nothing.
        if (context.injector.get<BuildingsModel>().getBuildingLevelFor(199, "main") != 4998 % 20) return 2;
    }
    report.info("size of the answer", static_cast<double>(text.size()) / 1e6, "MB");
    report.beside("5,000 changes in the models, the parser alone", best, "ms", parser, 2);
    return report.status();
}
