/*
 * Makes its label during draw(), because the label takes its style tokens when it is constructed:
 * a change of style replaces the label, while a change of text only updates it.
 */
#include "ui/boxes/FrameWithText.h"

#include "ui/text/TextFormatPool.h"

namespace korvadia {

FrameWithText::FrameWithText(std::string text, const std::string& backgroundTextureName) : _text(std::move(text)) {
    set_backgroundTextureName(backgroundTextureName);
}

void FrameWithText::makeLabel() {
    if (_label) _label->removeFromParent(true);
    set_layout(row({.padding = {scaled(VERTICAL_PADDING), scaled(_horizontalPadding)},
                    .along = _isLeftAligned ? Align::start : Align::center,
                    .across = _isVerticallyCentered ? Align::center : Align::start}));
    _label = add<Label>(_text, std::string("NO_GLOW") + (_isBold ? " BOLD" : "") +
                                   (_isMultiLine ? " SMALL_TEXT MULTILINE" : " LARGE_TEXT"));
    if (_isRed) _label->set_fontColor(TextFormatPool::DARK_RED);
}

void FrameWithText::draw() {
    // Has to come before any use of the label, which doesn't exist until the first draw.
    if (isInvalid(STYLES)) makeLabel();
    _label->set_text(_text);
    // Lines wrap at what the padding leaves: a width of 200 with a scaled padding of 10 gives 180.
    if (_isMultiLine && !std::isnan(get_givenWidth()))
        _label->set_maxWidth(get_givenWidth() - 2 * scaled(_horizontalPadding));
    LayoutGroup::draw();
}

}  // namespace korvadia
