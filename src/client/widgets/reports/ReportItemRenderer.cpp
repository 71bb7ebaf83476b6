/*
 * Fills a report's row and chooses the picture for the fight's result from the colour of its dot.
 */
#include "widgets/reports/ReportItemRenderer.h"

#include "foundation/dates/DateUtils.h"

namespace korvadia {

std::string fightResultPicture(std::string_view fightResultDot) {
    if (fightResultDot == "green") return "laurel_bundle";
    if (fightResultDot == "yellow") return "toast_notifications_check";
    return fightResultDot == "red" ? "toast_notifications_cross" : "";
}

void ReportItemRenderer::show(const ReportData& report) {
    // The defaults of the other arguments also clear the result and the badge of a report shown
    // before.
    if (report.isLoading) return showReport({}, {}, {});
    showReport(report.iconTextureId, report.subject, DateUtils::getColloquialDate(report.timestamp),
               fightResultPicture(report.fightResultDot), report.status == ReportData::STATUS_UNREAD);
}

}  // namespace korvadia
