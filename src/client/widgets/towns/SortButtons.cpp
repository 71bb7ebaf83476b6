/*
 * Builds one button per requested order and keeps them in a map by sort type. A tap moves the mark
 * and then bubbles the type; the sorting itself is left to the listener.
 */
#include "widgets/towns/SortButtons.h"

namespace korvadia {

SortButtons::SortButtons(std::initializer_list<SortType> types)
    : LayoutGroup(row({.gap = scaled(20), .padding = scaled(10), .along = Align::center, .across = Align::center})) {
    // Indexed by `SortType`, so the entries must follow the values of that enum, and a new type
    // needs an entry here.
    constexpr struct {
        const char *name, *icon;
    } LOOKS[] = {{}, {"name", "filter_name_icon"}, {"points", "filter_points_icon"}, {"population", "filter_pop_icon"}};

    add<Label>(_gettext("Sort by"), "YELLOW_TEXT TRAJAN");
    for (const SortType type : types) {
        auto* const button = _buttons[type] = add<Button>("invisibleButton");
        button->set_name(LOOKS[type].name);
        button->set_icon(make<AssetLoadedImage>(LOOKS[type].icon));
        button->set_minTouchSize(scaled(96), scaled(82));
        button->on(TRIGGERED, this, [this, type] {
            // Marked before the event goes out, so a listener that sets another mark has the last
            // word.
            setSelectedIcon(type);
            bubble(SORT_LIST_TRIGGERED, type);
        });
    }
    setSelectedIcon(TownModel::SORT_BY_NAME);
}

void SortButtons::setSelectedIcon(SortType marked) {
    if (!_buttons.contains(marked)) marked = TownModel::SORT_BY_NAME;
    for (const auto& [type, button] : _buttons)
        button->set_skin(make<AssetLoadedImage>(type == marked ? "filter_button_pressed" : "filter_button_idle"));
}

}  // namespace korvadia
