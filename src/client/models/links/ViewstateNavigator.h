#pragma once

#include <string_view>

#include "core/Inject.h"
#include "core/Ref.h"

namespace korvadia {

class DynamicMapDataModel;
class NavigationChain;
class NavigationSignal;
class OpenSupportSignal;
class PlayerModel;
class PlayerProfileModel;
class PlayerRankingModel;
struct Coordinates;
struct FarmTownVo;

// Opens screens to which many other screens lead.
class ViewstateNavigator {
public:
    void openPlayerProfileScreen(int playerId);                   // the player's own profile has a separate screen
    void openRankingScreen(std::string_view screenId, int rank);  // the list opens at this rank
    void openTownProfileScreen(int townId);
    void openIslandInfoScreen(int islandId);
    void openFarmtownScreen(const FarmTownVo& village);
    void openWonderProfileScreen(int islandId);
    void openAllianceProfileScreen(int allianceId);
    void openMap(const Coordinates& middle);
    void openAdvisorScreen(std::string_view advisorId, const Ref<NavigationChain>& back);
    void openSupportToolScreen(int ticketId, const Ref<NavigationChain>& back);

private:
    Inject<DynamicMapDataModel> _map;
    Inject<NavigationSignal> _navigate;
    Inject<OpenSupportSignal> _openSupport;
    Inject<PlayerModel> _player;
    Inject<PlayerProfileModel> _profile;
    Inject<PlayerRankingModel> _rankings;
};

}  // namespace korvadia
