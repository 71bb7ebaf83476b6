/*
 * Plays the first hour of a new player against the practice servers: entering as a guest,
 * building, paying to hurry, cancelling, naming the account, changing towns, leaving and coming
 * back. The same course runs once undisturbed and once with faults added to the servers, and both
 * must end in the same state. Orders that a fault may hit go through a helper that reacts to an
 * error as a careful player would, and counts it. A further test logs a registered player in
 * again, first with a wrong password.
 */
#include "client/account/Accounts.h"
#include "models/account/GuestAccount.h"
#include "models/account/LoginCompletion.h"
#include "models/buildings/BuildingOrderModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/town/TownSignals.h"
#include "server/sync/NotificationPollingService.h"

namespace korvadia {
namespace {

using practice::Fault;

class FirstHour : public Accounts {
protected:
    FirstHour() : Accounts({.state = KORVADIA_SOURCE "/src/practice/worlds/two-towns.json"}) {}

    int town() { return towns.get_activeTownId(); }
    int levelOfFarm() { return get<BuildingsModel>().getBuildingLevelFor(town(), "farm"); }
    Ref<BuildingOrder> order() { return orders.getActiveOrderForTown(town()); }

    // Gives an order. After an error the player checks what has become of it, and gives it again if nothing has.
    template <class Deed, class Condition>
    void insist(Deed deed, Condition isDone) {
        // The number of toasts before the order. If it has grown afterwards, an error or a message
        // came in.
        const auto told = screen.toasts.size();
        deed();
        until([&] { return isDone() || screen.toasts.size() > told; });
        pass(2);  // if the order's own answer failed, another answer may already have told its result
        // No new toast means that nothing went wrong, and the order isn't counted as failed.
        if (screen.toasts.size() == told) return;
        ++failures;
        // Makes the game fetch once more, so that the condition is checked against what the
        // servers know. An order may have been carried out although its answer was lost, and
        // giving it again would then do it twice.
        get<DoDummyFetchSignal>().dispatch();
        pass(2);
        if (!isDone()) deed();
        // A failed ASSERT ends only this helper, and play goes on after it.
        ASSERT_TRUE(until(isDone));
    }

    void play() {
        insist([&] { flow.playAsNewGuest(); }, [&] { return isInWorld(); });
        EXPECT_EQ(navigation.places.back(), "main.UIMapView");
        get<InitialViewInitializedSignal>().dispatch();

        // The player has a farm built, and pays gold to halve the time. Meanwhile the stocks of wood grow.
        const int firstTown = town(), levelBefore = levelOfFarm();
        insist([&] { orders.build("farm"); }, [&] { return order(); });
        // Exactly one order, even if the request was repeated or arrived twice.
        ASSERT_EQ(orders.getNumberOfRunningOrdersForTown(town()), 1);
        const int duration = order()->get_completeOrderTimeInSeconds(),
                  wood = towns.get_activeTown()->resources->get_wood();
        insist([&] { orders.speedupBuildingOrder(order()->id); },
               [&] { return order()->get_completeOrderTimeInSeconds() < duration; });
        // Half the original time must be enough now. Without the speedup the order would still be
        // running, and the next wait would have to cover the other half.
        pass(duration / 2.0);
        EXPECT_TRUE(until([&] { return !order(); }));
        EXPECT_EQ(levelOfFarm(), levelBefore + 1);
        // Brings the stocks up to the present time, so that the wood grown meanwhile can be
        // compared.
        towns.resourceTick(static_cast<double>(loop.wallTime()));
        EXPECT_GT(towns.get_activeTown()->resources->get_wood(), wood);

        // The player cancels another order.
        orders.build("hide");
        ASSERT_TRUE(until([&] { return order(); }));
        insist([&] { orders.cancelLastOrder(town()); }, [&] { return !order(); });

        // The player keeps the account, by giving it a name, an address and a password.
        get<SetGuestPlayerNameSignal>().dispatch("Leonidas");
        get<SetGuestEmailPasswordSignal>().dispatch({"leonidas@sparta.example", "molon labe"});
        settle();
        const auto& all = towns.get_townList();
        ASSERT_EQ(all.size(), 2u);
        // Takes whichever town isn't the active one, so the order of the list doesn't matter.
        get<ChangeActiveTownSignal>().dispatch(all[0]->id == firstTown ? all[1] : all[0]);
        const int secondTown = town();
        EXPECT_NE(secondTown, firstTown);

        // The player leaves the world, and comes back to the same state.
        leaveWorld();
        EXPECT_FALSE(towns.get_hasTowns());
        flow.login("Leonidas", "molon labe");
        ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
        flow.chooseWorld(*flow.get_worlds().front());
        ASSERT_TRUE(until([&] { return isInWorld(); }));
        // The town chosen before leaving must be active again, not just the first in the list.
        EXPECT_EQ(town(), secondTown);
        // The farm was built in the first town, and levelOfFarm looks only at the active one.
        get<ChangeActiveTownSignal>().dispatch(towns.getTownById(firstTown));
        EXPECT_EQ(levelOfFarm(), levelBefore + 1);
    }

    int failures = 0;
    TownModel& towns = get<TownModel>();
    BuildingOrderModel& orders = get<BuildingOrderModel>();
};

TEST_F(FirstHour, IsPlayed) {
    play();
    EXPECT_EQ(failures, 0);
}

TEST_F(FirstHour, IsPlayedOverABadConnection) {
    servers.add({.kind = Fault::Delay, .times = 1000, .milliseconds = 700});
    servers.add({.kind = Fault::Double, .times = 1000});
    servers.add({.kind = Fault::Wrong, .times = 1000});
    // These last four faults are each bound to one call, and fit the four orders that play gives
    // through insist: entering, building, hurrying and cancelling.
    servers.add({.kind = Fault::Html, .call = "ApiMasterPlayerRegistration.registerAndLoginGuest"});
    servers.add({.kind = Fault::Cut, .call = "ApiBuildingOrder.buildUp"});
    servers.add({.kind = Fault::BadRequest, .call = "ApiBuildingMain.finishForGold"});
    servers.add({.kind = Fault::Truncated, .call = "ApiBuildingOrder.cancel"});
    play();
    // Each of the four orders can add at most one failure, so 4 means that each failed once. The
    // delayed, doubled and wrong answers must not add to it or keep play from reaching its end.
    EXPECT_EQ(failures, 4);
}

TEST_F(FirstHour, ARegisteredPlayerComesBackWithHisPassword) {
    registerPlayer();
    const int before = town();
    leaveWorld();
    flow.close();
    flow.login("Leonidas", "wrong");
    settle();
    // A wrong password leaves the flow at the input, so that the player can try again at once.
    EXPECT_EQ(flow.get_step(), Step::loginCredentialInput);
    flow.login("Leonidas", "molon labe");
    ASSERT_TRUE(until([&] { return flow.get_step() == Step::playerWorldSelection; }));
    flow.chooseWorld(*flow.get_worlds().front());
    ASSERT_TRUE(until([&] { return isInWorld(); }));
    EXPECT_EQ(town(), before);
}

}  // namespace
}  // namespace korvadia
