#include "models/quests/QuestModel.h"
#include "models/quests/TutorialQuest.h"
#include "support/GameTest.h"
#include "ui/guidance/GuideProperties.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {
namespace {

class Guide : public GameTest {
protected:
    Point questIcon() {
        const auto* icon = get<TutorialUiRegistry>().getComponentByName(GuideViewNames::SIDE_BAR_QUEST_ICON);
        return icon->boundsIn(nullptr).center();
    }
    void lock() {
        game().inTurn([&] { get<QuestSignalMap>().dispatch(QuestSignalMap::LOCK_SCREEN_FOR_QUEST_ANIMATION); });
        pass(0.1);
    }
};

TEST_F(Guide, LetsOnlyHisTargetBeTappedAndNoLockLastsForEver) {
    enter(R"({"newcomer": {"towns": [{}]}})");
    lock();
    tap(questIcon());
    pass(1);
    EXPECT_FALSE(shows("There are no active quests at the moment."));
    pass(5);
    tap(questIcon());
    see("There are no active quests at the moment.");
    play("back\n rest");

    lock();
    GuideProperties pointing;
    pointing.target = Rect(300, 500, 100, 100);
    pointing.arrowDir = GuideProperties::TOP;
    game().inTurn([&] { get<SetQuestPositionSignal>().dispatch(pointing); });
    pass(1);
    tap(questIcon());
    pass(1);
    EXPECT_FALSE(shows("There are no active quests at the moment."));
    pointing.target = Rect(questIcon().x, questIcon().y, 1, 1);
    game().inTurn([&] { get<SetQuestPositionSignal>().dispatch(pointing); });
    pass(1);
    tap(questIcon());
    see("There are no active quests at the moment.");
}

TEST_F(Guide, CongratulatesOnceAfterTheQuestThatIsFoundInTheList) {
    enter(R"({"newcomer": {"towns": [{}]}, "records": {"quests": [
        {"quest": "BuildLumberMinorQuest", "state": "satisfied"}, {"quest": "BuildStorageQuest"}]}})");
    see("Collect reward");  // it is done already: no arrow leads to it
    EXPECT_EQ(get<QuestModel>().guidedQuest, nullptr);
    tap("Collect reward");
    see("Congratulations!");
    tap("Continue");
    seeNo("Congratulations!");
    const auto storage = get<QuestModel>().getQuestByProgressableId("BuildStorageQuest");
    EXPECT_EQ(get<QuestModel>().guidedQuest, storage);
    game().inTurn([&] { get<QuestModel>().startTutorialGuidance(); });
    pass(2);
    EXPECT_FALSE(shows("Congratulations!"));
}

}  // namespace
}  // namespace korvadia
