#pragma once

#include "core/Callable.h"

namespace korvadia {

class DisplayObject;

// Moves whole views in and out. A new movement of a view ends the old one, whose callback is not called. While the
// engine rests, a movement ends at once.
struct ViewstateTransitionHelper {
    static constexpr double duration = 0.4;

    static void animateIn(DisplayObject& view, Callable<> done = {});
    static void animateOut(DisplayObject& view, Callable<> done = {});
    static void animatePopUpIn(DisplayObject& view, Callable<> done = {});
    static void animatePopUpOut(DisplayObject& view, Callable<> done = {});
    static void cancel(DisplayObject& view);
};

}  // namespace korvadia
