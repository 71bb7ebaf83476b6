/*
 * Plays the contest for the temples and for Olympus through the client's screens, against a
 * simulated world that answers its calls. Tests enter a world at a chosen age, tap visible texts,
 * and compare what the player sees with the client's models and the world's tables. inWorld()
 * changes the server's side, which the client learns of with a later read or notice. Olympus
 * appears at day 150 and first jumps at day 153, so several tests begin seconds before such a
 * moment and let it pass.
 */
#include "../cities/TownDetailTest.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/olympus/OlympusStatusModel.h"
#include "models/olympus/OlympusTempleInfoModel.h"
#include "models/olympus/OlympusTemples.h"
#include "models/olympus/TempleVO.h"
#include "practice/World.h"
#include "practice/features/olympus/Olympus.h"
#include "screens/cities/AttackChoosers.h"
#include "screens/cities/UnitSelectionScreen.h"
#include "server/sync/RemoteNotificationModel.h"
#include "ui/choices/NumberField.h"
#include "ui/lists/PagedList.h"
#include "ui/navigation/KorvaTabBar.h"
#include "ui/scroll/ScrollerGradients.h"
#include "widgets/units/UnitSelectionContainer.h"

namespace korvadia {
namespace {

using practice::Fault;

class Olympus : public TownDetailTest {
protected:
    // A list page holds 15 temples; while more remain, a "More..." row follows, so the counts go
    // 15 + 1 = 16, 30 + 1 = 31 and, with all temples loaded, plain 40.
    static constexpr int DAY = 86400, LIST_PAGE = 15;

    // LINDOS is 812 and ARGOS 813 by counting on from DODONA; the ids must agree with the temple
    // keys in enterContest().
    enum { DODONA = 811, LINDOS, ARGOS };

    // The player's alliance is Delos. It holds the temple of Lindos, which has a portal; an enemy holds that of Argos.
    void enterContest(double day) {
        enter(R"({"newcomer": {"alliance_id": 1, "towns": [
                {"name": "Sparta", "buildings": {"storage": 20, "farm": 40}, "researches": {"take_over": true, "berth": true},
                 "units": {"sword": 400, "big_transporter": 30, "colonize_ship": 2}},
                {"name": "Korinth", "units": {"archer": 7}}]},
            "worlds": {"de1": {"started_in": )" +
              std::to_string(int(-day * DAY)) + R"(,
                "alliances": {"1": {"name": "Delos"}, "2": {"name": "Samos"}},
                "temples": {"811": {"name": "Dodona"}, "812": {"name": "Lindos", "alliance_id": 1, "buff": {"portal": {}}},
                            "813": {"name": "Argos", "alliance_id": 2}}}}})");
    }
    // Fractions of a day place the start just before a threshold: 150 - 50.0 / DAY gives -12959950
    // seconds. int() cuts toward zero, so rounding can shift this by a second, which the waits
    // allow for.
    void enterOnDay(double day) {
        enter("two-towns", R"({"worlds": {"de1": {"started_in": )" + std::to_string(int(-day * DAY)) + "}}}");
    }
    void go(const std::string& text) {
        tap(text);
        rest();
    }
    int rows() { return find<PagedList>()->get_dataProvider()->get_length(); }
    void showMore() {
        game().inTurn([&] { find<PagedList>()->scrollToIndex(rows() - 1, 0); });
        rest();
        go("More...");
    }
    // Opens a section of the pop-up by the button at the end of its title.
    void openSection(const std::string& title) {
        // Taps at the title's height but at 80% of the stage's width. FAIL() leaves this helper
        // alone; the test that called it runs on with the failure recorded.
        for (const auto& text : script().visibleTexts())
            if (text.text == title) return tap(Point{stage().get_stageWidth() * 0.8, text.place.center().y});
        FAIL() << title << " is not to be seen";
    }
    // Doesn't wait for the answer, so that a test can ask for two temples in a row; callers add
    // rest() or see() themselves.
    void openTemple(int id) {
        game().inTurn([&] { get<HtmlTextLinkHelper>().openTownOrTemple(id); });
    }
    void prepare(int temple, const char* action) {  // the map's ring menu does the same
        const auto way = NavigationVO::getNavVo(ViewStates::OLYMPUS_TEMPLE_DETAIL, action);
        way->deeplinkData = make<TargetElementVO>(temple);
        game().inTurn([&] { get<NavigationSignal>().dispatch(way); });
        rest();
    }
    void chooseAll() {
        game().inTurn([&] { find<UnitSelectionContainer>()->toggleCompleteSelection(); });
        rest();
    }
    std::vector<practice::Record> movements() {
        std::vector<practice::Record> all;
        inWorld([&](practice::World& world) {
            for (const auto& [id, movement] : world.table("movements")) all.push_back(movement);
        });
        return all;
    }
    double secondsTo(practice::Seconds moment) {
        practice::Seconds now = 0;
        inWorld([&](practice::World& world) { now = world.now(); });
        return double(moment - now);
    }
};

