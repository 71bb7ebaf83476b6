#pragma once

#include "controls/Control.h"

namespace korvadia {

class AssetLoadedScale9Image;
class GlowTextFieldTextRenderer;

// The card of a short message, with a seal that shows success or failure.
class UIToast : public Control {
public:
    void set_labeltext(std::string text) { change(_labeltext, std::move(text), DATA); }
    void set_isError(bool isError) { change(_isError, isError, STATE); }
    void onChangeLanguage();

protected:
    void initialize() override;
    void draw() override;

private:
    void layoutCard();

    AssetLoadedScale9Image *_bg_red = nullptr, *_bg_blue = nullptr;
    DisplayObject* _medallion = nullptr;
    DisplayObject *_medallionCrossIcon = nullptr, *_medallionCheckIcon = nullptr;
    GlowTextFieldTextRenderer* _label = nullptr;
    std::string _labeltext;
    bool _isError = false;
};

}  // namespace korvadia
