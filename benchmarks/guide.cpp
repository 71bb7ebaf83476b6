// The cost of the guide, whose arrow bounces for ever over a darkened town.

#include <iostream>

#include "Machine.h"
#include "Report.h"
#include "models/quests/QuestModel.h"
#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "ui/guidance/GuideProperties.h"

using namespace korvadia;

namespace {

// Opens the town overview in a game that paints every frame, and measures the processor time of a
// second of play, first for the town alone and then with the guide pointing at the storage. The
// status of the report becomes the exit code.
int measure(int width, int height) {
    PracticeGameSettings settings{.width = width, .height = height, .world = "grown", .paintsEveryFrame = true};
    settings.assets = KORVADIA_SOURCE "/build/assets";
    PracticeGame game(settings);
    Script script(game, std::cerr);
    script.runAll("enter\n open TownOverview\n wait 2\n rest");
    // The two seconds before the clock starts keep the effects of the last change out of the
    // average.
    const auto aSecond = [&] {
        constexpr int seconds = 10;
        game.pass(2);
        return bench::processorMs([&] { game.pass(seconds); }) / seconds;
    };

    // This must come first, as the guide stays once it has been shown.
    const double alone = aSecond();
    GuideProperties storage;
    const Point middle = script.player.placeOfName("storage");
    storage.target = Rect(middle.x - 60, middle.y - 60, 120, 120);
    storage.arrowDir = GuideProperties::TOP;
    storage.hintLabel = "Here your resources are kept.";
    storage.npcTextureName = "hint_blue";
    game.inTurn([&] { game.get<SetQuestPositionSignal>().dispatch(storage); });
    const double guided = aSecond();

    bench::Report report("The guide at " + std::to_string(width) + " x " + std::to_string(height));
    report.beside("a second with the arrow; of the town alone", guided, "ms", alone, 1.7);
    return report.status();
}

}  // namespace

int main() {
    const int phone = measure(640, 960), desktop = measure(1920, 1080);
    // Both sizes have been measured by now, so a failure of the first does not skip the second.
    return phone || desktop;
}
