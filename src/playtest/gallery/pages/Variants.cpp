/*
 * Shows special kinds of buttons, links and page indicators in several styles. Some states
 * normally need a finger, so showAsPressed puts the pressed skin on buttons at rest. One disabled
 * button has a listener that shows that it still notices a tap.
 */
#include "playtest/gallery/GalleryPage.h"
#include "ui/buttons/BevelButton.h"
#include "ui/buttons/KorvaButtonWithBgAndSubtitle.h"
#include "ui/buttons/KorvaButtonWithDisabledStateTouchHandler.h"
#include "ui/buttons/KorvaPageIndicator.h"
#include "ui/buttons/LinkButton.h"

namespace korvadia {

namespace {

// Uses the skin for the pressed state as the general one. It reads that skin at the moment of the
// call, so the button must have its style by then; here the constructors take it.
void showAsPressed(Button& button) { button.set_skin(button.get_skin(ButtonState::down)); }

}  // namespace

void showVariants(GalleryPage& page) {
    const std::string blue = KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON;
    auto* buttons = page.part("Buttons", row({.gap = scaled(20), .along = Align::center, .across = Align::center}));
    auto* publish = buttons->add<KorvaButtonWithBgAndSubtitle>(blue + " ICON_PUBLISH_REPORT");
    publish->set_subtitleText("Veröffentlichen");
    publish->set_width(scaled(210));
    auto* refusing = buttons->add<KorvaButtonWithDisabledStateTouchHandler>("Angreifen", blue);
    refusing->set_isEnabled(false);
    // The new label is the visible sign that the tap arrived although the button is disabled.
    // Further taps set the same text again.
    refusing->on(refusing->TRIGGERED_INACTIVE, refusing, [refusing] { refusing->set_label("Noch nicht"); });

    auto* pressed = page.part("Pressed", flow({.gap = scaled(14), .align = Align::center}));
    // c_str() gives the list a single element type. The pointer stays valid, as `blue` lives until
    // the end of the function and is not changed.
    for (const char* style : {blue.c_str(), KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON,
                              KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON})
        showAsPressed(*pressed->add<KorvaButton>("Weiter", style));
    for (const char* style : {BevelButton::BLUE_BEVEL, BevelButton::BROWN_BEVEL}) {
        // Made anew for each button, so that the two do not share one image.
        const auto face = make<AssetLoadedImage>("hoplite");
        face->set_alpha(0.5);
        showAsPressed(*pressed->add<BevelButton>(style, nullptr, face));
    }

    auto* links = page.part("Links");
    for (const char* side : {LinkButton::LEFT_ALIGNED, LinkButton::RIGHT_ALIGNED})
        links->add<LinkButton>(side)->set_label("Bericht anzeigen");

    auto* pages = page.darkPart("Pages", column({.gap = scaled(24), .across = Align::center}));
    for (const char* style : {KorvaPageIndicator::CLASSIC_STYLE, KorvaPageIndicator::OVERLAY_STYLE}) {
        auto* dots = pages->add<KorvaPageIndicator>(style);
        dots->set_pageCount(5);
        dots->set_selectedIndex(1);
    }
}

}  // namespace korvadia
