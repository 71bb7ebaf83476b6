/*
 * Registers the report signals, models and services and ties two of the models to the server: the
 * static data brings the list of publishable report classes, and updates named
 * "PlayerReportStatus" go to ReportStatusModel.
 */
#include "foundation/Wiring.h"

#include "models/reports/DataReport.h"
#include "models/reports/ReportModel.h"
#include "models/reports/ReportParser.h"
#include "models/reports/ReportStatusModel.h"
#include "server/sync/InitialDataReceivers.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

namespace {

// The list is set through a static function of DataReport, not kept in this listener, so a reset
// has to overwrite it by running initialize with an empty record.
struct PublishableReports : Listener {
    void initialize(Json initialData) { DataReport::set_publishableReportClasses(initialData["publishable_reports"]); }
    void reset() { initialize({}); }
};

}  // namespace

void wireReports(Wiring& wiring) {
    wiring.signal<BadgesSignalMap>();
    wiring.signal<ReportSignalMap>();

    wiring.model<PublishableReports>();
    wiring.model<ReportModel>();
    wiring.model<ReportStatusModel>();
    wiring.service<ReportParser>();
    wiring.service<ReportTexts>();

    wiring.entry<InitialDataReceivers>(
        [](InitialDataReceivers& receivers) { receivers.add<PublishableReports>(InitialDataReceivers::STATIC_DATA); });
    wiring.entry<UpdatableModelHolder>(
        [](UpdatableModelHolder& models) { models.add("PlayerReportStatus", classOf<ReportStatusModel>); });
}

}  // namespace korvadia
