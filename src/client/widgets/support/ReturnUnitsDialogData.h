#pragma once

#include <algorithm>

#include "messages/DialogData.h"
#include "models/units/UnitsCollection.h"

namespace korvadia {

// A dialog in which the player chooses which units of a group go home.
struct ReturnUnitsDialogData : DialogData {
    using Groups = std::vector<Ref<SupportUnitsCollection>>;

    // `groups` is the model's own list: the dialog closes when `group` is no longer in it.
    ReturnUnitsDialogData(const Ref<SupportUnitsCollection>& group, const Groups& groups, bool isTemple = false)
        : unitsCollection(group), isTemple(isTemple) {
        isDue = [&groups, id = group->collectionId] {
            return std::ranges::any_of(groups, [&](auto& one) { return one->collectionId == id; });
        };
    }

    Ref<LayoutableDialog> createDialog() const override;

    Ref<SupportUnitsCollection> unitsCollection;  // the `count` of each unit is the player's choice
    bool isTemple;
};

}  // namespace korvadia
