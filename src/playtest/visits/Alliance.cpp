/*
 * Lists the visits to the alliance screens, which are reached in three ways. Some open a list and
 * tap one of its elements, as a script in `way`. Others dispatch a navigation to the alliance
 * profile with an alliance's id and a page. The rest give no way of their own, just a name and a
 * world.
 */
#include "messages/ViewStates.h"
#include "playtest/Visit.h"

namespace korvadia {

namespace {

// The function it returns runs later and keeps a copy of the pointer, not of the text, so `page`
// must outlive the visits, as a string literal does. The id has to be in place before the
// dispatch, as it travels with the navigation.
auto toProfile(int allianceId, const char* page) {
    return [=](PracticeGame& game) {
        const auto navigation = NavigationVO::getNavVo(ViewStates::ALLIANCE_PROFILE, page);
        navigation->deeplinkData = allianceId;
        game.get<NavigationSignal>().dispatch(navigation);
    };
}

}  // namespace

void visitAlliance(Visits& visits) {
    // For MemberDetailScreen this gives the way "open OverviewMemberScreen", then "tap #member.1".
    // The row must be the name of an element on the list's screen.
    const auto page = [&](const char* name, const char* world, std::string list, const std::string& row) {
        visits.push_back({.name = name, .world = world, .way = "open " + std::move(list) + "\n tap #" + row});
    };
    page("AllianceEventsScreen", "empire", "AllianceOverviewScreen", "log.0");
    page("MemberDetailScreen", "empire", "OverviewMemberScreen", "member.1");
    page("AllPactsScreen", "empire", "OverviewPactScreen", "pactsScreen");
    page("PactRequestScreen", "empire", "OverviewPactScreen", "PactRequestScreen");
    page("PactInvitationStartScreen", "empire", "OverviewPactScreen", "PactInvitationScreen");
    page("EnemyStartScreen", "empire", "OverviewPactScreen", "enemyScreen");
    // The same way as above in another world; the suffix keeps the two names apart.
    page("EnemyStartScreen.read", "war", "OverviewPactScreen", "enemyScreen");
    for (const std::string name : {"AllianceHolder", "AllianceOverviewScreen", "OverviewMemberScreen",
                                   "AllianceRecruitmentScreen", "AllianceSettingsScreen", "OverviewPactScreen"})
        visits.push_back({.name = name, .world = "empire"});
    visits.push_back({.name = "AllianceSettingsScreen.edited", .world = "empire", .then = "tap #editBar.1\n rest"});

    constexpr int LEAGUE = 1, SAILS = 4;
    // This visit and the next navigate alike, with an empty page, and differ just in the name.
    visits.push_back({.name = "AllianceProfileHolder", .world = "empire", .go = toProfile(LEAGUE, "")});
    visits.push_back({.name = "AllianceProfileScreen", .world = "empire", .go = toProfile(LEAGUE, "")});
    visits.push_back({.name = "AllianceProfileScreen.other", .world = "classic", .go = toProfile(SAILS, "")});
    visits.push_back({.name = "AllianceProfileDetailScreen",
                      .world = "empire",
                      .go = toProfile(LEAGUE, "AllianceProfileDetailScreen")});
    visits.push_back(
        {.name = "AllianceMemberListScreen", .world = "empire", .go = toProfile(LEAGUE, "AllianceMemberListScreen")});
    visits.push_back(
        {.name = "AlliancePactListScreen", .world = "empire", .go = toProfile(LEAGUE, "AlliancePactListScreen")});
    // The visit's name and the page's name differ here, so neither can be derived from the other.
    visits.push_back({.name = "AllianceProfileWonderListScreen",
                      .world = "classic",
                      .go = toProfile(LEAGUE, "AllianceWonderListScreen")});
    visits.push_back({.name = "AllianceFinderDetailScreen.allianceProfile",
                      .world = "classic",
                      .go = toProfile(LEAGUE,
                                      "com.dravenholt.korvadia.mvcs.view.subscreens.alliance_finder.screens."
                                      "AllianceFinderDetailScreen")});
    // The same screen as in the visit before, but reached from the finder by a tap, not by a
    // navigation with an id.
    page("AllianceFinderDetailScreen.allianceFinder", "classic", "AllianceFinderScreen", "apply");
    for (const std::string name :
         {"AllianceFinderHolder", "AllianceFinderScreen", "PlayerRecruitmentScreen", "CreateAllianceScreen"})
        visits.push_back({.name = name, .world = "classic"});
}

}  // namespace korvadia
