/*
 * Marks a check box as wrong by laying one of two error skins over its icon, chosen by whether the
 * box is ticked.
 */
#include "ui/forms/FormCheck.h"

namespace korvadia {

// Lays the skin for errors over the box.
void FormCheck::showErrorHighlight() {
    // The tick may have changed since the last call, so the other skin could still be on.
    hideErrorHighlight();
    const auto& skin = get_isSelected() ? _selectedErrorSkin : _unSelectedErrorSkin;
    const auto* const box = get_icon();
    if (!skin || !box) return;
    skin->resize(box->get_width(), box->get_height());
    skin->place(box->get_x(), box->get_y());
    addChild(skin);
}

void FormCheck::hideErrorHighlight() {
    for (auto& skin : {_unSelectedErrorSkin, _selectedErrorSkin})
        if (skin) skin->removeFromParent();
}

void FormCheck::dispose() {
    // A skin that is not shown is not a child, so it is disposed here.
    for (auto& skin : {_unSelectedErrorSkin, _selectedErrorSkin})
        if (skin) skin->dispose();
    CheckBox::dispose();
}

}  // namespace korvadia
