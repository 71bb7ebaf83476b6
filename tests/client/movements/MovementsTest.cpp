/*
 * Plays the screens for troop movements, command details and the overview against a practice
 * world. A test enters with prepared movements and sieges, taps its way through the screens, lets
 * time pass and compares what is shown, listed or called. The world can also be changed behind the
 * client's back, or calls made to fail or lag, to see how the screens recover. Lists are ordered
 * by the time a command ends, so row numbers follow from the arrival times a test chooses.
 */
#include "assets/AssetLoadedImage.h"
#include "messages/LoadingUISignal.h"
#include "messages/ViewStates.h"
#include "models/activities/ActivitiesCommandsModel.h"
#include "models/activities/ActivitiesSignalMap.h"
#include "models/gods/GodsModel.h"
#include "models/map/TargetElementVO.h"
#include "models/olympus/OlympusSignals.h"
#include "models/player/PlayerProfileModel.h"
#include "models/premium/PremiumFeatureSignalMap.h"
#include "models/town/TownModel.h"
#include "practice/Town.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"
#include "screens/activities/ActivityStandardDetailScreen.h"
#include "server/sync/NotificationPollingService.h"
#include "support/GameTest.h"
#include "ui/lists/BaseList.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {
namespace {

using practice::Id;
using practice::whole;
using practice::World;
using testing::ElementsAre;

constexpr Id AIAIA = 814, HELIKE = 816;

// Searches depth first and gives null if nothing fits. A part that has the name but is no Button
// ends the search in its own branch only; the siblings are still looked through.
Button* buttonIn(DisplayObject& view, const std::string& name) {  // also finds a button out of view
    if (view.get_name() == name) return dynamic_cast<Button*>(&view);
    auto* const parts = dynamic_cast<Container*>(&view);
    for (int i = 0; parts && i < parts->numChildren(); ++i)
        if (auto* const found = buttonIn(*parts->childAt(i), name)) return found;
    return nullptr;
}

class UnderWay : public GameTest {
protected:
    // Enters a world with only these movements. The player's towns are Sparta and Eleusis.
    void enterWith(const std::string& movements, const std::string& takeovers = "") {
        // Both arguments are pasted between brackets, so they are JSON objects separated by
        // commas, without one at the end.
        enter("truce", R"({"records": {"movements": [)" + movements + R"(], "takeovers": [)" + takeovers + "]}}");
        play("town 0\n rest");
    }
    void openOverview() { open("CommandOverviewScreen"); }
    Id townId() { return get<TownModel>().get_activeTownId(); }

    Id send(Id target, const char* units) {
        Id id = 0;
        // The active town is read in the capture, before the body starts to work on the world.
        inWorld([&, home = townId()](World& world) {
            practice::targetTown(world, target);
            const practice::Record attack{
                {"type", "attack"}, {"target_town_id", target}, {"units", practice::recordFrom(units)}};
            id = whole(practice::sendTroops(world, *world.find("towns", home), attack), "id");
        });
        // The troops left without the client's doing, so it learns of them only through a fetch.
        fetch();
        return id;
    }
    void fetch() {
        game().inTurn([&] { get<DoDummyFetchSignal>().dispatch(); });
        pass(0.1);
    }
    std::int64_t ofMovement(Id id, const char* key) {
        std::int64_t value = 0;
        // The movement must still be in the world, since the result of find is used unchecked.
        inWorld([&](World& world) { value = whole(*world.find("movements", id), key); });
        return value;
    }
    std::int64_t now() {
        std::int64_t moment = 0;
        inWorld([&](World& world) { moment = world.now(); });
        return moment;
    }
    std::int64_t atHome(const char* unit) {
        std::int64_t count = 0;
        inWorld([&, home = townId()](World& world) {
            count = whole(practice::garrison(world, *world.find("towns", home)), unit);
        });
        return count;
    }

