#pragma once

#include <algorithm>
#include <functional>
#include <set>
#include <utility>

#include "models/activities/ActivitiesSignalMap.h"
#include "models/activities/CastPowersModel.h"
#include "models/town/TownSignals.h"
#include "server/Session.h"
#include "server/sync/OverdueNews.h"

namespace korvadia {

// Has a page read again when the active town comes under another spell, or a spell ends, as that changes prices and
// times.
class SpellWatch : public Listener {
public:
    void start(std::function<void()> ask) {
        _known = read();
        const auto look = [this, ask = std::move(ask)] {
            const auto now = read();
            if (std::exchange(_known, now) != now) ask();
        };
        _activities->add(ActivitiesSignalMap::POWER_ACTIVITIES_UPDATED, this, look);
        _townChanged->add(this, look);
        _ends.start([this](double now) {
            return std::ranges::any_of(_known, [=](const auto& spell) { return spell.second <= now / 1000; });
        });
    }

protected:
    virtual std::vector<Ref<Power>> getSpells() const {
        return _powers->getActivePowersForTown(_session->activeTownId);
    }

    Inject<CastPowersModel> _powers;

private:
    // The ids and ends tell the spells apart, as a server may repeat the same ones in any order.
    using Spells = std::set<std::pair<int, double>>;
    Spells read() const {
        Spells spells;
        for (const auto& spell : getSpells()) spells.emplace(spell->id, spell->endsAt);
        return spells;
    }

    Spells _known;
    OverdueNews _ends;
    Inject<ActivitiesSignalMap> _activities;
    Inject<ActiveTownChangedSignal> _townChanged;
    Inject<Session> _session;
};

}  // namespace korvadia
