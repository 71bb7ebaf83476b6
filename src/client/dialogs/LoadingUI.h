#pragma once

#include "controls/Control.h"
#include "stage/Tween.h"

namespace korvadia {

class Quad;

// A wheel that turns while its owner waits.
class LoadingCircle : public Control {
public:
    void set_isAnimating(bool isAnimating) { change(_isAnimating, isAnimating, STATE); }
    void dispose() override;

protected:
    void initialize() override;
    void draw() override;

private:
    void stopTurning();

    DisplayObject* _background = nullptr;
    DisplayObject* _glow = nullptr;
    Ref<Motion> _loadingTween;
    bool _isAnimating = false;
};

// Takes every touch from the moment it is asked to, and is seen only when the wait takes longer.
class LoadingUI : public Control {
public:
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
    void onShaderTouched(const Touches& touches);

    Quad* _shaderQuad = nullptr;
    LoadingCircle* _loadingCircle = nullptr;
    Ref<DelayedCall> _delayedCall;
};

}  // namespace korvadia
