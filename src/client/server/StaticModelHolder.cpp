/*
 * Passes the login data to the listed models in their order and resets them at a logout from the
 * world. `injected` must run first, as both look the models up in its injector.
 */
#include "server/StaticModelHolder.h"

#include "server/ProfilingService.h"
#include "server/UpdatableModel.h"
#include "shell/ResetManager.h"

namespace korvadia {

void StaticModelHolder::injected(Injector& injector, ResetManager& resets) {
    _injector = &injector;
    resets.registerForWorldLogoutReset(this, &StaticModelHolder::reset);
}

void StaticModelHolder::initialize(Json initialData) {
    auto& profiling = _injector->get<ProfilingService>();
    for (const auto model : _models) {
        _injector->get(model).initialize(initialData);
        // Logged after the model is filled, so the time since the previous event shows what this
        // model took.
        profiling.logProfilerEvent("GameInitializer", model.maker->type->name);
    }
}

void StaticModelHolder::reset() {
    for (const auto model : _models) _injector->get(model).reset();
}

}  // namespace korvadia
