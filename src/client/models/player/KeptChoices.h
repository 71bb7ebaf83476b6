#pragma once

#include <any>
#include <functional>
#include <map>
#include <string>
#include <utility>

#include "core/Inject.h"
#include "core/Signal.h"
#include "stage/LayoutData.h"

namespace korvadia {

class FailedOrders;
class ScreenInitializedSignal;
struct Session;

// What the player has chosen on pages, but not ordered yet. After a look at other pages it is there again, until the
// player goes back to the town or the map. A page gives and takes its choice by get_choice() and set_choice().
class KeptChoices : public Listener {
public:
    // Call `restore` when the page opens, and `keep` when it is taken apart. A choice holds for the page's subject,
    // such as another town's id, and usually only for the active town.
    enum Reach { ACTIVE_TOWN, ALL_TOWNS };
    template <class Page>
    void restore(Page& page, int subject = 0, Reach reach = ACTIVE_TOWN) {
        Kept& kept = _kept[{typeid(Page).name(), subject}];
        if (kept.page.get()) take(kept);  // the earlier page is still on its way out
        if (kept.choice.has_value() && (reach == ALL_TOWNS || kept.townId == get_townId()))
            page.set_choice(std::any_cast<decltype(page.get_choice())>(kept.choice));
        kept.page = &page;
        kept.read = [&page] { return std::any(page.get_choice()); };
    }
    void keep(const DisplayObject& page);

    void postConstruct();
    void reset() { _kept.clear(); }

private:
    struct Kept {
        std::any choice;
        int townId = 0;  // the active town when the choice was taken
        WeakView page;   // while the page is open, its choice is read by `read`
        std::function<std::any()> read;
    };
    void take(Kept& kept) const;
    int get_townId() const;

    std::map<std::pair<std::string, int>, Kept> _kept;  // by the page's class and its subject
    Inject<FailedOrders> _failedOrders;
    Inject<ScreenInitializedSignal> _opening;
    Inject<Session> _session;
};

}  // namespace korvadia
