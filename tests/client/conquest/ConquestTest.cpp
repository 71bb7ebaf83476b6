/*
 * Plays sieges through the real client against a practice server. The tests change the server's
 * world through inWorld, and the client's notifications follow only when hearNews asks for them,
 * so a test can put world and client at odds on purpose. Pages are then opened by a signal, a link
 * or a tap, and judged by the texts they show and by the state of TownModel and ConquestModel.
 * Many cases turn on how the client learns that a siege is over: from the news, from the clock or
 * from a refused publication.
 */
#include <gmock/gmock.h>

#include "controls/ScrollContainer.h"
#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/conquest/ConquestData.h"
#include "models/conquest/ConquestModel.h"
#include "models/links/HtmlTextLinkHelper.h"
#include "models/map/TargetElementVO.h"
#include "models/olympus/OlympusSignals.h"
#include "models/town/ShowConquestDetailsSignal.h"
#include "models/town/TownModel.h"
#include "practice/features/war/Conquest.h"
#include "practice/features/war/Movements.h"
#include "screens/hud/AttackUI.h"
#include "server/sync/RemoteNotificationModel.h"
#include "server/time/HeartbeatModel.h"
#include "support/GameTest.h"

namespace korvadia {
namespace {

using testing::Contains;
using testing::ContainsRegex;
using testing::Not;

class Siege : public GameTest {
protected:
    // These ids have to match the practice world: 813 and 816 also appear as keys in the JSON that
    // some tests pass to enter.
    static constexpr int pylos = 811, ilion = 813, helike = 816, dardanos = 817, pavlopetri = 818;
    // Removes the sieges and movements that "war" brings along. Tests that enter "war" without it
    // find Marathon and Helike already besieged.
    static constexpr const char* CALM = R"({"records": {"takeovers": [], "movements": []}})";

