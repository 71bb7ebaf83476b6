#include "client/account/Accounts.h"
#include "models/account/GuestAccount.h"
#include "models/account/LoginCompletion.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/town/TownSignals.h"

namespace korvadia {
namespace {

using practice::Fault;

class FirstHour : public Accounts {
protected:
    FirstHour() : Accounts({.state = KORVADIA_SOURCE "/src/practice/worlds/two-towns.json"}) {}

    int town() { return towns.get_activeTownId(); }
    int levelOfFarm() { return get<BuildingsModel>().getBuildingLevelFor(town(), "farm"); }
    Ref<BuildingOrder> order() { return orders.getActiveOrderForTown(town()); }

    void play() {
        flow.playAsNewGuest();
        ASSERT_TRUE(until([&] { return isInWorld(); }));
        EXPECT_EQ(navigation.places.back(), "main.TownOverview");
        get<InitialViewInitializedSignal>().dispatch();

        // A farm is built, in half the time for some gold. Wood grows meanwhile.
        const int firstTown = town(), levelBefore = levelOfFarm();
        orders.build("farm");
        ASSERT_TRUE(until([&] { return order(); }));
        const int duration = order()->get_completeOrderTimeInSeconds(),
                  wood = towns.get_activeTown()->resources->get_wood();
        orders.speedupBuildingOrder(order()->id);
        ASSERT_TRUE(until([&] { return order()->get_completeOrderTimeInSeconds() < duration; }));
        pass(duration / 2.0);
        EXPECT_TRUE(until([&] { return !order(); }));
        EXPECT_EQ(levelOfFarm(), levelBefore + 1);
        towns.resourceTick(static_cast<double>(loop.wallTime()));
        EXPECT_GT(towns.get_activeTown()->resources->get_wood(), wood);

        // Another order is given up.
        orders.build("hide");
        ASSERT_TRUE(until([&] { return order(); }));
        orders.cancelLastOrder(town());
        EXPECT_TRUE(until([&] { return !order(); }));

        // He likes it here, and makes his account a lasting one.
        get<SetGuestPlayerNameSignal>().dispatch("Leonidas");
        get<SetGuestEmailPasswordSignal>().dispatch({"leonidas@sparta.example", "molon labe"});
        settle();
        const auto& all = towns.get_townList();
        ASSERT_EQ(all.size(), 2u);
        get<ChangeActiveTownSignal>().dispatch(all[0]->id == firstTown ? all[1] : all[0]);
        const int secondTown = town();
        EXPECT_NE(secondTown, firstTown);

        // Away, and back to where he was.
        leaveWorld();
        EXPECT_FALSE(towns.get_hasTowns());
        flow.login("Leonidas", "molon labe");
        ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
        flow.chooseWorld(*flow.get_worlds().front());
        ASSERT_TRUE(until([&] { return isInWorld(); }));
        EXPECT_EQ(town(), secondTown);
        get<ChangeActiveTownSignal>().dispatch(towns.getTownById(firstTown));
        EXPECT_EQ(levelOfFarm(), levelBefore + 1);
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
    registerPlayer();
    const int before = town();
    leaveWorld();
    flow.close();
    flow.login("Leonidas", "wrong");
    settle();
    EXPECT_EQ(flow.get_step(), Step::loginCredentialInput);
    flow.login("Leonidas", "molon labe");
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
    flow.chooseWorld(*flow.get_worlds().front());
    ASSERT_TRUE(until([&] { return isInWorld(); }));
    EXPECT_EQ(town(), before);
}

}  // namespace
}  // namespace korvadia
