/*
 * Shows a list of alliances made up in the test and checks the rewards its rows offer.
 * showRanking() builds the list outside its usual screen, and the prizes depend on the rank and on
 * the settings of the world, so enter() must come first.
 */
#include "support/GameTest.h"
#include "ui/Kit.h"
#include "ui/lists/BaseList.h"
#include "widgets/endgames/RankingItemRenderer.h"

namespace korvadia {
namespace {

class RankingRow : public GameTest {
protected:
    void showRanking(int count) {
        std::vector<Ref<RankingVo>> alliances;
        for (int rank = 1; rank <= count; ++rank) {
            const auto alliance = make<RankingVo>();
            alliance->rank = alliance->allianceId = rank;
            alliance->allianceName = "Alliance " + std::to_string(rank);
            // Rank 1 gets 34.25 - 1 = 33.25, the text the first test looks for.
            alliance->dominationPercentage = 34.25 - rank;
            alliances.push_back(alliance);
        }
        auto* const list = show<LayoutGroup>(column({.across = Align::stretch}))->add<BaseList>();
        list->set_rowClass<RankingItemRenderer>();
        list->show(alliances);
        rest();
    }
    double leftOf(const std::string& name) { return script().player.look().texts(name).front()->place.x; }
    // Searches the printed tree for part of a name: "prize-1" would also match "prize-10", so keep
    // rankings below ten rows.
    bool hasPrize(int rank) { return play("tree").find("prize-" + std::to_string(rank)) != std::string::npos; }
};

TEST_F(RankingRow, TellsWhatItsRankWins) {
    enter("wonders");
    showRanking(4);
    see("33.25%");
    shot("RankingItemRenderer");
    tap("#prize-2");
    see("Alliance rank: 2");
    see("All players in the alliance will receive 2 levels of the artifact Zeus' Spark.");
    see("The top 10 alliance members will receive additional artifact levels, based on their points. (1 additional "
        "artifact level).");
    shot("ArtifactsLevelInfoDialog");
    back();
    tap("#prize-3");
    see("The top 10 alliance members will receive level 1 of the artifact Zeus' Spark.");
    EXPECT_FALSE(shows("All players in the alliance"));
    back();
    EXPECT_FALSE(hasPrize(4));
    // The fourth row has no prize, yet its name must line up with the row above.
    EXPECT_EQ(leftOf("Alliance 3"), leftOf("Alliance 4"));
}

TEST_F(RankingRow, WinsNothingWhereArtifactsHaveNoLevels) {
    enter("wonders", R"({"worlds": {"de1": {"artifact_levels": false}}})");
    showRanking(1);
    see("Alliance 1");
    EXPECT_FALSE(hasPrize(1));
}

}  // namespace
}  // namespace korvadia
