/*
 * Plays the daily reward as a player would and compares what the screen shows with the client's
 * models and the recorded server calls. The fixture changes the gift record in the practice world,
 * lets the client read it, opens the window from its icon and checks that window, facade and icon
 * let go of the gift together. Several scenes follow one another in a single test, so stocks, gold
 * and stored items carry over from one gift to the next. Lost answers, refusals, midnight and a
 * second device are used to reach the less usual ends.
 */
#include "client/units/UnitsFixture.h"
#include "messages/SoundNames.h"
#include "messages/ViewStates.h"
#include "models/gifts/LoginBonusFacade.h"
#include "models/gods/GodsModel.h"
#include "models/player/PlayerModel.h"
#include "models/quests/QuestModel.h"
#include "models/quests/TutorialQuest.h"
#include "practice/Powers.h"
#include "practice/Town.h"
#include "practice/features/gods/Favor.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {
namespace {

using testing::Contains, testing::HasSubstr, testing::IsEmpty;

class TheDailyGift : public InABuilding {
protected:
    void openGift() {
        play("rest\n tap #DailyLoginBonusIcon");
        see("Daily reward"), rest();
    }
    // Gives the player a new gift on this level of the ladder. Its box may already be open.
    void nextGift(int level, int itemsStored = 0, const practice::Record& reward = {}) {
        // The id is the number of the day that begins at the next midnight, so gifts given on the
        // same day share an id. The whole record is replaced, which also removes an accepted_at
        // left by takeElsewhere.
        const int id = get<PlayerModel>().playerId;
        inWorld([&](practice::World& world) {
            auto& gift = practice::part(*world.find("players", id), "gift");
            gift = {{"id", practice::nextMidnight(world.now()) / practice::day}, {"level", level}};
            if (!reward.empty()) gift["reward"] = reward;
            while (itemsStored-- > 0) practice::storePower(world, id, {{"power_id", "happiness"}});
        });
        // The world alone has changed so far; this read makes the client learn of the new gift.
        get<LoginBonusFacade>().read();
        pass(1);
    }
    // Unlike nextGift this does not make the client read again, so it goes on offering a gift that
    // the world holds as accepted.
    void takeElsewhere() {  // the player takes the gift on another device
        inWorld([id = get<PlayerModel>().playerId](practice::World& world) {
            practice::part(*world.find("players", id), "gift")["accepted_at"] = world.now();
        });
    }
    void expectGone() {
        seeNo("Daily reward"), rest();
        EXPECT_FALSE(get<LoginBonusFacade>().get_isGiftAvailable());
        // Looking up the place of a name that is not on the screen throws, so the exception stands
        // for the missing icon.
        EXPECT_THROW(script().player.placeOfName("DailyLoginBonusIcon"), std::exception);
    }
};

TEST_F(TheDailyGift, IsTakenInTheChosenTownAndComesBackTomorrow) {
    // Levels count from zero, so level 2 reads "Day 3". The second town has no god, which is why
    // its favor is disabled until the first town becomes the active one under the open window.
    enter("two-towns", R"({"gift": {"level": 2}, "towns": [{}, {"buildings": {"lumber": 0, "stoner": 0, "ironer": 0},
                           "resources": {"wood": 111, "stone": 112, "iron": 113}}]})");
    play("town 1");
    openGift();
    seeAll({"Day 3", "300 of each", "No god in this city"});
    EXPECT_FALSE(isEnabled("30 favor"));
    play("town 0");
    EXPECT_TRUE(isEnabled("30 favor"));
    play("tap #turn\n rest\n town 1\n rest");
    see("Favor comes from the god"), play("tap #turn\n rest");

    // The refused attempt must leave both the wood and the window as they were. The calls are then
    // emptied, so that the count further down covers just the double tap: 111 + 300 = 411 wood
    // from one accepted call.
    refuse("ApiGifts.accept");
    tap("300 of each"), pass(5);
    EXPECT_EQ(stocks().get_wood(), 111);
    takeCalls(), game().takeSounds();
    play("twice \"300 of each\"");
    pass(0.5);
    EXPECT_EQ(stocks().get_wood(), 411);
    EXPECT_TRUE(shows("111") && shows("112") && shows("113")) << "the header counts the resources when they land";
    EXPECT_THAT(game().takeSounds(), Contains(HasSubstr(SoundNames::DAILY_REWARD)));
    expectGone();
    see("411");
    EXPECT_EQ(timesCalled("ApiGifts.accept"), 1);

    // Server time is in milliseconds, the practice clock in seconds. Ten seconds before midnight
    // the wait would be 10 + 75 = 85 seconds, and within it the client must get the new gift
    // although three reads are cut off.
    const auto now = practice::Seconds(get<HeartbeatModel>().get_currentServertime() / 1000);
    servers().add({.kind = practice::Fault::Cut, .times = 3, .call = "ApiDailyLoginGift.read"});
    pass(double(practice::nextMidnight(now) - now) + 75);
    openGift();
    seeAll({"Day 4", "5 gold"});
    const int before = gold();
    // Here the answer is lost, not the order: the gold is added although the player cancels the
    // repeat.
    servers().add({.kind = practice::Fault::Cut, .call = "ApiGifts.accept"});
    tap("5 gold"), see("Would you like to try again?"), tap("Cancel"), expectGone();
    EXPECT_EQ(gold(), before + 5);
}

