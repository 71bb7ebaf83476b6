#include "server/StaticModelHolder.h"

#include "server/UpdatableModel.h"
#include "shell/ResetManager.h"

namespace korvadia {

void StaticModelHolder::injected(Injector& injector, ResetManager& resets) {
    _injector = &injector;
    resets.registerForWorldLogoutReset(this, &StaticModelHolder::reset);
}

void StaticModelHolder::initialize(Json initialData) {
    for (const auto model : _models) _injector->get(model).initialize(initialData);
}

void StaticModelHolder::reset() {
    for (const auto model : _models) _injector->get(model).reset();
}

}  // namespace korvadia
