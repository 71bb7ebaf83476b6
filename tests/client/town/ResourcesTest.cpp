/*
 * Checks how a stock of resources counts and compares, and when a player is asked before part of a
 * gain is lost. The fixture enters one town that is nearly full, and claim sends a gain with a
 * callback through CheckResourceOverflowSignal. Either the callback runs at once, or a dialog
 * holds it back until the player agrees. The shared ear records both.
 */
#include "models/player/PlayerSettingsModel.h"
#include "models/quests/QuestReward.h"
#include "models/town/CheckResourceOverflow.h"
#include "models/town/DataResources.h"
#include "models/town/ResourceDialogData.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(Resources, AreReadAsWholeNumbers) {
    EXPECT_EQ(ResourcesVo().get_wood(), 0);
    ResourcesVo stock(10.6, 10.1, 7);
    // Adding tells whether the whole number has risen: 10.6 + 0.5 passes 11, while 10.1 + 0.2
    // stays at 10. equals compares whole numbers too and passes over the fourth value, 99.
    EXPECT_TRUE(stock.addWood(0.5));
    EXPECT_FALSE(stock.addStone(0.2));
    EXPECT_TRUE(stock.equals(ResourcesVo(11, 10.9, 7, 99)));
    const auto copy = stock.clone();
    stock.addStone(0.8);
    // The copy starts at 10, not at 10.3, so 0.9 more isn't enough for 11.
    EXPECT_FALSE(copy->addStone(0.9)) << "fractions are not copied";

    stock.favor = 5;
    EXPECT_EQ(stock.getResourceAmount("favor"), 5);
    EXPECT_EQ(stock.getResourceAmount("silver"), 0);
    // The last label is favor; it stays 0 in the default style, although favor is 5 here.
    EXPECT_THAT(stock.getResourceLabels(), ElementsAre("11", "11", "7", "0", "0"));
    EXPECT_THAT(stock.getResourceLabels("favor-resources"), ElementsAre("11", "11", "7", "0", "5"));
    EXPECT_THAT(stock.getResourceLabels("no-style"), IsEmpty());
    EXPECT_EQ(DataResources::getTypeString("iron"), "Silver");
}

TEST(Resources, PayOnlyCostsThatTheyCover) {
    ResourcesVo stock(100, 100, 100);
    stock.population = 5;
    // Having just as much is enough, for wood as for population. The cost's fourth value, 999,
    // isn't compared.
    const struct {
        int wood, population;
        bool isPaid;
    } cases[] = {{100, 0, true}, {100, 5, true}, {100, 6, false}, {101, 0, false}};
    for (const auto& [wood, population, isPaid] : cases) {
        ResourcesVo cost(wood, 100, 100, 999);
        cost.population = population;
        EXPECT_EQ(stock.isEqualOrMoreThan(cost), isPaid) << wood << " " << population;
    }
}

class Overflow : public ToldWorld {
protected:
    Overflow() {
        // Leaves room for 100 wood, as 900.9 is read as 900 of 1000. The favor of zeus, set below,
        // leaves room for 20.
        enter(R"({"feature_flags":{},"progressables":[],"available_gods":["zeus","hera"],
            "data_gods":{"zeus":{"id":"zeus"},"hera":{"id":"hera"}},
            "towns":{"1":{"id":1,"god":"zeus","storage":1000,"resources":{"wood":900.9,"stone":1000,"iron":0},
                          "production":{}}}})");
        change("PlayerGods", R"({"max_favor":500,"production_overview":{
            "zeus":{"current":480,"production":0},"hera":{"current":10,"production":0}}})");
    }
    // Claims so much wood and favor.
    void claim(int wood, int favor, bool isFromTrade = false) {
        auto resources = make<ResourcesVo>(wood, 0, 0);
        resources->favor = favor;
        claim(resources, isFromTrade);
    }
    void claim(const Ref<ResourcesVo>& resources, bool isFromTrade = false) {
        // Reset first, so that dialog and times tell of this claim alone.
        ear.dialog = nullptr;
        ear.times = 0;
        auto data = make<CheckResourceOverflowData>(resources, Callable<>(&ear, &Ear::hear));
        data->isFromTrade = isFromTrade;
        get<CheckResourceOverflowSignal>().dispatch(data);
    }
};

