/*
 * Wraps one control in ornamented paper, with a back button and an emblem with flames that can be
 * switched on. The setters for these record a flag and mark the state invalid, and draw applies it
 * to the views. They can therefore be called before the views exist.
 */
#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

class AnimatedFlameShell;
class Button;

// A decorated paper round one control. It is as high as the control needs.
class OrnamentedPaperFrame : public LayoutGroup {
public:
    static constexpr EventId<> BACK_BUTTON_TRIGGERED{"BACK_BUTTON_TRIGGERED"};

    OrnamentedPaperFrame();

    Control* get_innerContent() const { return _innerContent.get(); }
    void set_innerContent(Ref<Control> content);  // disposes the old content
    void set_backButtonVisible(bool visible) { change(_isBackButtonVisible, visible, STATE); }
    void set_flamedAndLogoEnabled(bool enabled) { change(_isFlamedAndLogoEnabled, enabled, STATE); }
    void dispose() override;

protected:
    void initialize() override;
    void draw() override;

private:
    void placeContent();
    void onBackButtonClicked() { bubble(BACK_BUTTON_TRIGGERED); }

    // Kept here even before initialize, when it is not yet a child.
    Ref<Control> _innerContent;
    bool _isBackButtonVisible = false, _isFlamedAndLogoEnabled = false;
    // The views are made in initialize and are null until then.
    DisplayObject* _banner = nullptr;
    DisplayObject* _outerFrame = nullptr;
    DisplayObject* _paper = nullptr;
    DisplayObject* _paperFrame = nullptr;
    DisplayObject* _emblem = nullptr;
    AnimatedFlameShell* _flameShell = nullptr;
    DisplayObject* _backOrnament = nullptr;
    Button* _backButton = nullptr;
};

}  // namespace korvadia
