/*
 * Keeps a list of screens, each under a key built from its navigation path or its place in the
 * HUD. The first step of a path, and for overlays its length, decides the kind of screen.
 */
#include "foundation/ScreenTable.h"

#include <algorithm>
#include <stdexcept>

namespace korvadia {

namespace {

ScreenRow::Kind kindOf(const NavigationPath& path) {
    constexpr int stepsToTab = 4;  // the navigator, the frame, the tab screen, the tab
    if (path[0] == NavigationPath::MAIN) return ScreenRow::MAIN_SCREEN;
    if (path[0] == NavigationPath::POPUP) return ScreenRow::POPUP_CONTENT;
    return path.size() == stepsToTab ? ScreenRow::TAB_CONTENT : ScreenRow::FRAME_CONTENT;
}

}  // namespace

ScreenRow::Key::Key(const NavigationPath& path) : kind(kindOf(path)), id(path.back()) {
    // The step before the last is the screen that holds the tab.
    if (kind == TAB_CONTENT) owner = path[path.size() - 2];
}

// HUD elements have no path, so the id is made from the number of the place, such as "HUD 3".
ScreenRow::Key::Key(HudPlace place) : kind(HUD_ELEMENT), id("HUD " + std::to_string(static_cast<int>(place))) {}

void ScreenTable::add(ScreenRow row) {
    // Refused at once, as find returns the first match and would hide the second row.
    if (find(row.key)) throw std::logic_error("Two screens have the id " + row.key.id);
    _rows.push_back(std::move(row));
}

const ScreenRow* ScreenTable::find(const ScreenRow::Key& key) const {
    const auto found = std::ranges::find(_rows, key, &ScreenRow::key);
    return found == _rows.end() ? nullptr : &*found;
}

}  // namespace korvadia
