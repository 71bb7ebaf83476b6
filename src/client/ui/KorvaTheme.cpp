/*
 * Gives the game's standard controls their look. Each look is a function that dresses one control,
 * and initialize enters these functions with the theme by class and, where needed, by style name.
 * The constructor sets the stage's colour, runs initialize and only then the setups of the
 * features, which thus find the general looks and the default text factory in place.
 */
#include "ui/KorvaTheme.h"

#include "assets/AssetLoadedImage.h"
#include "assets/AssetLoadedScale3Image.h"
#include "controls/PageDots.h"
#include "controls/ScrollBar.h"
#include "controls/Slider.h"
#include "controls/TextInput.h"
#include "controls/ToggleButton.h"
#include "foundation/Wiring.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "stage/Stage.h"
#include "ui/bars/ProgressbarInitializer.h"
#include "ui/buttons/ButtonInitializer.h"
#include "ui/forms/FormCheck.h"
#include "ui/forms/FormStageText.h"
#include "ui/frames/Scale9ImageWithFrame.h"
#include "ui/text/TextFormatPool.h"
#include "ui/text/TextRendererInitializer.h"

namespace korvadia {

namespace {

using Pool = TextFormatPool;

void sliderLook(Slider& slider) {
    slider.set_track(make<AssetLoadedScale3Image>("main_slider_background"));
    slider.set_thumb(make<AssetLoadedImage>("main_slider_thumb_button"));
    slider.set_pressedThumb(make<AssetLoadedImage>("main_slider_thumb_down_button"));
    // The area that takes the finger has a size of its own, whatever the size of the thumb's
    // picture.
    slider.set_thumbTouchSize(scaled(100), scaled(100));
}

void scrollBarLook(ScrollBar& bar) {
    // A horizontal bar gets no thumb picture here, only the minimum length below.
    if (bar.get_isVertical()) bar.set_thumb(make<AssetLoadedScale9Image>("scrollbar_thumb"));
    bar.set_minThumbLength(scaled(36));
}

void pageDotsLook(PageDots& dots) {
    // Factories instead of finished pictures, as every dot needs an object of its own.
    dots.set_symbols(Factory<DisplayObject>::of<AssetLoadedImage>("page_indicator"),
                     Factory<DisplayObject>::of<AssetLoadedImage>("page_indicator_active"));
    dots.set_gap(scaled(10));
}

// The alignment is a template argument, so that each variant is a plain function that set can take
// by name.
template <TextAlign align>
void textInputLook(TextInput& input) {
    input.set_background(ground("main_text_input_background"));
    input.set_focusedBackground(ground("main_text_input_background", "frame"));
    // A separate object, because the alpha set on it would otherwise dim the normal background,
    // too.
    auto disabled = ground("main_text_input_background");
    disabled->set_alpha(0.4);
    input.set_disabledBackground(disabled);
    input.set_padding({scaled(8), scaled(14)});
    input.set_textFormat(Pool::getCalibriDefaultText(align, Pool::INK));
    input.set_promptFormat(Pool::getCalibriDefaultText(align, 0x665240));
    input.set_selectionColor(0xE9C48F);
}

void choiceLook(ToggleButton& button, const char* off, const char* on) {
    button.set_icon(make<AssetLoadedImage>(off));
    button.set_icon(ButtonState::selected, make<AssetLoadedImage>(on));
    button.set_gap(scaled(12));
    button.set_labelFactory(DefaultInitializer::multiLineCalibriTextFactory());
    button.set_labelAlpha(ButtonState::disabled, 0.45);
}

void checkBoxLook(CheckBox& box) {
    choiceLook(box, "checkbox_01", "checkbox_02");
    // Only check boxes have pictures for the two disabled states. A radio button gets nothing but
    // the fainter label from choiceLook.
    box.set_icon(ButtonState::disabled, make<AssetLoadedImage>("checkbox_03"));
    box.set_icon(ButtonState::selectedDisabled, make<AssetLoadedImage>("checkbox_04"));
}

void radioLook(Radio& radio) { choiceLook(radio, "radio_button_inactive", "radio_button_active"); }

}  // namespace

KorvaTheme::KorvaTheme(DisplayObject& root, const Looks& ofFeatures) : Theme(root) {
    Stage::current().set_background(0x6D7D94);
    initialize();
    for (const auto setup : ofFeatures.setups) setup(*this);
}

// The folder depends on the device's dpi type, unlike that of the map's pictures, which is the
// same for all.
std::string KorvaTheme::get_baseTexturePath() { return "image/" + std::string(KorvaDeviceCapabilities::dpiType) + "/"; }

void KorvaTheme::initialize() {
    // Comes first, so that the initializers below run with the default factory already set.
    TextRenderer::defaultFactory = DefaultInitializer::defaultTextRendererFactory();
    TextRendererInitializer::setup(*this);
    ButtonInitializer::setup(*this);
    KorvaButtonInitializer::setup(*this);
    ProgressbarInitializer::setup(*this);
    set<CheckBox>(checkBoxLook);
    setForAll<FormCheck>([](FormCheck&) {});  // the form theme gives them their look
    setForAll<FormStageText>([](FormStageText&) {});
    set<Radio>(radioLook);
    set<Slider>(sliderLook);
    for (const char* name : {"", "KorvaListScrollBarName"}) set<ScrollBar>(name, scrollBarLook);
    set<PageDots>(pageDotsLook);
    set<TextInput>(textInputLook<TextAlign::left>);
    // Inputs with these style names are centred. One with a new name needs an entry here to be
    // centred as well.
    for (const char* centred : {"number-centered", "amount-footer-number", "barracks-text-input"})
        set<TextInput>(centred, textInputLook<TextAlign::center>);
}

}  // namespace korvadia
