#include "models/player/KeptChoices.h"

#include "messages/NavigationObject.h"
#include "server/Session.h"

namespace korvadia {

// Clears only when the next page opens, as a closed page keeps its choice while it fades out.
void KeptChoices::postConstruct() {
    _opening->add(this, [this](const Ref<INavigationObject>& way) {
        const bool isHome = way->get_viewstateId().starts_with(NavigationPath::MAIN);
        if (std::exchange(_isAtHome, isHome) && !isHome) _kept.clear();
    });
}

std::string KeptChoices::keyOf(std::string_view page, int subject, Reach reach) const {
    const int town = reach == ALL_TOWNS ? 0 : _session->activeTownId;
    return std::string(page) + " " + std::to_string(subject) + " " + std::to_string(town);
}

}  // namespace korvadia
