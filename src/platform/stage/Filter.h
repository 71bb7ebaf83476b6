#pragma once

#include "core/Ref.h"

namespace korvadia {

class DisplayObject;
class Painter;

// Changes the look of an object while it is drawn.
class Filter : public Counted {
public:
    virtual void draw(DisplayObject& object, Painter& painter) = 0;
};

}  // namespace korvadia
