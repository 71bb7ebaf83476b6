#pragma once

namespace korvadia {

// A scroller that finds where to begin by itself, also on the way back.
struct ILeadsItself {
    virtual ~ILeadsItself() = default;
};

}  // namespace korvadia
