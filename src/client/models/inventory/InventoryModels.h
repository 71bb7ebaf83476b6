#pragma once

#include "models/inventory/InventoryItems.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

class ToastNotificationSignal;

// A slot of the inventory, and the item in it.
struct InventorySlot : Counted {
    Ref<InventoryItem> item;  // null if the slot is empty
    int cost = 50;            // the price of opening the slot, in gold
    bool isLocked = false;
    bool isActive = false;  // this is the next slot that can be opened
    bool isExtendedSlot = false;
};
using InventorySlots = std::vector<Ref<InventorySlot>>;

template <>
inline Ref<InventoryItem> BaseUpdatableModel<InventoryItem>::parseData(Json record) {
    return InventoryItemFactory::createItem(record);
}

// The items of one inventory. An order's answer brings the changes to the items as news.
class BaseInventoryItemModel : public BaseUpdatableModel<InventoryItem> {
public:
    void initialize(Json initialData) override { BaseUpdatableModel::initialize(initialData[_dataKey]); }

    std::vector<Ref<InventoryItem>> getSortedItems() const;
    // Sorts by name, power and level. Unknown items come last.
    static bool compareInventoryItems(const Ref<InventoryItem>& a, const Ref<InventoryItem>& b);

    void utilize(int inventoryItemId);  // uses the item in the active town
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

// The number of slots, how many of them are open, and the prices of the others.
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
    // by the slot's number, from 1; a slot without a price costs as much as the one before it
    std::map<int, int> _costs;
    Signal<> _updateSignal;
    Inject<InventoryItemModel> _items;
};

}  // namespace korvadia
