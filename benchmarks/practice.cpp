/*
 * Reports two costs of the practice servers: starting them with 10,000 towns until a guest is in,
 * and answering frequent calls among 10,000 towns beside 400. The first takes the fastest of three
 * fresh starts. The second keeps one player asking while the world's own thread tells how long it
 * has worked. The report's status is the exit code.
 */
#include <algorithm>

#include "Report.h"
#include "practice/servers/Caller.h"
#include "practice/servers/Servers.h"

namespace korvadia::practice {
namespace {

// The cost of the call that clients make all the time, in the world's own thread.
double costOfCall(int towns) {
    constexpr int ROUNDS = 200;
    Servers servers({.towns = towns});
    Caller player(servers);
    player.enterAsGuest();
    player.ask("ApiGameLogin.getInitialGameData", {}, {.version = 29, .quiet = true});
    const auto worked = [&] {
        double time = 0;
        // The clock is read inside the visit, so that both readings come from the same thread.
        servers.visit("de1", [&](World&) { time = bench::threadTime(); });
        return time;
    };
    double least = 1e300;
    for (int run = 0; run < 5; ++run) {
        const double start = worked();
        for (int round = 0; round < ROUNDS; ++round)
            for (const char* call : {"ApiNotifications.mobileDummyFetch", "ApiBuildingBuildData.forceUpdate",
                                     "ApiOverviews.getTownListActivities"})
                player.ask(call);
        // A run makes 3 calls in each of 200 rounds, so its time is divided by 600.
        least = std::min(least, (worked() - start) / (3 * ROUNDS));
    }
    return least;
}

}  // namespace
}  // namespace korvadia::practice

int main() {
    using namespace korvadia::practice;
    korvadia::bench::Report report("practice");
    const double start = korvadia::bench::fastest(3, [] {
        const Servers servers({.towns = 10'000});
        Caller(servers).enterAsGuest();
    });
    report.atMost("start with 10,000 towns, until a guest is in", start, "ms", 2000);
    report.beside("a call among 10,000 towns, beside 400", costOfCall(10'000), "ms", costOfCall(400), 2);
    return report.status();
}
