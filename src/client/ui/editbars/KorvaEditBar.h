#pragma once

#include "ui/editbars/EditBar.h"

namespace korvadia {

class KorvaButton;
class LayoutGroup;

// The bar at the foot of a list. Index 0 is "Edit", and also the button that ends the edit mode. The buttons of the
// edit mode count from 1, and the others follow.
class KorvaEditBar : public BaseEditBar {
public:
    using Styles = std::vector<std::string>;

    KorvaEditBar();

    void set_editModeButtonStyles(const Styles& styles) { fill(*_editModeButtons, styles); }
    void set_nonEditModeButtonStyles(const Styles& styles) { fill(*_otherButtons, styles); }
    void setSecondaryStateForButton(int buttonIndex, bool isInSecondaryState);

    // These setters raise no event.
    bool get_isInEditMode() const { return _isInEditMode; }
    void set_isInEditMode(bool isOn) { _isInEditMode = isOn, showMode(); }
    bool get_canShowNonEditModeButtons() const { return _canShowOthers; }
    void set_canShowNonEditModeButtons(bool canShow) { _canShowOthers = canShow, showMode(); }
    void set_isEditButtonEnabled(bool isEnabled);

protected:
    void draw() override;

private:
    void fill(LayoutGroup& group, const Styles& styles);
    std::vector<KorvaButton*> numberedButtons() const;
    void showMode();
    void switchMode(bool isOn);

    LayoutGroup *_bar, *_editModeButtons, *_otherButtons;
    KorvaButton *_edit, *_turnOff;
    bool _isInEditMode = false, _canShowOthers = false;
};

}  // namespace korvadia
