#pragma once

#include "controls/Layout.h"

namespace korvadia {

// One row from edge to edge of its group, with equal gaps; with too little room the items overlap. Their y does not
// change.
class DistributedGapHorizontalLayout : public Layout {
public:
    LayoutResult layout(const LayoutItems& items, const LayoutBounds& bounds) override;
};

}  // namespace korvadia
