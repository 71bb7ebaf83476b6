/*
 * Plays island quests from the decision through sending troops or goods to the reward, and checks
 * page, model and server calls against each other. The world is written as JSON, with a quest
 * already at the stage that the story needs. Changes on the server's side reach the client when
 * its notifications are fetched, so a test that skips the fetch leaves the client with old
 * knowledge. Injected faults come in two kinds: a refused call has no effect, while a cut one may
 * have been carried out although its answer is lost.
 */
#include "client/islandmap/MapTest.h"
#include "foundation/dates/DateUtils.h"
#include "messages/ViewStates.h"
#include "models/activities/CastPowersModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/quests/IslandQuestsModel.h"
#include "models/quests/ProgressableStatusModel.h"
#include "practice/features/quests/IslandQuests.h"
#include "server/sync/RemoteNotificationModel.h"
#include "stage/Stage.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/amounts/AmountSelection.h"

namespace korvadia {

namespace {

class IslandQuestStories : public MapTest {
protected:
    IslandQuestStories() { settings.height = 2200; }  // high enough for whole pages

    // The texts are spliced in as they are. quest starts with the quest's name and goes on with
    // its other fields, without the closing brace; more and records must each end with a comma if
    // not empty. Towns are meant by their index: 0 is Near and 1 is Afar.
    static std::string world(const std::string& quest, const std::string& more = "", const std::string& records = "") {
        return R"({"towns": [{"name": "Near", "units": {"sword": 60, "slinger": 30},
                              "resources": {"wood": 250, "stone": 900, "iron": 900}},
                             {"name": "Afar", "island_id": 2, "place": 5}], )" +
               more + R"("records": {)" + records + R"("island_quests": [{"quest": )" + quest + "}]}}";
    }
    void openQuest(const std::string& name) {
        open("QuestsListScreen");
        tap(name);
        rest();
    }
    Ref<IslandQuest> quest() { return get<IslandQuestsModel>().get_islandQuestsAsVector().at(0); }
    // Asks for the active town, so the answer changes when the player selects another one.
    bool hasPower(const std::string& type) {
        const auto powers = get<CastPowersModel>().getActivePowersForTown(get<TownModel>().get_activeTownId());
        return std::ranges::any_of(powers, [&](const auto& power) { return power->powerType == type; });
    }
    // Takes the whole record of calls and drops those that have nothing to do with quests, so a
    // second call sees just what came later.
    std::vector<std::string> questCalls() {
        auto calls = takeCalls();
        std::erase_if(calls, [](const auto& call) { return call.find("IslandQuests.") == call.npos; });
        return calls;
    }
    // With several movements the last one in the table counts, and without any the result is 0,
    // which tests use to show that nothing was sent.
    int wayOfTroops() {  // the seconds that troops need to the quest
        practice::Seconds way = 0;
        inWorld([&](practice::World& world) {
            for (const auto& [id, movement] : world.table("movements"))
                way = practice::whole(movement, "arrival_at") - world.now();
        });
        return static_cast<int>(way);
    }
    int unreadQuests() { return get<ProgressableStatusModel>().get_unreadProgressableCount(); }
    int gold() { return get<PlayerLedgerModel>().get_gold(); }
    void confirmAmount() {
        tap(find<AmountFooter>()->get_confirmButtonGuidanceRectangle().center());
        rest();
    }
    // The tile is known by the number it shows, such as the 60 swords at home. Each text that
    // equals it gets a tap, so the number should appear once on the page.
    void tapTile(const std::string& there) {  // the tile with this number
        for (const auto& text : script().visibleTexts())
            if (text.text == there) tap(text.place.center());
        rest();
    }
    void choose(const std::string& there, int amount) {
        tapTile(there);
        type(std::to_string(amount));
        confirmAmount();
    }
    // Without an argument the quests are sent unchanged, which tests whether mere news disturb the
    // page.
    void tellNews(const std::function<void(practice::Record&)>& change = [](auto&) {}) {  // sends news of every quest
        inWorld([&](practice::World& world) {
            for (auto& [id, quest] : world.table("island_quests")) change(quest), tellIslandQuest(world, quest);
        });
        game().inTurn([&] { get<RemoteNotificationModel>().fetchInBackground({}); });
        rest();
    }
};

