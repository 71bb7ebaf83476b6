#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "core/Json.h"
#include "models/map/MapElementDetailDataVo.h"
#include "models/map/TownReservationData.h"
#include "models/town/TownVo.h"

namespace korvadia {

// The server's data for one element of the map. Moments are in the server's seconds.
struct MapElementRecord {
    static constexpr std::string_view TOWN = "town", FARMTOWN = "farmtown", FREE = "free", ISLAND_INFO = "island",
                                      ISLAND_QUEST = "specialtown", TEMPLE = "olympus_temple", WONDER = "wonder",
                                      FREE_WONDER_SPOT = "wbg", DOMINATION_MARKER = "domination_area_marker";
    static constexpr std::string_view TOWN_SHIELD = "town_shield", TOWN_BLESSING = "town_blessing",
                                      TOWN_SMOKE = "town_smoke", TOWN_FIRE_LOW = "town_fire_low",
                                      TOWN_FIRE_HIGH = "town_fire_high";

    static MapElementRecord parse(Json raw);
    bool operator==(const MapElementRecord&) const = default;

    std::string itemType;
    int id = 0;
    int xAbsolute = 0, yAbsolute = 0;  // the picture's top left corner, in map pixels
    int islandId = 0, numberOnIsland = 0;
    std::string name;
    std::string relationStatus;

    // only for towns
    int points = 0;
    int playerId = 0, allianceId = 0;
    std::string playerName, allianceName;
    int townProtectionRunsOutAtInSec = 0;
    bool isBlessedTown = false;
    std::optional<TownReservationData> reservationData;
    std::string citySkin = "default";

    // only for villages
    int farmTownLevel = 0;
    std::optional<double> receivedMood, receivedTradeRatio;
    int moodLastUpdatedAt = 0, ratioLastUpdatedAt = 0;
    std::string farmTownTradeDataString;
    int lootableAt = 0;

    // only for island quests, wonders and temples
    std::string islandQuestId;
    std::string wonderType;
    int expansionStage = 0;
    int linkedTempleId = 0;
    std::string god;
};

// How the client shows the element, and what else it knows of it.
struct MapElementLook {
    // The map's layers, from the sea upwards.
    static constexpr std::string_view BG_CONTAINER_NAME = "backgroundContainer", ROCK_CONTAINER_NAME = "rockContainer",
                                      INTERACTIVE_CONTAINER_NAME = "interactiveContainer",
                                      TEMPLE_CONTAINER = "templeContainer",
                                      TOWN_SHIELD_ICON_CONTAINER = "townNoobProtectionIconContainer",
                                      TOWN_FIRE_ICON_CONTAINER = "townSmokeIconContainer",
                                      FLAGS_CONTAINER_NAME = "flagsContainer", ICONS_CONTAINER_NAME = "iconsContainer",
                                      TOWN_MARKERS_CONTAINER_NAME = "townMarkersContainer";

    bool operator==(const MapElementLook&) const = default;

    std::string_view containerName, textureAtlasId;
    std::string textureName;
    bool isHDPI = false;  // the picture has twice the size at which it is shown
    bool isInteractive = false;

    // Slices of an island are drawn together. For that they have the island's type, and the tile of its top left
    // corner.
    bool isIsland = false, isOdd = false;
    int batchType = 0, batchXID = 0, batchYID = 0;

    Ref<TownVo> town;  // only for the player's own towns
    std::optional<double> farmTownMood, farmTownTradeRatio;
    bool isLootedFarm = false, isReadyToClaim = false, isReadyToUpgrade = false;
};

// One picture of the map: a slice of an island, a rock, a town, the smoke above it.
struct BaseTileElement : Counted, MapElementRecord, MapElementLook {
    BaseTileElement() = default;
    explicit BaseTileElement(const MapElementRecord& record);
    Ref<BaseTileElement> clone() const { return make<BaseTileElement>(*this); }
    bool operator==(const BaseTileElement& other) const {
        return MapElementRecord::operator==(other) && MapElementLook::operator==(other);
    }

    // null if the element is neither a town nor a village
    Ref<MapElementDetailDataVo> get_typeDependentMapElementData() const;
    bool get_isWorldWonderBuildingSpot() const;
    int get_elementYOffset() const { return itemType == WONDER ? 52 : 0; }

    // A village's mood and trade ratio recover with time, beginning with the received values.
    void updateFarmTownData(int currentServerTimeInSecs, double gamespeed, bool hasTradeOffice);
    double recalculateMood(int currentServerTimeInSecs, double gamespeed) const;
    double recalculateTradeRatio(int currentServerTimeInSecs, double gamespeed, bool hasTradeOffice) const;
};

}  // namespace korvadia
