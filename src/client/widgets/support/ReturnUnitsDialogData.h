#pragma once

#include <algorithm>

#include "messages/DialogData.h"
#include "models/units/UnitsCollection.h"

namespace korvadia {

// Lets the player choose who of a group goes home.
struct ReturnUnitsDialogData : DialogData {
    using Groups = std::vector<Ref<SupportUnitsCollection>>;

    // One of the groups that are there, as the page's model holds them.
    ReturnUnitsDialogData(const Ref<SupportUnitsCollection>& group, const Groups& groups, bool isTemple = false)
        : unitsCollection(group), isTemple(isTemple) {
        isDue = [&groups, id = group->collectionId] {
            return std::ranges::any_of(groups, [&](auto& one) { return one->collectionId == id; });
        };
    }

    Ref<LayoutableDialog> createDialog() const override;

    Ref<SupportUnitsCollection> unitsCollection;  // the `count` of its units is the choice
    bool isTemple;
};

}  // namespace korvadia
