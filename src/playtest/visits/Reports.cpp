/*
 * Registers one visit for each type of report listed here, and a few that show a report in another
 * place. All of them end in `openReport`, which searches the practice world for a record of the
 * type, copies its id, type and translated subject into a new report, and navigates along the
 * given path with it. The search runs during the visit, so a type without a record in the world
 * "reports" fails only there.
 */
#include "messages/ViewStates.h"
#include "models/reports/ReportNavigationTarget.h"
#include "playtest/Visit.h"
#include "practice/Sayings.h"

namespace korvadia {

namespace {

// Takes the path as an argument, so the same record can be shown as a full screen, as a pop-up or
// in the dialog for publishing.
void openReport(PracticeGame& game, const std::string& type, const NavigationPath& path) {
    const auto report = make<ReportData>();
    // The world's name is the language with a "1" behind it: "de" gives "de1".
    game.servers.visit(game.settings.language + "1", [&](practice::World& world) {
        // The whole table is read without a stop at the first match. If two records share a type,
        // the later one overwrites the id and the subject of the earlier.
        for (const auto& [id, record] : world.table("reports"))
            if (practice::text(record, "type") == type) {
                report->id = static_cast<int>(id);
                report->reportType = type;
                // The subject is translated here, because the record holds it in the language of
                // the servers.
                report->subject = practice::saidIn(world, practice::text(record, "subject"));
            }
    });
    // Zero stands for no match, so a record with the id 0 would count as missing too.
    if (!report->id) throw Miss("The world has no report of the type " + type);
    game.get<NavigationSignal>().dispatch(ReportNavigationTarget::chain(path, report));
}

}  // namespace

// One report of every type.
void visitReports(Visits& visits) {
    // The function copies the type and the path, since both arguments may be gone when the visit
    // runs.
    const auto look = [&](const std::string& name, const std::string& type, const NavigationPath& path) {
        visits.push_back(
            {.name = name, .world = "reports", .go = [=](PracticeGame& game) { openReport(game, type, path); }});
    };
    const std::string detail = "ReportsDetailOverlayScreen";
    // The plain name stands for the type "fight", which is why the list below doesn't contain it.
    look(detail, "fight", ViewStates::REPORT_DETAIL);
    // Puts only the last part of the usual path behind the pop-up's, so the same report opens
    // inside a pop-up.
    look(detail + ".popUp", "fight", ViewStates::POPUP_SCREEN / ViewStates::REPORT_DETAIL.back());
    look("PublishReportScreen", "espionage", ViewStates::PUBLISH_REPORT_DIALOG_POPUP);
    // Each entry is compared with the `type` of the records letter by letter, so it must be
    // spelled as they are. A new entry also needs a record in the world "reports", or its visit
    // ends in a Miss. The empty entry at the end looks for a record whose type is empty.
    constexpr const char* TYPES[] = {"farm_town_attack",
                                     "fight_supporter",
                                     "fight_for_supporters",
                                     "ghost_units_fought",
                                     "bloodlust_executed",
                                     "lost_units_in_ghost_town",
                                     "lost_units_part_in_ghost_town",
                                     "espionage",
                                     "support",
                                     "support_failed",
                                     "send_support_units_back",
                                     "resurrection",
                                     "power_casted",
                                     "illusion",
                                     "reservation_expired",
                                     "reservation_runs_out",
                                     "reservation_unassigned",
                                     "reservation_deleted",
                                     "reservation_town_disappeared",
                                     "reservation_town_deleted",
                                     "reservation_town_owner_approved_changed",
                                     "reservation_town_owner_assigned_changed",
                                     "reservation_share_requested",
                                     "reservation_share_accepted",
                                     "reservation_share_conflicted",
                                     "reservation_share_rejected",
                                     "reservation_share_deleted",
                                     "reservation_share_view_restricted",
                                     "reservation_share_view_granted",
                                     "conquered_town",
                                     "colonization",
                                     "terminated_revolt",
                                     "wonder_won",
                                     "wonder_max_built",
                                     "wonder_upgraded",
                                     "alliance_wonder_damaged",
                                     "alliance_wonder_destroyed",
                                     "alliance_wonder_finished",
                                     "alliance_wonder_expansion_stopped",
                                     "alliance_wonder_lost_town",
                                     "alliance_wonder_endangered",
                                     "alliance_founder_rights_granted",
                                     "alliance_invitation_failed",
                                     "invitation_accepted",
                                     "gold_trade_offer_canceled",
                                     "buy_gold",
                                     "chargeback",
                                     "bug_report_response",
                                     "support_ticket",
                                     "island_quest_disappeared",
                                     "trade",
                                     "peace",
                                     "defense",
                                     "break_alliance_pact",
                                     "finished_revolt",
                                     ""};
    // "trade" gives the name "ReportsDetailOverlayScreen.trade". The empty type is called
    // ".untyped" in the name alone, while the search still gets the empty text. Each entry is made
    // a string here so that it can be tested and joined.
    for (const std::string type : TYPES)
        look(detail + "." + (type.empty() ? "untyped" : type), type, ViewStates::REPORT_DETAIL);
}

}  // namespace korvadia
