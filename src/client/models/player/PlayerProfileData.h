#pragma once

#include "models/cities/CityInfoVo.h"
#include "stage/Texture.h"

namespace korvadia {

// What others may know of a player.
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
    std::string allianceName;                   // empty: he is in none
    int activeAllianceId = 0;                   // that of who looks
    int numberOfTowns = 0;                      // told of the own profile alone
    std::vector<Ref<CityInfoVo>> townInfoList;  // of any other: its towns, which may be reserved
    std::string profileText;                    // as it is read
    std::string rawProfileText;                 // as it is written
};

}  // namespace korvadia
