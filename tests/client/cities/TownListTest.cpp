/*
 * Tests the list of the player's own towns and the pop-up that renames them. A test enters with
 * three towns, opens the list for all islands or for one, and reads its rows from the data
 * provider or from the markers in sight. It then changes the order, the models or the practice
 * world, and checks what an open list takes over and what waits until it is opened again. The
 * rename tests cover refused, unanswered and accepted names.
 */
#include "controls/List.h"
#include "controls/TextInput.h"
#include "messages/ViewStates.h"
#include "models/links/ViewstateNavigator.h"
#include "models/quests/IslandQuestsModel.h"
#include "models/town/TownModel.h"
#include "practice/Town.h"
#include "screens/map/UIMapView.h"
#include "support/GameTest.h"
#include "ui/Kit.h"
#include "ui/scroll/ZoomableScrollContainer.h"

namespace korvadia {

namespace {

using testing::ElementsAre;

// The helpers that read the list need it to be open, and rename needs the pop-up's text field.
struct OwnTowns : GameTest {
    // Argos has the most points, and Megara the most free population. Delphi lies on another island.
    void enterWithThreeTowns(const std::string& changes = {}) {
        // Megara and Argos name no island and are expected on island 1. Other records refer to
        // these towns by their place here, counted from 0: Delphi is 0, Megara 1 and Argos 2.
        enter(R"({"towns": [{"name": "Delphi", "island_id": 7, "place": 6, "buildings": {"main": 9, "farm": 5}},
                            {"name": "Megara", "buildings": {"farm": 8}},
                            {"name": "Argos", "buildings": {"main": 20, "farm": 5}}]})",
              changes);
    }
    // Without an island the list shows the towns of all of them.
    void openList(Value island = {}) {
        get<NavigationSignal>().to(ViewStates::CITYLIST, island);
        rest();
    }
    // Gives the names in the order of the rows, or nothing while the list has no data.
    std::vector<std::string> listed() {
        rest();
        std::vector<std::string> names;
        const auto& towns = find<List>()->get_dataProvider();
        for (int i = 0; towns && i < towns->get_length(); ++i) names.push_back(as<TownVo>(towns->getItemAt(i))->name);
        return names;
    }
    // Gives an empty string when no row is selected, as when the active town isn't in the list.
    std::string marked() {
        const auto town = as<TownVo>(find<List>()->get_selectedItem());
        return town ? town->name : "";
    }
    // The towns in whose row this marker isn't pale.
    std::vector<std::string> townsWith(std::string_view marker) {
        rest();
        std::vector<std::string> names;
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (thing.view->get_name() == marker && thing.view->get_alpha() == 1)
                names.push_back(around<ItemRenderer>(thing.view)->item<TownVo>()->name);
        return names;
    }
    // Finds the order by the picture of the pressed button and takes the name of the button around
    // it.
    std::string markedOrder() {
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (auto* image = thing.as<AssetLoadedImage>();
                image && image->get_textureName() == "filter_button_pressed")
                return std::string(around<Button>(image)->get_name());
        return "";
    }
    void rename(const std::string& name) {
        tap(find<TextInput>());
        key("control+a");
        // Typing an empty text would leave the selected old name standing, so it is deleted by a
        // key instead.
        name.empty() ? key("backspace") : type(name);
        tap("#rename");
        rest();
    }
};

TEST_F(OwnTowns, TheOrderTurnsRoundAndOutlivesTheList) {
    enterWithThreeTowns();
    openList();
    EXPECT_THAT(listed(), ElementsAre("Argos", "Delphi", "Megara"));
    EXPECT_EQ(marked(), "Delphi");
    // The first tap puts Argos, with the most points, at the top, which gives the same rows as the
    // order by name. The second tap turns them round and so shows that points are what counts.
    tap("#points");
    tap("#points");
    EXPECT_THAT(listed(), ElementsAre("Megara", "Delphi", "Argos"));
    // One tap puts the most free population first, which looks like the rows before it; the second
    // tap tells the two orders apart.
    tap("#population");
    EXPECT_THAT(listed(), ElementsAre("Megara", "Delphi", "Argos"));
    tap("#population");
    EXPECT_THAT(listed(), ElementsAre("Argos", "Delphi", "Megara"));
    // The first tap returns to the order by name and the second reverses it. That reversed order
    // must still hold after the list is closed and opened.
    tap("#name");
    tap("#name");
    back();
    openList();
    EXPECT_THAT(listed(), ElementsAre("Megara", "Delphi", "Argos"));
    EXPECT_EQ(marked(), "Delphi");
    tap("#points");
    back();
    openList();
    EXPECT_EQ(markedOrder(), "points");

    // Coming from the order by points, one tap sorts by name from A to Z, so the renamed Delphi
    // moves from the middle to the end.
    tap("#name");
    open("RenameTownScreen");
    rename("Zakynthos");
    openList();
    EXPECT_THAT(listed(), ElementsAre("Argos", "Megara", "Zakynthos"));
}

