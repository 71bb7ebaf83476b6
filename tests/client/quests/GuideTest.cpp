/*
 * Plays the guide that leads new players through quests: it shades the screen except for a hole
 * around the target, adds a hint and later offers the reward. Some tests dispatch the guide's
 * signals directly to put the target where they need it, others prepare quests in a given state
 * and follow what the game makes of them. Signals go out inside a game turn, and time must pass
 * before the screen shows their effect.
 */
#include "models/quests/QuestModel.h"
#include "models/quests/TutorialQuest.h"
#include "screens/quests/GuidanceShadingUi.h"
#include "screens/quests/TutorialHintUi.h"
#include "stage/Stage.h"
#include "support/GameTest.h"
#include "ui/guidance/GuideProperties.h"
#include "ui/guidance/GuideViewNames.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {
namespace {

class Guide : public GameTest {
protected:
    // Gives the middle of the icon as a point on the stage. The icon registers itself only when
    // the town is shown, so this needs enter() first.
    Point questIcon() {
        const auto* icon = get<TutorialUiRegistry>().getComponentByName(GuideViewNames::SIDE_BAR_QUEST_ICON);
        return icon->boundsIn(nullptr).center();
    }
    void lock() {
        game().inTurn([&] { get<QuestSignalMap>().dispatch(QuestSignalMap::LOCK_SCREEN_FOR_QUEST_ANIMATION); });
        pass(0.1);
    }
};

// A lock that nobody lifts must end by itself. The tap after about 0.1 seconds is swallowed, while
// the one some 6 seconds later opens the quests.
TEST_F(Guide, LetsOnlyItsTargetBeTappedAndNoLockLastsForEver) {
    settings.width = 1920;  // wide enough for the icon to stand beside the column
    settings.height = 1080;
    enter(R"({"newcomer": {"towns": [{}]}})");
    lock();
    tap(questIcon());
    pass(1);
    EXPECT_FALSE(shows("There are no active quests at the moment."));
    pass(5);
    tap(questIcon());
    see("There are no active quests at the moment.");
    play("back\n rest");

    // This time the guide takes over from the lock. With its target elsewhere the icon stays out
    // of reach, and once the target is moved onto the icon the same tap goes through.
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

TEST_F(Guide, NeverCoversItsTarget) {
    settings.width = 320, settings.height = 480;
    enter(R"({"newcomer": {"towns": [{}]}})");
    const double width = stage().get_stageWidth(), height = stage().get_stageHeight();
    // Places the target by fractions of the stage, so it does not depend on how the window is
    // scaled. From 0.4 to 0.6 of the width it is centred. Returns the hole after a second, when
    // the guide has had time to settle, and needs the shading to be on the stage.
    const auto pointAt = [&](double y, std::string_view direction) {
        GuideProperties pointing;
        pointing.target = Rect(0.4 * width, y * height, 0.2 * width, 0.05 * height);
        pointing.arrowDir = direction;
        pointing.npcTextureName = "hint_blue";
        // A long text makes the hint tall, which is the hard case on so small a stage.
        pointing.hintLabel = "Under this sign the woodcutters wait for you to say where their camp shall stand.";
        game().inTurn([&] { get<SetQuestPositionSignal>().dispatch(pointing); });
        pass(1);
        return find<GuidanceShadingUi>()->get_hole();
    };
    pointAt(0.5, GuideProperties::TOP);
    // A tap beside the hole brings up the button for skipping. With the target at the very top the
    // button must then move below the hole.
    tap(Point(5, 0.9 * height));
    see("Skip tutorial");
    const Rect atTheTop = pointAt(0, GuideProperties::BOTTOM);
    for (const auto& text : script().visibleTexts())
        if (text.text == "Skip tutorial") {
            EXPECT_GT(text.place.y, atTheTop.bottom());
        }

    // The hint doesn't cover the thing that it speaks of, either.
    GuideProperties pointing;
    pointing.target = Rect(0.1 * width, 0.9 * height, 0.8 * width, 0.06 * height);
    // The subject fills the stage from 0.3 to 0.9 of its height and the target from 0.9 to 0.96,
    // so the hint has to find room in the upper three tenths.
    pointing.subject = Rect(0, 0.3 * height, width, 0.6 * height);
    pointing.arrowDir = GuideProperties::TOP;
    pointing.hintLabel = "Now give the orders to attack.";
    game().inTurn([&] { get<SetQuestPositionSignal>().dispatch(pointing); });
    pass(1);
    EXPECT_TRUE(find<TutorialHintUi>()->boundsIn(nullptr).intersected(pointing.subject).isEmpty());

    // At 0.95 the target, which is 0.05 high, ends exactly at the lower edge, and at 0 it begins
    // at the upper one. At both ends one side has no room for a hint, whatever the arrow's
    // direction says.
    for (const double y : {0.0, 0.2, 0.5, 0.8, 0.95})
        for (const auto direction : {GuideProperties::TOP, GuideProperties::BOTTOM, GuideProperties::RIGHT}) {
            const Rect hole = pointAt(y, direction);
            pass(1);
            const Rect hint = find<TutorialHintUi>()->boundsIn(nullptr);
            EXPECT_TRUE(hint.intersected(hole).isEmpty()) << y << direction;
            EXPECT_TRUE(hint.y >= 0 && hint.bottom() <= height) << y << direction;
        }
}

TEST_F(Guide, LeavesWithItsQuest) {
    enter(R"({"newcomer": {"towns": [{}]}, "records": {"quests": [{"quest": "BuildStonerQuest"}]}})");
    const std::string way = "Enter your city to manage it.";
    tap("#questButton");
    see(way);
    game().inTurn([&] {  // the player has done the quest on another device, and no other quest follows
        get<QuestModel>().processBackboneUpdate(
            JsonValue::parse(R"({"progressable_id": "BuildStonerQuest", "state": "closed"})"));
    });
    seeNo(way);
    // The hint has gone already. The shading must go too, or it would swallow taps with no quest
    // left to lead the player on.
    pass(7);
    EXPECT_FALSE(find<GuidanceShadingUi>());
}

TEST_F(Guide, CongratulatesOnceAfterTheQuestThatIsFoundInTheList) {
    enter(R"({"newcomer": {"towns": [{}]}, "records": {"quests": [
        {"quest": "BuildLumberMinorQuest", "state": "satisfied"}, {"quest": "BuildStorageQuest"}]}})");
    see("Collect reward");  // the quest is done already, so no arrow points to it
    EXPECT_EQ(get<QuestModel>().guidedQuest, nullptr);
    tap("Collect reward");
    see("Congratulations!");
    tap("Continue");
    seeNo("Congratulations!");
    const auto storage = get<QuestModel>().getQuestByProgressableId("BuildStorageQuest");
    EXPECT_EQ(get<QuestModel>().guidedQuest, storage);
    // Starting the guidance again must not repeat the praise, since the next quest is already the
    // guided one.
    game().inTurn([&] { get<QuestModel>().startTutorialGuidance(); });
    pass(2);
    EXPECT_FALSE(shows("Congratulations!"));
}

// With two finished quests the order is reward, praise, reward: the second must wait until the
// praise for the first has been read.
TEST_F(Guide, CongratulatesBeforeTheRewardThatIsAlreadyEarned) {
    enter(R"({"newcomer": {"towns": [{}]}, "records": {"quests": [
        {"quest": "BuildLumberMinorQuest", "state": "satisfied"}, {"quest": "BuildStorageQuest", "state": "satisfied"}]}})");
    tap("Collect reward");
    see("Congratulations!");
    tap("Continue");
    see("Collect reward");
}

}  // namespace
}  // namespace korvadia
