/*
 * Shows text rendering from four sides: styles, scripts, alignment of several lines, and markup
 * within one text.
 */
#include "playtest/gallery/GalleryPage.h"

namespace korvadia {

void showTexts(GalleryPage& page) {
    auto* styles = page.part("Letters", column({.gap = scaled(8), .across = Align::center}));
    // The empty style shows the default look beside the named ones.
    for (const char* style : {GalleryPage::HEADLINE, "BOLD", "", "SMALL_TEXT BROWN_TEXT"})
        styles->add<Label>("Rulers of the Aegean, 431 BC", style);
    auto* scripts = page.part("Scripts", column({.gap = scaled(6), .across = Align::center}));
    // Covers Greek, Cyrillic, Latin letters with many accents, and Hebrew, which runs from right
    // to left.
    for (const char* text : {"Ελληνικά: Αθηνά, θεά της σοφίας", "Русский: боги Олимпа", "Tiếng Việt, Čeština, Türkçe",
                             "עברית: אלי האולימפוס"})
        scripts->add<TextRenderer>(text);
    auto* lines = page.part("Lines", column({.gap = scaled(14), .across = Align::stretch}));
    for (const char* style : {"MULTILINE", "MULTILINE ALIGN_CENTER", "MULTILINE ALIGN_RIGHT"})
        lines->add<Label>(
            "Sing, O goddess, the anger of Achilles son of Peleus, that brought countless ills upon the Achaeans.",
            style);
    auto* marked = lines->add<TextRenderer>();
    // `Markup::written` takes the tags as formatting; the wrapping is set by hand because no style
    // is given.
    marked->set_markup(Markup::written(
        "A text may have <b>bold</b>, <i>slanted</i> and <font color='#8f2f1e'>coloured</font> words."));
    marked->set_wordWrap(true);
}

}  // namespace korvadia