TEST_F(TheDailyGift, CountsInTheHeaderWhenItHasLanded) {
    enter("two-towns", R"({"gift": {"level": 3}})");
    openGift();
    refuse("ApiGifts.accept");
    tap("5 gold"), pass(5);
    // Both numbers are taken after the refused tap. Half a second after the accepted one the
    // header must still show the old number, and the new one only when the window is gone.
    const std::string before = std::to_string(gold()), after = std::to_string(gold() + 5);
    tap("5 gold"), pass(0.5);
    EXPECT_TRUE(shows(before) && !shows(after));
    expectGone();
    see(after);

    inWorld([&](practice::World& world) {
        practice::addFavor(world, *world.find("players", get<PlayerModel>().playerId), "zeus", 41);
    });
    nextGift(2);
    openGift();
    // The god is looked up anew at each call. The model has 41 + 30 = 71 favor at once, while the
    // header follows later.
    const auto favor = [&] { return get<GodsModel>().getGod(get<TownModel>().get_activeTown()->godType)->get_favor(); };
    EXPECT_EQ(favor(), 41);
    tap("30 favor"), pass(0.5);
    EXPECT_EQ(favor(), 71);
    EXPECT_FALSE(shows("71"));
    expectGone();
    see("71");
}

TEST_F(TheDailyGift, IsTakenAfterAQuestionUnderWhichStocksGrewAndThePageWasReadAgain) {
    enter("two-towns", R"({"gift": {"level": 2}})");
    // Fills one resource up to what the town can store. Reading the gift again brings that news to
    // the client and at the same time renews the gift's data under an open question.
    const auto fill = [&](const char* resource) {
        inWorld([&, id = get<TownModel>().get_activeTownId()](practice::World& world) {
            auto& town = *world.find("towns", id);
            practice::countResources(world, town)[resource] = practice::storedIn(world, town);
            practice::tellTown(world, town);
        });
        get<LoginBonusFacade>().read();
        rest();
    };
    fill("iron");
    openGift();
    // With iron full the first question appears; wood fills up while it is open. The first Yes
    // therefore leads to a second question instead of a call, and the second Yes sends the order
    // once.
    tap("300 of each"), see("Waste resources?"), fill("wood"), takeCalls();
    tap("Yes"), rest(), see("Waste resources?");
    EXPECT_EQ(timesCalled("ApiGifts.accept"), 0) << "the question told only of silver";
    tap("Yes"), expectGone();
    EXPECT_EQ(timesCalled("ApiGifts.accept"), 1);
}

