/*
 * Gives the unit tests their shared steps: reading the screen, tapping, setting faults on the
 * practice servers and counting the calls that reach them. Many helpers let the game come to rest
 * first, so that they judge a settled screen. The counting helpers share one log, and reading it
 * empties it. Finger records touches and plays them back, which callsOfTwo uses to tap again while
 * an answer is late.
 */
#pragma once

#include <gmock/gmock.h>

#include "controls/Button.h"
#include "controls/ScrollContainer.h"
#include "messages/LoadingUISignal.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/town/TownModel.h"
#include "models/units/UnitsModel.h"
#include "practice/features/gods/Spells.h"
#include "practice/servers/Faults.h"
#include "server/sync/NotificationPollingService.h"
#include "server/sync/RemoteNotificationModel.h"
#include "support/GameTest.h"

namespace korvadia {

// Repeats its last touch, whatever is there by then.
class Finger : public Listener {
public:
    explicit Finger(PracticeGame& game) : _game(game) { game.device.window.pointer.add(this, &Finger::note); }
    void repeat() {
        // Listening must end first: the dispatched events would otherwise come back through note()
        // and grow the vector during the loop. It also makes a second repeat() play the same
        // touches again.
        stopListening();
        for (const PointerEvent& event : _events) {
            _game.inTurn([&] { _game.device.window.pointer.dispatch(event); });
            _game.pass(0.1);
        }
    }

private:
    void note(const PointerEvent& event) { _events.push_back(event); }

    // Held by reference, so the game has to outlive the finger.
    PracticeGame& _game;
    std::vector<PointerEvent> _events;
};

class InABuilding : public GameTest {
protected:
    void seeAll(std::initializer_list<const char*> wanted, Line line = Line::current()) {
        for (const char* text : wanted) see(text, line);
    }
    // Each wanted string must equal a whole text on the screen; further texts are allowed.
    void seeExactly(std::initializer_list<std::string> wanted) {
        rest();
        EXPECT_THAT(texts(), testing::IsSupersetOf(wanted));
    }
    // Collects the views of one type that the player can see at this moment. The pointers are not
    // owned and hold only as long as the screen keeps those views.
    template <class View>
    std::vector<View*> all() {
        std::vector<View*> found;
        const Sight sight = script().player.look();
        for (const auto& thing : sight.get_things())
            if (auto* view = thing.template as<View>()) found.push_back(view);
        return found;
    }
    bool isEnabled(const std::string& label) {
        rest();
        for (auto* button : all<Button>())
            if (button->get_label() == label) return button->get_isEnabled();
        throw std::runtime_error("No button says " + label);
    }
    void scrollDown() {
        rest();
        for (auto* area : all<ScrollContainer>())
            area->set_verticalScrollPosition(area->get_maxVerticalScrollPosition());
        rest();
    }
    void tapBackArrow() {
        rest();
        for (auto* button : all<Button>())
            if (button->hasStyle("headerbackbutton")) tap(button);
        rest();
    }
    void castOnActiveTown(const char* spell, int seconds) {
        // The spell is laid on the server's side, with its end counted from the server's clock.
        // The fetch afterwards tells the client at once instead of at its next poll.
        inWorld([=, id = get<TownModel>().get_activeTownId()](practice::World& world) {
            practice::layPower(world, *world.find("towns", id),
                               {{"power_id", spell}, {"end_at", world.now() + seconds}});
        });
        game().inTurn([&] { get<RemoteNotificationModel>().fetchInBackground({}); });
        rest();
    }
    void refuse(const char* call) { servers().add({.kind = practice::Fault::Refuse, .call = call}); }
    void delay(const char* call) {
        servers().add({.kind = practice::Fault::Delay, .milliseconds = 8000, .call = call});
    }
    // Takes the whole log, so calls with other names are gone afterwards too.
    long timesCalled(const char* call) { return std::ranges::count(takeCalls(), call); }
    // Makes the same taps again while the answer is late, and returns how often the servers were called.
    long callsOfTwo(const char* call, const std::string& taps) {
        rest();
        takeCalls();
        delay(call);
        // Made after the delay is set and just before the taps, so it records these taps and
        // nothing earlier.
        Finger finger(game());
        play(taps);
        for (int time = 0; time < 2; ++time) {
            pass(1);
            finger.repeat();
        }
        // Outlasts the delay of 8 seconds, so calls held back until the answer are counted as
        // well.
        pass(20);
        return timesCalled(call);
    }
    void expectConquestStops(const std::string& button) {
        rest();
        takeCalls();
        // Set in the client's model alone, so it is the client that must stop the action. Polling
        // for notifications goes on meanwhile and is the one kind of call allowed below.
        get<TownModel>().get_activeTown()->isBeingConquered = true;
        tap(button);
        see("is currently being conquered.");
        get<TownModel>().get_activeTown()->isBeingConquered = false;
        tap("Ok");
        EXPECT_FALSE(isKeptWaiting()) << button;
        EXPECT_THAT(takeCalls(), testing::Each(testing::StartsWith("ApiNotifications"))) << button;
    }
    bool isKeptWaiting() {
        rest();
        return script().player.isKeptWaiting();
    }
    // Follows the active town: after a change of town a reference taken earlier still means the
    // old one.
    ResourcesVo& stocks() { return *get<TownModel>().get_activeTown()->resources; }
    int gold() { return get<PlayerLedgerModel>().get_gold(); }
    int atHome(const std::string& unit) {
        return get<UnitsModel>().getUnitsOfTownInTown(get<TownModel>().get_activeTownId()).value_or(UnitCounts())[unit];
    }
};

}  // namespace korvadia
