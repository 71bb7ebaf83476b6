/*
 * Plays the temple screen against a practice world: looking at gods, changing the worshiped god
 * with its warning about losses, and reading the artifacts. Most tests enter with JSON changes to
 * a scene of two towns, choose a god in the strip and read the texts and marks on the screen. What
 * the player sees is then compared with the models, the recorded calls or the practice world
 * itself. Changes made inside the world reach the client with a later answer, so some tests make
 * an unrelated call or wait before they look.
 */
#include <regex>

#include "assets/TextureIdDictionary.h"
#include "client/units/UnitsFixture.h"
#include "messages/SoundNames.h"
#include "messages/ViewStates.h"
#include "models/account/CredentialManagers.h"
#include "models/account/LoginFlow.h"
#include "models/agora/BuildingAgoraModel.h"
#include "models/gods/DataPowers.h"
#include "models/gods/GodsModel.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/temple/BuildingTempleModel.h"
#include "models/temple/NavigateToTempleSignal.h"
#include "practice/Town.h"
#include "practice/features/endgames/EndGames.h"
#include "practice/features/war/Troops.h"
#include "practice/rules/Gods.h"
#include "screens/temple/ChangeGodDialog.h"
#include "screens/temple/GodDisplay.h"
#include "screens/temple/GodSelection.h"
#include "screens/temple/InfoRow.h"
#include "ui/scroll/ContentScrollContainer.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/times/ConstructionTime.h"

namespace korvadia {

namespace {

using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsEmpty, testing::Not;

class Temple : public InABuilding {
protected:
    using Names = std::vector<std::string>;

    void enterTemple(const std::string& changes = {}) {
        enter("two-towns", changes);
        open("TempleScreen");
        rest();
    }
    Names strip() {
        Names gods;
        for (auto* selection : all<GodSelection>()) gods.push_back(selection->get_god()->type);
        return gods;
    }
    // The pictures carry the name of the mark, not of the god. The god's name is read two parents
    // up, so this depends on how deep a mark lies inside its selection.
    Names marked(const std::string& mark) {
        Names gods;
        for (auto* picture : all<AssetLoadedImage>())
            if (picture->get_name() == mark) gods.push_back(picture->get_parent()->get_parent()->get_name());
        return gods;
    }
    // A god may lie outside the visible part of the strip, so the strip is scrolled to it before
    // the tap.
    void choose(const std::string& god) {
        for (auto* selection : all<GodSelection>())
            if (selection->get_name() == god) find<KorvaScrollContainer>()->scrollToChildPosition(*selection, 0, 0, 0);
        play("rest\n tap #" + god + "\n rest");
    }
    Names dialogTexts() {
        rest();
        Names said;
        // Looked up after the rest, so that a dialog still on its way is found. Without a dialog
        // the list stays empty.
        const auto* dialog = find<ChangeGodDialog>();
        for (const auto& text : script().visibleTexts())
            if (dialog && dialog->contains(text.view)) said.push_back(text.text);
        return said;
    }
    void askFor(const std::string& god) {
        choose(god);
        // Emptied between choosing and asking, so that later counts cover only what the question
        // itself caused.
        takeCalls();
        play("tap #worship\n rest");
    }
    Names ownedArtifacts() {
        Names ids;
        for (auto* panel : all<InfoRow>())
            if (panel->childAt(0)->get_alpha() == 1) ids.push_back(panel->get_name());
        // An owned artifact is told from the others by the full opacity of the row's first child.
        return ids;
    }
    int favorOf(const char* god) { return get<GodsModel>().getFavorFor(god); }
};

constexpr const char* FULL_STORES = R"({"favor": {"zeus": 494}, "towns": [{"buildings": {"storage": 1},
    "resources": {"wood": 90000, "stone": 90000, "iron": 90000}}]})";

