/*
 * Gives form fields and check boxes their looks, chosen by style name. initialize() registers the
 * functions that dress them: for fields these are instances of fieldLook(), each bound to a
 * constant FieldLook, while those for check boxes are written out. Skins and icons are made anew
 * on each call, but the letters come from a cache.
 */
#include "ui/forms/KorvaFormTheme.h"

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale9Image.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/buttons/ButtonInitializer.h"
#include "ui/forms/FormCheck.h"
#include "ui/forms/FormStageText.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

namespace {

using Pool = TextFormatPool;

// A look without a background draws only its border. The padding is given unscaled.
struct FieldLook {
    const char* errorSkin;
    const char* border;
    Color fontColor = Pool::BLACK;
    Color promptColor = 0x665240;
    std::optional<Color> background;
    int padding = 15;
};
constexpr Color PAPER = 0xFFE9B5;
constexpr FieldLook DEFAULT_FIELD{"error_frame", "main_text_input_background"};
// The empty braces stand for no background, so that the padding can follow in its place.
constexpr FieldLook TRANSPARENT_FIELD{"error_frame", "frame_textinput", Pool::YELLOW, Pool::BEIGE, {}, 30};
constexpr FieldLook BLACK_FIELD{.errorSkin = "error_frame_thick", .border = "frame_textinput", .padding = 30};
constexpr FieldLook PAPER_FIELD{.errorSkin = "error_frame_thick", .border = "frame_textinput", .background = PAPER};

PooledTextFormat fieldLetters(Color color) {
    return Pool::getCachedTextFormat(Pool::_fontNameArial, scaled(24), color);
}

// The look is a template parameter, so that each look yields a plain function of the field alone,
// as set() gets it. It must therefore be a constant with static storage, like those above.
template <const FieldLook& look>
void fieldLook(FormStageText& field) {
    // Each field needs its own skin, since it disposes it.
    field.set_errorSkin(make<AssetLoadedScale9Image>(look.errorSkin));
    // Goes in as the style's ground, so a border or colour set on the field itself wins.
    field.setGroundOfStyle(look.border, look.background);
    field.set_textFormat(fieldLetters(look.fontColor));
    field.set_promptFormat(fieldLetters(look.promptColor));
    field.set_padding(std::trunc(look.padding * KorvaDeviceCapabilities::totalScale));
}

struct CheckIcons {
    const char *normal, *selected, *disabled, *selectedDisabled, *error, *selectedError;
};

void setIcons(FormCheck& check, const CheckIcons& names) {
    check.set_icon(make<AssetLoadedImage>(names.normal));
    check.set_icon(ButtonState::selected, make<AssetLoadedImage>(names.selected));
    check.set_icon(ButtonState::disabled, make<AssetLoadedImage>(names.disabled));
    check.set_icon(ButtonState::selectedDisabled, make<AssetLoadedImage>(names.selectedDisabled));
    check.set_unselectedErrorSkin(make<AssetLoadedImage>(names.error));
    check.set_selectedErrorSkin(make<AssetLoadedImage>(names.selectedError));
}

void checkInitializer(FormCheck& check) {
    setIcons(check, {"checkbox-unselected", "checkbox-selected", "checkbox-disabled-unselected",
                     "checkbox-disabled-selected", "error_checkbox-unselected", "checkbox-error"});
    check.set_align(Align::start);
    check.set_gap(scaled(12));
    check.set_wordWrap(true);
    check.set_labelFactory(DefaultInitializer::multiLineCopyTextFactory());
    check.set_minTouchSize(0, scaled(72));
}

// Sets only the label; icons, gap and touch size are left alone.
void checkInitializerCalibri(FormCheck& check) {
    check.set_labelFactory(DefaultInitializer::labelFactory("MULTILINE BEIGE_TEXT"));
}

void checkInitializerCalibriSmall(FormCheck& check) {
    // The order is that of CheckIcons, not of the numbers: 06 marks an error on an unticked box,
    // 05 on a ticked one.
    setIcons(check, {"checkbox_01", "checkbox_02", "checkbox_03", "checkbox_04", "checkbox_06", "checkbox_05"});
    check.set_labelFactory(DefaultInitializer::multiLineCalibri20BlackNonGlowTextFactory());
}

}  // namespace

KorvaFormTheme::KorvaFormTheme(DisplayObject& root) : Theme(root) {
    DEFAULT_GAP = static_cast<int>(20 * KorvaDeviceCapabilities::totalScale);
    // Called here because a virtual call from Theme's constructor would not reach this class.
    initialize();
}

void KorvaFormTheme::initialize() {
    set<FormStageText>(fieldLook<DEFAULT_FIELD>);
    set<FormStageText>(TEXTINPUT_DEFAULT, fieldLook<DEFAULT_FIELD>);
    set<FormStageText>(TEXTINPUT_TRANSPARENT, fieldLook<TRANSPARENT_FIELD>);
    set<FormStageText>(TEXTINPUT_BLACK_PAPER_STYLE, fieldLook<BLACK_FIELD>);
    set<FormStageText>(TEXTINPUT_SLIM_BLACK_PAPER_STYLE, fieldLook<PAPER_FIELD>);
    set<FormStageText>(TEXTINPUT_COMPOSE_SCREEN_PAPER_STYLE, fieldLook<PAPER_FIELD>);
    setForAll<FormCheck>(checkInitializer);
    set<FormCheck>(FORM_CHECK_CALIBRI, checkInitializerCalibri);
    set<FormCheck>(FORM_CHECK_CALIBRI_SMALL, checkInitializerCalibriSmall);
}

}  // namespace korvadia
