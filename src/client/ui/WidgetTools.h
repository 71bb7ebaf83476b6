#pragma once

#include <cmath>

#include "ui/Kit.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

// Tools for controls that place their parts by hand.

inline int scaledDown(double designSize) { return static_cast<int>(designSize * KorvaDeviceCapabilities::totalScale); }

// The position at which something stands in the middle of its room, in whole pixels.
inline double centredIn(double room, double size) { return std::trunc((room - size) / 2); }

// Shows or hides a view. A hidden view takes no room in the layout.
inline void setShown(DisplayObject& view, bool isShown) {
    view.set_visible(isShown);
    view.set_includeInLayout(isShown);
}

// Adds a part with its own width to the middle of a column that stretches its parts.
template <class Part, class... Values>
Part* addCentred(Container& column, Values&&... values) {
    return column.add<LayoutGroup>(row({.along = Align::center}))->template add<Part>(std::forward<Values>(values)...);
}

// Shows another picture at the picture's own size, and has the layout run again: an image tells no layout that its size
// has changed.
inline void showPicture(AssetLoadedImage& image, const std::string& textureName) {
    const Rect before = image.localBounds();
    image.set_textureName(textureName);
    image.readjustSize();
    auto* const parent = dynamic_cast<Control*>(image.get_parent());
    if (parent && image.localBounds() != before) parent->invalidate();
}

// Makes a text with a format of the pool in place of a style. It takes no touches.
inline Ref<GlowTextFieldTextRenderer> glowText(PooledTextFormat format, std::string text = {}) {
    auto renderer = make<GlowTextFieldTextRenderer>(std::move(text));
    renderer->set_textFormat(std::move(format));
    renderer->set_touchable(false);
    return renderer;
}

}  // namespace korvadia
