/*
 * Fills unit records from JSON and works out the values that depend on several fields. Land units
 * and ships extend both ways of reading: `AUnitVo` first takes the common fields, then
 * `parseStrengths` takes those of the subtype. Lists are replaced rather than extended, so a
 * record can be filled more than once.
 */
#include "models/units/Units.h"

#include "foundation/dates/DateUtils.h"
#include "models/units/DataUnits.h"

namespace korvadia {

namespace {

std::vector<std::string> textsOf(Json list) {
    std::vector<std::string> texts;
    for (const Json item : list.items()) texts.push_back(item.text());
    return texts;
}

}  // namespace

// Doesn't touch `id`, `name` or `sortIndex`, so they have to be set separately.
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

void AUnitVo::parseRawData(Json raw) {
    // Without an entry the record stays as it was. The overrides repeat this test before they read
    // the strengths.
    if (!raw) return;
    id = raw["id"].text();
    name = raw["name"].text();
    attack = raw["attack"].integer();
    favor = raw["favor"].integer();
    population = raw["population"].integer();
    speed = raw["speed"].integer();
    resources = ResourcesVo::parse(raw["resources"]);
    buildTime = raw["build_time"].integer();
    maxBuildableAmount = raw["max_build"].integer();
    limitter = JsonValue(raw["limitter"]);
    missingBuildingDependencyLabels.clear();
    // These labels show the building's id, not its name as in the recruitment models.
    for (const auto& [building, level] : raw["missing_building_dependencies"].members())
        missingBuildingDependencyLabels.push_back(building + ": " + level.text());
    missing_research_dependencies = textsOf(raw["missing_research_dependencies"]);
    count = raw["count"].integer();
    total = raw["total"].integer();
}

std::string AUnitVo::get_formattedBuildTime() const {
    // 90 seconds for each of at most 10 units give 900 seconds. The product is a double because it
    // could overflow an int.
    return DateUtils::convertSecondsToFormattedString(double(buildTime) * maxBuildableAmount);
}

// Needs `id` to be set, as the name is looked up by it.
void AUnitVo::setName(int count) { name = DataUnits::getName(id, count); }

void UnitGroundVO::set_data(Json values) {
    AUnitVo::set_data(values);
    parseStrengths(values);
    // These two flags are read only here, so `parseRawData` leaves them as they were.
    isFlying = values["flying"].flag();
    infantry = values["infantry"].flag();
}

void UnitGroundVO::parseRawData(Json raw) {
    AUnitVo::parseRawData(raw);
    if (raw) parseStrengths(raw);
}

void UnitGroundVO::parseStrengths(Json values) {
    attack_type = values["attack_type"].text();
    booty = values["booty"].integer();
    def_distance = values["def_distance"].integer();
    def_hack = values["def_hack"].integer();
    def_pierce = values["def_pierce"].integer();
}

int UnitGroundVO::get_requiredCapacity() const {
    if (count <= 0 || isFlying) return 0;
    // Spartoi take one place each, whatever their population: 10 of them need 10 places, while 10
    // other units with a population of 3 need 30.
    return id == DataUnits::SPARTOI ? count : boundedInt(double(count) * population);
}

void UnitNavalVo::set_data(Json values) {
    AUnitVo::set_data(values);
    parseStrengths(values);
}

void UnitNavalVo::parseRawData(Json raw) {
    AUnitVo::parseRawData(raw);
    if (raw) parseStrengths(raw);
}

void UnitNavalVo::parseStrengths(Json values) {
    // `get_isTransport` goes by this number, not by `transport`.
    capacity = values["capacity"].integer();
    defense = values["defense"].integer();
    transport = JsonValue(values["transport"]);
}

}  // namespace korvadia
