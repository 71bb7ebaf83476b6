/*
 * Connects the detail screen of a unit with the models, for barracks and for harbor. The mediator
 * supplies the free population and the favor cost modifier, renews them when their sources change,
 * and turns the screen's order into a build call. When that call is complete, the model updates
 * its units. The chosen amounts are restored at registration and kept on disposal.
 */
#include "messages/LogErrorSignals.h"
#include "models/gods/CastedAlliancePowers.h"
#include "models/heroes/PlayerHeroesModel.h"
#include "models/player/KeptChoices.h"
#include "models/town/TownModel.h"
#include "screens/recruiting/BaseUnitsDetailScreen.h"
#include "screens/recruiting/RecruitingBuildings.h"
#include "ui/BaseMediator.h"

namespace korvadia {

struct BarracksUnitsDetailScreen : BaseUnitsDetailScreen {
    BarracksUnitsDetailScreen() : BaseUnitsDetailScreen(true) {}
};

struct HarbourUnitsDetailScreen : BaseUnitsDetailScreen {
    HarbourUnitsDetailScreen() : BaseUnitsDetailScreen(false) {}
};

template <class Building, class View>
class UnitsDetailScreenMediator : public BaseMediator<View> {
    using Self = UnitsDetailScreenMediator;

    void onRegister() override {
        this->_view->onOrderUnits.add(this, &Self::onOrderUnits);
        this->_view->on(View::SENTRY_MESSAGE, this, [this](const std::string& text) { _log->logMessage(text); });
        _signals->add(UnitsApiSignalMap::BUILD_CALL_COMPLETE, this, [this] { _model->update(); });
        _alliancePowers->get_updateSignal().add(this, &Self::showFavorCostModifier);
        _heroes->get_updateSignal().add(this, &Self::showFavorCostModifier);
        _activeTownChanged->add(this, [this] {
            // The amounts were chosen for the former town. They are dropped before the unit list
            // opens, so that onDispose() doesn't keep them.
            this->_view->set_choice({});
            this->_view->onChangeScreenSignal.dispatch(Building::UNITS, {});
        });
        _towns->get_updateSignal().add(this, &Self::showPopulation);
        showFavorCostModifier();
        showPopulation();
        _choices->restore(*this->_view);
    }
    void onDispose() override { _choices->keep(*this->_view); }

    void showPopulation() {
        // If the active town isn't found, the screen keeps the last population it was given.
        if (const auto town = _towns->getTownById(_towns->get_activeTownId()))
            this->_view->set_availablePopulation(town->resources->population);
    }

    void showFavorCostModifier() {
        const auto hero = _heroes->getPlayerHeroForTown(_towns->get_activeTownId());
        // The modifier depends on the alliance powers and on the hero in the active town, so both
        // models' signals lead here.
        this->_view->set_favorCostModifier(
            UnitsHelper::getFavorCostModifier(_alliancePowers->getCastedAlliancePowers(), hero.get()));
    }

    void onOrderUnits(int amount, Ref<AUnitVo> unit) {
        // If this returns true, no order is placed and the overlays stay open.
        if (_towns->tellsOfConquest()) return;
        _model->buildUnits(amount, *unit, true);
        _navigation->to(ViewStates::CLOSE_ALL_OVERLAYS);
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<CastedAlliancePowers> _alliancePowers;
    Inject<KeptChoices> _choices;
    Inject<LogErrorSignals> _log;
    Inject<NavigationSignal> _navigation;
    Inject<PlayerHeroesModel> _heroes;
    Inject<TownModel> _towns;
    Inject<UnitsApiSignalMap> _signals;
    Inject<typename Building::Model> _model;
};

void wireUnitsDetailScreens(Wiring& wiring) {
    wiring.holderScreen<BarracksUnitsDetailScreen, UnitsDetailScreenMediator<Barracks, BarracksUnitsDetailScreen>>(
        Barracks::VIEWSTATE, Barracks::DETAIL);
    wiring.holderScreen<HarbourUnitsDetailScreen, UnitsDetailScreenMediator<Harbour, HarbourUnitsDetailScreen>>(
        Harbour::VIEWSTATE, Harbour::DETAIL);
}

}  // namespace korvadia