    // Reads the client's list by position, so the id changes its meaning once a town is lost.
    // Tests that lose a town keep the id beforehand.
    int town(int place) { return get<TownModel>().get_townList().at(place)->id; }
    void hearNews() {
        get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
        // Leaves time for the answer to arrive and to be applied before the next check.
        pass(2);
    }
    // Puts the movement straight into the world, without an order from the client. The arrival
    // counts from the world's clock, and the client shows nothing of it before hearNews.
    void sendToMarathon(const char* type, int from, int seconds, const char* units) {
        const int marathon = town(2);
        inWorld([&](practice::World& world) {
            startMovement(world, {{"type", type},
                                  {"origin_town_id", from},
                                  {"target_town_id", marathon},
                                  {"arrival_at", world.now() + seconds},
                                  {"units", practice::recordFrom(units)}});
        });
    }
    // Sends troops from one of the player's towns, and waits until they arrive.
    void attack(int from, int target, const char* type, const char* units) {
        // The travel time is taken from the arrival that the world itself computed, so the wait
        // fits whatever distance and units are chosen.
        double way = 0;
        inWorld([&](practice::World& world) {
            const practice::Record order{
                {"type", type}, {"target_town_id", target}, {"units", practice::recordFrom(units)}};
            way = double(practice::whole(sendTroops(world, *world.find("towns", from), order), "arrival_at") -
                         world.now());
        });
        pass(way);
        hearNews();
    }
    void scrollDown() {
        // The greatest scroll position is read just once, so the page has to have settled first.
        // The second rest lets the lines reach their new places before anybody taps them.
        rest();
        auto* area = find<ScrollContainer>();
        area->set_verticalScrollPosition(area->get_maxVerticalScrollPosition());
        rest();
    }
    void share() {
        scrollDown();
        tap("#Conquest.share");
    }
    // The chain names the main menu as the place to return to, which is why back() from a shared
    // conquest ends there.
    void followLink(const std::string& publicId) {
        get<HtmlTextLinkHelper>().performActionFrom("conquest_overlay," + publicId,
                                                    make<NavigationChain>(ViewStates::MAIN_MENU));
    }
    void showDetails(int townId) { get<ShowConquestDetailsSignal>().dispatch(townId); }
    void seeEndedSiege() {  // of which the client hasn't heard
        const int besieged = town(2);
        showDetails(besieged);
        see("Siege ends:");
        // Only the world changes here. The page stays open on a siege that no longer exists, and
        // each caller chooses how the client finds out.
        inWorld([&](practice::World& world) {
            practice::liftSiege(world, practice::whole(*practice::siegeOf(world, besieged), "id"));
        });
    }
};

TEST_F(Siege, APlayerSeesPublishesAndBreaksASiege) {
    enter("war", CALM);
    sendToMarathon("attack_takeover", ilion, 60, R"({"sword": 37, "big_transporter": 2, "colonize_ship": 1})");
    sendToMarathon("support", dardanos, 900, R"({"sword": 5})");
    sendToMarathon("attack", pylos, 1000, R"({"sword": 1})");
    // So far the troops are only on their way, so there is an attack icon but no conquest icon.
    hearNews();
    EXPECT_TRUE(find<AttackIconUI>() && !find<ConquestIconUI>());
    pass(60);
    hearNews();
    EXPECT_TRUE(get<TownModel>().getTownById(town(2))->isBeingConquered);

    tap("#ConquestIconUI");
    for (const char* text : {"Hektor", "Ilion", "Bronze Shields", "Marathon", "Siege ends:"}) see(text);
    scrollDown();
    const auto lines = texts();
    EXPECT_THAT(lines, Contains("37"));
    // This is the attack from Pylos: of its 1000 seconds about 64 have gone by in the waits above,
    // which leaves some 936, or 00:15:36.
    EXPECT_THAT(lines, Contains(ContainsRegex("^00:15:[0-9]+$")));
    // The attack stands above the support although it arrives later, after 1000 seconds instead of
    // 900.
    EXPECT_LT(std::ranges::find(lines, "Pylos"), std::ranges::find(lines, "Dardanos"));

    // Only the first publication is refused: the button still reads "Publish" after it, and the
    // second attempt turns it into "Unpublish".
    servers().add({.kind = practice::Fault::Refuse, .call = "ApiConquest.publish"});
    share();
    pass(10);
    see("Publish");
    share();
    see("Unpublish");
    const std::string publicId = get<ConquestModel>().get_lastConquestData()->publicId;
    back();

    followLink(publicId);
    see("Siege ends:");
    scrollDown();
    see("Dardanos");
    // The clipped word matches both "Publish" and "Unpublish", so a reader who came by the link
    // has neither button. Nor does he see a countdown such as 00:15:36.
    EXPECT_FALSE(shows("ublish"));
    EXPECT_THAT(texts(), Not(Contains(ContainsRegex("^[0-9:]+:[0-9]+$"))));
    back();
    see("Main menu");
    back();

    tap("#ConquestIconUI");
    see("Siege ends:");
    // The siege is public by now, so the same button withdraws it, and the link that worked before
    // leads to a refusal.
    share();
    see("Publish");
    back();
    followLink(publicId);
    see("This conquest is not published.");
    EXPECT_FALSE(shows("Siege ends:"));

    attack(town(0), town(2), "attack", R"({"sword": 100, "big_transporter": 5, "attack_ship": 5})");
    EXPECT_FALSE(find<ConquestIconUI>() || find<AttackIconUI>());
    EXPECT_FALSE(get<TownModel>().getTownById(town(2))->isBeingConquered);
}

TEST_F(Siege, WhatEndsTomorrowEndsTodayAfterMidnight) {
    enter("war");
    const auto& clock = get<HeartbeatModel>();
    // Computed anew at each call, because the clock moves on between the two uses.
    const auto untilMidnight = [&] {
        const auto now = practice::Seconds(clock.get_currentServertimeInSec());
        return double(practice::nextMidnight(now) - now);
    };
    // The siege begins about nine minutes before midnight and so ends on the next day. Later the
    // page stays open across midnight without hearNews, and has to change its wording by itself.
    pass(untilMidnight() - 600);
    sendToMarathon("attack_takeover", ilion, 60, R"({"sword": 370, "big_transporter": 20, "colonize_ship": 1})");
    hearNews();
    pass(60);
    hearNews();
    tap("#ConquestIconUI");
    see("Tomorrow at");
    pass(untilMidnight() + 70);
    see("Today at");
    EXPECT_FALSE(shows("Tomorrow at"));
}

TEST_F(Siege, ASuccessfulSiegeAddsOrTakesATown) {
    enter("war", CALM);
    sendToMarathon("attack_takeover", ilion, 1, R"({"sword": 20, "colonize_ship": 1})");
    pass(1);
    hearNews();
    // Kept now, because after the loss town(2) can no longer name Marathon.
    const int marathon = town(2);
    play("town 2");
    tap("Details");
    see("Siege ends:");
    back();
    // Four hours are enough for a siege to succeed. No hearNews follows, so the client has to
    // report the loss unasked.
    pass(4 * 3600);
    see("Your city has been conquered");
    tap("OK");
    see("Eleusis");
    EXPECT_FALSE(get<TownModel>().townExists(marathon));
    EXPECT_NE(get<TownModel>().get_activeTownId(), marathon);

    attack(town(0), pavlopetri, "attack_takeover", R"({"sword": 100, "big_transporter": 5, "colonize_ship": 1})");
    showDetails(pavlopetri);
    see("Pavlopetri");
    EXPECT_EQ(get<ConquestModel>().getTargetHeaderData().size(), 1u);
    back();
    pass(4 * 3600);
    hearNews();
    ASSERT_TRUE(get<TownModel>().townExists(pavlopetri));
    play("town 0");
    open("BarracksUnitsScreen");
    see("Swordsman");
}

TEST_F(Siege, LocksItsTownUntilTheLastOneEnds) {
    enter("war");
    play("fault lean");  // the town's record doesn't say that no siege is left
    const int marathon = town(2);
    const auto siege = [=](practice::World& world) { return *practice::siegeOf(world, marathon); };
    practice::Record next;
    // A copy without its id can be added as a siege of its own, so Marathon is besieged twice.
    inWorld([&](practice::World& world) { next = siege(world), next.erase("id"); });
    const auto besiege = [&] {
        inWorld([&](practice::World& world) { world.add("takeovers", next); });
        hearNews();
    };
    besiege();
    play("town 2");
    // Lifting the first siege leaves the town locked, and the vain attempt to open the warehouse
    // brings up the message that the second round starts with. Lifting the last one opens the
    // warehouse.
    for (const bool isLast : {false, true}) {
        see("Your city Marathon is currently being conquered.");
        tap("Ok");
        inWorld([&](practice::World& world) { practice::liftSiege(world, practice::whole(siege(world), "id")); });
        hearNews();
        play("try open StorageScreen");
        EXPECT_EQ(shows("Warehouse"), isLast);
    }
    // With the town's record held back, the new siege alone has to mark the town as being
    // conquered.
    play("fault withhold Town");
    besiege();
    EXPECT_TRUE(get<TownModel>().get_activeTown()->isBeingConquered);
}

TEST_F(Siege, ThatHasEndedCloses) {
    enter("war");
    seeEndedSiege();
    hearNews();
    EXPECT_FALSE(shows("Siege ends:"));
}

TEST_F(Siege, ThatHasEndedBehindAnotherPageDoesNotComeBack) {
    enter("war");
    seeEndedSiege();
    rest();
    tap("Ilion");
    seeNo("Siege ends:");
    // The news arrives while the siege's page lies behind another one, so going back must skip it.
    hearNews();
    back();
    EXPECT_FALSE(shows("Siege ends:"));
}

TEST_F(Siege, OfWhichOnlyItsPageTellsStaysOpenUntilItHasEnded) {
    enter("war", CALM);
    // The news never mentions this siege, so its absence there must not count as its end. The page
    // returns after back(), and only the answer to share() closes it.
    play("fault withhold Takeover");
    sendToMarathon("attack_takeover", ilion, 1, R"({"sword": 20, "colonize_ship": 1})");
    pass(1);
    hearNews();
    seeEndedSiege();
    rest();
    tap("Ilion");
    seeNo("Siege ends:");
    back();
    EXPECT_TRUE(shows("Siege ends:"));
    share();
    see("This conquest is over.");
    seeNo("Siege ends:");
}

TEST_F(Siege, ThatHasSucceededCloses) {
    enter("war", CALM);
    sendToMarathon("attack_takeover", ilion, 1, R"({"sword": 20, "colonize_ship": 1})");
    pass(1);
    hearNews();
    showDetails(town(2));
    see("Siege ends:");
    // Nothing is asked for here: the page closes because the siege's time has run out.
    pass(4 * 3600);
    EXPECT_FALSE(shows("Siege ends:"));
}

TEST_F(Siege, ThatHasEndedClosesWhenThePlayerPublishesIt) {
    enter("war");
    seeEndedSiege();
    share();
    see("This conquest is over.");
    seeNo("Siege ends:");
}

TEST_F(Siege, EachLoadWaitsForItsOwnAnswer) {
    enter("war");
    takeCalls();
    // No town has the id 0, so not even a request goes out.
    showDetails(0);
    pass(1);
    EXPECT_THAT(takeCalls(), Not(Contains("ApiConquest.getData")));
    showDetails(town(0));  // this town isn't besieged
    pass(1);
    EXPECT_FALSE(shows("Siege ends:"));

    // Two loads directly after one another: the page must belong to the second, and the mark of a
    // shared conquest must not remain from the first.
    followLink("unknown");
    showDetails(helike);
    see("Helike");
    EXPECT_FALSE(get<ConquestModel>().sharedConquest);
    back();
    servers().add({.kind = practice::Fault::Delay, .milliseconds = 5000, .call = "ApiConquest.getData"});
    showDetails(helike);
    // Long enough for the first request to leave, so that its delayed answer comes in after
    // Marathon's.
    pass(0.1);
    showDetails(town(2));
    see("Marathon");
    pass(10);
    EXPECT_TRUE(shows("Marathon")) << "the late answer about another conquest is ignored";

    play("fault delay 5000 ApiConquest.getData");
    showDetails(helike);
    open("ActivitiesMovementScreen");
    pass(6);
    EXPECT_FALSE(shows("Siege ends:")) << "the player has opened another screen";

    // Set by hand, so that the check shows that the logout clears it.
    get<ConquestModel>().sharedConquest = true;
    play("logout");
    EXPECT_FALSE(get<ConquestModel>().get_lastConquestData() || get<ConquestModel>().sharedConquest);
}

TEST_F(Siege, ItsLinesLeadToTheirTowns) {
    enter("war");
    for (const auto& [name, id] : {std::pair{"Ilion", ilion}, {"Pylos", pylos}}) {
        showDetails(town(2));
        see("Siege ends:");
        rest();
        if (!shows(name)) scrollDown();
        // Fresh in each round, so a request from the round before cannot satisfy the assertion.
        Ref<INavigationObject> way;
        Listener ear;
        get<NavigationSignal>().add(&ear, [&](Ref<INavigationObject> asked) { way = asked; });
        tap(name);
        ASSERT_TRUE(way) << name;
        EXPECT_EQ(way->get_viewstateId(), ViewStates::CITY_DETAIL);
        EXPECT_EQ(as<NavigationVO>(way)->deeplinkData.as<Ref<TargetElementVO>>()->id, id);
        seeNo("Siege ends:");
        back();
        see(name);
    }
}

TEST_F(Siege, ABesiegedTempleLeadsToItsWindowAndItsIsland) {
    // The key 816 is Helike, which thereby becomes a temple and is shown under the temple's name
    // instead of its own.
    enter("war", R"({"worlds": {"de1": {"temples": {"816": {"temple_size": "small", "god": "hera"}}}}})");
    Listener ear;
    int temple = 0;
    Ref<INavigationObject> way;
    get<OlympusTempleInfoOpenSignal>().add(&ear, [&](int id, bool) { temple = id; });
    get<NavigationSignal>().add(&ear, [&](Ref<INavigationObject> asked) { way = asked; });

    showDetails(helike);
    see("Temple of Hera");
    rest();
    EXPECT_FALSE(shows("Helike"));
    checkPicture();
    // Forgets earlier requests, so that only the taps below count: "Olympus" leads nowhere,
    // "Ocean:" leads to the map.
    way = nullptr;
    tap("Olympus");
    EXPECT_FALSE(way);
    tap("Ocean:");
    ASSERT_TRUE(way);
    EXPECT_EQ(way->get_viewstateId(), "main.UIMapView");
    seeNo("Siege ends:");

    showDetails(helike);
    see("Siege ends:");
    rest();
    tap("Temple of Hera");
    EXPECT_EQ(temple, helike);
}

TEST_F(Siege, APlayerWithoutTownsIsOfferedANewStart) {
    enter(R"({"worlds": {"de1": {"players": {"803": {"name": "Hektor"}},
                                 "other_towns": {"813": {"player_id": 803, "points": 900}}}}})");
    const int last = town(0);
    inWorld([&](practice::World& world) { conquer(world, *world.find("towns", last), ilion, {}); });
    hearNews();
    see("Your city has been conquered");
    tap("OK");
    see("Your empire was conquered");
}

TEST(PublishedConquest, OfAGhostTownSaysSo) {
    ConquestData row;
    // The row names no defending player, and that makes the town a ghost town.
    row.update(JsonValue::parse(R"({"conqueror_town_name":"Sparta","defender_town_name":"Helike"})"), {});
    EXPECT_EQ(row.getSubject(), "Sparta is conquering Helike(Ghost Town)");
    EXPECT_EQ(row.getTextureId(), "hide_report");
}

}  // namespace
}  // namespace korvadia
