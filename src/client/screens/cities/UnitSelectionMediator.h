/*
 * Shared mediator for the screens that send units. It listens to two signals, one for loaded data
 * and one for a completed sending, and leads both through `onData` to the view. Changes in the
 * garrison or of the target temple cause a quiet read, while a change of the active town drops the
 * data first.
 */
#pragma once

#include "models/cities/MovementModels.h"
#include "models/olympus/OlympusStatusModel.h"
#include "models/olympus/OlympusTemples.h"
#include "models/player/KeptChoices.h"
#include "models/units/GarrisonWatch.h"
#include "screens/cities/TownSendingMediator.h"
#include "server/GameWorldModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

template <class View>
class UnitSelectionMediator : public TownSendingMediator<View> {
protected:
    UnitSelectionMediator(CityDetailSignalMap::Id loaded, CityDetailSignalMap::Id complete)
        : _loaded(loaded), _complete(complete) {}

    virtual void onData(Ref<AttackData> data) {
        // The server time is set before the data, so that the refresh can already reckon with it.
        onHeartbeat(_heartbeat->get_currentServertime());
        // Showing data closes the footer, so while a panel is open a quiet read is requested
        // instead. The first answer is shown in any case.
        if (AmountPanel::isAnyOpen() && this->hasAnswer()) return this->readQuietly();  // it was opened meanwhile
        this->show(data);
    }
    virtual void onHeartbeat(double now) { this->_view->set_currentServerTimeInMs(now); }

    void onRegister() override {
        _choices->restore(*this->_view, this->get_targetId());
        _signals->add(_loaded, this, &UnitSelectionMediator::onData);
        _signals->add(_complete, this, [this](const Ref<AttackData>& data) {
            // Must precede `onData`, as a choice set on the view takes effect with the next data.
            this->_view->set_choice({});
            onData(data);
        });
        _heartbeat->beatPerSecond->add(this, &UnitSelectionMediator::onHeartbeat);
        this->_view->set_gameWorldSpeed(_world->gameSpeed);
        this->_view->set_olympusPortalTravelTime(boundedInt(_olympus->portalTravelTimeInSeconds));
        TownSendingMediator<View>::onRegister();
        _garrison.start([this] { this->readQuietly(); });
        _temples->get_updateSignal().add(this, [this](const BaseUpdateData& temple) {
            if (temple.elementId == this->get_targetId()) this->readQuietly();  // Olympus moves
        });
    }
    void onDispose() override { _choices->keep(*this->_view); }

private:
    void onActiveTownChanged() final {
        // The units belong to the former town, so they can't be sent while the new ones are on
        // their way.
        this->_view->dropData();
        this->readAnew();
    }

    const CityDetailSignalMap::Id _loaded, _complete;
    GarrisonWatch _garrison;
    Inject<CityDetailSignalMap> _signals;
    Inject<KeptChoices> _choices;
    Inject<GameWorldModel> _world;
    Inject<HeartbeatModel> _heartbeat;
    Inject<OlympusStatusModel> _olympus;
    Inject<OlympusTemples> _temples;
};

}  // namespace korvadia
