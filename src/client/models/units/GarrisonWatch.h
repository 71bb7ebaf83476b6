#pragma once

#include <functional>

#include "core/Timer.h"
#include "models/units/UnitsModel.h"
#include "server/Session.h"
#include "server/api/APIService.h"

namespace korvadia {

// Has a page read again when units have come to the active town or left it. Of those that leave by an order, the
// order's answer tells the page.
class GarrisonWatch : public Listener {
public:
    void start(std::function<void()> ask) {
        _soon.callback = {this, std::move(ask)};
        _garrison = read();
        _units->get_updateSignal().add(this, [this] {
            auto now = read();
            if (std::exchange(_garrison, now) != now && !_api->get_isOrderUnderWay()) _soon.start(0);
        });
    }

private:
    std::optional<UnitCounts> read() const { return _units->getUnitsOfTownInTown(_session->activeTownId); }

    std::optional<UnitCounts> _garrison;
    Timer _soon;  // asks once, however many troops an answer tells of
    Inject<APIService> _api;
    Inject<Session> _session;
    Inject<UnitsModel> _units;
};

}  // namespace korvadia
