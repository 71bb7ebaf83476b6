/*
 * Plays the game through its screen against a practice world, following quests from the first
 * greeting to their rewards, and then the question for a rating. A test changes the practice world
 * directly, as if the player had built something, and lets the client fetch the news. see waits
 * for a text to come up, while shows looks at that moment, which is why pass often comes before a
 * check that something stays away.
 */
#include "foundation/device/DeviceStorageHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "models/player/PlayerModel.h"
#include "models/quests/ProgressableStatusModel.h"
#include "models/quests/QuestModel.h"
#include "models/quests/TutorialQuest.h"
#include "models/rating/RateAppCommand.h"
#include "practice/Town.h"
#include "practice/rules/Quests.h"
#include "server/Credentials.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"
#include "ui/guidance/GuideProperties.h"
#include "widgets/resources/AnimatedResource.h"

namespace korvadia {

namespace {

// A new player whose town has no buildings yet.
constexpr const char* NEWCOMER = R"({"newcomer": {"towns": [{}]}, "any_world": {"quests": true}})";

class Quests : public GameTest {
protected:
    Ref<TutorialQuest> quest(std::string_view key) { return get<QuestModel>().getQuestByProgressableId(key); }

    // Sets a building's level in all towns, as if the player had built it.
    void build(std::string_view building, int level) {
        inWorld([&](practice::World& world) {
            for (auto& [id, town] : world.table("towns")) practice::setLevel(town, building, level);
        });
        fetch();
    }
    // Asks for the news at once and gives the client a moment to take them in, so conditionStates
    // can be checked right after build.
    void fetch() {
        game().inTurn([&] { get<RemoteNotificationModel>().triggerManualNotificationDataUpdate(); });
        pass(0.1);
    }
    bool canClose() {
        return std::ranges::any_of(script().player.look().get_things(),
                                   [](auto& thing) { return thing.view->get_name() == "close"; });
    }
    std::string woodInHeader() { return find<AnimatedResource>()->get_text(); }
};

TEST_F(Quests, TheFirstQuestIsPaidOnceAndTheNextOpensByItself) {
    enter(NEWCOMER);
    see("Greetings, mortal!");
    EXPECT_FALSE(canClose());
    // The greeting has no close button, and back must not get round it either.
    back();
    see("Greetings, mortal!");
    play("logout");
    enter();
    see("Greetings, mortal!");  // the welcome wasn't finished before, so it comes again

    rest();
    key("return");
    see("Your task");
    EXPECT_TRUE(shows("Game tip") && shows("Your reward"));
    shot("quest-first");
    back();
    EXPECT_TRUE(shows("Your task"));
    key("return");
    seeNo("Your task");

    // The player sees the building before the news of the quest arrive.
    build("lumber", 3);
    pass(0.5);
    // Half a second after building, the reward window is still held back; see then waits for it.
    EXPECT_FALSE(shows("Collect reward"));
    see("Collect reward");
    shot("quest-reward");

    // The first try is refused and the second cut off. The reward can be tapped again after the
    // refusal, and the cut request is repeated with Retry.
    play("fault refuse ApiProgressable.progressTo");
    tap("Collect reward");
    pass(1);
    const std::string before = woodInHeader();
    play("fault cut ApiProgressable.progressTo");
    tap("Collect reward");
    see("Retry");
    tap("Retry");
    pass(0.6);
    // At 0.6 seconds the quest is gone from the model but the header still has the old amount; it
    // differs once the next quest has come up.
    EXPECT_EQ(woodInHeader(), before);
    EXPECT_EQ(quest("StartTutorialQuest"), nullptr);
    see(quest("BuildStonerQuest")->getTitle());
    EXPECT_NE(woodInHeader(), before);
    // One row: the first quest is gone and the next was opened once, despite the repeated request.
    inWorld([](practice::World& world) { EXPECT_EQ(world.table("quests").size(), 1u); });

    // The player wants no guide.
    tap("Continue");
    GuideProperties place;
    place.target = Rect(260, 700, 120, 120);
    place.arrowDir = GuideProperties::TOP;
    place.hintLabel = "Build here";
    place.npcTextureName = "hint_blue";
    game().inTurn([&] { get<SetQuestPositionSignal>().dispatch(place); });
    see("Build here");
    play("glimpse quest-guide.png");
    tap(Point(60, 900));
    tap("Skip tutorial");
    see("Do you really want to hide the guides permanently?");
    tap("OK");
    seeNo("Build here");
    play("logout");
    enter();
    // Gives a guide time to appear before its absence is checked. The quest itself can still be
    // reached through the list.
    pass(3);
    EXPECT_FALSE(shows("Your task"));
    open("QuestsListScreen");
    tap(quest("BuildStonerQuest")->getTitle());
    see("Your task");
}

TEST_F(Quests, TheListSaysWhatToDoAndNothingInterruptsTheReader) {
    enter("two-towns", R"({"records": {"quests": [
        {"quest": "BuildResourcesMajorQuest", "amounts": [35, 1, 40]},
        {"quest": "BuildMarketLevel10", "read": true, "reward": {"type": "resources", "amount": 900000}}]}})");
    const auto& status = get<ProgressableStatusModel>();
    const int unread = status.get_unreadProgressableCount();
    const std::string three = quest("BuildResourcesMajorQuest")->getTitle();
    // Of the amounts 35, 1 and 40, the towns meet the second from the start; lumber at level 35
    // meets the first later on.
    EXPECT_THAT(quest("BuildResourcesMajorQuest")->conditionStates, testing::ElementsAre(false, true, false));
    tap("#GuideViewNames.SIDE_BAR_QUEST_ICON");
    see("Unread");
    tap(three);
    see("Your task");
    EXPECT_EQ(status.get_unreadProgressableCount(), unread - 1);

    // This finishes the market quest while another is being read, so its reward has to wait until
    // that window is closed.
    build("market", 10);
    pass(1);
    EXPECT_TRUE(shows("Your task") && !shows("Collect reward"));
    build("lumber", 35);
    EXPECT_THAT(quest("BuildResourcesMajorQuest")->conditionStates, testing::ElementsAre(true, true, false));
    // With the Android flag set, back leaves the window open. The flag is static and would outlast
    // this test, so it is cleared again.
    KorvaDeviceCapabilities::isAndroid = true;
    back();
    EXPECT_TRUE(shows("Your task"));
    KorvaDeviceCapabilities::isAndroid = false;
    back();
    see("Collect reward");

    tap("Collect reward");
    see("Collect reward anyway?");
    takeCalls();
    // No keeps both the reward window and the quest, so the reward can still be collected; Yes
    // ends the quest.
    tap("No");
    seeNo("Collect reward anyway?");
    EXPECT_TRUE(shows("Collect reward") && quest("BuildMarketLevel10"));
    tap("Collect reward");
    tap("Yes");
    seeNo("Your reward");
    EXPECT_FALSE(quest("BuildMarketLevel10"));
}

