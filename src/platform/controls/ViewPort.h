#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

// The content of a scroller: a group that can follow the size of the visible part.
class ViewPort : public LayoutGroup {
public:
    using LayoutGroup::LayoutGroup;

    // How the group's size follows the size of the visible part.
    enum class Fit { free, atLeast, exact };
    virtual void show(const Rect& visible, Fit across, Fit down);
    const Rect& get_view() const { return _visible; }

protected:
    LayoutBounds get_bounds() const override;

private:
    Rect _visible;
    Fit _across = Fit::free, _down = Fit::free;
};

}  // namespace korvadia
