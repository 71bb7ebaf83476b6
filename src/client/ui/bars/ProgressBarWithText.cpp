/*
 * Fits a caption and a bar to each other. Each draw hands new text and format to the renderer,
 * measures the caption, then crops it or sets the bar's size, and only after that lets the base
 * class draw the bar. Subclasses take part through refreshData(), get_captionWidth() and
 * placeCaption().
 */
#include "ui/bars/ProgressBarWithText.h"

#include <cmath>

#include "foundation/texts/StringCropper.h"
#include "ui/text/GlowTextFieldTextRenderer.h"

namespace korvadia {

ProgressBarWithText::ProgressBarWithText(bool snapToPixels, std::string styleName)
    : ProgressBar(std::move(styleName)), _snapToPixels(snapToPixels) {}

void ProgressBarWithText::initialize() {
    ProgressBar::initialize();
    _textRenderer = add<GlowTextFieldTextRenderer>();
    _textRenderer->set_snapToPixels(_snapToPixels);
}

void ProgressBarWithText::draw() {
    // Comes first, so that a text set in refreshData() is shown in this same draw.
    if (isInvalid(DATA)) refreshData();
    // begins with the whole text, as its end may have been cut before
    if (isInvalid(DATA | SIZE) && !_text.empty()) _textRenderer->set_text(_text);
    if (isInvalid(STYLES) && _textFormat) _textRenderer->set_textFormat(_textFormat);
    refreshLayout();
    ProgressBar::draw();
    if (get_fill() && get_value() <= 0) get_fill()->set_visible(false);
}

void ProgressBarWithText::refreshLayout() {
    _textRenderer->validate();
    // Children added later, such as a second fill, would otherwise cover the caption.
    setChildIndex(_textRenderer, numChildren() - 1);
    const double caption = get_captionWidth(), room = get_givenWidth();
    const bool isStretched = !std::isnan(room) && room != get_explicitWidth();
    // Without a given width, room is NaN and the comparison fails, so the caption counts as too
    // wide and the bar takes its size. When cropping, only the text gives way: a caption of 130
    // with an icon of 30 in a room of 120 cuts the text from 100 to 90.
    if (!(caption <= room) && isStretched)
        StringCropper::crop(*_textRenderer, _textRenderer->get_width() - (caption - room), {.maxFontSizeReduction = 0});
    else if (!(caption <= room))
        set_width(std::round(caption + _textPadding.left + _textPadding.right));
    if (std::isnan(get_givenHeight()))
        set_height(std::round(_textRenderer->get_height() + _textPadding.top + _textPadding.bottom));
    placeCaption();
}

double ProgressBarWithText::get_captionWidth() const { return _textRenderer->get_width(); }

void ProgressBarWithText::placeCaption() {
    _textRenderer->place(std::trunc((get_width() - get_captionWidth()) / 2),
                         std::round((get_height() - _textRenderer->get_height()) / 2));
}

}  // namespace korvadia
