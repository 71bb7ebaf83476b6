/*
 * Plays on a connection that cuts the first answer to each background call and checks that the
 * client recovers without asking the player anything. The fixture listens for requested calls and
 * sets a fault for each new one just before it goes out. It also fails the test at any error
 * signal. One test follows a player through a day's events, the other lets a day begin while
 * various pages are open.
 */
#include <set>

#include "messages/ErrorSignals.h"
#include "models/activities/CommandsMenuBubbleModel.h"
#include "models/commands/IngameCommandData.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/town/TownModel.h"
#include "practice/Record.h"
#include "screens/hud/AttackUI.h"
#include "server/api/ApiCall.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "support/GameTest.h"

namespace korvadia {
namespace {

// A connection that loses the first answer to each call for which nobody waits.
class OnALineThatLosesReads : public GameTest {
protected:
    // The world and both listeners must be in place before the login, whose own background calls
    // are to be lost as well.
    void enterAttacked() {
        settings.world = "alarm";
        settings.changes = R"({"worlds": {"de1": {"benefits": {"1": {"benefit_type": "largeicon", "starts_in": -345600,
            "ends_in": 1728000, "params": {"type": "advent", "skin": "advent"}}}}}, "hints": {"instant_buy_buildings": true}, "records": {
            "research_orders": [{"town": 0, "research_type": "archer", "created_in": 0, "to_be_completed_in": 400}],
            "building_orders": [{"town": 0, "building_type": "storage", "tear_down": false, "created_in": 0,
                "to_be_completed_in": 600, "wood": 0, "stone": 0, "iron": 0, "building_time": 600,
                "cancel_refund": {"wood": 0, "stone": 0, "iron": 0}}]}})";
        get<ErrorSignal>().add(this, [](Ref<AError> error) { ADD_FAILURE() << "He is told of " << error->toString(); });
        get<ApiCallRequestedSignal>().add(this, [this](ApiCall& call) {
            const ApiRequest& request = call.apiRequest;
            // A repeated call keeps its id, so it is found in the set and gets through. Calls that
            // the player waits for are left alone.
            if (!request.isInBackground() || !_lost.insert(call.callId).second) return;
            const std::string name = request.get_apiClassName() + "." + request.get_apiFunctionName();
            const int times = request.requestMethod == "GET" ? 2 : 1;  // the device itself sends a GET again
            servers().add({.kind = practice::Fault::Cut, .times = times, .call = name});
        });
        enter();
    }

private:
    std::set<unsigned> _lost;
};

TEST_F(OnALineThatLosesReads, AllIsThereWithinAMinuteAndNoDialogAsks) {
    enterAttacked();
    see("The kingfisher broods");
    pass(60);
    back();
    EXPECT_TRUE(find<AttackIconUI>());
    EXPECT_FALSE(get<PlayerSettingsModel>().get_playerSettings().asksBefore("instant_buy_buildings"));
    open("PlayerSettingsOverviewScreen");
    seeNo("Email validation");  // a guest has no e-mail address
    back();
    play("town 4");
    pass(60);
    EXPECT_TRUE(get<CommandsMenuBubbleModel>().getCommandsForTownById(get<TownModel>().get_activeTownId()));

    play("town 0\n open AcademyScreen\n tap #archer\n rest");
    // At least 60 + 60 + 300 = 420 seconds have passed, and the research was to end after 400.
    pass(300);
    see("Reset");
    open("StorageScreen");
    see("Warehouse capacity at level 29");
    // Now at least 670 seconds have passed, more than the 600 that the warehouse needs.
    pass(250);
    see("Warehouse capacity at level 30");
    back(), back();

    const auto now = practice::Seconds(get<HeartbeatModel>().get_currentServertime() / 1000);
    // The server's time was cut from milliseconds to seconds above. Two minutes after midnight
    // leave room for the lost answers to be fetched again.
    pass(double(practice::nextMidnight(now) - now) + 120);
    tap("#HappeningIconUi");
    rest();
    tap("#door.6");
    see("%");
}

TEST_F(OnALineThatLosesReads, AnOpenPageAsksHimNothingWhenADayBegins) {
    enter("empire");
    for (const std::string page :
         {"PlayerSettingsChangeEmailScreen", "TownListScreen", "PlayerSettingsPushNotificationsScreen",
          "IslandQuestActionScreen", "PlayerSettingsVacationScreen", "ReportsScreen\n tap \"Sparta attacks\"\n rest"}) {
        play("open " + page);
        // No call is named, so whatever the page requests at midnight is lost.
        servers().add({.kind = practice::Fault::Lose, .times = 9});
        game().inTurn([&] { get<LocalMidnightSignal>().dispatch(); });
        pass(5);
        EXPECT_FALSE(shows("Would you like to try again?")) << page;
        // Otherwise the faults left over would hit the opening of the next page.
        servers().clearFaults();
    }
}

}  // namespace
}  // namespace korvadia
