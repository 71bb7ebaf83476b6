/*
 * Tells stories of recruiting, assigning, training and healing heroes, played through the screens
 * and checked against the client's models and the calls that went to the server. Each test picks a
 * practice world, overrides some of its records with JSON, and then taps through the pages by text
 * or by name. Prices are checked by the balance before and after, so a payment that is made twice
 * or at an old price shows up. Several tests take something away while a page or a question is
 * open, such as the hero, the page itself or the time that is left.
 */
#include "core/JsonValue.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/map/TargetElementVO.h"
#include "models/premium/PlayerLedgerModel.h"
#include "support/GameTest.h"
#include "ui/buttons/ActionRibbon.h"
#include "ui/choices/SelectAllUnitsCheckbox.h"
#include "ui/lists/BaseList.h"
#include "widgets/heroes/InjuryOverlay.h"

namespace korvadia {

namespace {

class HeroStories : public GameTest {
protected:
    HeroStories() { settings.height = 1800; }  // high enough for whole pages

    // The id of the town that openAttack() takes as its target.
    static constexpr int STRANGER = 2003;

    CoinAmountData coins() { return get<PlayerLedgerModel>().get_coins(); }
    int gold() { return get<PlayerLedgerModel>().get_gold(); }
    Ref<PlayerHeroData> hero(const char* type) { return get<PlayerHeroesModel>().getPlayerHeroByType(type); }
    // Counts the calls of one method of the heroes' interface among those recorded so far. Tests
    // that care about a certain span call takeCalls() at its start, so that earlier calls don't
    // count.
    int calls(const std::string& method) {
        const auto all = takeCalls();
        return static_cast<int>(std::ranges::count(all, "ApiMobileHeroes." + method));
    }
    // Looks for a label with exactly this text and returns the opacity of its parent, where the
    // fading is applied. The rest() before it lets running animations end, or a value from halfway
    // would be read. -1 stands for no such label.
    double opacityOf(const std::string& name) {
        see(name);
        rest();
        for (const auto& text : script().visibleTexts())
            if (text.text == name) return text.view->get_parent()->get_alpha();
        return -1;
    }
    // Goes straight to the attack page of the stranger's town, without a way over the map. The
    // target has to be attached before the dispatch, since the page is opened by it.
    void openAttack() {
        const auto way = NavigationVO::getNavVo(ViewStates::CITY_DETAIL, "attack");
        way->deeplinkData = make<TargetElementVO>(STRANGER);
        game().inTurn([&] { get<NavigationSignal>().dispatch(way); });
        rest();
    }
};

TEST_F(HeroStories, TheFirstHeroIsRecruitedAssignedAndSentAlong) {
    enter("two-towns", R"({"coins_of_war": 60, "coins_of_wisdom": 60})");
    tap("#HeroHeaderButton");
    see("or culture level 3");
    tap("Recruit");
    tap("Atalanta");
    play("fault cut ApiMobileHeroes.buyHero");
    tap("50");
    see("recruit Atalanta for 50 Coins of War");
    tap("OK");
    see("Retry");
    tap("Retry");
    rest();
    EXPECT_FALSE(shows("Atalanta") || script().player.isKeptWaiting());
    // 60 coins less the price of 50 leave 10. Although the purchase was sent again after the cut,
    // it was paid for once, and the model holds one hero.
    EXPECT_EQ(coins(), (CoinAmountData{10, 60}));
    EXPECT_EQ(get<PlayerHeroesModel>().getCurrentElementNumber(), 1);
    tap("50");
    tap("OK");
    // The second hero is turned down because the only slot is taken. The message must come and go
    // again, and the coins stay as they were.
    see("no free slot");
    seeNo("no free slot");
    EXPECT_EQ(coins(), (CoinAmountData{10, 60}));

    tap("Overview");
    tap("Assign");
    // Half an hour is needed for the way, and it has just begun. Looking for the first digits only
    // leaves the seconds free to run.
    see("00:29:");
    tap("Cancel");
    see("ongoing assignment of the hero: Atalanta");
    // The server's news about the hero are held back, so the client has to notice the arrival from
    // its own clock. 1805 seconds are just beyond the half hour.
    play("fault withhold PlayerHero");
    pass(1805);  // the question closes when the hero has arrived
    see("Unassign");
    EXPECT_FALSE(shows("ongoing assignment"));
    EXPECT_FALSE(shows("Cancel"));
    tap("#atalanta");
    tap("Unassign");
    see("cancel the assignment of the hero: Atalanta");
    tap("Cancel");
    back();

    openAttack();
    EXPECT_TRUE(find<SelectAllUnitsCheckbox>());
    play("town 1\n rest");
    tap("Assign hero");
    see("Unassign");
    // The hero isn't in town 1, so no row of its list is chosen. Back in town 0, where he has been
    // assigned, his row must be selected without a tap.
    EXPECT_EQ(find<BaseList>()->get_selectedIndex(), -1);
    play("town 0");
    EXPECT_EQ(find<BaseList>()->get_selectedIndex(), 0);
}

TEST_F(HeroStories, TheGoldenFleecePaysAPartOfTheTraining) {
    enter("empire", R"({"coins_of_wisdom": 99, "olympus_artifact_unlocked": true})");
    open("HeroOverviewScreen");
    tap("#anysia");
    see("40 / 150");
    tap("#levelUp");
    // The step from 40 to 150 costs 110 coins without the artifact, as the next test shows. With
    // it a tenth is taken off: 110 - 11 = 99, which is exactly what the player owns.
    see("for 99 Coins of Wisdom");
    tap("OK");
    see("Level 4");
    EXPECT_EQ(coins().coinsOfWisdom, 0);
}

TEST_F(HeroStories, AWoundedPriestessLearnsForExchangedCoinsAndIsHealed) {
    // The block lies on town 0 alone. That is why instant healing is denied at first and offered
    // later, when the story moves on to town 1.
    enter("empire", R"({"records": {"feature_blocks": [{"town": 0, "feature_type": "instant_buy", "ends_in": 600}]}})");
    open("HeroOverviewScreen");
    tap("#anysia");
    see("40 / 150");
    EXPECT_TRUE(shows("Instant healing isn't possible."));
    tap("#levelUp");  // this costs 110 coins, and the player has 85
    EXPECT_FALSE(shows("Are you sure"));

    tap("#exchange");
    see("2 : 1");
    // The player lacks 110 - 85 = 25 coins of wisdom, and each tap adds one. At 2 : 1 they cost 50
    // coins of war, which leaves the 90 expected below.
    for (int coin = 0; coin < 25; ++coin) tap("#more");
    tap("#action");
    see("Are you sure you want to exchange coins?");
    tap("OK");
    see("110");
    EXPECT_EQ(coins(), (CoinAmountData{90, 110}));
    EXPECT_FALSE(find<ActionRibbon>()->button->get_isEnabled()) << "the slider is back in the middle";
    back();
    tap("#levelUp");
    see("for 110 Coins of Wisdom");
    tap("OK");
    see("Level 4");
    EXPECT_EQ(coins(), (CoinAmountData{90, 0}));
    // The exchange is opened once more after the training, to see that the way back still leads to
    // the page with the new level.
    tap("#exchange");
    see("2 : 1");
    back();
    see("Level 4");

    play("town 1\n rest");
    const int before = gold();
    tap("#heal");
    see("instantly for 15 gold");
    // The question still names 15 gold, but the price that counts is the one at the moment of
    // "OK". After 1900 seconds it has sunk to 5.
    pass(1900);  // by now healing costs less
    tap("OK");
    seeNo("Condition: Wounded");
    EXPECT_EQ(gold(), before - 5);
    EXPECT_FALSE(find<InjuryOverlay>());
    back();
    see("Atalanta");
    EXPECT_FALSE(find<InjuryOverlay>());
}

TEST_F(HeroStories, WithoutInstantBuyingACureIsHalvedUntilItIsNearlyOver) {
    enter("alarm", R"({"records": {"heroes": [{"type": "atalanta", "cured_in": 2300}]}})");
    open("HeroOverviewScreen");
    tap("#atalanta");
    // 2300 seconds halved are 1150, or 19:10, and the seconds spent on tapping bring the clock to
    // 19:0x. Halved again from there it is at most 9:35, and soon 9:2x. The last digit is left
    // open, because the clock keeps running.
    for (const char* left : {"00:19:0", "00:09:2"}) {
        tap("#halve");
        see("halve the recovery time of Atalanta in exchange for 20 gold");
        tap("OK");
        see(left);
    }
    pass(1);
    tap("#halve");
    EXPECT_FALSE(shows("Are you sure"));
    // Less than 9:30 is left by now, so 600 seconds are enough for the hero to recover without any
    // gold.
    pass(600);
    seeNo("Condition: Wounded");
}

TEST_F(HeroStories, APageWithoutItsHeroGivesWayToTheOthers) {
    enter("two-towns", R"({"records": {"heroes": [{"type": "atalanta"}, {"type": "anysia"}]}})");
    for (const char* page : {"heroOverviewDetailScreen", "councilDetailScreen"}) {
        // The way names a page but no hero. Such a page must neither stay empty nor keep the
        // player waiting, and the heroes' start page appears in its place.
        game().inTurn([&] { get<NavigationSignal>().dispatch(NavigationVO::getNavVo(ViewStates::HEROES, page)); });
        see("Recruiting");
        rest();
        EXPECT_FALSE(script().player.isKeptWaiting());
        // Moves to another screen, so that the second page isn't judged by what the first one has
        // left open.
        play("open TownOverview");
    }
    open("HeroOverviewScreen");
    tap("#atalanta");
    see("Unit details");
    // The id is read while the hero still exists, as the model can't be asked for it after the
    // deletion.
    const auto gone = JsonValue::object().set("deleted_id", hero("atalanta")->id);
    game().inTurn([&] { get<PlayerHeroesModel>().deleteModel(gone); });
    see("Anysia");
    seeNo("Atalanta");
}

TEST_F(HeroStories, NoSlotIsBoughtOnceItsPageHasGone) {
    enter("two-towns", R"({"coins_of_war": 60, "coins_of_wisdom": 60})");
    tap("#HeroHeaderButton");
    tap("100");
    see("unlock another hero slot");
    // The delay of five seconds opens a gap after "OK" in which the page can be closed. The eight
    // seconds below outlast it, so a purchase that was merely late would be counted.
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 5000, .call = "ApiNotifications.mobileDummyFetch"});
    tap("OK");
    game().inTurn([&] { get<NavigationSignal>().to(ViewStates::CLOSE_ALL_OVERLAYS); });
    pass(8);
    EXPECT_EQ(calls("buyPremiumSlot"), 0);
}

