/*
 * Shows the controls that hold a value: sliders, progress bars, text fields and page dots. Each
 * part sets its controls to fixed values, with disabled ones beside those that can be used. Only
 * the first slider is wired up, and writes its value into the label next to it.
 */
#include "controls/PageDots.h"
#include "controls/Slider.h"
#include "controls/TextInput.h"
#include "playtest/gallery/GalleryPage.h"
#include "ui/bars/ProgressBarWithText.h"

namespace korvadia {

void showValues(GalleryPage& page) {
    auto* sliders = page.part("Sliders", column({.gap = scaled(14), .across = Align::stretch}));
    for (const double value : {35.0, 80.0}) {
        auto* line = sliders->add<LayoutGroup>(row({.gap = scaled(18), .across = Align::center}));
        auto* slider = line->add<Slider>();
        slider->setRange(0, 100);
        slider->set_step(1);
        slider->set_value(value);
        slider->anchor().percentWidth(100);
        // The cast drops the decimals, which std::to_string would write out for a double: "35"
        // instead of "35.000000".
        auto* number = line->add<Label>(std::to_string(int(value)), "BOLD");
        number->set_width(scaled(50));
        // Splits the two lines into a live one at 35 and a disabled, faded one at 80.
        if (value < 50) {
            // Copies the two pointers, as the loop's variables no longer exist when the slider
            // moves.
            slider->on(CHANGE, number, [=] { number->set_text(std::to_string(int(slider->get_value()))); });
        } else {
            slider->set_isEnabled(false);
            line->set_alpha(0.4), number->set_isEnabled(false);
        }
    }

    auto* bars = page.part("Progress", row({.gap = scaled(24)}));
    auto* across = bars->add<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));
    across->anchor().percentWidth(100);
    // Falls by 0.3 after each bar, so the four fills go from 1 down to about 0.1. A fifth style
    // would take it below zero.
    double value = 1;
    for (const char* style : {"NewUiProgressBarGreen", "blue_progressbar", "", "NewUiProgressBarRed"}) {
        auto* bar = across->add<ProgressBarWithText>(false, style);
        bar->set_text(std::to_string(int(value * 100)) + " %");
        bar->set_value(value);
        value -= 0.3;
    }
    auto* upright = bars->add<ProgressBar>("vertical-progress-bar", true);
    upright->resize(scaled(32), scaled(150));
    upright->set_value(0.65);

    auto* fields = page.part("Writing", column({.gap = scaled(12), .across = Align::stretch}));
    fields->add<TextInput>()->set_prompt("Name of your town");
    auto* focused = fields->add<TextInput>();
    focused->set_text("Ἑλλάς, Αθήνα");
    // Ἑλλάς has five letters but takes more than five bytes in UTF-8, so the range covers the word
    // only if it counts characters.
    focused->selectRange(0, 5);
    focused->assignFocus();
    auto* pair = fields->add<LayoutGroup>(row({.gap = scaled(12)}));
    auto* password = pair->add<TextInput>();
    password->set_text("Odysseus");
    password->set_displayAsPassword(true);
    auto* off = pair->add<TextInput>();
    off->set_text("Sparta");
    off->set_isEnabled(false);
    // Each field takes half, so the pair shares the row evenly whatever the texts.
    for (auto* field : {password, off}) field->anchor().percentWidth(50);
    auto* letter = fields->add<TextInput>("", true);
    letter->set_text(
        "Friends,\nour ships leave at dawn. Whoever brings wood and silver to the harbour today shall have his "
        "share.");
    // The text has a line break and a long second paragraph, so this field gets a height of its
    // own.
    letter->set_height(scaled(138));

    auto* dots = page.part("Pages", row({.along = Align::center}))->add<PageDots>();
    // The count comes before the index, so that the index already has a page to point to.
    dots->set_pageCount(6);
    dots->set_selectedIndex(2);
}

}  // namespace korvadia
