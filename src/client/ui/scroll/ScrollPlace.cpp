/*
 * Stores which scroller of a screen was scrolled down, and how far. restore walks the new screen
 * in the same order, so the stored index picks the matching scroller there. The position is set
 * when that scroller reports its measurements, and a flag shared by the listeners holds it back
 * once a touch or the wheel has come first.
 */
#include "ui/scroll/ScrollPlace.h"

#include <algorithm>
#include <memory>
#include <vector>

#include "controls/Scroller.h"
#include "stage/Stage.h"
#include "stage/Touch.h"
#include "ui/scroll/ILeadsItself.h"

namespace korvadia {

// Goes depth first with parents before children, so an index depends only on the structure of the
// tree. An ILeadsItself is left out with its whole subtree.
static void collectScrollers(DisplayObject& view, std::vector<Scroller*>& found) {
    if (dynamic_cast<ILeadsItself*>(&view)) return;
    if (auto* const scroller = dynamic_cast<Scroller*>(&view)) found.push_back(scroller);
    if (auto* const parent = dynamic_cast<Container*>(&view))
        for (int i = 0; i < parent->numChildren(); ++i) collectScrollers(*parent->childAt(i), found);
}

ScrollPlace::ScrollPlace(std::string screenId, DisplayObject& screen) : _screenId(std::move(screenId)) {
    std::vector<Scroller*> all;
    collectScrollers(screen, all);
    const auto isScrolled = [](auto* scroller) { return scroller->get_verticalScrollPosition() > 0; };
    const auto scrolled = std::ranges::find_if(all, isScrolled);
    // The position then stays 0, at which restore does nothing.
    if (scrolled == all.end()) return;
    _scroller = static_cast<int>(scrolled - all.begin());
    _position = (*scrolled)->get_verticalScrollPosition();
}

void ScrollPlace::restore(const std::string& screenId, DisplayObject& screen) const {
    if (_position == 0 || screenId != _screenId) return;
    std::vector<Scroller*> all;
    collectScrollers(screen, all);
    if (_scroller >= std::ssize(all)) return;

    // What is shown first may be read anew at once, and then starts from the top again.
    Scroller* const scroller = all[_scroller];
    // The listeners outlive this call, so they own the flag together.
    const auto isTaken = std::make_shared<bool>(false);
    Stage::current().on(DisplayObject::TOUCH, scroller, [isTaken](const Touches& touches) {
        const auto begins = [](const Touch& touch) { return touch.phase == TouchPhase::began; };
        if (std::ranges::any_of(touches.all(), begins)) *isTaken = true;
    });
    scroller->on(DisplayObject::WHEEL, scroller, [isTaken] { *isTaken = true; });
    scroller->on(Scroller::MEASURED, scroller, [isTaken, scroller, position = _position] {
        // While the maximum is still 0 the position stays 0, and the next MEASURED tries again.
        if (!*isTaken && scroller->get_verticalScrollPosition() == 0)
            scroller->set_verticalScrollPosition(std::min(position, scroller->get_maxVerticalScrollPosition()));
    });
}

}  // namespace korvadia