TEST_F(HeroStories, AFingerNeverSendsAHeroWhoHasMovedUnderIt) {
    enter("two-towns", R"({"records": {"heroes": [{"type": "anysia"}, {"type": "atalanta"}]}})");
    open("HeroOverviewScreen");
    // Starts far below the screen, so the first "Assign" found replaces it and the highest one
    // remains in the end.
    Point first{0, 1e9};
    for (const auto& text : script().visibleTexts())
        if (text.text == "Assign" && text.place.y < first.y) first = text.place.center();
    const auto gone = JsonValue::object().set("deleted_id", hero("anysia")->id);
    game().inTurn([&] { get<PlayerHeroesModel>().deleteModel(gone); });
    script().player.catchUp();
    takeCalls();
    // The finger comes down right after the list has moved up, and another hero's button may now
    // be under it. That touch must send nobody. A second later the same spot works, which proves
    // that a live button was there all along.
    script().player.touch({first}, 0.05);
    pass(1);
    EXPECT_EQ(calls("assignToTown"), 0);
    tap(first);
    pass(1);
    EXPECT_EQ(calls("assignToTown"), 1);
}

TEST_F(HeroStories, TheOfferChangesAtMidnightOrForGold) {
    enter("two-towns", R"({"coins_of_war": 60, "hero_offer": {"hero_of_war": "atalanta", "hero_of_wisdom": "odysseus",
                                                              "changes_in": 60}})");
    open("RecruitingScreen");
    see("Odysseus");
    tap("50");  // the player has no coins of wisdom
    EXPECT_FALSE(shows("Are you sure"));
    takeCalls();
    // The offer changes after 60 seconds, so 65 carry the page beyond it. One call has to do: the
    // change must not set off a series of them.
    pass(65);
    see("Anysia");
    EXPECT_EQ(calls("readHeroesRecruitmentModel"), 1);

    tap("#renew");
    see("in exchange for 20 gold");
    // The tick silences the question, so the second renewal goes through at once. Both cost 20
    // gold, and 460 is what remains of 500.
    tap("Do not show this window anymore");
    tap("OK");
    see("Odysseus");
    tap("#renew");
    see("Anysia");
    EXPECT_EQ(gold(), 460);

    tap("Council");
    // Heroes who haven't been recruited are faded in the council. Leonidas becomes opaque by the
    // purchase, while Anysia, who was merely on offer, stays pale.
    EXPECT_LT(opacityOf("Leonidas"), 1);
    tap("Recruiting");
    tap("Leonidas");
    tap("50");
    tap("OK");
    see("None");
    tap("Council");
    EXPECT_EQ(opacityOf("Leonidas"), 1);
    EXPECT_LT(opacityOf("Anysia"), 1);
}

