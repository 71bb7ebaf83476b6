#pragma once

#include "models/units/Units.h"
#include "widgets/units/UnitGrid.h"

namespace korvadia {

class AmountSelection;
class SelectAllUnitsCheckbox;

// Units on a dark ground, to choose from or to look at. The events of the tiles and of the check box bubble through it.
// A tile's payload is its unit.
class UnitSelectionContainer : public UnitGrid {
public:
    // Whether any unit is chosen now, heroes not counted. Bubbles.
    static constexpr EventId<bool> SELECTION_STATE_CHANGED{"UnitSelectionContainer.SelectionStateChanged"};

    UnitSelectionContainer();

    // Takes effect with the next units.
    void set_selectable(bool isSelectable);
    void set_nonExistingUnitsSelectable(bool isSelectable) { _areNonExistingUnitsSelectable = isSelectable; }
    void set_displayCheckbox(bool isShown);  // "Select all units"

    void set_emptyText(std::string text) { _noUnits = std::move(text); }

    void updateData(const Units& units);  // shows these units, of which none are chosen
    void set_units(const Units& units) { updateData(units); }
    // the same units, read anew: keeps the player's choice, as far as there are still as many
    void refresh(const Units& units);
    void clearChoice() { selectAll(false); }
    void choose(std::string_view unitId, int count);
    void choose(const UnitCounts& counts);  // chooses so many of each kind, or as many as there are
    Units get_units() const;                // the chosen units; sets the `count` of every unit

    bool get_checkBoxStatus() const;
    void toggleCompleteSelection();
    bool isFullySelected() const;
    bool isAnyUnitSelected() const;

protected:
    void draw() override;
    double refreshLayout() override;

private:
    struct Choice {
        Ref<AUnitVo> unit;
        AmountSelection* tile;
    };
    void addTile(const Ref<AUnitVo>& unit);
    void selectAll(bool isSelected);
    void onSelectionValueChanged();

    std::string _noUnits = _gettext("No units available");
    std::vector<Choice> _choices;
    SelectAllUnitsCheckbox* _checkbox = nullptr;
    bool _isSelectable = true, _areNonExistingUnitsSelectable = false;
    bool _wasAnyUnitSelected = false;
};

}  // namespace korvadia