    // Reads the data behind the list and not the rows, so commands scrolled out of view are
    // included. Without a list on the screen the result is empty.
    std::vector<std::string> listed() {  // each as "support Helike"
        std::vector<std::string> all;
        auto* const list = find<BaseList>();
        for (int i = 0; list && i < list->get_dataProvider()->get_length(); ++i) {
            const auto command = as<IngameCommandData>(list->get_dataProvider()->getItemAt(i));
            all.push_back(command->commandType + " " + command->destinationTownName);
        }
        return all;
    }
    // The point is worked out once. If the rows move afterwards it points at another row, so take
    // it right before the tap.
    Point cancelOf(int index) {
        return buttonIn(*find<BaseList>()->rowAt(index), "Movement.cancel")->boundsIn(nullptr).center();
    }
    void scrollTo(const std::string& text) {
        auto& area = find<BaseDetailScreen>()->get_contentContainer();
        // The bound lies 100 beyond the end so that the clamped last step is tried too: with a
        // maximum of 250 the positions are 0, 100, 200 and 250.
        for (double y = 0; !shows(text) && y < area.get_maxVerticalScrollPosition() + 100; y += 100) {
            area.set_verticalScrollPosition(std::min(y, area.get_maxVerticalScrollPosition()));
            rest();
        }
        // Text found at the lower edge is moved further in, so that it and what follows it can be
        // tapped. The last line fails the test if the text never came up.
        area.set_verticalScrollPosition(
            std::min(area.get_verticalScrollPosition() + 150, area.get_maxVerticalScrollPosition()));
        rest();
        see(text);
    }
    // Takes all calls away, not just those counted. A second count therefore starts from zero, and
    // two different calls cannot be counted one after the other.
    int timesCalled(const std::string& call) { return static_cast<int>(std::ranges::count(takeCalls(), call)); }
    bool waits() { return script().player.isKeptWaiting(); }