TEST_F(Temple, APlayerWatchesTheFavorGrowAndReadsOfAnotherGod) {
    enter("two-towns", FULL_STORES);
    play("open TownOverview\n rest\n drag 150,400 450,600\n rest\n tap #temple");
    see("Enter"), rest(), tap("Enter");
    see("Favor: 494/500"), see("Worshiped in this city"), rest();
    // The worshiped god comes first and the others follow by alphabet.
    EXPECT_THAT(strip(), ElementsAre("zeus", "aphrodite", "ares", "artemis", "athena", "hades", "hera", "poseidon"));
    EXPECT_THAT(marked("glow"), ElementsAre("zeus"));
    // Six favor are missing and take just under 30 minutes, so one comes about every 300 seconds.
    // After 1500 seconds five have come, 499 in all, and after 300 more the limit is reached and
    // the countdown is gone.
    see("Maximum favor reached in:"), see("00:29:");
    checkPicture();
    pass(1500);
    see("Favor: 499/500"), see("00:04:");
    pass(300);
    seeExactly({"Favor: 500/500", "Maximum favor reached"});
    EXPECT_EQ(find<ConstructionTime>(), nullptr);

    game().takeSounds();
    // Zeus is selected already, so choosing him must not play the sound of a changed selection.
    choose("zeus");
    EXPECT_THAT(game().takeSounds(), Not(Contains(HasSubstr("Gottesauswahl"))));
    for (const std::string& god : strip()) {
        choose(god);
        EXPECT_EQ(shows("Fury: 0/1000"), god == "ares") << god;
    }
    game().takeSounds();
    choose("hera");
    EXPECT_THAT(game().takeSounds(), Contains(HasSubstr(SoundNames::getGodSelectionChangedSoundName("hera"))));
    EXPECT_THAT(marked("selector"), ElementsAre("hera"));
    // No town here worships hera, so her favor does not grow and neither the countdown nor the
    // line about the maximum is shown.
    seeAll({"Favor: 0/500", "Change god"});
    EXPECT_FALSE(shows("Maximum favor"));
    EXPECT_EQ(find<ConstructionTime>(), nullptr);

    tap("Details"), see("The queen of the gods"), rest();
    Names headings;
    // The headings of the powers and units are recognised by carrying both styles, which keeps
    // other labels out of the list.
    for (auto* label : all<Label>())
        if (label->hasStyle("TRAJAN") && label->hasStyle("MULTILINE")) headings.push_back(label->get_text());
    EXPECT_THAT(headings, ElementsAre("Wedding", "Happiness", "Rich Offspring", "Longing", "Harpy", "Medusa"));
    tapBackArrow();
    see("Favor: ");
    // The second town has no temple, which empties the strip, yet the artifacts can still be
    // opened.
    play("town 1");
    see("Temple (not available)");
    EXPECT_THAT(strip(), IsEmpty());
    tap("Artifacts"), see("Athena's Cornucopia");
}

TEST_F(Temple, StandsStillWhileResourcesComeAndFollowsAGodOfAnotherTown) {
    // Hera is worshiped in the second town while the first one is on the screen. At this speed her
    // favor grows by one a second, hence 20 more after 20 seconds.
    enterTemple(R"({"worlds": {"de1": {"speed": 300}}, "towns": [{"buildings": {"storage": 30}},
        {"god": "hera", "buildings": {"temple": 1}}]})");
    choose("hera");
    // The views are remembered to prove that the numbers change inside them: a screen built anew
    // would have other views and would lose its scroll position. That position must be above zero,
    // or the comparison would prove nothing.
    const WeakView display = find<GodDisplay>(), selection = find<GodSelection>();
    const double scrolled = find<KorvaScrollContainer>()->get_horizontalScrollPosition();
    const int favor = favorOf("hera"), wood = stocks().get_wood();
    pass(20);
    EXPECT_GT(stocks().get_wood(), wood);
    EXPECT_EQ(favorOf("hera"), favor + 20);
    EXPECT_TRUE(shows("Favor: " + std::to_string(favor + 20) + "/500"));
    EXPECT_EQ(find<GodDisplay>(), display.get());
    EXPECT_EQ(find<GodSelection>(), selection.get());
    EXPECT_GT(scrolled, 0);
    EXPECT_EQ(find<KorvaScrollContainer>()->get_horizontalScrollPosition(), scrolled);

    // A change of town drops the player's own choice in favor of the god of the town entered, and
    // it also leads out of the details.
    choose("ares");
    play("town 1\n rest");
    EXPECT_THAT(marked("selector"), ElementsAre("hera"));
    tap("Details"), see("The queen of the gods"), rest();
    play("town 0");
    see("Worshiped in this city");
    EXPECT_FALSE(isKeptWaiting());
    EXPECT_THAT(marked("selector"), ElementsAre("zeus"));
}

