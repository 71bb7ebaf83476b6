/*
 * Lists commands and notices when the earliest one is over. A tap on a row asks for the command's
 * own detail screen and passes the command along, while a row's cancel event goes out through
 * cancelSignal. The heartbeat checks only the first item, so lists must come sorted by finish
 * time.
 */
#include "screens/activities/CommandListScreen.h"

#include "widgets/movements/MovementsListItemRenderer.h"

namespace korvadia {

CommandListScreen::CommandListScreen() : ActivityListScreen(_gettext("There are no troop movements at this time.")) {
    _list->set_rowClass<MovementsListItemRenderer>();
    _list->on(MovementsListItemRenderer::TAPPED, this, [this](Ref<IngameCommandData> command) {
        onChangeScreenSignal.dispatch(command->detailScreenID, {{"data", command}});
    });
    _list->on(MovementsListItemRenderer::CANCEL, this,
              [this](Ref<IngameCommandData> command) { cancelSignal.dispatch(command); });
}

void CommandListScreen::showCommands(const IngameCommands& earliestFirst) {
    _list->refresh(earliestFirst);
    _listUpdateTriggered = false;
}

void CommandListScreen::showNothing() { _list->set_dataProvider(nullptr); }

void CommandListScreen::onHeartbeat(double currentTimeMs) {
    const auto commands = _list->get_dataProvider();
    // After showNothing() there is no data provider at all, and a list may also be empty.
    if (_listUpdateTriggered || !commands || commands->get_length() == 0) return;
    const auto earliest = as<IngameCommandData>(commands->getItemAt(0));
    // The comparison is strict: with finishAt 100, the command is not over at 100000 ms but is at
    // 101000 ms.
    _listUpdateTriggered = earliest->finishAt < toInt(currentTimeMs / 1000);
    // The flag is set before the event, so a handler that brings a new list or calls tellAgain()
    // at once has the last word.
    if (_listUpdateTriggered) bubble(ITEM_COMPLETE);
}

}  // namespace korvadia
