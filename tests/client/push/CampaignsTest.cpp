/*
 * Gives the client advertising campaigns and checks which one it chooses for a moment of the game,
 * how it loads the picture without holding the player up, and how often it reads the list anew.
 * The helpers build the JSON that enter hands to the client. Time moves only when a test advances
 * the loop or dispatches a heartbeat, so starts, ends and time limits can be hit exactly.
 */
#include "messages/CrmSignals.h"
#include "messages/LoadingUISignal.h"
#include "models/campaigns/CrmModel.h"
#include "server/time/HeartbeatSignal.h"
#include "support/ToldWorld.h"

namespace korvadia {
namespace {

using testing::IsEmpty;

class Campaigns : public ToldWorld {
protected:
    Campaigns() {
        get<LoadingUISignal>().add(&ear, [this](bool isShown) { isWaiting = isShown; });
    }
    // The last argument is a piece of JSON without outer braces: the dates and, if there is any,
    // the content.
    static std::string campaign(int id, int priority, const std::string& more) {
        return R"({"id": )" + std::to_string(id) + R"(, "campaign_data": {"campaign_id": "c", "priority": )" +
               std::to_string(priority) + R"(, "content_display_points": ["enter_academy"], )" + more + "}}";
    }
    static std::string running(const std::string& content) {
        return R"("start_date": 1700000000, "end_date": 1700000600, "content": {)" + content + "}";
    }
    // Returns 0 when no campaign runs, so a test must not use 0 as an id.
    int chosen() {
        const auto best = get<CrmModel>().runningCampaignWithHighestPriority("enter_academy");
        return best ? best->id : 0;
    }
    bool isWaiting = false;
};

TEST_F(Campaigns, TheFirstOfTheHighestPriorityThatRunsIsChosen) {
    const std::string picture = R"("phone": "//ads.example/a.png", "tablet": "//ads.example/a.png")";
    // Campaign 3 beats 4 at equal priority though it is listed later. Of the two with priority 9,
    // one is over and the other starts a second from now; 7 has no data and must do no harm.
    enter("{\"crm_campaigns\": [" + campaign(4, 2, running(picture)) + "," + campaign(3, 2, running(picture)) + "," +
          campaign(2, 1, running(picture)) + "," + campaign(5, 9, R"("start_date": 1, "end_date": 1700000000)") + "," +
          campaign(6, 9, R"("start_date": 1700000001, "end_date": 1700000600)") + R"(, {"id": 7}]})");
    EXPECT_EQ(chosen(), 3);
    EXPECT_EQ(get<CrmModel>().runningCampaignWithHighestPriority("login"), nullptr);
    get<EnterAcademySignal>().dispatch();
    EXPECT_EQ(http.request().url, "https://ads.example/a.png");

    loop.advance(1000);
    EXPECT_EQ(chosen(), 6);  // the offer opens even without its picture
    remove("CrmCampaign", 6);
    EXPECT_EQ(chosen(), 3);
    leave();
    EXPECT_EQ(chosen(), 0);
}

TEST_F(Campaigns, APictureIsAwaitedWhereItsMomentWasAndHoldsNobodyUp) {
    enter("{\"crm_campaigns\": [" + campaign(1, 0, running(R"("phone": "http://a", "tablet": "http://a")")) + "]}");
    // Entering may have shown the loading sign, so the flag starts afresh.
    isWaiting = false;
    const std::function<void()> ends[]{[] {},  // 10 seconds are enough
                                       [this] { get<PreLogoutSignal>().dispatch(); },
                                       [this] { get<ScreenInitializedSignal>().dispatch(make<NavigationVO>()); }};
    for (const auto& end : ends) {
        for (int twice = 0; twice < 2; ++twice) get<EnterAcademySignal>().dispatch();
        EXPECT_EQ(http.open.size(), 1U);
        EXPECT_FALSE(isWaiting);
        // The first case does nothing, so the full 10 seconds must end the request. The others
        // stop at 5, so that their signal ends it and not the time limit.
        loop.advance(&end == ends ? 10'000 : 5000);
        loop.post(end);
        loop.advance(1);
        EXPECT_THAT(http.open, IsEmpty());
    }
}

TEST_F(Campaigns, AreReadAnewEachHourWhereThereAreSome) {
    for (const bool hasSome : {true, false}) {
        enter(hasSome ? R"({"crm_campaigns": []})" : "{}");
        // Only minutes 60 and 120 complete an hour, hence two reads. An empty list counts as
        // having campaigns; a missing one doesn't.
        for (const int minute : {59, 60, 61, 119, 120})
            get<HeartbeatByMinuteSignal>().dispatch((NOW + minute * 60) * 1000.);
        EXPECT_EQ(std::ranges::count(takeCalls(), "ApiCrmCampaigns.read"), hasSome ? 2 : 0);
        leave();
    }
}

}  // namespace
}  // namespace korvadia
