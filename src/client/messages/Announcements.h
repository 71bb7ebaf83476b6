#pragma once

#include <map>

#include "core/Injector.h"
#include "messages/NavigationObject.h"

namespace korvadia {

// What comes by itself waits with its model until nothing of the player's is in its way. Then the models are asked in
// turn, and the first that has something due shows it. A feature enters its own when it is wired:
//
//     wiring.entry<Announcements>([](Announcements& all) { all.add<EndGameNotices>(Announcements::NOTICES); });
class Announcements {
public:
    enum Turn { QUESTS, NOTICES, LAST_PHASE, EVENTS, FINDS, FROM_OUTSIDE };

    // Its `bool announce()` shows one thing, and sees to it that this one is not due again, or has the others wait for
    // what it will show in a moment; false: there is none.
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

// Asks for a pop-up that belongs to this very moment: it opens now, or not at all.
class NowOrNeverSignal : public Signal<Ref<INavigationObject>> {};

// Something has come that the player didn't ask for. For a second his taps and keys go nowhere: they are meant for what
// was there before.
class UnaskedSignal : public Signal<> {};

}  // namespace korvadia
