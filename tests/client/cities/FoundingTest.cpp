/*
 * Plays the founding of a town against a practice server, from the free place on the map to the
 * renamed town, and compares what the screen shows with what the practice world has stored. A test
 * enters with a number of culture points, usually opens a place, chooses units by their tiles and
 * sends them. The length of the voyage is read back from the world's movements, and the test then
 * waits by it. Faults have to be set before the step whose call they are to hit, and the recorded
 * calls emptied before the step that is to be judged.
 */
#include "client/islandmap/MapTest.h"
#include "controls/TextInput.h"
#include "messages/ViewStates.h"
#include "models/founding/FoundCityModel.h"
#include "models/links/ViewstateNavigator.h"
#include "models/map/IslandInfoModel.h"
#include "models/player/PlayerSettingsModel.h"
#include "practice/features/war/Movements.h"
#include "screens/founding/FoundCityScreen.h"
#include "server/time/HeartbeatSignal.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/captions/ImageWithText.h"
#include "ui/times/DurationLabel.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

// Used both to cut the answer to this call and to look for it among the recorded calls, so the two
// kinds of test cannot drift apart.
constexpr const char* SEND = "ApiUninhabitedPlaceInfo.sendColonizerByIslandId";

// Adds helpers but no fields to MapTest: what they report is looked up at the moment of the call,
// on the screen or in the practice world.
struct Founding : MapTest {
    // The player's two towns use up the city slots, unless there are 3 culture points. The second town has no colony
    // ship.
    void enterWith(int culturePoints) {
        // The numbers hang together: 53 swords are one more than the two transporters carry, which
        // gives the "Capacity: 53/52" of several tests. Sparta's docks are one level short of the
        // 10 that the page asks for, while Korinth has the docks but neither academy nor research.
        enterMap(R"({"culture_points": )" + std::to_string(culturePoints) + R"(, "towns": [
            {"name": "Sparta", "buildings": {"academy": 10, "docks": 9, "farm": 30},
             "researches": {"colonize_ship": true, "berth": true},
             "units": {"colonize_ship": 1, "sword": 53, "griffin": 1, "big_transporter": 2, "bireme": 3, "siren": 5}},
            {"name": "Korinth", "buildings": {"docks": 10}, "units": {"sword": 9}}]})");
    }
    // The target gets the id 0, as no town stands there yet; the island and the number on it tell
    // which place is meant.
    void openPlace(int islandId = 2, int number = 7) {
        const auto place = make<TargetElementVO>(0, islandId);
        place->numberOnIsland = number;
        get<NavigationSignal>().to(ViewStates::FOUND_CITY, place);
        rest();
    }
    // Gives the views of one kind in the order in which a single look at the screen lists them, so
    // front() is the first one listed.
    template <class View>
    std::vector<View*> all() {
        std::vector<View*> views;
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (auto* const view = thing.as<View>()) views.push_back(view);
        return views;
    }
    // Counts only texts inside the current screen, so red elsewhere does not disturb the exact
    // comparisons. The order is that of the look, which ElementsAre relies on.
    std::vector<std::string> redTexts() {
        rest();
        std::vector<std::string> red;
        for (auto* text : all<TextRenderer>())
            if (isIn(text, find<BaseScreen>()) && text->get_textFormat()->color == TextFormatPool::RED)
                red.push_back(text->get_text());
        return red;
    }
    // Takes the amount with which the footer opens, as no number is typed: for the swords that is
    // all 53. An id without a tile is passed over silently, so the caller has to check the result
    // on the page.
    void chooseAll(std::initializer_list<std::string_view> units) {
        rest();
        for (auto* tile : all<AmountSelection>()) {
            if (!std::ranges::count(units, as<AUnitVo>(tile->get_payload())->id)) continue;
            tap(tile);
            rest();
            // A failed ASSERT leaves only this helper, before the footer is used; the test that
            // called it goes on.
            ASSERT_TRUE(find<AmountFooter>());
            tap(find<AmountFooter>()->get_confirmButtonGuidanceRectangle().center());
            rest();
        }
    }
    // Goes through the holder's own handler, so a BaseScreenHolder has to be open. From a detail
    // it leads to the founding page again.
    void stepBack() {
        rest();
        find<BaseScreenHolder>()->onHandleBackbutton();
        rest();
    }
    // Waits for the question before it confirms, so it works only while the confirmation prompt is
    // switched on.
    void found() { play("tap #found\n until \"Found city?\"\n rest\n tap \"OK\"\n rest"); }

    // Keeps the last record of the table, so it suits a world with a single movement. Without one
    // the record comes back empty.
    practice::Record voyage() {
        practice::Record found;
        inWorld([&](practice::World& world) {
            for (const auto& [id, movement] : world.table("movements")) found = movement;
        });
        return found;
    }
    void passAndAsk(double seconds) {
        pass(seconds);
        open("TownListScreen");
        rest();
    }
};