// Three minotaurs are at home and 5 + 2 + 1 = 8 are in other towns, the two numbers the dialog
// must show. Swords and harpies are there to prove that they are not counted.
constexpr const char* MINOTAURS = R"({"favor": {"zeus": 300}, "towns": [
        {"buildings": {"storage": 1, "farm": 40}, "resources": {"wood": 90000, "stone": 90000, "iron": 90000},
         "units": {"minotaur": 3, "harpy": 4}}, {}, {"name": "Third"}, {"name": "Fourth"}],
    "records": {"units": [{"home_town": 0, "current_town": 1, "minotaur": 5, "sword": 7},
                          {"home_town": 0, "current_town": 2, "minotaur": 2},
                          {"home_town": 0, "current_town": 3, "minotaur": 1}]}})";
constexpr const char* LOSES_FAVOR =
    "Are you sure you want to worship this god?\nWhen you switch gods you lose all favor with your current god.";
// Shown when creatures would be lost. LOSES_FAVOR stands alone when there is a god to leave but
// none of its creatures.
const std::string LOSES_UNITS = LOSES_FAVOR + std::string("\n\nAdditionally, these mythical units will be lost:");

TEST_F(Temple, AChangeCostsWhatTheDialogSays) {
    enterTemple(MINOTAURS);
    for (int time = 0; time < 2; ++time) {  // twice, as counting the units must not change them
        askFor("hera");
        EXPECT_THAT(dialogTexts(),
                    ElementsAre("Worship Hera?", LOSES_UNITS, "In the city:", "3", "Outside:", "8", "Cancel", "OK"));
        checkPicture();
        // The question has asked about troops outside by now; emptying the calls lets the next
        // check speak of Cancel alone.
        takeCalls(), game().takeSounds();
        tap("Cancel"), seeNo("Worship Hera?");
        EXPECT_THAT(takeCalls(), IsEmpty());
        EXPECT_THAT(game().takeSounds(), Not(Contains(HasSubstr(SoundNames::CANCEL))));
    }

    // A refused change must cost nothing: god, minotaurs and favor stay.
    refuse("ApiBuildingTemple.changeGod");
    askFor("hera"), tap("OK"), pass(5);
    EXPECT_THAT(marked("glow"), ElementsAre("zeus"));
    EXPECT_EQ(atHome("minotaur"), 3);
    EXPECT_GE(favorOf("zeus"), 300);

    expectConquestStops("Change god");

    // The return key confirms like OK. The new god moves to the front of the strip, which scrolls
    // back to its start; favor and minotaurs are gone, while the harpies stay.
    askFor("hera"), pass(1), key("return"), see("Worshiped in this city"), rest();
    EXPECT_EQ(strip().front(), "hera");
    EXPECT_THAT(marked("glow"), ElementsAre("hera"));
    EXPECT_EQ(find<KorvaScrollContainer>()->get_horizontalScrollPosition(), 0);
    EXPECT_EQ(favorOf("zeus"), 0);
    EXPECT_EQ(atHome("minotaur"), 0);
    EXPECT_EQ(atHome("harpy"), 4);
    back();
    EXPECT_THAT(all<AssetLoadedImage>(),
                Contains(testing::Property(&AssetLoadedImage::get_textureName, "headerbutton_god_hera")));
}

TEST_F(Temple, TheWarningDoesNotDependOnTheAnswerAboutTroopsOutside) {
    enterTemple(MINOTAURS);
    // The answer about troops outside is lost and not asked for again, yet the dialog still names
    // all 8 of them.
    servers().add({.kind = practice::Fault::Cut, .call = "ApiBuildingPlace.getUnitsBeyond"});
    askFor("hera");
    see("Would you like to try again?"), tap("Cancel"), seeNo("Would you like to try again?");
    EXPECT_THAT(dialogTexts(),
                ElementsAre("Worship Hera?", LOSES_UNITS, "In the city:", "3", "Outside:", "8", "Cancel", "OK"));
    EXPECT_FALSE(isKeptWaiting());
    const int town = get<TownModel>().get_activeTownId(), guests = get<TownModel>().get_townList().back()->id;
    inWorld([=](practice::World& world) {  // another minotaur has been trained
        practice::Record& garrison = practice::garrison(world, world.get("towns", town));
        garrison["minotaur"] = 4;
        practice::tellUnits(world, garrison);
    });
    // No call is made here by the test. The open dialog must pick up the fourth minotaur by itself
    // within this time.
    pass(70);
    EXPECT_THAT(dialogTexts(), Contains("4"));
    tap("Cancel");

    // The answer comes only after 5 seconds, and the move happens before that. Home goes from 4 to
    // 3 and outside from 8 to 9, and once the wait is over the late answer must not have brought
    // back the older numbers.
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 5000, .call = "ApiBuildingPlace.getUnitsBeyond"});
    askFor("hera"), pass(1);
    inWorld([=](practice::World& world) {  // one has left for the next town, and arrives before that answer
        practice::withdraw(world, practice::garrison(world, world.get("towns", town)), {{"minotaur", 1}});
        practice::station(world, town, guests, {{"minotaur", 1}});
    });
    get<PlayerSettingsModel>().getPlayerSettings();  // any answer brings the news
    pass(9);
    EXPECT_THAT(dialogTexts(), testing::IsSupersetOf({"3", "9"}));
}

