#include "account/CredentialManagers.h"
#include "account/LoginCompletion.h"
#include "account/LoginManager.h"
#include "account/LogoutSignals.h"
#include "account/MasterLoginModel.h"
#include "support/PracticePlayer.h"
#include "town/BuildingOrderModel.h"
#include "town/BuildingsModel.h"
#include "town/TownModel.h"

namespace korvadia {
namespace {

using practice::Fault;
using Step = LoginFlow::Step;

class FirstHour : public PracticePlayer {
protected:
    bool isInWorld() { return get<LoginManager>().get_currentCredentials() && get<TownModel>().get_hasTowns(); }
    int levelOfFarm() { return get<BuildingsModel>().getBuildingLevelFor(towns.get_activeTownId(), "farm"); }

    void play() {
        get<LoginFlow>().playAsNewGuest();
        ASSERT_TRUE(until([&] { return isInWorld(); }));
        EXPECT_EQ(navigation.places.back(), "main.TownOverview");
        get<InitialViewInitializedSignal>().dispatch();

        // a farm is built, wood grows meanwhile
        const int town = towns.get_activeTownId(), before = levelOfFarm();
        const int wood = towns.get_activeTown()->resources->get_wood();
        orders.build("farm");
        ASSERT_TRUE(until([&] { return orders.getActiveOrderForTown(town); }));
        pass(orders.getActiveOrderForTown(town)->get_completeOrderTimeInSeconds());
        EXPECT_TRUE(until([&] { return !orders.getActiveOrderForTown(town); }));
        EXPECT_EQ(levelOfFarm(), before + 1);
        towns.resourceTick(static_cast<double>(loop.wallTime()));
        EXPECT_GT(towns.get_activeTown()->resources->get_wood(), wood - 100);

        // another order is given up
        orders.build("storage");
        ASSERT_TRUE(until([&] { return orders.getActiveOrderForTown(town); }));
        orders.cancelLastOrder(town);
        EXPECT_TRUE(until([&] { return !orders.getActiveOrderForTown(town); }));

        // away and back
        get<WorldLogoutSignal>().dispatch();
        ASSERT_TRUE(until([&] { return navigation.places.back() == "main.LoginScreen"; }));
        EXPECT_FALSE(towns.get_hasTowns());
        get<LoginFlow>().playAsStoredGuest();
        ASSERT_TRUE(until([&] { return isInWorld(); }));
        EXPECT_EQ(towns.get_activeTownId(), town);
        EXPECT_EQ(levelOfFarm(), before + 1);
    }

    TownModel& towns = get<TownModel>();
    BuildingOrderModel& orders = get<BuildingOrderModel>();
};

TEST_F(FirstHour, IsPlayed) { play(); }

TEST_F(FirstHour, IsPlayedOverABadConnection) {
    servers.add({.kind = Fault::Delay, .times = 1000, .milliseconds = 700});
    servers.add({.kind = Fault::Double, .times = 1000});
    servers.add({.kind = Fault::Wrong, .times = 1000});
    play();
}

TEST_F(FirstHour, ARegisteredPlayerComesBackWithHisPassword) {
    RegisterIntentData form;
    form.userName = "Leonidas";
    form.email = "leonidas@sparta.example";
    form.password = "molon labe";
    ASSERT_TRUE(get<LoginManager>().registerPlayer(form));
    EXPECT_FALSE(get<LoginManager>().newDirectPlayer()) << "one attempt at a time";
    ASSERT_TRUE(until([&] { return isInWorld(); }));
    const int town = towns.get_activeTownId();

    get<WorldLogoutSignal>().dispatch();
    ASSERT_TRUE(until([&] { return navigation.places.back() == "main.LoginScreen"; }));
    auto& flow = get<LoginFlow>();
    flow.login("Leonidas", "wrong");
    settle();
    EXPECT_EQ(flow.get_step(), Step::loginCredentialInput);
    EXPECT_TRUE(get<AutoLoginCredentialManager>().get_hasValidStoredCredentials()) << "they were not refused";

    flow.login("Leonidas", "molon labe");
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
    ASSERT_FALSE(flow.get_worlds().empty());
    flow.chooseWorld(*flow.get_worlds().front());
    ASSERT_TRUE(until([&] { return isInWorld(); }));
    EXPECT_EQ(towns.get_activeTownId(), town);
}

}  // namespace
}  // namespace korvadia
