#pragma once

#include <any>
#include <map>
#include <string>

#include "core/Inject.h"
#include "core/Signal.h"

namespace korvadia {

class ScreenInitializedSignal;
struct Session;

// What the player has chosen on pages, but not ordered yet. After a look at other pages it is there again, until the
// player has been back in the town or on the map. A page gives and takes its choice by get_choice() and set_choice().
class KeptChoices : public Listener {
public:
    void postConstruct();
    void reset() { _kept.clear(); }

    // A choice holds for the page's subject, such as another town's id, and usually only for the active town.
    enum Reach { ACTIVE_TOWN, ALL_TOWNS };
    template <class Page>
    void keep(const Page& page, int subject = 0, Reach reach = ACTIVE_TOWN) {
        _kept[keyOf(typeid(Page).name(), subject, reach)] = page.get_choice();
    }
    template <class Page>
    void restore(Page& page, int subject = 0, Reach reach = ACTIVE_TOWN) const {
        const auto kept = _kept.find(keyOf(typeid(Page).name(), subject, reach));
        if (kept != _kept.end()) page.set_choice(std::any_cast<decltype(page.get_choice())>(kept->second));
    }

private:
    std::string keyOf(std::string_view page, int subject, Reach reach) const;

    std::map<std::string, std::any> _kept;
    bool _isAtHome = false;  // no page is open: the town or the map is on show
    Inject<ScreenInitializedSignal> _opening;
    Inject<Session> _session;
};

}  // namespace korvadia
