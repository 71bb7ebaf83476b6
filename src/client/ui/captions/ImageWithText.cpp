/*
 * Draws a picture and a text side by side. Each draw settles the picture first, as that gives the
 * x of the text, and the room for wrapping is counted from this x. Only when the text is measured
 * can the two be centred on each other and the size be reported.
 */
#include "ui/captions/ImageWithText.h"

#include "foundation/texts/StringCropper.h"

namespace korvadia {

ImageWithText::ImageWithText(std::string styleName) : Control(std::move(styleName)) { set_glowAmount(0); }

ImageWithText::ImageWithText(std::string imageTextureId, Markup text, PooledTextFormat format) : ImageWithText() {
    set_imageTextureId(std::move(imageTextureId));
    set_text(std::move(text));
    set_textFormat(std::move(format));
}

void ImageWithText::set_text(Markup text) {
    if (!text.empty()) change(_text, std::move(text));
}

void ImageWithText::set_imageTextureId(std::string id) {
    // An empty id is ignored, so it can't clear a picture; set_hideImage takes it out of sight.
    if (!id.empty()) change(_imageTextureId, std::move(id), STYLES);
}

void ImageWithText::set_maxTextWidthBeforeCrop(int width) {
    _maxTextWidth = width;
    // The flag is raised even for an unchanged width, so that a repeated call crops a text set
    // since.
    invalidate(INVALIDATION_FLAG_CROP);
}

void ImageWithText::draw() {
    _label->set_x(refreshImage());
    refreshText();
    const double text = _label->get_height(), image = _isImageHidden ? 0 : _image->get_height();
    const double height = std::max(text, image);
    _label->set_y(centredIn(height, text));
    _image->set_y(centredIn(height, image));
    takeSize(_label->get_rightEdgePosition(), std::trunc(height));
}

double ImageWithText::refreshImage() {
    _image->set_visible(!_isImageHidden);
    if (_isImageHidden) return _label->get_x();
    showPicture(*_image, _imageTextureId);
    _image->set_scale(KorvaDeviceCapabilities::upscaling);
    if (!_fixedImageWidth) return std::trunc(_image->get_width() + _gap);
    // A picture 80 wide gets the scale 0.5 for a room of 40. A narrower one keeps its size, but
    // the text still starts after the whole room.
    if (_image->get_width() > _fixedImageWidth) _image->set_scale(_fixedImageWidth / _image->localBounds().width);
    return _fixedImageWidth + _gap;
}

void ImageWithText::refreshText() {
    const bool isCropDue = isInvalid(INVALIDATION_FLAG_CROP);
    // A due crop begins with the full text again, as an earlier crop may have shortened the label.
    if (isCropDue || isInvalid(DATA)) _label->set_markup(_text);
    if (_format) _label->set_textFormat(_format);
    _label->set_wordWrap(_wordWrap);
    if (_wordWrap && !std::isnan(get_givenWidth())) _label->set_maxWidth(get_givenWidth() - _label->get_x());
    _label->validate();
    if (isCropDue && _label->get_width() > _maxTextWidth)
        StringCropper::crop(*_label, _maxTextWidth - _label->get_x(),
                            {.minLettersToKeep = 10, .maxFontSizeReduction = 0});
}

}  // namespace korvadia
