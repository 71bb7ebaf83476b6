#pragma once

#include "models/inventory/InventoryItems.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class ToastNotificationSignal;

// A place in the inventory, and what lies there.
struct InventorySlot : Counted {
    Ref<InventoryItem> item;  // none: it is empty
    int cost = 50;            // of opening it, in gold
    bool isLocked = false;
    bool isActive = false;  // it is the next one that can be opened
    bool isExtendedSlot = false;
};
using InventorySlots = std::vector<Ref<InventorySlot>>;

template <>
inline Ref<InventoryItem> BaseUpdatableModel<InventoryItem>::parseData(Json record) {
    return InventoryItemFactory::createItem(record);
}

// The items of one inventory. What becomes of an order is told by the changes that its answer brings.
class BaseInventoryItemModel : public BaseUpdatableModel<InventoryItem> {
public:
    void initialize(Json initialData) override { BaseUpdatableModel::initialize(initialData[_dataKey]); }

    std::vector<Ref<InventoryItem>> getSortedItems() const;
    // By name, power and level; what can't be shown comes last.
    static bool compareInventoryItems(const Ref<InventoryItem>& a, const Ref<InventoryItem>& b);

    void utilize(int inventoryItemId);  // in the active town
    void trash(int inventoryItemId);

protected:
    BaseInventoryItemModel(std::string_view dataKey, std::string_view apiClass)
        : _dataKey(dataKey), _apiClass(apiClass) {}

private:
    void onUtilizeSuccess();

    const std::string_view _dataKey, _apiClass;
    Inject<ToastNotificationSignal> _toast;
};

class InventoryItemModel : public BaseInventoryItemModel {
public:
    InventoryItemModel() : BaseInventoryItemModel("inventory_items", "ApiInventoryItem") {}
};

// The extended inventory has a slot for each item.
class PremiumInventoryItemModel : public BaseInventoryItemModel {
public:
    PremiumInventoryItemModel() : BaseInventoryItemModel("premium_inventory_items", "ApiPremiumInventoryItem") {}

    InventorySlots get_extendedSlots() const;
};

// How many slots there are, how many are open, and what the others cost.
class InventoryModel : public BaseModel, public UpdatableModel {
public:
    static constexpr int MOST_SLOTS = 500;

    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override;

    InventorySlots get_standardSlots();
    void extend();  // buys the next slot

    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    void parseData(Json record);

    int _accessibleSlots = 0, _allSlots = 0;
    std::map<int, int> _costs;  // by the slot's number, from 1; one without a price costs as much as the one before
    Signal<> _updateSignal;
    Inject<InventoryItemModel> _items;
};

}  // namespace korvadia
