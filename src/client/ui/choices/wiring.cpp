/*
 * Registers two looks for radio buttons. Both go through radioLook, which sets the icons, the gap,
 * the wrapping and the label's style. The small one, used by ToggleGroupWithHeadline, also fades
 * the label of a disabled radio.
 */
#include "controls/ToggleButton.h"
#include "ui/Kit.h"
#include "ui/buttons/ButtonInitializer.h"

namespace korvadia {

static Ref<AssetLoadedImage> picture(const char* name, double alpha = 1) {
    const auto picture = make<AssetLoadedImage>(name);
    picture->set_alpha(alpha);
    return picture;
}

static void radioLook(Radio& radio, const char* label) {
    const char *off = "radio_button_inactive", *on = "radio_button_active";
    radio.set_icon(picture(off));
    radio.set_icon(ButtonState::selected, picture(on));
    // The disabled states get pictures of their own, since the alpha of 0.5 belongs to the picture
    // and would dim the enabled states too if they shared one.
    radio.set_icon(ButtonState::disabled, picture(off, 0.5));
    radio.set_icon(ButtonState::selectedDisabled, picture(on, 0.5));
    radio.set_gap(scaled(10));
    radio.set_wordWrap(true);
    radio.set_labelFactory(DefaultInitializer::labelFactory(label));
}

void wireChoices(Wiring& wiring) {
    wiring.looks([](Theme& theme) {
        theme.set<Radio>("small-radio", [](Radio& radio) {
            radioLook(radio, "MULTILINE SMALL_TEXT BOLD");
            radio.set_labelAlpha(ButtonState::disabled, 0.4);
        });
        theme.set<Radio>("light-radio", [](Radio& radio) { radioLook(radio, "MULTILINE BEIGE_TEXT"); });
    });
}

}  // namespace korvadia
