// The cost of a list of 200 towns, compared with one of 20.

#include <iostream>

#include "Painted.h"
#include "Report.h"
#include "controls/List.h"
#include "messages/ViewStates.h"
#include "playtest/PracticeGame.h"
#include "playtest/Script.h"
#include "widgets/towns/SortButtons.h"

using namespace korvadia;

namespace {

struct Costs {
    double opening = 1e9, sorting = 1e9, scrolling = 1e9;
};

std::string worldWith(int towns) {
    std::string list;
    // 37 shares no factor with 20 or 200, so each number occurs once in the names, but out of
    // order: 0, 17, 14, 11 and so on for 20 towns. Sorting by name thus has work to do. The levels
    // repeat after 23 and 17 towns.
    for (int i = 0; i < towns; ++i)
        list += R"({"name": "Polis )" + std::to_string(i * 37 % towns) + R"(", "buildings": {"main": )" +
                std::to_string(1 + i % 23) + R"(, "farm": )" + std::to_string(10 + i % 17) + "}},";
    return R"({"advisors": {"curator": {"ends_in": 86400}}, "towns": [)" + list + "]}";
}

Costs costsWith(int towns) {
    PracticeGameSettings settings;
    settings.assets = KORVADIA_SOURCE "/build/assets";
    settings.world = worldWith(towns);
    settings.language = "en";
    PracticeGame game{settings};
    Script script{game, std::cerr};
    script.runAll("enter\n open TownOverview");
    Costs best;
    for (int run = 0; run < 7; ++run) {
        best.opening = std::min(
            best.opening, bench::answeredMs(game, [&] { game.get<NavigationSignal>().to(ViewStates::CITYLIST); }));
        // Looked up anew in each run, since the run before left the screen.
        List* const list = script.player.look().find<List>();
        // An opening that has not yet filled its rows would seem too cheap, so it must not count.
        if (!list || !list->rowAt(0) || list->get_dataProvider()->get_length() != towns)
            throw std::runtime_error("The list was not finished");
        script.run("rest");

        double sorting = 0, scrolling = 0;
        for (const char* order : {"points", "population", "name"}) {
            // Remembers the town on top. The check below relies on each order putting another town
            // there than the order before it did.
            const auto first = list->get_dataProvider()->getItemAt(0);
            auto* const button = script.player.look().find<SortButtons>()->childNamed(order);
            sorting += bench::answeredMs(game, [&] { button->raise(TRIGGERED, nullptr); });
            if (list->rowAt(0)->get_data() == first) throw std::runtime_error("The list was not sorted");
        }
        // The twenty steps add up to the height of the list: at a height of 800, each moves it by
        // 40.
        for (int step = 1; step <= 20; ++step)
            scrolling +=
                bench::answeredMs(game, [&] { list->set_verticalScrollPosition(step * list->get_height() / 20); });
        // After a whole height the second row must be gone from view, or the steps have moved
        // nothing.
        if (list->rowAt(1)) throw std::runtime_error("The list was not scrolled");
        // The sums become averages for one sorting and one frame; of these, the fastest run is
        // kept.
        best.sorting = std::min(best.sorting, sorting / 3);
        best.scrolling = std::min(best.scrolling, scrolling / 20);
        script.runAll("back\n rest");
    }
    return best;
}

}  // namespace

int main() {
    const Costs few = costsWith(20), many = costsWith(200);
    bench::Report report("The list of 200 towns, beside that of 20");
    report.beside("opening", many.opening, "ms", few.opening, 1.5);
    report.beside("sorting", many.sorting, "ms", few.sorting, 1.5);
    report.beside("a frame of scrolling", many.scrolling, "ms", few.scrolling, 1.5);
    return report.status();
}
