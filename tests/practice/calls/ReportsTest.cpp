/*
 * Puts a report into the world and takes it through the client's calls: list, read, publish,
 * withdraw, mark and delete.
 */
#include "practice/calls/EveryCall.h"
#include "practice/features/reports/Reports.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfReports) {
    Id report = 0;
    change([&](World& world, Record& player) {
        Record raw = rawReport(world, "support", *world.find("towns", town), *world.find("towns", neighbour));
        raw["units"] = {{"sword", 5}};
        // Keeps the new report's id outside the change, because almost each call below names it.
        report = whole(
            sendReport(world, {{"player_id", whole(player, "id")}, {"type", "support"}, {"raw_report", raw}}), "id");
    });
    ask("ApiReports.getList", {{"status", "all"}, {"folder_id", 0}, {"offset", 0}});
    ask("ApiReports.get", {{"report_id", report}, {"option_report_as_array", true}});
    ask("ApiReports.publishReport", {{"report_id", report}, {"params", Record{{"hide_def_units", true}}}});
    // The public id is read while the report is published, so this must stay between publishReport
    // and unpublishReport.
    const std::string link = ask("ApiReports.getPublic", {{"offset", 0}})["reports"].at(0)["public_id"].text();
    ask("ApiReports.getPublished", {{"public_id", link}});
    ask("ApiReports.unpublishReport", {{"report_id", report}});
    ask("ApiReports.markManyAsRead", {{"report_ids", json::array{report}}});
    // Deletes last, since the other calls need the report to exist.
    ask("ApiReports.deleteMany", {{"report_ids", json::array{report}}});
}

}  // namespace
}  // namespace korvadia::practice
