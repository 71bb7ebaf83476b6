#pragma once

#include <map>

#include "core/Inject.h"
#include "messages/NavigationObject.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

// What was found of an event's items last, by the numbers of their kinds.
struct CollectedItems : Counted {
    explicit CollectedItems(std::string_view eventType) : eventType(eventType) {}

    const std::string_view eventType;
    std::map<int, int> amounts;
};

class ItemsCollectedSignal : public Signal<Ref<CollectedItems>> {};

struct ItemsCollectedNavigationTarget : NavigationTarget {
    explicit ItemsCollectedNavigationTarget(Ref<CollectedItems> items = {}) : items(std::move(items)) {}

    const Ref<CollectedItems> items;
};

// Pieces of a map, coins, and units. These come one after the other, so that the signal is sent before the last ones:
// the record is the model's own, and changes in place.
class CollectedItemsModel : public Listener, public UpdatableModel {
public:
    void initialize(Json) override { reset(); }  // only changes tell of finds
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override;

private:
    Ref<CollectedItems> _mapPieces, _coins, _units;
    int _updateCounter = 0;  // since the last signal
    Inject<ItemsCollectedSignal> _itemsCollected;
};

class CollectedIngredientsModel : public Listener, public UpdatableModel {
public:
    void initialize(Json) override {}
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override {}

private:
    Inject<ItemsCollectedSignal> _itemsCollected;
};

}  // namespace korvadia
