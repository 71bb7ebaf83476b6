/*
 * Adds separators and end lines to the base class's dots. Refreshing brings the number of
 * separators into step with the pages, and the layout then places them by the dots that the base
 * class has already put down.
 */
#include "ui/buttons/KorvaPageIndicator.h"

#include "assets/LayoutHelper.h"

namespace korvadia {

void KorvaPageIndicator::setLine(Ref<DisplayObject>& end, Ref<DisplayObject> line, double Insets::* side) {
    if (end) end->removeFromParent(true);
    end = std::move(line);
    if (!end) return;
    Insets padding = get_padding();
    // The padding on that side becomes the line's width, which keeps the dots clear of it.
    padding.*side = end->get_width();
    set_padding(padding);
    addChild(end);
    invalidate(LAYOUT);
}

void KorvaPageIndicator::refreshSymbols() {
    PageDots::refreshSymbols();
    // A change of style may bring another factory, so the old separators all go; otherwise only
    // the difference is added or removed. Five pages need four separators, no pages none.
    if (isInvalid(STYLES)) _separators->removeChildren(true);
    const int wanted = _separatorFactory ? std::max(0, get_pageCount() - 1) : 0;
    while (_separators->numChildren() > wanted) _separators->removeChildAt(0, true);
    while (_separators->numChildren() < wanted) _separators->addChild(_separatorFactory());
}

void KorvaPageIndicator::layoutSymbols() {
    PageDots::layoutSymbols();
    const auto& dots = get_shownSymbols();
    for (int i = 0; i < _separators->numChildren(); ++i)
        LayoutHelper::positionBetween(*_separators->childAt(i), *dots[i], *dots[i + 1]);
    for (const auto& line : {_leftLine, _rightLine})
        if (line) LayoutHelper::centerElementInContainerVertically(*line, *this);
    if (_rightLine) _rightLine->set_x(get_width() - _rightLine->get_width());
}

}  // namespace korvadia
