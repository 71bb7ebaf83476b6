#pragma once

#include "core/Timer.h"
#include "models/commands/IngameCommandData.h"
#include "server/time/HeartbeatSignal.h"
#include "widgets/holder/ListScreen.h"

namespace korvadia {

class Touches;

// A tab that lists commands. A tap on one opens its details.
class CommandListScreen : public ListScreen<>, public IHeartbeatClient {
public:
    // A listed command is over. Once for each list; bubbles.
    static constexpr EventId<> ITEM_COMPLETE{"ActivitiesEventMap.ItemComplete"};

    CommandListScreen();

    void onHeartbeat(double currentTimeMs) override;

    Signal<Ref<IngameCommandData>> cancelSignal;

protected:
    void showCommands(const IngameCommands& earliestFirst);  // it stays scrolled as it is
    void showNothing();                                      // not even that there are none

private:
    static constexpr int SETTLING_TIME = 500;  // ms in which a finger may still aim at what was there before

    Ref<IngameCommandData> commandAt(int index) const;
    void onListTouched(const Touches& touches);

    Label* _copyTextRenderer;
    bool _listUpdateTriggered = false;
    bool _haveRowsMoved = false;  // under the finger
    Timer _settling;
};

}  // namespace korvadia