TEST_F(IslandQuestStories, APilgrimBringsACurseAndAPower) {
    // The curse already lies on Near, while the quest belongs to the island of Afar. So the active
    // town can't take the quest and also has the effect already.
    enter(world(R"("TheLonePilgrim", "town": 1)", "",
                R"("casted_powers": [{"power_id": "pest", "town": 0, "end_in": 9000}], )"));
    openQuest("The lone pilgrim");
    see("You must select an eligible city");
    takeCalls();
    tap("#decide");
    // While the wrong town is active, the button must not send anything.
    EXPECT_THAT(questCalls(), testing::IsEmpty());
    tap("#otherSide");
    see("bear his curse");
    see("This effect is already active on this city.");

    // A detour to another screen must not lose the side of the quest that was chosen.
    get<NavigationSignal>().to(ViewStates::BUY_GOLD_VIEW);
    rest();
    back();
    see("bear his curse");
    tap("Select city");
    seeNo("You must select an eligible city");
    EXPECT_EQ(get<TownModel>().get_activeTown()->name, "Afar");
    // The warning was about Near; Afar has no such curse yet.
    EXPECT_FALSE(shows("This effect is already active on this city."));

    servers().add({.kind = practice::Fault::Refuse, .call = "ApiIslandQuests.decide"});
    tap("#decide");
    rest();
    pass(3);
    // A refusal must not be repeated by itself: after 3 more seconds there is still one call, and
    // the quest is still open to a decision.
    EXPECT_THAT(questCalls(), testing::ElementsAre("ApiIslandQuests.decide"));
    EXPECT_TRUE(quest()->get_isViable());
    EXPECT_FALSE(shows("You have made your decision."));

    servers().add({.kind = practice::Fault::Cut, .call = "ApiIslandQuests.decide"});
    tap("#decide");
    tap("Retry");  // finds out that the server has heard the decision
    see("You have made your decision.");
    see("Quest progress 0%");
    // One decide and then the challenge: the retry goes on from what the server already knows and
    // doesn't decide twice.
    EXPECT_THAT(questCalls(), testing::ElementsAre("ApiIslandQuests.decide", "ApiIslandQuests.challenge"));
    EXPECT_TRUE(hasPower("pest"));
    // 1350 seconds for 75 % mean a wait of 1800. With the next 460 it comes to 1810, just past the
    // end.
    pass(1350);
    see("Quest progress 75%");
    EXPECT_TRUE(shows("bear his curse"));
    pass(460);
    see("Quest completed.");
    tap("Collect reward");
    tap("Use reward");
    tap("OK");
    rest();
    EXPECT_TRUE(hasPower("unit_training_boost"));
    EXPECT_EQ(get<IslandQuestsModel>().getCurrentElementNumber(), 0);
}

