#pragma once

#include "controls/Layout.h"

namespace korvadia {

// One row from edge to edge of its group, with equal gaps; they overlap where there is too little room. Their y stays.
class DistributedGapHorizontalLayout : public Layout {
public:
    LayoutResult layout(const LayoutItems& items, const LayoutBounds& bounds) override;
};

}  // namespace korvadia
