#pragma once

#include "models/cities/MovementModels.h"
#include "models/olympus/OlympusStatusModel.h"
#include "server/GameWorldModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"
#include "widgets/holder/TargetMediator.h"

namespace korvadia {

template <class View>
class UnitSelectionMediator : public TargetMediator<View> {
protected:
    UnitSelectionMediator(CityDetailSignalMap::Id loaded, CityDetailSignalMap::Id complete)
        : _arrivals{loaded, complete} {}

    virtual void fetch(int targetId) = 0;
    virtual void onData(Ref<AttackData> data) {
        onHeartbeat(_heartbeat->get_currentServertime());
        this->show(data);
    }
    virtual void onHeartbeat(double now) { this->_view->set_currentServerTimeInMs(now); }

    void onRegister() override {
        for (const auto& id : _arrivals) _signals->add(id, this, &UnitSelectionMediator::onData);
        _heartbeat->beatPerSecond->add(this, &UnitSelectionMediator::onHeartbeat);
        this->displayLoadingUiSignal->add(this, [this](bool isShown) {
            if (!isShown) this->_view->hideUnlessData();  // also the end of a request that has failed
        });
        this->_view->set_gameWorldSpeed(_world->gameSpeed);
        this->_view->set_olympusPortalTravelTime(boundedInt(_olympus->portalTravelTimeInSeconds));
        TargetMediator<View>::onRegister();
    }

private:
    void request() final { fetch(this->get_targetId()); }
    void onActiveTownChanged() final {
        this->_view->dropData();
        this->reload();
    }

    const CityDetailSignalMap::Id _arrivals[2];
    Inject<CityDetailSignalMap> _signals;
    Inject<GameWorldModel> _world;
    Inject<HeartbeatModel> _heartbeat;
    Inject<OlympusStatusModel> _olympus;
};

}  // namespace korvadia
