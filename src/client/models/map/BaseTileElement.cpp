/*
 * Reads the server's records of map elements and works out the values of villages that change with
 * time. Parsing fills the fields that all elements have and then hands the record to one of three
 * readers, chosen by its type. The received mood and trade ratio are kept apart from the shown
 * ones: each update calculates the shown values anew from the received ones and the time passed,
 * so it can be repeated without adding up errors. Other functions pack an element into the objects
 * for details and targets.
 */
#include "models/map/BaseTileElement.h"

#include <algorithm>
#include <cmath>

#include "core/Number.h"
#include "models/map/TargetElementVO.h"
#include "models/villages/FarmTownVo.h"

namespace korvadia {

namespace {

// About 16.8 million, so sums and small multiples of coordinates stay far below the limit of an
// int, whatever the server sends.
constexpr int FARTHEST_PIXEL = 1 << 24;

// A missing or infinite number becomes none, so that each calculation can put in its own default:
// 0 for the mood, the best ratio for the trade.
std::optional<double> numberOrNone(Json raw) {
    const double number = raw.number();
    return raw && std::isfinite(number) ? std::optional(number) : std::nullopt;
}

TownReservationData reservationOf(Json raw, int townId) {
    return {.id = raw["id"].integer(),
            .townId = townId,
            .state = raw["state"].text(),
            .reservationType = raw["type"].text(),
            .playerId = raw["player_id"].integer(),
            .playerName = raw["player_name"].text(),
            .playerAllianceId = raw["alliance_id"].integer(),
            .playerAllianceName = raw["alliance_name"].text()};
}

void readTown(MapElementRecord& town, Json raw) {
    town.points = raw["points"].integer();
    town.playerId = raw["player_id"].integer();
    town.playerName = raw["player_name"].text();
    town.townProtectionRunsOutAtInSec = raw["protection_ends_at"].integer();
    town.isBlessedTown = raw["blessed"].flag();
    town.citySkin = raw["city_skin"].text("default");
    // The reservation takes over town.id, so the id has to be read before this.
    if (const Json reservation = raw["reservation"]) town.reservationData = reservationOf(reservation, town.id);
}

void readVillage(MapElementRecord& village, Json raw) {
    village.relationStatus = raw["relation"].text();
    // The key "exp" holds the level of a village, but in readLandmark the stage of a building.
    village.farmTownLevel = raw["exp"].integer();
    village.receivedMood = numberOrNone(raw["md"]);
    village.receivedTradeRatio = numberOrNone(raw["tr"]);
    village.moodLastUpdatedAt = raw["mup"].integer();
    village.ratioLastUpdatedAt = raw["rup"].integer();
    // Demand comes first, then the offer, as in "wood/stone". The details later take the string
    // apart again.
    village.farmTownTradeDataString = raw["resource_demand"].text() + "/" + raw["resource_offer"].text();
    village.lootableAt = raw["loot"].integer();
}

// Also the reader for each type that is neither town nor village, so free places pass through
// here.
void readLandmark(MapElementRecord& landmark, Json raw) {
    landmark.islandQuestId = raw["island_quest_id"].text();
    landmark.wonderType = raw["wonder_type"].text();
    landmark.expansionStage = raw["exp"].integer();
    landmark.linkedTempleId = raw["temple_id"].integer();
    landmark.god = raw["god"].text();
}

// From 1000 to 4600 is one hour. If the clock is behind the received moment the result is 0, so
// values don't sink. Doubles keep the difference from overflowing.
double hoursBetween(double from, double to) { return std::max(0.0, to - from) / 3600; }

}  // namespace

MapElementRecord MapElementRecord::parse(Json raw) {
    MapElementRecord record{.itemType = raw["tp"].text(),
                            .id = raw["id"].integer(),
                            .xAbsolute = std::clamp(raw["abs_x"].integer(), -FARTHEST_PIXEL, FARTHEST_PIXEL),
                            .yAbsolute = std::clamp(raw["abs_y"].integer(), -FARTHEST_PIXEL, FARTHEST_PIXEL),
                            .islandId = raw["island_id"].integer(),
                            .numberOnIsland = raw["number_on_island"].integer(),
                            .name = raw["name"].text(),
                            .allianceId = raw["alliance_id"].integer(),
                            .allianceName = raw["alliance_name"].text()};
    (record.itemType == TOWN ? readTown : record.itemType == FARMTOWN ? readVillage : readLandmark)(record, raw);
    return record;
}

// Until the first update the shown values equal the received ones. The rest of the look keeps its
// defaults.
BaseTileElement::BaseTileElement(const MapElementRecord& record) : MapElementRecord(record) {
    farmTownMood = receivedMood;
    farmTownTradeRatio = receivedTradeRatio;
}

Ref<MapElementDetailDataVo> BaseTileElement::get_typeDependentMapElementData() const {
    if (itemType == TOWN) {
        const auto details = make<TownDetailDataVo>();
        details->name = name;
        details->ownerId = id;
        details->ownerName = playerName;
        details->points = points;
        details->allianceName = allianceName;
        return details;
    }
    if (itemType != FARMTOWN) return nullptr;
    const auto details = make<FarmTownDetailDataVo>();
    details->name = name;
    details->state = relationStatus;
    details->level = farmTownLevel;
    // An unknown mood is shown as 0, while an unknown trade ratio stays unknown.
    details->mood = boundedInt(farmTownMood.value_or(0));
    details->tradeData.setTradeResourcesByString(farmTownTradeDataString);
    details->tradeData.tradeRatio = farmTownTradeRatio;
    return details;
}

// The type alone doesn't tell a building spot from a wonder, so the picture decides. The result is
// false until textureName is set, which parsing doesn't do.
bool BaseTileElement::get_isWorldWonderBuildingSpot() const {
    return itemType == WONDER && textureName.find("wonder_building_spot") != std::string::npos;
}

void BaseTileElement::updateFarmTownData(int currentServerTimeInSecs, double gamespeed, bool hasTradeOffice) {
    farmTownMood = recalculateMood(currentServerTimeInSecs, gamespeed);
    farmTownTradeRatio = recalculateTradeRatio(currentServerTimeInSecs, gamespeed, hasTradeOffice);
}

double BaseTileElement::recalculateMood(int currentServerTimeInSecs, double gamespeed) const {
    const double mood = std::clamp(receivedMood.value_or(0), 0.0, 100.0);
    const double hours = hoursBetween(moodLastUpdatedAt, currentServerTimeInSecs);
    // The speed of recovery depends on the received mood and stays the same for the whole time. A
    // mood of 40 gains 1.1 an hour at speed 1: after 3 hours that is 3.3, cut to 3, so 43 is
    // shown.
    return std::min(100.0, roundNearest(mood + cutFraction(hours * (1.5 - mood * 0.01) * gamespeed)));
}

double BaseTileElement::recalculateTradeRatio(int currentServerTimeInSecs, double gamespeed,
                                              bool hasTradeOffice) const {
    constexpr double best = FarmTownVo::DEFAULT_TRADE_RATIO;
    const double hours = hoursBetween(ratioLastUpdatedAt, currentServerTimeInSecs);
    const double ratio =
        std::max(0.0, receivedTradeRatio.value_or(best)) + hours * FarmTownVo::TRADE_RATIO_PER_HOUR * gamespeed;
    // The limit applies before the bonus, so a trade office can lift even a full ratio above the
    // best. The result has two decimals: 1.234 becomes 123.4, then 123, then 1.23.
    return roundNearest((std::min(best, ratio) + (hasTradeOffice ? FarmTownVo::TRADE_RATIO_BONUS : 0)) * 100) / 100;
}

// The coordinates remain map pixels, so whoever needs the tile has to convert them. The target is
// a copy and doesn't follow later changes of the element.
Ref<TargetElementVO> TargetElementVO::fromBaseTileElement(const BaseTileElement& element) {
    const auto target = make<TargetElementVO>(element.id, element.islandId);
    target->name = element.name;
    target->numberOnIsland = element.numberOnIsland;
    target->xCoord = element.xAbsolute;
    target->yCoord = element.yAbsolute;
    target->reservationData = element.reservationData;
    target->protectedUntil = element.townProtectionRunsOutAtInSec;
    return target;
}

}  // namespace korvadia
