/*
 * Buys premium advisors by tapping through the screens: for gold, as the free trial of a quest, by
 * automatic extension and through a phone's store. A test sets up the practice world, with the
 * faults its calls will meet, then plays and reads the result from the client's models. Where it
 * edits the world directly during play, the client has to fetch its news before the models are
 * read. The last test leaves out the screens and feeds answers to the premium model by hand.
 */
#include "foundation/dates/DateUtils.h"
#include "messages/SelectedAdvisorNavigationTarget.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/quests/QuestModel.h"
#include "practice/Player.h"
#include "server/sync/NotificationPollingService.h"
#include "server/time/HeartbeatModel.h"
#include "support/GameTest.h"
#include "support/ToldWorld.h"
#include "ui/choices/CheckboxWithDescription.h"
#include "widgets/promotion/PromotionFrame.h"

namespace korvadia {
namespace {

using testing::HasSubstr;

class Advisors : public GameTest {
protected:
    // Books the difference instead of writing a total: with 99 gold in hand, setGold(800) adds
    // 701. The news must follow, since gold() reads the client's ledger and not the world.
    void setGold(std::int64_t gold) {
        inWorld([&](practice::World& world) {
            auto& player = world.table("players").begin()->second;
            addGold(world, player, gold - practice::whole(player, "gold"));
        });
        hearNews();
    }
    void hearNews() {
        get<DoDummyFetchSignal>().dispatch();
        pass(1);
    }
    int gold() { return get<PlayerLedgerModel>().get_gold(); }
    // The server's time comes in milliseconds, the end in seconds. Rounding to the nearest day
    // absorbs the seconds that pass during a test: 14 days less 10 seconds still count as 14.
    int daysOf(const char* advisor) {
        const double now = get<HeartbeatModel>().get_currentServertime() / 1000;
        return int(std::round((get<PremiumFeaturesModel>().getEndTimeFor(advisor) - now) / 86400));
    }
    void turnTo(const char* advisor) {
        get<NavigationSignal>().dispatch(SelectedAdvisorNavigationTarget::chain(advisor));
        rest();
    }
    int orderable() {  // the number of cards with an enabled button
        int count = 0;
        const auto sight = script().player.look();
        // A disabled button adds 0, so a result of 0 means that nothing on the screen can be
        // ordered just now.
        for (const auto& thing : sight.get_things())
            if (const auto* button = thing.as<KorvaButton>(); button && button->get_name() == "extend")
                count += button->get_isEnabled();
        return count;
    }
    bool isTicked() {
        const auto sight = script().player.look();
        return around<CheckboxWithDescription>(sight.texts("Extend automatically").at(0)->view)
            ->get_isCheckboxSelected();
    }
};

TEST_F(Advisors, ServeForGoldForAQuestAndByAutomaticExtension) {
    // One gold short of the price of 100, so the first Activate leads to the offer to replenish
    // instead of the question.
    enter("two-towns", R"({"gold": 99, "towns": [{"buildings": {"barracks": 5}}],
                           "records": {"quests": [{"quest": "PremiumPriestQuest"}]}})");
    open("BarracksUnitsScreen");
    tap(find<PromotionFrame>());
    see("Strengthen your land units!");
    tap("Activate");
    see("Replenish gold supply");
    tap("Cancel");

    setGold(800);
    tap("Activate");
    see("Activate the advisor for 100 gold?");
    play("sounds");
    tap("OK");
    rest();
    EXPECT_THAT(play("sounds"), HasSubstr("005001"));
    EXPECT_EQ(gold(), 700);
    EXPECT_EQ(daysOf("commander"), 14);
    EXPECT_FALSE(script().player.isKeptWaiting());

    // The retried order must count once: gold falls from 700 to 600 and the days grow from 14 to
    // 28.
    servers().add({.kind = practice::Fault::Cut, .call = "ApiPremium.extendFeature"});
    tap("Extend");
    tap("OK");
    tap("Retry");
    see(DateUtils::getColloquialDate(get<PremiumFeaturesModel>().getEndTimeFor("commander")));
    EXPECT_EQ(gold(), 600);
    EXPECT_EQ(daysOf("commander"), 28);

    servers().add({.kind = practice::Fault::Refuse, .call = "ApiPremium.setAutoExtension"});
    tap("Extend automatically");
    EXPECT_FALSE(isTicked());
    tap("Extend automatically");
    EXPECT_TRUE(isTicked());
    // Moves the end to 5 seconds from now, so that the 10 seconds below run past it and the
    // automatic extension takes its 100 gold.
    inWorld([](practice::World& world) {
        auto& player = world.table("players").begin()->second;
        practice::part(practice::part(player, "advisors"), "commander")["ends_at"] = world.now() + 5;
    });
    pass(10);
    hearNews();
    EXPECT_EQ(gold(), 500);
    EXPECT_EQ(daysOf("commander"), 14);