TEST_F(OwnTowns, AnIslandsListKeepsToItsTownsWhileTheyComeAndGo) {
    enterWithThreeTowns();
    openList(1);
    EXPECT_THAT(listed(), ElementsAre("Argos", "Megara"));
    // The active town Delphi lies on island 7 and so has no row here to be marked.
    EXPECT_EQ(marked(), "");
    tap("Megara");
    EXPECT_EQ(get<TownModel>().get_activeTown()->name, "Megara");
    // The list is already sorted by name, so a single tap reverses it.
    tap("#name");
    EXPECT_THAT(listed(), ElementsAre("Megara", "Argos"));
    EXPECT_EQ(marked(), "Megara");

    TownModel& towns = get<TownModel>();
    // The third town is Argos. Once it is gone, Thebes joins the list as it lies on island 1,
    // while Rhodes on island 2 must stay out.
    towns.deleteModel(JsonValue::object().set("deleted_id", towns.get_townList()[2]->id));
    towns.addTown(JsonValue::parse(R"({"id": 9001, "name": "Thebes", "island_id": 1})"));
    towns.addTown(JsonValue::parse(R"({"id": 9002, "name": "Rhodes", "island_id": 2})"));
    // Where a new town is put among the rows is left open.
    EXPECT_THAT(listed(), testing::UnorderedElementsAre("Megara", "Thebes"));
    EXPECT_EQ(marked(), "Megara");
}

TEST_F(OwnTowns, TheListFollowsTheFreePopulation) {
    enterWithThreeTowns();
    openList();
    const auto before = texts();
    int free = 0;
    inWorld([&](practice::World& world) {
        practice::Record& town = *world.find("towns", get<TownModel>().get_townList()[1]->id);
        practice::setLevel(town, "farm", 20);
        // Passes the changed town on to the client; the new farm level alone would stay in the
        // world.
        practice::tellTown(world, town);
        free = populationOf(world, town).free();
    });
    pass(70);
    // The new number must not have been on the screen before, or finding it afterwards would prove
    // nothing.
    EXPECT_THAT(before, testing::Not(testing::Contains(std::to_string(free))));
    EXPECT_THAT(texts(), testing::Contains(std::to_string(free)));
}

TEST_F(OwnTowns, ARowsButtonShowsItsTownOnTheMapAndLeavesTheActiveOne) {
    enterWithThreeTowns();
    openList();
    play("tap #goto\n rest");
    const auto last = get<TownModel>().get_sortedTownList().back();
    const auto& map = *find<UIMapView>()->get_scrollContainer();
    // Compares the point of the map under the middle of the view with the town's coordinates,
    // allowing a distance of less than one.
    EXPECT_LT((map.contentAt(map.localBounds().center()) - Point(last->coords.x, last->coords.y)).length(), 1);
    EXPECT_EQ(get<TownModel>().get_activeTown()->name, "Delphi");
}

TEST_F(OwnTowns, OnlyTheCuratorCountsAttacksAndOnlyAnOpenQuestMarksItsIsland) {
    // Both attacks go to the same town, hence the count of 2. They arrive long after the curator's
    // 100 seconds are over, so the number can't vanish just because they have landed.
    enterWithThreeTowns(R"({"advisors": {"curator": {"ends_in": 100}}, "records": {
        "island_quests": [{"quest": "Crusade", "town": 0}],
        "movements": [{"type": "attack", "origin_town_id": 2003, "target_town": 2, "arrival_in": 6000, "units": {"sword": 4}},
                      {"type": "attack", "origin_town_id": 2002, "target_town": 2, "arrival_in": 7000, "units": {"sword": 4}}]}})");
    openList();
    see("Argos");
    EXPECT_THAT(texts(), testing::Contains("2"));
    EXPECT_THAT(townsWith("islandQuest"), ElementsAre("Delphi"));
    auto& quests = get<IslandQuestsModel>();
    // A quest has several sides, each with its own id. The ids are collected first, and the marker
    // is expected to go once they are all deleted.
    const auto sides = quests.get_islandQuestsAsVector().front()->get_idList();
    for (const int side : sides) quests.deleteModel(JsonValue::object().set("deleted_id", side));
    EXPECT_THAT(townsWith("islandQuest"), ElementsAre());

    // The curator has now run out. Sorting keeps the rows as they are, and the count goes when the
    // list is opened again.
    pass(200);
    tap("#name");
    rest();
    EXPECT_THAT(texts(), testing::Contains("2")) << "the rows keep their kind";
    back();
    openList();
    see("Argos");
    EXPECT_THAT(texts(), testing::Not(testing::Contains("2")));
}

