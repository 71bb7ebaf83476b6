/*
 * Fills the farm's page with level, population and a text on the militia, and below them either
 * the button to enlist it or a bar with its remaining time. New data goes through refreshData(),
 * which sets all of these; a heartbeat in between moves only the bar. Both work with _now, the
 * last server time received. It starts at 0, so it has to be set before data with an active
 * militia is shown.
 */
#include "screens/farm/BuildingFarmScreen.h"

#include <algorithm>
#include <cmath>

#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringHelper.h"
#include "models/farm/FarmData.h"
#include "ui/bars/ProgressBarWithText.h"
#include "ui/buttons/ActionRibbon.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/layouts/ListTextfield.h"
#include "widgets/buildings/FigureLine.h"

namespace korvadia {

BuildingFarmScreen::BuildingFarmScreen() : BuildingScreen("farm") {
    const auto picture = make<ImageWithBorder>("senate_icon_farm");
    _buildingImage = picture.get();
    _buildingImage->setAmountTextPaddings();
    auto* const figures = addBeside(picture);
    _level = figures->add<FigureLine>(_gettext("Level:"));
    _population = figures->add<FigureLine>(_gettext("Current population:"));
    _maxPopulation = figures->add<FigureLine>(_gettext("Current maximum population:"));
    _militiaDescription = _parts->add<ListTextfield>();

    auto* const offer = _parts->add<ActionRibbon>(_gettext("Enlist"));
    offer->button->on(TRIGGERED, this, [this] { raise(REQUEST_MILITIA); });
    _offer = offer;

    auto* const service = addBeside(make<ImageWithBorder>("militia"));
    service->add<Label>(_gettext("Support of the militia:"), "TRAJAN YELLOW_TEXT MEDIUM_GLOW MULTILINE");
    _progress = service->add<ProgressBarWithText>();
    _progress->set_maximum(100);
    // Keeps the parent, which also holds the picture, so that picture, caption and bar are shown
    // and hidden together.
    _service = service->get_parent();
}

void BuildingFarmScreen::set_currentFarmLevel(int level) {
    // Before the first data there is nothing to change, and the call is dropped. FarmMediator
    // writes the level into the data when it arrives.
    if (const auto farm = _data.object<FarmData>()) change(farm->currentFarmLevel, level);
}

void BuildingFarmScreen::refreshData() {
    const FarmData& farm = *_data.object<FarmData>();
    showParts();
    _buildingImage->set_amountText(std::to_string(farm.currentFarmLevel));
    _level->set_amount(farm.currentFarmLevel);
    _population->set_amount(farm.currentPopulation);
    _maxPopulation->set_amount(farm.currentMaxPopulation);
    describeMilitia(farm);
    for (auto* part : {_offer, _service}) {
        // Exactly one of the two parts is visible. With an active militia, _service gives true ==
        // true and _offer false == true; without one, the results swap.
        part->set_visible((part == _service) == farm.isMilitiaActive);
        // The hidden part also leaves the layout, so that it takes up no room.
        part->set_includeInLayout(part->get_visible());
    }
    if (farm.isMilitiaActive) showTimeLeft(farm);
}

void BuildingFarmScreen::describeMilitia(const FarmData& farm) {
    auto& text = *_militiaDescription;
    // Every refresh writes the whole text again; without the reset the blocks would pile up.
    text.reset();
    text.addTextBlock(StringHelper::toBold(get_militiaTitle()));
    text.addTextBlock(_gettext("During war times it may be necessary to arm every resident of your city in order to "
                               "successfully defend against enemy attacks."),
                      10);
    text.addTextBlock(_gettext("This has the following effects:"));
    text.addListItem(_gettext("Your resource production is reduced by 50%."));
    text.addListItem(_ngettext(
        "You receive %s militia (%1s with research: %2s) for each farm level, up to level 25.",
        "You receive %s militias (%1s with research: %2s) for each farm upgrade, up to level 25.",
        farm.militiaPerFarmLevelDefault, farm.militiaPerFarmLevelWithResearch, farm.militiaBonusResearchName));
    const int minutes = divideUp(farm.militiaTime, 60);
    // A militia time of 1500 seconds gives 25 and the text in minutes; 10800 seconds give 180 and
    // the text in hours, with 3.
    text.addListItem(minutes < 60
                         ? _ngettext("After %s minute, your residents will continue with their actual work.",
                                     "After %s minutes, your residents will continue with their actual work.", minutes)
                         : _ngettext("After %s hour, your residents will continue with their actual work.",
                                     "After %s hours, your residents will continue with their actual work.",
                                     farm.militiaTime / 3600));
}

double BuildingFarmScreen::showTimeLeft(const FarmData& farm) {
    const double seconds = std::max(0.0, std::trunc((farm.nextMilitiaAvailableInMs - _now) / 1000));
    // The bar fills up as the time runs out. With 90.5 seconds left of 180, seconds is 90 and the
    // value 100 - 50 = 50. A militia time of 0 would divide by zero, so the bar is then full.
    _progress->set_value(100 - (farm.militiaTime > 0 ? std::trunc(seconds * 100 / farm.militiaTime) : 0));
    _progress->set_text(DateUtils::convertSecondsToFormattedString(seconds));
    return seconds;
}

void BuildingFarmScreen::onHeartbeat(double serverTimeMs) {
    _now = serverTimeMs;
    const auto farm = _data.object<FarmData>();
    // The order matters: showTimeLeft() also moves the bar, and must do so only for an active
    // militia. Less than a whole second counts as 0. The event is then raised at each beat until
    // new data ends the militia, so a listener must cope with repeats.
    if (farm && farm->isMilitiaActive && showTimeLeft(*farm) == 0) bubble(TRIGGER_UPDATE);
}

}  // namespace korvadia
