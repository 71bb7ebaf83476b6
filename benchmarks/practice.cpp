#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

#include "Report.h"
#include "practice/servers/Caller.h"
#include "practice/servers/Servers.h"

namespace korvadia::practice {
namespace {

// Both give the number of their calls.
using Ask = int (*)(Caller& player);

int askForNewsAndOrders(Caller& player) {
    player.ask("ApiNotifications.mobileDummyFetch");
    player.ask("ApiBuildingBuildData.forceUpdate");
    player.ask("ApiOverviews.getTownListActivities");
    return 3;
}

int askForNothing(Caller& player) {
    player.askMaster("ApiUpdateDummy.read");
    return 1;
}

// Each asks as fast as he is answered.
double callsInASecond(const Servers& servers, int players, Ask ask) {
    std::atomic<bool> isOver = false;
    std::atomic<int> calls = 0, ready = 0;
    std::vector<std::jthread> threads;
    for (int i = 0; i < players; ++i)
        threads.emplace_back([&] {
            Caller player(servers);
            player.enterAsGuest();
            player.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
            for (++ready; !isOver;) calls += ask(player);
        });
    while (ready < players) std::this_thread::yield();
    const int before = calls;
    std::this_thread::sleep_for(std::chrono::seconds(1));
    const int made = calls - before;
    isOver = true;
    return made;
}

}  // namespace
}  // namespace korvadia::practice

int main() {
    using namespace korvadia::practice;
    korvadia::bench::Report report("practice");
    const double start = korvadia::bench::fastest(3, [] {
        const Servers servers({.towns = 10000});
        Caller(servers).enterAsGuest();
    });
    report.atMost("start with 10,000 towns, until a guest is in", start, "ms", 2000);

    const Servers servers({.towns = 10000});
    double one = 0, eight = 0, empty = 0;
    for (int run = 0; run < 3; ++run) {
        one = std::max(one, callsInASecond(servers, 1, askForNewsAndOrders));
        eight = std::max(eight, callsInASecond(servers, 8, askForNewsAndOrders));
        empty = std::max(empty, callsInASecond(servers, 8, askForNothing));
    }
    report.info("calls a second, one player", one, "");
    report.info("calls a second, eight players", eight, "");
    report.beside("a call of eight players, beside an empty one", 1000 / eight, "ms", 1000 / empty, 5);
    return report.status();
}
