#include "controls/ToggleButton.h"
#include "ui/Kit.h"
#include "ui/buttons/ButtonInitializer.h"

namespace korvadia {

void wireChoices(Wiring& wiring) {
    wiring.looks([](Theme& theme) {
        theme.set<Radio>("small-radio", [](Radio& radio) {
            radio.set_icon(make<AssetLoadedImage>("radio_button_inactive"));
            radio.set_icon(ButtonState::selected, make<AssetLoadedImage>("radio_button_active"));
            radio.set_gap(scaled(10));
            radio.set_wordWrap(true);
            radio.set_labelFactory(DefaultInitializer::labelFactory("MULTILINE SMALL_TEXT BOLD"));
        });
    });
}

}  // namespace korvadia
