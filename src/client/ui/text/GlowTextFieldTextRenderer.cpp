/*
 * Gives a text embedded fonts and a default glow, and lets single traits of its format be changed.
 * A setter never edits the current format, which may be shared through the pool, but builds a new
 * one and passes it to `set_textFormat`.
 */
#include "ui/text/GlowTextFieldTextRenderer.h"

#include <cmath>

#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

GlowTextFieldTextRenderer::GlowTextFieldTextRenderer(std::string text, std::string styleName)
    : TextRenderer(std::move(text), std::move(styleName)) {
    set_glow({DEFAULT_GLOW_COLOR, static_cast<double>(scaled(DEFAULT_GLOW_AMOUNT))});
}

void GlowTextFieldTextRenderer::set_textFormat(Ref<const TextFormat> format) {
    TextRenderer::set_textFormat(std::move(format));
    set_embedFonts(true);
}

// A copy of the format with only what a change of weight or alignment keeps.
Ref<TextFormat> GlowTextFieldTextRenderer::plainFormat() const {
    // Falls back to the pool's default look if no format is set yet.
    auto format = make<TextFormat>(get_textFormat() ? *get_textFormat() : *TextFormatPool::getDefaultText());
    format->letterSpacing = format->blockIndent = 0;
    format->kerning = format->bullet = false;
    format->tabStops.clear();
    return format;
}

void GlowTextFieldTextRenderer::set_fontColor(Color color) {
    const auto old = plainFormat();
    // Starts from an empty format, so alignment, leading and underline are lost: call `set_align`
    // after this, not before.
    auto format = make<TextFormat>();
    format->font = old->font;
    format->size = old->size;
    format->bold = old->bold;
    format->color = color;
    set_textFormat(format);
}

void GlowTextFieldTextRenderer::set_bold(bool bold) {
    auto format = plainFormat();
    format->bold = bold;
    set_textFormat(format);
}

void GlowTextFieldTextRenderer::set_align(TextAlign align) {
    auto format = plainFormat();
    format->align = align;
    set_textFormat(format);
}

double GlowTextFieldTextRenderer::get_height() const {
    const double height = TextRenderer::get_height();
    // A height of 50 becomes 47 with a leading of 3.7, and 54 with one of -4.
    return get_textFormat() ? height - std::trunc(get_textFormat()->leading) : height;
}

}  // namespace korvadia
