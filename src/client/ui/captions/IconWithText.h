#pragma once

#include "ui/Kit.h"

namespace korvadia {

// An icon beside a text. If it has a style name, the text takes its tokens.
class IconWithText : public LayoutGroup {
public:
    explicit IconWithText(std::string styleName = {}) : LayoutGroup({}, std::move(styleName)) {}

    void set_text(std::string text) { change(_text, std::move(text)); }
    void set_iconTextureName(const std::string& name);
    void set_iconSize(double side) { _icon->resize(side, side); }  // call it after the icon's name is set
    void set_textColor(Color color) { change(_color, color, STYLES); }
    void set_isBold(bool isBold) { change(_isBold, isBold, STYLES); }
    void set_isIconLeft(bool isLeft) { change(_isIconLeft, isLeft, STYLES); }
    void set_gap(int gap) { change(_gap, gap, STYLES); }  // a design size
    void set_fontSize(std::string token) { change(_fontSize, std::move(token), STYLES); }

protected:
    void initialize() override;
    void draw() override;

private:
    void makeLabel();

    std::string _text, _fontSize = "LARGE_TEXT";
    std::optional<Color> _color;
    int _gap = scaled(5);
    bool _isBold = true, _isIconLeft = true;

    AssetLoadedImage* _icon = add<AssetLoadedImage>("");
    Label* _label = nullptr;
};

}  // namespace korvadia
