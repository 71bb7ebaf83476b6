#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

// What a scroller scrolls: a group that is at least as large as what is seen of it. With a layout of its own, or as a
// plain container to which the owner gives a size.
class ViewPort : public LayoutGroup {
public:
    using LayoutGroup::LayoutGroup;

    // What of it is seen, and how its size goes by that.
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
