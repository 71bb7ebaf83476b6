/*
 * Walks the client through its pages while the practice server refuses or cuts calls, and checks
 * what the player is told. RefusedPages holds the shared steps: show() opens a place with its last
 * call refused, textsByPage() counts what can be read, and offeredTry() finds the offered way out.
 * The parameterised test applies them to the places of each listed world, and the TEST_F cases
 * cover polling, statistics, scrolling and a change of town. Faults stay on the server until they
 * are cleared or used up, so a step that adds them has to clear them before a retry can succeed.
 */
#include <map>

#include "messages/ErrorSignals.h"
#include "messages/ToastNotificationSignal.h"
#include "messages/ViewStates.h"
#include "models/town/TownModel.h"
#include "playtest/Places.h"
#include "practice/Player.h"
#include "practice/Town.h"
#include "practice/features/gods/Favor.h"
#include "server/sync/RemoteNotificationModel.h"
#include "server/time/HeartbeatSignal.h"
#include "support/GameTest.h"
#include "ui/lists/BaseList.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "widgets/holder/BaseScreen.h"

namespace korvadia {
namespace {

using practice::Record;

constexpr const char* NOTE = "This page could not be loaded.";

class RefusedPages : public GameTest {
protected:
    // Opens the page by its taps. Only the last one's call is refused.
    void show(const Place& place, bool isRefused) {
        // Two rounds, each in its own turn, because closing one pop-up screen can uncover another
        // that stayed beneath it.
        for (const auto way : {ViewStates::CLOSE_POP_UP_SCREEN, ViewStates::CLOSE_POP_UP_SCREEN})
            game().inTurn([&] { get<NavigationSignal>().to(way); });
        game().inTurn([&] { get<NavigationSignal>().to(ViewStates::CITY); });
        rest();
        // The trailing rests are cut off so that the last line is a tap. For "town 0\n tap X\n
        // rest", six characters go, "town 0" is played with the server answering, and " tap X" is
        // left for the refused part.
        std::string last = place.way;
        while (last.ends_with("\n rest")) last.resize(last.size() - 6);
        if (const auto line = last.rfind('\n'); line != last.npos) {
            play(last.substr(0, line));
            last.erase(0, line + 1);
            rest();
        }
        // Must come after the rest above, or late calls of the earlier taps would be refused as
        // well and the page might not be reached.
        if (isRefused) refuseAll();
        if (last.empty())
            game().inTurn([&] { place.go(game()); });
        else
            play(last);
        pass(0.6);
        rest();
        // Callers tap the offer after this, and that second try needs a server that answers.
        servers().clearFaults();
    }

