#include "core/Context.h"

#include <utility>

#include "core/Wiring.h"

namespace korvadia {

Context::Context() {
    injector.mapValue(commands);
    injector.mapValue(mediators);
}

void Context::wire(std::initializer_list<void (*)(Wiring&)> features) {
    Wiring wiring;
    for (auto* wireFeature : features) wireFeature(wiring);
    wiring.apply(*this);
}

void Context::completeStartup() {
    if (!std::exchange(_isComplete, true)) startupComplete.dispatch();
}

void Wiring::apply(Context& context) {
    for (auto& rows : _rows)
        for (auto& row : rows) row.apply(context, row);
}

}  // namespace korvadia
