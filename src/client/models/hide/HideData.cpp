/*
 * Turns the server's reply about the hide into its storage values and a list of spy reports.
 */
#include "models/hide/HideData.h"

#include <algorithm>

#include "foundation/dates/DateUtils.h"

namespace korvadia {

Ref<EspionageVO> EspionageVO::parse(Json raw) {
    auto report = make<EspionageVO>();
    report->reportId = raw["id"].integer();
    report->status = raw["status"].text();
    report->subject = raw["subject"].text();
    report->timestamp = raw["timestamp"].integer();
    report->type = raw["type"].text();
    // The text is made once, at parsing, and doesn't change as the report grows older.
    report->dateText = DateUtils::getColloquialDate(report->timestamp);
    return report;
}

Ref<HideData> HideData::parse(Json raw) {
    auto hide = make<HideData>();
    hide->ironStored = raw["iron_stored"].integer();
    hide->maxHideStorage = raw["max_hide_storage"].integer();
    // A negative amount becomes 0, whereas `maxHideStorage` keeps its sign, as a negative value
    // there means that the storage is infinite.
    hide->maxIronToStore = std::max(0, raw["max_iron_to_store"].integer());
    hide->espionageVOList = raw["last_espionage_reports"].listOf<EspionageVO>();
    return hide;
}

}  // namespace korvadia
