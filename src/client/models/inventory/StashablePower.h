#pragma once

#include "models/gods/Power.h"
#include "models/inventory/IStashable.h"

namespace korvadia {

// An item that stands for a power, and takes its texts and values from the power.
template <class Item>
struct PowerAsItem : Item {
    explicit PowerAsItem(Ref<Power> power) : power(std::move(power)) {}

    int get_id() const override { return power->id; }
    std::string get_textureId() const override { return power->get_textureId(); }
    std::string get_name() const override { return power->get_name(); }
    Markup get_description() const override { return power->get_descriptionText(); }
    Markup get_effects() const override { return power->get_effects(); }
    int get_level() const override { return power->get_level(); }
    int get_amount() const override { return power->get_amount(); }

    const Ref<Power> power;
};

struct StashablePower : PowerAsItem<IStashable> {
    using PowerAsItem::PowerAsItem;
    static Ref<StashablePower> parse(Json reward);  // null without a reward, or if its power is unknown
};

}  // namespace korvadia
