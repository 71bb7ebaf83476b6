/*
 * Shows progress bars that run towards a finish time and resource bars for a town. All times are
 * offsets from one reading of the server's clock, so the bars agree with each other.
 */
#include "playtest/gallery/GalleryPage.h"
#include "server/time/HeartbeatModel.h"
#include "ui/bars/CountdownBars.h"
#include "widgets/resourcebars/TripleResourceBar.h"

namespace korvadia {

void showCountdowns(GalleryPage& page) {
    // The server's time is in milliseconds, while the finish times below are in seconds.
    const int now = toInt(page.injector.get<HeartbeatModel>().get_currentServertime() / 1000);
    const struct {
        const char* style;
        int left;
        bool isAscending;
    } bars[] = {{"blue_progressbar", 90030, false},
                {"red_progressbar", 20000, true},
                {"techTreeProgressBarGreen", -1, true},
                {"techTreeProgressBarRed", -1, false}};
    auto* const running = page.part("Running and ended");
    for (const auto [style, left, isAscending] : bars) {
        auto* const bar = running->add<ProgressBarWithHeartbeat>(style);
        bar->set_finishTime(now + left);
        // With 90030 of 100000 seconds left, about a tenth has passed; with 20000 left, four
        // fifths. A value of -1 ended a second ago.
        bar->set_totalDuration(100000);
        bar->set_isAscending(isAscending);
    }
    for (const int left : {600, 1}) {
        auto* const bar = running->add<ProgressBarWithDuration>("barracks-progress-bar-name");
        bar->set_toBecompletedAt(now + left);
        bar->set_duration(1000);
        // Passes the time back in milliseconds. The factor is a double because the product would
        // not fit into an int.
        bar->onHeartbeat(now * 1000.0);
    }

    auto* const coming = page.part("With goods on their way")->add<TripleResourceBar>();
    auto* const stored = page.part("The warehouse")->add<TripleStorageResourceBar>();
    for (const auto& [type, amount] : {std::pair{"wood", 0}, {"stone", 16400}, {"iron", 25500}}) {
        // The cast gives both bars one type, which the list needs.
        for (auto* bars : {coming, static_cast<TripleResourceBar*>(stored)}) {
            bars->setMaxValue(25500, type);
            bars->setValue(amount, type);
        }
        coming->setOffset(amount / 3, type);
        stored->setSafeValue(3500, type);
        // Nine seconds for each missing unit: stone lacks 9100, which makes 81900 seconds, and
        // full iron gives 0.
        stored->setCountdown((25500 - amount) * 9, type);
        stored->setTimestamp(now + (25500 - amount) * 9, type);
    }
}

}  // namespace korvadia
