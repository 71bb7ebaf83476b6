#include "screens/activities/CommandListScreen.h"

#include "stage/Touch.h"
#include "widgets/movements/MovementsListItemRenderer.h"

namespace korvadia {

CommandListScreen::CommandListScreen()
    : _copyTextRenderer(_page->add<Label>(_gettext("There are no troop movements at this time."),
                                          "TRAJAN MULTILINE ALIGN_CENTER YELLOW_TEXT")) {
    _copyTextRenderer->set_visible(false);
    _copyTextRenderer->anchor().top(scaled(20), _head).sides(scaled(30));
    _list->set_rowClass<MovementsListItemRenderer>();
    _list->set_dataProvider(make<ListCollection>());
    _list->on(TOUCH, this, &CommandListScreen::onListTouched);
    _list->on(MovementsListItemRenderer::TAPPED, this, [this](Ref<IngameCommandData> command) {
        onChangeScreenSignal.dispatch(command->detailScreenID, {{"data", command}});
    });
    _list->on(MovementsListItemRenderer::CANCEL, this, [this](Ref<IngameCommandData> command) {
        if (!_haveRowsMoved) cancelSignal.dispatch(command);
    });
}

Ref<IngameCommandData> CommandListScreen::commandAt(int index) const {
    return as<IngameCommandData>(_list->get_dataProvider()->getItemAt(index));
}

void CommandListScreen::showCommands(const IngameCommands& earliestFirst) {
    ListCollection& shown = *_list->get_dataProvider();
    const int count = static_cast<int>(earliestFirst.size());
    bool haveMoved = shown.get_length() > count;
    while (shown.get_length() > count) shown.removeItemAt(shown.get_length() - 1);
    for (int index = 0; index < shown.get_length(); ++index) {
        haveMoved |= !commandAt(index)->isSameAs(*earliestFirst[index]);
        shown.setItemAt(earliestFirst[index], index);
    }
    while (shown.get_length() < count) shown.addItem(earliestFirst[shown.get_length()]);

    if (haveMoved) _settling.start(SETTLING_TIME);
    _haveRowsMoved |= haveMoved;
    _listUpdateTriggered = false;
    _list->set_visible(count > 0);
    _copyTextRenderer->set_visible(count == 0);
}

void CommandListScreen::showNothing() {
    showCommands({});
    _copyTextRenderer->set_visible(false);
}

void CommandListScreen::onListTouched(const Touches& touches) {
    if (touches.on(*_list, TouchPhase::began)) _haveRowsMoved = _settling.isRunning();
}

void CommandListScreen::onHeartbeat(double currentTimeMs) {
    if (_listUpdateTriggered || _list->get_dataProvider()->get_length() == 0) return;
    _listUpdateTriggered = commandAt(0)->finishAt < toInt(currentTimeMs / 1000);
    if (_listUpdateTriggered) bubble(ITEM_COMPLETE);
}

}  // namespace korvadia
