/*
 * Sends the player's choice of a god for the temple to the server.
 */
#include "models/temple/BuildingTempleModel.h"

#include "server/api/ApiRequest.h"

namespace korvadia {

void BuildingTempleModel::changeGod(const std::string& godType) {
    give(ApiRequest("ApiBuildingTemple", "changeGod").with("god_id", godType));
}

}  // namespace korvadia
