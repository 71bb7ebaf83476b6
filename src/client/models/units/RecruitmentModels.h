#pragma once

#include "models/units/AUnitsModel.h"

namespace korvadia {

// The units that a building of the active town can recruit, and the recruitments there.
class BuildingRecruitmentModel : public AUnitsModel {
public:
    struct Kind {
        std::string_view unitType;
        const std::vector<std::string>& (*getUnitsMap)();
        EventId<std::vector<Ref<AUnitVo>>> dataComplete;
        const char* cancelSound;
    };
    const Kind& kind;

    void update();  // ends with the kind's `dataComplete` signal, unless another town has become active
    void buildUnits(int amount, const AUnitVo& unit, bool hideToasts = false);
    void cancelOrder(const UnitOrderQueueItem& last) override;

protected:
    explicit BuildingRecruitmentModel(const Kind& kind) : kind(kind) {}

private:
    void onUnitsDataLoadSuccess(Json result);
    void parseUnits(Json entries);
    void onBuildUnitsComplete(Json result);
    void onCancelComplete(Json result) override;

    Inject<SoundSignal> _sound;
};

class UnitsGroundModel : public BuildingRecruitmentModel {
public:
    UnitsGroundModel();
};

class UnitsNavalModel : public BuildingRecruitmentModel {
public:
    UnitsNavalModel();
};

}  // namespace korvadia
