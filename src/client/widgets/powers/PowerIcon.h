#pragma once

#include "models/inventory/IStashable.h"
#include "ui/Kit.h"

namespace korvadia {

// An item's picture, with its level or the mark that it can be upgraded in one corner, and its amount in the other.
// Above that is how many of it lie there.
class PowerIcon : public LayoutGroup {
public:
    PowerIcon() : LayoutGroup(make<AnchorLayout>()) {}

    void set_powerData(const Ref<IStashable>& item);  // none: it is empty
    static void addLevel(LayoutGroup& picture, int level);
};

}  // namespace korvadia
