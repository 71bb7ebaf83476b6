#pragma once

#include "models/inventory/IStashable.h"
#include "ui/Kit.h"

namespace korvadia {

// An item's picture. In one corner stands its level, or the mark that it can be upgraded; in the other its amount, and
// above that how many such items there are.
class PowerIcon : public LayoutGroup {
public:
    PowerIcon() : LayoutGroup(make<AnchorLayout>()) {}

    void set_powerData(const Ref<IStashable>& item);  // null: an empty slot
    static void addLevel(LayoutGroup& picture, int level);
};

}  // namespace korvadia
