#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

// A picture with a text beside it, each centred on the other.
class ImageWithText : public Control {
public:
    static constexpr const char* BLACK_CALIBRI = "blackCalibri";

    explicit ImageWithText(std::string styleName = {});
    ImageWithText(std::string imageTextureId, Markup text, PooledTextFormat format);

    // An empty text is ignored.
    void set_text(Markup text);
    void set_imageTextureId(std::string id);

    const PooledTextFormat& get_textFormat() const { return _format; }
    void set_textFormat(PooledTextFormat format) { change(_format, std::move(format), STYLES); }
    void set_glowAmount(int pixels) { _label->set_glowAmount(pixels); }
    // wraps the text within the control's width
    void set_wordWrap(bool wordWrap) { change(_wordWrap, wordWrap, STYLES); }
    void set_hideImage(bool isHidden) { change(_isImageHidden, isHidden, STYLES); }
    int get_gap() const { return _gap; }
    void set_gap(int gap) { change(_gap, gap, STYLES); }
    // The same room for every picture, so that the texts of several rows stand in one column.
    void set_fixImageWidth(int width) { change(_fixedImageWidth, width, SIZE); }
    // Crops a wider text when the control is next drawn. A text that is set later is not cropped, unless this is called
    // again.
    int get_maxTextWidthBeforeCrop() const { return _maxTextWidth; }
    void set_maxTextWidthBeforeCrop(int width);

    int get_textY() const { return static_cast<int>(_label->get_y()); }
    int get_imageWidth() const { return static_cast<int>(_image->get_width()); }

protected:
    void draw() override;

private:
    static constexpr std::string_view INVALIDATION_FLAG_CROP = "invalidationFlagCrop";

    double refreshImage();  // gives the place of the text
    void refreshText();

    Markup _text;
    std::string _imageTextureId;
    PooledTextFormat _format = TextFormatPool::getDefaultText();
    int _gap = 0, _fixedImageWidth = 0, _maxTextWidth = 999;
    bool _wordWrap = false, _isImageHidden = false;

    AssetLoadedImage* _image = add<AssetLoadedImage>("");
    GlowTextFieldTextRenderer* _label = add(glowText(_format));
};

}  // namespace korvadia
