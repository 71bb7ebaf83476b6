/*
 * Asks the server for one island and builds value objects from the JSON answer. The request goes
 * out with the island's id, and the answer is parsed into an IslandInfoVo with its villages, towns
 * and perhaps a wonder. The result leaves by IslandInfoDataSignal and isn't kept, so each call
 * asks again.
 */
#include "models/map/IslandInfoModel.h"

#include <algorithm>

#include "models/town/ResourcesVo.h"
#include "server/errors/Errors.h"

namespace korvadia {

namespace {

Ref<Wonder> wonderOfIsland(Json raw) {
    auto wonder = make<Wonder>();
    wonder->type = raw["wonder_type"].text();
    wonder->translatedName = raw["wonder_name"].text();
    wonder->expansionStage = raw["expansion_stage"].integer();
    wonder->playersAllianceId = raw["alliance_id"].integer();
    wonder->playersAllianceName = raw["alliance_name"].text();
    return wonder;
}

}  // namespace

Ref<IslandInfoTownVo> IslandInfoTownVo::parse(Json raw) {
    auto town = make<IslandInfoTownVo>();
    town->id = raw["id"].integer();
    town->name = raw["name"].text();
    town->playerName = raw["player"].text();
    town->points = raw["points"].integer();
    return town;
}

Ref<IslandInfoVo> IslandInfoVo::parse(Json raw, int islandId) {
    auto island = make<IslandInfoVo>();
    island->islandId = islandId;
    island->oceanId = raw["sea"].integer();
    island->uninhabitedPlaceCount = raw["uninhabited_place_count"].integer();
    island->farmtownSpots = raw["farm_town_spots"].integer();
    island->farmtowns = raw["farm_town_list"].listOf<FarmTownVo>();
    std::ranges::reverse(island->farmtowns);
    // The island's id is the one that was asked for, and each village gets it here after the list
    // has been parsed.
    for (const auto& village : island->farmtowns) village->islandId = islandId;
    island->towns = raw["town_list"].listOf<IslandInfoTownVo>();
    island->resourceRare = raw["resource"]["rare"].text();
    island->resourcePlenty = raw["resource"]["plenty"].text();
    // Without the flag the wonder stays null, so a reader has to check it before use.
    if (raw["wonders"]["display_wonder"].flag()) island->wonder = wonderOfIsland(raw["wonders"]);
    return island;
}

void IslandInfoModel::getIslandInfoData(int id) {
    ask(ApiRequest("ApiIslandInfo", "getInfo")
            .withVersion(2)
            .with("island_id", id)
            .onFailure(this, &IslandInfoModel::onIslandInfoDataFailed),
        {this, [this, id](Json result) { _islandInfoData->dispatch(IslandInfoVo::parse(result, id)); }});
}

void IslandInfoModel::onIslandInfoDataFailed(AError& error) {
    onApiRequestFail(error);
    // Every failure goes through onApiRequestFail, but only an APIResultError, where the server
    // itself has answered with an error, also raises refusedSignal. Other errors say nothing about
    // whether the island exists.
    if (error.is<APIResultError>()) refusedSignal.dispatch();
}

}  // namespace korvadia
