#pragma once

#include "models/cities/CityInfoVo.h"
#include "stage/Texture.h"

namespace korvadia {

// The public profile of a player.
struct PlayerProfileData : Counted {
    void set_profileText(const std::string& raw);
    int get_cityCount() const { return numberOfTowns > 0 ? numberOfTowns : int(townInfoList.size()); }
    bool isInOwnAlliance() const { return allianceId != 0 && allianceId == activeAllianceId; }

    int playerId = 0;
    std::string playerName;
    bool hasProfileImage = false;
    Ref<Texture> profileImageTexture;
    int playerRank = 0, playerRankPoints = 0;
    int allianceId = 0;
    std::string allianceName;                   // empty if he is in no alliance
    int activeAllianceId = 0;                   // the alliance of the player who looks
    int numberOfTowns = 0;                      // only set for the player's own profile
    std::vector<Ref<CityInfoVo>> townInfoList;  // only set for other players, whose towns can be reserved
    std::string profileText;                    // as readers see it
    std::string rawProfileText;                 // as the player has written it, with formatting codes
};

}  // namespace korvadia
