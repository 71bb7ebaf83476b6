/*
 * Shows a row of symbols, one for each page, and lets a tap choose among them. Setters only mark
 * what has changed; `draw` then brings `_shown` up to date and places the symbols in the order of
 * that vector. `_shownIndex` remembers which selection the symbols on show stand for, so a new
 * selection costs two symbols and not the whole row.
 */
#include "controls/PageDots.h"

#include <algorithm>
#include <cmath>

#include "stage/Image.h"
#include "stage/Touch.h"

namespace korvadia {

void PageDots::initialize() {
    set_isQuickHitArea(true);
    on(TOUCH, this, &PageDots::onTouch);
    // Symbols set before this runs are kept; the plain squares only fill the gaps.
    if (!_normal) _normal = Factory<DisplayObject>::of<Quad>(10, 10, 0x8e4520);
    if (!_selected) _selected = Factory<DisplayObject>::of<Quad>(10, 10, 0xe2b04a);
}

void PageDots::set_symbols(Factory<DisplayObject> normal, Factory<DisplayObject> selected) {
    _normal = std::move(normal);
    _selected = std::move(selected);
    invalidate(STYLES);
}

void PageDots::draw() {
    if (isInvalid(DATA | SELECTED | STYLES)) refreshSymbols();
    layoutSymbols();
}

// Only what has changed is made anew.
void PageDots::refreshSymbols() {
    const auto drop = [](auto& symbol) { symbol->removeFromParent(true); };
    if (isInvalid(STYLES)) {
        std::ranges::for_each(_shown, drop);
        _shown.clear();
    }
    // Surplus pages go from the end, so the symbols that stay keep their index.
    while (static_cast<int>(_shown.size()) > _pageCount) {
        drop(_shown.back());
        _shown.pop_back();
    }
    const int old = std::exchange(_shownIndex, _selectedIndex);
    for (int i = 0; i < _pageCount; ++i) {
        const bool isNew = i >= static_cast<int>(_shown.size());
        // A symbol on show is remade only if it gains or loses the selection. Going from page 1 to
        // page 3 of 5 remakes 1 and 3 and skips 0, 2 and 4.
        if (!isNew && (old == _selectedIndex || (i != old && i != _selectedIndex))) continue;
        auto symbol = i == _selectedIndex ? _selected() : _normal();
        addChild(symbol);
        if (isNew)
            _shown.push_back(symbol);
        else
            drop(_shown[i]), _shown[i] = symbol;
    }
}

void PageDots::layoutSymbols() {
    // The loop adds a gap after each symbol, so one is taken off beforehand. Three symbols of
    // width 10 with a gap of 8 and no padding give -8 + 3 * 18 = 46.
    double width = _padding.left + _padding.right - (_shown.empty() ? 0 : _gap), height = 0;
    for (auto& symbol : _shown) {
        width += LayoutItem(*symbol).width() + _gap;
        height = std::max(height, symbol->get_height());
    }
    takeSize(width, height + _padding.top + _padding.bottom);
    // If the control is wider than its symbols, they stand in the middle: at a width of 66, those
    // 46 begin at 10.
    double x = _padding.left + (get_width() - width) / 2;
    for (auto& symbol : _shown) {
        const double room = get_height() - _padding.top - _padding.bottom - symbol->get_height();
        symbol->place(std::floor(x), std::floor(_padding.top + room / 2));
        x += symbol->get_width() + _gap;
    }
}

// The symbols are small, so a tap selects the nearest one.
void PageDots::onTouch(const Touches& touches) {
    const Touch* const touch = touches.on(*this, TouchPhase::ended);
    if (!touch || !get_isEnabled() || _shown.empty()) return;
    const Point at = touch->in(*this);
    if (!isTouchedAt(at)) return;
    const auto distance = [&](auto& symbol) { return std::abs(symbol->get_x() + symbol->get_width() / 2 - at.x); };
    // Only the horizontal distance to the middle of a symbol counts. Of two equally near, the
    // first wins.
    const int index = static_cast<int>(std::ranges::min_element(_shown, {}, distance) - _shown.begin());
    if (change(_selectedIndex, index, SELECTED)) raise(CHANGE);
}

}  // namespace korvadia
