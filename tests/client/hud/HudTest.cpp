/*
 * Checks the frame around the map and the town: the header with town, god, hero and resources, the
 * footer, the main menu, the badges and the alarms. A test either taps like a player or dispatches
 * a signal inside the client, and then reads the texts and widgets on display. News from the
 * server are made by changing the practice world and having the client fetch them at once. Many
 * tests log out and enter again, because widgets that live on from one world to the next must
 * neither keep old contents nor listen twice.
 */
#include <gmock/gmock.h>

#include "messages/ActivateMainMenuSignal.h"
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "models/gifts/DailyLoginBonusAvailableSignal.h"
#include "models/gods/GodsModel.h"
#include "models/map/JumpToCoordinatesSignal.h"
#include "models/map/TakeoversModel.h"
#include "models/player/DeviceSettingsData.h"
#include "models/player/PlayerModel.h"
#include "models/quests/QuestSignals.h"
#include "models/town/TownModel.h"
#include "playtest/PracticeGame.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/reports/Reports.h"
#include "screens/hud/AttackUI.h"
#include "screens/hud/HeaderButtons.h"
#include "screens/hud/MainMenuUi.h"
#include "screens/menu/MainMenuItemFactory.h"
#include "server/GameWorldModel.h"
#include "server/sync/RemoteNotificationModel.h"
#include "server/time/HeartbeatModel.h"
#include "support/GameTest.h"
#include "ui/text/TextFormatPool.h"
#include "widgets/activity/ActivityButtonUi.h"
#include "widgets/activity/DecoratedFrame.h"
#include "widgets/header/CitySelector.h"
#include "widgets/heroes/InjuryOverlay.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

class HudTest : public GameTest {
protected:
    // Compares whole texts, so "12" isn't found in "1200". This matters for the numbers in the
    // header and on the badges, where a match of a part would prove nothing.
    bool reads(const std::string& text) { return std::ranges::count(texts(), text) > 0; }
    std::string activeTown() { return get<TownModel>().get_activeTown()->name; }
    // Switches the town by signal instead of by tap. The place counts from 0 in the player's list,
    // and the short pause lets the header follow.
    void activate(int place) {
        get<ChangeActiveTownSignal>().dispatch(get<TownModel>().get_townList().at(place));
        pass(0.5);
    }

    // Changes the world, and has the client fetch the news.
    void happen(const std::function<void(practice::World&, practice::Record& player)>& change) {
        // The id is fetched before the world is touched, and it picks the player's own record for
        // the callback. The player must therefore be in a world when this is called.
        const int id = get<PlayerModel>().playerId;
        inWorld([&](practice::World& world) { change(world, *world.find("players", id)); });
        get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
        // The answer takes a moment. Without this second the checks after it would still see the
        // old state.
        pass(1);
    }
    // Puts an attack or a siege by town 2002 on the player's first town, to end in 600 seconds.
    // The name of the column with the end is passed in, because movements have "arrival_at" and
    // takeovers "finished_at".
    void threatenFirstTown(const char* table, const char* type, const char* end) {
        const int id = get<TownModel>().get_townList().front()->id;
        happen([&](practice::World& world, auto&) {
            world.add(table,
                      {{"type", type}, {"origin_town_id", 2002}, {"target_town_id", id}, {end, world.now() + 600}});
        });
    }
    void scrollMenuTo(const std::string& tile) {
        // Each drag moves the menu by up to 450 pixels. After eight of them it gives up without a
        // word, and the next tap on the missing tile tells of it.
        for (int step = 0; step < 8 && !reads(tile); ++step) play("drag 320,850 320,400\n rest");
    }
};