TEST_F(TheDailyGift, LeavesWithItsPageOnceAQuestThatCameMeanwhileHasBeenRead) {
    enter("two-towns", R"({"gift": {"level": 2}, "records": {"quests": [{"quest": "BuildDocksLevel10"}]}})");
    openGift();
    tap("300 of each");
    // The way to the quest is taken right after the tap, before the gift has left, so the window
    // has to go once the quest is closed.
    game().inTurn([&] {
        get<NavigationSignal>().to(ViewStates::QUEST_SCREEN,
                                   get<QuestModel>().getQuestByProgressableId("BuildDocksLevel10"));
    });
    see("Your task");
    pass(3);
    tap("#close");
    expectGone();
}

TEST_F(TheDailyGift, MayBeABoxWhosePowerIsKeptOrUsed) {
    enter("classic");
    openGift();
    // The box is opened although the answer was cut off. From then on the two other rewards are
    // disabled, and tapping the reward again shows it without asking the server.
    servers().add({.kind = practice::Fault::Cut, .call = "ApiDailyLoginBonus.openBox"});
    tap("Mystery box"), tap("Cancel"), see("Use reward"), rest();
    EXPECT_FALSE(shows("Your last order may have been carried out."));
    back();
    EXPECT_FALSE(isEnabled("200 of each"));
    EXPECT_FALSE(isEnabled("20 favor"));
    takeCalls();
    play("tap #reward"), see("Store"), rest();
    EXPECT_THAT(takeCalls(), IsEmpty());
    tap("Store"), expectGone();
    open("InventoryScreen");
    play("tap #instant_unit_package"), see("Detailed view");
    play("back\n back\n rest");

    // Seven items join the one stored above, so storing is refused, but the reward can still be
    // used.
    nextGift(3, 7);
    openGift();
    tap("Mystery box"), see("Store"), rest(), tap("Store"), see("Your inventory is full.");
    seeNo("Your inventory is full."), tap("Use reward"), expectGone();

    nextGift(2);
    openGift();
    tap("Mystery box"), see("Use reward"), rest();
    EXPECT_FALSE(shows("Store") || shows("Discard"));
    const int before = gold();
    tap("Use reward"), expectGone();
    EXPECT_GT(gold(), before);

    nextGift(2);
    openGift();
    tap("Mystery box"), see("Use reward"), rest();
    servers().add({.kind = practice::Fault::Cut, .call = "ApiDailyLoginBonus.useReward"});
    tap("Use reward"), see("Would you like to try again?"), tap("Cancel"), expectGone();

    // An amount of 100000 is more than the town can hold. No returns to the reward without any
    // call, and Yes fills the wood exactly up to the storage limit.
    nextGift(3, 0, {{"power_id", "instant_resources"}, {"configuration", {{"amount", 100000}}}});
    openGift();
    tap("#reward"), see("Use reward"), rest(), tap("Use reward");
    see("Waste resources?"), rest(), takeCalls(), tap("No");
    see("Use reward"), rest(), tap("Use reward"), see("Waste resources?"), rest();
    EXPECT_THAT(takeCalls(), IsEmpty());
    tap("Yes"), expectGone();
    EXPECT_EQ(stocks().get_wood(), get<TownModel>().get_activeTown()->storage);

    nextGift(4);
    openGift();
    tap("Mystery box"), see("Use reward");
    const auto now = practice::Seconds(get<HeartbeatModel>().get_currentServertime() / 1000);
    pass(double(practice::nextMidnight(now) - now) + 75);
    EXPECT_FALSE(shows("Use reward")) << "the box has lapsed";
    back();

    // The gift is replaced while the question is open, so No must not lead back to the reward of
    // the old box.
    nextGift(3, 0, {{"power_id", "instant_resources"}, {"configuration", {{"amount", 100000}}}});
    openGift();
    tap("#reward"), see("Use reward"), rest(), tap("Use reward"), see("Waste resources?"), rest();
    nextGift(4), tap("No"), rest();
    EXPECT_FALSE(shows("Use reward")) << "the box has lapsed under the question";
    back();

    // The client finds out only when it acts: first by tapping a reward, then by tapping the icon
    // of a gift already taken.
    nextGift(4);
    openGift();
    takeElsewhere();
    tap("50 favor"), expectGone();
    nextGift(5);
    takeElsewhere();
    play("rest\n tap #DailyLoginBonusIcon"), expectGone();
}

}  // namespace
}  // namespace korvadia