TEST_F(Quests, TheOpenListFollowsWhatIsDone) {
    enter("two-towns", R"({"records": {"quests": [{"quest": "BuildMarketLevel10"}]}})");
    open("QuestsListScreen");
    see("Unread");
    // The open list moves the quest from Unread to Completed without being opened again.
    build("market", 10);
    see("Completed");
    EXPECT_FALSE(shows("Unread"));
}

TEST_F(Quests, AGuestGetsANameAndAnAccountOfHisOwn) {
    enter(NEWCOMER);
    // Closes every quest of the guide line for each player, so that the name quest is the one that
    // opens. The client learns of it by logging in again.
    inWorld([](practice::World& world) {
        world.table("quests").clear();
        for (auto& [id, player] : world.table("players"))
            for (const auto& rule : practice::questRules())
                if (rule.line == practice::QuestLine::Guide)
                    practice::list(player, "closed_quests").emplace_back(rule.id);
    });
    play("logout");
    enter();
    see("Player name");
    EXPECT_FALSE(canClose());
    const std::string guest = get<PlayerModel>().get_playerCredentials()->playerName;
    tap("Player name");
    // The guest's own present name counts as taken, and what was typed stays in the field.
    type(guest);
    tap("#questButton");
    see("This name is taken.");
    EXPECT_TRUE(shows(guest));
    shot("quest-name");
    tap(guest);
    key("control+a");
    type("Penelope");
    key("return");
    see("Collect reward");
    EXPECT_TRUE(canClose());  // the player can leave the reward, as the warehouse may be full
    tap("Collect reward");
    seeNo("Collect reward");

    // On the same day the quest doesn't open by itself again.
    pass(3);
    EXPECT_FALSE(shows("Password"));
    open("QuestsListScreen");
    play("throw 320,850 320,350\n rest");  // scrolls to the quest, which is the last one
    tap(quest("RegisterAsGuestQuest")->getTitle());
    tap("Email");
    type("penelope");
    tap("Password");
    type("abc");
    // Empties the list of calls, so the check below covers this press of the button alone.
    takeCalls();
    tap("#questButton");
    see("Your password must be at least 6 characters long!");
    EXPECT_TRUE(shows("Please enter a valid email address!"));
    shot("quest-registration");
    EXPECT_THAT(takeCalls(), testing::Not(testing::Contains("ApiPlayerGuest.setEmailAndPassword")));
    // Fields are found by the text they show: the password abc shows as three dots. abcdef has 6
    // characters, just the least allowed.
    for (const auto& [field, right] : {std::pair("•••", "abcdef"), {"penelope", "penelope@ithaca.example"}}) {
        tap(field);
        key("control+a");
        type(right);
    }
    tap("#questButton");
    tap("Collect reward");
    seeNo("Collect reward");
    back();  // gold doesn't fly to the header, but the pop-up must still close
    seeNo("Unread");
    play("logout");
    game().world.player = {"Penelope", "abcdef"};
    enter();
    see("New City");
}

