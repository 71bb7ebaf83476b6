/*
 * Registers with the theme the functions that give texts their look. Plain renderers and glowing
 * ones without a style only get a default format if they have none. Named styles are translated
 * into tokens by a table, while a `Label` uses its own style name as the tokens. Both ways end in
 * `KorvaTextFieldInitializer::apply`, which replaces the format with one from the pool and sets
 * wrapping and glow.
 */
#include "ui/text/TextRendererInitializer.h"

#include <algorithm>
#include <iterator>

#include "controls/Theme.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/StyleTokens.h"
#include "ui/text/Label.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

namespace {

using Pool = TextFormatPool;

struct NamedTextLook {
    std::string_view styleName;
    std::string_view tokens;
};
// What a row leaves out falls to the defaults of `apply`: Calibri, dark ink, left-aligned, one
// line. So a row has to name TRAJAN for the other font.
constexpr NamedTextLook NAMED_TEXT_LOOKS[]{
    {"multilineTrajanInitializer", "TRAJAN MULTILINE YELLOW_TEXT"},
    {"multilineTrajanBeigeInitializer", "TRAJAN MULTILINE BEIGE_TEXT"},
    {"multilineTrajanCenteredInitializer", "TRAJAN MULTILINE ALIGN_CENTER YELLOW_TEXT"},
    {"multilineTrajanCenterRedInitializer", "TRAJAN MULTILINE ALIGN_CENTER RED_TEXT"},
    {"multilineCalibriInitializer", "MULTILINE BEIGE_TEXT"},
    {"multilineCalibriSmallerInitializer", "MULTILINE BEIGE_TEXT SIZE_20_TEXT"},
    {"multilineCalibriCenterInitializer", "MULTILINE ALIGN_CENTER BEIGE_TEXT"},
    {"multilineCalibriRedInitializer", "MULTILINE RED_TEXT"},
    {"multilineCalibriCenterRedInitializer", "MULTILINE ALIGN_CENTER RED_TEXT"},
    {"multilineCalibriCenterBlackInitializer", "MULTILINE ALIGN_CENTER"},
    {"multilineCalibriBlackBoldInitializer", "MULTILINE BOLD"},
    {"multilineCalibriBeigeInitializer", "MULTILINE BEIGE_TEXT SIZE_20_TEXT"},
    {"singlelineCalibriInitializer", "YELLOW_TEXT"},
    {"singlelineCalibriCenterInitializer", "ALIGN_CENTER YELLOW_TEXT"},
    {"singlelineCalibriBlackInitializer", ""},
    {"singlelineCalibriBlackBoldInitializer", "BOLD"},
    {"singlelineCalibriBiggerBlackInitializer", "LARGE_TEXT"},
    {"singlelineCalibriRedInitializer", "RED_TEXT"},
    {"singlelineCalibriBeigeInitializer", "BEIGE_TEXT SIZE_20_TEXT"},
    {"singlelineCalibriBrownBoldInitializer", "BROWN_TEXT BOLD"},
    {"singlelineCalibriWhiteInitializer", "WHITE_TEXT"},
    {"singlelineTrajanInitializer", "TRAJAN YELLOW_TEXT"},
    {"singlelineTrajanBiggerInitializer", "TRAJAN YELLOW_TEXT LARGE_TEXT"},
    {"singlelineTrajanCenterInitializer", "TRAJAN ALIGN_CENTER YELLOW_TEXT"},
    {"singlelineTrajanBeigeInitializer", "TRAJAN BEIGE_TEXT"},
    {"singlelineTrajanRedInitializer", "TRAJAN RED_TEXT"},
    {"singlelineTrajanCenterBeigeInitializer", "TRAJAN ALIGN_CENTER BEIGE_TEXT"},
    {"singlelineTrajanHeaderWhiteInitializer", "TRAJAN HEADER_TEXT WHITE_TEXT"},
};

template <class Value>
struct TextToken {
    std::string_view name;
    Value value;
};
// Design sizes, which `apply` scales. In this table and those below, an earlier row wins if a
// style names several of them.
constexpr TextToken<double> TEXT_SIZES[]{{"BADGE_TEXT", 16},  {"SMALL_TEXT", 18}, {"SIZE_20_TEXT", 20},
                                         {"MEDIUM_TEXT", 25}, {"LARGE_TEXT", 28}, {"HEADER_TEXT", 30},
                                         {"XL_TEXT", 40},     {"XXL_TEXT", 54}};
constexpr TextToken<Color> TEXT_COLORS[]{
    {"YELLOW_TEXT", Pool::YELLOW}, {"BLACK_TEXT", Pool::INK},   {"DARK_GRAY_TEXT", 0x4A403A},
    {"BEIGE_TEXT", Pool::BEIGE},   {"BROWN_TEXT", 0x6B431A},    {"RED_TEXT", Pool::DARK_RED},
    {"LIGHT_RED_TEXT", 0xFF9882},  {"WHITE_TEXT", Pool::WHITE}, {"DARK_GREEN_TEXT", 0x3B5122},
    {Label::GREEN_TEXT, 0x4F6B2D}, {Label::BLUE_TEXT, 0x2B4A57}};
constexpr TextToken<TextAlign> TEXT_ALIGNMENTS[]{{"ALIGN_CENTER", TextAlign::center},
                                                 {"ALIGN_RIGHT", TextAlign::right}};
constexpr TextToken<double> GLOW_SIZES[]{{"NO_GLOW", 0}, {"SMALL_GLOW", 2}, {"MEDIUM_GLOW", 4}, {"LARGE_GLOW", 6}};
constexpr TextToken<Color> GLOW_COLORS[]{
    {"YELLOW_GLOW", Pool::YELLOW}, {"BLACK_GLOW", Pool::BLACK}, {"BEIGE_GLOW", Pool::BEIGE}};

// Walks the table backwards and overwrites the result at each match, so the first row wins,
// whatever the order in the style: "LARGE_TEXT SMALL_TEXT" gives 18. Without a match, `otherwise`
// comes back unchanged.
template <class Value, std::size_t count>
Value chosenBy(const StyleTokens& tokens, const TextToken<Value> (&table)[count], Value otherwise) {
    for (auto token = std::rbegin(table); token != std::rend(table); ++token)
        if (tokens.has(token->name)) otherwise = token->value;
    return otherwise;
}

// Whether the letters are light. Dark letters stand on paper, where a dark glow would only blur them.
bool isLight(Color color) { return (color >> 8 & 0xFF) > 0x90; }

// Must be registered only for names in the table, as the search result is used without a check for
// the end.
void applyNamedLook(GlowTextFieldTextRenderer& renderer) {
    const auto found =
        std::ranges::find_if(NAMED_TEXT_LOOKS, [&](auto& look) { return renderer.hasStyle(look.styleName); });
    KorvaTextFieldInitializer::apply(StyleTokens(std::string(found->tokens)), renderer);
}

}  // namespace

