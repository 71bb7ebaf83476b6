#pragma once

#include <array>

#include "controls/Control.h"

namespace korvadia {

class EditBarButton;
class EditBarEmptyButtonSkin;

// Base of both edit bars: a tap raises an event with the button's index. The owner sets the width.
class BaseEditBar : public Control {
public:
    static constexpr EventId<int> TRIGGERED{"triggered"};

protected:
    double checkedWidth() const;
};

// The bar at the foot of a detail screen, with four slots. The buttons are counted from 0: first those of the edit
// mode, then the edit toggle, then the others.
class EditBar : public BaseEditBar {
public:
    static constexpr const char* ACCEPT_ICON = "edit_bar_accept_icon";
    static constexpr const char* BLOCK_ICON = "edit_bar_block_icon";
    static constexpr const char* CANCEL_ICON = "edit_bar_cancel_icon";
    static constexpr const char* COMPOSE_MESSAGE_ICON = "edit_bar_compose_message_icon";
    static constexpr const char* DELETE_MESSAGE_ICON = "edit_bar_delete_message_icon";
    static constexpr const char* EDIT_MESSAGE_ICON = "edit_bar_edit_message_icon";
    static constexpr const char* FORWARD_MESSAGE_ICON = "edit_bar_forward_message_icon";
    static constexpr const char* MARK_ALL_ICON = "edit_bar_mark_all_messages_icon";
    static constexpr const char* REPLY_MESSAGE_ICON = "edit_bar_reply_message_icon";
    static constexpr const char* SEARCH_ICON = "edit_bar_search_icon";
    static constexpr const char* SEND_MESSAGE_ICON = "edit_bar_send_message_icon";
    using Texts = std::vector<std::string>;

    EditBar();

    // From the left, in edit mode only.
    void set_otherEditButtonTitles(Texts titles) { change(_editModeTitles, std::move(titles)); }
    void set_otherEditButtonTextures(Texts icons) { change(_editModeIcons, std::move(icons)); }
    // The title of the edit toggle; empty: there is no toggle.
    void set_editButtonTitle(std::string title) { change(_toggleTitle, std::move(title)); }
    void set_editButtonTexture(std::string icon) { change(_toggleIcon, std::move(icon)); }
    void set_activeRightboundLayout(bool isInLastSlot) { change(_isToggleLast, isInLastSlot, LAYOUT); }
    // Buttons that are always shown, from the right.
    void set_otherButtonTitles(Texts titles) { change(_otherTitles, std::move(titles)); }
    void set_otherButtonTextures(Texts icons) { change(_otherIcons, std::move(icons)); }
    void set_useLabels(bool showsTitles) { change(_useLabels, showsTitles); }
    // "Edit" in the last slot, and from the left what can be done then.
    void offerEditing(Texts titles, Texts icons);

    bool get_editMode() const { return _editMode; }
    void set_editMode(bool isOn);  // tells nobody
    void set_isEnabled(bool isEnabled) override;

protected:
    void draw() override;

private:
    static constexpr int SLOTS = 4;
    void buildButtons();
    EditBarButton* addButton(const char* buttonType, const std::string& icon);
    void showMode();
    void placeParts();
    int slotOf(int index) const;

    Texts _editModeTitles, _editModeIcons, _otherTitles, _otherIcons;
    std::string _toggleTitle, _toggleIcon;
    bool _useLabels = false, _isToggleLast = false, _editMode = false;
    // whether the edit mode was switched; before that the toggle keeps the icon that was set
    bool _hasSwitched = false;

    DisplayObject *_middle, *_leftCap, *_rightCap, *_leftLeaves, *_rightLeaves;
    std::array<EditBarEmptyButtonSkin*, SLOTS> _slots;
    std::vector<EditBarButton*> _buttons;
    int _editModeButtons = 0;
    EditBarButton* _toggle = nullptr;
};

}  // namespace korvadia