TEST_F(Founding, APlayerWaitsForASlotThenFoundsFindsAndRenamesATown) {
    enterWith(2);
    Element place;
    // The loop does not stop at the first hit, so the last free place is taken; the new town is
    // compared with it at the end.
    for (const Element& element : elements())
        if (element->itemType == BaseTileElement::FREE) place = element;
    tapElement(place);
    // The harbor is red as well, yet it does not stop the founding further down, where only the
    // culture points have changed.
    EXPECT_THAT(redTexts(), ElementsAre("You have not met the requirements yet.", "City slots: 1", "Harbor (10)"));
    EXPECT_FALSE(shows("Colonizing time"));
    back();

    inWorld([](practice::World& world) {
        for (auto& [id, player] : world.table("players"))
            if (player.contains("culture_points")) player["culture_points"] = 3;
    });
    tapElement(place);
    chooseAll({"colonize_ship", "griffin", "bireme"});
    found();
    EXPECT_FALSE(find<FoundCityScreen>());

    const auto sent = voyage();
    // The town is still missing 7100 seconds after the voyage's end and is there 100 seconds
    // later, so the landing alone does not make a town. The record was read before the wait, while
    // the ship was still at sea.
    passAndAsk(double(practice::whole(sent, "arrival_at") - practice::whole(sent, "started_at")) + 7100);
    EXPECT_FALSE(shows("New City"));
    back();
    passAndAsk(100);
    see("New City 3");
    tap("New City 3");
    back();
    goTo(home());

    const int id = get<TownModel>().get_activeTownId();
    const Element town = map().getElementOnStageByTypeAndId(BaseTileElement::TOWN, id);
    ASSERT_TRUE(town);
    EXPECT_EQ(std::pair(town->islandId, town->numberOnIsland), std::pair(place->islandId, place->numberOnIsland));
    inWorld([&](practice::World& world) {
        // The colony ship was sent too but is not among the troops: it is used up, while its
        // escort stays in the new town.
        EXPECT_EQ(practice::troopsInTown(world, id), (practice::Troops{{"griffin", 1}, {"bireme", 3}}));
    });

    get<ViewstateNavigator>().openTownProfileScreen(id);
    play("rest\n tap \"Rename\"\n rest");
    tap(find<TextInput>());
    type("Nephelokokkygia on Sea");
    tap("#rename");
    see("This name is too long.");
    pass(10);  // otherwise the toast would take the next tap
    tap(find<TextInput>());
    // Selects the refused name, so that the new one replaces it instead of being added to it.
    key("control+a");
    type("Tarent");
    tap("#rename");
    seeNo("Name your city");
    see("Tarent");
    rest();
    tapElement(map().getElementOnStageByTypeAndId(BaseTileElement::TOWN, id));
    EXPECT_EQ(std::ranges::count(texts(), "Tarent"), 2) << "in the header and in the ring";
}

TEST_F(Founding, AnOverloadIsShownAndRefusedAndTheChoiceStays) {
    enterWith(3);
    openPlace();
    see("Capacity: 0/0");
    chooseAll({"colonize_ship", "sword", "griffin", "big_transporter", "bireme"});
    see("Capacity: 53/52");  // the ships have berths, and the griffin needs no room, as it flies
    // The stock grows from 53 to 77 while the page is open, but the choice stays at 53, as the
    // unchanged capacity below shows.
    recruit("sword", 24);
    see("77");
    EXPECT_FALSE(find<ProgressBarWithText>()->get_isEnabled());
    // Kept in a variable because the span below points into it.
    const auto shown = texts();
    EXPECT_THAT(std::span(std::ranges::find(shown, "Capacity: 53/52") + 1, 2), ElementsAre("4", "3"));

    // Empties the record, so that the next look at the calls covers only the cancelled question.
    takeCalls();
    play("tap #found\n until \"Found city?\"\n rest\n tap \"Cancel\"\n rest");
    EXPECT_THAT(takeCalls(), Not(Contains(SEND)));
    found();
    see("There is not enough room");
    EXPECT_TRUE(shows("Capacity: 53/52"));
    EXPECT_FALSE(script().player.isKeptWaiting());

    // Two seconds of delay leave time to open the input for the swords before the answer to the
    // reload at midnight arrives.
    servers().add({.kind = practice::Fault::Delay,
                   .milliseconds = 2000,
                   .call = "ApiUninhabitedPlaceInfo.getColonizationDataByIslandId"});
    game().inTurn([&] { get<LocalMidnightSignal>().dispatch(); });
    for (auto* tile : all<AmountSelection>())
        if (as<AUnitVo>(tile->get_payload())->id == "sword") tap(tile);
    type("1");
    // The late answer comes in these 3 seconds, between the two digits. Were the page rebuilt
    // then, "1" and "2" would not make 12.
    pass(3);
    type("2");
    key("return");
    see("Capacity: 12/52");  // the page's news have waited until the amount was set
}

