/*
 * Tests a town's detail window in the world "war": what its tabs show for towns of different
 * owners, how reservations are made and released, where its rows lead, and what happens when a
 * page can't be read. The tests change the practice world behind the client's back or delay an
 * answer, then check the window, the flag on the map or the last navigation in asked. A change
 * made by inWorld alone reaches the client when it next reads the page or is notified, and several
 * tests depend on that gap.
 */
#include "TownDetailTest.h"
#include "assets/AssetLoadedImage.h"
#include "models/cities/ReservationModel.h"
#include "models/player/PlayerModel.h"
#include "models/player/PlayerProfileModel.h"
#include "models/reports/ReportNavigationTarget.h"
#include "practice/features/reports/Reports.h"
#include "practice/features/war/Troops.h"
#include "screens/cities/CityInfoScreen.h"
#include "server/sync/RemoteNotificationModel.h"

namespace korvadia {
namespace {

class TownInfo : public TownDetailTest {
protected:
    bool showsPicture(const std::string& name) {
        const Sight sight(stage());
        return std::ranges::any_of(sight.get_things(), [&](const Sight::Thing& thing) {
            return thing.as<AssetLoadedImage>() && thing.as<AssetLoadedImage>()->get_textureName() == name;
        });
    }
    // Reads the tile's reservation data rather than its picture. The map stays at zoom 0.3
    // afterwards; onMap sets its own zoom, so a later search isn't affected.
    bool hasFlagOnMap(int id) {
        zoomTo(0.3);
        return bool(map().getElementOnStageByTypeAndId(BaseTileElement::TOWN, id)->reservationData);
    }
    void tapAndRest(const std::string& text) {
        tap(text);
        rest();
    }
};

TEST_F(TownInfo, TellsHowATownStandsToThePlayer) {
    enterWorld("war");
    struct Case {
        int town;
        const char *flag, *text, *button;
    };
    // An empty button means that none of the three may be there. Town 817 has the enemy's flag but
    // PARTNER's text, so flag and text are checked independently of each other.
    for (const auto& [town, flag, text, button] :
         {Case{get<TownModel>().get_activeTownId(), "banner_own_yellow", "Sparta", "Rename"},
          {ALLY, "banner_alliance_blue", "League of Delos", "Reserve"},
          {PARTNER, "banner_pact_green", "Ariadne", "Reserve"},
          {ENEMY, "banner_enemy_red", "Nestor", ""},
          {817, "banner_enemy_red", "Ariadne", ""},
          {STRANGER, "banner_neutral_orange", "Kirke", "Delete reservation"},
          {GHOST, "banner_torn", "Abandoned city", "Reserve"}}) {
        SCOPED_TRACE(town);
        openTown(town, "info");
        see(text);
        EXPECT_TRUE(showsPicture(flag));
        const Sight sight(stage());
        // The comparison turns into the expected count, 1 or 0. For ALLY, "Reserve" must be there
        // exactly once and the other two not at all; for ENEMY the empty string matches none, so
        // three zeros are expected.
        for (const std::string one : {"Rename", "Reserve", "Delete reservation"})
            EXPECT_EQ(std::ranges::count(sight.get_things(), one, Sight::textOf), one == button) << one;
    }
    openTown(PARTNER, "info");
    switchTab("support");
    see("Sparta → Knossos");
}

// Otherwise the player's next support or goods would help the enemy.
TEST_F(TownInfo, ClosesWithTheLossOfTheTownAsTheRingMenuDoes) {
    enterWorld("war");
    // Both ids are taken before the first loss, so that a town leaving the list can't shift the
    // places they are read from.
    const int inRing = get<TownModel>().get_townList()[1]->id, inWindow = get<TownModel>().get_townList()[2]->id;
    const auto lose = [&](int town) {
        inWorld([&](practice::World& world) { world.gone(practice::ownerOf(world, town), "Town", town); });
        // Asks for the notifications by hand, so that the client hears of the loss now. The change
        // in the world alone wouldn't tell it.
        game().inTurn([&] { get<RemoteNotificationModel>().triggerManualNotificationDataUpdate(); });
        rest();
    };
    tapElement(onMap(inRing));
    // The ring must be open and offer support before the town is lost, or its absence afterwards
    // would prove nothing.
    ASSERT_THAT(actions(), testing::Contains("support"));
    lose(inRing);
    EXPECT_FALSE(find<RingMenu>());

    openTown(inWindow, "support");
    ASSERT_TRUE(find<BaseScreenHolder>());
    lose(inWindow);
    EXPECT_FALSE(find<BaseScreenHolder>());

    const int covered = get<TownModel>().get_activeTownId();
    openTown(covered, "info");
    // The alliance's page now covers the window of the town that is about to be lost.
    tapAndRest("League of Delos");
    lose(covered);
    ASSERT_TRUE(find<BaseScreenHolder>()) << "the page that the player is reading stays";
    back();
    // One step back must not uncover the window of the lost town.
    EXPECT_FALSE(find<BaseScreenHolder>());
}

TEST_F(TownInfo, OfTwoReservedTownsOnlyTheOneThatIsKeptHasLineAndFlag) {
    enterWorld("war");
    for (const int town : {ALLY, PARTNER}) {
        openFromRing(town, "Info");
        tapAndRest("Reserve");
        see("Delete reservation");
        // Coming back to the attack tab a second time shows that the line outlives a change of
        // tabs.
        for (const char* tab : {"attack", "support", "attack"}) switchTab(tab);
        see("Reserved for: Guest");
        back();
        EXPECT_TRUE(hasFlagOnMap(town));
    }

    // The player has left the tab when the answer comes.
    openFromRing(ALLY, "Info");
    // Holds the answer to the release back for five seconds, long enough to change the tab before
    // it comes.
    servers().add(
        {.kind = practice::Fault::Delay, .milliseconds = 5000, .call = "ApiTownReservation.deleteTownReservation"});
    tap("Delete reservation");
    // Done without the rest() in switchTab, so that the line is looked for straight after the
    // change, while the answer is still on its way.
    game().inTurn([&] { find<BaseScreenHolder>()->onChangeScreen("attack"); });
    // The line must first be there and then go: the release takes effect with the answer, not with
    // the tap.
    see("Reserved for");
    seeNo("Reserved for");
    for (const char* tab : {"support", "attack"}) switchTab(tab);
    EXPECT_FALSE(shows("Reserved for"));
    back();
    EXPECT_FALSE(hasFlagOnMap(ALLY));
    // Releasing one town must leave the other reservation alone.
    EXPECT_TRUE(hasFlagOnMap(PARTNER));

    openFromRing(PARTNER, "Attack");
    shot("attack-reserved");
    // The player holds this reservation, so the line leads to the player's own profile.
    tap("Reserved for");
    EXPECT_EQ(asked->get_viewstateId(), ViewStates::PLAYER_OWN_PROFILE);
}

TEST_F(TownInfo, AReleasedTownIsTakenOverUnlessAnotherWasFaster) {
    enterWorld("war");
    const auto setHolder = [&](int player) {
        // Changes the record in the world without notifying the client, so a page that is already
        // open still offers the town. A player_id of 0 stands for no holder.
        inWorld([&](practice::World& world) { (*world.find("reservations", 823))["player_id"] = player; });
    };
    openTown(GHOST, "info");
    setHolder(801);
    tap("Reserve");
    see("This city is already reserved.");
    see("Nestor");  // after the refusal the page is read again, and shows who has reserved the town
    setHolder(0);
    openTown(STRANGER, "info");
    openTown(GHOST, "info");
    tap("Reserve");
    see("Delete reservation");
    // Both tries count: the one refused while player 801 held the town, and the one that went
    // through after the holder was reset to 0.
    EXPECT_THAT(sent("assignPlayerToReservation"), testing::SizeIs(2));
    tap("Delete reservation");
    seeNo("Reservation:");
}

TEST_F(TownInfo, ALateReservationReachesItsOwnTownOnly) {
    enterWorld("war");
    // In the first round the answer for PROTECTED arrives while PARTNER is open and must not show
    // there. In the second the same town has been opened again and must show it.
    for (const auto& [town, next] : {std::pair{PROTECTED, PARTNER}, {ALLY, ALLY}}) {
        openTown(town, "info");
        servers().add(
            {.kind = practice::Fault::Delay, .milliseconds = 8000, .call = "ApiTownReservation.addTownReservation"});
        tap("Reserve");
        get<NavigationSignal>().to(ViewStates::CLOSE_ALL_OVERLAYS);  // closes the page without any further tap
        rest();
        openTown(next, "attack");
        // The answer is still held back, so even the town's own page, opened anew, has no line
        // yet.
        EXPECT_FALSE(shows("Reserved for"));
        // Eight seconds match the delay of 8000 milliseconds, so the answer is due by the end of
        // them.
        pass(8);
        rest();
        // Expects false for PROTECTED followed by PARTNER, and true for ALLY followed by ALLY.
        EXPECT_EQ(shows("Reserved for"), next == town);
    }
}

TEST_F(TownInfo, IsReadAgainWhenTheAnswerNamesNoReservation) {
    enterWorld("war");
    openTown(GHOST, "info");
    see("Not reserved");
    inWorld([&](practice::World& world) { (*world.find("reservations", 823))["player_id"] = 801; });
    // Hands the model a success without any reservation in it. The page can learn of player 801
    // only by reading the town again, as the world was changed without a notification.
    game().inTurn([&] { get<ReservationModel>().onReservationSuccess(JsonValue::object(), GHOST); });
    see("Nestor");
}

TEST_F(TownInfo, TakesNoReleasedTownFromThePartnersList) {
    enterWorld("war", R"({"worlds": {"de1": {"reservations": {"823": {"alliance_id": 2}}}}})");
    openTown(GHOST, "info");
    tap("Reserve");
    tap("Delete reservation");
    seeNo("Reservation:");
    // The row vanished with the player's own reservation; opening the window again must bring it
    // back as not reserved.
    openTown(GHOST, "info");
    see("Not reserved");
}

TEST_F(TownInfo, LeadsToAReportAndBackAndToTheMap) {
    enterWorld("war");
    openTown(ENEMY, "info");
    // Scrolls the page, so that the reports further down come within reach.
    play("wheel 320,600 -30");
    tapAndRest("Eleusis attacks Ilion");
    // Kept in a variable because later navigation replaces asked, while the way back is still
    // needed from this one.
    const auto way = as<NavigationChain>(asked);
    ASSERT_TRUE(way && way->leadsTo(ViewStates::REPORT_DETAIL));
    EXPECT_EQ(way->targetAs<ReportNavigationTarget>()->reportData->fightResultDot, "yellow");
    game().inTurn([&] { get<NavigationSignal>().dispatch(way->backNavigationObject); });
    tapAndRest("Hektor");
    EXPECT_EQ(get<PlayerProfileModel>().activePlayerId, 803);

    for (const auto& [row, screen] :
         {std::pair{"Alliance:", ViewStates::ALLIANCE_PROFILE}, {"Island:", ViewStates::ISLAND_INFO}}) {
        openTown(ENEMY, "info");
        tapAndRest(row);
        EXPECT_EQ(asked->get_viewstateId(), screen);
        back();
    }

    openTown(ENEMY, "info");
    tapAndRest("To city");
    // The element must exist before its position is read; its distance from the middle of the
    // screen may then be up to 100.
    const Element ilion = map().getElementOnStageByTypeAndId(BaseTileElement::TOWN, ENEMY);
    ASSERT_TRUE(ilion);
    EXPECT_LT((middle() - Point(ilion->xAbsolute, ilion->yAbsolute)).length(), 100);
}

TEST_F(TownInfo, AnAttackThatIsFoughtMeanwhileAppearsOnTheOpenPage) {
    enterWorld("war");
    openTown(ENEMY, "info");
    play("wheel 320,600 -30\n rest");
    inWorld([&](practice::World& world) {
        practice::sendReport(world, {{"player_id", get<PlayerModel>().playerId},
                                     {"type", "attack"},
                                     {"subject", "Megara attacks Ilion"},
                                     {"target_town_id", ENEMY}});
    });
    // Nothing is triggered by hand here. In a little over a minute the open page has to pick up
    // the new report by itself.
    pass(61);
    see("Megara attacks Ilion");
}

TEST_F(TownInfo, APageThatCouldNotBeReadOffersAnotherTry) {
    enterWorld("war");
    // Attack and support are read by the same call, yet each tab has to offer its own retry.
    for (const auto& [tab, call] : {std::pair{"sendResources", "ApiTownInfo.getTrading"},
                                    {"spy", "ApiTownInfo.getEspionage"},
                                    {"castSpell", "ApiTownInfo.getCastablePowers"},
                                    {"attack", "ApiTownInfo.getDetailedAttackInfoWithResearches"},
                                    {"support", "ApiTownInfo.getDetailedAttackInfoWithResearches"}}) {
        SCOPED_TRACE(tab);
        // The refusal must be set before the window opens, since opening it sends the call. The
        // retry is then expected to succeed.
        play("fault refuse " + std::string(call));
        openTown(ENEMY, tab);
        see("This page could not be loaded.");
        shot(std::string("refused-") + tab);
        pass(5);
        tap("Retry");
        seeNo("This page could not be loaded.");
    }
    // A cut connection, unlike a refusal, first puts up something to cancel; the page's own retry
    // comes after that.
    play("fault cut ApiTownInfo.getInfo");
    openTown(ENEMY, "info");
    tap("Cancel");
    tap("Retry");
    see("Ilion");
}

TEST_F(TownInfo, RenamesTheShownTownWhileItBelongsToThePlayer) {
    enterWorld("war");
    const auto eleusis = get<TownModel>().get_townList()[1];
    openTown(eleusis->id, "info");
    tapAndRest("Rename");
    // Renaming from the window makes the shown town the active one.
    EXPECT_EQ(get<TownModel>().get_activeTown(), eleusis);
    EXPECT_TRUE(as<NavigationChain>(asked)->leadsTo(ViewStates::RENAME_TOWN_SCREEN));
    EXPECT_FALSE(isWaiting);
    EXPECT_NO_THROW(script().player.placeOfName("rename"));
    back();

    openTown(ENEMY, "info");
    // Cleared so that any navigation caused by the signal would be noticed.
    asked = nullptr;
    // An enemy's page has no rename button, so the signal is sent directly to show that the
    // ownership is checked behind the button too.
    game().inTurn([&] { find<CityInfoScreen>()->renameTownSignal.dispatch(ENEMY); });
    rest();
    EXPECT_FALSE(asked);
}

TEST_F(TownInfo, ShowsNamesAsTheyAreWrittenAndPromotesTheCurator) {
    // The curator's time is already over here, which brings up the offer at the end of the page.
    // The names contain markup and an ampersand that must appear as plain characters.
    enterWorld("war", R"({"advisors": {"curator": {"ends_in": -1}}, "worlds": {"de1": {"city_skins": false,
        "players": {"803": {"name": "<i>Hektor"}}, "other_towns": {"813": {"name": "<b>Ilion & Co"}}}}})");
    openTown(ENEMY, "citySkin");  // this window has no such tab
    see("<b>Ilion & Co");
    see("<i>Hektor");
    play("wheel 320,600 -30");
    see("An administrator allows you to see your most recent attacks here.");
}

}  // namespace
}  // namespace korvadia
