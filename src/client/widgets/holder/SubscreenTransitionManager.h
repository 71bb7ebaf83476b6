#pragma once

#include "controls/ScreenNavigator.h"
#include "stage/Tween.h"

namespace korvadia {

// Slides a detail screen in from the right, and the screen that follows it in from the left. Other screens change at
// once.
class SubscreenTransitionManager : public Listener {
public:
    explicit SubscreenTransitionManager(ScreenNavigator& navigator);

    double duration = 0.25, delay = 0.1;  // seconds
    Ease ease = ease::cubicOut;
    bool skipNextTransition = false;

private:
    void onTransition(DisplayObject* oldScreen, DisplayObject* newScreen, Callable<> onComplete);

    ScreenNavigator& _navigator;
    Ref<Tween> _slide;
};

}  // namespace korvadia
