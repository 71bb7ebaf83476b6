#pragma once

#include <algorithm>
#include <string>

#include "core/Number.h"
#include "core/Ref.h"
#include "stage/Markup.h"

namespace korvadia {

// Whatever is shown as an item: one of the inventory, a reward, what a gift has revealed.
struct IStashable : Counted {
    virtual int get_id() const = 0;
    virtual std::string get_textureId() const = 0;
    virtual std::string get_name() const = 0;
    virtual Markup get_description() const = 0;
    virtual Markup get_effects() const = 0;
    Markup get_descriptionAndEffects() const {
        const Markup description = get_description(), effects = get_effects();
        return description == effects ? description : description + Markup(" ") + effects;
    }
    virtual int get_level() const = 0;   // 0: it has none
    virtual int get_amount() const = 0;  // of one level; 0: it has none
    int get_wholeAmount() const { return boundedInt(1.0 * get_amount() * std::max(1, get_level())); }
};

struct InventoryItem : IStashable {
    virtual int get_stackCount() const = 0;
};

}  // namespace korvadia
