/*
 * Plays whole sessions against a practice world and checks when windows that open unasked may
 * appear: not while the player writes, picks a number or answers a question, yet none lost and
 * none told twice. News enter by changing the world and then fetching, while earned rewards are
 * put straight into the quest model. The tests then walk to a page where news may open and read
 * them in an exact order, so a change of priority between kinds of news shows up here.
 */
#include "core/JsonValue.h"
#include "messages/ViewStates.h"
#include "models/map/TargetElementVO.h"
#include "models/player/PlayerModel.h"
#include "models/quests/QuestModel.h"
#include "practice/World.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/olympus/Olympus.h"
#include "practice/servers/Caller.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "widgets/amounts/AmountSelection.h"
#include "widgets/popups/PopUpScreen.h"

namespace korvadia {
namespace {

// Whatever opens by itself must not disturb what the player is doing.
class Untold : public GameTest {
protected:
    static constexpr int ILION = 965;  // a town in the world "empire"

    // The text is pasted unescaped into JSON that is itself carried as a string, so it must hold
    // no quotes or backslashes. The world is told first and fetched from afterwards; without the
    // fetch the client would not have the notice yet.
    void tellOfWonder(const std::string& text) {
        const int player = get<PlayerModel>().playerId;
        inWorld([&](practice::World& world) {
            world.tell(player,
                       {{"type", "mass_notification"},
                        {"param_id", 4},
                        {"param_str", R"({"notification_type": "world_wonder_completed", "text": ")" + text + "\"}"}});
        });
        fetch();
    }
    // Asks for the notifications at once instead of waiting for the client to do so, then lets 3
    // seconds pass for the answer and what follows from it.
    void fetch() {
        game().inTurn([&] { get<RemoteNotificationModel>().triggerManualNotificationDataUpdate(); });
        pass(3);
    }
    // Marks the quest as satisfied in the client's model alone; the practice world is not told.
    // The reward window is what the tests look for afterwards.
    void fulfil(const char* quest) {
        game().inTurn([&] {
            get<QuestModel>().processBackboneUpdate(
                JsonValue::object().set("progressable_id", quest).set("state", "satisfied"));
        });
        pass(5);
    }
    // The last check also proves that no second reward follows, so with several rewards pending
    // this fits the last one only.
    void readReward() {
        see("Collect reward");
        tap("#close");
        seeNo("Collect reward");
    }
    // Reads the texts in exactly this order. While one is on show none of the others may be, so
    // two windows at once or a swapped pair fail. After the last, 3 more seconds must bring none
    // of them back.
    void readAll(const std::vector<std::string>& all) {
        for (const std::string& text : all) {
            see(text);
            for (const std::string& other : all) EXPECT_TRUE(other == text || !shows(other)) << other;
            rest();
            // A pop-up is closed through its own signal, a screen of the frame by going back. The
            // signal is sent inside a turn of the game, as the client's own code would do it.
            if (auto* const popUp = find<PopUpScreen>())
                game().inTurn([popUp] { popUp->closeUISignal.dispatch(); });
            else
                back();
        }
        pass(3);
        for (const std::string& text : all) EXPECT_FALSE(shows(text)) << text;
    }
};

TEST_F(Untold, NewsWaitWhileThePlayerWritesChoosesAndDecides) {
    // Times are seconds from now, so the two icons have been running for a minute. The page starts
    // in 100 seconds, and 172900 is 100 more than two days; the 120 seconds that pass further down
    // cross both marks.
    enter("empire", R"({"worlds": {"de1": {"benefits": {
        "2": {"benefit_type": "largeicon", "starts_in": -60, "ends_in": 172900, "params": {"type": "advent", "skin": "advent"}},
        "3": {"benefit_type": "largeicon", "starts_in": -60, "ends_in": 90000, "params": {"type": "easter", "skin": "easter"}},
        "4": {"benefit_type": "infopage", "starts_in": 100, "ends_in": 90000,
              "params": {"type": "korvathlon_welcome", "skin": "korvathlon_summer"}}}}}})");
    readAll({"The kingfisher broods"});

    open("MessageComposeScreen");
    // The focus stays in the letter from here on. Two notices and a reward arrive meanwhile, and
    // none may open.
    tap("Enter the text here");
    type("Dear Kyniska");
    tellOfWonder("The Colossus stands");
    tellOfWonder("The Lighthouse burns");
    fulfil("BuildDocksLevel10");
    EXPECT_FALSE(find<PopUpScreen>());
    // Typing on without another tap shows that the field kept its focus: the words must join the
    // first ones as "Dear Kyniska, come".
    type(", come");
    EXPECT_TRUE(shows("Dear Kyniska, come"));
    tap("New message");  // takes the focus away from the letter
    // The reward may open as soon as the focus is gone, but the notices still wait, since the
    // letter's page is open.
    readReward();
    EXPECT_TRUE(shows("Dear Kyniska, come"));
    inWorld(practice::startAgeOfWonders);
    fetch();
    EXPECT_TRUE(shows("Dear Kyniska, come"));
    // Leaving the letter lets the waiting news out, the two notices first and in the order they
    // were told.
    open("TownOverview");
    readAll({"The Colossus stands", "The Lighthouse burns", "Islands have sites now", "Age of World Wonders"});

    const auto attack = NavigationVO::getNavVo(ViewStates::CITY_DETAIL, "attack");
    attack->deeplinkData = make<TargetElementVO>(ILION);
    game().inTurn([&] { get<NavigationSignal>().dispatch(attack); });
    rest();
    const auto* const riders = find<AmountSelection>();
    tap(riders);
    rest();
    // Kept to prove later that neither the number nor the selection itself was replaced while news
    // piled up.
    const int chosen = riders->get_value();
    EXPECT_GT(chosen, 0);
    inWorld([](practice::World& world) { world.settings()["shutdown_at"] = world.now() + 86400; });
    fetch();
    pass(120);  // until two events have begun
    fulfil("ConquerTownQuest");
    EXPECT_FALSE(find<PopUpScreen>()) << "the panel for their number is open";
    // Closes the number panel, which is what held the reward back.
    back();
    readReward();
    // Compares the address, not just the value: a page built anew would show another object even
    // with the same number.
    EXPECT_EQ(find<AmountSelection>(), riders);
    EXPECT_EQ(riders->get_value(), chosen);

    open("AgoraCultureScreen");
    tap("#organize.games");
    see("Olympic Games for 50 gold?");
    // These changes and the next reward arrive while the question about the games is open. The
    // question must still be there to take the OK.
    inWorld([this](practice::World& world) {
        const int player = get<PlayerModel>().playerId;
        world.changed(player, "EasterDroppedIngredient", 1, {{"id", 1}, {"ingredients", {{"ingredient3", 2}}}});
        world.changed(player, "AdventTree", 1, {{"id", 1}, {"shards_collected", 5}, {"refill_base_costs", 50}});
    });
    fetch();
    fulfil("Win100AttackSpotFightsQuest");
    tap("OK");
    // The remaining time is looked for before and after the reward is read, so the confirmed games
    // must show beneath it either way.
    see("5h 59m");
    readReward();
    see("5h 59m");

    tellOfWonder("The Colossus falls");
    open("TownOverview");
    // The wonder was told last and is still expected first, ahead of the shutdown set much
    // earlier: the order goes by kind, not by arrival.
    readAll({"The Colossus falls", "World is closing", "The young kingfishers leave", "The stadium is open",
             "The bowl is whole again!", "Event materials"});
    // The unsent letter has outlived all the windows and pages since.
    open("MessageComposeScreen");
    see("Dear Kyniska, come");
}

