/*
 * Draws a bar with a fixed number of slots and puts buttons into them. _buttons holds those for
 * edit mode first, then the toggle if there is one, then the others; a button's place in this list
 * is the index raised with TRIGGERED. draw() rebuilds the buttons if the data have changed, shows
 * those that belong to the mode, and then places everything. Switching the mode or enabling the
 * bar only calls showMode() and builds nothing.
 */
#include "ui/editbars/EditBar.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "assets/AssetLoadedTileImage.h"
#include "ui/Kit.h"
#include "ui/StyleTokens.h"
#include "ui/buttons/ButtonInitializer.h"

namespace korvadia {

// The hollow in the bar in which a button lies.
class EditBarEmptyButtonSkin : public LayoutGroup {
public:
    EditBarEmptyButtonSkin() {
        set_background(ground("progressbar_background"));
        set_height(scaled(72));
    }
    // Given in the coordinates of the bar, not of the slot, because the buttons are the slots'
    // siblings. With a rim of 4, a slot at x = 22 that is 110 wide gives x = 26 and a width of
    // 102.
    Rect get_buttonArea() const {
        const int rim = scaled(4);
        return {get_x() + rim, get_y() + rim, get_width() - 2 * rim, get_height() - 2 * rim};
    }
};

class EditBarButton : public ButtonWithLabelCropper {
public:
    static constexpr const char* BLUE = "button-type-blue";
    static constexpr const char* RED = "button-type-red";

