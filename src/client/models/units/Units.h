#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/JsonValue.h"
#include "models/buildings/BuildingStaticData.h"
#include "models/town/ResourcesVo.h"

namespace korvadia {

using UnitCounts = std::map<std::string, int, std::less<>>;  // by the units' ids

// A kind of unit, with its values in this world, and a number of such units.
struct AUnitVo : Counted {
    virtual void set_data(Json values);   // takes the values of the unit's kind from the world's data
    virtual void parseRawData(Json raw);  // takes an entry of the list of units that can be recruited

    void setName(int count = 1);
    bool get_isMythic() const { return !godType.empty(); }
    virtual bool get_isTransport() const { return false; }
    virtual int get_requiredCapacity() const { return 0; }  // the room on ships that the chosen units need
    bool get_isBuildable() const {
        return missingBuildingDependencyLabels.empty() && missing_research_dependencies.empty();
    }
    std::string get_formattedBuildTime() const;  // for the greatest number that can be recruited
    static bool sortBySortIndex(const Ref<AUnitVo>& a, const Ref<AUnitVo>& b) { return a->sortIndex < b->sortIndex; }

    std::string id;
    std::string textureId;
    std::string templeTextureId;
    int sortIndex = 0;
    std::string name;
    std::string namePlural;
    std::string description;
    std::string passive;
    int attack = 0;
    int favor = 0;
    std::string godType;
    int kill_points = 0;
    int population = 0;
    int speed = 0;
    std::string unitFunction;
    Ref<ResourcesVo> resources = make<ResourcesVo>();
    std::vector<std::string> research_dependencies;
    std::vector<std::string> specialAbilities;
    std::vector<BuildingDependency> building_dependencies;

    int buildTime = 0;
    int maxBuildableAmount = 0;
    JsonValue limitter;
    std::vector<std::string> missingBuildingDependencyLabels;  // "barracks: 5"
    std::vector<std::string> missing_research_dependencies;

    int count = 0;  // how many are chosen
    int total = 0;  // how many there are
    std::string casualties;

    // These concern the way to the current target.
    double duration = std::numeric_limits<double>::quiet_NaN();
    double durationWithHero = std::numeric_limits<double>::quiet_NaN();
    double distance = std::numeric_limits<double>::quiet_NaN();
};

struct UnitGroundVO : AUnitVo {
    void set_data(Json values) override;
    void parseRawData(Json raw) override;
    int get_requiredCapacity() const override;

    std::string attack_type;  // "hack", "pierce" or "distance"
    int booty = 0;
    int def_distance = 0;
    int def_hack = 0;
    int def_pierce = 0;
    bool isFlying = false;
    bool infantry = false;

private:
    void parseStrengths(Json values);
};

struct UnitNavalVo : AUnitVo {
    void set_data(Json values) override;
    void parseRawData(Json raw) override;
    bool get_isTransport() const override { return capacity > 0; }

    int capacity = 0;
    int defense = 0;
    JsonValue transport;

private:
    void parseStrengths(Json values);
};

struct MilitiaUnitVo : AUnitVo {};
struct UnitHeroVo : AUnitVo {};  // `id` is the hero's type

}  // namespace korvadia
