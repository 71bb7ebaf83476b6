/*
 * Lays out a framed picture with an amount and an arrow in its corner and the losses below. draw
 * first refreshes the textures and the scale, then one of two layouts fits the picture and gives
 * the frame's size. The amount, the arrow and the losses are placed from that size, so the order
 * of the steps has to stay.
 */
#include "ui/captions/ImageWithBorder.h"

#include "stage/Image.h"

namespace korvadia {

ImageWithBorder::ImageWithBorder(std::string imageTextureId) : _imageTextureId(std::move(imageTextureId)) {
    _arrow->set_touchable(false);
    // Index 0 is where placeAmount fetches the plate again with childAt(0). Its size here is only
    // a start.
    _amount->addChildAt(make<Quad>(1, 1, TextFormatPool::SHADE), 0);
    setAmountTextPaddings();
}

void ImageWithBorder::setAmountTextPaddings() {
    set_amountTextPaddingRight(scaledDown(1));
    set_amountTextPaddingBottom(get_defaultAmountTextPaddingBottom());
}

void ImageWithBorder::set_innerWidth(int outerWidth) {
    if (outerWidth == _picture->get_width()) return;
    // A square length would win in draw and leave the width without effect.
    set_squareLength(-1);
    change(_outerWidth, outerWidth, STYLES);
}

void ImageWithBorder::set_imageHeight(int outerHeight) {
    if (outerHeight == _picture->get_height()) return;
    set_squareLength(-1);
    change(_outerHeight, outerHeight, STYLES);
}

int ImageWithBorder::get_imageHeight() const {
    // The local bounds leave out the picture's own scale, so a layout that has resized the picture
    // doesn't change the result.
    return static_cast<int>(_picture->localBounds().height * KorvaDeviceCapabilities::upscaling);
}

void ImageWithBorder::draw() {
    refreshPictures();
    const Point size = _squareLength > 0 ? squareLayout() : freeLayout();
    _frame->resize(size.x, size.y);
    placeAmount(size);
    const double bottom = placeDamage(size);
    takeSize(size.x, _squareLength > 0 ? size.y : bottom);
}

void ImageWithBorder::refreshPictures() {
    const bool isNamed = !_imageTextureId.empty();
    _picture->set_textureName(_imageTextureId);
    // With neither an id nor a texture the picture gets an empty one of no size, which is why
    // freeLayout checks for a side above 0 before it divides.
    if (!isNamed) _picture->set_texture(_imageTexture ? _imageTexture : Texture::empty(0, 0));
    _picture->readjustSize();
    // Setting the scale anew undoes the last layout. squareLayout only reduces, so a picture once
    // shrunk for a small square would otherwise stay small in a larger one.
    _picture->set_scale(isNamed && _imageScale != 0 ? _imageScale : KorvaDeviceCapabilities::upscaling);
    _frame->set_visible(!_borderTextureId.empty());
    if (_frame->get_visible()) _frame->set_textureName(_borderTextureId);
    showPicture(*_arrow, _arrowTextureId);
}

Point ImageWithBorder::freeLayout() {
    const Rect own = _picture->localBounds();
    // The outer size includes the gap on both sides: a height of 104 with a gap of 2 leaves 100,
    // so a picture 50 high gets the scale 2.
    if (_outerHeight >= 0 && own.height > 0)
        _picture->set_scale((_outerHeight - 2 * _gap) / own.height);
    else if (_outerWidth >= 0 && own.width > 0)
        _picture->set_scale((_outerWidth - 2 * _gap) / own.width);
    _picture->place(_gap, _gap);
    const auto framed = [&](double side) { return std::trunc(side + 1e-6) + 2 * _gap; };  // 59.999… is 60
    return {framed(_picture->get_width()), framed(_picture->get_height())};
}

Point ImageWithBorder::squareLayout() {
    const double side = _squareLength, room = side - 2 * _gap;
    const double longer = std::max(_picture->get_width(), _picture->get_height());
    // The longer side decides. A square of 60 with a gap of 2 has room for 56, so a picture of 112
    // by 80 is halved to 56 by 40. If the gaps use up the square, the scale stays as it is and
    // can't become zero or negative.
    if (longer > room && room > 0) _picture->set_scale(_picture->get_scaleX() * room / longer);
    _picture->place(centredIn(side, std::round(_picture->get_width())),
                    centredIn(side, std::round(_picture->get_height())));
    return {side, side};
}

void ImageWithBorder::placeAmount(Point corner) {
    _amount->set_markup(_amountText);
    _amount->set_textFormat(_amountTextFormat);
    _amount->validate();
    _amount->place(std::trunc(corner.x - _amount->get_width() - _paddingRight),
                   std::trunc(corner.y - _amount->get_height() - _paddingBottom));
    // The amount stands on a plate of glaze, which keeps within the frame.
    auto* const plate = _amount->childAt(0);
    const double margin = scaled(3), top = std::trunc(_amount->get_height() * 0.12);
    plate->set_visible(!_amountText.empty());
    plate->place(-margin, top);
    // The plate is a child of the amount, so its place and size count from there. With a frame 100
    // wide, a gap of 2, the amount at 70 and a margin of 3 it starts at 67 and is 31 wide, which
    // ends it at 98, just inside the gap.
    plate->resize(corner.x - _gap - _amount->get_x() + margin, corner.y - _gap - _amount->get_y() - top);
    _arrow->place(_amount->get_x() - _arrow->get_width(),
                  _amount->get_bottomEdgePosition() - _arrow->get_height() - scaled(5));
}

double ImageWithBorder::placeDamage(Point corner) {
    if (_damageText.empty()) {
        // The pointer is cleared along with the removal, so that later losses get a new renderer.
        if (_damage) std::exchange(_damage, nullptr)->removeFromParent(true);
        return corner.y;
    }
    const auto format = TextFormatPool::getCalibriDefaultText(TextAlign::right, _damageColor);
    if (!_damage) _damage = add(glowText(format));
    _damage->set_textFormat(format);
    _damage->set_glowAmount(0);
    _damage->set_text(_damageText);
    _damage->validate();
    // Here the padding moves the upper edge of the text: below a frame 100 high, a padding of -4
    // starts the losses at 104.
    _damage->place(corner.x - _damage->get_width() - _paddingRight, corner.y - _paddingBottom);
    return _damage->get_bottomEdgePosition();
}

}  // namespace korvadia
