/*
 * Tries the primary layout and, if its content exceeds the bounds in width or height, lays the
 * same items out again with the secondary one, which then decides the result. A change in either
 * layout is passed on as a change of this one.
 */
#include "ui/layouts/LayoutWithFallback.h"

#include <cmath>

#include "controls/LinearLayout.h"

namespace korvadia {

LayoutWithFallback::LayoutWithFallback(Ref<Layout> primary, Ref<Layout> secondary)
    : _primaryLayout(std::move(primary)), _secondaryLayout(std::move(secondary)) {
    for (const auto& layout : {_primaryLayout, _secondaryLayout})
        layout->changed.add(this, [this] { changed.dispatch(); });
}

LayoutResult LayoutWithFallback::layout(const LayoutItems& items, const LayoutBounds& bounds) {
    const LayoutResult result = _primaryLayout->layout(items, bounds);
    const auto exceeds = [](double content, double given, double most) {
        // NaN means that no fixed size is given, so the greatest size decides: content of 320 with
        // a most of 300 exceeds.
        return content > (std::isnan(given) ? most : given);
    };
    _isSecondaryLayoutActive = exceeds(result.contentWidth, bounds.width, bounds.maxWidth) ||
                               exceeds(result.contentHeight, bounds.height, bounds.maxHeight);
    return _isSecondaryLayoutActive ? _secondaryLayout->layout(items, bounds) : result;
}

Ref<Layout> buttonRow(double gap) {
    return make<LayoutWithFallback>(row({.gap = gap, .along = Align::center, .across = Align::center}),
                                    column({.gap = gap, .across = Align::stretch}));
}

}  // namespace korvadia
