#pragma once

#include "core/Ref.h"

namespace korvadia {

class DisplayObject;
class Painter;

// Changes the look of the view that it is given to.
class Filter : public Counted {
public:
    virtual void draw(DisplayObject& object, Painter& painter) = 0;
    virtual void viewChanged() {}  // what the view shows has changed, not only its place
};

}  // namespace korvadia
