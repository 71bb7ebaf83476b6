/*
 * Decides whether the loading indicator is seen. The wait signal, the orders and the asset loading
 * each trigger the same check, and one of them being busy is enough to show it; it is hidden when
 * all three are idle.
 */
#include "ui/notices/LoadingUIMediator.h"

#include "assets/AssetManager.h"
#include "server/api/APIService.h"
#include "ui/notices/LoadingUI.h"

namespace korvadia {

void LoadingUIMediator::onRegister() {
    _waits->add(this, [this](bool, double delay) {
        // Kept, as later checks by orders or assets use it too.
        _delay = delay;
        updateVisibility();
    });
    _api->ordersChanged.add(this, &LoadingUIMediator::updateVisibility);
    _assets->get_onLoadingStartedSignal().add(this, &LoadingUIMediator::updateVisibility);
    _assets->get_onLoadingCompleteSignal().add(this, &LoadingUIMediator::updateVisibility);
}

void LoadingUIMediator::updateVisibility() {
    if (_waits->get_isShown() || _api->get_isWaitToBeShown() || _assets->get_isLoading())
        _view->show(_delay);
    else
        _view->hide();
}

}  // namespace korvadia
