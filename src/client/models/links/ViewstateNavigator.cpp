/*
 * Builds navigation targets and dispatches them; support tickets go out through a signal of their
 * own. Most targets carry the id or data of what they show. For player profiles and rankings, a
 * model is also filled before navigating, so that the value is in place when the signal is
 * handled.
 */
#include "models/links/ViewstateNavigator.h"

#include "messages/OpenSupportSignal.h"
#include "messages/SelectedAdvisorNavigationTarget.h"
#include "models/map/DynamicMapDataModel.h"
#include "models/map/MapNavigationTarget.h"
#include "models/map/TargetElementVO.h"
#include "models/player/PlayerModel.h"
#include "models/player/PlayerProfileModel.h"
#include "models/player/PlayerRankingModel.h"
#include "models/villages/FarmTownVo.h"

namespace korvadia {

void ViewstateNavigator::openPlayerProfileScreen(int playerId) {
    // The player's own id returns before activePlayerId is touched, so the model keeps the profile
    // that was set last.
    if (playerId == _player->playerId) return _navigate->to(ViewStates::PLAYER_OWN_PROFILE);
    _profile->activePlayerId = playerId;
    _navigate->to(ViewStates::PLAYER_PROFILE, playerId);  // with the id, so that "Back" finds the same profile again
}

void ViewstateNavigator::openRankingScreen(std::string_view screenId, int rank) {
    // Must come before the dispatch, as the navigation itself carries only the screen's id and not
    // the rank.
    _rankings->deeplinkedRank = rank;
    _navigate->dispatch(NavigationVO::getNavVo(ViewStates::RANKING, screenId));
}

void ViewstateNavigator::openTownProfileScreen(int townId) {
    const auto navigation = NavigationVO::getNavVo(ViewStates::CITY_DETAIL, "info");
    navigation->deeplinkData = make<TargetElementVO>(townId);
    _navigate->dispatch(navigation);
}

void ViewstateNavigator::openIslandInfoScreen(int islandId) {
    // The 0 stands where openFarmtownScreen puts a village id, so this target names an island
    // alone.
    _navigate->to(ViewStates::ISLAND_INFO, make<TargetElementVO>(0, islandId));
}

void ViewstateNavigator::openFarmtownScreen(const FarmTownVo& village) {
    // The ids are enough to open the screen. If the map doesn't find the village, the target
    // simply goes without coordinates.
    const auto target = make<TargetElementVO>(village.id, village.islandId);
    // with its place, so that orders to the village change it on the map, too
    if (const auto* onMap = _map->findVillage(village.id))
        target->xCoord = onMap->xAbsolute, target->yCoord = onMap->yAbsolute;
    // Both screens get the same target; only the state of the village decides between them.
    _navigate->to(village.get_isConquered() ? ViewStates::FARMTOWN : ViewStates::CONQUER_FARMTOWN, target);
}

void ViewstateNavigator::openWonderProfileScreen(int islandId) { _navigate->to(ViewStates::WONDERS, islandId); }

void ViewstateNavigator::openAllianceProfileScreen(int allianceId) {
    _navigate->to(ViewStates::ALLIANCE_PROFILE, allianceId);
}

void ViewstateNavigator::openMap(const Coordinates& middle) { _navigate->dispatch(MapNavigationTarget::chain(middle)); }

void ViewstateNavigator::openAdvisorScreen(std::string_view advisorId, const Ref<NavigationChain>& back) {
    const auto chain = SelectedAdvisorNavigationTarget::chain(advisorId);
    // Set before the dispatch, so that receivers find the way back in the chain. It can be null
    // when the link was followed without a navigation chain.
    chain->backNavigationObject = back;
    _navigate->dispatch(chain);
}

void ViewstateNavigator::openSupportToolScreen(int ticketId, const Ref<NavigationChain>& back) {
    const auto ticket = make<SupportTicketData>();
    ticket->set_ticketType(SupportTicketData::EXISTING_TYPE);
    ticket->ticketId = ticketId;
    ticket->openedFrom = back;
    _openSupport->dispatch(ticket);
}

}  // namespace korvadia