    // The number of texts on each visible page. A toast may cover some.
    std::map<std::string, long> textsByPage() {
        const Sight sight = script().player.look();
        std::vector<DisplayObject*> pages;
        for (auto& thing : sight.get_things())
            if (thing.as<BaseScreen>() || thing.as<BaseOverlayFrameScreen>()) {
                // A page inside another replaces it, so a tab screen's own title doesn't count for
                // the tab within. This relies on the outer page coming earlier in the list of
                // things.
                std::erase_if(pages, [&](auto* outer) { return isIn(thing.view, outer); });
                pages.push_back(thing.view);
            }
        std::map<std::string, long> texts;
        // Keyed by class name, so two visible pages of one class share a single entry, that of the
        // later one.
        for (auto* page : pages)
            texts[plainNameOf(typeid(*page))] = std::ranges::count_if(sight.get_things(), [&](auto& thing) {
                return !Sight::textOf(thing).empty() && isIn(thing.view, page);
            });
        return texts;
    }
    // Names the pages with at most this many texts. With 0 only pages without any text count; with
    // 1 a page that shows nothing but its title counts too.
    std::vector<std::string> blankPages(long title = 0) {
        std::vector<std::string> names;
        for (const auto& [name, texts] : textsByPage())
            if (texts <= title) names.push_back(name);
        return names;
    }
    std::string offeredTry() {
        for (const char* const offer : {"Retry", "This could not be loaded. Tap here to try again.", "More..."})
            if (shows(offer)) return offer;
        return {};
    }
    void refuseAll() { servers().add({.kind = practice::Fault::Refuse, .times = 1000}); }
    // Fetches the news. What these change on the page must stay hidden behind the note.
    void hearNews() {
        // Taken before the world changes, since the check at the end compares the counts of texts
        // page by page.
        const auto before = textsByPage();
        inWorld([&](practice::World& world) {
            Record& own = *world.find("towns", get<TownModel>().get_activeTownId());
            Record& player = *world.find("players", practice::whole(own, "player_id"));
            practice::tellTown(world, own);
            practice::tellBuildings(world, own);
            practice::tellResearches(world, own);
            practice::tellPlayer(world, player);
            practice::tellGods(world, player);
        });
        get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
        pass(2);
        rest();
        // If the news made the page load after all, the note is gone and differing counts are
        // fine.
        EXPECT_TRUE(!shows(NOTE) || textsByPage() == before) << "something lies over the note";
    }
    // Leaves the page with its note and the server answering again, so that the caller can go on
    // to a retry.
    void changeTownInVain(int town) {
        refuseAll();
        play("town " + std::to_string(town));
        see(NOTE);
        servers().clearFaults();
        pass(5);
    }
};

class RefusedPagesOf : public RefusedPages, public testing::WithParamInterface<const char*> {};

TEST_P(RefusedPagesOf, OfferAnotherTryThatWorks) {
    const std::string world = GetParam();
    enter(world);
    pass(5);  // an event may welcome the player
    if (shows("Halcyon Days")) tap("Calendar");
    int offers = 0;
    for (auto& place : placesIn(game())) {
        // A way without a world of its own is walked in "empire" alone; places without a way are
        // opened through go() in whichever world runs.
        const bool isOfOtherWorld = !place.way.empty() && place.world.empty() && world != "empire";
        if (!place.back.empty() || !place.changes.empty() || isOfOtherWorld) continue;
        SCOPED_TRACE(place.name);
        show(place, true);
        const std::string offer = offeredTry();
        // The bool becomes the title count: without an offer, a page with a lone title is
        // suspicious as well.
        const auto blank = blankPages(offer.empty());
        if (!offer.empty()) {
            ++offers;
            if (offer == "Retry") hearNews();
            if (!shows(offer)) continue;  // the news have made the page read again
            pass(5);
            tap(offer);
            rest();
            // A page may be empty or refused for reasons of its own. So it is opened afresh
            // without faults, and the retry fails the test only if that visit ends differently.
            if (const auto still = blankPages(); shows(NOTE) || !still.empty()) {
                const bool isRefused = shows(NOTE);
                show(place, false);
                EXPECT_TRUE(shows(NOTE) == isRefused && blankPages() == still) << "a second visit has not helped";
            }
        } else if (!blank.empty()) {
            // Without an offer, a bare page is right only if it has no more to show when served.
            // One text when refused and one when served passes; one and then five fails.
            show(place, false);
            for (const auto& [name, texts] : textsByPage())
                EXPECT_TRUE(texts <= 1 || !std::ranges::count(blank, name)) << name << " has something to say";
        }
    }
    // Keeps the loop from passing without having tested much, for instance if the places were
    // skipped.
    EXPECT_GT(offers, 10);
}
INSTANTIATE_TEST_SUITE_P(Worlds, RefusedPagesOf,
                         testing::Values("empire", "classic", "events", "contest", "domination", "wheel", "wonders"),
                         [](auto& world) { return std::string(world.param); });

TEST_F(RefusedPages, WhoAsksForNothingHearsOfNoFailure) {
    enter("empire");
    open("RecruitingScreen");
    int told = 0;
    get<ErrorSignal>().add(this, [&] { ++told; });
    get<ToastNotificationSignal>().add(this, [&] { ++told; });
    for (const auto kind : {practice::Fault::Cut, practice::Fault::Refuse}) {
        servers().add({.kind = kind, .times = 100'000});
        takeCalls();
        // Seventy minutes of play without a tap, enough for the client's regular calls to come
        // round.
        pass(70 * 60);
        servers().clearFaults();
        // Shows that calls were really made under the fault, as silence would prove nothing
        // without them.
        EXPECT_THAT(takeCalls(), testing::IsSupersetOf({"ApiNotifications.mobileDummyFetch", "ApiCrmCampaigns.read",
                                                        "ApiMobileHeroes.readHeroesRecruitmentModel"}));
        EXPECT_EQ(told, 0);
    }
}

TEST_F(RefusedPages, StatisticsAndMidnightFailWithoutAWord) {
    enter("empire");
    int told = 0;
    get<ErrorSignal>().add(this, [&] { ++told; });
    get<ToastNotificationSignal>().add(this, [&] { ++told; });
    for (const auto kind : {practice::Fault::Cut, practice::Fault::Refuse}) {
        // Both faults name their call, so the pages opened below still get their other answers.
        // The two refusals match the two calls expected further down.
        servers().add({.kind = kind, .times = 2, .call = "ApiEventTracking.logJsonEvent"});
        servers().add({.kind = kind, .call = "ApiFarmTownPlayerRelations.read"});
        takeCalls();
        open("BuyGoldScreen"), back(), rest();
        open("BattlepointVillageResourcesScreen");
        game().inTurn([&] { get<LocalMidnightSignal>().dispatch(); });
        rest();
        const auto calls = takeCalls();
        EXPECT_THAT(calls, testing::Contains("ApiEventTracking.logJsonEvent").Times(2));
        EXPECT_THAT(calls, testing::Contains("ApiFarmTownPlayerRelations.read"));
        EXPECT_EQ(told, 0);
    }
}

TEST_F(RefusedPages, AListThatIsReadAgainStaysWhereItWas) {
    enter("empire");
    for (const char* const page :
         {"MessageListScreen", "PlayerRankingScreen", "AllianceSubForumScreen", "IslandInfoTownsScreen"}) {
        SCOPED_TRACE(page);
        open(page);
        auto* const list = find<BaseList>();
        const double place = list->get_maxVerticalScrollPosition() / 2;
        // A list that is hardly scrolled could jump to its top and still pass the check within 1
        // below.
        ASSERT_GT(place, 40);
        list->set_verticalScrollPosition(place);
        rest();
        game().inTurn([&] { get<ReadAgainSignal>().dispatch(); });  // a failed order has all pages read again
        rest();
        // Looked up anew, as reading again may have replaced the list.
        EXPECT_NEAR(find<BaseList>()->get_verticalScrollPosition(), place, 1);
    }
}

TEST_F(RefusedPages, TheOldTownsFiguresGiveWayToTheNote) {
    enter("empire");
    for (const char* const page : {"ResourceBuildingScreen.mineScreen", "CitySendResourcesScreen", "WallLossesScreen",
                                   "PlayersOceanRankingScreen", "MarketOwnOffersScreen", "MarketOffersByOthersScreen",
                                   "AgoraDefenseScreen", "HarbourUnitsScreen"}) {
        SCOPED_TRACE(page);
        // The round before ended in town 1, from where going to town 1 would be no change.
        play("town 0\n rest");
        open(page);
        EXPECT_FALSE(shows(NOTE));
        changeTownInVain(1);
        tap("Retry");
        seeNo(NOTE);
        EXPECT_THAT(blankPages(), testing::IsEmpty());
    }
    changeTownInVain(0);
    tap("Recruitments");  // the client needs no answer for this tab
    seeNo(NOTE);
    // The server answers again by now, so the note seen here is left from the refused change of
    // town.
    tap("Units");
    see(NOTE);
}

}  // namespace
}  // namespace korvadia