TEST_F(IslandQuestStories, GoodsAreBroughtInParts) {
    enter(world(R"("RiddanceOfThePoor", "town": 0, "good": "running", "evil": "aborted",
                   "missing": {"wood": 400, "stone": 0, "iron": 0})"));
    openQuest("Unrest in the slums");
    tap("#decide");
    // 200 are already delivered and 400 still missing. The town has 250 wood, so that is the most
    // it can offer now.
    see("200");
    tap("#stone");
    EXPECT_EQ(find<AmountFooter>()->get_maxAmount(), 0);
    confirmAmount();
    tap("#wood");
    see("+250");
    confirmAmount();
    tap("#action");
    // 200 and 250 make 450, and of the 400 missing 150 remain, as the last line checks.
    see("450");
    EXPECT_FALSE(shows("+250"));
    tap("#wood");
    EXPECT_LT(find<AmountFooter>()->get_maxAmount(), 50);  // the town has already given almost everything
    EXPECT_EQ(quest()->get_progressableList().front()->get_missingResources()->get_wood(), 150);
}

TEST_F(IslandQuestStories, NewsTakeFromTheChoiceOnlyWhatTheQuestNoLongerNeeds) {
    enter(world(R"("RiddanceOfThePoor", "town": 0, "good": "running", "evil": "aborted",
                   "missing": {"wood": 400, "stone": 0, "iron": 0})"));
    openQuest("Unrest in the slums");
    tap("#decide");
    tap("#wood");
    for (const int missing : {300, 200}) {
        // The choice begins with the 250 wood that the town has. At 300 missing it stays 250, and
        // at 200 it shrinks to 200, all while the panel stays open.
        tellNews([=](auto& quest) { quest["missing"].as_object()["wood"] = missing; });
        EXPECT_TRUE(shows("+" + std::to_string(std::min(missing, 250))));
    }
    EXPECT_FALSE(find<AmountFooter>()->get_isClosingOrClosed());
    EXPECT_EQ(find<AmountFooter>()->get_maxAmount(), 200);

    const auto chooseWood = [&](int amount) {
        // The panel has to come to rest before the number is typed.
        tap("#wood"), rest(), type(std::to_string(amount));
        confirmAmount();
        see("+" + std::to_string(amount));
    };
    confirmAmount();
    chooseWood(150);
    tap("#action");
    see("Select an amount");  // the page offers the sent resources no longer
    // After 150 were sent the quest still needs 50 and the town has about 100 left, so 20 can be
    // chosen.
    chooseWood(20);
    // A choice belongs to the town it was made in, so changing the town clears it.
    play("town 1\n rest");
    see("Select an amount");
}

TEST_F(IslandQuestStories, TheOpenAmountLeavesTheGoodsInSight) {
    // Replaces the height from the constructor before the game starts, because a low screen is
    // what makes the panel cover the page.
    settings.height = 1000;
    enter(world(R"("RiddanceOfThePoor", "town": 0, "good": "running", "evil": "aborted",
                   "missing": {"wood": 400, "stone": 0, "iron": 0})"));
    openQuest("Unrest in the slums");
    for (const char* button : {"#decide", "#wood"}) {
        // On the low screen the button may lie below the edge, so the page is scrolled up twice
        // before each tap.
        script().runAll("drag 300,800 300,200\ndrag 300,800 300,200");
        tap(button);
    }
    rest();
    // The footer stands at the bottom, so this is the height at which its upper edge lies.
    const double panel = Stage::current().get_stageHeight() - find<AmountFooter>()->get_height();
    EXPECT_LE(find<AmountSelection>()->boundsIn(nullptr).bottom(), panel + 5);  // 5 for the frame's edge
}

TEST_F(IslandQuestStories, TheFirstAttackIsLostAndTheSecondWins) {
    enterMap(world(R"("Crusade", "town": 0, "good": "aborted", "evil": "running")", "",
                   R"("heroes": [{"type": "atalanta", "home_town": 0}], )"));
    // The quest counts as unread until it is opened from the map, which brings the number from 1
    // to 0.
    EXPECT_EQ(unreadQuests(), 1);
    tapElement(withPicture("specialtown"));
    EXPECT_EQ(unreadQuests(), 0);
    tap("#decide");
    rest();
    choose("60", 2);
    tapTile("30");
    // The new swords arrive while the amount of slingers is being chosen, and neither choice may
    // be lost.
    recruit("sword", 5);
    type("1");
    confirmAmount();
    recruit("archer", 7);
    see("Arrival");
    // The page is read before sending, because the arrival is no longer shown afterwards.
    const auto shown = texts();
    tap("#action");
    rest();
    // 60 swords and 5 new ones less the 2 sent make 63, and 30 slingers less 1 make 29.
    EXPECT_EQ(atHome("sword"), 63);
    EXPECT_EQ(atHome("slinger"), 29);
    EXPECT_FALSE(shows("Arrival"));
    const auto way = [this](int secondsAgo) {
        return testing::HasSubstr(DateUtils::getDuration((wayOfTroops() + secondsAgo) * 1000.0));
    };
    // The clock may have moved on by a second between reading the page and measuring the movement,
    // so both durations are accepted.
    EXPECT_THAT(shown, testing::Contains(testing::AnyOf(way(0), way(1))));
    pass(wayOfTroops() + 5);
    // The attack is lost, so the 2 swords don't come back.
    EXPECT_EQ(atHome("sword"), 63);

    choose("1", 1);
    see("Arrival");
    tap("#action");  // a hero can't fight alone
    EXPECT_EQ(wayOfTroops(), 0);
    tap("Select all units");
    tap("#action");
    rest();
    EXPECT_EQ(atHome("sword"), 0);
    const int seconds = wayOfTroops();
    pass(seconds);
    see("Quest completed.");
    // The way back takes as long as the way there; the 5 seconds are a margin. More than 50 of the
    // 63 swords have to return.
    pass(seconds + 5);
    EXPECT_GT(atHome("sword"), 50);
    tap("Collect reward");
    tap("Store");
    rest();
    EXPECT_EQ(get<IslandQuestsModel>().getCurrentElementNumber(), 0);
    EXPECT_FALSE(withPicture("specialtown"));
    EXPECT_FALSE(script().player.isKeptWaiting());
}

TEST_F(IslandQuestStories, SupportIsCounted) {
    // The text closes the first quest and opens a second one, so the world has two.
    enter(world(R"("TheDesperateVillage", "town": 0, "good": "running", "evil": "aborted"},
                   {"quest": "Crusade", "town": 1)"));
    openQuest("The desperate village");
    // The first request for travel times is refused, so units can be chosen but no arrival can be
    // told.
    servers().add({.kind = practice::Fault::Refuse, .call = "ApiMobileIslandQuests.unitRuntimes"});
    tap("#decide");
    see("0/20");
    pass(5);
    choose("60", 3);
    EXPECT_FALSE(shows("Arrival")) << "the arrival is unknown";
    servers().add({.kind = practice::Fault::Refuse, .call = "ApiIslandQuests.sendUnits"});
    tap("#action");
    see("Arrival");
    // After the refused sending, news without a change arrive. The 3 swords must still be chosen,
    // as the next tap sends them.
    tellNews();
    tap("#action");
    rest();
    pass(wayOfTroops());
    see("3/20");
    // 60 less the 3 sent leave 57 at home, and 20 less 3 leave 17 to go.
    choose("57", 17);
    get<NavigationSignal>().to(ViewStates::BUY_GOLD_VIEW);
    rest();
    back();
    // The detour has closed the page for units, so it is opened again; the 17 must still be chosen
    // there.
    tap("#decide");
    rest();
    tap("#action");
    rest();
    pass(wayOfTroops());
    see("Quest completed.");
}

TEST_F(IslandQuestStories, TooLittleGoldIsToldAtTheExchange) {
    // 10 gold are less than the price of 20, so the exchange has to lead to the offer of gold.
    enter(world(R"("Crusade", "town": 0)", R"("gold": 10, )"));
    openQuest("Crusade");
    tap("#rotate");
    see("Change quest for 20 gold");
    tap("#exchange");
    see("Buy gold now!");
    tap("Cancel");
    rest();
    EXPECT_FALSE(script().player.isKeptWaiting());
}

TEST_F(IslandQuestStories, AStoryIsExchangedForAnother) {
    enter(world(R"("Crusade", "town": 0)", R"("gold": 50, )"));
    openQuest("Crusade");
    tap("#rotate");
    tap("#exchange");
    see("change the island quest for 20 gold?");
    // The answer to the exchange is lost. The retry must find the new quest and not pay again: 50
    // less 20 leave 30.
    play("fault cut ApiIslandQuests.exchange");
    tap("OK");
    tap("Retry");
    see("The hero of the people");
    rest();
    EXPECT_EQ(gold(), 30);
    // The new quest is already on the open page, so it doesn't count as unread.
    EXPECT_EQ(unreadQuests(), 0);
    EXPECT_FALSE(script().player.isKeptWaiting());

    tap("#decide");
    rest();
    tap("#rotate");
    rest();
    tap("#exchange");
    rest();
    // Once a side has been chosen, the quest can't be exchanged, so no question may appear.
    EXPECT_FALSE(shows("Are you sure"));
}

TEST_F(IslandQuestStories, WhatHasNoPowerToKeepIsClaimedAtOnce) {
    enter(world(R"("IntrigueOfMerchants", "town": 0, "good": "running", "evil": "aborted",
                   "missing": {"wood": 0, "stone": 0, "iron": 10})"));
    openQuest("Two ruined merchants");
    see("Purse of Coins");
    tap("#decide");
    rest();
    tap("#iron");
    rest();
    confirmAmount();
    tap("#action");
    see("Quest completed.");
    rest();
    // One tap is enough here: a reward that is no power offers no choice between using and storing
    // it.
    tap("Collect reward");
    rest();
    EXPECT_EQ(get<IslandQuestsModel>().getCurrentElementNumber(), 0);
    EXPECT_FALSE(shows("ISLAND QUEST"));
}

TEST_F(IslandQuestStories, WhoComesBackToAQuestThatHasGoneIsLedOn) {
    enter(world(R"("Crusade", "town": 1, "good": "satisfied", "evil": "aborted")"));
    openQuest("Crusade");
    tap("Collect reward");
    // The reward may be claimed although the answer is lost. The retry then finds the quest gone
    // and must leave its page without hanging.
    play("fault cut ApiIslandQuests.claimReward");
    tap("Store");
    tap("Retry");
    rest();
    EXPECT_FALSE(shows("ISLAND QUEST") || script().player.isKeptWaiting());
}

TEST_F(IslandQuestStories, TheOpenListKnowsOnWhichIslandANewQuestIs) {
    enter(world(R"("TheLonePilgrim", "town": 1)"));
    open("QuestsListScreen");
    inWorld([](practice::World& world) {
        const auto player = practice::whole(world.table("island_quests").begin()->second, "player_id");
        // The new quest is put on the island of the player's first town, unlike the one from the
        // start, which is on Afar's.
        const auto island = practice::whole(*world.find("towns", world.townsOf(player).front()), "island_id");
        tellIslandQuest(
            world, world.add("island_quests", {{"player_id", player}, {"quest", "Crusade"}, {"island_id", island}}));
    });
    game().inTurn([&] { get<RemoteNotificationModel>().fetchInBackground({}); });
    see("Crusade");
    // Near is active, so the note belongs to the pilgrim alone. A second one would mean that the
    // list doesn't know the island of the new quest.
    EXPECT_EQ(std::ranges::count(texts(), "This island quest is not active on this island."), 1);
}

TEST_F(IslandQuestStories, WithoutATownOnTheIslandNoneCanBeSelected) {
    // Neither of the two towns lies on island 7, so there is nothing to select.
    enter(world(R"("Crusade", "island_id": 7)"));
    openQuest("Crusade");
    tap("Select city");
    see("You have no city on this island.");
    checkPicture();
}

TEST_F(IslandQuestStories, AQuestThatGoesLeavesItsLastPicture) {
    enter(world(R"("Crusade", "town": 0)"));
    openQuest("Crusade");
    inWorld([](practice::World& world) { dropIslandQuest(world, world.table("island_quests").begin()->first); });
    game().inTurn([&] { get<RemoteNotificationModel>().fetchInBackground({}); });
    rest();
    // Clears the record, so the check below sees just what the buttons of the vanished quest
    // cause.
    takeCalls();
    tap("#decide");
    tap("#rotate");
    tap("#exchange");
    rest();
    EXPECT_TRUE(shows("Change quest"));
    EXPECT_THAT(questCalls(), testing::IsEmpty());
    // The page stays until the player leaves it, and going back must not lead to the quest again.
    back();
    EXPECT_FALSE(shows("ISLAND QUEST"));
}

TEST_F(IslandQuestStories, TheOpenListTellsWhenAWaitIsOver) {
    enter(world(R"("TheLonePilgrim", "town": 0, "good": "running", "evil": "aborted", "read": true, "done_in": 30)"));
    open("QuestsListScreen");
    EXPECT_TRUE(shows("Active"));
    // 35 seconds reach past the 30 of the wait, and the open list has to notice it without being
    // opened again.
    pass(35);
    EXPECT_TRUE(shows("Completed"));
}

// The client asks when the wait is over, and then more and more rarely as long as the server still lists it.
TEST_F(IslandQuestStories, AServerThatIsLateIsNotPestered) {
    enter(world(R"("TheLonePilgrim", "town": 0, "good": "running", "evil": "aborted", "done_in": 30)"));
    openQuest("The lone pilgrim");
    // The server now ends the wait after 90 seconds, but the client isn't told and still counts to
    // 30.
    inWorld([](practice::World& world) {
        for (auto& [id, quest] : world.table("island_quests"))
            quest["done_at"] = practice::whole(quest, "done_at") + 60;
    });
    // Stops shortly before the client's own end at 30, so that the calls counted below begin with
    // its first question.
    pass(25);
    takeCalls();
    pass(60);
    // After 85 seconds the client has counted to the end while the server still has 5 to go. At
    // most 7 fetches are allowed in this minute.
    EXPECT_TRUE(shows("Quest progress 100%"));
    EXPECT_LE(std::ranges::count(takeCalls(), "ApiNotifications.mobileDummyFetch"), 7);
    see("Collect reward");
}

}  // namespace

}  // namespace korvadia
