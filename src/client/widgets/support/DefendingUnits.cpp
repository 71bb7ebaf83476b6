/*
 * Shows one group of troops as a panel with a heading, the pictures of its units and, for guests,
 * a button to send them home. The group's state decides both the heading and whether there is a
 * button.
 */
#include "widgets/support/DefendingUnits.h"

#include "widgets/units/UnitList.h"

namespace korvadia {

namespace {

std::string headingOf(const SupportUnitsCollection& group) {
    if (group.state == SupportUnitsCollection::ALL) return _gettext("All troops");
    if (group.state == SupportUnitsCollection::OWN) return _gettext("Own troops");
    if (group.state == SupportUnitsCollection::SUPPORT) return _gettext("Troops from %1s", group.homeTownName);
    // Any other state is named by the town where the troops are.
    return _gettext("Troops in %1s", group.homeTownName);
}

}  // namespace

DefendingUnits::DefendingUnits(const Ref<SupportUnitsCollection>& group)
    : LayoutGroup(column({.gap = scaled(14), .padding = {scaled(20), scaled(20)}, .across = Align::stretch})) {
    set_background(ground("quest_bg_tasks"));
    add<Label>(headingOf(*group), "MULTILINE ALIGN_CENTER BOLD LARGE_TEXT NO_GLOW");
    auto* pictures = add<LayoutGroup>(tiles({.gap = scaled(14), .align = Align::center}));
    for (const auto& unit : group->units) pictures->add(UnitList::unitImageFactory(unit));
    // The player's own troops and the total end here, without a button.
    if (group->state == SupportUnitsCollection::ALL || group->state == SupportUnitsCollection::OWN) return;

    auto* foot = add<LayoutGroup>(column({.across = Align::center}));
    auto* button = foot->add<KorvaButton>(_gettext("Send home"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    button->set_width(scaled(KorvaButton::BIG_WIDTH));
    button->set_name("sendHome");
    // The event carries the group, so one listener can serve several panels.
    button->set_customTriggered(SEND_BACK_UNITS, group);
}

}  // namespace korvadia
