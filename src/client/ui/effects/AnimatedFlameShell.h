#pragma once

#include <vector>

#include "controls/Control.h"
#include "stage/Tween.h"

namespace korvadia {

// A bowl of fire: heat that pulses, and sparks that rise.
class AnimatedFlameShell : public Control {
public:
    // Call it when the shell is in the display tree, and hide the shell before you dispose it.
    void show();
    void hide();

    void dispose() override;

    void set_isShellHidden(bool isHidden) { change(_isShellHidden, isHidden, STYLES); }

protected:
    void initialize() override;
    void draw() override;

private:
    double get_rim() const;
    void startParticles();
    void createParticle(double xOffset, double startDelay, double riseTime, double scale);
    void createParticleTween(Ref<DisplayObject> spark, double riseTime);
    void fadeTo(double alpha, Callable<> done = {});
    void disable();

    DisplayObject* _icon = nullptr;
    DisplayObject* _heat = nullptr;
    std::vector<Ref<Timeline>> _timelines;
    Ref<Motion> _heatTween;
    bool _isShellHidden = false;
};

}  // namespace korvadia
