#pragma once

#include "ui/dialogs/ReturnKey.h"
#include "widgets/holder/BaseDetailScreen.h"

namespace korvadia {

class AssetLoadedImage;
class Button;

// A framed sheet over the whole game, with a figure standing before it. The mediator closes it.
class PopUpScreen : public BaseDetailScreen {
public:
    PopUpScreen();
    ~PopUpScreen() override;

    // whether the screen stays open below a newer one
    bool get_shouldRemainOnStack() const { return _shouldRemainOnStack; }
    virtual bool get_canClose() const;  // whether the screen has a ×
    int get_scaledTopPadding() const override;

    Signal<> closeUISignal;

protected:
    void onEnterStage() override;
    void onLeaveStage() override;
    void setPaddings() override;
    void initializeComponents() override;
    // Sets `true` as data, so that the screen is refreshed without any. A screen that needs its data overrides this.
    virtual void initializeDeeplinkData() { set_data(true); }
    void initializeBG() override;
    void refreshLayout() override;
    void onCloseScreenClicked() { closeUISignal.dispatch(); }
    // called for the return key: does what the main button does; false: nothing
    virtual bool confirm() { return false; }
    void set_avatar(const std::string& textureName);

    const Ref<Button> _closeButton;
    const Ref<AssetLoadedImage> _avatar;
    int _contentHeight = -1;  // the height of the sheet, which grows upward; -1: the whole room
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
