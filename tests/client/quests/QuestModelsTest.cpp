/*
 * Feeds JSON to the client's quest models as a player's starting data or as later changes, and
 * checks what the models make of it. The first half covers tutorial quests and their rewards, the
 * second island quests, where two sides share one quest. enter loads the starting data that change
 * then builds on, so it comes first. Announcements are gathered by listeners and requests by
 * takeCalls, which lets a test tell a silent change from one that was told or sent.
 */
#include "foundation/device/DeviceStorageHelper.h"
#include "models/quests/IslandQuestsModel.h"
#include "models/quests/ProgressableStatusModel.h"
#include "models/quests/QuestModel.h"
#include "models/quests/TutorialQuest.h"
#include "server/Credentials.h"
#include "support/ToldWorld.h"

namespace korvadia {

namespace {

using testing::ElementsAre;

class TutorialQuests : public ToldWorld {
protected:
    // The extra text goes right before the closing brace, so it has to begin with a comma.
    static std::string quest(const std::string& key, const std::string& state, const std::string& more = "") {
        return R"({"progressable_id":")" + key + R"(","state":")" + state + "\"" + more + "}";
    }
    Ref<QuestReward> rewardOf(const char* raw) {
        return QuestRewardFactory::getRewardForRawData(JsonValue::parse(raw));
    }

    QuestModel& quests = get<QuestModel>();
};

TEST_F(TutorialQuests, FollowTheirStates) {
    enter(R"({"progressables":[)" +
          quest("StartTutorialQuest", "running",
                R"(,"progress":[0,1],"static_data":{"name":"Wood","tasks":[{},{},{}]})") +
          "," + quest("Unheard", "running") + "]}");
    const auto start = quests.get_currentlyActiveGuidedQuest();
    // There are three tasks but two progress entries; the task without an entry counts as not
    // done.
    EXPECT_THAT(start->conditionStates, ElementsAre(false, true, false));
    EXPECT_EQ(quests.getQuestByProgressableId("Unheard"), nullptr);

    quests.questSignalMap->add(QuestSignalMap::QUEST_DATA_UPDATED, &ear, &Ear::hear);
    change("TutorialQuest", quest("StartTutorialQuest", "running", R"(,"read":true)"));
    change("TutorialQuest", quest("BuildFarmQuest", "closed"));
    // Marking a running quest as read and hearing of a closed quest for the first time both stay
    // silent.
    EXPECT_EQ(ear.times, 0);
    EXPECT_FALSE(quests.isQuestUnread("StartTutorialQuest"));

    // Progress may also come as progress_new, and 1, 2 and 1 all count as done. The quest object
    // from before is updated in place and keeps its title, as this change has no static_data.
    change("TutorialQuest", quest("StartTutorialQuest", "satisfied", R"(,"progress_new":{"state":[1,2,1]})"));
    EXPECT_THAT(start->conditionStates, ElementsAre(true, true, true));
    EXPECT_EQ(start->getTitle(), "Wood");
    EXPECT_TRUE(quests.get_isTutorialGuidanceActive());

    change("TutorialQuest", quest("StartTutorialQuest", "closed"));
    change("TutorialQuest", quest("PremiumCuratorQuest", "running"));
    // The three changes since the check for 0 are told: satisfied, closed and the new curator
    // quest, which is running but brings no guidance.
    EXPECT_EQ(ear.times, 3);
    EXPECT_FALSE(quests.get_isTutorialGuidanceActive());
    EXPECT_THAT(quests.get_freeTrialAdvisorData(), ElementsAre("curator"));
}

TEST_F(TutorialQuests, GuideNobodyWhoHasHiddenTheGuidesOrHasNoQuests) {
    enter("{}");
    // Without a progressables list in enter this change is dropped; an empty list, as in the
    // sorting test, is enough to have it taken.
    change("TutorialQuest", quest("StartTutorialQuest", "running"));
    EXPECT_FALSE(quests.isQuestRunning("StartTutorialQuest"));

    Credentials player;
    player.worldId = "de1";
    player.playerId = 7;
    quests.set_playerCredentials(player);
    // The key joins worldId and playerId, so de1 and 7 give de1_7.
    DeviceStorageHelper::saveHideGuidesData("de1_7");
    enter(R"({"progressables":[)" + quest("StartTutorialQuest", "running") + "]}");
    EXPECT_TRUE(quests.get_isAnyGuidedQuestActive());
    EXPECT_FALSE(quests.get_isTutorialGuidanceActive());
}

TEST_F(TutorialQuests, AreListedSatisfiedFirstThenGuidedThenByGiver) {
    const std::vector<std::string> order = {"RegisterAsGuestQuest",  "ConquerFarmQuest",       "BuildMainLevel21Quest",
                                            "BuildWallLevel15Quest", "BuildDocksLevel30Quest", "ConfirmEmailQuest"};
    enter(R"({"progressables":[]})");
    for (const auto& key : order) change("TutorialQuest", quest(key, key == order[0] ? "satisfied" : "running"));
    std::vector<std::string> listed;
    for (const auto& one : quests.convertQuestMapToSortedVector()) listed.push_back(one->progressableId);
    EXPECT_EQ(listed, order);
}

TEST_F(TutorialQuests, BringRewardsOfEveryKind) {
    enter(R"({"feature_flags":{},"ground_units_map":["sword"],"data_powers":{"bolt":{"id":"bolt"}},
              "available_gods":["hera"],"data_gods":{"hera":{"id":"hera","name":"Hera"}}})");
    const auto amounts = [&](const char* raw) { return as<ResourceReward>(rewardOf(raw))->resourceElement; };
    EXPECT_EQ(amounts(R"({"type":"resources","data":{"iron":30}})")->get_iron(), 30);
    EXPECT_EQ(amounts(R"({"type":"culture","data":{"culture":2}})")->culturePoints, 2);
    EXPECT_EQ(as<GodBoundFavorVo>(amounts(R"({"type":"favor","data":{"favor":9,"god":"hera"}})"))->god->name, "Hera");
    EXPECT_EQ(as<UnitReward>(rewardOf(R"({"type":"units","data":{"sword":4}})"))->units.at(0)->count, 4);
    EXPECT_EQ(rewardOf(R"({"type":"power","data":{"bolt":1},"configuration":{}})")->type, "power");
    // A power without a configuration gives null although bolt is known, while an unheard type
    // gives a reward of type unknown.
    EXPECT_EQ(rewardOf(R"({"type":"power","data":{"bolt":1}})"), nullptr);
    EXPECT_EQ(rewardOf(R"({"type":"glory"})")->type, "unknown");
}