    // Times are seconds from the start of the test. Passing more replaces the default, so
    // started_in is then missing unless it is given again.
    static std::string attack(int arrivalIn, const std::string& more = R"("started_in": 0)") {
        return R"({"type": "attack", "origin_town": 0, "target_town_id": 814, "units": {"sword": 5}, "arrival_in": )" +
               std::to_string(arrivalIn) + "," + more + "}";
    }
};

TEST_F(UnderWay, OneAttackIsCalledBackAndTheOtherCarriesASpell) {
    enterWith("");
    const Id first = send(HELIKE, R"({"sword": 20, "big_transporter": 1})");
    const Id second = send(AIAIA, R"({"slinger": 300, "big_transporter": 15, "attack_ship": 24})");
    play("tap #activities\n rest");
    ASSERT_THAT(listed(), testing::UnorderedElementsAre("attack_sea Helike", "attack_sea Aiaia"));
    // Brings the attack to exactly 120 seconds after its start. The way back takes as long as the
    // way out so far, hence the 00:02:00 below.
    pass(double(ofMovement(first, "started_at") + 120 - now()));
    tap(cancelOf(listed()[0] == "attack_sea Helike" ? 0 : 1));
    see("00:02:00");
    EXPECT_THAT(listed(), ElementsAre("abort Helike", "attack_sea Aiaia"));
    // The 20 swords are still on their way; they are counted again, as 220, only once the 120
    // seconds and a little more are over.
    EXPECT_EQ(atHome("sword"), 200);
    pass(123);
    EXPECT_THAT(listed(), ElementsAre("attack_sea Aiaia"));
    EXPECT_EQ(atHome("sword"), 220);

    const int favor = get<GodsModel>().getFavorFor("zeus");
    tap("Aiaia");
    see("Kirke");
    rest();
    scrollTo("No spells active");
    scrollTo("Wrath of Zeus");
    tap("#Cast.transformation");
    see("This divine power will damage your troops.");
    tap("Cancel");
    // Giving up at the warning must not send the spell. The harmless fair wind further down is
    // cast without a question.
    EXPECT_EQ(timesCalled("ApiCommands.cast"), 0);
    tap("#Cast.fair_wind");
    seeNo("Available spells");
    see("Fair Wind");
    EXPECT_FALSE(shows("No spells active"));
    // The spell costs 250 favor. The tolerance of 1 allows for what changes while the test runs.
    EXPECT_NEAR(get<GodsModel>().getFavorFor("zeus"), favor - 250, 1);

    // Three seconds after the arrival the page must have closed by itself, and the list then
    // offers the same troops on their way back.
    pass(double(ofMovement(second, "arrival_at") - now() + 3));
    EXPECT_FALSE(find<ActivityStandardDetailScreen>());
    tap("Return");
    see("Kirke");
    rest();
    scrollTo("Booty");
    scrollTo("Sparta attacks Aiaia");
    shot("returning-attack");
    tap("Sparta attacks Aiaia");
    rest();
    see("Troop report");
    see("Sparta attacks Aiaia");
}

TEST_F(UnderWay, ACancelInTheDetailLeavesNoSpinnerHoweverItEnds) {
    // The first attack has been under way for 570 seconds. The 30 that pass on its page bring it
    // to 600, so the button is there but the server refuses the call.
    enterWith(attack(3000, R"("started_in": -570)") + "," + attack(4000) + "," + attack(5000));
    open("ActivitiesMovementScreen");
    const auto cancelInDetail = [&](int index, double after = 0) {
        tap(find<BaseList>()->rowAt(index));
        see("Kirke");
        rest();
        pass(after);
        tap("#Command.cancel");
        pass(1);
        EXPECT_FALSE(waits());
        EXPECT_FALSE(find<ActivityStandardDetailScreen>());
    };
    cancelInDetail(0, 30);
    tap("can't be called back");
    rest();
    EXPECT_THAT(listed(), testing::Each("attack_land Aiaia"));

    // The command called back has the shortest way left and moves to the top, so index 2 below is
    // the attack that nothing has touched yet.
    cancelInDetail(1);
    EXPECT_THAT(listed(), ElementsAre("abort Aiaia", "attack_land Aiaia", "attack_land Aiaia"));

    // With the connection cut there is no answer at all; the spinner and the page have to go all
    // the same.
    play("fault cut ApiCommands.cancelCommand");
    cancelInDetail(2);
}

TEST_F(UnderWay, TheEndsOfACommandLeadToTheirTownsAndPlayers) {
    enterWith(attack(3000));
    Ref<NavigationVO> way;
    // The listener writes to a local variable, so stopListening() has to come before the end of
    // the test.
    get<NavigationSignal>().add(this, [&](Ref<INavigationObject> asked) { way = as<NavigationVO>(asked); });
    const auto follow = [&](const char* link) {
        open("ActivitiesMovementScreen");
        tap("Aiaia");
        see("Kirke");
        rest();
        tap(link);
        rest();
    };
    follow("Aiaia");
    ASSERT_EQ(way->viewstateId, ViewStates::CITY_DETAIL);
    EXPECT_EQ(way->deeplinkData.object<TargetElementVO>()->id, AIAIA);
    // The city stays open over everything, so it is closed before the next link. This too goes
    // through the listener and overwrites way.
    game().inTurn([&] { get<NavigationSignal>().to(ViewStates::CLOSE_ALL_OVERLAYS); });
    follow("Kirke");
    EXPECT_EQ(get<PlayerProfileModel>().activePlayerId, 804);
    stopListening();
}

TEST_F(UnderWay, ATempleAtAnEndLeadsToItselfItsAllianceAndItsIsland) {
    enter("truce", R"({"worlds": {"de1": {"alliances": {"1": {"name": "Delos"}},
        "temples": {"901": {"god": "hera", "alliance_id": 1}}}}, "records": {
        "movements": [{"type": "support", "origin_town": 0, "target_town_id": 901, "target_name": "Heraion",
                       "arrival_in": 900, "units": {"sword": 5}}]}})");
    Ref<INavigationObject> way;
    std::pair<int, bool> temple;
    get<NavigationSignal>().add(this, [&](Ref<INavigationObject> asked) { way = asked; });
    // A temple opens through a signal of its own and not by navigation, so it needs a second
    // listener.
    get<OlympusTempleInfoOpenSignal>().add(this, [&](int id, bool isFromTemple) { temple = {id, isFromTemple}; });
    const auto follow = [&](const char* link) {
        // Closing comes first here, so that way holds what the link asked for at the end and not
        // the request to close.
        game().inTurn([&] { get<NavigationSignal>().to(ViewStates::CLOSE_ALL_OVERLAYS); });
        open("ActivitiesMovementScreen");
        tap("Heraion");
        see("Temple of Hera");
        rest();
        shot("temple-at-an-end");
        tap(link);
        rest();
    };
    follow("Temple of Hera");
    EXPECT_EQ(temple, std::pair(901, true));
    follow("Alliance:");
    EXPECT_EQ(as<NavigationVO>(way)->viewstateId, ViewStates::ALLIANCE_PROFILE);
    EXPECT_EQ(as<NavigationVO>(way)->deeplinkData.as<int>(), 1);
    follow("Ocean:");
    EXPECT_FALSE(find<ActivityStandardDetailScreen>());
    // The way to the island is a chain of steps and not a single target, and the detail is closed
    // on the way.
    EXPECT_TRUE(as<NavigationChain>(way));
    stopListening();
}

