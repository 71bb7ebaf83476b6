#include <atomic>
#include <thread>
#include <vector>

#include "Report.h"
#include "practice/servers/Caller.h"
#include "practice/servers/Servers.h"

namespace korvadia::practice {
namespace {

// A player who asks for news and orders as fast as he is answered.
void play(const Servers& servers, const std::atomic<bool>& isOver, std::atomic<int>& calls) {
    Caller player(servers);
    player.enterAsGuest();
    player.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
    while (!isOver) {
        player.ask("ApiNotifications.mobileDummyFetch");
        player.ask("ApiBuildingBuildData.forceUpdate");
        player.ask("ApiOverviews.getTownListActivities");
        calls += 3;
    }
}

double callsInASecond(const Servers& servers, int players) {
    std::atomic<bool> isOver = false;
    std::atomic<int> calls = 0;
    std::vector<std::jthread> threads;
    for (int i = 0; i < players; ++i) threads.emplace_back([&] { play(servers, isOver, calls); });
    while (calls == 0) std::this_thread::yield();
    const int before = calls;
    std::this_thread::sleep_for(std::chrono::seconds(2));
    const int made = calls - before;
    isOver = true;
    return made / 2.0;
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
    report.info("calls a second, one player", callsInASecond(servers, 1), "");
    report.atLeast("calls a second, eight players", callsInASecond(servers, 8), "", 2000);
    return report.status();
}
