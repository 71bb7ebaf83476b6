#pragma once

#include <array>

#include "controls/Control.h"

namespace korvadia {

class EditBarButton;
class EditBarEmptyButtonSkin;

// What both edit bars have in common: a tap on any button is told with the button's index. The owner gives the width.
class BaseEditBar : public Control {
public:
    static constexpr EventId<int> TRIGGERED{"triggered"};

protected:
    double checkedWidth() const;
};

// The bar at the foot of a detail screen, in four slots. Its buttons count from 0: those of the edit mode, the edit
// toggle, the others.
class EditBar : public BaseEditBar {
public:
    using Texts = std::vector<std::string>;

    EditBar();

    // From the left, in edit mode only.
    void set_otherEditButtonTitles(Texts titles) { change(_editModeTitles, std::move(titles)); }
    // Without a title there is no toggle.
    void set_editButtonTitle(std::string title) { change(_toggleTitle, std::move(title)); }
    void set_activeRightboundLayout(bool isInLastSlot) { change(_isToggleLast, isInLastSlot, LAYOUT); }
    // From the right, always there.
    void set_otherButtonTitles(Texts titles) { change(_otherTitles, std::move(titles)); }
    // "Edit" in the last slot, and from the left what can be done then.
    void offerEditing(Texts titles);

    bool get_editMode() const { return _editMode; }
    void set_editMode(bool isOn);  // tells nobody
    void set_isEnabled(bool isEnabled) override;

protected:
    void draw() override;

private:
    static constexpr int SLOTS = 4;
    void buildButtons();
    EditBarButton* addButton(const char* buttonType, const std::string& title);
    void showMode();
    void placeParts();
    int slotOf(int index) const;

    Texts _editModeTitles, _otherTitles;
    std::string _toggleTitle;
    bool _isToggleLast = false, _editMode = false;

    DisplayObject *_middle, *_leftCap, *_rightCap, *_leftLeaves, *_rightLeaves;
    std::array<EditBarEmptyButtonSkin*, SLOTS> _slots;
    std::vector<EditBarButton*> _buttons;
    int _editModeButtons = 0;
    EditBarButton* _toggle = nullptr;
};

}  // namespace korvadia
