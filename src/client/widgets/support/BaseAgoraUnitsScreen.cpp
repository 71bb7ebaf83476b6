/*
 * Fills a scrolling column with one panel for each group that contains units, or shows a centred
 * text if there is none.
 */
#include "widgets/support/BaseAgoraUnitsScreen.h"

#include "ui/scroll/KorvaScrollContainer.h"
#include "widgets/support/DefendingUnits.h"

namespace korvadia {

BaseAgoraUnitsScreen::BaseAgoraUnitsScreen(std::string noUnitText, int designGap)
    : _noUnits(add<Label>(std::move(noUnitText), "ALIGN_CENTER MULTILINE NO_GLOW")) {
    set_title(_gettext("Agora"));
    _noUnits->anchor().sides(scaled(20)).centerY();
    _noUnits->set_visible(false);
    _scrollContainer->set_layout(
        column({.gap = scaled(designGap), .padding = {scaled(20), scaled(20)}, .across = Align::stretch}));
}

void BaseAgoraUnitsScreen::set_units(const std::vector<Ref<SupportUnitsCollection>>& groups) {
    // Each call brings the complete list, so the former panels go first.
    _scrollContainer->removeChildren(true);
    for (const auto& group : groups)
        if (group->get_isContainingUnits()) _scrollContainer->add<DefendingUnits>(group);
    // Also true for an empty list, so the text appears then as well.
    _noUnits->set_visible(std::ranges::none_of(groups, [](auto& group) { return group->get_isContainingUnits(); }));
}

}  // namespace korvadia
