#pragma once

#include "messages/CrmSignals.h"
#include "messages/ViewStates.h"
#include "models/units/RecruitmentModels.h"

namespace korvadia {

// What differs between barracks and harbor.
struct Barracks {
    using Model = UnitsGroundModel;
    using Entered = EnterBarracksSignal;
    using Left = LeaveBarracksSignal;
    static constexpr std::string_view BUILDING_ID = "barracks", VIEWSTATE = ViewStates::BUILDING_BARRACKS,
                                      ADVISOR = "commander";
    static constexpr const char *UNITS = "barracksUnitsScreen", *DETAIL = "barracksUnitsDetailsScreen",
                                *QUEUE = "barracksRecruitmentScreen";
    static constexpr auto UPDATE_LIST = UnitsApiSignalMap::UPDATE_GROUND_UNITS_LIST;
};

struct Harbour {
    using Model = UnitsNavalModel;
    using Entered = EnterDocksSignal;
    using Left = LeaveDocksSignal;
    static constexpr std::string_view BUILDING_ID = "docks", VIEWSTATE = ViewStates::BUILDING_HARBOUR,
                                      ADVISOR = "captain";
    static constexpr const char *UNITS = "harbourUnitsScreen", *DETAIL = "harbourUnitsDetailsScreen",
                                *QUEUE = "harbourRecruitmentScreen";
    static constexpr auto UPDATE_LIST = UnitsApiSignalMap::UPDATE_NAVAL_UNITS_LIST;
};

// The data that both buildings' holders pass to their screens.
struct RecruitListVo : Counted {
    RecruitListVo(std::vector<Ref<AUnitVo>> units, int currentLevel)
        : units(std::move(units)), currentLevel(currentLevel) {}

    std::vector<Ref<AUnitVo>> units;
    int currentLevel;  // the building's level
};

std::string missingRequirementsOf(const AUnitVo& unit);  // the requirements that are not met, one in each line
// when the requirements are met: the reason why no unit can be recruited
std::string shortageFor(const AUnitVo& unit, int freePopulation);

}  // namespace korvadia
