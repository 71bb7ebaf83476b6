/*
 * Shows the notices of the end games as a player meets them. A notice is put into the practice
 * world, the client is made to fetch it, and the screens are then closed one by one with back. The
 * tests cover which notice is shown, in what order, and whether it comes again. The last one
 * checks only the look of links in the server's texts.
 */
#include "foundation/texts/StringHelper.h"
#include "messages/TextLink.h"
#include "models/alliance/AllianceModel.h"
#include "models/player/PlayerModel.h"
#include "practice/World.h"
#include "screens/map/UIMapView.h"
#include "server/api/ApiCall.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"
#include "widgets/holder/BaseScreenHolder.h"

namespace korvadia {
namespace {

using testing::HasSubstr;

class EndGameNotices : public GameTest {
protected:
    // Only leaves the notice in the practice world. Several can be gathered this way before
    // announce makes the client fetch them together.
    void tell(const std::string& params) {
        const int player = get<PlayerModel>().playerId;
        inWorld([&](practice::World& world) {
            world.tell(player, {{"type", "mass_notification"}, {"param_id", 4}, {"param_str", params}});
        });
    }
    void announce(const std::string& params) {
        tell(params);
        get<RemoteNotificationModel>().triggerManualNotificationDataUpdate();
        rest();
    }
    // The name goes into the JSON as it is, so it must not contain quotes or backslashes.
    void announceWinner(int allianceId, const std::string& name) {
        announce(R"({"notification_type": "domination_world_won", "final_domination_value": 62.5, "alliance_id": )" +
                 std::to_string(allianceId) + R"(, "alliance_name": ")" + name + "\"}");
    }
};

TEST_F(EndGameNotices, ThePlayersAllianceIsKnownByItsId) {
    enter("wonders");
    const auto& own = get<AllianceModel>();
    // Another alliance with the player's own name: were names compared, this would wrongly be told
    // as the player's victory.
    announceWinner(own.get_allianceId() + 1, own.get_allianceName());
    see("With 62.5% of the cities on domination islands, " + own.get_allianceName() + " was able");
    announceWinner(own.get_allianceId(), own.get_allianceName());
    EXPECT_FALSE(shows("under your rule")) << "the second notice waits until the first one has been read";
    back();
    see("the world is now at peace under your rule.");
    checkPicture();
}

TEST_F(EndGameNotices, OfTheWondersLevelsAndThePlacesOfOlympusTheLatestIsTold) {
    enter("wonders");
    const auto noticeOf = [](const std::string& change, int number) {
        return R"({"notification_type": ")" + change + R"(", "subject": "Change )" + std::to_string(number) + "\"}";
    };
    constexpr const char *upgraded = "world_wonder_upgraded", *damaged = "world_wonder_damaged",
                         *completed = "world_wonder_completed", *jumped = "olympus_olympus_jumped";
    // Upgrades and damages count as one kind, so 7 replaces 1, 3 and 5. Of the jumps 6 replaces 2,
    // and the completion 4 stands alone. What remains is shown in the order 4, 6, 7.
    for (const auto& [change, number] :
         {std::pair{upgraded, 1}, {jumped, 2}, {damaged, 3}, {completed, 4}, {upgraded, 5}, {jumped, 6}})
        tell(noticeOf(change, number));
    announce(noticeOf(damaged, 7));
    see("Change 4");
    // Rises with each call and falls with each answer, while most keeps the highest number
    // reached. All seven notices are deleted, including the four never shown, and this must not
    // happen all at once.
    int underWay = 0, most = 0;
    get<ApiCallRequestedSignal>().add(this, [&] { most = std::max(most, ++underWay); });
    get<ApiCallRespondedSignal>().add(this, [&] { --underWay; });
    for (const char* latest : {"Change 6", "Change 7"}) {
        back();
        see(latest);
    }
    back();
    rest();
    EXPECT_FALSE(shows("Change"));
    EXPECT_THAT(takeCalls(), testing::Contains("ApiNotifications.delete").Times(7))
        << "no notice comes again at the next login";
    EXPECT_LE(most, 2) << "more calls at a time would delay the next tap of the player";
}

// Following the link opens the alliance over the notice. The first back returns to the notice, and
// only closing that one leads to the map.
TEST_F(EndGameNotices, TheLeapOfOlympusLeadsThereOnlyWhenItIsClosed) {
    const std::string leap = R"({"notification_type": "olympus_olympus_jumped", "subject": "Olympus has jumped",
        "text": "<a href='de.dravenholt.korvadia.view.allianceProfile,2'>These have lost the throne of the gods</a>"})";
    enter("empire");
    play("open TownOverview");
    announce(leap);
    tap("These have lost");
    rest();
    EXPECT_TRUE(find<BaseScreenHolder>());
    EXPECT_FALSE(find<UIMapView>());
    back();
    see("Olympus has jumped");
    back();
    EXPECT_TRUE(find<UIMapView>());
}

TEST_F(EndGameNotices, TheEndOfTheWorldIsToldOnce) {
    // 86400 seconds are one day. Once confirmed, the warning must stay away both in the same
    // session and after a new login.
    enter("two-towns", R"({"worlds": {"de1": {"shutdown_in": 86400}}})");
    see("in 1 day!");
    tap("OK");
    seeNo("World is closing");
    for (const char* next : {"rest", "logout\n enter"}) {
        play(next);
        open("TownOverview");
        pass(1);
        EXPECT_FALSE(shows("World is closing"));
    }
}

TEST(TextLink, OfTheServerLooksLikeTheRest) {
    // The server's links may have their address in double or single quotes, and both must get the
    // same colour.
    for (const char* link : {R"(<a href="town,5">Sparta</a>)", "<a href='town,5'>Sparta</a>"})
        EXPECT_THAT(TextLink::withLook(link), HasSubstr(StringHelper::toFontColorBrown("Sparta").get_source()));
}

}  // namespace
}  // namespace korvadia
