#include "models/alliance/AllianceModel.h"
#include "models/alliance/AlliancePactsModel.h"
#include "models/player/AwardsModel.h"
#include "models/player/PlayerModel.h"
#include "models/player/PlayerRankingModel.h"
#include "models/reports/ReportModel.h"
#include "models/reports/ReportStatusModel.h"
#include "support/ToldWorld.h"

namespace korvadia {

namespace {

class Standing : public ToldWorld {};

TEST_F(Standing, ThePlayerIsToldBeforeHisAllianceAndANewNameIsNoNewAlliance) {
    enter(R"({"player":{"id":7,"alliance_id":3,"alliance_name":"Delos"},"partners":["4"],"enemies":[5]})");
    const auto& alliance = get<AllianceModel>();
    const auto& pacts = get<AlliancePactsModel>();
    get<UpdateAllianceInformationSignal>().add(&ear, [&] {
        ++ear.times;
        EXPECT_TRUE(get<PlayerModel>().olympusArtifactUnlocked);
        EXPECT_EQ(pacts.get_allianceId(), 6);
        EXPECT_EQ(pacts.get_partners().size() + pacts.get_enemies().size(), 0u);
    });
    change("Player", R"({"alliance_id":3,"alliance_name":"Delphi","alliance_rights":{"invite":1}})");
    EXPECT_EQ(alliance.get_allianceName(), "Delphi");
    EXPECT_TRUE(alliance.get_rights().invite);
    EXPECT_TRUE(pacts.get_partners().contains(4));

    change("Player", R"({"alliance_id":6,"olympus_artifact_unlocked":true})");
    EXPECT_EQ(ear.times, 1);
    EXPECT_FALSE(alliance.get_rights().invite);
    EXPECT_EQ(get<PlayerModel>().playerId, 7);
}

TEST_F(Standing, HeTakesHisOwnRankAndAwards) {
    get<PlayerRankingSignalMap>().add(PlayerRankingSignalMap::PLAYER_RANK_UPDATED, &ear, &Ear::hear);
    enter(R"({"player":{"id":7},"rank":40})");
    change("PlayerRanking", R"({"player_id":"7","rank":39})");
    change("PlayerRanking", R"({"player_id":8,"rank":1})");
    change("PlayerAward", R"({"id":1,"award_id":"builder"})");
    EXPECT_EQ(get<PlayerRankingModel>().get_playerRank(), 39);
    EXPECT_EQ(ear.times, 2);
    EXPECT_TRUE(get<AwardsModel>().hasPlayerAward("builder"));
}

TEST_F(Standing, ABadgeIsToldWhenItsFlagComesAndAllCountsAreThere) {
    enter(R"({"player_report_status":{"has_new_alliance_post":true,"count_new_alliance_post":9}})");
    const auto& unread = get<ReportStatusModel>().get_reportStatusData();
    std::vector<int> heard;
    for (const auto badge : {BadgesSignalMap::ON_MESSAGES_BADGE_UPDATE, BadgesSignalMap::ON_REPORTS_BADGE_UPDATE,
                             BadgesSignalMap::ON_ALLIANCE_FORUM_POSTS_BADGE_UPDATE})
        get<BadgesSignalMap>().add(badge, &ear,
                                   [&](int count) { heard.push_back(count * 100 + unread.numberOfNewReports); });
    change("PlayerReportStatus", R"({"has_new_reports":true,"count_new_reports":5,"has_new_messages":true,
        "count_new_messages":2,"count_new_alliance_post":1})");
    EXPECT_THAT(heard, testing::ElementsAre(205, 505));
    EXPECT_EQ(unread.numberOfNewForumPosts, 9);
}

TEST_F(Standing, PagesOfReportsAddUpAndUnknownOnesAreCounted) {
    enter(R"({"feature_flags":{"is_revolt_world":true},"publishable_reports":["Fight"]})");
    auto& inbox = get<ReportModel>();
    std::vector<std::string> shown;
    get<ReportSignalMap>().add(ReportSignalMap::ON_UPDATE_REPORTS_DATA_SUCCESS, &ear,
                               [&](const std::vector<Ref<ReportData>>& reports) {
                                   shown.clear();
                                   for (const auto& report : reports) shown.push_back(report->iconTextureId);
                               });
    inbox.updateReportsData();
    answer(R"({"elements_total":30,"reports":[{"id":7,"type":"conquered_town"},{"id":8,"type":"Fight"},{"id":9},
        {"id":12,"type":"fight","report_class":"Fight","public_id":"a1","hide_god":true}]})");
    inbox.updateReportsData(25);
    answer(
        R"({"elements_total":31,"reports":[{"id":10,"type":"","status":"new"},{"id":2,"type":"alliance_invitation"}]})");
    EXPECT_THAT(shown, testing::ElementsAre("icon_report_fight", "", "icon_report_revolt"));
    EXPECT_EQ(inbox.get_unknownReportsCount(), 3);
    EXPECT_EQ(inbox.get_totalReportsAmount(), 31);
    EXPECT_TRUE(inbox.getReportVOById(12)->get_isPublishable());
    EXPECT_TRUE(inbox.getReportVOById(12)->publishingOptions->isToHideGod);
    EXPECT_FALSE(inbox.getReportVOById(7)->publishingOptions);

    inbox.updateReportsData();
    answer("{}");
    EXPECT_THAT(shown, testing::IsEmpty());
    EXPECT_EQ(inbox.get_unknownReportsCount(), 0);
}

}  // namespace

}  // namespace korvadia
