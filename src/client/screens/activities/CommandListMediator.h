/*
 * Feeds a list view the server's time, turns its cancel signal into a call to the commands model,
 * and hands the end of a listed command to the subclass.
 */
#pragma once

#include "models/activities/ActivitiesCommandsModel.h"
#include "models/activities/ActivitiesSignalMap.h"
#include "screens/activities/CommandListScreen.h"
#include "server/time/HeartbeatModel.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"

namespace korvadia {

// Gives a CommandListScreen the time, and cancels what the player calls back.
template <class View>
class CommandListMediator : public WaitingMediator<BaseMediator<View>> {
protected:
    void onRegister() override {
        WaitingMediator<BaseMediator<View>>::onRegister();
        _heartbeat->beatPerSecond->add(this, [this](double now) { this->_view->onHeartbeat(now); });
        this->_view->on(CommandListScreen::ITEM_COMPLETE, this, &CommandListMediator::onItemComplete);
        this->_view->cancelSignal.add(this,
                                      [this](Ref<IngameCommandData> command) { _commands->cancelCommand(command); });
    }
    // After raising the event the view stays silent until it gets a new list or tellAgain() is
    // called. An implementation must see to one of the two, or later ends go unnoticed.
    virtual void onItemComplete() = 0;

    Inject<ActivitiesCommandsModel> _commands;
    Inject<ActivitiesSignalMap> _activities;
    Inject<HeartbeatModel> _heartbeat;
};

}  // namespace korvadia
