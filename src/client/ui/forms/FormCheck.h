#pragma once

#include "controls/ToggleButton.h"
#include "ui/forms/IFormComponent.h"

namespace korvadia {

// A check box of a form. If it is required, the player has to tick it.
class FormCheck : public CheckBox, public IFormComponent {
public:
    using CheckBox::CheckBox;

    void set_unselectedErrorSkin(Ref<DisplayObject> skin) { _unSelectedErrorSkin = std::move(skin); }
    void set_selectedErrorSkin(Ref<DisplayObject> skin) { _selectedErrorSkin = std::move(skin); }
    void setSelectedWithoutChangeDispatchTo(bool isSelected) { selectSilently(isSelected); }

    // The label's x, in the parent's coordinates.
    double get_textX() const { return get_x() + (get_labelRenderer() ? get_labelRenderer()->get_x() : 0); }
    double get_textBottomEdgePosition() const {
        return get_y() + (get_labelRenderer() ? get_labelRenderer()->get_bottomEdgePosition() : 0);
    }

    bool isValid() const override { return !required || get_isSelected(); }
    void showErrorHighlight() override;
    void hideErrorHighlight() override;
    void reset() override {}
    void dispose() override;

    std::string id;  // for the owner's use

private:
    Ref<DisplayObject> _unSelectedErrorSkin, _selectedErrorSkin;
};

}  // namespace korvadia