void TextRendererInitializer::setup(Theme& theme) {
    theme.set<TextRenderer>([](TextRenderer& renderer) {
        if (!renderer.get_textFormat())
            renderer.set_textFormat(Pool::getCalibriDefaultText(TextAlign::left, Pool::INK));
    });
    theme.set<GlowTextFieldTextRenderer>(general);
    // One function serves all the names. It is not told which one matched, so it searches the
    // table again by the renderer's styles.
    for (auto& look : NAMED_TEXT_LOOKS)
        theme.set<GlowTextFieldTextRenderer>(std::string(look.styleName), applyNamedLook);
    theme.set<Label>(KorvaTextFieldInitializer::initializeKorvaTextField);
}

void TextRendererInitializer::general(GlowTextFieldTextRenderer& renderer) {
    if (!renderer.get_textFormat()) renderer.set_textFormat(Pool::getDefaultText());
}

void TextRendererInitializer::multilineCalibriCenter(GlowTextFieldTextRenderer& renderer) {
    // The same tokens as in the row "multilineCalibriCenterInitializer"; change both together to
    // keep the looks equal.
    KorvaTextFieldInitializer::apply(StyleTokens("MULTILINE ALIGN_CENTER BEIGE_TEXT"), renderer);
}

void KorvaTextFieldInitializer::initializeKorvaTextField(Label& renderer) {
    apply(StyleTokens(renderer.get_styleName()), renderer);
}

void KorvaTextFieldInitializer::apply(const StyleTokens& tokens, GlowTextFieldTextRenderer& renderer) {
    // These tokens name what happens anyway when their counterparts are absent, so nothing below
    // asks for them. If a style has both CALIBRI and TRAJAN, Trajan wins.
    StyleTokens::markRead("CALIBRI SINGLELINE ALIGN_LEFT");
    const bool isTrajan = tokens.has("TRAJAN");
    const Color color = chosenBy(tokens, TEXT_COLORS, Pool::INK);
    // The fallbacks equal the sizes of `getDefaultText` and `getCalibriDefaultText` in the pool.
    const double size = chosenBy(tokens, TEXT_SIZES, isTrajan ? 21. : 23.);
    renderer.set_textFormat(
        Pool::getCachedTextFormat(isTrajan ? Pool::_fontNameDefault : Pool::_fontNameForContinuousText,
                                  size * KorvaDeviceCapabilities::totalScale, color, tokens.has("BOLD"),
                                  chosenBy(tokens, TEXT_ALIGNMENTS, TextAlign::left),
                                  tokens.has("LEADING_SMALL_NEGATIVE") ? -scaled(4) : 0, 0, tokens.has("UNDERLINE")));
    renderer.set_wordWrap(tokens.has("MULTILINE"));

    // Lies outside the 24-bit colours. Zero could not mark a missing token, as it is the black of
    // BLACK_GLOW.
    constexpr Color NONE = ~0u;
    const Color glowColor = chosenBy(tokens, GLOW_COLORS, NONE);
    // Lightness is judged by the green part: LIGHT_RED_TEXT has 0x98, above 0x90, and gets a glow
    // of 3, while RED_TEXT has 0x1A and gets none. Naming a glow colour brings the 3 back for dark
    // letters, and a size token such as NO_GLOW overrides either.
    const double usualGlow = isLight(color) || glowColor != NONE ? GlowTextFieldTextRenderer::DEFAULT_GLOW_AMOUNT : 0;
    const double glow = scaled(chosenBy(tokens, GLOW_SIZES, usualGlow));
    renderer.set_glow({glowColor == NONE ? GlowTextFieldTextRenderer::DEFAULT_GLOW_COLOR : glowColor, glow});
}

}  // namespace korvadia
