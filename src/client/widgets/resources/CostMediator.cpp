/*
 * Keeps price displays informed of what the active town can pay. Stocks come from several models,
 * so the mediator listens to a signal of each, and any of them leads to renew, which gathers
 * everything anew and hands it to the view. The four widgets wired below share this mediator
 * through the ICostDisplay interface.
 */
#include "models/academy/BuildingAcademyModel.h"
#include "models/gods/GodsModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/town/TownModel.h"
#include "widgets/resources/ResourcesWithAvailabilityHighlightUi.h"
#include "widgets/resources/ResourcesWithTextLabel.h"
#include "widgets/resources/ResourcesWithTimeLabel.h"

namespace korvadia {

// Tells each price label what the active town can pay.
class CostMediator : public Mediator {
public:
    void onRegister() override;

private:
    void renew();

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<BuildingAcademyModel> _academy;
    Inject<GodsModel> _gods;
    Inject<ICostDisplay> _view;
    Inject<PlayerLedgerModel> _ledger;
    Inject<TownModel> _towns;
};

void CostMediator::onRegister() {
    _towns->get_updateSignal().add(this, &CostMediator::renew);
    _towns->resourceUpdateSignal.add(this, &CostMediator::renew);
    // Another town has its own stocks and perhaps another god, so the change of town counts like a
    // change of stocks.
    _activeTownChanged->add(this, &CostMediator::renew);
    _academy->academySignalMap->add(AcademyAPISignalMap::DATA_UPDATED, this, &CostMediator::renew);
    _gods->godDataSignalMap->add(GodDataSignalMap::ACTIVE_GOD_FAVOR_UPDATE, this, &CostMediator::renew);
    _gods->get_updateSignal().add(this, &CostMediator::renew);
    _ledger->get_updateSignal().add(this, &CostMediator::renew);
    // The signals report only later changes; the view needs its first stocks now.
    renew();
}

void CostMediator::renew() {
    const auto town = _towns->getTownById(_towns->get_activeTownId());
    // Without an active town the view keeps the stocks it was given last.
    if (!town) return;
    // A copy, because the amounts added below belong to the player or the god and must not be
    // written into the town's own resources.
    const auto available = town->resources->clone();
    available->researchPoints = _academy->get_availableResearchPoints();
    // Favour counts per god, so it is that of the god of this town.
    available->favor = _gods->getFavorFor(town->godType);
    available->gold = _ledger->get_gold();
    available->coinsOfWar = _ledger->get_coins().coinsOfWar;
    available->coinsOfWisdom = _ledger->get_coins().coinsOfWisdom;
    _view->set_availableResources(available);
}

void wireCosts(Wiring& wiring) {
    // The third type is the interface under which the mediator gets its view; each widget that
    // shows a cost needs such a line.
    wiring.mediator<ResourcesLabel, CostMediator, ICostDisplay>();
    wiring.mediator<ResourcesWithTimeLabel, CostMediator, ICostDisplay>();
    wiring.mediator<ResourcesWithTextLabel, CostMediator, ICostDisplay>();
    wiring.mediator<ResourcesWithAvailabilityHighlightUi, CostMediator, ICostDisplay>();
}

}  // namespace korvadia