TEST_F(Founding, TheVoyageTakesTheTimeShownWithItsSirens) {
    enterWith(3);
    // Without the question "tap #found" sends at once, which is why this test does not use
    // found().
    get<PlayerSettingsModel>().saveConfirmationPromptsSetting(ConfirmationPromptsSettingsData::FOUND_CITY, false);
    openPlace();
    const Markup withoutSirens = all<DurationLabel>().front()->get_text();
    // The first tap selects everything and the second one clears it again, so the founding is
    // tried without a colony ship.
    play("tap \"Select all units\"\n rest\n tap \"Select all units\"\n rest\n tap #found");
    see("It takes exactly one colony ship");
    back();
    openPlace();  // the colony ship is selected from the start
    chooseAll({"siren"});
    const Markup shown = all<DurationLabel>().front()->get_text();
    EXPECT_NE(shown, withoutSirens);
    play("tap #found\n rest");

    // Lets a label of the same kind write the real seconds, so that the comparison is between two
    // texts in the same format.
    const auto taken = make<DurationLabel>();
    taken->set_duration(int(practice::whole(voyage(), "arrival_at") - practice::whole(voyage(), "started_at")));
    EXPECT_EQ(taken->get_text(), shown);

    openPlace(2, 6);
    EXPECT_THAT(redTexts(), testing::IsSupersetOf({"Colony ship", "City slots: 1"})) << "the ship has taken the slot";
}

TEST_F(Founding, ACutAnswerLeavesNoSpinnerAndTheShipSailsHomeFromAPlaceThatIsTakenMeanwhile) {
    enterWith(3);
    openPlace();
    chooseAll({"colonize_ship"});
    // The server carries out the call and only its answer is lost, which is why a voyage can be
    // read from the world further down.
    play(std::string("fault cut ") + SEND);
    found();
    EXPECT_FALSE(script().player.isKeptWaiting());
    tap("Retry");
    seeNo("FOUND CITY");  // the page must have changed: the ship has already sailed

    const auto sent = voyage();
    const double way = double(practice::whole(sent, "arrival_at") - practice::whole(sent, "started_at"));
    inWorld([](practice::World& world) { world.settle({{"island_id", 2}, {"place", 7}}, 0); });
    // Waits for the way out and back and one second more: a voyage of 600 seconds would make it
    // 1201. The place was settled before the ship could land, so it has to turn round.
    play("logout\n wait " + std::to_string(2 * way + 1) + "\n enter");
    EXPECT_EQ(get<TownModel>().get_townList().size(), 2u);
    openPlace(2, 6);
    see("Colonizing time:");  // the player has the ship and the free slot again
}

TEST_F(Founding, AShipThatIsFoundAtSeaLeavesThePageOfAnotherPlaceOpen) {
    enterWith(3);
    openPlace();
    chooseAll({"colonize_ship"});
    // With both answers cut the client does not learn at once that the ship has sailed; each lost
    // answer brings a question of its own to cancel. The news comes only when the page of place 6
    // is open.
    play(std::string("fault cut ") + SEND + "\n fault cut ApiNotifications.mobileDummyFetch");
    found();
    play("tap \"Cancel\"\n rest\n tap \"Cancel\"\n rest");
    back();
    openPlace(2, 6);
    pass(5);
    EXPECT_TRUE(shows("FOUND CITY"));
    EXPECT_THAT(redTexts(), Contains("Colony ship")) << "the ship is on its way";
}

