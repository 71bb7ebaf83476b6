#pragma once

#include "widgets/popups/PopUpScreen.h"

namespace korvadia {

class TextRenderer;

// A pop-up screen of texts and pictures. A subclass fills them in before it calls `refreshData`.
class PopUpWithPictureScreen : public NarrowPopUpScreen {
public:
    Signal<> buttonPressedSignal;

protected:
    void initializeComponents() override;
    void refreshData() override;
    void refreshLayout() override;
    bool confirm() override;

    std::string _titleString, _additionalHintString, _avatarString, _buttonString;
    Markup _descriptionString;
    // Both are read once, when the screen is first shown.
    std::string _centerImageString;
    bool _hasButton = true;
    int _buttonBottomPaddingFactor = 1;

    Button* _button = nullptr;

private:
    template <class View>
    View* addUnderCloseButton(Ref<View> view);
    double placeFoot();

    TextRenderer *_description = nullptr, *_hint = nullptr;
    DisplayObject *_centerImage = nullptr, *_banderole = nullptr;
};

}  // namespace korvadia
