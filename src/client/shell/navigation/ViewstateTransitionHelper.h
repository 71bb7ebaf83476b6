#pragma once

#include "core/Callable.h"

namespace korvadia {

class DisplayObject;

// Moves whole views in and out. A new movement of a view ends the one before it, which then tells nobody. While the
// engine rests, it is over at once.
struct ViewstateTransitionHelper {
    static constexpr double duration = 0.4;

    static void animateIn(DisplayObject& view, Callable<> done = {});
    static void animateOut(DisplayObject& view, Callable<> done = {});
    static void animatePopUpIn(DisplayObject& view, Callable<> done = {});
    static void animatePopUpOut(DisplayObject& view, Callable<> done = {});
    static void cancel(DisplayObject& view);
};

}  // namespace korvadia
