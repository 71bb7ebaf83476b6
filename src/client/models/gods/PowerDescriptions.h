#pragma once

#include <string>

#include "core/JsonValue.h"
#include "stage/Markup.h"

namespace korvadia {

struct ResourcesVo;

// What is shown of a power. Its values are the "default_values" of its kind, overlaid by its configuration; they stand
// in the texts as "{amount}".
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

    int cf = 0;  // a level that is set from outside; 0: none

private:
    Json valueOf(std::string_view key) const;
    double wholeAmount() const;
    std::string textOf(std::string_view key) const;
    std::string filled(std::string_view field) const;

    // Copies share them, and neither is ever changed.
    JsonValue _record, _configuration;
};

}  // namespace korvadia
