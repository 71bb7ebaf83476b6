#include "widgets/support/BaseAgoraUnitsScreen.h"

#include "ui/scroll/KorvaScrollContainer.h"
#include "widgets/units/UnitList.h"

namespace korvadia {

namespace {

std::string headingOf(const SupportUnitsCollection& group) {
    if (group.state == SupportUnitsCollection::ALL) return _gettext("All troops");
    if (group.state == SupportUnitsCollection::OWN) return _gettext("Own troops");
    if (group.state == SupportUnitsCollection::SUPPORT) return _gettext("Troops from %1s", group.homeTownName);
    return _gettext("Troops in %1s", group.homeTownName);
}

}  // namespace

BaseAgoraUnitsScreen::BaseAgoraUnitsScreen(std::string noUnitText, int designGap)
    : _noUnits(add<Label>(std::move(noUnitText), "ALIGN_CENTER MULTILINE NO_GLOW")) {
    set_title(_gettext("Agora"));
    _noUnits->anchor().sides(scaled(20)).centerY();
    _noUnits->set_visible(false);
    _scrollContainer->set_layout(
        column({.gap = scaled(designGap), .padding = {scaled(20), scaled(20)}, .across = Align::stretch}));
}

void BaseAgoraUnitsScreen::set_units(const std::vector<Ref<SupportUnitsCollection>>& groups) {
    _scrollContainer->removeChildren(true);
    for (const auto& group : groups)
        if (group->get_isContainingUnits()) addGroup(group);
    _noUnits->set_visible(std::ranges::none_of(groups, [](auto& group) { return group->get_isContainingUnits(); }));
}

void BaseAgoraUnitsScreen::addGroup(const Ref<SupportUnitsCollection>& group) {
    auto* box = _scrollContainer->add<LayoutGroup>(
        column({.gap = scaled(14), .padding = {scaled(20), scaled(20)}, .across = Align::stretch}));
    box->set_background(ground("quest_bg_tasks"));
    box->add<Label>(headingOf(*group), "MULTILINE ALIGN_CENTER BOLD LARGE_TEXT NO_GLOW");
    auto* pictures = box->add<LayoutGroup>(tiles({.gap = scaled(14), .align = Align::center}));
    for (const auto& unit : group->units) pictures->add(UnitList::unitImageFactory(unit));
    if (group->state == SupportUnitsCollection::ALL || group->state == SupportUnitsCollection::OWN) return;

    auto* foot = box->add<LayoutGroup>(column({.across = Align::center}));
    auto* button = foot->add<KorvaButton>(_gettext("Send home"), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    button->set_width(scaled(KorvaButton::BIG_WIDTH));
    button->set_name("sendHome");
    button->set_customTriggered(SEND_BACK_UNITS, group);
}

}  // namespace korvadia
