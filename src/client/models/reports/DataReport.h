/*
 * Holds the words by which reports are told apart, and the lookups that use them. The type
 * constants are the keys of the icon table, and that table in turn defines which types count as
 * known. Status has a lookup of its own, and subtypes are only named here. Whether a report can be
 * published depends on its class instead, against a list that is set at run time and shared by all
 * callers, since everything in the struct is static.
 */
#pragma once

#include <string_view>

#include "core/Json.h"

namespace korvadia {

// The types of reports, their icons, and which reports can be published in this world.
struct DataReport {
    // A result of the icon lookup, not a type of report. No icon in the table may have this name,
    // or its type would count as unknown.
    static constexpr std::string_view UNKNOWN = "unknown";
    // A second word beside the type; none of the lookups below takes it into account.
    static constexpr std::string_view SUBTYPE_FINISHED = "finished", SUBTYPE_ARRIVED = "arrived",
                                      SUBTYPE_FAILED = "failed", SUBTYPE_ATTACKER = "attacker",
                                      SUBTYPE_DEFENDER = "defender";
    // The two statuses that have an icon of their own in getStatusIconTextureIdForType.
    static constexpr std::string_view STATUS_TYPE_NEW = "new", STATUS_TYPE_READ = "read";

    // Has no row in the icon table, so isReportTypeKnown says no, unlike for the failed invitation
    // below.
    static constexpr std::string_view TYPE_ALLIANCE_INVITATION = "alliance_invitation";
    static constexpr std::string_view TYPE_ALLIANCE_INVITATION_FAILED = "alliance_invitation_failed";
    // This type and the next two, all about pacts, have no row in the icon table and count as
    // unknown.
    static constexpr std::string_view TYPE_ALLIANCE_PACT_CONFIRMATION = "alliance_pact_confirmation";
    static constexpr std::string_view TYPE_ALLIANCE_PACT_INVITATION_CANCEL = "alliance_pact_invitation_cancel";
    static constexpr std::string_view TYPE_ALLIANCE_PACT_INVITATION = "alliance_pact_invitation";
    static constexpr std::string_view TYPE_ALLIANCE_WONDER_DAMAGED = "alliance_wonder_damaged";
    static constexpr std::string_view TYPE_ALLIANCE_WONDER_DESTROYED = "alliance_wonder_destroyed";
    static constexpr std::string_view TYPE_ALLIANCE_WONDER_ENDANGERED = "alliance_wonder_endangered";
    static constexpr std::string_view TYPE_ALLIANCE_WONDER_EXPANSION_STOPPED = "alliance_wonder_expansion_stopped";
    static constexpr std::string_view TYPE_ALLIANCE_WONDER_FINISHED = "alliance_wonder_finished";
    static constexpr std::string_view TYPE_ALLIANCE_WONDER_LOST_TOWN = "alliance_wonder_lost_town";
    // This type and the next two share the icon of TYPE_ALLIANCE_WONDER_FINISHED.
    static constexpr std::string_view TYPE_WONDER_MAX_BUILT = "wonder_max_built";
    static constexpr std::string_view TYPE_WONDER_WON = "wonder_won";
    static constexpr std::string_view TYPE_WONDER_UPGRADED = "wonder_upgraded";
    // Known but without an icon: the lookup returns an empty text. The same goes for TYPE_DEFENSE,
    // TYPE_TRADE and TYPE_PEACE.
    static constexpr std::string_view TYPE_BREAK_ALLIANCE_PACT = "break_alliance_pact";
    static constexpr std::string_view TYPE_BUY_GOLD = "buy_gold";
    static constexpr std::string_view TYPE_CHARGEBACK = "chargeback";
    static constexpr std::string_view TYPE_COLONIZATION = "colonization";
    static constexpr std::string_view TYPE_CONQUERED_TOWN = "conquered_town";
    static constexpr std::string_view TYPE_FARM_TOWN_ATTACK = "farm_town_attack";
    static constexpr std::string_view TYPE_FIGHT = "fight";
    // Shares the icon of TYPE_FIGHT, as do TYPE_FIGHT_SUPPORTER and TYPE_GHOST_UNITS_FOUGHT.
    static constexpr std::string_view TYPE_FIGHT_FOR_SUPPORTERS = "fight_for_supporters";
    static constexpr std::string_view TYPE_FIGHT_SUPPORTER = "fight_supporter";
    static constexpr std::string_view TYPE_DEFENSE = "defense";
    static constexpr std::string_view TYPE_SUPPORT = "support";
    // Shows the same icon as TYPE_SUPPORT, so the picture alone doesn't tell the player that the
    // support failed.
    static constexpr std::string_view TYPE_SUPPORT_FAILED = "support_failed";
    static constexpr std::string_view TYPE_TRADE = "trade";
    static constexpr std::string_view TYPE_PEACE = "peace";
    // The value ends in "casted", unlike the constant; comparisons go by the value.
    static constexpr std::string_view TYPE_POWER_CAST = "power_casted";
    static constexpr std::string_view TYPE_RESURRECTION = "resurrection";
    static constexpr std::string_view TYPE_SEND_SUPPORT_UNITS_BACK = "send_support_units_back";
    static constexpr std::string_view TYPE_SUPPORT_TICKET = "support_ticket";
    static constexpr std::string_view TYPE_ESPIONAGE = "espionage";
    static constexpr std::string_view TYPE_INVITATION_ACCEPTED = "invitation_accepted";
    static constexpr std::string_view TYPE_TERMINATED_REVOLT = "terminated_revolt";
    // Its icon is "icon_report_revolt", so an icon's name can't be derived from the type by a
    // fixed rule.
    static constexpr std::string_view TYPE_FINISHED_REVOLT = "finished_revolt";
    static constexpr std::string_view TYPE_LOST_UNITS_IN_GHOST_TOWN = "lost_units_in_ghost_town";
    static constexpr std::string_view TYPE_LOST_UNITS_PART_IN_GHOST_TOWN = "lost_units_part_in_ghost_town";
    static constexpr std::string_view TYPE_ILLUSION = "illusion";
    static constexpr std::string_view TYPE_TRADE_WONDER_PEACE = "";
    // All reservation types, down to TYPE_RESERVATION_SHARE_VIEW_GRANTED, lead to one common icon,
    // but each still needs its own row, because the table is searched for the exact type.
    static constexpr std::string_view TYPE_RESERVATION_EXPIRED = "reservation_expired";
    // The value is written "runs_out", with an underscore that the constant lacks.
    static constexpr std::string_view TYPE_RESERVATION_RUNSOUT = "reservation_runs_out";
    static constexpr std::string_view TYPE_RESERVATION_UNASSIGNED = "reservation_unassigned";
    static constexpr std::string_view TYPE_RESERVATION_DELETED = "reservation_deleted";
    static constexpr std::string_view TYPE_RESERVATION_TOWN_DISAPPEARED = "reservation_town_disappeared";
    static constexpr std::string_view TYPE_RESERVATION_TOWN_DELETED = "reservation_town_deleted";
    // Constant and value order their words differently: the value puts "approved" after
    // "town_owner". The next constant does the same with "assigned".
    static constexpr std::string_view TYPE_RESERVATION_APPROVED_TOWN_OWNER_CHANGED =
        "reservation_town_owner_approved_changed";
    static constexpr std::string_view TYPE_RESERVATION_ASSIGNED_TOWN_OWNER_CHANGED =
        "reservation_town_owner_assigned_changed";
    static constexpr std::string_view TYPE_RESERVATION_SHARE_REQUESTED = "reservation_share_requested";
    static constexpr std::string_view TYPE_RESERVATION_SHARE_ACCEPTED = "reservation_share_accepted";
    static constexpr std::string_view TYPE_RESERVATION_SHARE_CONFLICTED = "reservation_share_conflicted";
    static constexpr std::string_view TYPE_RESERVATION_SHARE_REJECTED = "reservation_share_rejected";
    static constexpr std::string_view TYPE_RESERVATION_SHARE_DELETED = "reservation_share_deleted";
    static constexpr std::string_view TYPE_RESERVATION_SHARE_VIEW_RESTRICTED = "reservation_share_view_restricted";
    static constexpr std::string_view TYPE_RESERVATION_SHARE_VIEW_GRANTED = "reservation_share_view_granted";
    static constexpr std::string_view TYPE_BUG_REPORT_RESPONSE = "bug_report_response";
    static constexpr std::string_view TYPE_ISLAND_QUEST_DISAPPEARED = "island_quest_disappeared";
    // Has no row in the icon table, so reports of this type count as unknown although the type is
    // named here.
    static constexpr std::string_view TYPE_FIGHT_PREVENT_CONQUEST = "fight_prevent_conquest";
    // The value lacks the "report" that the constant has.
    static constexpr std::string_view TYPE_REPORT_ALLIANCE_FOUNDER_RIGHTS_GRANTED = "alliance_founder_rights_granted";
    // Uses the icon "icon_report_trade", while TYPE_TRADE itself has none.
    static constexpr std::string_view TYPE_GOLD_TRADE_OFFER_CANCELED = "gold_trade_offer_canceled";
    static constexpr std::string_view TYPE_GHOST_UNITS_FOUGHT = "ghost_units_fought";
    // Shares the icon of TYPE_POWER_CAST.
    static constexpr std::string_view TYPE_BLOODLUST_EXECUTED = "bloodlust_executed";

    // Empty if the type has no icon, UNKNOWN if the game can't show such reports.
    static std::string_view getIconTextureIdForType(std::string_view type);
    // A type with an empty icon is known too, since only UNKNOWN counts as a no. Testing the icon
    // for emptiness instead would turn away trades and peace reports.
    static bool isReportTypeKnown(std::string_view type) { return getIconTextureIdForType(type) != UNKNOWN; }
    static std::string_view getStatusIconTextureIdForType(std::string_view status);

    // Takes the complete list each time; classes that are missing from it stop being publishable.
    static void set_publishableReportClasses(Json classes);
    // Expects the class of a report, which is a different word from the TYPE_ constants above and
    // isn't checked against them.
    static bool isPublishable(std::string_view reportClass);
};

}  // namespace korvadia