TEST_F(Quests, TheQuestionForARatingLeadsToTheStoreAndComesBackUntilItIsAnswered) {
    settings.platform = "ios";
    std::string opened;
    enter();
    game().device.window.addressOpened.add(this, [&](const std::string& url) { opened = url; });
    const struct {
        const char *answer, *status;
    } answers[]{{"Remind me later", "later"}, {"Rate now", "never"}};
    for (const auto& [answer, status] : answers) {
        // In the first round the screen is opened by hand. The second relies on the stored status
        // later, with which this signal brings the question back.
        get<DailyLoginGiftCompleteSignal>().dispatch();
        // the player hasn't played long enough for the question to come by itself
        if (status == std::string("later")) open("RateAppScreen");
        see("Do you like Korvadia?");
        // Still empty in the second round too, so asking to be reminded didn't open the store.
        EXPECT_EQ(opened, "");
        tap(answer);
        seeNo("Do you like Korvadia?");
        EXPECT_EQ(DeviceStorageHelper::get_rateAppScreenStatus(), status);
    }
    EXPECT_THAT(opened, testing::EndsWith("/appstore"));
    get<DailyLoginGiftCompleteSignal>().dispatch();
    pass(1);
    EXPECT_FALSE(shows("Do you like Korvadia?"));

    // With later stored the question would come back, so its absence below is due to the cleared
    // iOS flag.
    DeviceStorageHelper::setRateAppStatus("later");
    KorvaDeviceCapabilities::isIOS = false;  // a desktop has no app store
    get<DailyLoginGiftCompleteSignal>().dispatch();
    pass(1);
    EXPECT_FALSE(shows("Do you like Korvadia?"));
}

}  // namespace

}  // namespace korvadia
