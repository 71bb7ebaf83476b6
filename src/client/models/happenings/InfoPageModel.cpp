/*
 * Builds the info pages from the same "events" list that HappeningModel reads, and lets them
 * announce themselves. A page without a skin borrows that of the active event. HappeningModel must
 * therefore be initialized first, or there is no event to borrow from.
 */
#include "models/happenings/InfoPageModel.h"

#include <algorithm>

#include "models/benefits/Benefit.h"
#include "models/happenings/HappeningModel.h"

namespace korvadia {

void InfoPageModel::initialize(Json initialData) {
    reset();
    const auto event = _happenings->get_activeHappening();
    for (const Json entry : initialData["events"].items()) {
        const auto benefit = Benefit::parse(entry);
        if (!benefit || !benefit->isInfoPage()) continue;
        const Json params = benefit->params;
        const auto page = _factory->createInfoPage(params["type"].text());
        if (!page) continue;
        page->setHappeningTime(benefit->start * 1000, (benefit->endTimeSec - benefit->start) * 1000);
        page->skin = params["skin"].text();
        if (page->skin.empty() && event) page->skin = event->skin;
        page->type = params["type"].text();
        _activeInfoPages.push_back(page);
    }
}

bool InfoPageModel::announce() {
    // Stops at the first page that returns true, so later pages wait for another call.
    return std::ranges::any_of(_activeInfoPages, [](const auto& page) { return page->announce(); });
}

}  // namespace korvadia