TEST_F(Olympus, ShowsAllTemplesPageByPageAndKeepsWhatThePlayerHasChosen) {
    enterOnDay(100);
    open("OlympusSmallTempleScreen");
    see("The large temple stage will start at:");
    EXPECT_EQ(rows(), 16);  // one of the rows is "More..."
    const auto isShaded = [&] { return find<SimpleScrollerGradients>()->isShownAt(Gradient::TOP); };
    game().inTurn([&] { find<PagedList>()->set_verticalScrollPosition(20); });
    EXPECT_FALSE(isShaded());
    play("rest\n wheel 320,700 -6\n rest");
    EXPECT_FALSE(shows("The large temple stage will start at:")) << "the head scrolls away";
    EXPECT_TRUE(isShaded());
    showMore();
    EXPECT_EQ(rows(), 31);
    const double place = find<PagedList>()->get_verticalScrollPosition();
    // Index 16 lies on the second page, as the first ends at index 14, so this also shows that an
    // update reaches rows loaded later.
    const auto seen = as<TempleVO>(find<PagedList>()->get_dataProvider()->getItemAt(16));
    inWorld([&](practice::World& world) { practice::takeTemple(world, *world.find("temples", seen->id), 0); });
    game().inTurn([&] { get<RemoteNotificationModel>().triggerManualNotificationDataUpdate(); });
    rest();
    EXPECT_NE(seen, as<TempleVO>(find<PagedList>()->get_dataProvider()->getItemAt(16)))
        << "the list has a new record of the temple";
    // The update must neither fold the list back to its first page nor move it.
    EXPECT_EQ(rows(), 31);
    EXPECT_EQ(find<PagedList>()->get_verticalScrollPosition(), place);
    showMore();
    EXPECT_EQ(rows(), 40);

    go("Sort");
    see("A-Z");
    EXPECT_EQ(rows(), 16);
    go("#filter");
    openSection("By god");
    rest();
    go("Zeus");
    go("Hera");
    go("OK");
    EXPECT_EQ(rows(), 10);

    const std::string first = get<OlympusTemples>()
                                  .getTempleById(as<TempleVO>(find<PagedList>()->get_dataProvider()->getItemAt(0))->id)
                                  ->get_name();
    go(first);
    see("Troop movements");
    back();
    see("A-Z");
    EXPECT_EQ(rows(), 10);
    go("#filter");
    see("Hera");  // the section with the gods is still open
    go("#ClearFilters");
    EXPECT_EQ(rows(), 16);
}

