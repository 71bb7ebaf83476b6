#include "models/quests/ProgressableStatusModel.h"
#include "models/quests/QuestModel.h"
#include "models/quests/TutorialQuest.h"
#include "models/town/TownModel.h"
#include "practice/Town.h"
#include "server/sync/RemoteNotificationModel.h"
#include "stage/Stage.h"
#include "support/GameTest.h"
#include "ui/guidance/GuideProperties.h"
#include "widgets/resources/AnimatedResource.h"
#include "widgets/rewards/AnimationLayer.h"

namespace korvadia {

namespace {

const std::string WITH_QUESTS = R"({"worlds": {"de1": {"quests": true}}})";

class Quests : public GameTest {
protected:
    Ref<TutorialQuest> quest(std::string_view key) { return get<QuestModel>().getQuestByProgressableId(key); }

    // As if he had built it, in all his towns.
    void build(std::string_view building, int level) {
        inWorld([&](practice::World& world) {
            for (auto& [id, town] : world.table("towns")) practice::setLevel(town, building, level);
        });
        fetch();
    }
    void fetch() {
        game().inTurn([&] { get<RemoteNotificationModel>().triggerManualNotificationDataUpdate(); });
        pass(0.1);
    }
    std::string woodInHeader() { return find<AnimatedResource>()->get_text(); }
};

TEST_F(Quests, TheFirstIsPaidOnceAndTheNextOpensByItself) {
    enter({}, WITH_QUESTS);
    see("Greetings, mortal!");
    EXPECT_FALSE(script().player.look().find<Button>()->get_name() == "close");
    play("logout");
    enter();
    see("Greetings, mortal!");  // he had not come further

    tap("Continue");
    see("Your task");
    EXPECT_TRUE(shows("Game tip") && shows("Your reward"));
    shot("quest-first");
    tap("Continue");
    seeNo("Your task");

    // He sees what he has built before he is told.
    build("lumber", 3);
    pass(0.5);
    EXPECT_FALSE(shows("Collect reward"));
    see("Collect reward");
    shot("quest-reward");

    play("fault refuse ApiProgressable.progressTo");
    tap("Collect reward");
    pass(1);
    const std::string before = woodInHeader();
    play("fault cut ApiProgressable.progressTo");
    tap("Collect reward");
    see("Retry");
    tap("Retry");
    pass(0.6);
    EXPECT_EQ(woodInHeader(), before);
    EXPECT_EQ(quest("StartTutorialQuest"), nullptr);
    see(quest("BuildStonerQuest")->getTitle());
    EXPECT_NE(woodInHeader(), before);
    inWorld([](practice::World& world) { EXPECT_EQ(world.table("quests").size(), 1u); });
}

}  // namespace

}  // namespace korvadia
