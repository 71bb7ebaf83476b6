/*
 * Registers one look for both kinds of resource button. The two style names must equal those that
 * ExchangeRate gives its sides.
 */
#include "ui/StyleTokens.h"
#include "ui/buttons/ButtonInitializer.h"
#include "widgets/amounts/ResourceButton.h"

namespace korvadia {

namespace {

void resourceButtonLook(ResourceButton& button) {
    KorvaButtonInitializer::apply(StyleTokens("BACKGROUND_RESOURCE_BUTTON BORDER_GOLD_THIN"), button);
    // Set after the shared look, so that these values win over it.
    button.set_minHeight(0);
    button.set_padding(scaled(5));
}

}  // namespace

void wireAmounts(Wiring& wiring) {
    wiring.looks([](Theme& theme) {
        for (const char* style : {"offerButton", "demandButton"}) theme.set<ResourceButton>(style, resourceButtonLook);
    });
}

}  // namespace korvadia
