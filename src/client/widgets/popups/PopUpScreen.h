#pragma once

#include "ui/dialogs/ReturnKey.h"
#include "widgets/holder/BaseDetailScreen.h"

namespace korvadia {

class AssetLoadedImage;
class Button;

// A framed sheet over the whole game, with a figure standing before it. It never closes itself: its mediator does.
class PopUpScreen : public BaseDetailScreen {
public:
    PopUpScreen();
    ~PopUpScreen() override;

    bool get_shouldRemainOnStack() const { return _shouldRemainOnStack; }  // when a newer one covers it
    virtual bool get_canClose() const;                                     // its × is there
    int get_scaledTopPadding() const override;

    Signal<> closeUISignal;

protected:
    void onEnterStage() override;
    void onLeaveStage() override;
    void setPaddings() override;
    void initializeComponents() override;
    // Puts `true` in place of its data, so that it is refreshed without any. One that needs its data overrides this.
    virtual void initializeDeeplinkData() { set_data(true); }
    void initializeBG() override;
    void refreshLayout() override;
    void onCloseScreenClicked() { closeUISignal.dispatch(); }
    virtual bool confirm() { return false; }  // by the return key, as its main button does
    void set_avatar(const std::string& textureName);

    const Ref<Button> _closeButton;
    const Ref<AssetLoadedImage> _avatar;
    int _contentHeight = -1;  // of the sheet, which grows upward; -1: all the room there is
    bool _shouldRemainOnStack = false;

private:
    ReturnKey _returnKey;
};

// Leaves more room for the figure.
class NarrowPopUpScreen : public PopUpScreen {
protected:
    void setPaddings() override;
};

}  // namespace korvadia
