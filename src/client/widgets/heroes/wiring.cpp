/*
 * Pairs the hero widgets with their mediators. The selector and the frame share HeroViewMediator
 * for the kinds of heroes and the time, and the frame's mediator adds the healing data and the
 * updates of its hero.
 */
#include "foundation/Wiring.h"

#include "models/heroes/HeroesMetaModel.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "ui/times/HeartbeatMediators.h"
#include "widgets/heroes/HeroFrame.h"
#include "widgets/heroes/HeroSelector.h"
#include "widgets/heroes/HeroViewMediator.h"
#include "widgets/heroes/InjuryOverlay.h"

namespace korvadia {

namespace {

class HeroSelectorMediator : public HeroViewMediator<HeroSelector> {};

class HeroFrameMediator : public HeroViewMediator<HeroFrame> {
public:
    void preRegister() override {
        // The base call sets up the kinds and the time, which this override would otherwise drop.
        HeroViewMediator::preRegister();
        _view->set_heroMetaData(_meta->get_heroesMetaModelData());
        _heroes->get_updateSignal().add(this, &HeroFrameMediator::onHeroUpdate);
    }

private:
    void onHeroUpdate(const BaseUpdateData& change) {
        // Each frame takes only updates for the hero it shows now, as the id is read anew with
        // each update.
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
    // Both overlays are registered as IHeartbeatClient, the interface through which they receive
    // the time.
    wiring.mediator<InjuryOverlay, ExtendedHeartbeatMediator, IHeartbeatClient>();
    wiring.mediator<MaskedInjuryOverlay, ExtendedHeartbeatMediator, IHeartbeatClient>();
}

}  // namespace korvadia