class IslandQuests : public ToldWorld {
protected:
    // Two of the four rewards of side 1 remain: pest is for phase 1 while the player is in phase
    // 2, and lost isn't a known power. instant_currency fits the phase and bolt names none. For
    // bolt, cf_on is amount and cf is 3, which makes its level 3.
    IslandQuests() {
        enter(R"({"feature_flags":{},"player":{"player_game_phase":2},
            "data_powers":{"bolt":{"id":"bolt"},"pest":{"id":"pest"},"instant_currency":{"id":"instant_currency"}},
            "progressables":[)" +
              side(1, "viable", R"(,"configuration":{"cf":3},"static_data":{"rewards":[
                {"type":"power","data":{"pest":1},"configuration":{},"player_game_phase":1},
                {"type":"power","data":{"lost":1},"configuration":{}},
                {"type":"power","data":{"instant_currency":1},"configuration":{},"player_game_phase":2},
                {"type":"power","data":{"bolt":1},"configuration":{"cf_on":"amount"}}]},
                "dynamic_data":{"island_id":12,"absolute_coordinates":{"abs_x":5,"abs_y":6},"chunks":{"cx":[3],"cy":[4]}})") +
              "," + side(2, "viable") + "]}");
        quests.get_updateSignal().add(
            &ear, [this](const IslandQuestUpdateData& change) { told.push_back(change.updatedProperties); });
    }
    static std::string side(int id, const std::string& state, const std::string& more = "") {
        return R"({"is_island_quest":true,"id":)" + std::to_string(id) + R"(,"progressable_id":"Crusade)" +
               (id == 1 ? "Good" : "Evil") + R"(IslandQuest","state":")" + state + "\"" + more + "}";
    }

    IslandQuestsModel& quests = get<IslandQuestsModel>();
    std::vector<int> told;
};

TEST_F(IslandQuests, HaveTheRewardsOfThePlayersPhase) {
    const auto good = quests.getIslandQuestProgressableById(1);
    EXPECT_EQ(good->rewardList.size(), 2u);
    EXPECT_EQ(good->get_powerReward()->power->powerType, "bolt");
    EXPECT_EQ(good->get_powerReward()->power->get_level(), 3);
    EXPECT_EQ(quests.get_viableIslandQuestAmount(), 1);
    EXPECT_THAT(quests.getIslandQuestByCoordinates({5, 6})->getDescription(), testing::HasSubstr("sacrilege"));
}

