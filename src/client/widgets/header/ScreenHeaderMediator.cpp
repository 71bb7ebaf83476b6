/*
 * Connects the header with navigation and with the models of towns and gold. Signals from the view
 * become navigation targets, and update signals from the models lead to showTown() and showGold(),
 * which read the present value from the model instead of taking it from the signal.
 */
#include "assets/ScreenWatcher.h"
#include "messages/ViewStates.h"
#include "models/premium/PlayerLedgerModel.h"
#include "models/town/TownModel.h"
#include "ui/Kit.h"
#include "widgets/header/CitySelector.h"
#include "widgets/header/ScreenHeader.h"
#include "widgets/resources/ResourceHeaderBar.h"

namespace korvadia {

class ScreenHeaderMediator : public Mediator {
    // The watcher is built on the view and lives until onRemove() resets it.
    void preRegister() override { _watcher.emplace(*_view); }

    void onRegister() override {
        _view->onViewstatemanagerBack.add(this, [this] { _navigate->to(ViewStates::BACK); });
        _view->closeButtonOnRelease.add(this, [this] { _navigate->to(ViewStates::CLOSE_ALL_OVERLAYS); });
        _view->on(CitySelector::CITY_LIST_TRIGGER, this, [this] { _navigate->to(ViewStates::CITYLIST); });
        _view->on(ResourceHeaderBar::GOLD_BUTTON_TRIGGERED, this, [this] { _navigate->to(ViewStates::BUY_GOLD_VIEW); });
        _towns->get_updateSignal().add(this, &ScreenHeaderMediator::showTown);
        _towns->resourceUpdateSignal.add(this, [this] { _view->setResourcesUpdateStatus(true); });
        // The flag is set first, so that it already holds when set_activeTown() hands over the new
        // town.
        _activeTownChanged->add(this, [this] {
            _view->set_instantUpdateResources(true);
            showTown();
        });
        _ledger->get_updateSignal().add(this, &ScreenHeaderMediator::showGold);
        // The signals tell only of later changes, so the first values are fetched here.
        showTown();
        showGold();
    }

    // The watcher is gone before the signal is sent, so listeners react to a header that is no
    // longer watched.
    void onRemove() override {
        _watcher.reset();
        _headerSignals->dispatch(HeaderDataSignalMap::SCREEN_HEADER_CLOSED);
    }

    void showTown() { _view->set_activeTown(_towns->get_activeTown()); }
    void showGold() { _view->set_gold(_ledger->get_gold()); }

    std::optional<ScreenWatcher> _watcher;
    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<HeaderDataSignalMap> _headerSignals;
    Inject<NavigationSignal> _navigate;
    Inject<PlayerLedgerModel> _ledger;
    Inject<ScreenHeader> _view;
    Inject<TownModel> _towns;
};

void wireScreenHeader(Wiring& wiring) {
    wiring.signal<HeaderDataSignalMap>();
    wiring.mediator<ScreenHeader, ScreenHeaderMediator>();
}

}  // namespace korvadia