TEST_F(UnderWay, TheArrowOfADetailShowsWhatKindOfCommandItIs) {
    enterWith(attack(3000) + R"(, {"type": "support", "origin_town": 0, "target_town_id": 816, "started_in": 0,
                                   "arrival_in": 4000, "units": {"sword": 5}})");
    const auto picturesOfDetail = [&](const char* target) {
        game().inTurn([&] { get<NavigationSignal>().to(ViewStates::CLOSE_ALL_OVERLAYS); });
        open("ActivitiesMovementScreen");
        tap(target);
        see("Arrival");
        rest();
        std::vector<std::string> names;
        // Only what the player can see counts, so the picture must really be in view and not just
        // exist.
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (const auto* picture = thing.as<AssetLoadedImage>()) names.push_back(picture->get_textureName());
        return names;
    };
    EXPECT_THAT(picturesOfDetail("Aiaia"), testing::Contains("icon_report_fight_small"));
    EXPECT_THAT(picturesOfDetail("Helike"), testing::Contains("icon_report_support_small"));
}

TEST_F(UnderWay, AFreePlaceLeadsNowhere) {
    enterWith(R"({"type": "colonization", "origin_town": 0, "island_id": 5, "place": 5, "arrival_in": 2000,
                  "units": {"colonize_ship": 1}})");
    openOverview();
    tap("Uninhabited place");
    see("Arrival");
    rest();
    // The detail is still open after the tap: a place without a town has nothing to lead to.
    play("try tap \"Uninhabited place\"\n rest");
    EXPECT_TRUE(find<ActivityStandardDetailScreen>());
}

TEST_F(UnderWay, SpellsAreOfferedForAttacksAloneAndAsFarAsTheFavorGoes) {
    // The 250 favor is just enough for the fair wind, which costs that much, but not for the
    // transformation.
    enter("truce", R"({"favor": {"zeus": 250}, "records": {"movements": [)" + attack(3000) + R"(,
        {"type": "support", "origin_town": 0, "target_town_id": 813, "arrival_in": 4000, "units": {"sword": 5}},)" +
                       attack(5000, R"("power_id": "unheard_of")") + "]}}");
    const auto detailOf = [&](int index) {
        open("ActivitiesMovementScreen");
        tap(find<BaseList>()->rowAt(index));
        see("Arrival");
        rest();
        return find<ActivityStandardDetailScreen>();
    };
    const auto leave = [&] { game().inTurn([&] { find<BaseScreenHolder>()->onHandleBackbutton(); }); };
    // Points into the open page, so it is used only until leave().
    auto* const offers = detailOf(0);
    EXPECT_TRUE(buttonIn(*offers, "Cast.fair_wind")->get_isEnabled());
    EXPECT_FALSE(buttonIn(*offers, "Cast.transformation")->get_isEnabled());
    // Adds 240 to the 250, about 490 in all. The page is not opened again, so it must notice the
    // change of favor by itself.
    get<GodsModel>().getGod("zeus")->hasFavorAmountIncreased(240);
    pass(1);
    EXPECT_TRUE(buttonIn(*offers, "Cast.transformation")->get_isEnabled()) << "as soon as the favor is sufficient";
    leave();
    // The second row is a support, for which the button does not even exist.
    EXPECT_FALSE(buttonIn(*detailOf(1), "Cast.fair_wind"));
    leave();
    detailOf(2);
    // A power the client has no name for is shown under its id.
    scrollTo("unheard_of");
}

