#pragma once

#include "controls/Tap.h"
#include "core/Timer.h"
#include "ui/guidance/GuideProperties.h"

namespace korvadia {

class AssetLoadedImage;
class Button;
class GuidanceShadingUi;
class TutorialHintUi;

// Shows the player where to tap: an arrow at a hole in a shade, and a hint. A tap outside the hole brings up the button
// that ends the guides.
class TutorialGuideUI : public Control {
public:
    TutorialGuideUI();

    void update(const GuideProperties& properties);  // equal properties change nothing
    void onLockScreen();                             // blocks all touches until `update` or `onUnlockScreen`
    void onUnlockScreen();                           // if the screen is locked, hides the guide
    bool get_isLocked() const { return _isLocked; }
    void stopTweens();

    void touchTaken(int touchId) override { _tap.forget(touchId); }
    void dispose() override;

protected:
    void draw() override;

private:
    void show(GuideProperties properties, bool isLocked);
    void showArrow();
    void refreshHint();
    void showHint();
    double findRoomForHint() const;
    double findRoomForSkipButton() const;
    void toggleSkipButton();
    void slideSkipButton();

    GuideProperties _properties;
    bool _isLocked = false;
    GuidanceShadingUi* _shading;
    TutorialHintUi* _hint;
    AssetLoadedImage* _arrow;
    Button* _skipButton;
    Rect _arrowPlace;  // the arrow's place before it bounces
    bool _isSkipShown = false, _isSkipSliding = false;
    Tap _tap{*this};
    Timer _skipTimer{this, &TutorialGuideUI::slideSkipButton};
};

}  // namespace korvadia
