#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/Ref.h"

namespace korvadia {

// The names that the map uses for the relation of a village to the player. The server sends numbers.
struct FarmTownRelationMap {
    static constexpr std::string_view UNCONQUERED = "unconquered", CONQUERED = "conquered", REVOLT = "revolt";

    static std::string_view getRelationTypeForFarmtownStatus(int status) {
        return status == 1 ? CONQUERED : status == 2 ? REVOLT : UNCONQUERED;
    }
};

// Which resource a village takes, and which one it gives for that.
class FarmTownTradeData {
public:
    void setYouPayResourceTypeByString(std::string_view resource) { _youPay = resource; }
    void setYouGetResourceTypeByString(std::string_view resource) { _youGet = resource; }
    void setTradeResourcesByString(std::string_view payAndGet);  // "stone/wood"

    const std::string& get_youPayResourceType() const { return _youPay; }
    const std::string& get_youGetResourceType() const { return _youGet; }
    // These return an empty text if the resource isn't known.
    std::string get_youPayResourceTypeIconTextureName() const { return iconOf(_youPay); }
    std::string get_youGetResourceTypeIconTextureName() const { return iconOf(_youGet); }

    std::optional<double> tradeRatio;

private:
    static std::string iconOf(const std::string& resource);

    std::string _youPay, _youGet;
};

// What the ring menu shows about an element of the map.
struct MapElementDetailDataVo : Counted {
    std::string name;
};

struct TownDetailDataVo : MapElementDetailDataVo {
    int ownerId = 0;  // the id of the town, despite the name
    std::string ownerName;
    int points = 0;
    std::string allianceName;
};

struct FarmTownDetailDataVo : MapElementDetailDataVo {
    static constexpr std::string_view TEXTURE_NAME_PREFIX = "ringmenu_icon_farmtown_";

    std::string get_imageTexture() const { return std::string(TEXTURE_NAME_PREFIX) + state; }

    std::string state;  // a name of FarmTownRelationMap
    int level = 0;
    std::optional<int> mood;
    FarmTownTradeData tradeData;
};

struct OlympusTempleDetailVo : MapElementDetailDataVo {
    std::string god;
    std::string allianceName;
};

}  // namespace korvadia
