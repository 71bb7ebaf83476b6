#pragma once

#include "controls/Control.h"

namespace korvadia {

class Motion;

// A turning wheel, which shows that the player has to wait.
class LoadingCircle : public Control {
public:
    LoadingCircle();
    ~LoadingCircle() override;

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

}  // namespace korvadia
