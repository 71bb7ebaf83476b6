/*
 * Plays through many steps in a practice world whose answers are delayed, cut, doubled or spoiled,
 * and checks that the client ends up with the servers' state. A step adds a fault, sends calls,
 * lets time pass and logs in again if needed. Now and then the models are written out as text, the
 * player logs out and in, and both texts must be equal. The calls are counted all the while, since
 * each must be answered exactly once.
 */
#include <map>
#include <random>

#include "messages/LogoutSignals.h"
#include "models/account/LoginManager.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/buildings/DataBuildings.h"
#include "models/town/TownModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "support/PracticePlayer.h"

namespace korvadia {
namespace {

using practice::Fault;

class WorldDay : public PracticePlayer {
protected:
    WorldDay() : PracticePlayer({.speed = 20}) {}

    // Makes calls, and counts their answers.
    struct Errands : Listener {
        // Success and failure count alike: under faults either is fine, but no answer or a second
        // one is not.
        void onResult(Json, int errand) { ++answers[errand]; }
        void onError(AError&, int errand) { ++answers[errand]; }
        std::map<int, int> answers;
    };

    void run(ApiRequest request) {
        // The number comes from the size of the map, so entries must stay in it, or a number would
        // be given twice.
        const int errand = static_cast<int>(errands.answers.size()) + 1;
        // Entered before the call, so that a call without an answer stands there with 0 instead of
        // being absent.
        errands.answers[errand] = 0;
        get<APIService>().doApiCall(
            request.onSuccess(&errands, &Errands::onResult, errand).onFailure(&errands, &Errands::onError, errand));
    }
    // Credentials alone aren't enough, since the models are of use only once the towns are there.
    bool isInWorld() { return get<LoginManager>().get_currentCredentials() && get<TownModel>().get_hasTowns(); }

    // What the models know about the player's towns.
    std::string world() {
        // A town named Sparta with id 7, 100 points, a farm of level 3 and one order would read
        // "Sparta 7 100: farm3 +farm12@1700000000", with further buildings in between. Without
        // towns the text is empty.
        std::string text;
        for (const auto& town : get<TownModel>().get_townList()) {
            text += town->name + " " + std::to_string(town->id) + " " + std::to_string(town->points) + ":";
            for (const auto& [id, building] : DataBuildings::getAll())
                text += " " + id + std::to_string(get<BuildingsModel>().getBuildingLevelFor(town->id, id));
            for (const auto& order : get<BuildingOrderModel>().getBuildingOrdersForTown(town->id))
                text +=
                    " +" + order->itemType + std::to_string(order->id) + "@" + std::to_string(order->completedAtUTC);
        }
        return text;
    }

    // What the models have collected from the changes must equal what a new login brings.
    void compareWithANewLogin(int step) {
        // The comparison itself has to run without faults, or a failed login would look like a
        // wrong state.
        servers.clearFaults();
        run(ApiRequest("ApiBuildingOrder", "buildUp").with("building_id", "storage").with("build_for_gold", false));
        settle();
        const std::string followed = world();
        // Makes sure there is something to compare, as two empty texts would be equal too.
        EXPECT_THAT(followed, testing::HasSubstr("Sparta "));
        get<WorldLogoutSignal>().dispatch();
        ASSERT_TRUE(until([&] { return navigation.places.back() == "main.LoginScreen"; }));
        // The logout must empty the models, or leftovers could hide what the new login fails to
        // bring.
        EXPECT_EQ(world(), "");
        get<LoginFlow>().playAsStoredGuest();
        ASSERT_TRUE(until([&] { return isInWorld(); }));
        EXPECT_EQ(followed, world()) << step;
    }

    Errands errands;
};

TEST_F(WorldDay, EndsWithTheServersStateWhateverGoesWrong) {
    // The fixed seed gives the same run each time. The standard lays down the numbers of mt19937
    // but not those of its distributions, so the choice below uses a plain remainder.
    std::mt19937 random(7);
    const auto oneOf = [&](const auto& choices) { return choices[random() % std::size(choices)]; };
    constexpr Fault::Kind faults[] = {Fault::Delay,      Fault::Cut,      Fault::Double, Fault::Wrong,
                                      Fault::BadRequest, Fault::Redirect, Fault::Html,   Fault::Truncated};
    const std::string buildings[] = {"farm", "lumber", "stoner", "ironer", "storage", "main"};
    get<LoginFlow>().playAsNewGuest();
    ASSERT_TRUE(until([&] { return isInWorld(); }));

    for (int step = 0; step < 144; ++step) {
        // True at steps 30, 78 and 126. The maintenance is added after the comparison, which
        // clears all faults.
        if (step % 48 == 30) {
            compareWithANewLogin(step);
            servers.add({.kind = Fault::Maintenance, .times = 3});
        }
        servers.add({.kind = oneOf(faults), .times = 2, .milliseconds = 4000});
        run(ApiRequest("ApiBuildingOrder", "buildUp")
                .with("building_id", oneOf(buildings))
                .with("build_for_gold", false));
        run(ApiRequest("ApiBuildingFarm", "getData"));
        if (step % 10 == 3)
            run(ApiRequest("ApiTown", "setTownName").with("town_name", "Sparta " + std::to_string(step)));
        pass(600);
        // the login after the maintenance may have met a fault
        for (int attempt = 0; attempt < 5 && !until([&] { return isInWorld(); }); ++attempt)
            get<LoginFlow>().playAsStoredGuest();
        ASSERT_TRUE(isInWorld()) << step;
        // Goes through the calls of all steps so far, so a late second answer to an old call is
        // caught too.
        for (const auto& [errand, answers] : errands.answers) ASSERT_EQ(answers, 1) << errand << " in step " << step;
    }
    compareWithANewLogin(144);
}

}  // namespace
}  // namespace korvadia
