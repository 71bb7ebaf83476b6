/*
 * Makes both maps injectable, announces startup and applies collected wiring rows to the context.
 */
#include "core/Context.h"

#include <utility>

#include "core/BasicWiring.h"

namespace korvadia {

Context::Context() {
    injector.mapValue(commands);
    injector.mapValue(mediators);
}

void Context::completeStartup() {
    // The flag is set before the dispatch, so a listener that calls this again starts no second
    // announcement.
    if (!std::exchange(_isComplete, true)) startupComplete.dispatch();
}

void BasicWiring::apply(Context& context) {
    for (auto& rows : _rows)
        for (auto& row : rows) row.apply(context, row);
}

}  // namespace korvadia
