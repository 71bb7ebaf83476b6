/*
 * Follows quests from the open task to the collected reward, and above all what happens if the
 * server's news or answers come at awkward moments. Most tests start from a town with quests in a
 * chosen state and either play the server's update into the quest model or let a fault spoil a
 * call. The later ones are about guests who choose a name or an address without hearing the
 * answer: what the client has stored must still match the account on the server, or the player is
 * locked out.
 */
#include "controls/Scroller.h"
#include "controls/TextInput.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/account/CredentialManagers.h"
#include "models/player/PlayerModel.h"
#include "models/quests/QuestModel.h"
#include "models/quests/TutorialQuest.h"
#include "screens/quests/QuestRewardDisplay.h"
#include "screens/quests/QuestScreen.h"
#include "support/GameTest.h"

namespace korvadia {
namespace {

class QuestEnd : public GameTest {
protected:
    // Takes the title from the model, so the taps find the quest by the text that the list really
    // shows. The quest must be among the records of the test.
    std::string titleOf(std::string_view key) { return get<QuestModel>().getQuestByProgressableId(key)->getTitle(); }
};

TEST_F(QuestEnd, WhatDoesNotFlyLeavesNoPopUpBehind) {
    enter(R"({"newcomer": {"towns": [{}]}, "records": {"quests": [
        {"quest": "BuildIronerQuest", "state": "satisfied", "reward": {"type": "gold", "amount": 5}},
        {"quest": "BuildDocksLevel10"}, {"quest": "BuildMainLevel12"}]}})");
    open("QuestsListScreen");
    tap(titleOf("BuildIronerQuest"));
    tap("Collect reward");
    seeNo("Your reward");

    // On another device the player collects the reward while its pop-up opens here.
    tap(titleOf("BuildDocksLevel10"));
    game().inTurn([&] {
        get<QuestModel>().processBackboneUpdate(
            JsonValue::parse(R"({"progressable_id": "BuildDocksLevel10", "state": "closed"})"));
    });
    seeNo("Your reward");
    // That the next quest opens shows that neither of the two before has left anything behind that
    // covers the list.
    tap(titleOf("BuildMainLevel12"));
    see("Your task");
}

TEST_F(QuestEnd, NoFavorOrGoodsAreWastedUnasked) {
    enter(R"({"favor": {"zeus": 500, "poseidon": 10}, "towns": [{"god": "zeus"},
            {"god": "poseidon", "resources": {"wood": 99999, "stone": 0, "iron": 0}}],
        "records": {"quests": [
            {"quest": "BuildDocksLevel10", "state": "satisfied", "reward": {"type": "favor", "amount": 100}},
            {"quest": "BuildMainLevel12", "state": "satisfied",
             "reward": {"type": "power", "of": "instant_resources"}}]}})");
    play("town 1");
    for (const auto& [quest, question] :
         {std::pair("BuildDocksLevel10", "Waste favor?"), std::pair("BuildMainLevel12", "Waste resources?")}) {
        open("QuestsListScreen");
        tap(titleOf(quest));
        tap("Collect reward");
        see(question);
        // Declining leaves the quest uncollected and its screen open, so it is closed here before
        // the next round opens the list again.
        tap("No");
        tap("#close");
        rest();
    }
}

// The answer to the order completes the quest, and closes the order's screen.
TEST_F(QuestEnd, TheOrderThatFulfilsAQuestStillClosesItsScreen) {
    enter(R"({"newcomer": {"towns": [{"name": "New City"}]}, "records": {"quests": [{"quest": "RenameTownQuest"}]}})");
    get<NavigationSignal>().to(ViewStates::RENAME_TOWN_SCREEN);
    rest();
    tap(find<TextInput>());
    type("New City Hill");
    tap("#rename");
    see("Collect reward");
    EXPECT_FALSE(shows("Name your city"));
    tap("Collect reward");
    seeNo("Collect reward");
}

TEST_F(QuestEnd, TheNewBuildingIsSeenBeforeTheReward) {
    enter(R"({"newcomer": {"towns": [{}]}, "records": {"quests": [
        {"quest": "BuildLumberMinorQuest"}, {"quest": "RenameTownQuest"}]}})");
    // Both quests are completed within one turn, like two pieces of news in one answer. After 0.7
    // seconds no reward may show yet, so that the new building can be seen, but it must still come
    // by itself.
    game().inTurn([&] {
        for (const char* quest : {"BuildLumberMinorQuest", "RenameTownQuest"})
            get<QuestModel>().processBackboneUpdate(
                JsonValue::object().set("progressable_id", quest).set("state", "satisfied"));
    });
    pass(0.7);
    EXPECT_FALSE(shows("Collect reward"));
    see("Collect reward");
}

