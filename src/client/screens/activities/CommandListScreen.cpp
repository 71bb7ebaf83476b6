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
    showItems(earliestFirst);
    _listUpdateTriggered = false;
}

void CommandListScreen::showNothing() {
    showCommands({});
    _copyTextRenderer->set_visible(false);
}

void CommandListScreen::onHeartbeat(double currentTimeMs) {
    if (_listUpdateTriggered || _list->get_dataProvider()->get_length() == 0) return;
    const auto earliest = as<IngameCommandData>(_list->get_dataProvider()->getItemAt(0));
    _listUpdateTriggered = earliest->finishAt < toInt(currentTimeMs / 1000);
    if (_listUpdateTriggered) bubble(ITEM_COMPLETE);
}

}  // namespace korvadia
