/*
 * Loads the public data of one town and announces it through CityInfoSignal. The answer is parsed
 * into a new CityInfoVo, then completed with what the client's own models know: whether the
 * curator is active and how the town relates to the player. A refused request fires refusedSignal
 * instead.
 */
#include "models/cities/CityInfoModel.h"

#include "foundation/Wiring.h"
#include "models/alliance/AlliancePactsModel.h"
#include "models/premium/PremiumFeaturesModel.h"
#include "models/town/TownModel.h"
#include "server/errors/Errors.h"

namespace korvadia {

void CityInfoModel::updateCityInfoData(int townId) {
    askForTown(ApiRequest("ApiTownInfo", "getInfo")
                   .withVersion(3)
                   .with("target_id", townId)
                   .onFailure(this, &CityInfoModel::onUpdateCityInfoDataFailed),
               {this, &CityInfoModel::onUpdateCityInfoDataSuccess, townId});
}

void CityInfoModel::onUpdateCityInfoDataSuccess(Json result, int townId) {
    const auto town = make<CityInfoVo>(result);
    town->hasAdvisor = _premium->isAdvisorCurrentlyActive("curator");
    town->relationshipStatus = getRelationStatus(result, townId);
    _cityInfo->dispatch(town);
}

void CityInfoModel::onUpdateCityInfoDataFailed(AError& error) {
    // This handler passes every error on itself. Only an APIResultError also counts as a refusal,
    // so other errors don't make the town look gone.
    onApiRequestFail(error);
    if (error.is<APIResultError>()) refusedSignal.dispatch();
}

// The first match wins, so an own town is CONQUERED whatever its alliance. An alliance id of 0
// skips the pact checks; an unrelated alliance falls through to the last line, where a town
// without a player is a GHOST.
std::string_view CityInfoModel::getRelationStatus(Json result, int townId) const {
    if (_towns->hasTownId(townId)) return CityInfoVo::CONQUERED;
    if (const int alliance = result["ally"]["id"].integer(); alliance > 0) {
        if (_pacts->get_enemies().contains(alliance)) return CityInfoVo::ENEMY;
        if (_pacts->get_partners().contains(alliance)) return CityInfoVo::PARTNER;
        if (_pacts->get_allianceId() == alliance) return CityInfoVo::ALLIANCE;
    }
    return result["player"] ? CityInfoVo::UNCONQUERED : CityInfoVo::GHOST;
}

void wireCityInfo(Wiring& wiring) {
    wiring.signal<CityInfoSignal>();
    wiring.model<CityInfoModel>();
}

}  // namespace korvadia
