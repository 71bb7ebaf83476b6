/*
 * Checks a reward that waits to be claimed: one in the player's records and one in a login bonus
 * box. The tests tap buttons as a player would, let the practice server refuse or lose chosen
 * calls, and then compare what the client asked of it. Because takeCalls empties its list as it
 * reads it, a bare takeCalls() starts a new measurement, and what the next one returns belongs to
 * the steps between them.
 */
#include "messages/ShowDialogSignal.h"
#include "models/gifts/LoginBonusFacade.h"
#include "practice/World.h"
#include "support/GameTest.h"
#include "widgets/rewards/RewardDialog.h"

namespace korvadia {

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

struct WaitingReward : GameTest {
    int wood() {
        double stock = 0;
        inWorld([&](practice::World& world) {
            for (auto& [id, town] : world.table("towns"))
                if (practice::text(town, "name") == "Sparta")
                    stock = practice::number(town["resources"].as_object(), "wood");
        });
        return int(stock);
    }
    // Only for buttons that bring up a question answered by OK; "Use reward" may bring a second
    // one after that.
    void order(const std::string& button) {
        tap(button);
        tap("OK");
        rest();
    }
};

TEST_F(WaitingReward, IsLostOnlyAfterAQuestion) {
    enter(R"({"newcomer": {
        "towns": [{"name": "Sparta", "buildings": {"storage": 6}, "resources": {"wood": 2500}}],
        "records": {"rewards": [{"reward_id": 1, "power_id": "instant_resources", "configuration": {"level": 3}}]}}})");
    open("ClaimRewardScreen.level");
    takeCalls();
    tap("Discard");
    see("Are you sure you want to delete this item?");
    tap("Cancel");
    rest();
    EXPECT_THAT(takeCalls(), IsEmpty());
    play("fault refuse ApiRewardItem.trash");
    order("Discard");
    EXPECT_THAT(takeCalls(), ElementsAre("ApiRewardItem.trash", "ApiNotifications.mobileDummyFetch",
                                         "ApiMap.getDynamicDataForChunks"));
    // The fault strikes one call, and cancelling the retry must not count as success.
    play("fault lose ApiRewardItem.stash");
    tap("Store"), tap("Cancel"), seeNo("Congratulations!");  // the page before shows whether the reward is still there
    open("ClaimRewardScreen.level");
    takeCalls();

    // OK answers the first question; the warning about waste comes second, and answering No must
    // leave the server unasked.
    order("Use reward");
    see("Waste resources?");
    shot("waste");
    tap("No");
    rest();
    EXPECT_THAT(takeCalls(), IsEmpty());
    order("Use reward");
    tap("Yes");
    seeNo("Congratulations!");
    // Other calls may surround it, but the reward must be carried out exactly once.
    EXPECT_THAT(takeCalls(), Contains("ApiRewardItem.execute").Times(1));
    EXPECT_GT(wood(), 2500);
}

TEST_F(WaitingReward, OfTheMysteryBoxCanBeChosenAgainAfterARefusal) {
    enter("classic",
          R"({"newcomer": {"gift": {"level": 1, "reward": {"power_id": "happiness", "configuration": {}}}}})");
    const auto data = make<RewardDialogData>(make<RewardData>(get<LoginBonusFacade>().get_currentReward()));
    bool isGone = false;
    // The callback writes to a local variable, so the dialog may not report after this test has
    // returned.
    data->onGone = {this, [&] { isGone = true; }};
    data->use = {this, [this] { get<LoginBonusFacade>().useMysteryBoxReward(); }};
    get<ShowDialogSignal>().dispatch(data);
    see("Use reward");
    shot("box");
    takeCalls();
    play("fault refuse ApiDailyLoginBonus.stashReward");
    tap("Store");
    rest();
    // After the refusal the client also fetches the bonus anew; further calls and their order
    // don't matter here.
    EXPECT_THAT(takeCalls(),
                testing::IsSupersetOf({"ApiDailyLoginBonus.stashReward", "ApiDailyLoginBonus.forceUpdate"}));
    EXPECT_FALSE(isGone);
    // Two quick taps must lead to a single useReward, or the box would be claimed twice.
    play("twice \"Use reward\"");
    rest();
    EXPECT_THAT(takeCalls(), Contains("ApiDailyLoginBonus.useReward").Times(1));
    EXPECT_TRUE(isGone) << "a question may follow";
}

}  // namespace

}  // namespace korvadia
