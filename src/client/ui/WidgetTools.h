#pragma once

#include <cmath>

#include "ui/Kit.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

// For controls that place their parts by hand.

inline int scaledDown(double designSize) { return static_cast<int>(designSize * KorvaDeviceCapabilities::totalScale); }

// Where something begins that stands in the middle of its room, in whole pixels.
inline double centredIn(double room, double size) { return std::trunc((room - size) / 2); }

// A view that is not shown gives up its room in the layout.
inline void setShown(DisplayObject& view, bool isShown) {
    view.set_visible(isShown);
    view.set_includeInLayout(isShown);
}

// At its own width, in the middle of a column that stretches its parts.
template <class Part, class... Values>
Part* addCentred(Container& column, Values&&... values) {
    return column.add<LayoutGroup>(row({.along = Align::center}))->template add<Part>(std::forward<Values>(values)...);
}

// Another picture, at its own size. An image tells no layout of that by itself.
inline void showPicture(AssetLoadedImage& image, const std::string& textureName) {
    const Rect before = image.localBounds();
    image.set_textureName(textureName);
    image.readjustSize();
    auto* const parent = dynamic_cast<Control*>(image.get_parent());
    if (parent && image.localBounds() != before) parent->invalidate();
}

// A text that has a format of the pool in place of a style. It takes no touches.
inline Ref<GlowTextFieldTextRenderer> glowText(PooledTextFormat format, std::string text = {}) {
    auto renderer = make<GlowTextFieldTextRenderer>(std::move(text));
    renderer->set_textFormat(std::move(format));
    renderer->set_touchable(false);
    return renderer;
}

}  // namespace korvadia
