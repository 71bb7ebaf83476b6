#pragma once

#include "models/inventory/IStashable.h"
#include "ui/Kit.h"

namespace korvadia {

// An item's picture. Bottom left stands its level, or the mark that the item can be upgraded; bottom right its amount;
// top right how many such items there are.
class PowerIcon : public LayoutGroup {
public:
    PowerIcon() : LayoutGroup(make<AnchorLayout>()) {}

    void set_powerData(const Ref<IStashable>& item);  // null: an empty slot
    static void addLevel(LayoutGroup& picture, int level);
};

}  // namespace korvadia