TEST_F(HudTest, APlayerSeesHisTownsAndFindsHisWayBack) {
    enter("two-towns");
    tap("City");
    // The button in the footer names the place it leads to: "Map" inside the town, "City" on the
    // map. Many tests use it to tell where the player is.
    see("Map");
    for (const char* amount : {"1200", "900", "650", "500"}) EXPECT_TRUE(reads(amount)) << amount;
    EXPECT_EQ(find<GodHeaderButton>()->get_picture(), "headerbutton_god_zeus");
    pass(3601);
    EXPECT_TRUE(reads("990"));
    EXPECT_TRUE(reads("12"));  // the favor

    play("drag 420,83 200,83\n rest");
    EXPECT_EQ(activeTown(), "Nemea");
    EXPECT_EQ(find<GodHeaderButton>()->get_picture(), "headerbutton_god_blank");
    EXPECT_FALSE(reads("990") || reads("12"));
    // The plate is measured so that the tap lands ten pixels inside its right end, where the step
    // to the next town is. With two towns, the one after Nemea is Megara again.
    const Rect plate = find<CitySelector>()->boundsIn(nullptr);
    play("drag 300,83 320,300\n wait 1");
    EXPECT_FALSE(shows("Sort by")) << "a finger that is pulled away from the name opens no list";
    tap(Point{plate.right() - 10, plate.center().y});
    rest();
    EXPECT_EQ(activeTown(), "Megara");
    EXPECT_TRUE(reads("990"));

    tap("Menu");
    tap("Inventory");
    see("Your items");
    back();
    see("Main menu");
    EXPECT_FALSE(find<MainMenuUi>());
    back();
    see("Map");
    back();
    see("City");

    // The call that announces the logout gets cut off. The player must leave the world all the
    // same, and the next login must be complete.
    play("fault cut ApiGameAuthentication.softLogoutFromGameWorld\n logout");
    seeNo("Megara");
    pass(5);
    EXPECT_FALSE(script().player.isInWorld());
    takeCalls();
    enter();
    pass(2);
    // Exactly one call, though this is the second login of the session. A listener that was left
    // over from the first would send another.
    EXPECT_THAT(takeCalls(), Contains("ApiGameLogin.loginFinished").Times(1));
    see("Megara");
}

TEST_F(HudTest, NothingOfOneWorldShowsInTheNext) {
    enter("alarm");
    see("The world rests");
    const int player = get<PlayerModel>().playerId;
    play("logout");
    inWorld([&](practice::World& world) {
        // Everything that lit up the header in the first visit is removed while the player is
        // away. Whatever still shows after the second login can only have stayed behind in the
        // client.
        world.settings().erase("maintenance_at");
        for (const char* table : {"movements", "takeovers", "heroes", "reports", "conversations"})
            world.table(table).clear();
        for (const auto town : world.townsOf(player)) world.find("towns", town)->erase("god");
    });
    enter();
    pass(1);
    EXPECT_FALSE(find<AAttackUI>() || find<MaskedInjuryOverlay>() || find<NumberPlate>());
    EXPECT_FALSE(shows("The world rests") || reads("5"));
}

TEST_F(HudTest, MessagesThatWaitEndWithTheWorld) {
    enter();
    for (const char* text : {"First message", "Second message"}) get<ToastNotificationSignal>().dispatch(text, true);
    see("First message");
    play("logout");
    // Looks ten times within five seconds rather than once at the end, so a message that pops up
    // briefly is caught, too.
    for (int i = 0; i < 10; ++i) {
        pass(0.5);
        EXPECT_FALSE(shows("Second message"));
    }
}

TEST_F(HudTest, AnotherTownShowsWhatHasGrownMeanwhileAtOnce) {
    enter(R"({"towns": [{}, {"resources": {"wood": 100, "stone": 100, "iron": 100}}]})");
    pass(3600);
    const auto other = get<TownModel>().get_townList().at(1);
    // There is no pause between this signal and the checks. The strip must show the grown amount
    // in the same turn and not count up to it from the stale 100.
    get<ChangeActiveTownSignal>().dispatch(other);
    const int wood = other->resources->get_wood();
    EXPECT_GT(wood, 100);
    EXPECT_TRUE(reads(std::to_string(wood)));
}

