/*
 * Sends the client to the listed view states and checks that the back key returns it to the town
 * with nothing left over. allWays() turns both lists into navigation objects, and visitAndGoBack()
 * dispatches one or two of them in a single turn, waits, and goes back step by step. Each visit
 * has to begin in the town and ends there, which is why the visits can follow each other in one
 * session. The NavigationObject tests need no running game: they check chains, view stacks and the
 * screen table by themselves.
 */
#include "Screens.h"
#include "models/buildings/SelectedBuildingNavigationTarget.h"
#include "shell/ApplicationRoot.h"
#include "shell/navigation/MainUI.h"

namespace korvadia::tried {
namespace {

using V = ViewStates;

// All ids, except those that open a pop-up above everything: the back key doesn't return to these. The profile of
// nobody and an unknown island lead back at once.
constexpr V::Id ALL_IDS[]{V::ALLIANCE_SWITCH,
                          V::ALLIANCE,
                          V::ALLIANCE_FINDER,
                          V::ACTIVITIES,
                          V::NOTIFICATIONS,
                          V::RANKING,
                          V::CLAIM_REWARD,
                          V::CITY_DETAIL,
                          V::ACTIVE_CITY_DETAIL,
                          V::SPELL_SINGLESCREEN,
                          V::FARMTOWN,
                          V::CONQUER_FARMTOWN,
                          V::WONDERS,
                          V::PLAYER_OWN_PROFILE,
                          V::FOUND_CITY,
                          V::CITYLIST,
                          V::SETTINGS,
                          V::BUY_GOLD_VIEW,
                          V::USE_GOLD_VIEW,
                          V::BUILDING_HARBOUR,
                          V::BUILDING_MAIN,
                          V::BUILDING_MARKET,
                          V::BUILDING_WALL,
                          V::BUILDING_FARM,
                          V::BUILDING_AGORA,
                          V::BUILDING_TEMPLE,
                          V::BUILDING_BARRACKS,
                          V::BUILDING_HIDE,
                          V::BUILDING_ACADEMY,
                          V::BUILDING_LUMBER,
                          V::BUILDING_MINE,
                          V::BUILDING_QUARRY,
                          V::BUILDING_STORAGE,
                          V::BUILDING_TOWER,
                          V::BUILDING_THERMAL,
                          V::BUILDING_STATUE,
                          V::BUILDING_LIBRARY,
                          V::BUILDING_LIGHTHOUSE,
                          V::BUILDING_TRADE_OFFICE,
                          V::BUILDING_ORACLE,
                          V::BUILDING_THEATER,
                          V::SPECIAL_BUILDING_LEFT_INFO_SCREEN,
                          V::SPECIAL_BUILDING_RIGHT_INFO_SCREEN,
                          V::ISLAND_QUEST_SCREEN,
                          V::QUEST_WELCOME_NAME_TOWN_SCREEN,
                          V::PREMIUM_OVERVIEWS,
                          V::PREMIUM_FARMASSISTANT_FARMVILLAGES,
                          V::PREMIUM_FARMASSISTANT_MULTILOOT,
                          V::COMMAND_DETAIL,
                          V::HEROES,
                          V::WHEEL_CALENDAR,
                          V::WHEEL_SCREEN,
                          V::WHEEL_CONFIRM_SHARD_REWARD,
                          V::OLYMPUS_TEMPLE_DETAIL,
                          V::NYI};

// States that are reached by a whole path, container first and screen last. They become chains,
// whereas the ids above become a NavigationVO. A new state is covered only once it is entered in
// one of the two lists.
constexpr V::Path ALL_PATHS[]{V::ACTIVITIES_TAB_SCREEN,
                              V::COMMUNICATION_TAB_SCREEN,
                              V::MARKETPLACE_TAB_SCREEN,
                              V::AGORA_TAB_SCREEN,
                              V::ACTIVITIES_TAB_TRADE,
                              V::DOMINATION_TAB_SCREEN,
                              V::BATTLEPOINT_VILLAGE_TAB_SCREEN,
                              V::INVENTORY,
                              V::GIFTS,
                              V::BATTLEPOINT_UPGRADE_SCREEN,
                              V::ALLIANCE_FORUM,
                              V::OVERLAY_FRAME / "AllianceSubForumScreen",
                              V::OVERLAY_FRAME / "AllianceForumThreadScreen",
                              V::OVERLAY_FRAME / "AllianceForumCreateThreadScreen",
                              V::OVERLAY_FRAME / "AllianceForumPostReplyScreen",
                              V::OVERLAY_FRAME / "AllianceForumPostEditScreen",
                              V::MAIN_MENU,
                              V::MESSAGES,
                              V::REPORTS,
                              V::PUBLISHED_REPORTS,
                              V::ADVISORS,
                              V::REPORT_DETAIL,
                              V::SUPPORT_TOOL,
                              V::DATA_PRIVACY_TOOL,
                              V::DOMINATION_WIKI_SCREEN,
                              V::BUILDING_INFO,
                              V::BUILDING_CONSTRUCTION,
                              V::QUESTS_LIST,
                              V::RESEARCH_QUEUE_SCREEN,
                              V::RECRUITMENT_QUEUE_SCREEN,
                              V::BUILDING_QUEUE_SCREEN,
                              V::INVENTORY_POPUP,
                              V::OWN_OFFER_POPUP,
                              V::OFFER_BY_OTHERS_POPUP,
                              V::OFFER_FILTER_POPUP,
                              V::SPAWN_INFO_POPUP,
                              V::PUBLISH_REPORT_DIALOG_POPUP,
                              V::RENAME_TOWN_SCREEN,
                              V::GRID_EVENT_WELCOME_SCREEN,
                              V::GRID_DROPPABLE_COLLECTED_SCREEN,
                              V::ROTA_EVENT_WELCOME_SCREEN,
                              V::ROTA_DROPPABLE_COLLECTED_SCREEN,
                              V::CRAFTING_WELCOME_SCREEN,
                              V::INGREDIENTS_COLLECTED_SCREEN,
                              V::CAMPAIGN_WELCOME_SCREEN,
                              V::MISSIONS_WELCOME_SCREEN,
                              V::UNITS_COLLECTED_SCREEN,
                              V::KORVATHLON_WELCOME_SCREEN,
                              V::KORVATHLON_END_SCREEN,
                              V::KORVATHLON_TAB_SCREEN,
                              V::KORVATHLON_INFO_POPUP,
                              V::TURN_OVER_TOKEN_WELCOME_SCREEN,
                              V::SENATE_TECH_TREE_SCREEN,
                              V::MESSAGE,
                              V::COMPOSE_SCREEN,
                              V::SPAWN_HAPPENING,
                              V::MERMAID_HAPPENING,
                              V::MERMAID_WELCOME,
                              V::WORLD_WONDER_STARTED_SCREEN,
                              V::WW_ERA_STARTED_SCREEN,
                              V::WW_COMPLETED_SCREEN,
                              V::WW_STAGE_DESTROYED_SCREEN,
                              V::WW_STAGE_INCREASED_SCREEN,
                              V::WW_GAME_WON_SCREEN,
                              V::WW_ALL_BUILD_SCREEN,
                              V::WW_WORLD_ENDS_SCREEN,
                              V::WORLD_SHUTDOWN_COUNTER_STARTED_SCREEN,
                              V::DOMINATION_ERA_STARTED_SCREEN,
                              V::DOMINATION_VALUE_REACHED_SCREEN,
                              V::DOMINATION_LAST_STAND_STARTED_SCREEN,
                              V::DOMINATION_LAST_STAND_FAILED_SCREEN,
                              V::DOMINATION_WORLD_WON_SCREEN,
                              V::OLYMPUS_TAB_SCREEN,
                              V::OLYMPUS_RULES_INFO_SCREEN,
                              V::OLYMPUS_SMALL_TEMPLES_SPAWNED_SCREEN,
                              V::OLYMPUS_LARGE_TEMPLES_SPAWNED_SCREEN,
                              V::OLYMPUS_MAIN_TEMPLE_SPAWNED_SCREEN,
                              V::OLYMPUS_MAIN_TEMPLE_JUMPED_SCREEN,
                              V::OLYMPUS_POST_TEMPLES_SPAWNED_SCREEN,
                              V::OLYMPUS_MAIN_TEMPLE_CONQUERED,
                              V::OLYMPUS_WORLD_WON,
                              V::OLYMPUS_TEMPLE_INFO_SCREEN,
                              V::FILTER_TEMPLE_POPUP};

class ViewStatesTest : public NavigationTest {
protected:
    // Builds the objects once. The test uses each of them in several visits, so a visit must not
    // leave one in a state that spoils the next.
    static std::vector<Ref<INavigationObject>> allWays() {
        std::vector<Ref<INavigationObject>> ways;
        for (const auto id : ALL_IDS) ways.push_back(make<NavigationVO>(id));
        for (const auto& path : ALL_PATHS) {
            const auto bare = make<NavigationChain>(path);
            // These two pages show one building and need to be told which. The bare chain is built
            // first because leadsTo() can then answer for the path.
            const bool needsBuilding = bare->leadsTo(V::BUILDING_CONSTRUCTION) || bare->leadsTo(V::BUILDING_INFO);
            // The farm stands for any building here; the chain carries it as its target.
            ways.push_back(needsBuilding ? SelectedBuildingNavigationTarget::chain(path, "farm") : bare);
        }
        return ways;
    }