TEST_F(UnderWay, ASpyComesBackWithHisSilver) {
    enterWith(
        R"({"type": "spy", "origin_town": 0, "target_town_id": 813, "started_in": 0, "arrival_in": 900, "iron": 800})");
    open("ActivitiesMovementScreen");
    // Unlike an attack, a spy called back leaves no return trip in the list; the row is simply
    // gone.
    tap(cancelOf(0));
    see("There are no troop movements at this time.");
    inWorld([home = townId()](World& world) { EXPECT_EQ(whole(*world.find("towns", home), "hidden_iron"), 6000); });
}

TEST_F(UnderWay, ACapThatComesTooLateAsksFirstAndACommandThatIsGoneSaysSo) {
    // Sparta needs Hades as its god and enough favor, or the helm could not be cast at all.
    enter("truce",
          R"({"favor": {"hades": 400}, "towns": [{"name": "Sparta", "god": "hades", "buildings": {"temple": 5}}],
        "records": {"movements": [)" +
              attack(500, R"("started_in": -600)") + "]}}");
    open("ActivitiesMovementScreen");
    tap("Aiaia");
    see("Kirke");
    rest();
    scrollTo("Helm of Darkness");
    tap("#Cast.cap_of_invisibility");
    // The attack has been under way for 600 seconds, too long for the helm to be of use, so the
    // player is asked before favor is spent.
    see("Wasting favor");
    tap("Cancel");
    game().inTurn([&] { find<BaseScreenHolder>()->onHandleBackbutton(); });

    // The client is not told, so its list still shows the command. Only the question for the
    // details finds it gone, and the list then has to be brought up to date as well.
    inWorld([](World& world) { world.table("movements").clear(); });
    tap("Aiaia");
    see("This command no longer exists.");
    see("There are no troop movements at this time.");
}

TEST_F(UnderWay, APageThatWasRefusedOffersToTryAgain) {
    enterWith(attack(3000));
    open("ActivitiesMovementScreen");
    // The fault meets one call only, so the retry gets through.
    play("fault refuse ApiCommands.getCommandAsArray");
    tap("Aiaia");
    see("This page could not be loaded.");
    pass(10);  // until the toast no longer covers the page
    tap("Retry");
    see("Kirke");
    EXPECT_FALSE(shows("Retry"));

    play("back\n rest\n back\n rest\n fault refuse ApiOverviews.getCommandOverview");
    openOverview();
    see("This page could not be loaded.");
    pass(10);
    tap("Retry");
    see("Aiaia");
    EXPECT_FALSE(shows("Retry"));
}

TEST_F(UnderWay, TheOverviewTellsWhatComesAtThePlayer) {
    enterWith(attack(3000) + R"(,{"type": "attack", "origin_town_id": 814, "target_town": 0, "started_in": 0,
                                  "arrival_in": 4000, "units": {"sword": 5}})");
    openOverview();
    const auto comesIn = [&](int row) {
        return as<IngameCommandData>(find<BaseList>()->get_dataProvider()->getItemAt(row))->isIncoming;
    };
    // Row 0 is the player's own attack (3000) and row 1 the enemy's (4000).
    EXPECT_FALSE(comesIn(0));
    EXPECT_TRUE(comesIn(1));
}