// A single tap only counts when no second one has followed. Until then the player may have gone elsewhere.
TEST_F(HudTest, ATapOnTheTownsNameIsVoidOnceThePlayerIsElsewhere) {
    enter("two-towns");
    tap("Megara");
    tap("Menu");
    pass(1);
    see("Main menu");
    back();
    tap("Megara");
    // The other way of leaving is the device's back key. Three seconds are more than the wait for
    // a second tap, so a list that opened late would be found.
    key("back");
    pass(3);
    EXPECT_FALSE(find<BaseScreenHolder>());
}

TEST_F(HudTest, TheGiftIsAskedForAgainAtMidnightOnceInEachWorld) {
    enter("two-towns");
    play("logout");
    enter();
    pass(2);
    // Marks today's gift as taken, so that the question after midnight is a new one. The record of
    // calls is then emptied to count from here.
    get<DailyLoginBonusAvailableSignal>().dispatch(false);
    takeCalls();
    tap("Menu");  // the map rests under the menu
    // A full day and two minutes cross midnight at any starting time. The player has entered
    // twice, and still one request is expected.
    pass(practice::day + 120);
    back();
    EXPECT_THAT(takeCalls(), Contains("ApiDailyLoginGift.read").Times(1));
    tap("#DailyLoginBonusIcon");
    see("Daily reward");

    back();
    // The icon belongs to the control layer and outlives the logout. That is why the pointer may
    // be used afterwards and why the icon has to hide itself.
    const auto* const icon = get<ControlLayer>().childNamed("DailyLoginBonusIcon");
    play("logout");
    EXPECT_FALSE(icon->get_visible());
}

TEST_F(HudTest, TheFooterMayBeSwitchedOffAndShowsTheGuideItsCorner) {
    enter();
    get<ActivateMainMenuSignal>().dispatch(false);
    // Taps go to a fixed point, because the same spot is to be tried with the footer off and on.
    // Only the second tap may open the town.
    const Point city = script().player.look().texts("City").at(0)->place.center();
    tap(city);
    EXPECT_TRUE(reads("City"));
    get<ActivateMainMenuSignal>().dispatch(true);
    tap(city);
    see("Map");

    play("resize 1920x1080\n rest");
    // The lit corner must hold the label of the button and begin at the left edge of the window
    // area, which on a wide window needn't be the edge of the stage.
    const Rect corner = *find<MainMenuUi>()->get_highlightRectangle();
    EXPECT_TRUE(corner.contains(script().player.look().texts("Map").at(0)->place.center()));
    EXPECT_EQ(corner.x, stage().get_windowArea().x);
}

TEST_F(HudTest, TheResourcesLieOnAStripFromEdgeToEdge) {
    enter();
    for (const char* size : {"1920x1080", "1366x577"}) {
        SCOPED_TRACE(size);
        play(std::string("resize ") + size + "\n rest");
        // Columns count from 0, so the last one is the width less 1. Both ends are looked at,
        // since a strip as wide as the stage alone would leave a gap on wide windows.
        const int right = Window::current().width() - 1;
        EXPECT_EQ(stage().pixelAt(0, 5), TextFormatPool::INK);
        EXPECT_EQ(stage().pixelAt(right, 5), TextFormatPool::INK);
    }
}

TEST_F(HudTest, EachButtonLeadsToItsScreen) {
    enter("alarm");
    std::string asked;
    // Keeps the latest destination only. A tap is therefore judged before back() is called, which
    // may navigate as well.
    get<NavigationSignal>().add(this, [&](Ref<INavigationObject> way) { asked = way->get_viewstateId(); });
    const std::pair<const char*, std::string_view> ways[]{{"#GodHeaderButton", ViewStates::SPELL_SINGLESCREEN},
                                                          {"#HeroHeaderButton", ViewStates::HEROES},
                                                          {"12500", ViewStates::BUY_GOLD_VIEW},
                                                          {"Sparta", ViewStates::CITYLIST},
                                                          {"#activities", ViewStates::ACTIVITIES},
                                                          {"#message", "MessageScreen"},
                                                          {"#DailyLoginBonusIcon", "GiftsScreen"},
                                                          {"#AttackIconUI", ViewStates::PREMIUM_OVERVIEWS},
                                                          {"#ConquestIconUI", "ConquestScreen"}};
    for (const auto& [button, screen] : ways) {
        tap(button);
        // The tap on the town's name takes effect only when no second tap has followed, so the
        // answer is read after a pause that is long enough for it.
        pass(1.5);
        // Compares the end of the id, as it may carry something in front of the screen's name.
        EXPECT_TRUE(asked.ends_with(screen)) << button << " led to " << asked;
        back();
    }

    // Without conversations the same button has to lead to the reports instead of the messages.
    happen([](practice::World& world, practice::Record& player) {
        world.table("conversations").clear();
        tellUnread(world, player);
    });
    int jumps = 0;
    get<JumpToCoordinatesSignal>().add(this, [&] { ++jumps; });
    tap("#JumpToActiveCity");
    EXPECT_EQ(jumps, 1);
    tap("#message");
    EXPECT_THAT(asked, HasSubstr("ReportsScreen"));
}