TEST_F(Founding, OnlyTheAnswerForTheActiveTownCounts) {
    enterWith(3);
    openPlace();
    tap("Select all units");
    see("Capacity: 53/52");
    play("town 1");
    EXPECT_THAT(redTexts(), ElementsAre("You have not met the requirements yet.", "Colony ship", "Academy (10)",
                                        "Research: Colony ship"));
    // Both towns are asked for in quick succession, and the wait outlasts the delay. If Sparta's
    // answer were taken for Korinth's, the colonizing time would appear.
    play("fault delay 2000\n town 0\n town 1\n wait 3");
    EXPECT_FALSE(shows("Colonizing time"));
    // The ship alone opens the page, although Korinth still has no academy and no research.
    recruit("colonize_ship", 1);
    see("Capacity: 0/0");
    play("town 0");
    see("Capacity: 0/0");
}

TEST_F(Founding, AChoiceIsNeverSentFromAnotherTown) {
    enterWith(3);
    openPlace();
    tap(find<AmountSelection>());
    play("rest\n town 1\n rest");
    EXPECT_FALSE(find<AmountFooter>());

    play("town 0");
    chooseAll({"colonize_ship"});
    play("tap #found\n until \"Found city?\"\n rest");
    // The active town is lost while the question is open, so the question has to go without
    // sending anything.
    get<TownModel>().deleteModel(JsonValue::object().set("deleted_id", get<TownModel>().get_activeTownId()));
    seeNo("Found city?");
    EXPECT_THAT(takeCalls(), Not(Contains(SEND)));
}

TEST_F(Founding, APlaceThatIsTakenOrNoneIsRefused) {
    enterWith(3);
    for (const auto& [island, number, refusal] : {std::tuple{2, 0, "This place has been taken."},
                                                  {2, 8, "No city can be founded there."},
                                                  {0, 0, "No city can be founded there."}}) {
        openPlace(island, number);
        see(refusal);
        EXPECT_FALSE(script().player.isKeptWaiting());
        back();
        // Lets the message disappear. The last two cases share one text, so the third could
        // otherwise pass on the message of the second.
        pass(10);
    }
}

TEST_F(Founding, TheLinksTellOfThePlacesIslandAndLeadBack) {
    enterWith(3);
    openPlace();
    tap("#ConqueringInformationDetailScreen");
    see("To found a city you need a colony ship.");
    stepBack();
    tap("#IslandInformationDetailScreen");
    see("6 farming village spots");
    // The island page belongs to the place and not to the active town, so it stays on island 2.
    play("town 1\n rest");
    EXPECT_TRUE(shows("Island: 2") && shows("Large island:"));
    EXPECT_THAT(redTexts(), IsEmpty());

    // An empty answer stands for an island without villages, which turns the page to the small
    // island and its red line.
    get<IslandInfoDataSignal>().dispatch(IslandInfoVo::parse(JsonValue::object(), 2));
    see("Small island:");
    EXPECT_THAT(redTexts(), ElementsAre("No farming villages"));
    stepBack();
    // The way back leads to the founding page of the town that is active by now, and Korinth has
    // no colony ship.
    see("You have not met the requirements yet.");
}

// Looking elsewhere keeps the choice, unlike a change of town, which drops it.
TEST_F(Founding, ALookAtTheIslandOrTheGoldShopKeepsTheEscort) {
    enterWith(3);
    openPlace();
    tap("Select all units");
    see("Capacity: 53/52");
    tap("#IslandInformationDetailScreen");
    see("6 farming village spots");
    stepBack();
    see("Capacity: 53/52");
    get<NavigationSignal>().to(ViewStates::BUY_GOLD_VIEW);
    rest();
    back();
    see("Capacity: 53/52");
}

TEST_F(Founding, AHolderThatOpensOnADetailNamesTheActiveTown) {
    enterWith(3);
    // The navigation names a detail but no place, so the only town the page can name is the active
    // one.
    get<NavigationSignal>().dispatch(
        NavigationVO::getNavVo(ViewStates::FOUND_CITY, FoundCityScreen::COLONIZING_INFORMATION));
    rest();
    EXPECT_TRUE(shows("Sparta") && !shows("Korinth"));
}

TEST_F(Founding, UnknownUnitsAreDroppedAndTheRestIsSorted) {
    enterWith(3);
    const auto data = FoundCityData::parse(JsonValue::parse(
        R"({"units": [{"id": "colonize_ship", "count": 0}, {"id": "dragon", "count": 2}, {"id": "sword", "count": 7}]})"));
    ASSERT_EQ(data->units.size(), 2u);
    // The answer's count becomes the total, while the chosen count starts at 0. The sword now
    // stands before the colony ship, and the unknown dragon is gone.
    EXPECT_EQ(std::tuple(data->units[0]->id, data->units[0]->total, data->units[0]->count), std::tuple("sword", 7, 0));
    EXPECT_FALSE(data->get_hasColonyShip());
}

}  // namespace

}  // namespace korvadia
