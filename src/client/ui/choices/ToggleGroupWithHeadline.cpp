/*
 * Builds a headline, an ornament and a given number of radio buttons that share one group. The
 * index of a radio in _radios is also its index in the labels, the disabled choices and the
 * selection.
 */
#include "ui/choices/ToggleGroupWithHeadline.h"

#include <algorithm>

namespace korvadia {

ToggleGroupWithHeadline::ToggleGroupWithHeadline(int count) : LayoutGroup(column({.across = Align::stretch})) {
    add<Label>(_gettext("Visible for"), "BOLD MEDIUM_TEXT ALIGN_CENTER");
    auto* line = add<AssetLoadedScale3Image>("ornament_scale3");
    // With the pivot at the lower edge, the mirrored line keeps its place: at a height of 10 its
    // lower edge moves to 0 and its upper edge to 10.
    line->set_pivot(0, line->get_height());
    line->set_scaleY(-1);
    line->set_smoothing(false);
    auto* choices = add<LayoutGroup>(
        column({.gap = scaled(20), .padding = {scaled(10), 0, 0, scaled(20)}, .across = Align::stretch}));
    while (std::ssize(_radios) < count) _radios.push_back(choices->add<Radio>(_group, "small-radio"));
}

void ToggleGroupWithHeadline::set_toggleLabels(const std::vector<std::string>& labels) {
    // Radios without a label of their own get an empty one, and surplus labels are ignored.
    for (std::size_t i = 0; i < _radios.size(); ++i) _radios[i]->set_label(i < labels.size() ? labels[i] : "");
}

void ToggleGroupWithHeadline::set_disabledButtonIndices(const std::vector<int>& indices) {
    // Each call sets all radios, so a choice missing from the new list is enabled again.
    for (int i = 0; auto* radio : _radios) radio->set_isEnabled(std::ranges::count(indices, i++) == 0);
}

void ToggleGroupWithHeadline::set_selectedIndex(int index) {
    // An index outside the radios makes at throw, and so does -1, which the cast turns into a huge
    // number.
    if (_radios.at(std::size_t(index))->get_isEnabled()) _group->set_selectedIndex(index);
}

}  // namespace korvadia
