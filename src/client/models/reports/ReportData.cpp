#include "models/reports/ReportData.h"

#include "models/reports/DataReport.h"

namespace korvadia {

ReportPublishingOptions::ReportPublishingOptions(Json options)
    : isToHideAttackUnits(options["hide_att_units"].flag()),
      isToHideDefenseUnits(options["hide_def_units"].flag()),
      isToHideResources(options["hide_resources"].flag()),
      isToHidePaidSilver(options["hide_payed_iron"].flag()),
      isToHideBuildings(options["hide_buildings"].flag()),
      isToHideGod(options["hide_god"].flag()) {}

void ReportData::read(Json entry) {
    if (!entry) return;
    id = entry["id"].integer();
    subject = entry["subject"].text();
    reportType = entry["type"].text();
    reportClass = entry["report_class"].text();
    timestamp = entry["timestamp"].integer();
    fightResultDot = entry["fight_result_dot"].text();
    status = entry["status"].text();
    publicId = entry["public_id"].text();
    if (!status.empty()) iconTextureId = DataReport::getStatusIconTextureIdForType(status);
    changedSignal.dispatch();
}

bool ReportData::get_isPublishable() const { return DataReport::isPublishable(reportClass); }

}  // namespace korvadia
