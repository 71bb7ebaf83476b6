/*
 * Connects a command's detail view with the models. On registering it reads the view's initial
 * command, subscribes the view to the server's time, takes over its link signal and then calls
 * open(), where the subclass starts its own work. The command read at that moment stays in
 * _listed, and hear() compares later news with it. If the view has no command, none of this is
 * wired and open() is not called.
 */
#pragma once

#include "models/activities/ActivitiesCommandsModel.h"
#include "models/activities/ActivitiesSignalMap.h"
#include "models/links/ViewstateNavigator.h"
#include "models/olympus/OlympusSignals.h"
#include "models/olympus/OlympusTemples.h"
#include "screens/activities/CommandDetailScreen.h"
#include "server/time/HeartbeatModel.h"
#include "ui/BaseMediator.h"
#include "ui/WaitingMediator.h"

namespace korvadia {

// Gives a CommandDetailScreen the time, and follows its links. A subclass opens those of towns and players.
template <class View>
class CommandDetailMediator : public WaitingMediator<BaseMediator<View>> {
protected:
    void onRegister() override {
        WaitingMediator<BaseMediator<View>>::onRegister();
        _listed = this->_view->get_initialCommandData();
        if (!_listed) return;
        _heartbeat->beatPerSecond->add(this, [this](double now) { this->_view->onHeartbeat(now); });
        // Gives the view a time before open() runs, so that a countdown shown there need not start
        // from 0 and wait for the next beat.
        this->_view->onHeartbeat(_heartbeat->get_currentServertime());
        this->_view->linkSignal.add(this, &CommandDetailMediator::onLinkTriggered);
        open();
    }
    virtual void open() = 0;
    virtual void openOtherLink(const LinkHeaderVO& link) = 0;

    // Adds a handler that hears only the news about this screen's command.
    template <class Self, class... Command>
    void hear(EventId<Ref<IngameCommandData>> news, void (Self::*handler)(Command...)) {
        // The parameter pack lets a handler take the command or leave it out: an empty pack
        // expands to a call without arguments.
        _activities->add(news, this, [this, handler](Ref<IngameCommandData> command) {
            if (command->isSameAs(*_listed)) (static_cast<Self*>(this)->*handler)(Command(command)...);
        });
    }

    Ref<IngameCommandData> _listed;
    Inject<ActivitiesCommandsModel> _commands;
    Inject<ActivitiesSignalMap> _activities;
    Inject<HeartbeatModel> _heartbeat;
    Inject<OlympusTemples> _temples;
    Inject<ViewstateNavigator> _navigator;

private:
    // An island link only has an effect if its id is that of a temple; then the map opens at the
    // temple's coordinates.
    void onLinkTriggered(const LinkHeaderVO& link) {
        if (link.type == LinkHeaderVO::ALLIANCE_TRIGGERED)
            _navigator->openAllianceProfileScreen(link.data);
        else if (link.type == LinkHeaderVO::TEMPLE_TRIGGERED)
            _openTemple->dispatch(link.data, true);
        else if (link.type != LinkHeaderVO::ISLAND_TRIGGERED)
            openOtherLink(link);
        else if (const auto temple = _temples->getTempleById(link.data))
            _navigator->openMap(temple->coords);
    }

    Inject<OlympusTempleInfoOpenSignal> _openTemple;
};

}  // namespace korvadia
