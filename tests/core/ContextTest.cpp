#include "core/Context.h"

#include <gmock/gmock.h>

#include <string>

#include "core/BasicWiring.h"
#include "core/Loop.h"

namespace korvadia {
namespace {

std::string told;  // the events in their order

struct Alarm : Signal<int, std::string> {};
struct Horn : Signal<> {};
struct Answer : Signal<int> {};
struct Gate {
    Inject<Alarm> alarm;
};
struct CloseGate : Command {
    void execute(int riders) {
        told += "close" + std::to_string(riders) + " ";
        if (riders == 1) _gate->alarm->dispatch(2, "");
        told += "closed ";
    }
    Inject<Gate> _gate;
};
struct SendRider : Command {
    void execute(int riders, std::string from) {
        told += "send ";
        _name = from + std::to_string(riders);
        _answer->add(this, &SendRider::onAnswer);
        stay();
    }
    void onAnswer(int town) {
        told += _name + "@" + std::to_string(town) + " ";
        leave();
        stopListening();
        _name += "!";  // the name is still valid
    }
    ~SendRider() override { told += "~" + _name + " "; }
    std::string _name;
    Inject<Answer> _answer;
};
struct Panic : Command {
    void execute() { throw std::runtime_error("panic"); }
};

struct ContextTest : testing::Test {
    ContextTest() { told.clear(); }
    Loop loop;
    Context context;
};

struct Watch : Listener {
    void hear() { told += "heard "; }
};

TEST_F(ContextTest, RunsCommandsInsideTheDispatchInOrderOfMapping) {
    Watch watch;
    context.commands.map<Alarm, CloseGate>();
    context.commands.mapOnce<Alarm, CloseGate>();  // this command is mapped already
    context.injector.mapSingleton<Gate>();
    auto& alarm = context.injector.get<Alarm>();
    alarm.add(&watch, &Watch::hear);
    context.commands.map<CloseGate>(alarm);

    alarm.dispatch(1, "north");
    EXPECT_EQ(told, "close1 close2 closed heard closed heard ");
}

TEST_F(ContextTest, RemovesOneShotRowsAfterTheirCommand) {
    context.injector.mapSingleton<Gate>();
    for (int i = 0; i < 2; ++i) {
        context.commands.mapOnce<Alarm, CloseGate>();
        context.injector.get<Alarm>().dispatch(5, "");
        context.injector.get<Alarm>().dispatch(6, "");
    }
    EXPECT_EQ(told, "close5 closed close5 closed ");
}

TEST_F(ContextTest, KeepsACommandThatAwaitsAnAnswer) {
    context.injector.mapSingleton<Answer>();
    context.commands.map<Alarm, SendRider>();
    auto& alarm = context.injector.get<Alarm>();
    alarm.dispatch(1, "a");
    alarm.dispatch(2, "b");
    context.injector.get<Answer>().dispatch(7);
    EXPECT_EQ(told, "send send a1@7 b2@7 ");
    loop.turn(0);
    EXPECT_EQ(told, "send send a1@7 b2@7 ~a1! ~b2! ");
    alarm.dispatch(3, "c");  // this command never ends
}

TEST_F(ContextTest, LetsErrorsThroughAndStaysUsable) {
    context.commands.map<Horn, Panic>();
    auto& horn = context.injector.get<Horn>();
    EXPECT_THROW(horn.dispatch(), std::runtime_error);
    EXPECT_THROW(horn.dispatch(), std::runtime_error);
}

// A view that ends as the display tree would end it.
struct Clock {
    virtual ~Clock() = default;
    int hour = 0;
};
struct Sundial : EventSource, Clock {
    explicit Sundial(int hour = 3) { this->hour = hour; }
    void enter(ViewLife& life) {
        life.entering(*this);
        told += "initialise" + std::to_string(hour) + " ";
        life.entered(*this);
    }
    void leave(ViewLife& life, bool disposing) {
        for (int i = 0; disposing && i < 2; ++i) life.disposing(*this);
        life.left(*this);
        if (!disposing) life.disposing(*this);
    }
};
struct SmallSundial : Sundial {};
struct ClockMediator : Mediator {
    void preRegister() override {
        told += "pre ";
        _clock->hour = 9;
    }
    void onRegister() override { told += "register "; }
    void onDispose() override { told += "dispose "; }
    void preRemove() override { told += "preRemove "; }
    void onRemove() override { told += "remove" + std::to_string(_clock->hour) + " "; }
    ~ClockMediator() override { told += "gone "; }
    Inject<Clock> _clock;
};

TEST_F(ContextTest, GivesAViewItsMediatorForEachStayInTheTree) {
    context.mediators.map<Sundial, ClockMediator, Clock>();
    Sundial view;
    for (const bool disposing : {false, true}) {
        told.clear();
        view.enter(context.mediators);
        view.leave(context.mediators, disposing);
        EXPECT_EQ(told, disposing ? "pre initialise9 register dispose preRemove remove9 "
                                  : "pre initialise9 register preRemove remove9 ");
        loop.turn(0);
        EXPECT_THAT(told, testing::EndsWith("gone "));
    }
}

TEST_F(ContextTest, MatchesTheExactClassAndViewsThatAreInTheTreeAlready) {
    SmallSundial small;
    Sundial view;
    small.enter(context.mediators);
    view.enter(context.mediators);
    told.clear();
    context.mediators.map<Sundial, ClockMediator, Clock>();
    EXPECT_EQ(told, "pre register ");
}

TEST_F(ContextTest, TellsWhoAddsAViewThatItsMediatorCannotBeMade) {
    context.mediators.map<Sundial, ClockMediator>();  // this mediator asks for a Clock
    Sundial view;
    EXPECT_THROW(view.enter(context.mediators), std::logic_error);
    view.leave(context.mediators, true);
    EXPECT_EQ(told, "gone ");
}

struct Gods {
    void add(const char* god) { told += god; }
};
struct Bootstrap : Command {
    void execute() { told += "bootstrap "; }
};
void wireTemple(BasicWiring& wiring) {
    wiring.mediator<Sundial, ClockMediator, Clock>();
    wiring.entry<Gods>([](Gods& gods) { gods.add("Hera "); });
    wiring.command<Horn, Bootstrap>();
    wiring.ready<Clock>("tower", [] { return new Clock; });
}
void wireGods(BasicWiring& wiring) {
    wiring.model<Gods>();
    wiring.signal<Horn>();
}

TEST_F(ContextTest, WiresFeaturesByKindOfRow) {
    context.wire<BasicWiring>({wireTemple, wireGods});
    EXPECT_EQ(told, "Hera ");  // the table was wired after its entry, and has it all the same
    Sundial view;
    view.enter(context.mediators);
    EXPECT_THAT(told, testing::EndsWith("register "));
    EXPECT_EQ(context.injector.get<Clock>("tower").hour, 0);

    told.clear();
    context.commands.map<Bootstrap>(context.startupComplete);
    context.completeStartup();
    context.completeStartup();
    EXPECT_EQ(told, "bootstrap ");
    context.injector.get<Horn>().dispatch();
    EXPECT_EQ(told, "bootstrap bootstrap ");
}

}  // namespace
}  // namespace korvadia
