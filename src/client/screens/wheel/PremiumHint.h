#pragma once

#include "ui/Kit.h"

namespace korvadia {

class Tween;

// Explains once what gold can do for a wheel: it dims all below it, and points up to the unlock button and down to the
// refill. Its owner says how much room there is between them.
class PremiumHint : public Control {
public:
    static bool isDue();  // this device has never shown it

    PremiumHint();
    void set_room(double top, double bottom);
    void dismiss();  // for ever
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
    double _lift = 0;  // of the arrows, from 0 to 1
    Ref<Tween> _bob;
};

}  // namespace korvadia
