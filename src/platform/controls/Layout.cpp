#include "controls/Layout.h"

namespace korvadia {

namespace {

// A picture has only one size, so its layout data remember the size before the layout's change.
void stretchPicture(DisplayObject& view, std::optional<double> wish, LayoutData::Stretch LayoutData::* kept,
                    double (DisplayObject::*get)() const, void (DisplayObject::*set)(double)) {
    const double size = (view.*get)();
    if (!wish && !view.get_layoutData()) return;
    auto& stretch = view.anchor().*kept;
    if (stretch.to != size) stretch.own = size;  // the owner has set another size meanwhile
    const double wanted = wish.value_or(stretch.own);
    if (wanted != size) (view.*set)(wanted);
    if (wish)
        stretch.to = (view.*get)();
    else
        stretch.to.reset();
}

}  // namespace

void LayoutItem::fitWidth(std::optional<double> width) {
    if (_control)
        _control->stretchWidth(width);
    else
        stretchPicture(view, width, &LayoutData::stretchedWidth, &DisplayObject::get_width, &DisplayObject::set_width);
}

void LayoutItem::fitHeight(std::optional<double> height) {
    if (_control)
        _control->stretchHeight(height);
    else
        stretchPicture(view, height, &LayoutData::stretchedHeight, &DisplayObject::get_height,
                       &DisplayObject::set_height);
}

}  // namespace korvadia
