/*
 * Measures how long the client takes to turn a player's complete initial data into filled models,
 * beside the JSON parser alone on the same text. A practice server in this process writes the
 * answer once, from the large empire with orders added to each town. Each run then resets the
 * models, enters the world, requests the data through StillHttp and times the callback that
 * receives the text.
 */
#include <boost/json.hpp>

#include "../tests/support/MemoryStore.h"
#include "../tests/support/PlayerFiles.h"
#include "LargeEmpire.h"
#include "Report.h"
#include "StillHttp.h"
#include "core/Context.h"
#include "core/Loop.h"
#include "foundation/ResetManager.h"
#include "models/account/GameDataInitializer.h"
#include "models/account/WorldLoginModel.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/town/TownModel.h"
#include "models/trade/TradesModel.h"
#include "models/villages/FarmtownRelationsModel.h"
#include "practice/Orders.h"
#include "practice/servers/Caller.h"
#include "practice/servers/Servers.h"
#include "shell/Features.h"

using namespace korvadia;

namespace {

using bench::TOWNS, bench::VILLAGES;

constexpr int ORDERS = 5;  // of each kind, in each town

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

// The answer to "getInitialGameData" for a player with many towns, which all have orders.
std::string initialData() {
    practice::Servers servers({.towns = 0});
    servers.load(practice::json::serialize(bench::largeEmpire()));
    practice::Caller player(servers);
    player.enterAsGuest();
    // The orders are placed before the player asks for the data, so that the answer contains them:
    // eleven for each row in the table of towns.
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
    Context context;
    wireFeatures(context);
    Injector& models = context.injector;
    const auto initializer = models.make<GameDataInitializer>();

    double best = 1e300, parser = 1e300;
    for (int run = 0; run < 9; ++run) {
        // Each run starts with the reset of a logout, so that it fills the models anew and not on
        // top of the run before.
        models.get<ResetManager>().executeWorldLogoutReset();
        models.get<WorldLoginModel>().enter("https://de1.example", "s", 1);
        initializer->loadWorldData();
        // The request has left its callback here. The copy keeps it whole while it runs, even if
        // handling the answer sends another request that replaces the field.
        const auto done = http.waiting;
        // Made anew for each run and outside the measured time, since the callback takes it by
        // reference and may change it.
        HttpResponse response{200, text, ""};
        best = std::min(best, bench::fastest(1, [&] { done(response); }));
        parser = std::min(parser, bench::fastest(1, [&] { boost::json::parse(text); }));
        const auto& towns = models.get<TownModel>().get_townList();
        const int last = towns.empty() ? 0 : towns.back()->id;
        // A run that lost data would look fast, so it ends the program with 2, apart from the 1
        // for a missed limit. The number of towns is compared first; if it is wrong, no model is
        // asked about the town. There must be 200 * 6 = 1,200 villages, and the last town has two
        // trades, one leaving and one arriving.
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
