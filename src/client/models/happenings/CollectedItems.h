#pragma once

#include <map>

#include "core/Inject.h"
#include "messages/NavigationObject.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

// What was found of an event's items, by the numbers of their kinds.
struct CollectedItems : Counted {
    std::map<int, int> amounts;
};

struct ItemsCollectedNavigationTarget : NavigationTarget {
    explicit ItemsCollectedNavigationTarget(Ref<CollectedItems> items = {}) : items(std::move(items)) {}

    const Ref<CollectedItems> items;
};

// Adds up what was found of each event until the player is told. Units come one after the other, and are told of when
// there were some.
class CollectedItemsModel : public Listener, public UpdatableModel {
public:
    void initialize(Json) override { reset(); }  // only changes tell of finds
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override { _found.clear(), _updatesOfUnits = 0; }

    void add(std::string_view eventType, int kind, int amount);
    Ref<CollectedItems> take(std::string_view eventType);  // to tell him; none: there is nothing to tell yet

private:
    std::map<std::string_view, Ref<CollectedItems>> _found;
    int _updatesOfUnits = 0;
};

class CollectedIngredientsModel : public Listener, public UpdatableModel {
public:
    void initialize(Json) override {}
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override {}

private:
    Inject<CollectedItemsModel> _items;
};

}  // namespace korvadia
