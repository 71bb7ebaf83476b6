#pragma once

#include "core/Inject.h"
#include "core/SignalMap.h"
#include "models/academy/AcademyData.h"

namespace korvadia {

class AcademyAPISignalMap : public ASignalMap {
public:
    static constexpr EventId<Ref<AcademyData>> DATA_UPDATED{
        "com.dravenholt.korvadia.signal.AcademyAPISignal.DATA_UPDATED"};
};

// What the academy has last told.
class BuildingAcademyModel : public Listener {
public:
    void reset() { _data = nullptr; }

    void set_data(Ref<AcademyData> data) {
        _data = std::move(data);
        academySignalMap->dispatch(AcademyAPISignalMap::DATA_UPDATED, _data);
    }
    int get_availableResearchPoints() const { return _data ? _data->availableResearchPoints : 0; }

    Inject<AcademyAPISignalMap> academySignalMap;

private:
    Ref<AcademyData> _data;
};

}  // namespace korvadia
