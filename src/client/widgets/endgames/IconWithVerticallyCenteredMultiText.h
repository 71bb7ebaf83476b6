#pragma once

#include "ui/Kit.h"

namespace korvadia {

// An icon, and beside it a text with a bold end, such as a figure. The text takes the tokens of the style name.
class IconWithVerticallyCenteredMultiText : public LayoutGroup {
public:
    explicit IconWithVerticallyCenteredMultiText(std::string styleName = {});

    void set_iconTextureId(const std::string& id);
    void set_mainText(std::string text) { change(_mainText, std::move(text), DATA); }
    void set_subText(std::string text) { change(_subText, std::move(text), DATA); }
    void set_textColor(std::string token) { change(_textColor, std::move(token), STYLES); }  // "DARK_GRAY_TEXT"
    void set_useLargerMainTextAndBiggerGap(bool isLarger) { change(_isLarger, isLarger, STYLES); }

private:
    void initialize() override;
    void draw() override;

    std::string _mainText, _subText, _textColor;
    bool _isLarger = false;
    AssetLoadedImage* _icon = add<AssetLoadedImage>("");
    Label* _text = nullptr;
};

}  // namespace korvadia
