#pragma once

#include "models/commands/IngameCommandData.h"
#include "screens/activities/ActivityListScreen.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

// A tab that lists commands. A tap on one opens its details.
class CommandListScreen : public ActivityListScreen, public IHeartbeatClient {
public:
    // A listed command is over. Raised once for each list; bubbles.
    static constexpr EventId<> ITEM_COMPLETE{"ActivitiesEventMap.ItemComplete"};

    CommandListScreen();

    void onHeartbeat(double currentTimeMs) override;
    void tellAgain() { _listUpdateTriggered = false; }  // raises ITEM_COMPLETE again: no new list has come

    Signal<Ref<IngameCommandData>> cancelSignal;

protected:
    void showCommands(const IngameCommands& earliestFirst);  // the list keeps its scroll position
    void showNothing();                                      // not even the text that there are no commands

private:
    bool _listUpdateTriggered = false;
};

}  // namespace korvadia
