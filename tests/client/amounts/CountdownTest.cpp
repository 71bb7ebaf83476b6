/*
 * Checks the bars that count down to a moment of the server's clock: when they tell their events,
 * what share they show, and when a warehouse bar takes over a new countdown. The tests move the
 * clock with pass and compare captions, values and the events told. Most events are caught on the
 * column and not on the bar, so a control must be put before the test listens on paper.
 */
#include "client/amounts/ControlsOnPaper.h"
#include "models/warehouse/BuildingStorageModel.h"
#include "models/warehouse/BuildingStorageVO.h"
#include "server/time/HeartbeatModel.h"
#include "ui/bars/CountdownBars.h"
#include "widgets/resourcebars/TripleResourceBar.h"

namespace korvadia {
namespace {

class Countdown : public ControlsOnPaper {
protected:
    // Milliseconds become whole seconds, the unit in which the bars take their end.
    int now() { return static_cast<int>(get<HeartbeatModel>().get_currentServertime() / 1000); }
    std::string caption(Container& bar) {
        for (int i = 0; i < bar.numChildren(); ++i)
            if (auto* text = dynamic_cast<TextRenderer*>(bar.childAt(i))) return text->get_text();
        return {};
    }
};

TEST_F(Countdown, TellsItsThresholdAndItsEndOnce) {
    auto* const bar = put<ProgressBarWithHeartbeat>("blue_progressbar");
    bar->set_finishTime(now() + 900);
    bar->set_totalDuration(1000);
    bar->set_remainingSecondsEventThreshold(600);
    std::vector<std::string> told;
    paper->on(ProgressBarWithHeartbeat::REMAINING_SECONDS_THRESHOLD, this, [&] { told.push_back(caption(*bar)); });
    paper->on(ProgressBarWithHeartbeat::PROGRESS_BAR_FINISHED, this, [&] { told.push_back("end " + caption(*bar)); });
    // 900 - 400 leaves 500 seconds, so the threshold of 600 is crossed on the way and is told at
    // 599, as 00:09:59.
    pass(400);
    // The remaining 500 seconds run out during the 700 in the background, so the end is told late,
    // but once and with a caption of zero.
    play("background\n wait 700\n foreground\n wait 5");
    EXPECT_THAT(told, testing::ElementsAre("00:09:59", "end 00:00:00"));
    EXPECT_EQ(bar->get_value(), 0);
}

TEST_F(Countdown, ShowsItsShareInWholePercent) {
    auto* const bar = put<ProgressBarWithHeartbeat>();
    // Ascending bars show the time that has run: 45 of 60 left means 15 / 60, or 25 percent. More
    // time left than the total, a total of 0 and an end in the past must stay within 0 to 100.
    const struct {
        int left, total;
        bool isAscending;
        int percent;
    } cases[] = {{29, 100, false, 29}, {45, 60, true, 25}, {90, 60, false, 100},
                 {90, 60, true, 0},    {5, 0, true, 0},    {-5, 60, true, 100}};
    for (const auto [left, total, isAscending, percent] : cases) {
        bar->set_finishTime(1000 + left);
        bar->set_totalDuration(total);
        bar->set_isAscending(isAscending);
        // 1000.9 seconds count as second 1000, so 29 are left and not 28.
        bar->onHeartbeat(1000'900);
        bar->validate();
        EXPECT_EQ(bar->get_value(), percent) << left << " of " << total;
    }
}

TEST_F(Countdown, MayBeTakenAwayByWhoHearsItsEnd) {
    auto* const bar = put<ProgressBarWithHeartbeat>();
    // The end is already past, so the threshold of 3 is crossed too and its listener removes the
    // bar while the bar is still dispatching.
    bar->set_finishTime(now() - 5);
    bar->set_totalDuration(10);
    bar->set_remainingSecondsEventThreshold(3);
    paper->on(ProgressBarWithHeartbeat::REMAINING_SECONDS_THRESHOLD, this, [&] { bar->removeFromParent(true); });
    pass(3);
    EXPECT_EQ(paper->numChildren(), 0);
}

TEST_F(Countdown, ADurationCompletesOnlyIfItWasSeenRunning) {
    std::vector<std::string> completed;
    // The first bar ended a second ago and was not seen running; the second has 10 of its 20
    // seconds left.
    for (const int left : {-1, 10}) {
        auto* const bar = put<ProgressBarWithDuration>("barracks-progress-bar-name");
        bar->onCompleteParam = std::to_string(left);
        bar->set_duration(20);
        bar->set_toBecompletedAt(now() + left);
    }
    paper->on(ProgressBarWithDuration::ON_PROGRESS_COMPLETE, this,
              [&](std::string which) { completed.push_back(which); });
    // With 5 of 20 seconds left 15 have run, which is 75 percent.
    see("Ends in 00:00:05");
    EXPECT_EQ(find<ProgressBarWithDuration>()->get_value(), 75);
    see("Completed");
    pass(3);
    EXPECT_THAT(completed, testing::ElementsAre("10"));
}

TEST_F(Countdown, NewAmountsDoNotRestartTheWarehouse) {
    auto* const bars = put<TripleStorageResourceBar>();
    Ref<BuildingStorageVO> storage;
    // The answer is kept, because the test changes it below and hands it in again.
    get<StorageDataSignal>().add(this, [&](Ref<BuildingStorageVO> answer) { bars->set_data(*(storage = answer)); });
    get<BuildingStorageModel>().getStorageData(true);
    see("Full in");
    auto& wood = static_cast<StorageResourceBar&>(bars->getResourceBar("wood"));
    const double height = wood.get_height();
    const int told = storage->getCountdown("wood");
    // The device jumps ahead by an hour, yet the countdown may lose just the 60 seconds that pass.
    game().loop.drive(game().loop.wallTime() + 3'600'000);  // the player sets his device's clock
    pass(60);
    storage->storageObjects[0].currentValue += 2;
    bars->set_data(*storage);
    EXPECT_NEAR(wood.get_countdown(), told - 60, 1);
    EXPECT_EQ(wood.get_currentAmount(), 1202);
    // Until this call new data changes the amount and leaves the countdown running; after it the
    // same data sets the countdown back to its full length.
    bars->allowCountdownUpdate();
    bars->set_data(*storage);
    EXPECT_EQ(wood.get_countdown(), told);

    // The reference keeps the bars alive while they have no parent.
    const Ref<TripleStorageResourceBar> kept = bars;
    bars->removeFromParent();
    pass(600);
    bars->setCountdown(5000, "wood");
    paper->addChild(kept);
    EXPECT_EQ(wood.get_countdown(), 5000) << "time that passed before the answer does not count";

    bars->setOffset(500, "stone");
    see("+500");
    checkPicture();
    // Full stores have no countdown, and its line must vanish without changing the height of the
    // bar.
    for (const char* type : {"wood", "stone", "iron"}) bars->setValue(storage->getMaxValue(type), type);
    seeNo("Full in");
    EXPECT_EQ(wood.get_height(), height);
    EXPECT_THROW(bars->setValue(1, "gold"), std::invalid_argument);
}

}  // namespace
}  // namespace korvadia
