/*
 * Climbs from a view through its parents and hands the retry offer to the nearest one that takes
 * it; if none does, nothing happens.
 */
#include "assets/ViewContracts.h"

#include "stage/Container.h"

namespace korvadia {

void IRetryOffering::offerAround(EventSource& view, bool hasFailed) {
    for (auto* part = dynamic_cast<DisplayObject*>(&view); part; part = part->get_parent())
        if (auto* const page = dynamic_cast<IRetryOffering*>(part)) return page->offerRetry(hasFailed);
}

}  // namespace korvadia
