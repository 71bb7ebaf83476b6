#pragma once

namespace korvadia {

class GlowTextFieldTextRenderer;
class Label;
class StyleTokens;
class Theme;

// The looks of texts.
struct TextRendererInitializer {
    static void setup(Theme& theme);
    static void general(GlowTextFieldTextRenderer& renderer);  // leaves a format that the owner has set
    static void multilineCalibriCenter(GlowTextFieldTextRenderer& renderer);
};

struct KorvaTextFieldInitializer {
    static void initializeKorvaTextField(Label& renderer);
    static void apply(const StyleTokens& tokens, GlowTextFieldTextRenderer& renderer);
};

}  // namespace korvadia
