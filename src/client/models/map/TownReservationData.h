#pragma once

#include <string>
#include <string_view>

namespace korvadia {

// A town that a member of an alliance has reserved for his conquest.
struct TownReservationData {
    static constexpr std::string_view ADDED = "added", RESERVED = "reserved", FREE = "free";
    static constexpr std::string_view OWN = "own", ALLIANCE = "ally", PACT = "pact";

    // Returns an empty name if there is nothing to show.
    std::string getTextureName(bool isMapIcon = true) const {
        const std::string prefix = isMapIcon ? "reservation_" : "res_icon_";
        if (state != RESERVED) return state == ADDED ? prefix + "white" : "";
        return prefix + (reservationType == ALLIANCE ? "blue" : reservationType == PACT ? "green" : "yellow");
    }
    std::string get_mapTextureName() const { return getTextureName(true); }
    std::string get_screenTextureName() const { return getTextureName(false); }
    bool operator==(const TownReservationData&) const = default;

    int id = 0;
    int townId = 0;
    std::string state;
    std::string reservationType;
    int playerId = 0;
    std::string playerName;
    int playerAllianceId = 0;
    std::string playerAllianceName;
};

}  // namespace korvadia