TEST_F(Olympus, TheWindowFollowsTheContestButKeepsItsTabs) {
    // Olympus appears 50 seconds after entry; the wait of 55 goes five seconds past it.
    enterOnDay(150 - 50.0 / DAY);
    const auto tabs = [&] { return find<KorvaTabBar>()->numChildren(); };
    open("OlympusTabScreen");
    see("Olympus spawns:");
    const int before = tabs();
    pass(55);
    EXPECT_TRUE(shows("Next Olympus jump:")) << "at once, not with the next minute's news";
    // The open window changes its text but gets no new tab; the additional one comes when the
    // window is opened anew.
    EXPECT_EQ(tabs(), before);
    back();
    see("Olympus has risen");  // the notice comes to all players
    rest();
    EXPECT_FALSE(script().player.isKeptWaiting());
    back();
    open("OlympusTabScreen");
    rest();
    EXPECT_EQ(tabs(), before + 1);
}

TEST_F(Olympus, ATempleThatCannotBeReadLeavesThePlayerWhereHeIs) {
    enter("war");
    open("UIMapView");
    // The fault meets the next read alone: 851 opens without trouble further down.
    servers().add({.kind = Fault::Refuse, .call = "ApiTempleInfo.read"});
    openTemple(851);
    rest();
    EXPECT_FALSE(script().player.isKeptWaiting());
    EXPECT_FALSE(shows("Troop movements"));
    EXPECT_TRUE(shows("Menu"));

    servers().add({.kind = Fault::Delay, .milliseconds = 900, .call = "ApiTempleInfo.read"});
    // The answer for 852 is held back 900 ms and arrives after that for 851. The temple asked for
    // last must win, whatever the order of the answers.
    openTemple(852);
    openTemple(851);
    pass(3);
    see("Dodona");
    EXPECT_EQ(get<OlympusTempleInfoModel>().templeId, 851);

    servers().add({.kind = Fault::Delay, .milliseconds = 900, .call = "ApiTempleInfo.read"});
    // The other way round: the late answer now comes from a refresh of 851, after the player has
    // gone on to 852.
    game().inTurn([&] { get<OlympusTempleInfoModel>().refresh(); });
    openTemple(852);
    pass(3);
    see("Argos");
    EXPECT_EQ(get<OlympusTempleInfoModel>().templeId, 852) << "not the late answer about the former temple";
    see("This temple is under protection until");
}

TEST_F(Olympus, ATempleTellsWhoRevolts) {
    enter("war");
    openTemple(856);
    see("The revolt started by your alliance will begin in");
    see("Bronze Shields's revolt will end in");
    const auto told = [this] {
        for (const auto& text : script().visibleTexts())
            if (text.text.find("Bronze Shields") != std::string::npos) return text.text;
        return std::string();
    };
    const std::string before = told();
    pass(3);
    EXPECT_NE(told(), before) << "the countdown runs";

    auto& temple = get<OlympusTempleInfoModel>();
    play("fault delay 5000 ApiTempleInfo.read");
    temple.refresh();
    // Gives the delayed read a second to reach the world before the takeovers are cleared, so its
    // answer still tells of the revolt.
    pass(1);
    inWorld([](practice::World& world) { world.table("takeovers").clear(); });
    temple.refresh();
    seeNo("Bronze Shields's revolt");
    // With the second before, seven seconds have gone by, so the answer delayed by five has come
    // in.
    pass(6);
    EXPECT_FALSE(shows("Bronze Shields's revolt")) << "a late answer tells of the past";
}

TEST_F(Olympus, LargeTemplesAreCountedUntilTheLastDay) {
    enterOnDay(149 - 30.0 / DAY);
    open("OlympusLargeTempleScreen");
    see("0/16 large temples captured");
    seeNo("All large temples need to be captured");
    // From 30 seconds before day 149 to 10 after it: 86390 seconds remain until day 150, shown as
    // 23:59:50.
    pass(40);
    see("23:59:");

    // Without this date, the client doesn't know when Olympus will appear.
    const auto undated = JsonValue::object().set("olympus_stage", "large_temple_stage");
    game().inTurn([&] { get<OlympusStatusModel>().update(undated); });
    see("0/16 large temples captured");
    open("OlympusInfoScreen");
    see("0/16 large temples captured");
    seeNo("0:00:00");
}

