#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

// Bronze leaves that hang at both ends of a holder's header.
class ScreenHeaderLeaves : public LayoutGroup {
public:
    ScreenHeaderLeaves();

    void set_ownerWidth(double width) { set_width(width); }
    double get_leafWidth() const { return childAt(0)->get_width(); }
};

}  // namespace korvadia
