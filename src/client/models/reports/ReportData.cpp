/*
 * Copies the server's JSON into the data of a listed report and into its publishing flags. read
 * takes a whole list entry and tells listeners, while readHead refreshes a few values from the
 * answer about a single report.
 */
#include "models/reports/ReportData.h"

#include "models/reports/DataReport.h"
#include "models/reports/ReportDetailVO.h"

namespace korvadia {

ReportPublishingOptions::ReportPublishingOptions(Json options)
    : isToHideAttackUnits(options["hide_att_units"].flag()),
      isToHideDefenseUnits(options["hide_def_units"].flag()),
      isToHideResources(options["hide_resources"].flag()),
      isToHidePaidSilver(options["hide_payed_iron"].flag()),
      isToHideBuildings(options["hide_buildings"].flag()),
      isToHideGod(options["hide_god"].flag()) {}

ReportData::ReportData(Json entry) { read(entry); }
ReportData::~ReportData() = default;

void ReportData::read(Json entry) {
    // The constructor's default entry is null; such a report keeps the initial values and sends no
    // signal.
    if (!entry) return;
    id = entry["id"].integer();
    subject = entry["subject"].text();
    reportType = entry["type"].text();
    reportClass = entry["report_class"].text();
    timestamp = entry["timestamp"].integer();
    fightResultDot = entry["fight_result_dot"].text();
    status = entry["status"].text();
    publicId = entry["public_id"].text();
    // Without a status the icon stays as it was. ReportModel replaces this icon by that of the
    // report's type.
    if (!status.empty()) iconTextureId = DataReport::getStatusIconTextureIdForType(status);
    changedSignal.dispatch();
}

// Leaves id, status, publicId and the icon alone and dispatches no changedSignal. The type may
// change here, so the caller has to choose the icon again afterwards.
void ReportData::readHead(Json entry) {
    const std::pair<std::string_view, std::string*> texts[] = {{"subject", &subject},
                                                               {"type", &reportType},
                                                               {"report_class", &reportClass},
                                                               {"fight_result_dot", &fightResultDot}};
    for (const auto& [key, text] : texts) *text = entry[key].text(*text);
    timestamp = entry["timestamp"].integer(timestamp);
}

bool ReportData::get_isPublishable() const { return DataReport::isPublishable(reportClass); }

}  // namespace korvadia
