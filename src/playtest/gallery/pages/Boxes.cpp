/*
 * Shows the small framed widgets: texts, icons with a figure, labelled boxes, a hint and a frame
 * with a button. Each is created in a part of the page and then filled through its setters with
 * sample texts.
 */
#include "playtest/gallery/GalleryPage.h"
#include "ui/boxes/BoxWithOverlyingLabel.h"
#include "ui/boxes/FrameWithButton.h"
#include "ui/boxes/FrameWithIconAndText.h"
#include "ui/boxes/HintTextDisplay.h"
#include "ui/boxes/TextWithBorder.h"

namespace korvadia {

void showBoxes(GalleryPage& page) {
    auto* texts = page.part("Framed texts");
    texts->add<FrameWithText>("Herausforderung ( 2 / 10 )");
    // Built on its own and added to the part only after all its settings are made.
    const auto warning = make<FrameWithText>(
        "Deine Stadt wird belagert. Solange die Belagerung dauert, kannst du weder bauen noch rekrutieren.");
    warning->set_isMultiLine(true);
    warning->set_isLeftAligned(true);
    warning->set_isRed(true);
    // This setter gets the plain number 20, where the other sizes here go through scaled().
    warning->set_unscaledHorizontalPadding(20);
    texts->addChild(warning);

    auto* small = page.part("", row({.gap = scaled(30), .padding = {scaled(12), 0}, .along = Align::center}));
    auto* points = small->add<FrameWithIconAndText>();
    points->set_iconTextureName("battlepoint_icon");
    points->set_text("1250");
    points->set_width(scaled(150));
    auto* time = small->add<FrameWithIconAndText>(0, 8);
    time->set_iconTextureName("unlock_timer_icon");
    time->set_backgroundTextureName("quest_bg_tasks");
    time->set_bold(false);
    time->set_text("08:00:00");
    auto* amount = page.darkPart("", row({.along = Align::center}))->add<TextWithBorder>();
    amount->set_text("+120");
    amount->set_frameWidth(scaled(110));

    auto* boxes =
        page.part("Labels", row({.gap = scaled(14), .padding = {0, 0, scaled(20), 0}, .isDistributed = true}));
    // The first pair spells out its type, so the rows after it can be plain braces. A new row
    // needs a title and a value.
    for (const auto& [title, value] : {std::pair{"Verbleibende Zeit", "13:05:59"}, {"Dein Rang", "-"}}) {
        auto* box = boxes->add<BoxWithOverlyingLabel>();
        box->set_titleRenderer(title);
        box->set_boxLabel(value);
    }

    auto* hint = page.part("Hint")->add<HintTextDisplay>();
    hint->set_titleText("Nicht genügend Handelskapazität");
    // The sentence contains tags for bold text, so it goes through Markup::written instead of
    // being passed as a plain string.
    hint->set_hintText(
        Markup::written("Baue deinen <b>Marktplatz</b> aus oder warte, bis deine Händler zurückgekehrt sind."));
    page.part("Button")->add<FrameWithButton>()->set_label("Registrieren");
}

}  // namespace korvadia