TEST_F(UnderWay, ADetailIgnoresAnswersAboutAnotherCommand) {
    enterWith(attack(3000) + R"(,{"type": "support", "origin_town": 0, "target_town_id": 813, "started_in": 0,
                                  "arrival_in": 4000, "units": {"sword": 5}})");
    open("ActivitiesMovementScreen");
    const auto other = as<IngameCommandData>(find<BaseList>()->get_dataProvider()->getItemAt(1));
    tap("Aiaia");
    see("Kirke");
    // The answers are told by signals that every open page hears. The page of the attack has to
    // compare the ids, or it would show the support's data or close when that is called back.
    game().inTurn([&] {
        get<ActivitiesCommandsModel>().getCommandDetails(other);
        get<ActivitiesCommandsModel>().cancelCommand(other);
    });
    pass(2);
    EXPECT_TRUE(shows("Kirke"));
    EXPECT_FALSE(shows("Hektor"));
}

TEST_F(UnderWay, TheListAsksOnceInTheSecondAfterAnArrival) {
    enterWith(attack(30) + "," + attack(30));
    open("ActivitiesMovementScreen");
    // Drops the calls made while opening, so that only those after the arrival are counted.
    takeCalls();
    pass(35);
    // Two attacks arrive in the same second, and one question covers both.
    EXPECT_EQ(timesCalled("ApiCommandsMenuBubble.forceUpdate"), 1);
    EXPECT_FALSE(waits());
}

TEST_F(UnderWay, WhoeverComesBackToManyAttacksAsksForTheBuildingsOnce) {
    std::string many;
    // The arrivals lie between 300 and 319 seconds, so all twenty are over within the 400 spent in
    // the background.
    for (int i = 0; i < 20; ++i)
        many += std::string(i == 0 ? "" : ",") + R"({"type": "attack", "origin_town_id": 814, "target_town": 0,
            "units": {"slinger": 900}, "arrival_in": )" +
                std::to_string(300 + i) + "}";
    enterWith(many);
    play("background\n wait 400");
    takeCalls();
    play("foreground\n wait 3");
    EXPECT_EQ(timesCalled("ApiBuildingBuildData.forceUpdate"), 1);
}

TEST_F(UnderWay, AFingerNeverCancelsWhatHasMovedUnderIt) {
    // The first attack arrives while the finger is down; the other twenty make the list long
    // enough to scroll.
    std::string many = attack(20);
    for (int i = 0; i < 20; ++i) many += "," + attack(1000 + i);
    enterWith(many);
    open("ActivitiesMovementScreen");
    find<BaseList>()->set_verticalScrollPosition(30);
    rest();
    // The finger rests for 22 seconds on the second row. At 20 the first attack arrives and the
    // rows move up, so another command lies under the finger when it lifts.
    script().player.touch({cancelOf(1)}, 22);
    pass(1);
    EXPECT_EQ(timesCalled("ApiCommands.cancelCommand"), 0);
    // A fresh tap does cancel, which shows that the button works and only the moved row was
    // spared.
    tap(cancelOf(2));
    pass(1);
    EXPECT_EQ(timesCalled("ApiCommands.cancelCommand"), 1);
}

TEST_F(UnderWay, AnotherTownNeverShowsTheFormersList) {
    enterWith(attack(3000));
    open("ActivitiesMovementScreen");
    // The answer for the new town is held back longer than the test waits, so what is seen comes
    // from the client alone.
    play("fault delay 5000 ApiCommandsMenuBubble.forceUpdate\n town 1\n wait 1");
    EXPECT_FALSE(shows("Aiaia"));
    see("There are no troop movements at this time.");
    // The list of the first town was kept, so it appears at once although its answer is delayed
    // too.
    play("fault delay 5000 ApiCommandsMenuBubble.forceUpdate\n town 0\n wait 1");
    EXPECT_TRUE(shows("Aiaia"));
}

// The siege and the support share the number 900 but are kept in different tables, so the number
// alone does not tell them apart.
constexpr const char* SIEGE = R"({"id": 900, "type": "attack_takeover", "origin_town": 0, "target_town_id": 816,
    "started_in": -60, "finished_in": 9000, "units": {"hoplite": 80, "colonize_ship": 1}})";
