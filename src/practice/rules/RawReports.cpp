#include <map>

#include "practice/rules/Records.h"

namespace korvadia::practice {
namespace {

// Each is a link in the report's head.
std::string headersOf(std::initializer_list<std::string> keys) {
    std::string fields;
    for (const std::string& key : keys) fields += key + "_name:text, " + key + "_id:int, " + key + "_is_quest:bool, ";
    return fields;
}

std::string partyOf(const std::string& role) { return headersOf({role, role + "_town", role + "_alliance"}); }

std::map<std::string_view, Shape> makeRawReportShapes() {
    const std::string goal = headersOf({"defender_town", "defender_alliance"}) + "recipient_town_is_quest:bool, ";
    const std::string both = partyOf("attacker") + headersOf({"defender"}) + goal;
    const std::string goods = "(wood:number, stone:number, iron:number), ";
    const std::pair<std::string_view, std::string> fields[] = {
        {"fight", both + "booty?" + goods +
                      "attacker_hero_levels{}:int, attacker_units_before_fight{}:int, defender_hero_levels{}:int, "
                      "defender_units_before_fight{}:int, defender_town_is_attack_spot:bool, "
                      "conquest_denied_reason:text|null, no_conquest_blessed_town:bool, aroused_revolt:bool, "
                      "favor_looted:int, attacker_max_load:int, killpoints{}:int, result(att_units{}{}:int, "
                      "def_units{}{}:int, morale:number, luck:number, conquest_finished_at:int, wall_old:int, "
                      "wall_new:int, strategies[]:text, command_type:text, casted_power_on_command:text|bool)"},
        {"fight_for_supporters", both + "killpoints{}:int, units_before_fight{}:int, casualties{}:int"},
        {"espionage", both + "resources?" + goods +
                          "defender_town_god_id?:text, buildings?{}:int, units?{}:int, payed_iron:int, "
                          "espionage_storage_left:int, created_by:text"},
        {"support", partyOf("sender") + headersOf({"recipient"}) + goal + "units{}:int"},
        {"power_casted", partyOf("caster") + headersOf({"target_player", "target_town", "target_alliance"}) +
                             "added_resources?" + goods +
                             "power_id:text, configuration:object|null, id?:int, end_at?:int|null, extended?:int, "
                             "stashable?:bool, new_units?{}:int, building_name?:text, new_building_level?:int, "
                             "new_wall_level?:int"},
        {"illusion", both + "wisdom_used:bool"},
        {"conquered_town", both + "is_temple:bool"},
        {"colonization", partyOf("attacker") +
                             "type:text, failed:bool, duration?:number, new_town_name?:text, new_town_id?:int, "
                             "new_town_is_quest?:bool"},
        {"terminated_revolt", "is_temple:bool, town_id:int, town_name:text"}};
    std::map<std::string_view, Shape> shapes;
    for (const auto& [type, description] : fields) shapes.emplace(type, Shape(description));
    return shapes;
}

}  // namespace

const Shape* rawReportShape(std::string_view type) {
    static const std::map<std::string_view, Shape> shapes = makeRawReportShapes();
    const auto found = shapes.find(type);
    return found == shapes.end() ? nullptr : &found->second;
}

}  // namespace korvadia::practice
