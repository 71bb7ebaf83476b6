#pragma once

#include "core/Mediator.h"
#include "models/heroes/StaticHeroesModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

// Tells a view of a hero the kinds of heroes, and the time.
template <class View>
class HeroViewMediator : public Mediator {
public:
    void preRegister() override {
        _view->set_staticHeroData(_staticHeroes->get_allHeroes());
        onHeartbeat(_heartbeat->get_currentServertime());
        _heartbeat->beatPerSecond->add(this, &HeroViewMediator::onHeartbeat);
    }

protected:
    Inject<View> _view;

private:
    void onHeartbeat(double serverTimeMs) { _view->set_currentServerTimeMillis(serverTimeMs); }

    Inject<HeartbeatModel> _heartbeat;
    Inject<StaticHeroesModel> _staticHeroes;
};

}  // namespace korvadia