TEST_F(Untold, WhatOpensByItselfTakesNothingThatWasMeantForThePageBelow) {
    enter("empire");
    // All three are satisfied within one turn, so their rewards are due together and must queue.
    game().inTurn([&] {
        for (const char* quest : {"BuildDocksLevel10", "ConquerTownQuest", "Win100AttackSpotFightsQuest"})
            get<QuestModel>().processBackboneUpdate(
                JsonValue::object().set("progressable_id", quest).set("state", "satisfied"));
    });
    ASSERT_TRUE(script().player.await([this] { return find<PopUpScreen>(); }));
    pass(0.5);
    auto* const popUp = find<PopUpScreen>();
    const Sight sight = script().player.look();
    // Touches the close button directly, half a second after the pop-up was found, to catch a tap
    // that was aimed at the page below.
    for (const auto& thing : sight.get_things())
        if (thing.view->get_name() == "close") script().player.touch({thing.view->boundsIn(nullptr).center()}, 0.05);
    key("back");
    key("return");
    pass(0.1);
    EXPECT_TRUE(popUp->get_stage() && popUp->get_touchable()) << "the pop-up stays, and ignores taps and keys";
    // Three rewards were earned: this loop closes two and finds the next each time, and readReward
    // closes the third.
    for (int reward = 0; reward < 2; ++reward) {  // the earned rewards follow at once
        tap("#close");
        pass(0.45);
        EXPECT_TRUE(find<PopUpScreen>());
    }
    readReward();
    EXPECT_FALSE(find<PopUpScreen>());
}

