/*
 * Shows a text through an inner field that holds the text and all its settings. Each setter
 * compares with the field's value, passes a new one on and marks the control invalid; the next
 * draw lays the field out and takes over its size.
 */
#include "controls/TextRenderer.h"

#include <cmath>

namespace korvadia {

Factory<TextRenderer> TextRenderer::defaultFactory = Factory<TextRenderer>::of<TextRenderer>();

class TextRenderer::Field : public Text {
public:
    explicit Field(TextRenderer& owner) : _owner(owner) {}

private:
    void onTextDrawn(bool restored) override {
        if (restored) _owner.onTextRestored();
    }
    TextRenderer& _owner;
};

TextRenderer::TextRenderer(std::string text, std::string styleName)
    : Control(std::move(styleName)), _field(add<Field>(*this)) {
    _field->set_text(std::move(text));
    set_isQuickHitArea(true);
}

void TextRenderer::set_text(std::string text) {
    // The same string may be shown as markup now, and then it still has to be set as plain text.
    if (get_text() == text && !get_isHTML()) return;
    _field->set_text(std::move(text));
    invalidate(DATA);
}

void TextRenderer::set_markup(const Markup& markup) {
    if (get_text() == markup.get_source() && get_isHTML()) return;
    _field->set_markup(markup);
    invalidate(DATA);
}

void TextRenderer::set_textFormat(Ref<const TextFormat> format) {
    if (get_textFormat() == format) return;
    _field->set_format(std::move(format));
    invalidate(STYLES);
}

void TextRenderer::set_glow(TextGlow glow) {
    if (get_glow() == glow) return;
    _field->set_glow(glow);
    invalidate(STYLES);
}

void TextRenderer::set_wordWrap(bool wordWrap) {
    if (get_wordWrap() == wordWrap) return;
    _field->set_wordWrap(wordWrap);
    invalidate(STYLES);
}

void TextRenderer::set_embedFonts(bool embedFonts) {
    if (get_embedFonts() == embedFonts) return;
    _field->set_embedFonts(embedFonts);
    invalidate(STYLES);
}

void TextRenderer::draw() {
    if (isInvalid(DATA | STYLES | SIZE)) drawText();
}

void TextRenderer::drawText() {
    const double width = get_givenWidth();
    if (!std::isnan(width)) {
        _field->set_wrapWidth(width);
    } else {
        // The wrap width of an earlier pass has to go first, or the text would be measured as
        // already broken into lines.
        _field->set_wrapWidth(std::nullopt);
        if (get_wordWrap() && _field->get_textWidth() > get_maxWidth()) {
            // With a greatest width of 200 and a longest line of 180.4 after wrapping, the final
            // wrap width is 181. Rounding up keeps that line from breaking again.
            _field->set_wrapWidth(get_maxWidth());
            // so that shorter lines are aligned within the longest
            _field->set_wrapWidth(std::ceil(_field->get_textWidth()));
        }
    }
    takeSize(_field->get_textWidth(), _field->get_textHeight());
}

}  // namespace korvadia