TEST_F(Temple, TheWaitForTroopsOutsideOutlastsAGainAndEndsWithTheTown) {
    enterTemple(R"({"worlds": {"de1": {"speed": 300}}, "towns": [{"buildings": {"storage": 30}}]})");
    // After 2 seconds the client is still waiting. The change of town ends that wait, and the 30
    // seconds after the logout are longer than the delay, so a late answer would have come by then
    // and must not open a dialog.
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 15000, .call = "ApiBuildingPlace.getUnitsBeyond"});
    askFor("hera"), pass(2);
    EXPECT_TRUE(isKeptWaiting());
    play("town 1");
    EXPECT_FALSE(isKeptWaiting());
    play("logout\n wait 30");
    EXPECT_EQ(find<ChangeGodDialog>(), nullptr);
}

TEST_F(Temple, TheQuestionGoesWithATownThatIsLostOrHasThatGodByNow) {
    enterTemple(MINOTAURS);
    std::string god = "hera";
    // Swapping makes the second call undo the first: the town gets hera, then its former god back.
    // The model is changed directly, without a server call.
    const auto changeGod = [&] { std::swap(get<TownModel>().get_activeTown()->godType, god); };
    askFor("hera"), see("Worship Hera?");
    changeGod(), seeNo("Worship Hera?");
    changeGod();

    askFor("hera"), see("Worship Hera?");
    // The town disappears from the client while the question about it is open. The question must
    // close, leave no wait behind and send no change.
    get<TownModel>().deleteModel(JsonValue::object().set("deleted_id", get<TownModel>().get_activeTownId()));
    seeNo("Worship Hera?");
    EXPECT_FALSE(isKeptWaiting());
    EXPECT_EQ(timesCalled("ApiBuildingTemple.changeGod"), 0);
}

TEST_F(Temple, OpensWithItsFirstLevel) {
    enterTemple(R"({"towns": [{"god": null, "buildings": {"temple": 0}}]})");
    see("Temple (not available)");
    const int townId = get<TownModel>().get_activeTownId();
    // The temple gets its first level in the world while its screen is open, and the screen must
    // change without being opened again.
    inWorld([&](practice::World& world) {
        practice::Record& town = world.table("towns").at(townId);
        practice::part(town, "buildings")["temple"] = 1;
        practice::tellBuildings(world, town);
    });
    get<BuildingAgoraModel>().loadOutsideData();  // any answer brings the news of the change
    see("Worship"), seeNo("not available"), checkPicture();
}

TEST_F(Temple, WhoHasLittleToLoseIsToldLittle) {
    enterTemple(R"({"towns": [{"god": null}]})");
    // Without a worshiped god nothing glows, and the selection falls on the first god by alphabet.
    EXPECT_THAT(marked("glow"), IsEmpty());
    EXPECT_THAT(marked("selector"), ElementsAre("aphrodite"));
    askFor("ares");
    EXPECT_THAT(dialogTexts(),
                ElementsAre("Worship Ares?", "Are you sure you want to worship this god?", "Cancel", "OK"));
    // With no god to leave there are no creatures to lose, so the troops outside are not even
    // asked about.
    EXPECT_EQ(timesCalled("ApiBuildingPlace.getUnitsBeyond"), 0);
    game().takeSounds();
    tap("OK"), see("Worshiped in this city");
    EXPECT_THAT(game().takeSounds(), Contains(HasSubstr(SoundNames::CONFIRM)));
    // Now there is a god to leave but no creature of his, so only the loss of favor is mentioned.
    askFor("hades");
    EXPECT_THAT(dialogTexts(), ElementsAre("Worship Hades?", LOSES_FAVOR, "Cancel", "OK"));
}

