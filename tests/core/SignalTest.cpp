#include "core/Signal.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>

#include "core/SignalMap.h"

namespace korvadia {
namespace {

struct Guard : Listener {
    explicit Guard(Signal<int>& gate) : gate(gate) {}
    void shout(int riders) { heard += std::to_string(riders); }
    void shoutOnce(int) { heard += "!"; }
    void leave() {
        gate.remove(this, &Guard::leave);
        gate.add(this, &Guard::shout);
    }
    void panic() { throw std::runtime_error("fire"); }

    Signal<int>& gate;
    std::string heard;
};

TEST(Signal, CallsEachListenerOnceInOrderWhateverHappensMeanwhile) {
    Signal<int> gate;
    Guard guard(gate);
    gate.add(&guard, &Guard::leave);
    gate.addOnce(&guard, &Guard::shoutOnce);

    gate.dispatch(1);  // a listener that is added during a dispatch only hears the next one
    gate.dispatch(2);
    gate.add(&guard, &Guard::shout);  // this listener was added before
    gate.dispatch(3);

    EXPECT_EQ(guard.heard, "!23");
}

TEST(Signal, SurvivesItsListeners) {
    Signal<int> gate;
    Guard lasting(gate);
    {
        Guard passing(gate);
        gate.add(&passing, &Guard::shout);
        gate.add(&passing, &Guard::panic);
        EXPECT_THROW(gate.dispatch(1), std::runtime_error);
        gate.remove(&passing, &Guard::panic);
    }
    gate.add(&lasting, &Guard::shout);
    gate.dispatch(2);
    EXPECT_EQ(lasting.heard, "2");
}

struct Captain : Listener {
    Captain(Signal<int>& gate, Guard& guard) : gate(gate), guard(guard) {}
    void dismiss(int) { gate.remove(&guard, &Guard::shout); }
    void repeat(int riders) {
        if (riders > 1) gate.dispatch(riders - 1);
    }
    Signal<int>& gate;
    Guard& guard;
};

TEST(Signal, MayBeChangedAndDispatchedAgainByItsListeners) {
    Signal<int> gate;
    Guard guard(gate);
    Captain captain(gate, guard);
    gate.addOnce(&guard, &Guard::shoutOnce);
    gate.add(&captain, &Captain::repeat);
    gate.add(&guard, &Guard::shout);
    gate.dispatch(3);
    EXPECT_EQ(guard.heard, "!123");

    gate.removeAll();
    gate.add(&captain, &Captain::dismiss);
    gate.add(&guard, &Guard::shout);  // this listener is removed before its turn comes
    gate.dispatch(4);
    EXPECT_EQ(guard.heard, "!123");
}

TEST(SignalMap, KeepsANameApartOnEachBus) {
    constexpr EventId<int> SOLD{"sold"};
    Signal<int> unused;
    Guard guard(unused);
    ASignalMap market, agora;
    market.remove(SOLD, &guard, &Guard::shout);
    market.add(SOLD, &guard, &Guard::shout);
    agora.dispatch(SOLD, 1);
    market.dispatch(EventId<int>{std::string("sold")}, 2);
    EXPECT_EQ(guard.heard, "2");
    EXPECT_THROW(market.dispatch(EventId<>{"sold"}), std::logic_error);
}

struct Torch : Counted, Listener {
    Torch(Ref<Torch>& owner, std::string& heard) : owner(owner), heard(heard) {}
    ~Torch() override { heard += "out"; }
    void burn(int) {
        owner = nullptr;
        heard += "burnt ";
    }
    Ref<Torch>& owner;
    std::string& heard;
};

TEST(Signal, KeepsAListenerThatIsDroppedInItsOwnCall) {
    Signal<int> gate;
    std::string heard;
    Ref<Torch> torch;
    torch = make<Torch>(torch, heard);
    gate.add(torch.get(), &Torch::burn);
    gate.dispatch(1);
    gate.dispatch(2);
    EXPECT_EQ(heard, "burnt out");
}

TEST(Signal, ALambdaEndsWithItsOwnerAndLetsGoOfWhatItKept) {
    Signal<int, std::string> gate;
    const auto kept = std::make_shared<Listener>();
    std::string heard;
    Listener lasting;
    {
        Listener passing;
        for (const char* name : {"a", "b"}) gate.add(&passing, [&heard, name, kept] { heard += name; });
        gate.addOnce(&lasting, [&](int riders) { heard += std::to_string(riders); });
        gate.add(&lasting, [&](auto, const std::string& word) { heard += word; });
        gate.dispatch(1, "x");
    }
    EXPECT_EQ(kept.use_count(), 1);
    gate.dispatch(2, "y");
    gate.remove(&lasting);
    gate.dispatch(3, "z");
    EXPECT_EQ(heard, "ab1xy");
}

TEST(Signal, ALambdaMayEndItselfItsSignalOrAnotherListener) {
    Listener owner;
    auto gate = std::make_shared<Signal<>>();
    auto other = std::make_shared<Listener>();
    std::string heard;
    gate->add(&owner, [&, other, word = std::string(40, 'x')] {
        gate->remove(&owner);
        heard = word;
    });
    gate->add(other.get(), [] {});
    other.reset();
    gate->dispatch();
    EXPECT_EQ(heard.size(), 40u);
    EXPECT_FALSE(gate->isHeard());

    const std::weak_ptr watched = gate;
    for (int i = 0; i < 2; ++i) gate->add(&owner, [gate] {});
    gate.reset();
    owner.stopListening();
    EXPECT_TRUE(watched.expired());
}

static_assert(!Signal<std::string>::CallOf<Guard, decltype(&Guard::shout)>::fits);
static_assert(!Signal<>::CallOf<Guard, void (*)(int)>::fits);

}  // namespace
}  // namespace korvadia
