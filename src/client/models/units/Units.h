#pragma once

#include <string>
#include <vector>

#include "core/JsonValue.h"
#include "models/buildings/BuildingStaticData.h"
#include "models/town/ResourcesVo.h"

namespace korvadia {

// A kind of unit with its values in this world, and for how many of them the record stands.
struct AUnitVo : Counted {
    virtual void set_data(Json values);

    void setName(int count = 1);
    bool get_isMythic() const { return !godType.empty(); }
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

    int total = 0;
    std::string casualties;
};

struct UnitGroundVO : AUnitVo {
    void set_data(Json values) override;

    std::string attack_type;  // "hack", "pierce" or "distance"
    int booty = 0;
    int def_distance = 0;
    int def_hack = 0;
    int def_pierce = 0;
    bool isFlying = false;
    bool infantry = false;
};

struct UnitNavalVo : AUnitVo {
    void set_data(Json values) override;
    bool get_isTransport() const { return capacity > 0; }

    int capacity = 0;
    int defense = 0;
    JsonValue transport;
};

struct MilitiaUnitVo : AUnitVo {};

}  // namespace korvadia
