/*
 * Builds one element per side, keeps both as children and toggles their visibility and place in
 * the layout, recording the choice in the contents' own `isCurrentlyActiveTab`.
 */
#include "widgets/tabs/DualTabFrame.h"

namespace korvadia {

void DualTabFrame::set_data(Contents contents) {
    _contents = std::move(contents);
    auto& [left, right] = _contents;
    left->isLeftTab = true;
    removeChildren(true);
    for (const int side : {0, 1}) {
        _tabs[side] = add<TabFrameElement>();
        if (!_contents[side]->isInaccessible) _tabs[side]->set_data(_contents[side]);
    }
    // An accessible left tab wins when both or neither are marked active; the right one shows if
    // it alone is marked or the left is inaccessible.
    const bool isRightWanted = right->isCurrentlyActiveTab && !left->isCurrentlyActiveTab && !right->isInaccessible;
    showTab(!left->isInaccessible && !isRightWanted);
}

void DualTabFrame::switchTabs() {
    auto& [left, right] = _contents;
    if (!left->isInaccessible && !right->isInaccessible) showTab(!left->isCurrentlyActiveTab);
}

void DualTabFrame::showTab(bool isLeft) {
    for (const int side : {0, 1}) {
        const bool isShown = isLeft == (side == 0);
        _contents[side]->isCurrentlyActiveTab = isShown;
        _tabs[side]->set_visible(isShown);
        _tabs[side]->set_includeInLayout(isShown);
    }
}

}  // namespace korvadia
