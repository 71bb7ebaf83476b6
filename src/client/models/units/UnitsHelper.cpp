#include "models/units/UnitsHelper.h"

#include "assets/TextureIdDictionary.h"
#include "models/units/DataUnits.h"

namespace korvadia {

Ref<AUnitVo> UnitsHelper::getAnyUnitAsAUnitVo(std::string_view id) {
    if (auto unit = DataUnits::getUnitByID(id)) return unit;
    return getHeroAsAUnitVo(id);
}

Ref<UnitHeroVo> UnitsHelper::getHeroAsAUnitVo(std::string_view heroType) {
    if (heroType.empty()) return nullptr;
    auto hero = make<UnitHeroVo>();
    hero->id = heroType;
    hero->textureId = getHeroReportsIconTextureId(heroType);
    hero->sortIndex = -1;
    return hero;
}

std::string UnitsHelper::getHeroReportsIconTextureId(std::string_view heroType) {
    const std::string own = "90x90_" + std::string(heroType);
    return TextureIdDictionary::knows(own) ? own : "90x90_unknown";
}

JsonValue UnitsHelper::convertUnitVectorToParamsObject(const std::vector<Ref<AUnitVo>>& units) {
    auto params = JsonValue::object();
    for (const auto& unit : units)
        if (as<UnitHeroVo>(unit) && unit->count > 0)
            params.set("heroes", unit->id);
        else
            params.set(unit->id, unit->count);
    return params;
}

}  // namespace korvadia
