#pragma once

#include "controls/Control.h"
#include "core/Callable.h"

namespace korvadia {

class DelayedCall;
class LoadingCircle;

// Takes every touch from the moment it is asked to, and is seen only when the wait takes longer.
class LoadingUI : public Control {
public:
    LoadingUI();
    ~LoadingUI() override;

    void show(double delay);  // in seconds; one that is due sooner stays so
    void hide();

protected:
    void initialize() override;
    void draw() override;

private:
    double clearExistingDelay();  // gives what was left of it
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
