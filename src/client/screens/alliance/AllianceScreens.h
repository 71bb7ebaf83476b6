#pragma once

namespace korvadia {

// The pages of the alliance windows, by which they lead to each other.
struct AllianceScreens {
    static constexpr const char *OVERVIEW = "allyOverviewScreen", *EVENTS = "eventsScreen",
                                *MEMBERS = "OverviewMemberScreen", *MEMBER = "MemberDetailScreen",
                                *RECRUITMENT = "allianceRecruitmentScreen", *SETTINGS = "allySettingScreen",
                                *PACT_OVERVIEW = "overviewScreen", *PACTS = "pactsScreen", *ENEMIES = "enemyScreen",
                                *PACT_INVITATIONS = "PactInvitationScreen", *PACT_REQUESTS = "PactRequestScreen",
                                *WONDERS = "AllianceWonderListScreen", *WONDER = "AllianceWonderDetailScreen";

    // Of a player who looks for an alliance.
    static constexpr const char *
        FINDER = "com.dravenholt.korvadia.mvcs.view.subscreens.alliance_finder.screens.AllianceFinderScreen",
       *APPLICATION = "com.dravenholt.korvadia.mvcs.view.subscreens.alliance_finder.screens.AllianceFinderDetailScreen",
       *OWN_RECRUITMENT = "PlayerRecruitmentScreen",
       *FOUNDATION = "com.dravenholt.korvadia.mvcs.view.subscreens.alliance_finder.screens.CreateAllianceScreen;";

    // Of any alliance's profile.
    static constexpr const char *PROFILE = "AllianceProfileScreen", *PROFILE_TEXT = "AllianceProfileDetailScreen",
                                *PROFILE_MEMBERS = "AllianceMemberListScreen",
                                *PROFILE_PACTS = "AlliancePactListScreen";
};

}  // namespace korvadia
