#pragma once

#include "core/Inject.h"
#include "core/Mediator.h"
#include "messages/LoadingUISignal.h"

namespace korvadia {

class APIService;
class AssetManager;
class LoadingUI;

// Shows the loading indicator while somebody waits, while an order is under way, and while pictures are loading.
class LoadingUIMediator : public Mediator {
public:
    void onRegister() override;

private:
    void updateVisibility();

    double _delay = LoadingUISignal::STANDARD_DELAY;

    Inject<APIService> _api;
    Inject<AssetManager> _assets;
    Inject<LoadingUI> _view;
    Inject<LoadingUISignal> _waits;
};

}  // namespace korvadia
