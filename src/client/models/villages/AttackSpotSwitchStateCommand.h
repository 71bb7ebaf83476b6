#pragma once

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

class AttackSpotModel;
class HeartbeatModel;
class NavigationSignal;

// The camp was tapped, or its open screen no longer fits the camp's state.
class AttackSpotIconSignal : public Signal<> {};

// Opens the screen for the camp's state.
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
