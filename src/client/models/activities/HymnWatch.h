#pragma once

#include <algorithm>
#include <functional>
#include <utility>

#include "models/activities/ActivitiesSignalMap.h"
#include "models/activities/CastPowersModel.h"
#include "server/sync/OverdueNews.h"

namespace korvadia {

// Has a page read again when a hymn to Aphrodite begins or ends, as villages then give more, or less.
class HymnWatch : public Listener {
public:
    void start(std::function<void()> ask) {
        _hymns = _powers->getHymns();
        _activities->add(ActivitiesSignalMap::POWER_ACTIVITIES_UPDATED, this, [this, ask = std::move(ask)] {
            const auto now = _powers->getHymns();
            if (std::exchange(_hymns, now) != now) ask();
        });
        _ends.start([this](double now) {
            return std::ranges::any_of(_hymns, [=](const auto& hymn) { return hymn->endsAt <= now / 1000; });
        });
    }

private:
    std::vector<Ref<Power>> _hymns;
    OverdueNews _ends;
    Inject<ActivitiesSignalMap> _activities;
    Inject<CastPowersModel> _powers;
};

}  // namespace korvadia
