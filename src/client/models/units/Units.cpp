#include "models/units/Units.h"

#include "models/units/DataUnits.h"

namespace korvadia {

namespace {

std::vector<std::string> textsOf(Json list) {
    std::vector<std::string> texts;
    for (const Json item : list.items()) texts.push_back(item.text());
    return texts;
}

}  // namespace

void AUnitVo::set_data(Json values) {
    attack = values["attack"].integer();
    description = values["description"].text();
    passive = values["passive"].text();
    favor = values["favor"].integer();
    godType = values["god_id"].text();
    kill_points = values["kill_points"].integer();
    population = values["population"].integer();
    research_dependencies = textsOf(values["research_dependencies"]);
    speed = values["speed"].integer();
    resources = ResourcesVo::parse(values["resources"]);
    namePlural = values["name_plural"].text();
    specialAbilities = textsOf(values["special_abilities"]);
    unitFunction = values["unit_function"].text();
    building_dependencies.clear();
    for (const auto& [building, level] : values["building_dependencies"].members())
        building_dependencies.push_back({building, level.integer()});
}

void AUnitVo::setName(int count) { name = DataUnits::getName(id, count); }

void UnitGroundVO::set_data(Json values) {
    AUnitVo::set_data(values);
    attack_type = values["attack_type"].text();
    booty = values["booty"].integer();
    def_distance = values["def_distance"].integer();
    def_hack = values["def_hack"].integer();
    def_pierce = values["def_pierce"].integer();
    isFlying = values["flying"].flag();
    infantry = values["infantry"].flag();
}

void UnitNavalVo::set_data(Json values) {
    AUnitVo::set_data(values);
    capacity = values["capacity"].integer();
    defense = values["defense"].integer();
    transport = JsonValue(values["transport"]);
}

}  // namespace korvadia