    using ButtonWithLabelCropper::ButtonWithLabelCropper;
    void set_iconTextureID(const std::string& name) { set_icon(name.empty() ? nullptr : make<AssetLoadedImage>(name)); }
};

double BaseEditBar::checkedWidth() const {
    // NaN stands for a width that nobody has set. It is unequal even to itself, so == would not
    // find it.
    if (std::isnan(get_givenWidth()))
        throw std::logic_error("EditBar: You need to set width explicit before validate!");
    return get_width();
}

EditBar::EditBar()
    : _middle(add<AssetLoadedTileImage>("image-editbar-background-center")),
      _leftCap(add<AssetLoadedImage>("image-editbar-background-left")),
      _rightCap(add<AssetLoadedImage>("image-editbar-background-right")),
      _leftLeaves(add<AssetLoadedImage>("image-editbar-leaves-left")),
      _rightLeaves(add<AssetLoadedImage>("image-editbar-leaves-right")) {
    // Added before any button, so that the buttons built later lie above their hollows.
    for (auto& slot : _slots) slot = add<EditBarEmptyButtonSkin>();
}

void EditBar::offerEditing(Texts titles, Texts icons) {
    set_editButtonTitle(_gettext("Edit"));
    set_editButtonTexture(EDIT_MESSAGE_ICON);
    set_activeRightboundLayout(true);
    set_otherEditButtonTitles(std::move(titles));
    set_otherEditButtonTextures(std::move(icons));
}

void EditBar::set_editMode(bool isOn) {
    _editMode = isOn;
    // From the first switch on, showMode() picks the toggle's icon by the mode; until then it
    // keeps the one it was built with.
    _hasSwitched = true;
    showMode();
}

void EditBar::set_isEnabled(bool isEnabled) {
    BaseEditBar::set_isEnabled(isEnabled);
    showMode();
}

EditBarButton* EditBar::addButton(const char* buttonType, const std::string& icon) {
    auto* const button = add<EditBarButton>(buttonType);
    button->set_iconTextureID(icon);
    button->set_name("editBar." + std::to_string(_buttons.size()));
    // The index is taken before the button joins the list, so the first one gets 0.
    button->on(korvadia::TRIGGERED, this, [this, button, index = static_cast<int>(_buttons.size())] {
        // Compared at the tap, since _toggle is set only after addButton() has returned. The mode
        // changes before the event is raised, so listeners already see the new one.
        if (button == _toggle) set_editMode(!_editMode);
        raise(TRIGGERED, index);
    });
    _buttons.push_back(button);
    return button;
}

void EditBar::buildButtons() {
    // The list is emptied first, so that names and indices start from 0 again.
    for (auto* button : std::exchange(_buttons, {})) button->removeFromParent(true);
    const auto iconAt = [](const Texts& icons, std::size_t at) { return at < icons.size() ? icons[at] : ""; };
    // Here the titles only decide how many buttons there are; what shows is the icon, or none if
    // the icons run out. Two titles, a toggle and three others give the indices 0 to 1, 2, and 3
    // to 5.
    for (std::size_t i = 0; i < _editModeTitles.size(); ++i) addButton(EditBarButton::BLUE, iconAt(_editModeIcons, i));
    _editModeButtons = static_cast<int>(_buttons.size());
    _toggle = _toggleTitle.empty() ? nullptr : addButton(EditBarButton::RED, _toggleIcon);
    for (std::size_t i = 0; i < _otherTitles.size(); ++i) {
        auto* const button = addButton(EditBarButton::BLUE, _useLabels ? "" : iconAt(_otherIcons, i));
        if (_useLabels) button->set_label(_otherTitles[i]);
    }
}

void EditBar::showMode() {
    // All slots are hidden first and then shown where needed. Two buttons can share a slot, so a
    // hidden one must not hide it from the other.
    for (auto* slot : _slots) slot->set_visible(false);
    for (int i = 0; i < std::ssize(_buttons); ++i) {
        const bool isShown = i >= _editModeButtons || _editMode;
        _buttons[i]->set_isEnabled(isShown && get_isEnabled());
        _buttons[i]->set_visible(isShown);
        if (isShown) _slots[slotOf(i)]->set_visible(true);
    }
    if (!_toggle) return;
    _toggle->set_isSelected(_editMode);
    if (_hasSwitched) _toggle->set_iconTextureID(_editMode ? CANCEL_ICON : EDIT_MESSAGE_ICON);
}

int EditBar::slotOf(int index) const {
    const int firstOther = _editModeButtons + (_toggle ? 1 : 0);
    // The others fill the bar from the right. With 5 slots, two edit buttons and a toggle,
    // firstOther is 3: index 3 goes to slot 4 and index 4 to slot 3, while index 0 stays in slot
    // 0.
    const int slot = index >= firstOther                           ? SLOTS - 1 - (index - firstOther)
                     : _buttons[index] == _toggle && _isToggleLast ? SLOTS - 1
                                                                   : index;
    // Surplus buttons end up in the outermost slot instead of reading past the array.
    return std::clamp(slot, 0, SLOTS - 1);
}

void EditBar::draw() {
    takeSize(checkedWidth(), _middle->get_height());
    // Has to precede showMode() and placeParts(), which both go through _buttons.
    if (isInvalid(DATA)) buildButtons();
    showMode();
    placeParts();
}

void EditBar::placeParts() {
    const double width = get_width(), height = _middle->get_height();
    _rightCap->set_x(width - _rightCap->get_width());
    _middle->set_x(_leftCap->get_width());
    // Reads the x of the right cap, which therefore has to be moved first. At a width of 600 with
    // caps of 40, the middle starts at 40 and is 520 wide.
    _middle->set_width(_rightCap->get_x() - _middle->get_x());
    _leftLeaves->set_y(height - _leftLeaves->get_height());
    _rightLeaves->place(width - _rightLeaves->get_width(), height - _rightLeaves->get_height());

    // Takes off both margins and the gaps of 1 between slots. With 5 slots, a width of 600 and
    // margins of 22 and 24, this is (600 - 46 - 4) / 5 = 110, and the last slot ends at 576. A
    // remainder lost by truncation stays at the right.
    const double slotWidth = std::trunc((width - scaled(22) - scaled(24) - (SLOTS - 1)) / SLOTS);
    for (int i = 0; i < SLOTS; ++i) {
        _slots[i]->set_width(slotWidth);
        _slots[i]->place(scaled(22) + i * (slotWidth + 1),
                         std::trunc((height - _slots[i]->get_height()) / 2 + scaled(2)));
    }
    for (int i = 0; i < std::ssize(_buttons); ++i) {
        // Reads the slot's place and size, so the loop above has to be done.
        const Rect area = _slots[slotOf(i)]->get_buttonArea();
        _buttons[i]->place(area.x, area.y);
        _buttons[i]->resize(area.width, area.height);
    }
}

namespace {

void editBarButtonLook(EditBarButton& button) {
    const bool isRed = button.hasStyle(EditBarButton::RED);
    const std::string face = isRed ? "BACKGROUND_RED" : "BACKGROUND_BLUE";
    KorvaButtonInitializer::apply(StyleTokens(face + " BORDER_GOLD_THIN REDUCED_PADDING"), button);
    button.set_labelFactory(DefaultInitializer::labelFactory(isRed ? "BOLD SMALL_TEXT WHITE_TEXT MULTILINE ALIGN_CENTER"
                                                                   : "BOLD SMALL_TEXT MULTILINE ALIGN_CENTER"));
    button.set_wordWrap(true);
    // Makes the touch area higher than the button, which its 72 high slot cuts to 64 after the
    // rim; the width gets no minimum.
    button.set_minTouchSize(0, scaled(84));
}

}  // namespace

void wireEditBar(Wiring& wiring) {
    wiring.looks([](Theme& theme) {
        // Both types share one look function, which tells them apart by hasStyle(). These names
        // are the ones that buildButtons() passes on.
        for (const char* type : {EditBarButton::BLUE, EditBarButton::RED})
            theme.set<EditBarButton>(type, editBarButtonLook);
    });
}

}  // namespace korvadia
