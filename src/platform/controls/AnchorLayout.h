#pragma once

#include "controls/Layout.h"

namespace korvadia {

// Places each item by its distances to the edges of the group or to its siblings, as `DisplayObject::anchor` says.
class AnchorLayout : public Layout {
public:
    LayoutResult layout(const LayoutItems& items, const LayoutBounds& bounds) override;
};

}  // namespace korvadia
