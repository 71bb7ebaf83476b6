#pragma once

#include <string>

#include "core/JsonValue.h"
#include "stage/Markup.h"

namespace korvadia {

struct ResourcesVo;

// The texts and picture of a power. The texts contain values, written "{amount}": they come from the power's
// configuration, or else from the "default_values" of its kind.
class PowerDescriptions {
public:
    void setStaticData(JsonValue record) { _record = std::move(record); }
    void setDynamicData(Json configuration) { _configuration = JsonValue(configuration); }

    std::string get_name() const { return filled("name"); }
    Markup get_description() const { return Markup::written(filled("description")); }
    Markup get_effects() const { return Markup::written(filled("effect_description")); }
    std::string get_textureId() const;

    int get_level() const { return valueOf("level").integer(); }
    int get_amount() const { return valueOf("amount").integer(); }  // of one level
    std::string get_subType() const { return valueOf("type").text(); }
    bool get_isUnitTypePower() const;
    bool get_isBattlepointBonusPower() const { return valueOf("limit").has("battlepoints"); }
    Ref<ResourcesVo> get_resourcesElement() const;
    Json get_metaDefaults() const { return _record["default_values"]; }

    int cf = 0;  // a level that replaces the configuration's; 0: none

private:
    Json valueOf(std::string_view key) const;
    double wholeAmount() const;
    std::string textOf(std::string_view key) const;
    std::string filled(std::string_view field) const;

    // Copies of this object share these values, so they must never be changed in place.
    JsonValue _record, _configuration;
};

}  // namespace korvadia
