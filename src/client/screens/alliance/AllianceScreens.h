/*
 * Holds the text ids under which the alliance windows register and open their pages, so that
 * wiring, holders and navigation name a page in the same way.
 */
#pragma once

namespace korvadia {

// The ids of the pages in the alliance windows.
struct AllianceScreens {
    // WONDERS isn't limited to the own alliance's window: the profile window registers its wonder
    // list under the same id. OVERVIEW and PACT_OVERVIEW are different texts in spite of their
    // similar names. Being static constexpr, the members need no definition outside the header,
    // however many sources include it.
    static constexpr const char *OVERVIEW = "allyOverviewScreen", *EVENTS = "eventsScreen",
                                *MEMBERS = "OverviewMemberScreen", *MEMBER = "MemberDetailScreen",
                                *RECRUITMENT = "allianceRecruitmentScreen", *SETTINGS = "allySettingScreen",
                                *PACT_OVERVIEW = "overviewScreen", *PACTS = "pactsScreen", *ENEMIES = "enemyScreen",
                                *PACT_INVITATIONS = "PactInvitationScreen", *PACT_REQUESTS = "PactRequestScreen",
                                *WONDERS = "AllianceWonderListScreen", *WONDER = "AllianceWonderDetailScreen";

    // The pages for a player without an alliance.
    static constexpr const char *
        FINDER = "com.dravenholt.korvadia.mvcs.view.subscreens.alliance_finder.screens.AllianceFinderScreen",
       *APPLICATION = "com.dravenholt.korvadia.mvcs.view.subscreens.alliance_finder.screens.AllianceFinderDetailScreen",
       *OWN_RECRUITMENT = "PlayerRecruitmentScreen",
       *FOUNDATION = "com.dravenholt.korvadia.mvcs.view.subscreens.alliance_finder.screens.CreateAllianceScreen;";

    // The pages of any alliance's profile.
    static constexpr const char *PROFILE = "AllianceProfileScreen", *PROFILE_TEXT = "AllianceProfileDetailScreen",
                                *PROFILE_MEMBERS = "AllianceMemberListScreen",
                                *PROFILE_PACTS = "AlliancePactListScreen";
};

}  // namespace korvadia
