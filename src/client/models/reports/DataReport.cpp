/*
 * Answers questions about reports by their type, status or class. Icons come from a fixed table,
 * which also decides whether a type is known at all. The classes that can be published come from
 * outside and are kept in a set shared by the whole program, so set_publishableReportClasses must
 * have run before isPublishable can say yes.
 */
#include "models/reports/DataReport.h"

#include <set>
#include <string>

namespace korvadia {

namespace {

// Empty until the classes are set, so nothing is publishable before that. `std::less<>` lets the
// set be searched with a string_view, without building a string for it.
std::set<std::string, std::less<>> publishableClasses;

}  // namespace

// Compares the whole type, so "fight" doesn't match "fight_supporter". The result points to text
// that lives as long as the program, and callers may keep it.
std::string_view DataReport::getIconTextureIdForType(std::string_view type) {
    // A row with an empty icon differs from a missing row: the first makes the type known but
    // without a picture, the second makes it UNKNOWN. A new type therefore needs a row even if it
    // has no icon.
    static constexpr std::pair<std::string_view, std::string_view> ICONS[] = {
        {TYPE_ALLIANCE_INVITATION_FAILED, "icon_report_alliance_invitation_failed"},
        {TYPE_ALLIANCE_WONDER_DAMAGED, "icon_report_alliance_wonder_damaged"},
        {TYPE_ALLIANCE_WONDER_DESTROYED, "icon_report_alliance_wonder_destroyed"},
        {TYPE_ALLIANCE_WONDER_ENDANGERED, "icon_report_alliance_wonder_endangered"},
        {TYPE_ALLIANCE_WONDER_EXPANSION_STOPPED, "icon_report_alliance_wonder_expansion_stopped"},
        {TYPE_ALLIANCE_WONDER_FINISHED, "icon_report_alliance_wonder_finished"},
        {TYPE_ALLIANCE_WONDER_LOST_TOWN, "icon_report_alliance_wonder_lost_town"},
        {TYPE_WONDER_MAX_BUILT, "icon_report_alliance_wonder_finished"},
        {TYPE_WONDER_WON, "icon_report_alliance_wonder_finished"},
        {TYPE_WONDER_UPGRADED, "icon_report_alliance_wonder_finished"},
        {TYPE_BREAK_ALLIANCE_PACT, ""},
        {TYPE_BUY_GOLD, "icon_report_buy_gold"},
        {TYPE_CHARGEBACK, "icon_report_chargeback"},
        {TYPE_COLONIZATION, "icon_report_colonization"},
        {TYPE_CONQUERED_TOWN, "icon_report_conquered_town"},
        {TYPE_FARM_TOWN_ATTACK, "icon_report_farm_town_attack"},
        {TYPE_FIGHT, "icon_report_fight"},
        {TYPE_FIGHT_FOR_SUPPORTERS, "icon_report_fight"},
        {TYPE_FIGHT_SUPPORTER, "icon_report_fight"},
        {TYPE_DEFENSE, ""},
        {TYPE_SUPPORT, "icon_report_support"},
        {TYPE_SUPPORT_FAILED, "icon_report_support"},
        {TYPE_TRADE, ""},
        {TYPE_PEACE, ""},
        {TYPE_POWER_CAST, "icon_report_power_casted"},
        {TYPE_RESURRECTION, "icon_report_resurrection"},
        {TYPE_SEND_SUPPORT_UNITS_BACK, "icon_report_send_support_units_back"},
        {TYPE_SUPPORT_TICKET, "icon_report_support_ticket"},
        {TYPE_ESPIONAGE, "icon_report_espionage"},
        {TYPE_INVITATION_ACCEPTED, "icon_report_invitation_accepted"},
        {TYPE_TERMINATED_REVOLT, "icon_report_terminated_revolt"},
        {TYPE_FINISHED_REVOLT, "icon_report_revolt"},
        {TYPE_LOST_UNITS_IN_GHOST_TOWN, "icon_report_lost_units_in_ghost_town"},
        {TYPE_LOST_UNITS_PART_IN_GHOST_TOWN, "icon_report_lost_units_part_in_ghost_town"},
        {TYPE_ILLUSION, "icon_report_illusion"},
        {TYPE_TRADE_WONDER_PEACE, ""},
        {TYPE_RESERVATION_EXPIRED, "icon_report_reservation"},
        {TYPE_RESERVATION_RUNSOUT, "icon_report_reservation"},
        {TYPE_RESERVATION_UNASSIGNED, "icon_report_reservation"},
        {TYPE_RESERVATION_DELETED, "icon_report_reservation"},
        {TYPE_RESERVATION_TOWN_DISAPPEARED, "icon_report_reservation"},
        {TYPE_RESERVATION_TOWN_DELETED, "icon_report_reservation"},
        {TYPE_RESERVATION_APPROVED_TOWN_OWNER_CHANGED, "icon_report_reservation"},
        {TYPE_RESERVATION_ASSIGNED_TOWN_OWNER_CHANGED, "icon_report_reservation"},
        {TYPE_RESERVATION_SHARE_REQUESTED, "icon_report_reservation"},
        {TYPE_RESERVATION_SHARE_ACCEPTED, "icon_report_reservation"},
        {TYPE_RESERVATION_SHARE_CONFLICTED, "icon_report_reservation"},
        {TYPE_RESERVATION_SHARE_REJECTED, "icon_report_reservation"},
        {TYPE_RESERVATION_SHARE_DELETED, "icon_report_reservation"},
        {TYPE_RESERVATION_SHARE_VIEW_RESTRICTED, "icon_report_reservation"},
        {TYPE_RESERVATION_SHARE_VIEW_GRANTED, "icon_report_reservation"},
        {TYPE_BUG_REPORT_RESPONSE, "icon_report_bug_report_response"},
        {TYPE_ISLAND_QUEST_DISAPPEARED, "icon_report_island_quest_disappeared"},
        {TYPE_REPORT_ALLIANCE_FOUNDER_RIGHTS_GRANTED, "icon_report_alliance_invitation_failed"},
        {TYPE_GOLD_TRADE_OFFER_CANCELED, "icon_report_trade"},
        {TYPE_GHOST_UNITS_FOUGHT, "icon_report_fight"},
        {TYPE_BLOODLUST_EXECUTED, "icon_report_power_casted"},
    };
    for (const auto& [known, icon] : ICONS)
        if (known == type) return icon;
    // Reached by types from the server that have no constant, and also by constants without a row,
    // such as TYPE_FIGHT_PREVENT_CONQUEST.
    return UNKNOWN;
}

// Any status other than new or read gives the text "null", which is neither empty nor a null
// pointer, so a test with empty() doesn't detect it.
std::string_view DataReport::getStatusIconTextureIdForType(std::string_view status) {
    if (status == STATUS_TYPE_NEW) return "hide_post";
    return status == STATUS_TYPE_READ ? "hide_report" : "null";
}

// Replaces the former list instead of adding to it. After "a", "b" and then "b" alone, only "b" is
// publishable; an empty list leaves none.
void DataReport::set_publishableReportClasses(Json classes) {
    publishableClasses.clear();
    for (const Json name : classes.items()) publishableClasses.insert(name.text());
}

// A report without a class is refused before the search, so it stays unpublishable whatever the
// list contains.
bool DataReport::isPublishable(std::string_view reportClass) {
    return !reportClass.empty() && publishableClasses.contains(reportClass);
}

}  // namespace korvadia
