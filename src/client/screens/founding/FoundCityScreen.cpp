/*
 * Builds a screen with two alternative columns, one for choosing the units that sail and one for
 * the requirements, of which refreshData shows one at a time. The constructor creates both and
 * keeps them hidden until data arrive through show, which stores the circumstances before it
 * passes the data on. Each change of the selection runs onFooterValueChanged, which works out
 * travel time and load again. The bottom button only announces the chosen counts; asking the
 * player and sending the command are left to the listener of foundCitySignal.
 */
#include "screens/founding/FoundCityScreen.h"

#include "models/cities/AttackData.h"
#include "models/founding/FoundCityModel.h"
#include "models/units/DataUnits.h"
#include "models/units/UnitsHelper.h"
#include "ui/captions/ImageWithText.h"
#include "ui/captions/TitleWithLine.h"
#include "ui/choices/SelectAllUnitsCheckbox.h"
#include "ui/navigation/OverlayFrameOffsets.h"
#include "ui/times/TravelTimes.h"
#include "widgets/amounts/AmountFooter.h"
#include "widgets/links/LinkItem.h"
#include "widgets/units/TransportLoad.h"
#include "widgets/units/UnitSelectionContainer.h"

namespace korvadia {

// A condition for founding a town, with a tick or a cross.
class FoundCityScreen::Requirement : public LayoutGroup {
public:
    Requirement(const char* picture, const std::string& text)
        : LayoutGroup(row({.gap = scaled(16), .across = Align::center})) {
        // A line starts with the cross and counts as unmet until set_isMet is called, which
        // changes picture and text colour together.
        _mark = add<AssetLoadedImage>("toast_notifications_cross");
        _line = add<ImageWithText>(picture, text, TextFormatPool::getCalibriDefaultText());
        _line->set_gap(scaled(20));
        _line->set_wordWrap(true);
        // The text takes the width that the mark leaves, which gives word wrap a limit to break
        // at.
        _line->anchor().percentWidth(100);
    }

