#pragma once

#include "core/Json.h"
#include "models/inventory/StashablePower.h"

namespace korvadia {

// A power that waits in the inventory.
class PowerInventoryItem : public PowerAsItem<InventoryItem> {
public:
    PowerInventoryItem(Ref<Power> power, Json record)
        : PowerAsItem(std::move(power)), _stackCount(record["count"].integer(1)) {}
    static std::string getPowerType(Json record);  // empty if the record names no power

    int get_stackCount() const override { return _stackCount; }
    std::string get_unitPowerSubType() const;

private:
    int _stackCount;
};

// An item that the game doesn't know. It can still be used or thrown away. Without a record it is only an icon.
class UnknownItem : public InventoryItem {
public:
    explicit UnknownItem(Json record = {})
        : type(record["type"].text()), _itemId(record["id"].integer()), _level(record["level"].integer()) {}

    int get_id() const override { return _itemId; }
    std::string get_textureId() const override { return _textureId; }
    void set_textureId(std::string textureId) { _textureId = std::move(textureId); }
    std::string get_name() const override;
    Markup get_description() const override;
    Markup get_effects() const override { return get_description(); }
    int get_level() const override { return _level; }
    int get_amount() const override { return 0; }
    int get_stackCount() const override { return 1; }

    const std::string type;

private:
    int _itemId;
    int _level;
    std::string _textureId = "unknown";
};

// An item as a reward that wasn't taken yet. Until then the reward's id names it.
struct WonItem : IStashable {
    WonItem(int rewardId, Ref<InventoryItem> item) : rewardId(rewardId), item(std::move(item)) {}

    int get_id() const override { return rewardId; }
    std::string get_textureId() const override { return item->get_textureId(); }
    std::string get_name() const override { return item->get_name(); }
    Markup get_description() const override { return item->get_description(); }
    Markup get_effects() const override { return item->get_effects(); }
    int get_level() const override { return item->get_level(); }
    int get_amount() const override { return item->get_amount(); }

    const int rewardId;
    const Ref<InventoryItem> item;
};

Ref<Power> powerOf(const Ref<IStashable>& item);  // null if the item is no power

struct InventoryItemFactory {
    static Ref<InventoryItem> createItem(Json record);  // never null
};

}  // namespace korvadia
