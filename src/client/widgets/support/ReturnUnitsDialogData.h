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
        findGroup = [&groups, id = group->collectionId] {
            const auto found = std::ranges::find(groups, id, [](auto& one) { return one->collectionId; });
            return found == groups.end() ? nullptr : *found;
        };
        isDue = [find = findGroup] { return bool(find()); };
    }

    Ref<LayoutableDialog> createDialog() const override;

    std::function<Ref<SupportUnitsCollection>()> findGroup;  // as the model has it now; null: the group has left
    Ref<SupportUnitsCollection> unitsCollection;             // the `count` of each unit is the player's choice
    bool isTemple;
};

}  // namespace korvadia
