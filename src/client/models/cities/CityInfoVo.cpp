/*
 * Turns the server's answer about a town into the fields of CityInfoVo. parseData fills the plain
 * fields and then calls the parsers for the attack log and the reservation, which replace what an
 * earlier parse left.
 */
#include "models/cities/CityInfoVo.h"

namespace korvadia {

void CityInfoVo::parseData(Json data) {
    // Without data every field keeps its value, which in a newly made object is its default.
    if (!data) return;
    const Json town = data["town"];
    townId = town["id"].integer();
    name = town["name"].text();
    points = town["points"].integer();
    absolutePosX = town["abs_x"].integer();
    absolutePosY = town["abs_y"].integer();
    islandPosX = town["island_x"].integer();
    islandPosY = town["island_y"].integer();
    islandId = data["island_id"].integer();
    oceanId = data["sea"].integer();

    playerId = data["player"]["id"].integer();
    owner = data["player"]["name"].text();
    ownerRank = data["player_rank"].integer();
    playerPoints = data["player_points"].integer();
    allianceId = data["ally"]["id"].integer();
    allianceName = data["ally"]["name"].text();
    alliancePoints = data["ally"] ? data["ally_points"].integer() : 0;
    parseAttackLogs(data);
    parseReservationData(data);
}

void CityInfoVo::parseAttackLogs(Json data) {
    attackLog.clear();
    for (const Json entry : data["last_attacks"].items()) attackLog.push_back(make<ReportData>(entry));
}

void CityInfoVo::parseReservationData(Json data) {
    const Json reservation = data["reservation"], holder = reservation["data"];
    const std::string state = reservation["state"].text();
    reservationData.reset();
    // The old reservation is already reset here, so a town that has become free doesn't keep it.
    if (!reservation || state == TownReservationData::FREE) return;
    reservationData = {.id = holder["id"].integer(), .state = state, .reservationType = reservation["type"].text()};
    // In this state the alliance id lies directly in the holder and no player is read. In the
    // other states, player and alliance are nested objects with id and name.
    if (state == TownReservationData::ADDED) {
        reservationData->playerAllianceId = holder["alliance_id"].integer();
        return;
    }
    reservationData->playerId = holder["player"]["id"].integer();
    reservationData->playerName = holder["player"]["name"].text();
    reservationData->playerAllianceId = holder["alliance"]["id"].integer();
    reservationData->playerAllianceName = holder["alliance"]["name"].text();
}

}  // namespace korvadia
