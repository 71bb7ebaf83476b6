#pragma once

#include "controls/Tap.h"
#include "core/Timer.h"
#include "ui/guidance/GuideProperties.h"

namespace korvadia {

class AssetLoadedImage;
class Button;
class GuidanceShadingUi;
class TutorialHintUi;

// Shows the player where to tap: an arrow before a hole in the dark, and a hint. A tap beside it brings the button that
// ends the guides.
class TutorialGuideUI : public Control {
public:
    TutorialGuideUI();

    void update(const GuideProperties& properties);  // the same again change nothing
    void onLockScreen();                             // nothing can be touched until the next of these two
    void onUnlockScreen();                           // hides the guide, if it is locked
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
    Rect _arrowPlace;  // before it bounces
    bool _isSkipShown = false, _isSkipSliding = false;
    Tap _tap{*this};
    Timer _skipTimer{this, &TutorialGuideUI::slideSkipButton};
};

}  // namespace korvadia