TEST_F(Olympus, BackFromItsAllianceLeadsToTheTemple) {
    enterContest(100);
    openTemple(ARGOS);
    rest();
    go("Samos");
    see("Recruitment: Open");
    back();
    see("Troop movements");
    see("Argos");
    game().inTurn([&] {  // follows a link to the temple, such as one in a letter
        get<HtmlTextLinkHelper>().performActionFrom("temple_screen," + std::to_string(DODONA),
                                                    make<NavigationChain>(ViewStates::INVENTORY));
    });
    see("Dodona");
    // The chain names the inventory as the place to return to, so back() leads there and not to
    // the page of Argos.
    back();
    see("Inventory");

    open("OlympusSmallTempleScreen");
    go("Sort");
    for (int row = 0; row < LIST_PAGE && !shows("Samos"); ++row) {
        game().inTurn([&] { find<PagedList>()->scrollToIndex(row, 0); });
        rest();
    }
    const double place = find<PagedList>()->get_verticalScrollPosition();
    // If the name had been in view at the top, the comparison of the two positions would prove
    // nothing.
    EXPECT_GT(place, 0);
    go("Samos");
    see("Recruitment: Open");
    back();
    see("A-Z");
    EXPECT_EQ(find<PagedList>()->get_verticalScrollPosition(), place);
}

TEST_F(Olympus, ATempleNeedsNoGod) {
    // 13000000 seconds are about 150.5 days, so Olympus stands already and can be visited like the
    // other two.
    enterMap(R"({"worlds": {"de1": {"started_in": -13000000, "temples": {
        "811": {"god": ""}, "812": {"temple_size": "large", "god": ""},
        "813": {"temple_size": "olympus", "god": ""}}}}})");
    for (const int temple : {811, 812, 813}) {
        const Coordinates place = get<OlympusTemples>().getTempleById(temple)->coords;
        goTo({place.x, place.y});
        tapElement(withPicture("map_asset_mobile", temple));
        go("Info");
        see("Troop movements");
        back();
    }
}

TEST_F(Olympus, ATempleIsTakenForTheAlliance) {
    enterContest(100);
    prepare(DODONA, "attack");
    game().inTurn([&] { find<AttackVariantComponent>()->select({"attack_takeover"}); });
    chooseAll();
    see("Arrival"), seeNo("Maximum booty");
    // The connection breaks during the order, and Retry sends it again; the world must still hold
    // a single movement.
    servers().add({.kind = Fault::Cut, .call = "ApiTempleInfo.sendUnits"});
    go("#action");
    go("Retry");
    EXPECT_FALSE(script().player.isKeptWaiting());
    // Ends the test if there is no movement, since front() must not be called on an empty vector.
    ASSERT_EQ(movements().size(), 1u);
    play("town 1\n rest");
    see("7");

    openTemple(DODONA);
    see("Olympus");  // no alliance holds Olympus yet
    // Waits by the movement's own arrival time; three seconds more let the news come in.
    pass(secondsTo(practice::whole(movements().front(), "arrival_at")) + 3);
    see("A conquest has begun! Delos is besieging this temple.");
    pass(4 * 3600 + 3);
    see("This temple is under protection until");
    EXPECT_EQ(get<OlympusTemples>().getTempleById(DODONA)->alliance_name, "Delos");
    EXPECT_FALSE(script().player.isKeptWaiting());
}

