// The curator's overview costs the same, however many commands there are.

#include <iostream>

#include "Painted.h"
#include "Report.h"
#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/lists/BaseList.h"

using namespace korvadia;

namespace {

struct Costs {
    // Only the lowest cost is kept, so both start far above what a frame takes.
    double second = 1e9, frame = 1e9;  // in ms
};

// The troops leave from the player's second town, so that only the overview lists them.
std::string worldWith(int commands) {
    std::string all;
    for (int i = 0; i < commands; ++i)
        all += R"({"type": "attack", "origin_town": 1, "target_town_id": 814, "units": {"sword": 1}, "arrival_in": )" +
               std::to_string(5000 + 7 * i) + "},";
    // Cuts the comma after the last command, which JSON does not allow before a bracket. Without
    // commands the length wraps to a huge number, and substr still gives an empty text.
    return R"({"records": {"movements": [)" + all.substr(0, all.size() - 1) + "]}}";
}

Costs measure(int commands) {
    PracticeGameSettings settings;
    settings.assets = KORVADIA_SOURCE "/build/assets";
    settings.world = "truce";
    settings.changes = worldWith(commands);
    settings.language = "en";
    PracticeGame game{settings};
    Script script{game, std::cerr};
    script.runAll("enter\n town 0\n open CommandOverviewScreen\n rest");
    auto* const list = script.player.look().find<BaseList>();
    // Compares the length of the data, not the rows on the screen. A list that is not filled yet
    // would make the figures worthless, so the benchmark ends here.
    if (!list || list->get_dataProvider()->get_length() != commands) throw std::runtime_error("They are not listed");

    Costs costs;
    auto& heartbeat = game.get<HeartbeatModel>();
    double now = heartbeat.get_currentServertime(), position = 0, way = 17;
    // The direction turns after each run: 30 steps of 17 lead from 0 to 510, and the next 30 lead
    // back. So both lists are scrolled over the same stretch.
    for (int run = 0; run < 10; ++run, way = -way) {
        // The time runs on through all runs, so that each beat is a new second and the countdowns
        // have something to change.
        const auto tick = [&] { heartbeat.beatPerSecond->dispatch(now += 1000); };
        const auto scroll = [&] { list->set_verticalScrollPosition(position += way); };
        costs.second = std::min(costs.second, bench::paintedMs(game, 10, tick));
        costs.frame = std::min(costs.frame, bench::paintedMs(game, 30, scroll));
    }
    return costs;
}

}  // namespace

int main() {
    bench::Report report("Activities: 2,000 commands beside 20");
    const Costs few = measure(20), many = measure(2000);
    report.beside("a second of countdown", many.second, "ms", few.second, 1.5);
    report.beside("a frame of scrolling", many.frame, "ms", few.frame, 1.5);
    return report.status();
}
