#include "models/cities/MovementModels.h"

#include "foundation/Wiring.h"
#include "messages/SoundSignal.h"
#include "models/olympus/OlympusTemples.h"
#include "models/units/DataUnits.h"
#include "server/Session.h"

namespace korvadia {

std::string_view BaseMovementModel::getApiNameForTownOrTemple(int townId) const {
    return _temples->isTemple(townId) ? "ApiTempleInfo" : "ApiTownInfo";
}

int BaseMovementModel::getApiVersionForTownOrTempleForAttackInfo(int townId) const {
    return _temples->isTemple(townId) ? 1 : 2;
}

void BaseMovementModel::fetchData(int townId, CityDetailSignalMap::Id loaded) {
    const auto onLoaded = [this, loaded](Json result) {
        _cachedData = make<AttackData>();
        _cachedData->parseUnits(result["units"]);
        _cachedData->parseMetaData(result);
        _signals->dispatch(loaded, _cachedData);
    };
    askForTown(ApiRequest(getApiNameForTownOrTemple(townId), "getDetailedAttackInfoWithResearches")
                   .withVersion(getApiVersionForTownOrTempleForAttackInfo(townId))
                   .with("target_id", townId),
               {this, onLoaded});
}

void BaseMovementModel::sendUnits(int townId, JsonValue parameters, CityDetailSignalMap::Id complete,
                                  Callable<> onAccepted) {
    const auto onSent = [=, this, chosenFrom = _cachedData](bool isCurrent) {
        onAccepted();
        if (!chosenFrom) return;
        chosenFrom->updateUnitCount(parameters["params"]);
        if (isCurrent) _signals->dispatch(complete, chosenFrom);
    };
    order(
        ApiRequest(getApiNameForTownOrTemple(townId), "sendUnits").withParameters(parameters.set("target_id", townId)),
        {this, onSent});
}

void AttackTownModel::attackCity(int townId, JsonValue parameters) {
    const auto sound = containsNavalUnits(parameters["params"]) ? SoundNames::ATTACK_CITY_FARMTOWN_NAVAL
                                                                : SoundNames::ATTACK_CITY_FARMTOWN_GROUND;
    sendUnits(townId, parameters.set("id", _session->activeTownId), CityDetailSignalMap::CITY_ATTACK_COMPLETE,
              {this, [this, sound] { _sound->dispatch(SoundVO{.name = sound}); }});
}

bool AttackTownModel::containsNavalUnits(Json units) {
    for (const auto& [id, count] : units.members())
        if (DataUnits::getNavalUnits().contains(id)) return true;
    return false;
}

void wireMovementModels(Wiring& wiring) {
    wiring.signal<CityDetailSignalMap>();
    wiring.model<AttackTownModel>();
    wiring.model<SupportTownModel>();
}

}  // namespace korvadia