    void set_text(const std::string& text) { _line->set_text(text); }
    void set_isMet(bool isMet) {
        _mark->set_textureName(isMet ? "toast_notifications_check" : "toast_notifications_cross");
        _line->set_textFormat(TextFormatPool::getCalibriDefaultText(
            TextAlign::left, isMet ? TextFormatPool::YELLOW : TextFormatPool::RED));
    }

private:
    AssetLoadedImage* _mark;
    ImageWithText* _line;
};

// Both columns exist before this body runs, as the header's initialisers create them. All parts
// stay hidden at first, because only the data tell which column applies.
FoundCityScreen::FoundCityScreen() : ActionScreen(_gettext("Found city")) {
    addFoundation();
    addRequirements();
    _bottomButton->set_isEnabled(true);
    _bottomButton->set_name("found");
    for (auto* part : {_foundation, _requirements, _bottom}) part->set_visible(false);
    on(SelectAllUnitsCheckbox::CHECKBOX_TRIGGERED, this, &FoundCityScreen::onFooterValueChanged);
    _footer->on(CHANGE, this, &FoundCityScreen::onFooterValueChanged);
}

void FoundCityScreen::setPaddings() {
    ActionScreen::setPaddings();
    BG_PADDING_TOP = OverlayFrameOffsets::getTopOffsetHeaderInteractive();  // this screen has no tabs
}

// The parts

void FoundCityScreen::addFoundation() {
    addLink(_gettext("Colonizing information"), COLONIZING_INFORMATION);
    addLink(_gettext("Island information"), ISLAND_INFORMATION);
    auto* const time = _foundation->add<LayoutGroup>(flow({.gap = scaled(16)}));
    time->add(glowText(TextFormatPool::getDefaultText(), _gettext("Colonizing time:")));
    _colonizingTime = time->add<ImageWithText>(
        "subscreen_time_icon", "", TextFormatPool::getCalibriDefaultText(TextAlign::left, TextFormatPool::BEIGE));
    _colonizingTime->set_gap(scaled(8));
    _foundation->add<AssetLoadedScale3Image>("subscreen_h_line");

    _units = _foundation->add<UnitSelectionContainer>();
    _units->set_displayCheckbox(true);
    _units->on(TRIGGERED, this, &FoundCityScreen::unitsSelectorClick);
    _load = _foundation->add<TransportLoad>();
    _times = _foundation->add<TravelTimes>();
}

void FoundCityScreen::addLink(const std::string& text, const char* screenId) {
    auto* const link = _foundation->add<LinkItem>();
    link->set_name(screenId);
    link->set_descText(text);
    link->setPaddings({scaled(8), 0, scaled(20), 0});
    // The link keeps the bare pointer, not a copy of the text, so screenId must outlive the link.
    // The static constants of the class do.
    link->on(TRIGGERED, this, [this, screenId] { onChangeScreenSignal.dispatch(screenId, {}); });
}

void FoundCityScreen::addRequirements() {
    _requirements
        ->add(glowText(TextFormatPool::getCalibriDefaultText(TextAlign::center, TextFormatPool::RED),
                       _gettext("You have not reached the requirements yet.")))
        ->set_wordWrap(true);
    addHeadline(_gettext("Foundation"));
    _colonyShip = _requirements->add<Requirement>("colony", _gettext("Colony Ship"));
    _citySlot = _requirements->add<Requirement>("city_icon_large", _gettext("City slots: 1"));
    addHeadline(_gettext("Colony Ship"));
    // The wording of this line and the next is set by refreshRequirements, as the required level
    // depends on the world.
    _academy = _requirements->add<Requirement>("senate_icon_academy", "");
    _harbour = _requirements->add<Requirement>("senate_icon_docks", "");
    _research =
        _requirements->add<Requirement>("research_colony", _gettext("Research:") + " " + _gettext("Colony Ship"));
}

void FoundCityScreen::addHeadline(const std::string& subject) {
    _requirements->add<SectionHeading>(_gettext("Requirements:") + " " + subject)->set_wordWrap(true);
}

// The displayed data

void FoundCityScreen::show(Ref<FoundCityData> data, const Circumstances& circumstances) {
    // Must come first: get_choice pairs the selected units with the id in _town, so after the next
    // line the old units would be booked under the new town.
    _earlierChoice = get_choice();
    _town = circumstances;
    set_data(std::move(data));
}

void FoundCityScreen::refreshData() {
    const FoundCityData& data = *_data.object<FoundCityData>();
    const bool canFound = data.get_hasTownSlot() && data.get_hasColonyShip();
    _footer->hide();
    showFoundationElements(canFound);
    // The selection is filled even if the requirements column is shown, so get_choice matches the
    // current data in both cases.
    showUnits(data.units);
    if (!canFound) return refreshRequirements(data);
    _colonizingTime->set_text(DateUtils::getHumanReadableDuration(data.foundationDuration));
    onFooterValueChanged();
}

// Marks which requirements are met. Only the colony ship and the free town slot decide whether the player can found a
// town; the other lines tell what a colony ship takes. If the world doesn't tell a building's required level, the line
// has no number.
void FoundCityScreen::refreshRequirements(const FoundCityData& data) {
    // With level 10 and a required 13, the line reads "Academy (13)" and gets a cross. With a
    // required level of 0 the number is left out, and any level from 0 up counts as met.
    const auto showLevel = [](Requirement& line, const std::string& building, int level, int required) {
        line.set_text(required > 0 ? building + " (" + std::to_string(required) + ")" : building);
        line.set_isMet(level >= required);
    };
    const auto required = _town.townFoundationBuildingRequirements.value_or(TownFoundationBuildingRequirements());
    _colonyShip->set_isMet(data.get_hasColonyShip());
    _citySlot->set_isMet(data.get_hasTownSlot());
    showLevel(*_academy, _gettext("Academy"), _town.townAcademyLevel, required.academy);
    showLevel(*_harbour, _gettext("Harbour"), _town.townDocksLevel, required.docks);
    _research->set_isMet(_town.isFoundationResearched);
}

void FoundCityScreen::showFoundationElements(bool canFound) {
    // Scrolls to the top only when the columns change places, so a mere refresh leaves the
    // player's position alone. The test needs the old visibility and therefore comes before
    // setShown.
    if (canFound != _foundation->get_visible()) _contentContainer->set_verticalScrollPosition(0);
    setShown(*_foundation, canFound);
    setShown(*_requirements, !canFound);
    _bottom->set_visible(canFound);
}

// The choice

FoundCityScreen::Choice FoundCityScreen::get_choice() const {
    // Before the first data there is no selection to read. Returning the stored choice keeps what
    // set_choice brought in, which show would otherwise replace with an empty one.
    return _data.isNone() ? _earlierChoice : Choice{_town.townId, UnitsHelper::getCounts(_units->get_units())};
}

void FoundCityScreen::showUnits(const std::vector<Ref<AUnitVo>>& units) {
    // The units are updated before anything is chosen, so that the choice applies to the new
    // stock.
    _units->updateData(units);
    // Counts from one town mean nothing in another. If the choice was made in town 5 and town 7 is
    // active now, one colony ship is preselected instead; the same happens if nothing was chosen
    // before.
    if (_earlierChoice.townId != _town.townId || _earlierChoice.units.empty())
        return _units->choose(DataUnits::COLONIZE_SHIP, 1);
    _units->choose(_earlierChoice.units);
}

void FoundCityScreen::onFooterValueChanged() {
    const auto data = _data.object<FoundCityData>();
    // The listeners are connected in the constructor, so a change can be reported before there are
    // any data.
    if (!data) return;
    const auto chosen = _units->get_units();
    const int seconds = UnitsHelper::getTravelDuration(toInt(data->duration), chosen, _town.gameWorldSpeed, true);
    _times->set_duration(seconds);
    _load->show(chosen, _town.isBerthResearched ? AttackData::BERTH_CAPACITY_BONUS : 0);
}

void FoundCityScreen::unitsSelectorClick(Ref<Counted>, Event& event) {
    // The click may come from something other than a unit's tile, or from a tile without a unit.
    // Either cast then yields null and nothing opens.
    auto* const tile = dynamic_cast<AmountSelection*>(event.target);
    if (const auto unit = tile ? as<AUnitVo>(tile->get_payload()) : nullptr)
        chooseAmount(*tile, unit->textureId, unit->total);
}

void FoundCityScreen::onBottomButtonTriggered() {
    foundCitySignal.dispatch(UnitsHelper::getCounts(_units->get_units()));
}

}  // namespace korvadia
