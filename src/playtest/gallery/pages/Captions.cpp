/*
 * Shows titles, framed pictures and icons that come with a text. Two helpers fill the first two
 * dark parts, and the function for the page adds the rest itself. Several samples use very long
 * German names to show how a widget wraps or crops its text.
 */
#include "foundation/texts/StringHelper.h"
#include "playtest/gallery/GalleryPage.h"
#include "ui/captions/IconWithMultilineGlowText.h"
#include "ui/captions/IconWithText.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/captions/ImageWithText.h"
#include "ui/captions/LevelBar.h"
#include "ui/captions/TextListWithTitle.h"
#include "ui/captions/TitleWithLine.h"

namespace korvadia {

namespace {

// Adds one title for each alignment, then one that has to wrap, then a level bar.
void addTitles(LayoutGroup& part) {
    for (const Align align : {Align::start, Align::center, Align::end})
        part.add<TitleWithLine>("Truppenbewegungen")->set_horizontalAlign(align);
    part.add<TitleWithLine>("Alle Truppen in der belagerten Stadt Thessaloniki-Nordwestbefestigung")
        ->set_wordWrap(true);
    auto* levels = part.add<LevelBar>();
    levels->set_text("Aktuelle Stufe:");
    // The number of levels is set before the current one, so level 4 is chosen out of 6.
    levels->set_levels(6);
    levels->set_level(4);
    levels->set_gap(scaled(10));
}

// Each picture uses other options of the same widget: an amount alone, an arrow with changed
// padding, losses beside the amount, another size, another border.
void addFramedPictures(LayoutGroup& part) {
    part.add<ImageWithBorder>("sword")->set_amountText("120");
    auto* order = part.add<ImageWithBorder>("senate_icon_main");
    order->set_amountText(StringHelper::toBold("13"));
    order->set_amountTextPaddingBottom(0);
    order->set_amountTextPaddingRight(scaled(5));
    order->set_arrowTextureId("green_arrow");
    auto* beaten = part.add<ImageWithBorder>("hoplite");
    beaten->set_amountText("88");
    beaten->set_damageText("-31");
    part.add<ImageWithBorder>("bireme")->set_squareLength(scaled(54));
    part.add<ImageWithBorder>("harpy")->set_borderTextureId("");
}

}  // namespace

void showCaptions(GalleryPage& page) {
    addTitles(*page.darkPart("Titles"));
    addFramedPictures(*page.darkPart("Pictures", row({.gap = scaled(14), .along = Align::center})));

    auto* dark = page.darkPart("With a text");
    // The first text is plain, while the second carries tags for bold text and so needs
    // Markup::written. It is also the long one, meant to meet the maximum width set below.
    for (const Markup& text :
         {Markup("Olympia"), Markup::written("Thessaloniki-Nordwestbefestigung <b>am oberen Ende</b> der Insel")}) {
        auto* town = dark->add<ImageWithText>("message_city", text, TextFormatPool::getCalibriDefaultText());
        town->set_gap(scaled(8));
        town->set_maxTextWidthBeforeCrop(scaled(480));
        // The maximum width above makes cropping an expected result here, so it is allowed for
        // this widget.
        town->allow(Flaw::cropped);
    }
    auto* passive = dark->add<IconWithMultilineGlowText>();
    passive->set_iconTextureName("icon_passive_ability");
    passive->set_text(Markup::written(
        "Erhöht die <b>Verteidigung</b> aller Einheiten in der Stadt, solange der Feind vom Meer kommt."));

    auto* paper = page.part("");
    // The same price twice, with only the side of the icon changed.
    for (const bool isIconLeft : {true, false}) {
        auto* price = paper->add<IconWithText>();
        price->set_iconTextureName("subscreen_gold_icon");
        price->set_text("250");
        price->set_isIconLeft(isIconLeft);
    }
    // This constructor takes just a style, so image and text follow through setters, unlike the
    // towns above, which get everything at once.
    auto* people = paper->add<ImageWithText>(ImageWithText::BLACK_CALIBRI);
    people->set_imageTextureId("icon_unit_naval_capacity");
    people->set_text("26 / 52");
    auto* list = paper->add<TextListWithTitle>();
    list->set_title("Vorteile des Ausbaus");
    // The second entry is much longer than the first, which shows how the list treats an entry
    // that may not fit on one line.
    list->set_listElements({"Mehr Rohstoffe bei jeder Forderung",
                            "Ein besseres Verhältnis beim Handel mit allen Bauerndörfern dieser Insel"});
}

}  // namespace korvadia
