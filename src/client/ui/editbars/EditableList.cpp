/*
 * Joins a paged list with the bar below it: taps on the bar change the selection in the list or go
 * on to the owner as events, and new items can end the edit mode. The bar alone holds the mode. It
 * switches before it reports index 0, so followMode() reads the new mode and brings the list, the
 * choice and the listeners into line.
 */
#include "ui/editbars/EditableList.h"

#include "ui/Kit.h"
#include "ui/editbars/KorvaEditBar.h"
#include "ui/lists/PagedList.h"

namespace korvadia {

enum { EDIT_BUTTON, ALL_BUTTON, MARK_BUTTON };

EditableList::EditableList(const Buttons& buttons)
    : LayoutGroup(make<AnchorLayout>()),
      _list(add<PagedList>()),
      _bar(add<KorvaEditBar>()),
      _deleteButton(buttons.canMark ? MARK_BUTTON + 1 : MARK_BUTTON) {
    const std::string blue = "BACKGROUND_BLUE BORDER_GOLD_THIN ";
    KorvaEditBar::Styles styles{blue + "ICON_TOGGLE_ON SECONDARY_STATE_ICON_TOGGLE_OFF"};
    if (buttons.canMark) styles.push_back(blue + "ICON_MARK_AS_READ_MESSAGE");
    styles.push_back("BACKGROUND_RED BORDER_GOLD_THIN ICON_DELETE");
    _bar->set_editModeButtonStyles(styles);
    _bar->set_nonEditModeButtonStyles(buttons.others);
    _bar->anchor().sides(scaled(15)).bottom(0);
    _list->anchor().top(0).sides(0).bottom(scaled(10), _bar);
    _bar->on(KorvaEditBar::TRIGGERED, this, &EditableList::onButton);
    _list->on(PagedList::ITEMS_CHANGED, this, &EditableList::onItemsChanged);
}

void EditableList::onItemsChanged(bool isChoiceKept) {
    const auto items = _list->get_dataProvider();
    const bool hasItems = items && items->get_length() > 0;
    if (!isChoiceKept || !hasItems) endEditing();
    // If the edit mode goes on, only the state of ALL_BUTTON is set back; chooseAll(false) would
    // also drop the choice that was kept.
    if (_bar->get_isInEditMode()) {
        _list->set_itemsAreEditable(true);  // marks the new items as editable, too
        showWhetherAll(false);
    }
    _bar->set_canShowNonEditModeButtons(items != nullptr);
    _bar->set_isEditButtonEnabled(hasItems);
}

// With canMark, 2 is MARK, 3 is DELETE and 4 becomes OTHER_BUTTON 0; without it, 2 is DELETE and 3
// becomes OTHER_BUTTON 0.
void EditableList::onButton(int index) {
    if (index == EDIT_BUTTON)
        followMode();
    else if (index == ALL_BUTTON)
        chooseAll(!_areAllChosen);
    else if (index <= _deleteButton)
        raise(index == _deleteButton ? DELETE : MARK, _list->get_selectedBaseItems());
    else
        raise(OTHER_BUTTON, index - _deleteButton - 1);
}

void EditableList::endEditing() {
    if (!_bar->get_isInEditMode()) return;
    // This setter raises no event, so followMode() has to be called by hand.
    _bar->set_isInEditMode(false);
    followMode();
}

void EditableList::followMode() {
    const bool isEditing = _bar->get_isInEditMode();
    _list->set_itemsAreEditable(isEditing);
    chooseAll(false);
    raise(EDITING, isEditing);
}

void EditableList::chooseAll(bool areChosen) {
    _list->set_itemsAreSelected(areChosen);
    showWhetherAll(areChosen);
}

void EditableList::showWhetherAll(bool areChosen) {
    _areAllChosen = areChosen;
    _bar->setSecondaryStateForButton(ALL_BUTTON, areChosen);
}

}  // namespace korvadia
