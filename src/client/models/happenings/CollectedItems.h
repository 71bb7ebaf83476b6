#pragma once

#include <map>

#include "core/Inject.h"
#include "messages/NavigationObject.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

// How many items of an event the player has found: an amount for the number of each kind.
struct CollectedItems : Counted {
    std::map<int, int> amounts;
};

struct ItemsCollectedNavigationTarget : NavigationTarget {
    explicit ItemsCollectedNavigationTarget(Ref<CollectedItems> items = {}) : items(std::move(items)) {}

    const Ref<CollectedItems> items;
};

// Adds up the items that the player finds for each event, until he is told of them. Units are found one at a time, so
// he is only told after several finds.
class CollectedItemsModel : public Listener, public UpdatableModel {
public:
    void initialize(Json) override { reset(); }  // finds are only reported as changes
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override { _found.clear(), _updatesOfUnits = 0; }

    void add(std::string_view eventType, int kind, int amount);
    // takes the items to tell the player of them; null if it is too early, or there are none
    Ref<CollectedItems> take(std::string_view eventType);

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
