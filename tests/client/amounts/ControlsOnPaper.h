/*
 * Shows controls in one column of a world and presses the buttons inside a control by their place
 * from the left. The first put enters the world and creates the column, so paper is null until
 * then and a test must put before it uses paper. tapButton relies on buttonsOf, which walks the
 * display tree and sorts by middleOf.
 */
#pragma once

#include "support/GameTest.h"
#include "ui/Kit.h"

namespace korvadia {

// Tests controls in a column, inside a world.
class ControlsOnPaper : public GameTest {
protected:
    template <class View, class... Values>
    View* put(Values&&... values) {
        if (!paper) {
            enter("two-towns");
            paper = show<LayoutGroup>(column({.gap = 30, .padding = {100, 20}, .across = Align::stretch}));
        }
        return paper->add<View>(std::forward<Values>(values)...);
    }
    // The visible buttons, from the left.
    static std::vector<Button*> buttonsOf(Container& view) {
        std::vector<Button*> found;
        for (int i = 0; i < view.numChildren(); ++i) {
            // A hidden container is skipped with its whole subtree.
            if (!view.childAt(i)->get_visible()) continue;
            if (auto* button = dynamic_cast<Button*>(view.childAt(i)))
                found.push_back(button);
            else if (auto* inner = dynamic_cast<Container*>(view.childAt(i)))
                std::ranges::copy(buttonsOf(*inner), std::back_inserter(found));
        }
        std::ranges::sort(found, {}, [](Button* button) { return middleOf(*button).x; });
        return found;
    }
    static Point middleOf(DisplayObject& view) {
        const Rect box = view.boundsIn(nullptr);
        return {box.x + box.width / 2, box.y + box.height / 2};
    }
    void tapButton(Container& view, int place) {
        rest();
        // The buttons are collected anew for each tap; a place beyond the last one throws.
        tap(buttonsOf(view).at(place));
        pass(0.1);
    }

    LayoutGroup* paper = nullptr;
};

}  // namespace korvadia
