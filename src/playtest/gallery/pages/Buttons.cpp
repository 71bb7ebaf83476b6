/*
 * Shows buttons in their styles, with long labels and with icons, then toggles, check boxes and
 * radio buttons. Each kind has its own part of the page with a layout that suits it. States that a
 * player would reach by tapping, such as selected, are set in code, so they can be seen at once.
 */
#include "controls/ToggleButton.h"
#include "playtest/gallery/GalleryPage.h"

namespace korvadia {

void showButtons(GalleryPage& page) {
    auto* kinds = page.part("Buttons",
                            tiles({.gap = scaled(14), .columns = 2, .align = Align::center, .inTile = Align::stretch}));
    // One button for each style, with a common minimum width so that short labels such as "Free"
    // do not make narrow buttons.
    for (const auto& [label, style] : {std::pair{"Upgrade", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON},
                                       {"Cancel", KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON},
                                       {"Use now", KorvaButton::STYLE_NAME_LIST_POSITIVE_BLUE_STANDARD_BUTTON},
                                       {"Complete", KorvaButton::STYLE_NAME_LIST_SCREEN_GOLD_BUTTON},
                                       {"Free", KorvaButton::STYLE_NAME_LIST_INSTANT_BUY_FREE_BUTTON},
                                       {"Portal", KorvaButton::STYLE_NAME_LIST_VIOLET_STANDARD_BUTTON},
                                       {"Olympus", KorvaButton::STYLE_NAME_LIST_PURPLE_BUTTON}})
        kinds->add<KorvaButton>(label, style)->set_minWidth(scaled(250));
    kinds->add<KorvaButton>("Not now", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON)->set_isEnabled(false);

    auto* labels = page.part("Long labels", column({.gap = scaled(10), .across = Align::center}));
    // Both labels get the same fixed width instead of a minimum, so the button cannot grow with
    // its text: 20 characters and 36 characters have to fit into the default width.
    for (const char* label : {"Sofort fertigstellen", "Unterstützungstruppen zurückschicken"})
        labels->add<KorvaButton>(label, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON)
            ->set_width(scaled(KorvaButton::DEFAULT_WIDTH));

    auto* icons = page.part("With icons", flow({.gap = scaled(14), .align = Align::center}));
    icons->add<KorvaButton>("1 240", KorvaButton::STYLE_NAME_LIST_HEADER_GOLD_BUTTON);
    icons->add<KorvaButton>("Send", "BACKGROUND_BLUE BORDER_GOLD_THIN ICON_PLAY ICON_POSITION_RIGHT");
    // With a single argument the string is the style, and the button has no label; the two buttons
    // after this one are made the same way.
    icons->add<KorvaButton>("BACKGROUND_RED BORDER_GOLD_THIN ICON_DELETE");
    icons->add<KorvaButton>("BACKGROUND_BLUE BORDER_GOLD_THIN ICON_PLUS IS_SQUARE");
    icons->add<KorvaButton>("BUTTON_CLOSE");

    auto* toggles = page.part("Toggles", row({.gap = scaled(14), .along = Align::center}));
    for (const char* label : {"Land", "Sea"}) toggles->add<ToggleButton>(label, "")->set_minWidth(scaled(170));
    toggles->add<ToggleButton>("Both", "")->set_isSelected(true);

    auto* choices = page.part("Choices", row({.gap = scaled(40), .along = Align::center}));
    auto* boxes = choices->add<LayoutGroup>(column(scaled(12)));
    // The calls below find these boxes by index, so the order of the labels matters.
    for (const char* label : {"Active city only", "Show attacks", "Not allowed", "Fixed"})
        boxes->add<CheckBox>(label, "");
    // Boxes 1 and 3 are selected, and 2 and 3 are disabled below. That gives each combination
    // once: 0 is neither, 1 only selected, 2 only disabled, 3 both. The casts hold because nothing
    // but check boxes is added to this group.
    static_cast<CheckBox*>(boxes->childAt(1))->set_isSelected(true);
    static_cast<CheckBox*>(boxes->childAt(3))->set_isSelected(true);
    for (const int i : {2, 3}) static_cast<CheckBox*>(boxes->childAt(i))->set_isEnabled(false);
    auto* radios = choices->add<LayoutGroup>(column(scaled(8)));
    const auto group = make<ToggleGroup>();
    for (const char* label : {"All", "Your alliance", "Pact members"}) radios->add<Radio>(group, label, "");
    // Selects "Your alliance", the second radio button. This comes after the loop because the
    // index needs the radio buttons to be in the group.
    group->set_selectedIndex(1);
}

}  // namespace korvadia