TEST_F(QuestEnd, ALongQuestOpensAtItsRewardOnASmallPhone) {
    settings.poseAs("android");
    settings.width = 320, settings.height = 480, settings.dpi = 160;
    enter("empire");
    open("QuestScreen.units");
    const auto* const page = find<Scroller>();
    // Proves that the page really is longer than the screen. Without this the next check could
    // pass with both values at 0.
    EXPECT_GT(page->get_maxVerticalScrollPosition(), 0);
    EXPECT_EQ(page->get_verticalScrollPosition(), page->get_maxVerticalScrollPosition());

    const auto* const box = find<QuestRewardDisplay>();
    // Both edges are turned into stage coordinates, as the positions of the units are. Each unit
    // must start at or after the left edge and before the right one.
    const double left = box->toStage({}).x, right = box->toStage({box->get_width(), 0}).x;
    for (const Point unit : find<QuestScreen>()->get_iconPositions().unitPositions) {
        EXPECT_GE(unit.x, left);
        EXPECT_LT(unit.x, right);
    }
}

TEST_F(QuestEnd, ATaskThatIsDoneWhileItIsReadGivesWayToItsReward) {
    enter(R"({"newcomer": {"towns": [{}]}, "records": {"quests": [{"quest": "BuildDocksLevel10"}]}})");
    open("QuestsListScreen");
    tap(titleOf("BuildDocksLevel10"));
    see("Game tip");
    rest();
    game().inTurn([&] {
        get<QuestModel>().processBackboneUpdate(
            JsonValue::parse(R"({"progressable_id": "BuildDocksLevel10", "state": "satisfied"})"));
    });
    see("Collect reward");
    shot("quest-done-meanwhile");
    tap("#close");
    seeNo("Collect reward");
    // Gives the reward time to come back by itself, which it must not do once the player has
    // closed it.
    pass(3);
    EXPECT_FALSE(shows("Collect reward"));
}

// Otherwise the player could never log in again.
TEST_F(QuestEnd, AGuestWhoseChangeWentUnheardKeepsHisAccount) {
    enter(R"({"newcomer": {"towns": [{}]}, "records": {"quests": [
        {"quest": "SetPlayernameAsGuestQuest"}, {"quest": "RegisterAsGuestQuest"}]}})");
    // Reads the stored credentials anew at each call, so the comparisons see what was written in
    // the meantime. The hash below is copied before anything changes.
    const auto stored = [this] { return get<DirectPlayCredentialManager>().get_storedCredentials(); };
    const std::string hash = stored()->passwordHash;
    see("Player name");
    tap("Player name");
    // The blank at the end is part of the test: the stored name must be "Penelope" without it. The
    // same goes for the address further down.
    type("Penelope ");
    play("fault refuse ApiPlayerGuest.setName");
    tap("#questButton");
    see("The gods are against it.");
    EXPECT_FALSE(shows("OK")) << "the refusal is told once";
    // Here the server may have taken the name although its answer is cut off. The repetition must
    // therefore lead to the reward and not to a complaint.
    play("fault cut ApiPlayerGuest.setName");
    tap("#questButton");
    see("Retry");
    tap("Retry");
    see("Collect reward");
    EXPECT_EQ(stored()->playerName, "Penelope");
    tap("Collect reward");
    seeNo("Collect reward");

    open("QuestsListScreen");
    tap(titleOf("RegisterAsGuestQuest"));
    tap("Email");
    type("penelope@ithaca.example ");
    tap("Password");
    type("weaving");
    // More answers are cut than the player repeats, and a single Retry must still lead to the
    // reward. The 10 seconds afterwards leave time for a belated second question, which must not
    // come.
    for (int i = 0; i < 3; ++i) play("fault cut ApiPlayerGuest.setEmailAndPassword");
    tap("#questButton");
    see("Retry");
    tap("Retry");
    see("Collect reward");
    pass(10);
    EXPECT_FALSE(shows("Retry")) << "he is done";
    EXPECT_NE(stored()->passwordHash, hash);
}