TEST_F(OwnTowns, TheCuratorLightsWhatIsBusy) {
    // Builds a unit order from the town, kind and unit given in what. It is finished after 5000
    // seconds.
    const auto order = [](const std::string& what) {
        return "{" + what + R"(, "count": 1, "units_left": 1, "created_in": 0, "to_be_completed_in": 5000,
            "refund_for_single_unit": {"wood": 1, "stone": 1, "iron": 1, "favor": 0, "pop": 1}})";
    };
    enterWithThreeTowns(R"({"advisors": {"curator": {"ends_in": 100}}, "records": {"unit_orders": [)" +
                        order(R"("town": 1, "kind": "ground", "unit_type": "sword")") + "," +
                        order(R"("town": 2, "kind": "naval", "unit_type": "bireme")") + "]}}");
    openList();
    // Nothing is being built, so this icon is lit in no row, while the two orders light the
    // barracks of town 1 and the docks of town 2.
    EXPECT_THAT(townsWith("senate_icon_main"), ElementsAre());
    EXPECT_THAT(townsWith("senate_icon_barracks"), ElementsAre("Megara"));
    EXPECT_THAT(townsWith("senate_icon_docks"), ElementsAre("Argos"));

    tap("#population");
    const auto rows = listed();
    inWorld([&](practice::World& world) {
        // Gives the town in last place a much bigger farm, so that the order by population no
        // longer fits the rows on the screen.
        practice::Record& last = *world.find("towns", get<TownModel>().get_sortedTownList().back()->id);
        practice::setLevel(last, "farm", 30);
        practice::tellTown(world, last);
    });
    // Goes past the 5000 seconds of both orders, so their icons turn pale in the open list.
    pass(5100);
    EXPECT_THAT(townsWith("senate_icon_barracks"), ElementsAre());
    EXPECT_THAT(townsWith("senate_icon_docks"), ElementsAre());
    EXPECT_EQ(listed(), rows) << "no row moves under the player's finger";
    back();
    openList();
    // Opening the list again sorts it by the new population.
    EXPECT_NE(listed(), rows);
}

TEST_F(OwnTowns, TheInfoTabRenamesItsOwnTownAndNotTheActiveOne) {
    enterWithThreeTowns();
    const auto towns = get<TownModel>().get_townList();
    // Opens the profile of Megara while Delphi is active, so a rename that hit the wrong town
    // would show in the first name below.
    get<ViewstateNavigator>().openTownProfileScreen(towns[1]->id);
    play("rest\n tap \"Rename\"\n rest");
    rename("Tarent");
    EXPECT_EQ(std::pair(towns[0]->name, towns[1]->name), std::pair(std::string("Delphi"), std::string("Tarent")));
    EXPECT_TRUE(find<UIMapView>() && shows("Tarent") && !shows("Name your city"));
}

TEST_F(OwnTowns, ARenameWithoutAnAnswerLeavesNeitherTheOldRefusalNorASpinner) {
    enterWithThreeTowns();
    open("RenameTownScreen");
    // An empty name is refused first, so that there is an old message which the next try has to
    // clear.
    rename("");
    pass(10);
    play("fault cut ApiTown.setTownName");
    rename("Tarent");
    EXPECT_FALSE(shows("Your city needs a name."));
    EXPECT_FALSE(script().player.isKeptWaiting());
    // The typed name stays in the field, ready for another try.
    EXPECT_EQ(find<TextInput>()->get_text(), "Tarent");
}

TEST_F(OwnTowns, ALostTownTakesItsPopUpAlongSoThatNoOtherIsRenamed) {
    enterWithThreeTowns();
    open("RenameTownScreen");
    TownModel& towns = get<TownModel>();
    const auto lose = [&](int id) { towns.deleteModel(JsonValue::object().set("deleted_id", id)); };
    // Losing a town that isn't being renamed leaves the pop-up open; losing the active one, which
    // it renames, closes it.
    lose(towns.get_townList()[1]->id);
    see("Name your city");
    lose(towns.get_activeTownId());
    seeNo("Name your city");
}

TEST_F(OwnTowns, ARefusedNameStaysForMendingAndAnAcceptedOneClosesAll) {
    enterWithThreeTowns();
    open("RenameTownScreen");
    for (const auto& [name, refusal] :
         {std::pair{"", "Your city needs a name."}, {"Nephelokokkygia on Sea", "This name is too long."}}) {
        rename(name);
        EXPECT_EQ(std::ranges::count(texts(), refusal), 2) << "as a toast, and under the field";
        EXPECT_EQ(find<TextInput>()->get_text(), name);
        EXPECT_FALSE(script().player.isKeptWaiting());
        pass(10);
    }
    // The refused name above has 22 letters. This one also takes 22 bytes in UTF-8, because ö and
    // Ö need two each, so a limit that counted bytes would refuse it as well.
    rename(" Höhle <b>Ödipus</b>");  // the name has twenty letters, but more bytes
    seeNo("Name your city");
    see(" Höhle <b>");
    // The leading space and the tags are kept as typed.
    EXPECT_EQ(get<TownModel>().get_activeTown()->name, " Höhle <b>Ödipus</b>");
}

}  // namespace

}  // namespace korvadia
