/*
 * Draws the page of a single movement from a command that the mediator hands in. A command without
 * details fills the header, the two ends and the cancel button; one with details goes through the
 * same steps and then adds booty, spells and reports. The private show methods read _command, so
 * showCommand has to run before them. The temples and castedPowers are read during this pass too,
 * and must be set beforehand. Taps leave the page as signals.
 */
#include "screens/activities/ActivityStandardDetailScreen.h"

#include <algorithm>

#include "models/gods/DataPowers.h"
#include "models/olympus/OlympusTemples.h"
#include "screens/activities/CommandSpellContainer.h"
#include "widgets/links/ArrowHeader.h"
#include "widgets/movements/MovementsTexturesHelper.h"
#include "widgets/reports/ReportItemRenderer.h"
#include "widgets/resources/ResourcesUi.h"

namespace korvadia {

namespace {

// The start or the goal of a command.
struct CommandEnd {
    Ref<TempleVO> temple;
    const char *cityLink, *playerLink;
    int townId, playerId;
    std::string townName, playerName;
    bool isOpenable, isCamp;

    // Gives the header records for this end, place first and player second. A temple's records
    // replace the town record altogether, so the player has to be appended after that assignment
    // or would be lost. An end with an empty playerName gets no player record.
    LinkHeader::Records links() const {
        const std::string name = isCamp ? _gettext("Bandits Camp") : townName;
        const bool leadsOn = isOpenable && townId != 0;  // a village and a free place have no town's page
        LinkHeader::Records all{make<LinkHeaderVO>(cityLink, townId, _gettext("City:"), name, leadsOn)};
        if (temple) all = OlympusTemples::getTempleLinkData(*temple);
        if (!playerName.empty())
            all.push_back(make<LinkHeaderVO>(playerLink, playerId, _gettext("Player:"), playerName, true, false));
        return all;
    }
};

// Looks for the words anywhere in the type, so a longer type that contains "attack" passes as
// well. A type with none of the three gets no list of available spells.
bool takesSpells(const IngameCommandData& command) {
    return std::ranges::any_of(std::array{"attack", "breakthrough", "revolt"},
                               [&](auto word) { return command.commandType.find(word) != std::string::npos; });
}

}  // namespace

ActivityStandardDetailScreen::ActivityStandardDetailScreen() {
    _attLinkHeader = addLinkHeader("icon_report_town_src");
    _arrowHeader = addArrow();
    _deffLinkHeader = addLinkHeader("icon_report_town_target");

    _cancel = _parts->add<LayoutGroup>(row({.along = Align::center}));
    auto* const cancelButton = _cancel->add<Button>("cancel-button");
    cancelButton->set_name("Command.cancel");
    cancelButton->resize(scaled(160), scaled(63));
    // The command is sent off before the page is left, and the page doesn't wait for the outcome.
    cancelButton->on(TRIGGERED, this, [this] {
        cancelSignal.dispatch(_command);
        navigateBackToOverview();
    });

    addTimes(_gettext("Arrival"));
    addUnits(_gettext("Units"));
    _booty = addSection(_gettext("Booty"));
    _bootyResources = _booty->add<ResourcesUi>("favor-resources", false, false);
    _bootyResources->set_showZeroValues(false);
    _bootyResources->set_height(scaled(70));
    _activeSpell = addSection(_ngettext("Active Spell", "Active Spells", 1));
    _availableSpells = addSection(_ngettext("Available Spell", "Available Spells", 2));
    _reports = addSection(_gettext("Reports"));

    // Listened for on the page and not on each container or report row, since those are thrown
    // away and made anew with every command. The spell is sent together with the command shown at
    // the time of the tap.
    on(CommandSpellContainer::CAST, this, [this](Ref<Power> power) { castSpellSignal.dispatch(_command, power); });
    on(ReportItemRenderer::TAPPED, this, [this](Ref<ReportData> report) { goToReportSignal.dispatch(report); });
}

void ActivityStandardDetailScreen::set_commandWithoutDetails(Ref<IngameCommandData> command) {
    showCommand(command);
    set_titleText(command->commandName);
    showEnds();
    setShown(*_cancel, command->isCancelable);
    // The page can be filled again while it is open, so the old rows have to go or they would pile
    // up. The booty section is hidden but not emptied: _bootyResources is made once in the
    // constructor and lives in it.
    for (auto* section : {_activeSpell, _availableSpells, _reports}) section->removeChildren(true);
    for (auto* section : {_booty, _availableSpells, _reports}) showSection(*section, false);
}

void ActivityStandardDetailScreen::set_commandWithDetails(Ref<IngameCommandData> command) {
    // Carries the time limit over from the initial command to the detailed one. The detailed
    // command is the one that castSpellSignal sends, and the mediator reads the limit from it when
    // a spell is cast.
    command->capOfInvisibilityEffectiveUntilInSeconds =
        get_initialCommandData()->capOfInvisibilityEffectiveUntilInSeconds;
    // Has to come before the sections below, because it sets the command they read and clears what
    // they fill.
    set_commandWithoutDetails(command);
    showBooty();
    showActiveSpell();
    if (takesSpells(*command)) showAvailableSpells();
    showReports();
}

void ActivityStandardDetailScreen::showEnds() {
    const auto& c = *_command;
    // The values are matched to the fields of CommandEnd by position, so their order must follow
    // the struct. For a movement to or from an attack spot, the camp is the origin if the command
    // is incoming and the destination if it isn't; the other end keeps its town name.
    const CommandEnd origin{originTempleVo,
                            LinkHeader::ON_ATT_CITY_LINK_ITEM_TRIGGERED,
                            LinkHeader::ON_ATT_PLAYER_LINK_ITEM_TRIGGERED,
                            c.originTownID,
                            c.senderID,
                            c.originTownName,
                            c.senderName,
                            c.isOriginOpenable,
                            c.isAttackOnAttackSpot && c.isIncoming};
    const CommandEnd destination{destinationTempleVo,
                                 LinkHeader::ON_DEF_CITY_LINK_ITEM_TRIGGERED,
                                 LinkHeader::ON_DEF_PLAYER_LINK_ITEM_TRIGGERED,
                                 c.destinationTownID,
                                 c.receiverID,
                                 c.destinationTownName,
                                 c.receiverName,
                                 c.isDestinationOpenable,
                                 c.isAttackOnAttackSpot && !c.isIncoming};
    _attLinkHeader->set_linkHeaderVOList(origin.links());
    _arrowHeader->set_iconTextureId(MovementsTexturesHelper::getSmallCommandTextureById(c.commandType));
    _deffLinkHeader->set_linkHeaderVOList(destination.links());
}

void ActivityStandardDetailScreen::showBooty() {
    // These two kinds never show booty, even if the command carries resources.
    const bool takesTown = _command->commandType == IngameCommandData::ATTACK_TAKEOVER ||
                           _command->commandType == IngameCommandData::RUNNING_REVOLT;
    // Leaving early is enough to keep the section out of sight, as it was hidden before this call.
    if (!_command->isIncoming || !_command->bootyResources || takesTown) return;
    _bootyResources->set_labelStrings(_command->bootyResources->getResourceLabels("favor-resources"));
    showSection(*_booty, true);
}

// Takes the best source there is for the spell. An empty powerID gives a plain text. Otherwise the
// instance in castedPowers is preferred, then a new one from DataPowers, and if that yields null,
// the container gets the bare id. The section is shown in each of these cases.
void ActivityStandardDetailScreen::showActiveSpell() {
    const std::string& powerId = _command->powerID;
    const auto onTown = std::ranges::find(castedPowers, powerId, [](auto& power) { return power->powerType; });
    if (powerId.empty())
        _activeSpell->add<Label>(_gettext("No spells active"), "MULTILINE ALIGN_CENTER BEIGE_TEXT");
    else if (const auto power = onTown != castedPowers.end() ? *onTown : DataPowers::getNewInstance(powerId))
        _activeSpell->add<CommandSpellContainer>(power);
    else
        _activeSpell->add<CommandSpellContainer>(powerId);
    showSection(*_activeSpell, true);
}

void ActivityStandardDetailScreen::showAvailableSpells() {
    const auto& powers = _command->availablePowers;
    // A line goes under each spell but the last, so three spells get two lines. An empty list adds
    // nothing and the section stays hidden.
    for (const auto& power : powers) {
        auto* const box = _availableSpells->add<CommandSpellContainer>(power, &_command->favors);
        if (power != powers.back()) box->addLine();
    }
    showSection(*_availableSpells, !powers.empty());
}

// Updates the containers in place, without building them anew. The cast is unchecked, so only a
// CommandSpellContainer may be a direct child of this section; the dividing lines are added inside
// the containers for that reason.
void ActivityStandardDetailScreen::set_favors(const Favors& favors) {
    for (int i = 0; i < _availableSpells->numChildren(); ++i)
        static_cast<CommandSpellContainer*>(_availableSpells->childAt(i))->set_favors(favors);
}

void ActivityStandardDetailScreen::showReports() {
    for (const auto& report : _command->reports) {
        auto* const line = _reports->add<ReportItemRenderer>();
        line->set_isUsingBrightTextColors(true);
        line->set_data(report);
        // Takes the selection back at once, so that a report row acts like a button and doesn't
        // stay marked.
        line->on(CHANGE, this, [line] { line->set_isSelected(false); });
    }
    showSection(*_reports, !_command->reports.empty());
}

}  // namespace korvadia