TEST_F(Olympus, AnOpenAttackTakesTheWayToWhereOlympusHasMoved) {
    // Olympus jumps at day 153, two minutes after entry. The wait of 190 seconds ends 70 seconds
    // after the jump, with the attack's screen open all the while.
    enterContest(153 - 120.0 / DAY);
    prepare(get<OlympusTemples>().getOlympus()->id, "attack");
    chooseAll();
    see("Travel time");
    // The value is the text that follows the title in the list of texts; without the title the
    // result is an empty string.
    const auto way = [this] {
        const auto all = texts();
        const auto title = std::ranges::find(all, "Travel time");
        return title == all.end() ? "" : title[1];
    };
    const std::string before = way();
    pass(190);
    EXPECT_NE(way(), before);
    EXPECT_FALSE(find<UnitSelectionContainer>()->get_units().empty());
}

TEST_F(Olympus, GuestsGoHomeAndARefusalKeepsTheChoice) {
    enterContest(100);
    inWorld([&](practice::World& world) {
        world.add("units", {{"home_town_id", get<TownModel>().get_activeTownId()},
                            {"current_town_id", int(LINDOS)},
                            {"sword", 10},
                            {"archer", 4}});
    });
    openTemple(LINDOS);
    see("Portal to Olympus");
    rest();
    go("#OlympusTempleInfoDefenseScreen");
    const auto choose = [&](const char* amounts) { play(amounts); };
    go("Send home");
    tap(find<NumberField>());
    choose("key control+a\n type 3\n key return");
    servers().add({.kind = Fault::Refuse, .call = "ApiTempleInfo.sendBackPart"});
    takeCalls();
    tap("#send");
    pass(5);
    // After the refusal the dialog is still open, and the next tap on send uses the same choice.
    see("Select all units");
    EXPECT_FALSE(script().player.isKeptWaiting());
    tap("#send");
    seeNo("Select all units");
    see("Troops from Sparta");

    go("Send home");
    tap("Select all units");
    tap("#send");
    seeNo("Troops from Sparta");
    go("#OlympusTempleInfoScreen");
    see("Return");  // both movements are on their way home
}

TEST_F(Olympus, TroopsAreCalledBackFromTheirDetails) {
    enterContest(100);
    prepare(LINDOS, "support");
    chooseAll();
    go("#action");
    // Long enough for the troops to be on their way, too short for them to arrive, so they can
    // still be called back.
    pass(120);
    openTemple(LINDOS);
    see("There are no units in this temple.");
    tap("Support");
    see("Command");
    rest();
    servers().add({.kind = Fault::Cut, .call = "ApiTempleInfo.read"});
    go("#Command.cancel");
    pass(2);
    see("Troop movements");  // the page shows the temple again
    ASSERT_EQ(movements().size(), 1u);
    EXPECT_TRUE(practice::flag(movements().front(), "returning"));
    EXPECT_FALSE(get<OlympusTempleInfoModel>().movements.front()->isCancelable);
    EXPECT_FALSE(script().player.isKeptWaiting());
}

TEST_F(Olympus, ThePortalsWayIsLongerByItsHours) {
    enterContest(151);
    // Reads the time for the same troops from the same town, so the two results differ by the
    // portal alone: 5400 seconds, an hour and a half. back() closes the screen before the next
    // call, as C++ leaves open which side of the minus runs first.
    const auto longest = [&](const char* action) {
        prepare(LINDOS, action);
        chooseAll();
        const int seconds = find<UnitSelectionScreen>()->get_longestDuration();
        back();
        return seconds;
    };
    EXPECT_EQ(longest("portal_support_olympus") - longest("support"), 5400);
}

TEST_F(Olympus, TheHoldersTimeRunsOn) {
    enterContest(151);
    inWorld([](practice::World& world) { practice::takeTemple(world, *practice::olympusOf(world), 1); });
    pass(3600);
    open("OlympusRankingScreen");
    // The text is cut before the last digit, so it fits 3600 to 3609 seconds; ten seconds later
    // the tens digit must have moved on.
    see("01:00:0");
    pass(10);
    see("01:00:1");
    EXPECT_FALSE(script().player.isKeptWaiting());
}

}  // namespace
}  // namespace korvadia
