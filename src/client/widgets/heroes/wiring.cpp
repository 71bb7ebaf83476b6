#include "foundation/Wiring.h"

#include "models/heroes/PlayerHeroesModel.h"
#include "models/heroes/StaticHeroesModel.h"
#include "server/time/HeartbeatModel.h"
#include "ui/times/HeartbeatMediators.h"
#include "widgets/heroes/HeroFrame.h"
#include "widgets/heroes/HeroSelector.h"
#include "widgets/heroes/InjuryOverlay.h"

namespace korvadia {

namespace {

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

class HeroSelectorMediator : public HeroViewMediator<HeroSelector> {};

class HeroFrameMediator : public HeroViewMediator<HeroFrame> {
public:
    void preRegister() override {
        HeroViewMediator::preRegister();
        _view->set_heroMetaData(_meta->get_heroesMetaModelData());
        _heroes->get_updateSignal().add(this, &HeroFrameMediator::onHeroUpdate);
    }

private:
    void onHeroUpdate(const BaseUpdateData& change) {
        if (change.isUpdatedElement(_view->get_heroId()))
            _view->set_playerHeroData(_heroes->getPlayerHeroById(change.elementId));
    }

    Inject<HeroesMetaModel> _meta;
    Inject<PlayerHeroesModel> _heroes;
};

}  // namespace

void wireHeroWidgets(Wiring& wiring) {
    wiring.mediator<HeroFrame, HeroFrameMediator>();
    wiring.mediator<HeroSelector, HeroSelectorMediator>();
    wiring.mediator<InjuryOverlay, ExtendedHeartbeatMediator, IHeartbeatClient>();
    wiring.mediator<MaskedInjuryOverlay, ExtendedHeartbeatMediator, IHeartbeatClient>();
}

}  // namespace korvadia