TEST_F(HeroStories, AServerThatKeepsAnOldOfferIsAskedEverMoreRarely) {
    enter("two-towns",
          R"({"hero_offer": {"hero_of_war": "atalanta", "hero_of_wisdom": "odysseus", "changes_in": 30}})");
    open("RecruitingScreen");
    inWorld([](practice::World& world) {
        for (auto& [id, player] : world.table("players")) {
            if (!player.contains("hero_offer")) continue;
            // Puts the change off by a minute on the server, while the client still expects it
            // after 30 seconds. Both entries get the same time, so the server doesn't contradict
            // itself.
            const auto later = practice::whole(practice::part(player, "hero_offer"), "changes_at") + 60;
            practice::part(player, "hero_offer")["changes_at"] = later;
            practice::part(practice::part(player, "known_heroes"), "heroes_recruitment_model")["next_swap_time"] =
                later;
        }
    });
    takeCalls();
    pass(85);
    EXPECT_TRUE(shows("Odysseus"));
    EXPECT_FALSE(script().player.isKeptWaiting());
    // The client starts asking at about 30 seconds and is still told the old offer at 85. In these
    // 55 seconds four to seven calls are allowed: it must keep trying, but with growing pauses.
    // The 40 seconds that follow lead past the real change at 90.
    EXPECT_THAT(calls("readHeroesRecruitmentModel"), testing::AllOf(testing::Gt(3), testing::Le(7)));
    pass(40);
    EXPECT_TRUE(shows("Anysia"));
}

}  // namespace

}  // namespace korvadia
