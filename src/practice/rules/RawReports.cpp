/*
 * Describes which members the raw data of each kind of report has, and finds that description by
 * the report's type. The descriptions are put together from text fragments for the parts that many
 * reports share, then turned into Shape objects and kept in maps. rawReportShape builds the maps
 * on its first call and later just searches them. That first call has to come after the strings at
 * namespace scope are initialized, so not from the initializer of a global in another file.
 */
#include <map>

#include "practice/rules/Records.h"

namespace korvadia::practice {
namespace {

// The members for links in the report's head.
std::string headersOf(std::initializer_list<std::string> keys) {
    // The key "defender" gives "defender_name:text, defender_id:int, defender_is_quest:bool, ".
    // The closing comma and space let fragments be joined without separators, so the other
    // fragments that are followed by more end in the same way.
    std::string fields;
    for (const std::string& key : keys) fields += key + "_name:text, " + key + "_id:int, " + key + "_is_quest:bool, ";
    return fields;
}

// Three keys with three members each, so nine members for one role.
std::string partyOf(const std::string& role) { return headersOf({role, role + "_town", role + "_alliance"}); }

// The members for a town, player or alliance that is only named.
std::string named(const std::string& key) { return key + "_id:int, " + key + "_name:text, "; }

using Shapes = std::map<std::string_view, Shape>;

// The keys are views, so the types must be string literals; a temporary string would leave the map
// with a dangling key.
Shapes shapesOf(std::initializer_list<std::pair<std::string_view, std::string>> fields) {
    Shapes shapes;
    // emplace keeps the entry that is already there, so of two rows with the same type the first
    // would win without notice.
    for (const auto& [type, description] : fields) shapes.emplace(type, Shape(description));
    return shapes;
}

// Has to stay above the next two strings, which are initialized after it and copy its text.
const std::string goal = headersOf({"defender_town", "defender_alliance"}) + "recipient_town_is_quest:bool, ";
const std::string bothSides = partyOf("attacker") + headersOf({"defender"}) + goal;
// The receiving town and alliance are still called defender_town and defender_alliance here, as
// they come from goal; just the recipient itself has a name of its own.
const std::string supportSides = partyOf("sender") + headersOf({"recipient"}) + goal;
// Lists the same member in two forms, as none and as numbers under {}.
const std::string defenders = "defender_units_before_fight:none, defender_units_before_fight{}:int, ";
// Starts with a bracket because it continues a member's name: "booty?" + goods reads
// "booty?(wood:number, ...), ".
const std::string goods = "(wood:number, stone:number, iron:number), ";

Shapes troopReports() {
    return shapesOf(
        {{"fight",
          bothSides + defenders + "booty?" + goods +
              "attacker_hero_levels{}:int, attacker_units_before_fight(ghosts?{}:int, {}:int), "
              "defender_hero_levels{}:int, defender_town_is_attack_spot:bool, conquest_denied_reason:prose|null, "
              "no_conquest_blessed_town:bool, aroused_revolt:bool, favor_looted:int, attacker_max_load:int, "
              "killpoints{}:int, result(att_units{}(ghosts?{}:int, {}:int), def_units{}{}:int, "
              "morale:number, luck:number, conquest_finished_at:int, wall_old:int, wall_new:int, "
              "strategies[]:text, command_type:text, casted_power_on_command:text|bool, "
              "building_damage?(building:text, level_old:int, level_new:int, is_town_blessed:bool))"},
         {"farm_town_attack", bothSides + defenders +
                                  "attacker_units_before_fight{}:int, "
                                  "result(att_units{}{}:int, def_units{}{}:int, wall_old:int, wall_new:int)"},
         {"fight_supporter",
          bothSides + "killpoints{}:int, supporter_towns{}(name:text, units_before{}:int, casualties{}:int)"},
         {"fight_for_supporters", bothSides + "killpoints{}:int, units_before_fight{}:int, casualties{}:int"},
         {"ghost_units_fought", "disappeared_units{}:int"},
         {"bloodlust_executed", "fury:number"},
         {"lost_units_in_ghost_town", named("home_town") + "units{}:int"},
         {"lost_units_part_in_ghost_town", named("ghost_town") + named("home_town") + "units{}:int"},
         {"espionage", bothSides + "resources?" + goods +
                           "defender_town_god_id?:text, buildings?{}:int, units?:none, units?{}:int, payed_iron:int, "
                           "payed_iron_bonus?:int, espionage_storage_left:int, created_by:text"},
         {"support", supportSides + "units{}:int"},
         {"support_failed", supportSides},
         {"send_support_units_back", named("current_town") + "units{}:int, player_id:int|null, player_name:text"}});
}

Shapes otherReports() {
    return shapesOf(
        {{"resurrection", "resurrected_units{}:int"},
         {"power_casted", partyOf("caster") + headersOf({"target_player", "target_town", "target_alliance"}) +
                              "added_resources?" + goods +
                              "power_id:text, configuration:object|null, id?:int, end_at?:int|null, extended?:int, "
                              "stashable?:bool, units_diff?{}:int, new_units?{}:int, espied_units?{}:int, "
                              "building_name?:text, new_building_level?:int, burned_favor?:number, "
                              "new_wall_level?:int"},
         {"illusion", bothSides + "wisdom_used:bool"},
         {"conquered_town", bothSides + "is_temple:bool"},
         {"colonization", partyOf("attacker") + headersOf({"new_town"}) + "type:text, failed:bool, duration?:number"},
         {"terminated_revolt", named("town") +
                                   "is_temple:bool, size?:text, god?:text, left_alliance?:bool, "
                                   "trigger_player_id?:int, trigger_player_name?:text, disbanded_alliance?:bool"},
         {"alliance_founder_rights_granted", "days_inactive:int"},
         {"alliance_invitation_failed", named("alliance")},
         {"invitation_accepted", named("mentee") + "world_name:text"},
         {"gold_trade_offer_canceled", "gold_credited:int, resource_data{}(wood:int, stone:int, iron:int)"},
         {"buy_gold", "gold:int"},
         {"chargeback", "player_name:text, storno_date:number, storno_info_link:text"},
         {"bug_report_response", "answer_text:prose"},
         {"support_ticket", "player_name:text, link:text"},
         {"island_quest_disappeared", "island_quest_name:prose"}});
}

// Three of these reports depend on the rules of the end game.
Shapes wonderReports(bool hasNewEndgame) {
    // The fragments own, at and wonder end in a comma and can be followed by more; stage and place
    // don't, so they have to come last.
    const std::string own = "is_own_alliance:bool, ", at = "island_x:int, island_y:int, ";
    const std::string wonder = "wonder_island_id:int, wonder_name:prose, ", stage = "wonder_expansion_stage:int";
    const std::string place = wonder + at + "island_type:int";
    return shapesOf(
        {{"wonder_won", own + named("alliance")},
         {"wonder_max_built", own + named("alliance")},
         {"wonder_upgraded",
          headersOf({"alliance"}) + at + "island_id:int, islandX:int, islandY:int, old_level:int, new_level:int"},
         {"alliance_wonder_damaged",
          hasNewEndgame ? own + named("defender_alliance") + at + "island_id:int, old_level:int, new_level:int"
                        : wonder + stage},
         {"alliance_wonder_destroyed", hasNewEndgame ? own + named("alliance") + at + "island_id:int" : place},
         {"alliance_wonder_finished", hasNewEndgame ? own + named("alliance") + at + "wonder_island_id:int" : wonder},
         {"alliance_wonder_expansion_stopped", named("alliance") + wonder + stage},
         {"alliance_wonder_lost_town", place},
         {"alliance_wonder_endangered", named("player") + "wonder_town_data[](" + named("town") + at +
                                            "island_id:int, island_type:int, wonder_type:text)"}});
}

}  // namespace

// Gives null for an unknown type. Otherwise the pointer leads into a static map that isn't changed
// any more, so it stays valid and the caller mustn't delete it.
const Shape* rawReportShape(std::string_view type, bool hasNewEndgame) {
    static const Shapes all[] = {troopReports(), otherReports(), wonderReports(false)}, news = wonderReports(true);
    // Has to come before the loop, since the third map in all knows the same types in their old
    // form. With the new end game, alliance_wonder_finished is found here, while fight isn't and
    // goes on to the loop.
    if (const auto found = news.find(type); hasNewEndgame && found != news.end()) return &found->second;
    for (const Shapes& shapes : all)
        if (const auto found = shapes.find(type); found != shapes.end()) return &found->second;
    return nullptr;
}

}  // namespace korvadia::practice
