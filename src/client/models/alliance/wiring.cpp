/*
 * Registers the signals and models of the alliance area, and enters the models that take part of
 * the initial data under the key of that part.
 */
#include "foundation/Wiring.h"

#include "models/alliance/AllianceFinderModel.h"
#include "models/alliance/AllianceModel.h"
#include "models/alliance/AlliancePactsModel.h"
#include "models/alliance/AllianceSignalMaps.h"
#include "server/sync/InitialDataReceivers.h"

namespace korvadia {

void wireAlliance(Wiring& wiring) {
    wiring.signal<UpdateAllianceInformationSignal>();
    wiring.signal<AllianceSignalMap>();
    wiring.signal<AllianceFinderSignalMap>();
    wiring.signal<AlliancePactsSignalMap>();

    wiring.model<AllianceModel>();
    wiring.model<AllianceFinderModel>();
    wiring.model<AlliancePactsModel>();

    wiring.entry<InitialDataReceivers>([](InitialDataReceivers& receivers) {
        // AllianceModel and AlliancePactsModel are entered under separate keys.
        // AllianceFinderModel is registered above but not entered as a receiver here.
        receivers.add<AllianceModel>(InitialDataReceivers::ALLIANCE);
        receivers.add<AlliancePactsModel>(InitialDataReceivers::ALLIANCE_PACTS);
    });
}

}  // namespace korvadia
