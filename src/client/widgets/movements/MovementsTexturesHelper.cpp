/*
 * Maps command types to texture ids through one constant table. The lookups differ for a type the
 * table lacks: the plain one returns a fixed id, while the small one falls back to the picture of
 * an attack.
 */
#include "widgets/movements/MovementsTexturesHelper.h"

#include <map>

namespace korvadia {

// The keys are views of string literals, which live as long as the program. Several types share a
// picture on purpose of the table: it is keyed by type, not by texture.
static const std::map<std::string_view, std::string> ICON_TEXTURE_IDS{
    {"support", "icon_report_support"},
    {"attack", "icon_report_fight"},
    {"attack_incoming", "icon_report_fight"},
    {"attack_spy", "icon_report_espionage"},
    {"attack_sea", "icon_report_attack_sea"},
    {"attack_land", "icon_report_fight"},
    {"attack_takeover", "icon_report_conquered_town"},
    {"farm_attack", "icon_report_farm_town_attack"},
    {"spying", "icon_report_espionage"},
    {"breakthrough", "icon_report_breakthrough"},
    {"colonization", "icon_report_colonization"},
    {"running_takeover", "icon_report_conquered_town"},
    {"colonization_failed", "icon_report_abort"},
    {"revolt", "icon_report_revolt"},
    {"arising_revolt", "icon_report_arising_revolt"},
    {"running_revolt", "icon_report_running_revolt"},
    {"illusion", "icon_report_illusion"},
    {"abort", "icon_report_abort"},
    {"portal_attack_olympus", "icon_report_fight"},
    {"portal_support_olympus", "icon_report_support"},
};

std::string MovementsTexturesHelper::getCommandTextureById(std::string_view commandType) {
    const auto found = ICON_TEXTURE_IDS.find(commandType);
    return found == ICON_TEXTURE_IDS.end() ? "unknown" : found->second;
}

std::string MovementsTexturesHelper::getSmallCommandTextureById(std::string_view commandType) {
    // An unknown type is replaced before the lookup, so the suffix never lands on "unknown":
    // "revolt" gives "icon_report_revolt_small", an unlisted type "icon_report_fight_small".
    return getCommandTextureById(ICON_TEXTURE_IDS.contains(commandType) ? commandType : "attack") + "_small";
}

}  // namespace korvadia
