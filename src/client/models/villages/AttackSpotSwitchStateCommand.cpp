/*
 * Opens the overlay named by the prefix and the camp's state, such as "BanditsCamp_onCooldown",
 * and does nothing without a camp.
 */
#include "models/villages/AttackSpotSwitchStateCommand.h"

#include "messages/NavigationObject.h"
#include "messages/ViewStates.h"
#include "models/villages/AttackSpotModel.h"
#include "server/time/HeartbeatModel.h"

namespace korvadia {

void AttackSpotSwitchStateCommand::execute() {
    const auto camp = _camps->get_attackSpotData();
    if (!camp) return;
    // The division by 1000 gives the seconds that `getState` compares.
    const std::string_view state = camp->getState(toInt(_heartbeat->get_currentServertime() / 1000));
    _navigation->to(ViewStates::OVERLAY_FRAME / std::string(BANDITS_CAMP_PREFIX).append(state));
}

}  // namespace korvadia