    turnTo("priest");
    see("3 days for nothing, after that 14 days for 100 gold");
    // The second tap of the pair must order nothing: a paid extension would lower the 500 gold.
    play("twice \"Free trial\"");
    tap("Collect reward");
    rest();
    EXPECT_EQ(gold(), 500);
    EXPECT_EQ(daysOf("priest"), 3);
    play("twice #turn");
    see("The gods listen to her.");
}

TEST_F(Advisors, ArePaidOnceByAPlayerWhoHasHadNone) {
    settings.world = "two-towns";
    settings.changes = R"({"gold": 800})";
    play("fault lean\n enter");
    turnTo("commander");
    tap("Activate");
    tap("OK");
    see("Serves you until");
    EXPECT_EQ(daysOf("commander"), 14);
    EXPECT_EQ(gold(), 700);
}

struct FailedTrial : Advisors, testing::WithParamInterface<practice::Fault::Kind> {};

TEST_P(FailedTrial, IsNotPaidForAfterASecondTryWhileTheNewsOfItsQuestAreLate) {
    // With 500 gold a paid extension would succeed, so a second try that turned into one would
    // show as more than 3 days.
    enter("two-towns", R"({"gold": 500, "records": {"quests": [{"quest": "PremiumPriestQuest"}]}})");
    turnTo("priest");
    servers().add({.kind = GetParam(), .call = "ApiPremium.extendFeature"});
    tap("Free trial");
    see("Retry");
    tap("Retry");
    rest();
    // The late news: the quest is reported as running after the trial has been granted. One button
    // must stay disabled meanwhile, hence 4 below and not 5.
    game().inTurn([&] {
        get<QuestModel>().processBackboneUpdate(
            JsonValue::parse(R"({"progressable_id": "PremiumPriestQuest", "state": "running"})"));
    });
    rest();
    EXPECT_EQ(daysOf("priest"), 3);
    EXPECT_EQ(orderable(), 4);
}

INSTANTIATE_TEST_SUITE_P(Answers, FailedTrial, testing::Values(practice::Fault::BadRequest, practice::Fault::Cut));

TEST_F(Advisors, AreFoundAgainAfterTheShop) {
    enter("two-towns", R"({"gold": 9})");
    play("open MainMenuScreen\n tap \"Advisor\"\n rest");
    // Two swipes leave the first page, so that finding the same page after the shop isn't just a
    // fresh start at the beginning.
    for (int page = 0; page < 2; ++page) play("throw 500,500 100,500\n rest");
    see("The power of the gods!");
    tap("Activate");
    tap("Buy gold now!");
    rest();
    back();
    see("The power of the gods!");
}

TEST_F(Advisors, StayWithoutAGapWhenTheyExtendTheirServices) {
    enter("two-towns", R"({"gold": 800, "advisors": {"curator": {"ends_in": 30}},
                           "settings": {"general_settings": {"extend_premium_curator": true}}})");
    pass(40);  // the end of the services comes before the next regular news
    EXPECT_EQ(daysOf("curator"), 14);
    EXPECT_EQ(gold(), 700);
}

TEST_F(Advisors, AreSoldByTheStoreOfAnIphone) {
    settings.poseAs("notch");
    enter("two-towns");
    turnTo("commander");
    see("14 days for 4.99 play money");
    EXPECT_EQ(orderable(), 5);
    tap("Activate");
    // While the purchase is under way no advisor can be ordered; afterwards all five can again.
    EXPECT_EQ(orderable(), 0);
    see("Purchase successful.");
    rest();
    EXPECT_EQ(daysOf("commander"), 14);
    EXPECT_EQ(orderable(), 5);
    EXPECT_FALSE(script().player.isKeptWaiting());
    hearNews();
    EXPECT_EQ(daysOf("commander"), 14) << "the news replace the days that the purchase has added";
}

// The quest's news may come later than the answer. Until then a second order would cost gold.
TEST_F(ToldWorld, AnAdvisorsTrialIsOrderedOnceUnlessItIsRefused) {
    enter(R"({"premium": {}})");
    auto& advisors = get<PremiumFeaturesModel>();
    advisors.startTrial("priest");
    answer("null");
    loop.settle();
    // The order has been answered but the quest hasn't moved, so the model itself has to remember
    // the trial and send nothing.
    advisors.startTrial("priest");
    EXPECT_THAT(takeCalls(), testing::Contains(HasSubstr("extendFeature")).Times(1));
    advisors.startTrial("captain");
    refuse("Not now");
    loop.settle();
    EXPECT_FALSE(advisors.isTrialStarted("captain"));
    EXPECT_TRUE(advisors.isTrialStarted("priest"));
}

}  // namespace
}  // namespace korvadia
