/*
 * Builds the column of a command's details and keeps its countdown running. The add methods append
 * parts in the order of their calls; addTimes() and addUnits() must both have run before
 * showCommand(), which uses the widgets they create. showCommand() keeps the command, fills the
 * times and units and reveals the column. Until then a heartbeat only stores the time, and
 * afterwards it also redraws the countdown. Triggered links leave through linkSignal.
 */
#include "screens/activities/CommandDetailScreen.h"

#include "foundation/dates/DateUtils.h"
#include "ui/times/ConstructionTime.h"
#include "widgets/links/ArrowHeader.h"
#include "widgets/units/UnitSelectionContainer.h"

namespace korvadia {

CommandDetailScreen::CommandDetailScreen()
    : _parts(_contentContainer->add<LayoutGroup>(column({.gap = scaled(20), .across = Align::stretch}))) {
    _contentContainer->set_layout(
        column({.padding = {scaled(20), scaled(30), scaled(30), scaled(30)}, .across = Align::stretch}));
    _parts->set_visible(false);
}

Ref<IngameCommandData> CommandDetailScreen::get_initialCommandData() const {
    // The screen's own data comes first, and the deep link's data is asked only if that holds no
    // command. The result is null if neither has one.
    const auto given = _data.object<IngameCommandData>();
    return given ? given : get_deeplinkData().object<IngameCommandData>();
}

void CommandDetailScreen::navigateBackToOverview() {
    // The initial command is used without a check, so call this only on a screen that was given
    // one.
    onChangeScreenSignal.dispatch(get_initialCommandData()->parentScreenId, {});
}

LinkHeader* CommandDetailScreen::addLinkHeader(std::string textureId) {
    auto* const header = _parts->add<LinkHeader>();
    header->set_imageTextureId(std::move(textureId));
    header->set_firstGap(scaled(20));
    header->set_linkItemProperties([](LinkItem& item) {
        item.setPaddings({scaled(10), 0});
        item.set_secondGap(scaled(8));
    });
    return header;
}

ArrowHeader* CommandDetailScreen::addArrow() { return _parts->add<ArrowHeader>(ArrowHeader::STYLE_GRADIENT_LINES); }

LayoutGroup* CommandDetailScreen::addSection(const std::string& heading) {
    auto* const section = _parts->add<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch}));
    section->add<SectionHeading>(heading);
    // The group returned is a child of the section. showSection() relies on this: it shows or
    // hides the parent, so that the heading comes and goes with the content.
    return section->add<LayoutGroup>(column({.across = Align::stretch}));
}

// Measures the section at once: otherwise the screen would be too short for a moment, and lose its scroll position.
void CommandDetailScreen::showSection(LayoutGroup& section, bool isShown) {
    if (isShown) section.validate();
    setShown(*section.get_parent(), isShown);
}

void CommandDetailScreen::addTimes(const std::string& heading) {
    auto* const times = addSection(heading)->add<LayoutGroup>(column({.gap = scaled(4), .across = Align::center}));
    _estimatedArrivalTime = times->add<ConstructionTime>("estimated-arrival-time");
    _travelTimeCountdown = times->add<ConstructionTime>("travel-time");
}

void CommandDetailScreen::addUnits(const std::string& title) {
    _unitsContainer = _parts->add<UnitSelectionContainer>();
    _unitsContainer->set_selectable(false);
    _unitsContainer->set_title(title);
    _unitsContainer->set_gap(scaled(20));
}

void CommandDetailScreen::showCommand(Ref<IngameCommandData> command) {
    _command = std::move(command);
    _estimatedArrivalTime->startAnew(DateUtils::getColloquialDate(toInt(_command->finishAt), true));
    showCountdown();
    // Units without a value hide the whole container. The text set below is therefore for units
    // that are given but empty: "Unknown" for a foreign command coming in, otherwise "No units
    // available".
    setShown(*_unitsContainer, _command->units.has_value());
    const bool isSecret = _command->isIncoming && !_command->isOwnCommand;
    _unitsContainer->set_emptyText(isSecret ? _gettext("Unknown") : _gettext("No units available"));
    if (_command->units) _unitsContainer->updateData(*_command->units);
    _parts->set_visible(true);
}

void CommandDetailScreen::onHeartbeat(double currentTimeMs) {
    _currentTime = currentTimeMs;
    if (_command) showCountdown();
}

void CommandDetailScreen::showCountdown() {
    // The heartbeat's time is in milliseconds and finishAt in seconds. At 90000 ms with finishAt
    // 150, the duration runs from 90 to 150, so 60 seconds are left.
    _travelTimeCountdown->countDown(
        DateUtils::getPositiveDurationWithLabels(toInt(_currentTime / 1000), toInt(_command->finishAt)));
}

void CommandDetailScreen::onButtonTriggered(Ref<Counted> data) {
    // Triggers whose data is not a link end here.
    if (const auto link = as<LinkHeaderVO>(data)) linkSignal.dispatch(*link);
}

}  // namespace korvadia
