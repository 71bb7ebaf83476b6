#pragma once

#include <string>
#include <vector>

#include "core/Ref.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

// What a resource building produces at one of its levels.
struct ResourceBuildingSingleLevelVo : Counted {
    bool isSameAs(const ResourceBuildingSingleLevelVo& other) const { return level == other.level; }

    int level = 0;
    std::string production;
    std::string premiumProduction;  // the production with the advisor
    bool isSelected = false;        // this is the building's current level
};

// What the timber camp, the quarry or the silver mine of the active town produces.
struct ResourceBuildingVO : Counted {
    static Ref<ResourceBuildingVO> parse(Json result);

    int currentLevel = 0;
    std::vector<Ref<ResourceBuildingSingleLevelVo>> productions;  // by level
};

class ResourceBuildingSignal : public Signal<Ref<ResourceBuildingVO>> {};

class ResourceBuildingsModel : public ReadingModel {
public:
    void getResourceBuildingData(std::string_view buildingType);  // does nothing for other buildings
    void getData(std::string_view apiClassName);

private:
    void onData(Json result);

    Inject<ResourceBuildingSignal> _resourceBuilding;
};

}  // namespace korvadia