TEST_F(Overflow, IsAskedAbout) {
    const struct {
        int wood, favor;
        bool isFromTrade;
        const char *headline, *says;
        std::vector<std::string> lost;  // wood and favor
    } cases[] = {
        {100, 20, false, "", "", {}},
        {101, 20, false, "Waste resources?", "accepting the reward", {"1", "0"}},
        {101, 20, true, "Waste resources?", "making this trade", {"1", "0"}},
        {100, 21, false, "Waste favor?", "in your temple", {"0", "1"}},
        {150, 30, false, "Waste resources?", "favor and resources", {"50", "10"}},
    };
    for (const auto& [wood, favor, isFromTrade, headline, says, lost] : cases) {
        claim(wood, favor, isFromTrade);
        if (lost.empty()) {
            EXPECT_EQ(ear.times, 1);
            EXPECT_EQ(ear.dialog, nullptr);
            continue;
        }
        ASSERT_NE(ear.dialog, nullptr) << wood << " " << favor;
        // The action waits for the dialog's callback. The dialog carries the lost part and not the
        // claim: 150 wood and 30 favor lose 50 and 10.
        EXPECT_EQ(ear.times, 0);
        EXPECT_EQ(ear.dialog->headline, headline);
        EXPECT_THAT(ear.dialog->copytext, testing::HasSubstr(says));
        const auto& resources = *as<ResourceDialogData>(ear.dialog)->resources;
        EXPECT_THAT(lost, ElementsAre(std::to_string(resources.get_wood()), std::to_string(resources.favor)));
        ear.dialog->callback();
        EXPECT_EQ(ear.times, 1);
    }
}

TEST_F(Overflow, IsNotAskedAboutWhenThePlayerIsGuidedOrDoesNotCare) {
    change("TutorialQuest", R"({"progressable_id":"StartTutorialQuest","state":"running"})");
    claim(9999, 0);
    EXPECT_EQ(ear.times, 1);
    // The quest has to be closed again, or the next claim might pass because of it and not because
    // of the setting.
    change("TutorialQuest", R"({"progressable_id":"StartTutorialQuest","state":"closed"})");
    get<PlayerSettingsModel>().saveConfirmationPromptsSetting(ConfirmationPromptsSettingsData::RESOURCE_OVERFLOW,
                                                              false);
    claim(9999, 0);
    EXPECT_EQ(ear.times, 1);
}

TEST_F(Overflow, LooksAtTheGodWhomAQuestsRewardNames) {
    const auto claimFavorOf = [&](const std::string& god) {
        const auto reward = R"({"type":"favor","data":{"favor":100,"god":")" + god + "\"}}";
        claim(QuestRewardFactory::getRewardForRawData(JsonValue::parse(reward))->get_resources());
        return ear.dialog ? as<ResourceDialogData>(ear.dialog)->resources->favor : 0;
    };
    // Hera has 10 favor, so 100 more fit, though they wouldn't for zeus, the town's god. Once the
    // town has turned to hera, the reward for zeus still loses 480 + 100 - 500 = 80.
    EXPECT_EQ(claimFavorOf("hera"), 0);
    change("Town", town(1, R"("god":"hera","storage":1000,"resources":{"wood":0,"stone":0,"iron":0},"production":{})"));
    EXPECT_EQ(claimFavorOf("zeus"), 80);
}

TEST_F(Overflow, OfATradeCountsTheGoodsThatComeBeforeIt) {
    change("Trade", R"({"id":1,"destination_town_id":1,"wood":60})");
    change("Trade", R"({"id":2,"origin_town_id":1,"destination_town_id":2,"wood":500})");
    // Trade 1 brings 60 wood, which leaves room for 40 from a further trade; trade 2 goes out of
    // the town and doesn't count. A gain that is no trade ignores both, so 100 still fit. Times of
    // 0 means that the callback is held back.
    const struct {
        int wood;
        bool isFromTrade;
        int times;
    } cases[] = {{40, true, 1}, {41, true, 0}, {100, false, 1}};
    for (const auto& [wood, isFromTrade, times] : cases) {
        claim(wood, 0, isFromTrade);
        EXPECT_EQ(ear.times, times) << wood;
    }
}

TEST_F(Overflow, ATownWithoutAGodKeepsFavorUpToTheSameLimit) {
    change("Town", town(1, R"("storage":1000,"resources":{"wood":0,"stone":0,"iron":0},"production":{})"));
    // Without a god no present favor is added, so the full 500 fit and 501 don't.
    claim(0, 500);
    EXPECT_EQ(ear.times, 1);
    claim(0, 501);
    EXPECT_EQ(ear.times, 0);
}

}  // namespace
}  // namespace korvadia
