#pragma once

#include "core/Inject.h"
#include "core/Mediator.h"
#include "messages/LoadingUISignal.h"

namespace korvadia {

class APIService;
class AssetManager;
class LoadingUI;

// Shows the waiting sign while somebody asks for it, while an order is under way, and while pictures are loading.
class LoadingUIMediator : public Mediator {
public:
    void onRegister() override;

private:
    void toggleVisibility(bool isShown, double showingDelay);
    void updateVisibility();

    bool _isCurrentlyLoading = false;  // the last request wins
    double _delay = LoadingUISignal::STANDARD_DELAY;

    Inject<APIService> _api;
    Inject<AssetManager> _assets;
    Inject<LoadingUISignal> _loader;
    Inject<LoadingUI> _view;
};

}  // namespace korvadia