TEST_F(QuestEnd, AGuestWhoseChangeMeetsAnUpdateKeepsHisAccount) {
    enter(R"({"newcomer": {"towns": [{}]}, "records": {"quests": [
        {"quest": "SetPlayernameAsGuestQuest"}, {"quest": "RegisterAsGuestQuest"}]}})");
    // Answers the given call with a forced update in place of a result and logs in again. If "New
    // player" shows up after that, the game no longer knows the guest.
    const auto give = [&](const char* call) {
        play("fault hard-update " + std::string(call) + "\n tap #questButton\n until \"Log in again\"");
        play("tap \"Log in again\"\n wait 20");
        EXPECT_FALSE(shows("New player")) << call;
    };
    play("tap \"Player name\"\n type Penelope");
    give("ApiPlayerGuest.setName");
    tap("Collect reward");
    seeNo("Collect reward");
    open("QuestsListScreen");
    tap(titleOf("RegisterAsGuestQuest"));
    play("tap \"Email\"\n type \"penelope@ithaca.example\"\n tap \"Password\"\n type \"weaving\"");
    give("ApiPlayerGuest.setEmailAndPassword");
}

// What a guest does after he has typed "Penelope", until he closes the game in doubt about his name.
struct NameInDoubt : QuestEnd, testing::WithParamInterface<std::pair<const char*, std::string>> {};

TEST_P(NameInDoubt, LeadsBackIntoTheTown) {
    enter(R"({"newcomer": {"towns": [{}]}, "records": {"quests": [{"quest": "SetPlayernameAsGuestQuest"}]}})");
    const int player = get<PlayerModel>().get_playerCredentials()->playerId;
    // The way's own script follows directly on the typing, so each case begins with a name that is
    // typed but not yet sent.
    play("tap \"Player name\"\n type Penelope\n" + GetParam().second);
    for (const char* start : {"first", "second"}) {
        // The client starts anew while the servers keep their state. The first start may need more
        // than one login to find out which name holds, but the calls are dropped at the start of
        // each round, so the count below concerns only the second start.
        game().restart();
        takeCalls();
        enter();
        const auto& own = *get<PlayerModel>().get_playerCredentials();
        EXPECT_EQ(own.playerId, player) << start;
        EXPECT_TRUE(get<DirectPlayCredentialManager>().get_storedCredentials()->isSameLogin(own)) << start;
        const auto state = JsonValue::parse(servers().save());
        // The ways end with different names, so the expected one is read from the server's own
        // account and not written down here.
        EXPECT_EQ(own.playerName, state["accounts"].members().front().value["name"].text()) << start;
    }
    EXPECT_THAT(takeCalls(), testing::Contains("ApiMasterAuthentication.login").Times(1)) << "the name is known now";
}

// The scripts build on one another and are initialised from top to bottom, so their order must
// stay. This one sends the name, loses the answer and stops at the question whether to repeat.
const std::string UNHEARD = "fault cut ApiPlayerGuest.setName\n tap #questButton\n until \"Retry\"\n";
// Cuts off the other way in which the client could learn that the name was taken.
const std::string NO_NEWS = "fault cut ApiNotifications.mobileDummyFetch\n";
// With answer and news both cut there are two questions in turn, and the player declines each.
const std::string GIVEN_UP = NO_NEWS + UNHEARD + "tap \"Cancel\"\n rest\n until \"Retry\"\n tap \"Cancel\"\n rest\n";
// Replaces the typed name but does not send it. What happens to the correction is left to the
// cases below.
const std::string CORRECTED = GIVEN_UP + "tap \"Penelope\"\n key control+a\n type \"Xanthippe\"\n";

INSTANTIATE_TEST_SUITE_P(
    Ways, NameInDoubt,
    testing::Values(std::pair("UnderWay",
                              "fault delay 5000 ApiPlayerGuest.setName\n"
                              "tap #questButton\n wait 1"),
                    std::pair("AtTheNotice", UNHEARD), std::pair("OutOfTheWorld", GIVEN_UP + "logout"),
                    std::pair("CorrectedUnheard", CORRECTED + UNHEARD),
                    std::pair("CorrectedOnADeadLine", CORRECTED + NO_NEWS + "tap #questButton\n until \"Retry\"")),
    [](auto& row) { return std::string(row.param.first); });