TEST_F(Temple, OnlyTheCreaturesThatTheQuestionNamesAreLost) {
    using namespace practice;
    // Griffins are in two places: two stationed in the other town and two on the march in separate
    // movements. Only the stationed ones may be lost, together with the three minotaurs at home.
    // The other town's minotaur is a guest here and must survive.
    enter("two-towns", R"({"towns": [{"buildings": {"farm": 40}, "units": {"minotaur": 3}}], "records": {
        "units": [{"home_town": 0, "current_town": 1, "griffin": 2}, {"home_town": 1, "current_town": 0, "minotaur": 1}],
        "movements": [
            {"type": "support", "origin_town": 0, "target_town": 1, "arrival_in": 900, "units": {"griffin": 1}},
            {"type": "support", "origin_town": 0, "target_town": 1, "arrival_in": 900, "units": {"griffin": 1, "sword": 5}}],
        "unit_orders": [
            {"town": 0, "kind": "ground", "unit_type": "minotaur", "count": 1, "units_left": 1, "created_in": 0,
             "to_be_completed_in": 5000, "refund_for_single_unit": {"wood": 1, "stone": 1, "iron": 1, "favor": 1, "pop": 1}},
            {"town": 0, "kind": "ground", "unit_type": "sword", "count": 1, "units_left": 1, "created_in": 5000,
             "to_be_completed_in": 5600, "refund_for_single_unit": {"wood": 1, "stone": 1, "iron": 1, "favor": 0, "pop": 1}}]}})");
    const auto town = get<TownModel>().get_activeTown();
    // Read before the change, because the lost creatures give their population back: three
    // minotaurs and two griffins, but nothing for those still marching.
    const int freeBefore = town->resources->population;
    open("TempleScreen");
    askFor("ares"), tap("OK"), see("Worshiped in this city");
    inWorld([&](practice::World& world) {
        const Troops left = troopsOf(world, town->id);
        EXPECT_FALSE(left.contains("minotaur"));
        EXPECT_EQ(whole(left, "griffin"), 2) << "those on the march";
        EXPECT_EQ(whole(left, "sword"), 45);
        EXPECT_EQ(whole(troopsInTown(world, town->id), "minotaur"), 1) << "the guest is another town's";
        // Both orders stay in the queue, that of the minotaur too.
        EXPECT_EQ(world.table("unit_orders").size(), 2u);
    });
    EXPECT_EQ(get<UnitsModel>().getUnitsAwayFromTownTravelling(town->id).size(), 2u);
    EXPECT_EQ(town->resources->population - freeBefore,
              3 * unitRule("minotaur")->population + 2 * unitRule("griffin")->population);
}

TEST_F(Temple, TheWorldRefusesTheSameGodAndAConqueredTown) {
    enterTemple(R"({"favor": {"zeus": 300}, "worlds": {"de1": {"gods": ["zeus", "hera"]}}})");
    EXPECT_THAT(strip(), ElementsAre("zeus", "hera"));
    // The model is called directly, past the strip and the dialog, so that the world's own
    // refusals are tested.
    auto& temple = get<BuildingTempleModel>();
    temple.changeGod("zeus"), see("worships this god already");
    temple.changeGod("ares"), see("Nobody knows this god");
    const int townId = get<TownModel>().get_activeTownId();
    // A takeover with an hour left to run is enough to keep the town from changing its god.
    inWorld([&](practice::World& world) {
        world.add("takeovers", {{"type", "attack_takeover"},
                                {"origin_town_id", 2003},
                                {"target_town_id", townId},
                                {"finished_at", world.now() + 3600},
                                {"units", {{"sword", 9}}}});
    });
    temple.changeGod("hera"), see("cannot change its god");
    EXPECT_GE(favorOf("zeus"), 300);
}

