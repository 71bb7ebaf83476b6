#pragma once

namespace korvadia {

class EventSource;

// Follows views through the display tree. Each function is called for a view before its children, only `entered` after
// them.
class ViewLife {
public:
    virtual ~ViewLife() = default;
    virtual void entering(EventSource& view) = 0;   // before the view initialises
    virtual void entered(EventSource& view) = 0;    // the view and its children are initialised
    virtual void disposing(EventSource& view) = 0;  // its children still exist
    virtual void left(EventSource& view) = 0;       // after disposing, or alone; the view can still be used
};

}  // namespace korvadia
