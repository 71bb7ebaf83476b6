// The curator's overview costs the same, however many commands there are.

#include <iostream>

#include "Painted.h"
#include "Report.h"
#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "stage/Stage.h"
#include "ui/lists/BaseList.h"

using namespace korvadia;

namespace {

// The troops leave from the player's second town, so that only the overview lists them.
std::string worldWith(int commands) {
    std::string all;
    for (int i = 0; i < commands; ++i)
        all += R"({"type": "attack", "origin_town": 1, "target_town_id": 814, "units": {"sword": 1}, "arrival_in": )" +
               std::to_string(5000 + 7 * i) + "},";
    return R"({"records": {"movements": [)" + all.substr(0, all.size() - 1) + "]}}";
}

// A second of countdown, and a frame of scrolling.
bench::Times measure(int commands) {
    PracticeGameSettings settings;
    settings.assets = KORVADIA_SOURCE "/build/assets";
    settings.world = "truce";
    settings.changes = worldWith(commands);
    settings.language = "en";
    settings.paintsEveryFrame = true;
    PracticeGame game{settings};
    Script script{game, std::cerr};
    script.runAll("enter\n town 0\n open CommandOverviewScreen\n rest");
    auto* const list = script.player.look().find<BaseList>();
    if (!list || list->get_dataProvider()->get_length() != commands) throw std::runtime_error("They are not listed");

    double second = 1e9, frame = 1e9;
    auto& heartbeat = game.get<HeartbeatModel>();
    double now = heartbeat.get_currentServertime(), position = 0, way = 17;
    for (int run = 0; run < 10; ++run, way = -way) {
        const auto tick = [&] { heartbeat.beatPerSecond->dispatch(now += 1000); };
        const auto scroll = [&] { list->set_verticalScrollPosition(position += way); };
        second = std::min(second, bench::paintedMs(game, 10, tick));
        frame = std::min(frame, bench::paintedMs(game, 30, scroll));
    }
    return {second, frame};
}

}  // namespace

int main() {
    bench::Report report("Activities: 2,000 commands beside 20");
    const auto [few, many] = bench::inTurns([] { return measure(20); }, [] { return measure(2000); });
    report.beside("a second of countdown", many[0], "ms", few[0], 1.5);
    report.beside("a frame of scrolling", many[1], "ms", few[1], 1.5);
    return report.status();
}
