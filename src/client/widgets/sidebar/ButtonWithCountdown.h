#pragma once

#include "ui/WidgetTools.h"
#include "ui/frames/Scale9ImageWithFrame.h"

namespace korvadia {

struct ISidebarIconDisplayable;

// An icon of the side bar for an offer or an event. It may glow, and may show the remaining time below. A tap raises
// TRIGGERED, which bubbles.
class ButtonWithCountdown : public Control {
public:
    ButtonWithCountdown();

    void set_iconTextureData(const Ref<ISidebarIconDisplayable>& data);  // none changes nothing
    void set_countdownVisibility(bool isVisible);                        // a hidden countdown keeps its room
    void updateCountdown(std::string text);

    void standAlone(int padding = 0);  // the topmost of the side bar
    void standBelow(std::string_view icon, int padding);

    void startGlow();
    void stopGlow();
    void restartGlow();

    // Only the button takes touches, as the free room may lie over the icon above.
    DisplayObject* hitTest(Point local, bool forTouch = true) override { return Container::hitTest(local, forTouch); }
    void dispose() override;

protected:
    void draw() override;
    virtual void onIconTriggered() { bubble(TRIGGERED, nullptr); }
    // the icon stands on the countdown
    virtual void layoutButtonAndCountdownPosition() { _countdown->set_y(scaled(132)); }

    Button* _button = add<Button>("invisibleButton");
    AssetLoadedImage* _buttonGlow = add<AssetLoadedImage>("");
    // keeps the countdown readable where the town's own countdowns pass below
    DisplayObject* _plate = add(ground("queue_title_bg"));
    TextRenderer* _countdown = add<Label>("00H 00M", "BOLD WHITE_TEXT NO_GLOW");
    WeakView _topAnchor;  // the view below which the button stood when it was first drawn
};

}  // namespace korvadia
