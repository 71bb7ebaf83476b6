/*
 * Gives each view in the tree an entry in one shared table and makes its mediator from the row for
 * the view's exact class. A view goes through entering(), entered(), disposing() and left(), and
 * each step after the first finds the mediator in that table. Rows may come late: map() then takes
 * waiting views through the first two steps.
 */
#include "core/MediatorMap.h"

#include <unordered_map>
#include <vector>

#include "core/Loop.h"

namespace korvadia {

struct MediatorMap::Tables {
    std::unordered_map<const std::type_info*, Row> rows;
    std::unordered_map<EventSource*, Ref<Mediator>> views;  // every view in the display tree; null: it has no mediator
};

MediatorMap::MediatorMap(Injector& injector) : _injector(injector), _tables(std::make_unique<Tables>()) {}
MediatorMap::~MediatorMap() = default;

void MediatorMap::map(const std::type_info& type, const Row& row) {
    _tables->rows.insert_or_assign(&type, row);
    std::vector<EventSource*> present;
    // Collected first, as entering() and the mediators' own code can change `views` during the
    // loop.
    for (auto& [view, mediator] : _tables->views)
        if (!mediator && typeid(*view) == type) present.push_back(view);
    for (auto* view : present) {
        entering(*view);
        entered(*view);
    }
}

Ref<Mediator> MediatorMap::find(EventSource& view) const {
    const auto found = _tables->views.find(&view);
    return found == _tables->views.end() ? nullptr : found->second;
}

void MediatorMap::entering(EventSource& view) {
    // Makes an entry even when there is no row, so that a later map() finds the view.
    auto& present = _tables->views[&view];
    const auto row = _tables->rows.find(&typeid(view));
    if (row == _tables->rows.end() || present) return;
    const Ref<Mediator> mediator = _injector.make(row->second.mediator, {row->second.viewType, row->second.view(view)});
    mediator->_view = &view;
    // Looked up anew: `present` would dangle if making the mediator removed the entry.
    _tables->views[&view] = mediator;
    mediator->preRegister();
}

void MediatorMap::entered(EventSource& view) {
    const auto mediator = find(view);
    if (!mediator || std::exchange(mediator->_isRegistered, true)) return;
    mediator->onRegister();
}

void MediatorMap::disposing(EventSource& view) {
    const auto mediator = find(view);
    if (!mediator || std::exchange(mediator->_isDisposed, true)) return;
    mediator->onDispose();
}

void MediatorMap::left(EventSource& view) {
    const auto mediator = find(view);
    // Erased before the last two calls, so hasMediator() is already false in them.
    _tables->views.erase(&view);
    if (!mediator) return;
    Loop::current().keepForTurn(mediator);
    mediator->preRemove();
    mediator->onRemove();
}

}  // namespace korvadia
