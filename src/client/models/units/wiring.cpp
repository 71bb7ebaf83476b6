/*
 * Registers the signal map and the models for units, and adds two of the models to the holder of
 * updatable models under the names "UnitOrder" and "Units".
 */
#include "foundation/Wiring.h"
#include "models/units/RecruitmentModels.h"
#include "models/units/UnitOrderModel.h"
#include "models/units/UnitsModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireUnitModels(Wiring& wiring) {
    wiring.signal<UnitsApiSignalMap>();
    wiring.model<ActivitiesRecruitmentModel>();
    wiring.model<UnitOrderModel>();
    wiring.model<UnitsGroundModel>();
    wiring.model<UnitsModel>();
    wiring.model<UnitsNavalModel>();
    // These names are not the class names, which end in "Model".
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("UnitOrder", classOf<UnitOrderModel>);
        models.add("Units", classOf<UnitsModel>);
    });
}

}  // namespace korvadia
