#include "models/player/KeptChoices.h"

#include <algorithm>

#include "messages/NavigationObject.h"
#include "server/Session.h"
#include "server/sync/FailedOrders.h"

namespace korvadia {

void KeptChoices::postConstruct() {
    _opening->add(this, [this](const Ref<INavigationObject>& way) {
        if (way->get_viewstateId().starts_with(NavigationPath::MAIN)) _kept.clear();
    });
}

void KeptChoices::keep(const DisplayObject& page) {
    const auto isOwn = [&](const auto& entry) { return entry.second.page.get() == &page; };
    const auto own = std::ranges::find_if(_kept, isOwn);
    if (own == _kept.end()) return;  // the player has closed all pages, or opened this one once more
    take(own->second);
    own->second.page = nullptr;
    if (!_failedOrders->get_isSettled()) _kept.erase(own);  // the choice may have been ordered already
}

void KeptChoices::take(Kept& kept) const {
    kept.choice = kept.read();
    kept.townId = get_townId();
}

int KeptChoices::get_townId() const { return _session->activeTownId; }

}  // namespace korvadia
