#pragma once

#include "controls/Factory.h"

namespace korvadia {

class Button;
class KorvaButton;
class StyleTokens;
class TextRenderer;
class Theme;

// Labels of controls, by the tokens of Label.
struct DefaultInitializer {
    static Factory<TextRenderer> labelFactory(const char* tokens);
    static Factory<TextRenderer> defaultTextRendererFactory();
    static Factory<TextRenderer> multiLineCopyTextFactory() { return labelFactory("MULTILINE BEIGE_TEXT"); }
    static Factory<TextRenderer> multiLineCalibriTextFactory() { return labelFactory("MULTILINE"); }
    static Factory<TextRenderer> multiLineCalibri20BlackNonGlowTextFactory() {
        return labelFactory("MULTILINE SIZE_20_TEXT NO_GLOW");
    }
};

// The looks of buttons that are chosen by a style's name.
struct ButtonInitializer {
    static void setup(Theme& theme);
};

struct KorvaButtonInitializer {
    static void setup(Theme& theme);
    static void initialize(KorvaButton& button);
    static void apply(const StyleTokens& tokens, Button& button);
};

}  // namespace korvadia