// Here the doubt is about the address: the first one sent lacks a letter, the server may have
// stored it unheard, and a correction may follow.
struct AddressInDoubt : QuestEnd {
    void giveUnheard(const std::string& answer = "Cancel") {  // nor have the news come
        enter(R"({"newcomer": {"towns": [{}]}, "records": {"quests": [{"quest": "RegisterAsGuestQuest"}]}})");
        play("tap \"Email\"\n type \"penelop@ithaca.example\"\n tap \"Password\"\n type \"weaving\"");
        play(
            "fault cut ApiPlayerGuest.setEmailAndPassword\n fault cut ApiNotifications.mobileDummyFetch\n tap "
            "#questButton");
        // The answer applies to the first question only, the second is always declined. With
        // "Retry" the player thus repeats once and then gives up.
        play("until \"Retry\"\n tap \"" + answer + "\"\n rest\n until \"Retry\"\n tap \"Cancel\"\n rest");
    }
    void correct(const std::string& fault) {
        play("fault " + fault);
        // The field is found by the beginning of the wrong address. Control and A select all of
        // it, so the typing replaces the text and does not add to it.
        play("tap \"penelop@\"\n key control+a\n type \"penelope@ithaca.example\"\n tap #questButton");
    }
    // Waits 10 seconds after the reward shows, so that late answers can still do their harm. Then
    // the server's address must be the given one and its password hash the one stored on the
    // device, since the next login depends on that match.
    void expectAccountAt(const char* address) {
        see("Collect reward");
        pass(10);
        const auto state = JsonValue::parse(servers().save());
        const auto account = state["accounts"].members().front().value;
        EXPECT_EQ(account["email"].text(), address);
        EXPECT_EQ(account["password_hash"].text(),
                  get<DirectPlayCredentialManager>().get_storedCredentials()->passwordHash);
    }
};

// The player does nothing more during the 60 seconds. The game has to find out by itself that the
// first address was accepted, and offer the reward.
TEST_F(AddressInDoubt, CountsWhenItsRepetitionIsGivenUp) {
    giveUnheard("Retry");
    pass(60);
    expectAccountAt("penelop@ithaca.example");
}

TEST_F(AddressInDoubt, CountsWhenItsCorrectionIsGivenUp) {
    giveUnheard();
    // It is the look for news that fails this time. The account is expected to keep the first
    // address, so the correction must not have been carried out.
    correct("cut ApiNotifications.mobileDummyFetch");
    play("until \"Retry\"\n tap \"Cancel\"\n wait 60");
    expectAccountAt("penelop@ithaca.example");
}

TEST_F(AddressInDoubt, CountsAlsoIfTheLookForNewsIsRefused) {
    enter(R"({"newcomer": {"towns": [{}]}, "records": {"quests": [{"quest": "RegisterAsGuestQuest"}]}})");
    play("tap \"Email\"\n type \"penelope@ithaca.example\"\n tap \"Password\"\n type \"weaving\"");
    // The answer is lost and the look for news is refused outright. The player is told that his
    // order may have been carried out, and the reward must still come later.
    play("fault cut ApiPlayerGuest.setEmailAndPassword\n fault refuse ApiNotifications.mobileDummyFetch");
    tap("#questButton");
    see("Retry");
    tap("Retry");
    see("Your last order may have been carried out.");
    pass(60);
    expectAccountAt("penelope@ithaca.example");
}

// Each pair holds the fault that meets the correction and the address that the account must have
// in the end.
struct CorrectedAddress : AddressInDoubt, testing::WithParamInterface<std::pair<const char*, const char*>> {};

TEST_P(CorrectedAddress, CountsUnlessItIsRefusedAndHeCanLogInAgain) {
    const auto& [fault, address] = GetParam();
    giveUnheard();
    correct(std::string(fault) + " ApiPlayerGuest.setEmailAndPassword");
    expectAccountAt(address);
}

INSTANTIATE_TEST_SUITE_P(Answers, CorrectedAddress,
                         testing::Values(std::pair("delay 100", "penelope@ithaca.example"),
                                         std::pair("cut", "penelope@ithaca.example"),
                                         std::pair("lose", "penelope@ithaca.example"),
                                         std::pair("refuse", "penelop@ithaca.example")),
                         [](auto& row) { return std::string(row.param.first).substr(0, 5); });

}  // namespace
}  // namespace korvadia
