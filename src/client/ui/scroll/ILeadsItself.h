#pragma once

namespace korvadia {

// A scroller that decides by itself where to begin, also on the way back.
struct ILeadsItself {
    virtual ~ILeadsItself() = default;
};

}  // namespace korvadia