constexpr const char* SUPPORT = R"({"id": 900, "type": "support", "origin_town": 1, "target_town_id": 816,
    "started_in": -900, "arrival_in": 120, "units": {"sword": 41}})";

TEST_F(UnderWay, TheCuratorListsAllTownsAndFollowsASiege) {
    // The parentheses are needed: SUPPORT and the comma are both plain character arrays, and only
    // attack() brings a string to add them to.
    enterWith(SUPPORT + ("," + attack(3000)), SIEGE);
    openOverview();
    EXPECT_THAT(listed(), ElementsAre("support Helike", "attack_land Aiaia", "running_takeover Helike"));
    tap("#Filter.support");
    pass(1);
    EXPECT_THAT(listed(), ElementsAre("attack_land Aiaia", "running_takeover Helike"));
    tap(cancelOf(0));
    see("Return");
    // The overview names a returning command by the town it goes home to, whereas the list of one
    // town still says "abort Aiaia".
    EXPECT_THAT(listed(), ElementsAre("abort Sparta", "running_takeover Helike"));
    tap("#Filter.support");
    // The list was loaded anew while the support was hidden; it must come back once and not twice.
    EXPECT_THAT(listed(), testing::Contains("support Helike").Times(1));

    tap("The conquest has started");
    see("City: Helike");
    rest();
    tap("Publish");
    see("Unpublish");
    tap("Unpublish");
    seeNo("Unpublish");
    scrollTo("Eleusis");
    shot("siege");
    // The 41 swords are still on their way from Eleusis and their number is not given. After 120
    // seconds they have arrived and stand among the troops of the siege.
    EXPECT_FALSE(shows("41"));
    pass(120);
    EXPECT_FALSE(shows("Troop movements"));
    see("41");
}

TEST_F(UnderWay, ThePageOfASiegeClosesWhenTheSiegeIsBeaten) {
    enterWith("", SIEGE);
    openOverview();
    tap("The conquest has started");
    see("City: Helike");
    inWorld([](World& world) {
        // The record is copied before the siege is lifted. Without its id it is added as a new
        // siege of the same town, so the page must go by the siege and not by the town.
        practice::Record next = *world.find("takeovers", 900);  // of another besieger, who has beaten the first
        practice::liftSiege(world, 900);
        next.erase("id");
        next["origin_town_id"] = AIAIA;
        next["finished_at"] = whole(next, "finished_at") + 500;
        world.add("takeovers", next);
    });
    pass(70);
    EXPECT_FALSE(shows("City: Helike"));
    // Only the beaten troops on their way home remain; the new siege belongs to another player and
    // is not listed.
    EXPECT_THAT(listed(), ElementsAre("abort Sparta"));
}

TEST_F(UnderWay, ThePageOfACommandClosesSoonAfterTheArrival) {
    enterWith(SUPPORT + ("," + attack(30) + "," + attack(30)));  // the first movement is another town's
    openOverview();
    const auto watch = [&](const char* target, int seconds) {
        tap(target);
        see("Arrival");
        pass(seconds);
        EXPECT_FALSE(find<ActivityStandardDetailScreen>()) << target;
    };
    watch("Aiaia", 35);
    // The 35 seconds before count as well: 35 + 95 = 130, ten more than the support needs.
    watch("Helike", 95);
}

TEST_F(UnderWay, TheAlarmLeadsToTheOverviewAndItsDetailsLeadBackToIt) {
    const std::string enemy =
        R"({"type": "attack", "origin_town_id": 813, "target_town": 1, "arrival_in": 900, "units": {"sword": 9}})";
    enterWith(enemy + "," + attack(3000), SIEGE);
    tap("#AttackIconUI");
    see("Aiaia");
    // The attack on Eleusis is listed although Sparta is the active town.
    EXPECT_THAT(listed(), ElementsAre("attack_land Eleusis", "attack_land Aiaia", "running_takeover Helike"));

    tap("The conquest has started");
    see("City: Helike");
    rest();
    // Back from a detail leads to the overview and not out of it, since the alarm opened that one
    // first. Only the last step back, at the end, closes everything.
    game().inTurn([&] { find<BaseScreenHolder>()->onHandleBackbutton(); });
    rest();
    tap("Aiaia");
    rest();
    tap("#Command.cancel");
    see("Return");
    rest();
    EXPECT_THAT(listed(), testing::Contains("abort Sparta"));
    game().inTurn([&] { find<BaseScreenHolder>()->onHandleBackbutton(); });
    rest();
    EXPECT_FALSE(find<BaseScreenHolder>());
}

