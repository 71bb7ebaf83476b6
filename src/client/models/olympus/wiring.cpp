#include "foundation/Wiring.h"
#include "models/olympus/AllianceCommands.h"
#include "models/olympus/OlympusSignals.h"
#include "models/olympus/OlympusStatusModel.h"
#include "models/olympus/OlympusTemples.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireOlympus(Wiring& wiring) {
    wiring.signal<OlympusMassNotificationHandledSignal>();
    wiring.signal<OlympusStatusRefreshSignal>();
    wiring.signal<OlympusTempleInfoOpenSignal>();
    wiring.model<AllianceCommands>();
    wiring.model<OlympusStatusModel>();
    wiring.model<OlympusTemples>();
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("OlympusStatus", classOf<OlympusStatusModel>);
        models.add("Temples", classOf<OlympusTemples>);
        models.add("Temple", classOf<OlympusTemples>);
        models.add("AllianceCommands", classOf<AllianceCommands>);
        models.add("TempleCommand", classOf<AllianceCommands>);
    });
}

}  // namespace korvadia
