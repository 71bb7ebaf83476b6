/*
 * Feeds change records into an entered world and checks which ones concern the player and in what
 * order listeners hear of them. A listener may read other models while it is being told, so
 * several tests look at those models from inside the callback. Others count the calls, to show
 * that a record about somebody else, or one lacking its flag, tells nobody.
 */
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AlliancePactsModel.h"
#include "models/player/AwardsModel.h"
#include "models/player/PlayerModel.h"
#include "models/player/PlayerProfileModel.h"
#include "models/player/PlayerRankingModel.h"
#include "models/reports/ReportStatusModel.h"
#include "support/ToldWorld.h"

namespace korvadia {

namespace {

class Standing : public ToldWorld {};

TEST_F(Standing, ThePlayerIsToldBeforeHisAllianceAndANewNameIsNoNewAlliance) {
    enter(R"({"player":{"id":7,"alliance_id":3,"alliance_name":"Delos"},"partners":["4"],"enemies":[5]})");
    const auto& alliance = get<AllianceModel>();
    const auto& pacts = get<AlliancePactsModel>();
    // Runs in the middle of the update. The artifact flag comes in the same record as alliance 6,
    // so it shows that the player model is filled first, and the pacts must already be emptied of
    // partner 4 and enemy 5.
    get<UpdateAllianceInformationSignal>().add(&ear, [&] {
        ++ear.times;
        EXPECT_TRUE(get<PlayerModel>().olympusArtifactUnlocked);
        EXPECT_EQ(pacts.get_allianceId(), 6);
        EXPECT_EQ(pacts.get_partners().size() + pacts.get_enemies().size(), 0u);
    });
    // The id is still 3, so name and rights change while the pacts stay. A signal here would also
    // fail the listener's check for alliance 6.
    change("Player", R"({"alliance_id":3,"alliance_name":"Delphi","alliance_rights":{"invite":1}})");
    EXPECT_EQ(alliance.get_allianceName(), "Delphi");
    EXPECT_TRUE(alliance.get_rights().invite);
    EXPECT_TRUE(pacts.get_partners().contains(4));

    // This record has no rights, and the new alliance must not inherit the invite right from the
    // old one. It has no player id either, which leaves 7 in place.
    change("Player", R"({"alliance_id":6,"olympus_artifact_unlocked":true})");
    EXPECT_EQ(ear.times, 1);
    EXPECT_FALSE(alliance.get_rights().invite);
    EXPECT_EQ(get<PlayerModel>().playerId, 7);
}

TEST_F(Standing, OnlyThePlayersOwnRankAndAwardsCount) {
    // Added before entering, so the rank of 40 counts as the first update and 39 as the second.
    // The record of player 8 adds none. The id "7" also matches when it comes as a string.
    get<PlayerRankingSignalMap>().add(PlayerRankingSignalMap::PLAYER_RANK_UPDATED, &ear, &Ear::hear);
    enter(R"({"player":{"id":7},"rank":40})");
    change("PlayerRanking", R"({"player_id":"7","rank":39})");
    change("PlayerRanking", R"({"player_id":8,"rank":1})");
    change("PlayerAward", R"({"id":1,"award_id":"builder"})");
    EXPECT_EQ(get<PlayerRankingModel>().get_playerRank(), 39);
    EXPECT_EQ(ear.times, 2);
    EXPECT_TRUE(get<AwardsModel>().hasPlayerAward("builder"));
}

TEST_F(Standing, TheProfileDoesNotWaitForItsImage) {
    enter(R"({"player":{"id":7}})");
    std::string shown;
    get<PlayerProfileSignalMap>().add(PlayerProfileSignalMap::ON_PROFILE_DATA, &ear,
                                      [&](const Ref<PlayerProfileData>& profile) { shown = profile->rawProfileText; });
    get<PlayerProfileModel>().getOwnProfileData();
    answer(R"({"has_emblem":true,"profile_text":"No walls."})");
    // One request is still open after the profile's answer, yet the text has already been told.
    EXPECT_EQ(http.open.size(), 1u);
    EXPECT_EQ(shown, "No walls.");
}

TEST_F(Standing, ABadgeIsToldWhenItsFlagComesAndAllCountsAreThere) {
    enter(R"({"player_report_status":{"has_new_alliance_post":true,"count_new_alliance_post":9}})");
    const auto& unread = get<ReportStatusModel>().get_reportStatusData();
    std::vector<int> heard;
    // Each entry packs the badge's count and the number of reports known at that moment: 2 * 100 +
    // 5 = 205 for messages, 5 * 100 + 5 = 505 for reports. Had the messages been told before the
    // report count was stored, the first would be 200.
    for (const auto badge : {BadgesSignalMap::ON_MESSAGES_BADGE_UPDATE, BadgesSignalMap::ON_REPORTS_BADGE_UPDATE,
                             BadgesSignalMap::ON_ALLIANCE_FORUM_POSTS_BADGE_UPDATE})
        get<BadgesSignalMap>().add(badge, &ear,
                                   [&](int count) { heard.push_back(count * 100 + unread.numberOfNewReports); });
    change("PlayerReportStatus", R"({"has_new_reports":true,"count_new_reports":5,"has_new_messages":true,
        "count_new_messages":2,"count_new_alliance_post":1})");
    // The forum count of 1 came without its flag, so it is neither told nor stored, and 9 remains.
    EXPECT_THAT(heard, testing::ElementsAre(205, 505));
    EXPECT_EQ(unread.numberOfNewForumPosts, 9);
}

}  // namespace

}  // namespace korvadia
