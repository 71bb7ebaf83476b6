#include "ui/boxes/FrameWithText.h"

#include "ui/text/TextFormatPool.h"

namespace korvadia {

FrameWithText::FrameWithText(std::string text, const std::string& backgroundTextureName) : _text(std::move(text)) {
    set_backgroundTextureName(backgroundTextureName);
}

void FrameWithText::set_isRed(bool isRed) {
    _isRed = isRed;
    if (_label) _label->set_fontColor(isRed ? TextFormatPool::RED : TextFormatPool::BLACK);
}

void FrameWithText::set_isBold(bool isBold) {
    _isBold = isBold;
    if (_label) _label->set_bold(isBold);
}

void FrameWithText::initialize() {
    set_layout(row({.padding = {scaled(VERTICAL_PADDING), scaled(_horizontalPadding)},
                    .along = _isLeftAligned ? Align::start : Align::center,
                    .across = isVerticallyCentered ? Align::center : Align::start}));
    _label = add<Label>(_text, std::string("NO_GLOW") + (_isBold ? " BOLD" : "") + (_isRed ? " RED_TEXT" : "") +
                                   (_isMultiLine ? " SMALL_TEXT MULTILINE" : " LARGE_TEXT"));
}

void FrameWithText::draw() {
    _label->set_text(_text);
    if (_isMultiLine && !std::isnan(get_givenWidth()))
        _label->set_maxWidth(get_givenWidth() - 2 * scaled(_horizontalPadding));
    LayoutGroup::draw();
}

}  // namespace korvadia
