#pragma once

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

class AttackSpotModel;
class HeartbeatModel;
class NavigationSignal;

// The camp was tapped, or its open screen is no longer the right one.
class AttackSpotIconSignal : public Signal<> {};

// Opens the screen for the state that the camp is in.
class AttackSpotSwitchStateCommand : public Command {
public:
    static constexpr std::string_view BANDITS_CAMP_PREFIX = "BanditsCamp_";

    void execute();

private:
    Inject<AttackSpotModel> _camps;
    Inject<HeartbeatModel> _heartbeat;
    Inject<NavigationSignal> _navigation;
};

}  // namespace korvadia
