#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

// What a scroller scrolls: a group that is at least as large as what is seen of it. With a layout of its own, or as a
// plain container to which the owner gives a size.
class ViewPort : public LayoutGroup {
public:
    using LayoutGroup::LayoutGroup;

    // What of it is seen. Where it can't be scrolled it is just as large.
    virtual void show(const Rect& visible, bool isFixedAcross, bool isFixedDown);
    const Rect& get_view() const { return _visible; }

protected:
    LayoutBounds get_bounds() const override;

private:
    Rect _visible;
    bool _isFixedAcross = false, _isFixedDown = false;
};

}  // namespace korvadia
