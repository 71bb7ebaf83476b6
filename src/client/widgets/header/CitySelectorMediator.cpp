/*
 * Connects the selector with the town model in both directions. The towns, their order and their
 * names go to the view; a town that the player chooses goes out as a request, and the view hears
 * of the active town by the signal of its change.
 */
#include "messages/NavigationObject.h"
#include "models/town/TownModel.h"
#include "ui/Kit.h"
#include "widgets/header/CitySelector.h"

namespace korvadia {

class CitySelectorMediator : public Mediator {
    void onRegister() override {
        showTowns();
        // Without towns, nothing is selected yet; the signals below bring the list and the active
        // town later.
        if (_towns->get_hasTowns()) onActiveTownChanged(_towns->get_activeTown());
        _view->on(CitySelector::TOWN_SELECTED, this, &CitySelectorMediator::onTownSelected);
        _activeTownChanged->add(this, &CitySelectorMediator::onActiveTownChanged);
        _sortingChanged->add(this, &CitySelectorMediator::showTowns);
        _towns->addTownSignal.add(this, &CitySelectorMediator::showTowns);
        _towns->removeTownSignal.add(this, &CitySelectorMediator::showTowns);
        _towns->initializedSignal.add(this, &CitySelectorMediator::showTowns);
        _townSignals->add(TownSignalMap::SET_TOWN_NAME_SUCCESS, this, [this] { _view->onTownListUpdated(); });
        // another device may also have renamed a town
        _towns->get_updateSignal().add(this, [this](const TownUpdateData& update) {
            if (update.get_hasNameUpdated()) _view->onTownListUpdated();
        });
        _viewChanges->add(this, [this] { _view->forgetTap(); });
    }

    void showTowns() { _view->set_citiesList(_towns->get_sortedTownList()); }

    void onActiveTownChanged(Ref<TownVo> town) {
        // Without a town the selector keeps the former one.
        if (town) _view->set_activeTown(*town);
    }

    void onTownSelected(int townId, bool isAscending) {
        // Stored before the dispatch, so that it already holds for whoever handles the change.
        _towns->isCitylistScrollDirectionAscending = isAscending;
        // If the model no longer knows the id, no change is requested.
        if (const auto town = _towns->getTownById(townId)) _changeActiveTown->dispatch(town);
    }

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<ChangeActiveTownSignal> _changeActiveTown;
    Inject<CitySelector> _view;
    Inject<ScreenInitializedSignal> _viewChanges;
    Inject<TownModel> _towns;
    Inject<TownSignalMap> _townSignals;
    Inject<TownSortingChangedSignal> _sortingChanged;
};

void wireCitySelector(Wiring& wiring) { wiring.mediator<CitySelector, CitySelectorMediator>(); }

}  // namespace korvadia
