#pragma once

#include <map>

#include "core/Injector.h"
#include "messages/NavigationObject.h"

namespace korvadia {

// Shows what the player hasn't asked for: pop-ups, notices, rewards. Each waits with its model until nothing of the
// player's is in the way. Then the models are asked in turn, and the first that has something due shows it. A feature
// enters its model when it is wired:
//     wiring.entry<Announcements>([](Announcements& all) { all.add<EndGameNotices>(Announcements::NOTICES); });
class Announcements {
public:
    enum Turn { QUESTS, NOTICES, LAST_PHASE, EVENTS, FINDS, FROM_OUTSIDE };

    // The model's `bool announce()` shows one thing, and makes sure that the same thing is not due again. It returns
    // true also to hold the others back for something that it will show in a moment, and false if nothing is due.
    template <class Model, bool (Model::*announce)() = &Model::announce>
    void add(Turn turn) {
        _models.emplace(turn, [](Injector& injector) { return (injector.get<Model>().*announce)(); });
    }
    void announceNext(Turn last) const {
        for (const auto& [turn, announce] : _models)
            if (turn > last || announce(*_injector)) return;
    }
    void injected(Injector& injector) { _injector = &injector; }

private:
    std::multimap<Turn, bool (*)(Injector&)> _models;
    Injector* _injector = nullptr;
};

// Asks for a pop-up that makes sense only at this moment: it opens now, or not at all.
class NowOrNeverSignal : public Signal<Ref<INavigationObject>> {};

// Something has opened that the player didn't ask for. For a second his taps and keys are dropped, as they were meant
// for the page before.
class UnaskedSignal : public Signal<> {};

}  // namespace korvadia
