#pragma once

#include "ui/buttons/KorvaButton.h"

namespace korvadia {

// A button that also reports taps while it is disabled, so that the screen can say why it is.
class KorvaButtonWithDisabledStateTouchHandler : public KorvaButton {
public:
    static constexpr EventId<> TRIGGERED_INACTIVE{"TRIGGERED_INACTIVE"};

    using KorvaButton::KorvaButton;

    void touchTaken(int touchId) override;

    bool isBubbleInactiveEventEnabled = false;

protected:
    void onTouch(const Touches& touches) override;

private:
    Tap _inactiveTap{*this};
};

}  // namespace korvadia