TEST_F(Temple, TheSelectedGodStaysUntilThePlayerLeavesTheTempleOrTheTown) {
    enterTemple();
    choose("poseidon");
    for (const char* page : {"Details", "Artifacts"}) {
        tap(page), rest();
        // The details are left by the back arrow and the artifacts by their neighbouring tab. One
        // side is turned into a string so that the text is compared, not two pointers.
        page == std::string("Details") ? tapBackArrow() : tap("Gods");
        rest();
        EXPECT_THAT(marked("selector"), ElementsAre("poseidon")) << page;
        EXPECT_GT(find<KorvaScrollContainer>()->get_horizontalScrollPosition(), 0) << page;
    }
    // Leaving the town and coming back resets the selection to the worshiped god, even when this
    // happens on the artifacts page. Leaving the temple for another screen does the same below.
    tap("Artifacts"), rest(), play("town 1\n town 0"), tap("Gods"), rest();
    EXPECT_THAT(marked("selector"), ElementsAre("zeus"));

    choose("hera");
    open("TownOverview"), open("TempleScreen"), rest();
    EXPECT_THAT(marked("selector"), ElementsAre("zeus"));
}

TEST_F(Temple, APowerTellsItsShareOfFury) {
    enterTemple(R"({"towns": [{"god": "ares"}]})");
    tap("Details"), see("He loves battle"), rest();
    // Scrolls the long page down to the power before its text is looked for.
    find<ContentScrollContainer>()->set_verticalScrollPosition(700);
    see("Army of Ares"), see("25%");
}

TEST_F(Temple, MayHaveNoGods) {
    enterTemple(R"({"towns": [{"god": null}], "worlds": {"de1": {"gods": []}}})");
    see("There are no gods in this world.");
    // Time goes on with an empty strip, to show that nothing which runs meanwhile depends on a god
    // being there.
    pass(3);
}

TEST_F(Temple, IsReachedThroughTheTownUnlessThePlayerLogsOut) {
    enter("two-towns");
    auto& navigate = get<NavigateToTempleSignal>();
    navigate.dispatch(NavigateToTempleSignal::OPEN_TEMPLE);
    // The way leads through the town first, so shortly after the signal the temple is not open
    // yet.
    pass(0.4);
    EXPECT_EQ(find<GodDisplay>(), nullptr);
    see("Worshiped in this city");
    // Any other text leads to the page for upgrading the temple instead of its gods.
    navigate.dispatch("anything else");
    seeNo("Worshiped in this city"), see("Upgrade costs for level 4"), see("Temple");

    navigate.dispatch(NavigateToTempleSignal::OPEN_TEMPLE);
    int ways = 0;
    // Counts arrivals at the temple while the player logs out right after the signal; the delayed
    // step must not follow. The listener refers to a local counter, so it has to be removed before
    // the test ends.
    get<NavigationSignal>().add(
        this, [&](Ref<INavigationObject> way) { ways += way->get_viewstateId() == ViewStates::BUILDING_TEMPLE; });
    play("logout\n wait 2");
    EXPECT_EQ(ways, 0);
    get<NavigationSignal>().remove(this);
}

TEST_F(Temple, ShowsThreeArtifactsInTheLanguageOfTheMarket) {
    enterTemple(R"({"zeus_spark": true})");
    // The artifact raises the limit for favor from 500 to 550.
    see("/550");
    tap("Artifacts"), see("Can be acquired by winning a domination world."), rest();
    EXPECT_EQ(all<InfoRow>().size(), 3u);
    EXPECT_THAT(ownedArtifacts(), ElementsAre("zeus_spark"));
    EXPECT_FALSE(shows("Level"));

    play("logout\n rest");
    tap("#markets"), see("Korvadia.en"), tap("Korvadia.de"), see("Oder registrieren");
    // The stored credentials are cleared first, so that the guest who starts in the other language
    // does not come with the earlier ones.
    get<DirectPlayCredentialManager>().clearStoredCredentials();
    game().inTurn([&] { get<LoginFlow>().playAsNewGuest(); });
    open("ArtifactsScreen");
    see("Athenes Füllhorn"), see("Die Lager aller Städte fassen 10% mehr.");
}

TEST_F(Temple, ShowsTheArtifactOfAWorldThatWasWon) {
    enterTemple(R"({"olympus_artifact_unlocked": true})");
    tap("Artifacts"), see("Athena's Cornucopia"), scrollDown();
    EXPECT_THAT(ownedArtifacts(), ElementsAre("golden_fleece"));
    EXPECT_FALSE(shows("winning an Olympus world"));
}

