/*
 * Registers the academy's signal map and models, and adds the two models of town records to the
 * UpdatableModelHolder.
 */
#include "foundation/Wiring.h"
#include "models/academy/BuildingAcademyModel.h"
#include "models/academy/ResearchesModel.h"
#include "server/sync/UpdatableModelHolder.h"

namespace korvadia {

void wireAcademy(Wiring& wiring) {
    wiring.signal<AcademyAPISignalMap>();
    wiring.model<BuildingAcademyModel>();
    wiring.model<ResearchOrderModel>();
    wiring.model<ResearchesModel>();
    wiring.entry<UpdatableModelHolder>([](UpdatableModelHolder& models) {
        models.add("Researches", classOf<ResearchesModel>);
        // The name equals what ResearchOrder::get_notificationType returns, so change both
        // together.
        models.add("ResearchOrder", classOf<ResearchOrderModel>);
    });
}

}  // namespace korvadia