TEST_F(Untold, WhatTheServerCannotConfirmAsReadIsStillReadOnce) {
    enter();
    inWorld([](practice::World& world) { world.settings()["shutdown_at"] = world.now() + 86400; });
    // The call that would mark the announcement as read fails, so the client itself has to
    // remember; readAll's final wait would catch a repeat.
    play("fault cut ApiPlayerHint.setHidden");
    fetch();
    readAll({"World is closing"});
}

TEST_F(Untold, WhoeverGoesBackPressAfterPressClosesNothingUnread) {
    enter();
    open("MessageComposeScreen");
    for (const char* const text : {"The Colossus stands", "The Lighthouse burns"}) tellOfWonder(text);
    // Thirteen presses 0.3 seconds apart take about 4 seconds, enough for the notices to come up
    // in between. Both must still be unread afterwards.
    for (int press = 0; press < 13; ++press) {
        play("back");
        pass(0.3);
    }
    readAll({"The Colossus stands", "The Lighthouse burns"});
}

TEST_F(Untold, WhoeverIsAskedToTryAgainIsToldNothingElse) {
    enter();
    play("fault cut ApiNotifications.mobileDummyFetch");
    fetch();
    see("Retry");
    inWorld([](practice::World& world) { world.settings()["shutdown_at"] = world.now() + 86400; });
    // The shutdown is set while the client asks for a retry. This fetch must not put the news over
    // that question; it is read once the retry was tapped.
    fetch();
    EXPECT_TRUE(shows("Retry") && !shows("World is closing"));
    tap("Retry");
    readAll({"World is closing"});
}

TEST_F(Untold, WhatIsSettledOnAnotherDeviceIsNoLongerAsked) {
    enter("wheel",
          R"({"worlds": {"de1": {"players": {"1001": {"towns": [{"name": "New City", "buildings": {"main": 12}}],
                                                      "records": {"quests": [{"quest": "RenameTownQuest"}]}}}}}})");
    readAll({"The kingfisher broods"});
    open("MessageComposeScreen");
    // Holds everything back while a second device of the same player settles part of it.
    tap("Enter the text here");
    practice::Caller phone(servers(), settings.language);
    phone.enterAs(get<PlayerModel>().playerId);
    // Each call has to succeed, or the windows that stay away at the end would prove nothing.
    const auto order = [&](const char* call, const practice::Record& params) {
        EXPECT_EQ(phone.ask(call, params).at("status"), "ok") << call;
    };
    order("ApiTown.setTownName", {{"town_name", "Cirrha"}});
    tellOfWonder("The Colossus stands");
    order("ApiAdventSpot.spin", {{"spot_number", 5}, {"estimated_costs", 0}});
    order("ApiRewardItem.stash", {{"reward_id", 1050}});
    order("ApiAdventSpot.spin", {{"spot_number", 5}, {"estimated_costs", 50}});
    fetch();
    // Closed after the first fetch on purpose: the client may already know of the quest and has to
    // drop it again. The renamed town must show as Cirrha without a window asking for a name.
    order("ApiProgressable.progressTo", {{"progressable_id", "RenameTownQuest"}, {"state", "closed"}});
    fetch();
    open("TownOverview");
    readAll({"The Colossus stands", "Atalanta"});
    see("Cirrha");
    EXPECT_FALSE(find<PopUpScreen>());
}

// The alliance has held Olympus for five days but an hour.
TEST_F(Untold, WhoeverWasAwayWhenHisAllianceWonReadsAllOfItInItsOrder) {
    // 428400 seconds are 119 hours, one short of five days. The world's age, 13219080 seconds, is
    // 120 short of 153 days, so the 130 seconds that pass next cross that mark.
    enter("two-towns",
          R"({"alliance_id": 1, "worlds": {"de1": {"started_in": -13219080, "alliances": {"1": {"name": "Delos"}},
        "olympus_holders": {"7": {"alliance_id": 1, "seconds_held": 428400}}}}})");
    pass(130);
    fetch();
    readAll({"Olympus has moved"});
    play("logout");
    // Happens while the player is logged out. The two hours that follow exceed the one hour the
    // alliance still has to hold.
    inWorld([](practice::World& world) { practice::takeTemple(world, *practice::olympusOf(world), 1); });
    for (int hour = 0; hour < 2; ++hour) pass(3600);
    // Set after the two hours, so a full day is left when the player returns.
    inWorld([](practice::World& world) { world.settings()["shutdown_at"] = world.now() + 86400; });
    enter();
    readAll({"Olympus has been conquered", "The temples are closed", "This world has been won", "World is closing"});
    play("logout");
    // A further login must stay quiet, because everything was read at the last one.
    enter();
    pass(3);
    EXPECT_FALSE(find<BaseOverlayFrameScreen>());
}

}  // namespace
}  // namespace korvadia
