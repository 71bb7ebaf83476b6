#include "controls/ToggleButton.h"
#include "ui/Kit.h"
#include "ui/buttons/ButtonInitializer.h"

namespace korvadia {

static void radioLook(Radio& radio, const char* label) {
    radio.set_icon(make<AssetLoadedImage>("radio_button_inactive"));
    radio.set_icon(ButtonState::selected, make<AssetLoadedImage>("radio_button_active"));
    radio.set_gap(scaled(10));
    radio.set_wordWrap(true);
    radio.set_labelFactory(DefaultInitializer::labelFactory(label));
}

void wireChoices(Wiring& wiring) {
    wiring.looks([](Theme& theme) {
        theme.set<Radio>("small-radio", [](Radio& radio) { radioLook(radio, "MULTILINE SMALL_TEXT BOLD"); });
        theme.set<Radio>("light-radio", [](Radio& radio) { radioLook(radio, "MULTILINE YELLOW_TEXT"); });
    });
}

}  // namespace korvadia