TEST_F(UnderWay, AServerThatStillListsWhatIsOverIsAskedEverMoreSeldom) {
    enterWith(SUPPORT + ("," + attack(3000)), SIEGE);
    // Changes the data each time it is loaded: the last command seems to be long over whatever the
    // server says, so each answer gives a reason to ask again.
    get<PremiumFeatureSignalMap>().add(PremiumFeatureSignalMap::COMMAND_OVERVIEW_DATA_LOADED, this,
                                       [](const IngameCommands& all) { all.back()->finishAt = 1; });
    get<ActivitiesSignalMap>().add(ActivitiesSignalMap::ON_COMMAND_CONQUEST_INFOS_AVAILABLE, this,
                                   [](Ref<IngameCommandData> siege) { siege->takeoverCommands.front()->finishAt = 1; });
    int indicators = 0;
    // Adds one for each time the indicator is shown; hiding it adds nothing. Reloads the player
    // did not ask for must not show it.
    get<LoadingUISignal>().add(this, [&](bool isShown) { indicators += isShown; });
    const auto asksIn40Seconds = [&](const std::string& call) {
        takeCalls();
        indicators = 0;
        pass(40);
        EXPECT_EQ(indicators, 0);
        return timesCalled(call);
    };
    // One question a second would make about 40 calls. The upper limit proves that the pauses
    // grow, the lower one that the asking does not stop.
    const auto fewTimes = testing::AllOf(testing::Ge(3), testing::Le(5));
    openOverview();
    EXPECT_THAT(asksIn40Seconds("ApiOverviews.getCommandOverview"), fewTimes);
    tap("The conquest has started");
    see("City: Helike");
    EXPECT_THAT(asksIn40Seconds("ApiCommands.getConquestInfo"), fewTimes);
    stopListening();
}

TEST_F(UnderWay, AfterARefusedReloadTheOverviewStillNoticesArrivals) {
    enterWith(attack(30) + "," + attack(3000));
    openOverview();
    play("fault refuse ApiOverviews.getCommandOverview");
    // Calling back the second attack makes the overview reload, and that call is the one refused.
    tap(cancelOf(1));
    pass(1);
    takeCalls();
    play("fault refuse ApiOverviews.getCommandOverview");  // the call that follows the arrival
    pass(35);
    // The first call after the arrival is refused as well, so at least two show that the overview
    // tries again on its own.
    EXPECT_GE(timesCalled("ApiOverviews.getCommandOverview"), 2);
}

TEST_F(UnderWay, WithoutTheCuratorTheOverviewOnlySaysWhatThisAdvisorDoes) {
    enter("truce", R"({"advisors": {"curator": {"ends_in": 60}}})");
    open("ActivitiesMovementScreen");
    // Lets the curator run out while the player is in the game, so the client must notice the end
    // itself.
    pass(60);
    takeCalls();
    // Goes the way a button on the screen would, and the menu below is the second way in. Neither
    // may ask the server for an overview the player has no right to.
    game().inTurn([&] { find<BaseScreen>()->onChangeScreenSignal.dispatch(IngameCommandData::OVERVIEW_SCREEN, {}); });
    see("The administrator gives you access");
    shot("overview-without-curator");
    back();
    tap("Menu");
    tap("Overviews");
    see("The administrator gives you access");
    EXPECT_EQ(timesCalled("ApiOverviews.getCommandOverview"), 0);
}

}  // namespace
}  // namespace korvadia
