#pragma once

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
            auto now = read();
            if (std::exchange(_garrison, now) != now && !_api->get_isOrderUnderWay()) ask();
        });
    }

private:
    std::optional<UnitCounts> read() const { return _units->getUnitsOfTownInTown(_session->activeTownId); }

    std::optional<UnitCounts> _garrison;
    Inject<APIService> _api;
    Inject<Session> _session;
    Inject<UnitsModel> _units;
};

}  // namespace korvadia
