#pragma once

#include "ui/Kit.h"

namespace korvadia {

class Tween;

// Explains once what gold can do for a wheel. It dims all below it, and has an arrow up to the unlock button and one
// down to the refill button. The owner sets the room between the two.
class PremiumHint : public Control {
public:
    static bool isDue();  // whether the player has never dismissed the hint on this device

    PremiumHint();
    void set_room(double top, double bottom);
    void dismiss();  // the hint never comes back
    Signal<> dismissedSignal;

    double get_lift() const { return _lift; }
    void set_lift(double lift) { change(_lift, lift, SIZE); }

protected:
    void draw() override;
    void onEnterStage() override;
    void onLeaveStage() override;

private:
    Button* _shade;
    DisplayObject* _plate;
    Label* _text;
    DisplayObject *_up, *_down;
    double _top = 0, _bottom = 0;
    double _arrowScale = 1;
    double _lift = 0;  // how far the arrows have moved in their bouncing, from 0 to 1
    Ref<Tween> _bob;
};

}  // namespace korvadia