TEST_F(Temple, ShowsSixArtifactsWithTheirLevelsAsTheyChange) {
    // Level 0 counts as not owned. The artifact "new" adds no row: there are six in any case, and
    // only ambrosia is owned.
    enter("two-towns", R"({"worlds": {"de1": {"artifact_levels": true}}, "records": {"artifacts": [
        {"artifact": "palladion", "level": 0}, {"artifact": "ambrosia", "level": 1}, {"artifact": "new", "level": 1}]}})");
    open("ArtifactsScreen");
    see("by 1.2% per level"), scrollDown();
    EXPECT_EQ(all<InfoRow>().size(), 6u);
    EXPECT_THAT(ownedArtifacts(), ElementsAre("ambrosia"));
    // Ownership is turned round: palladion rises to 3 and the others fall to 0, and each change is
    // told to the client.
    inWorld([](practice::World& world) {
        for (auto& [id, artifact] : world.table("artifacts")) {
            artifact["level"] = practice::text(artifact, "artifact") == "palladion" ? 3 : 0;
            practice::tellArtifact(world, artifact);
        }
    });
    get<BuildingTempleModel>().changeGod("hera");  // any answer brings the news of the change
    see("Level 3"), scrollDown(), see("In all: 4.2%");
    EXPECT_THAT(ownedArtifacts(), ElementsAre("palladion"));
}

TEST_F(Temple, EveryPowerOfThePracticeWorldHasItsPicturesAndItsNumbers) {
    enter("two-towns");
    EXPECT_EQ(practice::powerRules().size(), 82u);
    const std::regex placeholder(R"(\{(\w+)\})");
    for (const practice::PowerRule& rule : practice::powerRules()) {
        SCOPED_TRACE(rule.id);
        const auto power = DataPowers::getNewInstance(rule.id);
        ASSERT_TRUE(power);
        EXPECT_EQ(power->get_textureId(), rule.id);
        EXPECT_TRUE(TextureIdDictionary::knows(power->get_stoneTextureId()));
        // The words are kept in a named string because the iterators point into it. Each
        // placeholder such as {amount} must have a default, or the player would read a gap.
        const std::string words = std::string(rule.name) + rule.description + rule.effect;
        for (std::sregex_iterator key(words.begin(), words.end(), placeholder), end; key != end; ++key)
            EXPECT_FALSE(power->descriptions.get_metaDefaults()[key->str(1)].isMissing()) << key->str();
        // Only powers that give wood or favor can be wasted. Powers without resources are settled
        // by the first half, which keeps the second from reaching through null.
        EXPECT_EQ(power->isWasteable,
                  power->get_resources() && power->get_resources()->get_wood() + power->get_resources()->favor > 0);
        EXPECT_EQ(power->isCapped, power->descriptions.get_isBattlepointBonusPower());
    }
    const auto package =
        DataPowers::getNewInstance("instant_unit_package", JsonValue::parse(R"({"configuration": {"level": 2}})"));
    EXPECT_EQ(package->get_effects(), "The city receives troops: 10 × Swordsman.");
}

TEST_F(Temple, ABroadWindowHasAllGodsInView) {
    // Size and language, as in the next test, are set before entering, since the screens are built
    // with them.
    settings.poseAs("tablet");
    enterTemple();
    // The right edge of each god must lie within the width of the stage, so no scrolling is needed
    // to reach one.
    for (auto* god : all<GodSelection>())
        EXPECT_LE(god->boundsIn(nullptr).right(), stage().get_width()) << god->get_name();
    checkPicture();
}

TEST_F(Temple, EveryGodFitsTheSmallestPhoneInGerman) {
    settings.language = "de";
    enterTemple(R"({"towns": [{"units": {"minotaur": 3, "griffin": 120}}],
        "records": {"units": [{"home_town": 0, "current_town": 1, "minotaur": 8, "griffin": 1}]}})");
    for (const std::string& god : strip()) {
        choose(god), checkPicture();
        EXPECT_FALSE(find<ContentScrollContainer>()->get_scrolls()) << god;
        play("tap #details\n rest");
        auto* const page = find<ContentScrollContainer>();
        // Takes pictures of the page in steps of 700. With a maximum of 1000 the positions are 0,
        // 700 and 1000, the last one held to the maximum; a page that does not scroll gives one
        // picture.
        for (double y = 0; y < page->get_maxVerticalScrollPosition() + 700; y += 700)
            page->set_verticalScrollPosition(std::min(y, page->get_maxVerticalScrollPosition())),
                shot("god-" + god + std::to_string(int(y / 700)));
        tapBackArrow();
    }
    // The creatures at home and outside make the dialog show its long warning in German.
    askFor("hera");
    shot("god-dialog");
}

}  // namespace

}  // namespace korvadia