    // Goes to these places in the same frame, as quick taps of a player may do.
    void visitAndGoBack(const std::vector<Ref<INavigationObject>>& ways) {
        // For a single way both names are the same; for a pair they tell which two clashed.
        SCOPED_TRACE(ways.front()->get_viewstateId() + " to " + ways.back()->get_viewstateId());
        // One turn for all of them, so the second arrives before the first has begun to settle.
        game().inTurn([&] {
            for (const auto& way : ways) get<NavigationSignal>().dispatch(way);
        });
        pass(1.1);
        // Without this, a place that never opened would pass: the loop below would not run and the
        // town would be found as expected. A failed ASSERT leaves only this helper, so the
        // caller's loop goes on with the next way.
        ASSERT_FALSE(isAt(V::CITY));
        // At most one step back for each place visited. Fewer are fine, as the second place may
        // have replaced the first, but needing more means that something extra was put on the
        // stack.
        for (std::size_t step = 0; step < ways.size() && !isAt(V::CITY); ++step) play("back");
        // Lets the last page finish closing before the containers are counted.
        pass(0.5);

        ASSERT_TRUE(isAt(V::CITY));
        EXPECT_TRUE(shows("Menu"));
        const auto& root = get<ApplicationRoot>();
        // Both containers are counted, because a change of overlays uses the two in turn and a
        // page that was cut short could remain in the inactive one.
        EXPECT_EQ(root.get_activeOverlayContainer()->numChildren() + root.get_inactiveOverlayContainer()->numChildren(),
                  0);
        // The main UI keeps its own record of open overlays and pop-ups, which has to agree with
        // the empty containers.
        EXPECT_FALSE(find<MainUI>()->get_hasOverlayOpen() || find<MainUI>()->get_hasPopupOpen());
        // A page that went away while loading must not leave the player waiting.
        EXPECT_FALSE(script().player.isKeptWaiting());
    }
};

TEST_F(ViewStatesTest, EveryIdAndPathLeadsSomewhereAndBack) {
    // The world is set up so that the event pages have something to stand on: a domination end
    // game and a korvathlon benefit that has already begun, as its start is negative, and still
    // runs. The hint marks that event's tutorial as seen.
    enter("two-towns", R"({"newcomer": {"hints": {"korvathlon_tutorial_mobile": true}},
              "worlds": {"de1": {"end_game": "domination",
              "benefits": {"1": {"benefit_type": "largeicon", "starts_in": -3600, "ends_in": 900000,
                                 "params": {"type": "korvathlon", "skin": "korvathlon_winter"}}}}}})");
    // The visits go back to the town, so they have to start there and not on the map.
    go(V::CITY);
    const auto ways = allWays();
    for (const auto& way : ways) visitAndGoBack({way});
    // Pairs each way with a distant one. With the present 138 ways, way 0 is followed by 11, way 1
    // by 48 and way 4 by 159 % 138 = 21. As 37 and 138 have no common factor, each way also comes
    // second exactly once, and none meets itself. Another length may change that: with 139 ways
    // one of them would follow itself.
    for (std::size_t i = 0; i < ways.size(); ++i) visitAndGoBack({ways[i], ways[(i * 37 + 11) % ways.size()]});
}

TEST(NavigationObject, AChainIsWalkedFromItsStartAndCarriesItsOwnData) {
    // The default page differs from the one set below, so the test can tell carried data from a
    // fresh object.
    struct Visit : NavigationTarget {
        int page = 1;
    };
    const auto data = make<Visit>();
    data->page = 7;
    NavigationChain chain(V::REPORTS, data);
    // The id of a chain is its whole path joined by dots, not just the last screen.
    EXPECT_EQ(chain.get_viewstateId(), "overlay.OverlayFrame.CommunicationTabScreen.ReportsScreen");
    EXPECT_EQ(chain.targetAs<Visit>()->page, 7);
    // A chain without data hands out a default target instead of null.
    EXPECT_EQ(NavigationChain(V::REPORTS).targetAs<Visit>()->page, 1);
    while (chain.hasNext()) chain.next();
    // Walking past the end is an error, so callers have to ask hasNext() first.
    EXPECT_THROW(chain.next(), NavigationError);
    const auto first = chain.start();
    // start() rewinds and names the first step without using it up, so the following next()
    // returns that same step.
    EXPECT_EQ(chain.next(), first);
}

TEST(NavigationObject, AHoldersStackKeepsItsLastScreenAndIsNotShared) {
    NavigationVO navigation("stoa");
    // The second "a" is dropped because it equals the top, which leaves a, b, a. The later "a" is
    // kept, since "b" lies between.
    for (const char* id : {"a", "a", "b", "a"}) navigation.pushScreenIdToViewStack(id);
    const auto copy = navigation.clone();
    // Each pop returns the screen that is uncovered: first "b", then "a". The third finds a single
    // entry and leaves it there, as the next line shows.
    for (const char* top : {"b", "a", ""}) EXPECT_EQ(copy->popViewStackItem(), top);
    EXPECT_EQ(copy->get_topmostViewstackItem(), "a");
    // The copy has been emptied down to one entry, yet the original can still go back, so the two
    // don't share a stack.
    EXPECT_TRUE(navigation.get_canHandleBackbutton());
}

TEST(NavigationObject, APlaceIsEnteredOnce) {
    ScreenTable table;
    table.add(ScreenRow::of<Oracle>(V::MESSAGE, false));
    table.add(ScreenRow::of<Oracle>(V::MESSAGES, false));  // the same id again, but in a tab
    // The whole path is the key. One screen class may stand at two paths, as above, but a second
    // row for the same path is refused even with another class.
    EXPECT_THROW(table.add(ScreenRow::of<Scrolls>(V::MESSAGE, false)), std::logic_error);
}

}  // namespace
}  // namespace korvadia::tried
