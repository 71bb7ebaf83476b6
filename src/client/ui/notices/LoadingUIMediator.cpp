#include "ui/notices/LoadingUIMediator.h"

#include "assets/AssetManager.h"
#include "server/api/APIService.h"
#include "ui/notices/LoadingUI.h"

namespace korvadia {

void LoadingUIMediator::onRegister() {
    _loader->add(this, &LoadingUIMediator::toggleVisibility);
    _api->ordersChanged.add(this, &LoadingUIMediator::updateVisibility);
    _assets->get_onLoadingStartedSignal().add(this, &LoadingUIMediator::updateVisibility);
    _assets->get_onLoadingCompleteSignal().add(this, &LoadingUIMediator::updateVisibility);
}

void LoadingUIMediator::toggleVisibility(bool isShown, double showingDelay) {
    _isCurrentlyLoading = isShown;
    _delay = showingDelay < 0 ? LoadingUISignal::STANDARD_DELAY : showingDelay;
    updateVisibility();
}

void LoadingUIMediator::updateVisibility() {
    if (_isCurrentlyLoading || _api->get_isWaitToBeShown() || _assets->get_isLoading())
        _view->show(_delay);
    else
        _view->hide();
}

}  // namespace korvadia
