#pragma once

#include <algorithm>
#include <string>

#include "core/Number.h"
#include "core/Ref.h"
#include "stage/Markup.h"

namespace korvadia {

// Anything that is shown as an item: in the inventory, as a reward, or in an opened gift.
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
    virtual int get_level() const = 0;   // 0 if the item has no levels
    virtual int get_amount() const = 0;  // for one level; 0 if the item has no amount
    int get_wholeAmount() const { return boundedInt(1.0 * get_amount() * std::max(1, get_level())); }

    bool isTaken = false;  // this was a reward, and the player has used, stored or discarded it
};

struct InventoryItem : IStashable {
    virtual int get_stackCount() const = 0;
};

}  // namespace korvadia