TEST_F(HudTest, AWorldWithoutHeroesShowsTheRank) {
    enter("classic");
    // In a world without heroes the button for them is missing, and the one for the rank leads to
    // the ranking.
    EXPECT_FALSE(find<HeroHeaderButton>());
    std::string asked;
    get<NavigationSignal>().add(this, [&](Ref<INavigationObject> way) { asked = way->get_viewstateId(); });
    tap("#RankHeaderButton");
    EXPECT_EQ(asked, ViewStates::RANKING);
}

TEST_F(HudTest, TheHeaderFollowsHeroGodAndRewards) {
    enter("alarm");
    EXPECT_EQ(find<HeroHeaderButton>()->get_picture(), "headerbutton_atalanta");
    EXPECT_TRUE(find<MaskedInjuryOverlay>());
    EXPECT_TRUE(reads("Sparta") && reads("7") && reads("320") && reads("650"));

    // A change of Ares's fury doesn't bring Ares into a town that worships Athena.
    activate(1);
    get<GodDataSignalMap>().dispatch(GodDataSignalMap::ACTIVE_GOD_FURY_UPDATE, get<GodsModel>().getGod("ares"));
    EXPECT_EQ(find<GodHeaderButton>()->get_picture(), "headerbutton_god_athena");
    EXPECT_EQ(find<HeroHeaderButton>()->get_picture(), "headerbutton_blank");
    EXPECT_FALSE(reads("650") || find<MaskedInjuryOverlay>());

    activate(0);
    const auto town = get<TownModel>().get_activeTown();
    // While the animation of a reward is running, the numbers are locked. The new population is in
    // the model and has been announced, but it may appear only when the signal for the end of the
    // animation comes.
    get<QuestSignalMap>().dispatch(QuestSignalMap::LOCK_RESOURCES_FOR_QUEST_ANIMATION);
    town->resources->population = 4321;
    get<TownUpdateSignal>().dispatch({{town->id}});
    EXPECT_FALSE(reads("4321"));
    get<QuestSignalMap>().dispatch(QuestSignalMap::QUEST_REWARD_TWEEN_FINISHED, RewardStarter::QUEST);
    EXPECT_TRUE(reads("4321"));

    // Long enough for the hero's wound to heal, and with it the overlay has to go.
    pass(7300);
    EXPECT_FALSE(find<MaskedInjuryOverlay>());
}

