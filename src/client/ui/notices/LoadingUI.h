#pragma once

#include "controls/Control.h"
#include "core/Callable.h"

namespace korvadia {

class DelayedCall;
class LoadingCircle;

// The loading indicator. It takes every touch at once, but is seen only if the wait takes longer.
class LoadingUI : public Control {
public:
    LoadingUI();
    ~LoadingUI() override;

    void show(double delay);  // in seconds; never later than a former call asked for
    void hide();

protected:
    void initialize() override;
    void draw() override;

private:
    double clearExistingDelay();  // gives the rest of the old delay
    void delayedShow();
    void disable();
    void fade(DisplayObject& view, double alpha, Callable<> done = {});
    void onStageResized() { invalidate(SIZE); }
    void onShaderTouched(const Touches& touches);

    DisplayObject* _shaderQuad = nullptr;
    LoadingCircle* _loadingCircle = nullptr;
    Ref<DelayedCall> _delayedCall;
};

}  // namespace korvadia
