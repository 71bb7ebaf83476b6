/*
 * Draws the page of a siege: the besieged town, the end of the siege, the troops and the commands
 * still heading there. setDetailData fills everything from one command and can be called again
 * with newer data. Between those calls, onHeartbeat passes the time to each command row, which
 * turns pale by itself. The share button sends a signal and changes nothing here.
 */
#include "screens/activities/ActivityTakeoverDetailScreen.h"

#include "models/olympus/OlympusTemples.h"
#include "ui/buttons/ButtonWithLabelCropper.h"
#include "widgets/links/ArrowHeader.h"
#include "widgets/movements/MovementsListItemRenderer.h"

namespace korvadia {

// A command on its way to the besieged town. After its arrival it is pale.
class TakeoverCommandItem : public MovementsListItemRenderer {
public:
    TakeoverCommandItem() : MovementsListItemRenderer({.isTimeFirst = true}) {}

    void onHeartbeat(double currentTimeMs) override {
        MovementsListItemRenderer::onHeartbeat(currentTimeMs);
        // The arrival second itself counts as arrived: with finishAt 1000 the row is opaque at 999
        // and pale from 1000 on. The value is set on each beat, so a row that gets another command
        // recovers.
        set_alpha(_currentServerTimeInSec < toInt(get_item()->finishAt) ? 1 : 0.3);
    }
};

ActivityTakeoverDetailScreen::ActivityTakeoverDetailScreen() : ScreenWithFoot(make<AnchorLayout>()) {
    set_titleText(_gettext("Conquest information"));
    addArrow()->set_iconTextureId("icon_report_conquered_town_small");
    _linkHeader = addLinkHeader("icon_report_town_target");
    addTimes(_gettext("End of the siege"));
    addUnits(_gettext("All troops in the besieged city"));
    _movements = addSection(_gettext("Troop movements"));

    _foot->set_height(scaled(SHARE_HEIGHT));
    _foot->add<AssetLoadedScale3Image>("subscreen_h_line")->anchor().top(0).sides(0);
    _shareButton = _foot->add<ButtonWithLabelCropper>("share-button");
    _shareButton->resize(scaled(KorvaButton::BIG_WIDTH), scaled(KorvaButton::BIG_HEIGHT));
    _shareButton->anchor().center();
    // Hidden until there is data, because the label depends on whether the siege has a publicId.
    _shareButton->set_visible(false);
    _shareButton->on(TRIGGERED, this, [this] { shareSignal.dispatch(); });
}

void ActivityTakeoverDetailScreen::setDetailData(Ref<IngameCommandData> command, const Ref<TempleVO>& besiegedTemple) {
    // The command is moved away here, so the steps below must read _command and not the parameter.
    showCommand(std::move(command));
    showTown(besiegedTemple);
    showMovements();
    _shareButton->set_label(_command->publicId.empty() ? _gettext("Publish") : _gettext("Unpublish"));
    _shareButton->set_visible(true);
}

void ActivityTakeoverDetailScreen::showTown(const Ref<TempleVO>& temple) {
    LinkHeader::Records links{make<LinkHeaderVO>(LinkHeader::NONE, _command->destinationTownID,
                                                 _gettext("City: %1s", _command->destinationTownName), "",
                                                 _command->isDestinationOpenable)};
    // Replaces the town record, so it has to stand before the player is appended. A besieged town
    // without a receiver's name gets no player record.
    if (temple) links = OlympusTemples::getTempleLinkData(*temple);
    if (!_command->receiverName.empty())
        links.push_back(make<LinkHeaderVO>(LinkHeader::NONE, _command->receiverID,
                                           _gettext("Player: %1s", _command->receiverName), "", true, false));
    _linkHeader->set_linkHeaderVOList(std::move(links));
}

void ActivityTakeoverDetailScreen::showMovements() {
    // The vector holds bare pointers to rows owned by the section. It is emptied before the rows
    // are destroyed, so that onHeartbeat can't reach a dead one.
    _takeoverCommandItems.clear();
    _movements->removeChildren(true);
    for (const auto& movement : _command->takeoverCommands) {
        auto* const item = _takeoverCommandItems.emplace_back(_movements->add<TakeoverCommandItem>());
        item->set_data(movement);
        // Gives the new row the page's time at once, or it would wait for the next beat to turn
        // pale. The data must be set first, as the row reads finishAt from its item.
        item->onHeartbeat(_currentTime);
    }
    showSection(*_movements, !_takeoverCommandItems.empty());
}

void ActivityTakeoverDetailScreen::onHeartbeat(double currentTimeMs) {
    CommandDetailScreen::onHeartbeat(currentTimeMs);
    for (auto* item : _takeoverCommandItems) item->onHeartbeat(currentTimeMs);
}

}  // namespace korvadia
