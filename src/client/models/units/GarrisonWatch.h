#pragma once

#include <algorithm>
#include <functional>

#include "models/units/UnitsModel.h"
#include "server/Session.h"
#include "server/api/APIService.h"

namespace korvadia {

// Has a page read again when units have come to the active town or left it. Of those that leave by an order, the
// order's answer tells the page.
class GarrisonWatch : public Listener {
public:
    void start(std::function<void()> ask) {
        _garrison = read();
        _units->get_updateSignal().add(this, [this, ask = std::move(ask)] {
            UnitCounts before = std::exchange(_garrison, read());
            const bool haveCome =
                std::ranges::any_of(_garrison, [&](auto& unit) { return unit.second > before[unit.first]; });
            if (haveCome || (_garrison != before && !_api->get_isOrderUnderWay())) ask();
        });
    }

private:
    UnitCounts read() const { return _units->getUnitsOfTownInTown(_session->activeTownId).value_or(UnitCounts()); }

    UnitCounts _garrison;
    Inject<APIService> _api;
    Inject<Session> _session;
    Inject<UnitsModel> _units;
};

}  // namespace korvadia
