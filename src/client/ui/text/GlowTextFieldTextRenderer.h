#pragma once

#include "controls/TextRenderer.h"

namespace korvadia {

// A text in the game's own letters, with a glow round them.
class GlowTextFieldTextRenderer : public TextRenderer {
public:
    static constexpr int DEFAULT_GLOW_AMOUNT = 3;  // a design size
    static constexpr Color DEFAULT_GLOW_COLOR = 0;

    explicit GlowTextFieldTextRenderer(std::string text = {}, std::string styleName = {});

    void set_textFormat(Ref<const TextFormat> format) override;
    void set_glowAmount(int pixels) { set_glow({get_glow().color, static_cast<double>(pixels)}); }  // 0 or less: none
    Color get_glowColor() const { return get_glow().color; }
    void set_glowColor(Color color) { set_glow({color, get_glow().blur}); }

    // Each of these setters gives the text a format outside the pool. A new colour keeps only font, size and weight of
    // the old format.
    void set_fontColor(Color color);
    void set_bold(bool bold);
    void set_align(TextAlign align);

    // The height without the leading after the last line, so that the text can be centred by it.
    double get_height() const override;

private:
    Ref<TextFormat> plainFormat() const;
};

}  // namespace korvadia
