#include <boost/json.hpp>

#include "../tests/support/MemoryStore.h"
#include "../tests/support/PlayerFiles.h"
#include "Report.h"
#include "StillHttp.h"
#include "core/Context.h"
#include "core/Loop.h"
#include "device/DeviceProfile.h"
#include "foundation/ResetManager.h"
#include "models/account/GameDataInitializer.h"
#include "models/account/WorldLoginModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/town/TownModel.h"
#include "models/trade/TradesModel.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "practice/Caller.h"
#include "practice/Orders.h"
#include "practice/Servers.h"
#include "shell/Features.h"

using namespace korvadia;

namespace {

constexpr int TOWNS = 200;
constexpr int VILLAGES = practice::Archipelago::villagePlaces;  // for each town
constexpr int ORDERS = 5;                                       // of each kind, in each town

practice::Record newcomer() {
    practice::Record town = practice::recordFrom(R"({"god": "zeus",
        "buildings": {"main": 24, "lumber": 30, "stoner": 30, "ironer": 30, "farm": 40, "storage": 30, "barracks": 20,
            "temple": 20, "market": 20, "docks": 20, "academy": 30, "wall": 20, "hide": 10, "theater": 1, "tower": 1},
        "resources": {"wood": 12000.5, "stone": 9000.25, "iron": 6500.75},
        "researches": {"slinger": true, "archer": true, "hoplite": true, "booty": true, "architecture": true},
        "units": {"sword": 40, "slinger": 250, "archer": 100, "hoplite": 50, "bireme": 30, "big_transporter": 20}})");
    practice::Record state = practice::recordFrom(R"({
        "newcomer": {"gold": 9000, "alliance_id": 1, "advisors": {"curator": {"ends_in": 864000}}, "battle_points": 900,
            "merchant_town": 0, "records": {
                "heroes": [{"type": "atalanta", "home_town": 0}, {"type": "odysseus", "home_town": 1, "cured_in": 9000}],
                "island_quests": [{"quest": "Crusade", "town": 0}, {"quest": "TheLonePilgrim", "town": 1}],
                "artifacts": [{"artifact": "palladion", "level": 2}]}},
        "worlds": {"de1": {"started_in": -15000000, "artifact_levels": true, "casual_world": true}}})");
    practice::Record& player = practice::part(state, "newcomer");
    for (int i = 0; i < TOWNS; ++i) {
        town["island_id"] = 1 + i;  // so that each has its own villages
        practice::list(player, "towns").push_back(town);
        practice::Record& records = practice::part(player, "records");
        practice::list(records, "trades")
            .push_back(
                {{"origin_town", i}, {"destination_town", (i + 1) % TOWNS}, {"arrival_in", 9000}, {"wood", 500}});
        for (int number = 0; number < VILLAGES; ++number)
            practice::list(records, "villages")
                .push_back({{"town", i}, {"number", number}, {"level", 3}, {"lootable_in", 600}});
    }
    return state;
}

void giveOrders(practice::World& world, practice::Id town) {
    const practice::Record cost{{"wood", 900}, {"stone", 800}, {"iron", 700}, {"favor", 0}, {"pop", 1}};
    for (int i = 0; i < ORDERS; ++i) {
        practice::Orders(world, town, {"building_orders", "BuildingOrder", nullptr})
            .place({{"building_type", "market"},
                    {"tear_down", false},
                    {"wood", 900},
                    {"stone", 800},
                    {"iron", 700},
                    {"building_time", 36000},
                    {"cancel_refund", {{"wood", 900}, {"stone", 800}, {"iron", 700}}}},
                   36000);
        practice::Orders(world, town, {"unit_orders", "UnitOrder", nullptr})
            .place({{"unit_type", "sword"},
                    {"kind", "ground"},
                    {"count", 50},
                    {"units_left", 50},
                    {"refund_for_single_unit", cost}},
                   36000);
    }
    practice::Orders(world, town, {"research_orders", "ResearchOrder", nullptr})
        .place({{"research_type", "berth"}}, 36000);
}

// The answer to "getInitialGameData" for a player with many towns that are all busy.
std::string initialData() {
    practice::Servers servers({.towns = 0});
    servers.load(practice::json::serialize(newcomer()));
    practice::Caller player(servers);
    player.enterAsGuest();
    servers.visit("de1", [](practice::World& world) {
        for (const auto& [town, record] : practice::Table(world.table("towns"))) giveOrders(world, town);
    });
    return practice::json::serialize(player.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true}));
}

}  // namespace

int main() {
    bench::Report report("account");
    const std::string text = initialData();
    Loop loop;
    loop.drive(1'700'000'000'000);
    bench::StillHttp http;
    PlayerFiles files;
    MemoryStore store;
    DeviceProfile profile;
    Context context;
    wireFeatures(context);
    Injector& models = context.injector;
    const auto initializer = models.make<GameDataInitializer>();

    double best = 1e300, parser = 1e300;
    for (int run = 0; run < 9; ++run) {
        models.get<ResetManager>().executeWorldLogoutReset();
        models.get<WorldLoginModel>().enter("https://de1.example", "s", 1);
        initializer->loadWorldData();
        const auto done = http.waiting;
        HttpResponse response{200, text, ""};
        best = std::min(best, bench::fastest(1, [&] { done(response); }));
        parser = std::min(parser, bench::fastest(1, [&] { boost::json::parse(text); }));
        const auto& towns = models.get<TownModel>().get_townList();
        const int last = towns.empty() ? 0 : towns.back()->id;
        if (towns.size() != TOWNS || models.get<BuildingsModel>().getBuildingLevelFor(last, "main") != 24 ||
            models.get<BuildingOrderModel>().getNumberOfRunningOrdersForTown(last) != ORDERS ||
            models.get<FarmtownRelationsModel>().get_unlockedFarmtownsCount() != TOWNS * VILLAGES ||
            models.get<TradesModel>().getTradesForTown(last).size() != 2)
            return 2;
    }
    report.info("size of the answer", static_cast<double>(text.size()) / 1e6, "MB");
    report.atMost("initial data of 200 towns, until the last model", best, "ms", 60);
    report.beside("the same, the parser alone", best, "ms", parser, 2.5);
    return report.status();
}
