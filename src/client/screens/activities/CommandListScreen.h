#pragma once

#include "models/commands/IngameCommandData.h"
#include "screens/activities/ActivityListScreen.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

// A tab that lists commands. A tap on one opens its details.
class CommandListScreen : public ActivityListScreen, public IHeartbeatClient {
public:
    // A listed command is over. Once for each list; bubbles.
    static constexpr EventId<> ITEM_COMPLETE{"ActivitiesEventMap.ItemComplete"};

    CommandListScreen();

    void onHeartbeat(double currentTimeMs) override;
    void tellAgain() { _listUpdateTriggered = false; }  // whoever heard it has got no new list

    Signal<Ref<IngameCommandData>> cancelSignal;

protected:
    void showCommands(const IngameCommands& earliestFirst);  // it stays scrolled as it is
    void showNothing();                                      // not even that there are none

private:
    bool _listUpdateTriggered = false;
};

}  // namespace korvadia
