#pragma once

#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

// Where the travelling merchant is.
class PhoenicianTraderModel : public BaseModel, public UpdatableModel {
public:
    void initialize(Json initialData) override { update(initialData["phoenician_salesman"]); }
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override { _currentTownId = 0; }

    bool isInTown(int townId) const { return townId != 0 && townId == _currentTownId; }
    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    int _currentTownId = 0;  // 0: he is on his way
    Signal<> _updateSignal;
};

}  // namespace korvadia
