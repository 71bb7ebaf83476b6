#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

// A picture in a frame: a building, a unit, an emblem. In a corner may stand an amount with an arrow before it, and
// below that the losses in red. The control is as large as the frame, and higher if there are losses; but a square
// stays a square.
class ImageWithBorder : public Control {
public:
    explicit ImageWithBorder(std::string imageTextureId = {});

    const std::string& get_imageTextureId() const { return _imageTextureId; }
    void set_imageTextureId(std::string id) { change(_imageTextureId, std::move(id), STYLES); }
    void set_imageTexture(Ref<Texture> texture) { change(_imageTexture, std::move(texture), STYLES); }  // without an id
    void set_borderTextureId(std::string id) { change(_borderTextureId, std::move(id), STYLES); }  // empty: no frame
    void set_arrowTextureId(std::string id) { change(_arrowTextureId, std::move(id), STYLES); }

    // These set the size: take one. With a square the picture is only ever reduced.
    void set_imageScale(double scale) { change(_imageScale, scale, STYLES); }  // replaces the device's scale
    void set_squareLength(int length) { change(_squareLength, length, STYLES); }
    void set_innerWidth(int outerWidth);
    void set_imageHeight(int outerHeight);  // wins over a width

    int get_gap() const { return _gap; }
    void set_gap(int gap) { change(_gap, gap, STYLES); }  // round the picture
    int get_innerX() const { return _gap; }
    int get_innerY() const { return _gap; }
    int get_innerWidth() const { return static_cast<int>(_frame->get_width()) - 2 * _gap; }
    int get_imageHeight() const;  // the height of the unscaled picture

    void set_amountText(Markup text) { change(_amountText, std::move(text)); }
    void set_amountTextFormat(PooledTextFormat format) { change(_amountTextFormat, std::move(format)); }
    void set_amountTextPaddingRight(int padding) { change(_paddingRight, padding, STYLES); }
    void set_amountTextPaddingBottom(int padding) { change(_paddingBottom, padding, STYLES); }
    static int get_defaultAmountTextPaddingBottom() { return scaledDown(-4); }
    void setAmountTextPaddings();  // sets the usual paddings
    void set_damageText(std::string text) { change(_damageText, std::move(text)); }
    void set_damageColor(Color color) { change(_damageColor, color); }

protected:
    void draw() override;

private:
    void refreshPictures();
    Point freeLayout();  // both layouts give the frame's size
    Point squareLayout();
    void placeAmount(Point corner);
    double placeDamage(Point corner);  // gives the lower edge

    std::string _imageTextureId, _borderTextureId = "frame", _arrowTextureId, _damageText;
    Markup _amountText;
    Ref<Texture> _imageTexture;
    PooledTextFormat _amountTextFormat = TextFormatPool::getDefaultText(TextAlign::right, TextFormatPool::WHITE);
    Color _damageColor = TextFormatPool::RED;
    double _imageScale = 0;
    int _outerWidth = -1, _outerHeight = -1, _squareLength = -1, _gap = 2;
    int _paddingRight = 0, _paddingBottom = 0;

    AssetLoadedImage* _picture = add<AssetLoadedImage>("");
    AssetLoadedScale9Image* _frame = add<AssetLoadedScale9Image>(_borderTextureId);
    AssetLoadedImage* _arrow = add<AssetLoadedImage>("");
    TextRenderer* _amount = add(glowText(_amountTextFormat));
    GlowTextFieldTextRenderer* _damage = nullptr;
};

}  // namespace korvadia
