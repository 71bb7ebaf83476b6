#pragma once

#include "models/units/Units.h"

namespace korvadia {

struct UnitsHelper {
    // A new record. An id that is no unit of this world is taken for a hero's; the empty id gives none.
    static Ref<AUnitVo> getAnyUnitAsAUnitVo(std::string_view id);
    static Ref<UnitHeroVo> getHeroAsAUnitVo(std::string_view heroType);
    static std::string getHeroReportsIconTextureId(std::string_view heroType);

    // What is chosen, as a request sends it: {"sword": 10, "archer": 0, "heroes": "atalanta"}.
    static JsonValue convertUnitVectorToParamsObject(const std::vector<Ref<AUnitVo>>& units);
};

}  // namespace korvadia