TEST_F(HudTest, AlarmsPulseWhereThePlayerLooks) {
    enter("alarm");
    pass(1);
    auto* const attack = find<AttackIconUI>();
    auto* const conquest = find<ConquestIconUI>();
    // Both pointers are used right below, so a missing icon must end the test here.
    ASSERT_TRUE(attack && conquest);
    EXPECT_TRUE(attack->get_isPulsing() && conquest->get_isPulsing());
    EXPECT_LT(attack->get_rightEdgePosition(), conquest->get_x());
    EXPECT_FALSE(find<AttackFrameUI>());

    tap("Menu");
    rest();
    // The menu covers the map with its icons. There the pulsing frame takes over, so that the
    // alarm isn't lost from sight.
    EXPECT_TRUE(find<AttackFrameUI>() && find<AttackFrameUI>()->get_isPulsing());
    EXPECT_FALSE(find<AlarmIcon>());

    // The siege keeps the frame lit. A new attack sounds the alarm once, and its icon appears when the map is open.
    happen([](practice::World& world, auto&) { world.table("movements").clear(); });
    EXPECT_TRUE(find<AttackFrameUI>());
    // Empties the list of sounds, so that only those of the new attack are looked at. The second
    // attack comes while the alarm is already on and must not start the sound again.
    game().takeSounds();
    threatenFirstTown("movements", "attack", "arrival_at");
    EXPECT_THAT(game().takeSounds(), Contains(HasSubstr("Angriff")));
    threatenFirstTown("movements", "attack", "arrival_at");
    EXPECT_THAT(game().takeSounds(), Not(Contains(HasSubstr("started 000001_Angriff"))));
    EXPECT_FALSE(find<AlarmIcon>());
    back();

    happen([](practice::World& world, auto&) { world.table("takeovers").clear(); });
    EXPECT_FALSE(find<ConquestIconUI>());
    // With the siege gone, the remaining icon moves to the middle. The pointer from the beginning
    // is still good: the icon was out of sight under the menu, but it is the same object.
    EXPECT_EQ(attack->get_x() + attack->get_width() / 2, stage().get_stageWidth() / 2);

    // After the next login, a siege alone lights the frame, too.
    happen([&](practice::World& world, auto&) {
        // Leaves a single siege on the player's last town and no attack at all. It ends in 9000
        // seconds, far beyond the few that the new login takes.
        world.table("movements").clear();
        world.add("takeovers", {{"type", "attack_takeover"},
                                {"origin_town_id", 2002},
                                {"target_town_id", get<TownModel>().get_townList().back()->id},
                                {"started_at", world.now()},
                                {"finished_at", world.now() + 9000},
                                {"units", {{"colonize_ship", 1}}}});
    });
    play("logout");
    enter();
    tap("Menu");
    rest();
    EXPECT_TRUE(find<AttackFrameUI>());
}

TEST_F(HudTest, TheAlarmOfACityEndsWithItsFall) {
    enter("alarm");
    pass(1);
    EXPECT_TRUE(find<ConquestIconUI>());
    // The id must be asked for before the town is deleted. Only the town is taken away, and its
    // takeover stays in the records, so the icon has to follow the list of towns as well.
    const int besieged = get<TakeoversModel>().getEarliestConquestTownId();
    game().inTurn([&] { get<TownModel>().deleteModel(JsonValue::object().set("deleted_id", besieged)); });
    pass(1);
    EXPECT_FALSE(find<ConquestIconUI>()) << "though no news tell of the siege's end";
}

TEST_F(HudTest, AnAlarmThatFadesCanSoundAgain) {
    enter("alarm");
    pass(1);
    auto* const attack = find<AttackIconUI>();
    attack->deactivate();
    // The new alarm comes in the middle of the fading. It must bring back full opacity and the
    // pulse, and the end of the old animation may not remove the icon after that.
    pass(0.3);
    attack->activate();
    pass(1);
    EXPECT_TRUE(find<AttackIconUI>() && attack->get_alpha() == 1 && attack->get_isPulsing());
}

TEST_F(HudTest, ATownThatIsBeingConqueredStaysClosed) {
    enter("alarm");
    // The siege closes the town: the tap on "City" brings up a message, and the label still reads
    // "City" because the player hasn't left the map.
    threatenFirstTown("takeovers", "attack_takeover", "finished_at");
    tap("City");
    see("Your city Sparta is currently being conquered.");
    tap("Ok");
    see("City");
}

