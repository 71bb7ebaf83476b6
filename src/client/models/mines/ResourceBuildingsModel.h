#pragma once

#include <string>
#include <vector>

#include "core/Ref.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

// What a resource building yields at one of its levels.
struct ResourceBuildingSingleLevelVo : Counted {
    bool isSameAs(const ResourceBuildingSingleLevelVo& other) const { return level == other.level; }

    int level = 0;
    std::string production;
    std::string premiumProduction;  // with the advisor
    bool isSelected = false;        // the level that it has
};

// What the timber camp, the quarry or the silver mine of the active town yields.
struct ResourceBuildingVO : Counted {
    static Ref<ResourceBuildingVO> parse(Json result);

    int currentLevel = 0;
    std::vector<Ref<ResourceBuildingSingleLevelVo>> productions;  // by level
};

class ResourceBuildingSignal : public Signal<Ref<ResourceBuildingVO>> {};

class ResourceBuildingsModel : public ReadingModel {
public:
    void getResourceBuildingData(std::string_view buildingType);  // nothing for other buildings
    void getData(std::string_view apiClassName);

private:
    void onData(Json result);

    Inject<ResourceBuildingSignal> _resourceBuilding;
};

}  // namespace korvadia