TEST_F(IslandQuests, CountAsOneUntilTheyAreRead) {
    auto& status = get<ProgressableStatusModel>();
    EXPECT_EQ(status.get_unreadProgressableCount(), 1);
    const auto quest = quests.getIslandQuestByCoordinates({5, 6});
    status.markIslandQuestProgressablesAsRead(quest->get_progressableList());
    EXPECT_EQ(takeCalls().size(), 2u);
    for (const auto& side : quest->get_progressableList()) status.updateIslandQuestProgressable(*side);
    EXPECT_EQ(status.get_unreadProgressableCount(), 0);
    EXPECT_TRUE(quest->get_isRead());

    change("IslandQuest",
           R"({"is_island_quest":true,"id":9,"progressable_id":"PestGoodIslandQuest","state":"viable"})");
    EXPECT_EQ(status.get_unreadProgressableCount(), 1);
}

TEST_F(IslandQuests, CountTheirWaitInWholePercent) {
    // The time passed in is 1000900 milliseconds, just past second 1000, so wait_till lies about
    // left seconds ahead. With 30 of 120 left, 90 are over: 75 percent. With 1 of 3600 left, 99.97
    // is cut to 99, so a wait that isn't over doesn't show 100. An overdue wait stays at 100, and
    // a wait of 0 gives 100 instead of a division by zero.
    const auto progress = [](int left, int wait) {
        return IslandQuestProgressable::parse(
                   JsonValue::parse(R"({"state":"running","configuration":{"time_to_wait":)" + std::to_string(wait) +
                                    R"(},"progress":{"wait_till":)" + std::to_string(1000 + left) + "}}"))
            ->getProgress(1000'900);
    };
    EXPECT_EQ(progress(30, 120), 75);
    EXPECT_EQ(progress(1, 3600), 99);
    EXPECT_EQ(progress(3599, 3600), 0);
    EXPECT_EQ(progress(-5, 3600), 100);
    EXPECT_EQ(progress(5, 0), 100);
}

TEST_F(IslandQuests, StartAWaitOnceTheirOwnSideIsRunning) {
    const std::string wait = R"(,"static_data":{"challenge_type":"wait_time"})";
    const auto decide = [&] {
        change("IslandQuest", side(1, "viable", wait));
        quests.decideForProgressable(*quests.getIslandQuestProgressableById(1), 7);
        takeCalls();
    };
    decide();
    change("IslandQuest", side(2, "aborted"));
    EXPECT_THAT(takeCalls(), testing::IsEmpty());
    change("IslandQuest", side(1, "running", wait));
    change("IslandQuest", side(1, "running", wait));
    // Side 1 was decided for, so its change to running sends the challenge, once for two equal
    // changes. The abort of side 2 sent nothing.
    EXPECT_THAT(takeCalls(), ElementsAre(testing::StartsWith("ApiIslandQuests.challenge")));
    while (!http.open.empty()) answer("{}");

    decide();
    // After a refused decision the side may turn to running without a challenge being sent.
    refuse("The gods are against it.");
    change("IslandQuest", side(1, "running", wait));
    EXPECT_THAT(takeCalls(), testing::IsEmpty());
}

TEST_F(IslandQuests, KeepTheirPlaceUntilTheyAreClosed) {
    quests.updateCurrentActiveIslandForEachIslandQuest(12);
    change("IslandQuest", side(2, "aborted"));
    // This change carries no coordinates or island, so the quest has to keep its place from
    // before.
    change("IslandQuest", side(1, "running"));
    const auto quest = quests.getIslandQuestByCoordinates({5, 6});
    EXPECT_EQ(quest->getStatus(), "running");
    EXPECT_EQ(quest->get_islandId(), 12);
    EXPECT_TRUE(quest->isEnabled());

    change("IslandQuest", side(1, "closed"));
    // One closed side takes the whole quest off the list. Both sides can still be found among the
    // deleted ones, side 1 with its chunk.
    EXPECT_THAT(quests.get_islandQuestsAsVector(), testing::IsEmpty());
    EXPECT_THAT(quests.getRecentlyDeletedProgressableById(1)->chunksY, ElementsAre(4));
    EXPECT_NE(quests.getRecentlyDeletedProgressableById(2), nullptr);

    change("IslandQuest", side(3, "closed"));
    change("IslandQuest", side(4, "viable"));
    remove("IslandQuest", 4);
    EXPECT_NE(quests.getRecentlyDeletedProgressableById(4), nullptr);
    // Six changes, six entries: closing side 1 and removing side 4 give 2, the new side 4 gives 1,
    // and the rest 0, even side 3, which was closed when it came.
    EXPECT_THAT(told, ElementsAre(0, 0, 2, 0, 1, 2));
}

}  // namespace

}  // namespace korvadia