TEST_F(HudTest, TheConquestThatEndsFirstIsTheOneToShow) {
    // "target_town" is a place in the player's list, while "target_town_id" is an id. The third
    // siege thus hits a town that isn't his. It ends first, after 300 seconds, and must not be the
    // one that counts; town 1 with 600 seconds is.
    enter(R"({"towns": [{}, {}, {}], "records": {"takeovers": [
        {"target_town": 0, "finished_in": 900}, {"target_town": 1, "finished_in": 600},
        {"target_town_id": 1, "finished_in": 300}]}})");
    auto& takeovers = get<TakeoversModel>();
    const auto& towns = get<TownModel>().get_townList();
    EXPECT_EQ(takeovers.getEarliestConquestTownId(), towns[1]->id);
    const int now = get<HeartbeatModel>().get_currentServertimeInSec();
    EXPECT_EQ(takeovers.getCurrentTownStates(now, {}).size(), 3u);
    // 700 seconds on, the sieges of 300 and 600 seconds are over and the one of 900 remains.
    EXPECT_EQ(takeovers.getCurrentTownStates(now + 700, {}).size(), 1u);

    pass(901);
    // 0 means that no siege is left. The ends have passed by the clock alone, and the empty change
    // below then lets the server's news confirm it.
    EXPECT_EQ(takeovers.getEarliestConquestTownId(), 0);
    happen([](auto&, auto&) {});
    EXPECT_FALSE(takeovers.hasOngoingConquest());
}

TEST_F(HudTest, ARevoltIsNoConquest) {
    enter("alarm", R"({"worlds": {"de1": {"is_revolt_world": true}}})");
    // A revolt lies in the same table as the sieges and differs by its type. It may neither show
    // the icon nor close the town.
    threatenFirstTown("takeovers", "revolt", "finished_at");
    EXPECT_FALSE(find<ConquestIconUI>());
    tap("City");
    see("Map");
}

TEST_F(HudTest, BadgesFollowTheServer) {
    enter("alarm");
    EXPECT_TRUE(reads("5"));
    const auto setMessages = [&](int count) {
        happen([&](practice::World& world, practice::Record& player) {
            // Forums are cleared, too, as their unread posts could get into the sum. The
            // conversations are rebuilt from nothing, so the count is exact and not added to the
            // last one.
            world.table("forums").clear();
            world.table("conversations").clear();
            for (int i = 0; i < count; ++i) world.add("conversations", {{"player_id", player["id"]}});
            tellUnread(world, player);
        });
    };
    setMessages(12);
    // 12 conversations and the 2 other unread things make 14 on the footer. On the tile in the
    // menu 12 is more than one digit, so it reads "9+", once, while a count of 0 shows no badge.
    EXPECT_TRUE(reads("14"));
    tap("Menu");
    rest();
    EXPECT_THAT(texts(), Contains("9+").Times(1));
    setMessages(0);
    EXPECT_FALSE(reads("9+") || reads("0"));
    tap("Messages");
    setMessages(4);
    // Inside the messages the two parts have badges of their own: 4 for the conversations and 2
    // for the rest.
    EXPECT_TRUE(reads("4") && reads("2"));
}

TEST_F(HudTest, TheServersWarningsComeAndGoDuringTheGame) {
    enter("two-towns");
    happen([](practice::World& world, auto&) {
        world.settings()["maintenance"] = "Back at noon";
        world.settings()["maintenance_at"] = world.now() + 600;
    });
    see("Back at noon");
    // The maintenance was due in 600 seconds, so its notice must have left by now without any news
    // from the server.
    pass(670);
    EXPECT_FALSE(shows("Back at noon"));
    // Only the time is set again, since the text is still in the settings. The notice must return
    // for the new date.
    happen([](practice::World& world, auto&) { world.settings()["maintenance_at"] = world.now() + 600; });
    see("Back at noon");
    happen([](practice::World& world, auto&) {
        world.settings().erase("maintenance_at");
        world.settings()["shutdown_at"] = world.now() + 14 * practice::day;
    });
    // This time the notice goes because the server has withdrawn it, well before its time.
    seeNo("Back at noon");
    EXPECT_EQ(get<GameWorldModel>().daysLeftUntilShutdown, 14);
    happen([](practice::World& world, auto&) { world.settings()["shutdown_at"] = world.now(); });
    see("This world has closed its gates for good.");
}

