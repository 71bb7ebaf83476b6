/*
 * Links the world page with the town model, the heartbeat and the world logout. The handlers are
 * private, as they are reached only through the subscriptions that onRegister() makes, which
 * therefore has to run first.
 */
#pragma once

#include "core/Inject.h"
#include "core/Mediator.h"

namespace korvadia {

class HeartbeatSignal;
class InitialViewInitializedSignal;
class LoadingUISignal;
class TownModel;
class WorldLogoutSignal;
class WorldPage;

class WorldPageMediator : public Mediator {
public:
    void onRegister() override;

private:
    void onHeartbeat(double serverTimeMs);
    void onTownsChanged();
    void onLeave();

    Inject<HeartbeatSignal> _heartbeat;
    Inject<InitialViewInitializedSignal> _initialViewInitialized;
    Inject<LoadingUISignal> _loader;
    Inject<TownModel> _towns;
    Inject<WorldLogoutSignal> _worldLogout;
    Inject<WorldPage> _view;
};

}  // namespace korvadia
