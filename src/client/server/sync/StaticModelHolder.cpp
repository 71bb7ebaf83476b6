/*
 * Fills the entered models with a world's initial data, in the order of their entry, and logs a
 * profiler event for each.
 */
#include "server/sync/StaticModelHolder.h"

#include "server/api/ProfilingService.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

void StaticModelHolder::initialize(Json initialData) {
    auto& profiling = _injector->get<ProfilingService>();
    for (const auto model : _models) {
        _injector->get(model).initialize(initialData);
        profiling.logProfilerEvent("GameInitializer", model.maker->type->name);
    }
}

}  // namespace korvadia