TEST_F(HudTest, TheMenuHasTheTilesOfItsWorld) {
    // The labels come from the factory, not from the screen, where some tiles appear only after
    // scrolling.
    const auto tiles = [&] {
        std::vector<std::string> labels;
        for (const auto& item : get<MainMenuItemFactory>().getMenuItems()) labels.push_back(item->label);
        return labels;
    };
    const auto enterWith = [&](const char* endGame, bool hasOthers) {
        play("logout");
        // The settings change while the player is outside, so the menu must be put together anew
        // at each login.
        inWorld([&](practice::World& world) {
            world.settings()["end_game"] = endGame;
            world.settings()["domination_active"] = world.settings()["wonders_active"] = hasOthers;
        });
        enter();
    };
    enter("two-towns");
    // 17 tiles with Olympus, 16 without an end game, and 19 when domination and wonders join
    // Olympus.
    EXPECT_THAT(tiles(), testing::AllOf(testing::SizeIs(17), Contains("Olympus")));
    enterWith("none", false);
    EXPECT_EQ(tiles().size(), 16u);
    enterWith("olympus", true);
    const auto all = tiles();
    // Has to hold before the span below is cut, which reaches up to the eighth label. The three
    // stand side by side in this order.
    ASSERT_EQ(all.size(), 19u);
    EXPECT_THAT(std::span(all).subspan(5, 3), ElementsAre("Domination", "Olympus", "World Wonders"));
}

TEST_F(HudTest, TheForumsTileClosesWhenThePlayerLosesHisAlliance) {
    enter("alarm");
    tap("Menu");
    rest();
    // The place is kept because the tile is to be tapped again at the same spot after the alliance
    // is gone. The second tap must leave the player in the menu.
    const Point tile = script().player.look().texts("Alliance forum").at(0)->place.center();
    tap(tile);
    see("The agora");
    back();
    happen([](practice::World& world, practice::Record& player) { changeAlliance(world, player, 0); });
    tap(tile);
    rest();
    see("Main menu");
}

TEST_F(HudTest, ALostTownLeavesTheSelector) {
    enter("two-towns");
    const int id = get<PlayerModel>().playerId, lost = get<TownModel>().get_townList().at(1)->id;
    // Tells the client that the town no longer exists. With a single town left there is nothing to
    // step to, so the arrow must hide.
    happen([&](practice::World& world, auto&) { world.gone(id, "Town", lost); });
    EXPECT_FALSE(find<CitySelector>()->childNamed("CitySelector.right")->get_visible());
}

TEST_F(HudTest, SomeTilesDoNotNavigate) {
    enter("two-towns");
    tap("Menu");
    rest();
    // This player has no alliance, so the tile leaves him where he is.
    tap(script().player.look().texts("Alliance forum").at(0)->view);
    rest();
    see("Main menu");

    // The tiles for the wiki and for leaving lie further down, and have to be scrolled into view
    // before they can be tapped.
    scrollMenuTo("Leave world");
    tap("Wiki");
    see("Forwarding");
    back();
    tap("Leave world");
    seeNo("Main menu");
    pass(3);
    EXPECT_FALSE(script().player.isInWorld());
}

TEST_F(HudTest, AQueuesButtonIsThereWhileItHasOrders) {
    // A small frame with two queues, stacked in the order in which the buttons are added. The
    // members are initialized from top to bottom, so their order here decides which one stands
    // first.
    struct Queues : DecoratedFrame {
        ActivityButtonUi* building = addButton("building");
        ActivityButtonUi* research = addButton("research");
    };
    enter("two-towns");
    auto* const frame = get<ControlLayer>().add<Queues>();
    rest();
    // With no orders in any queue the whole frame is hidden, not just its buttons.
    EXPECT_FALSE(frame->get_visible());
    frame->building->set_amount(2);
    frame->research->set_amount(1);
    rest();
    const double first = frame->building->get_y();
    EXPECT_GT(frame->research->get_y(), first);
    frame->building->set_amount(0);
    rest();
    EXPECT_TRUE(frame->get_visible() && !frame->building->get_visible());
    // The research button moves up into the place of the one that has vanished, so no gap is left.
    EXPECT_EQ(frame->research->get_y(), first);
}

}  // namespace
}  // namespace korvadia
