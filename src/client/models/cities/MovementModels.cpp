/*
 * Fetches the troops available against a target and sends the chosen ones as an attack or as
 * support. Both models share one path: fetchData caches an AttackData and dispatches it, and
 * sendUnits later takes the sent troops out of that same object and dispatches it again. Whether
 * the target is a temple or a town decides which API is called.
 */
#include "models/cities/MovementModels.h"

#include <algorithm>

#include "foundation/Wiring.h"
#include "messages/SoundSignal.h"
#include "models/commands/IngameCommandData.h"
#include "models/olympus/OlympusTemples.h"
#include "models/units/DataUnits.h"
#include "models/units/UnitsHelper.h"
#include "models/units/UnitsModel.h"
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
        // Each answer makes a new object, so an order still under way keeps the one it was chosen
        // from.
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

void BaseMovementModel::sendUnits(int townId, const UnitCounts& units, JsonValue parameters,
                                  CityDetailSignalMap::Id complete, Callable<> onAccepted) {
    // The cached data is captured when the order is given. A reset() or a newer fetch before the
    // answer therefore can't make the sent troops be taken from the wrong object.
    const auto onSent = [=, this, chosenFrom = _cachedData](bool isCurrent) {
        onAccepted();
        // Nothing was cached when the order was given, so there are no counts to correct and no
        // completion signal follows. onAccepted has run by then.
        if (!chosenFrom) return;
        chosenFrom->updateUnitCount(units);
        // If the player has switched towns meanwhile, the counts are still corrected, but the
        // signal is held back because the data belongs to the earlier town.
        if (isCurrent) _signals->dispatch(complete, chosenFrom);
    };
    order(ApiRequest(getApiNameForTownOrTemple(townId), "sendUnits")
              .withParameters(parameters.set("target_id", townId))
              .provenBy(_units->howOftenSent(units)),
          {this, onSent});
}

static JsonValue parametersOf(const AttackVo& attack) {
    std::string_view type = attack.type.empty() ? IngameCommandData::ATTACK : attack.type;
    // The portal overrides any type chosen before, since the request has room for only one sending
    // type.
    if (attack.usesPortal) type = IngameCommandData::PORTAL_ATTACK_OLYMPUS;
    JsonValue units = UnitsHelper::convertUnitCountsToParamsObject(attack.units);
    if (!attack.heroType.empty()) units.set("heroes", attack.heroType);
    auto strategies = attack.strategies;
    // The regular strategy always comes first: a chosen list of one entry is sent as two, and an
    // empty list as the regular strategy alone.
    strategies.emplace(strategies.begin(), AttackVariant::REGULAR);

    JsonValue parameters = JsonValue::object()
                               .set("params", units)
                               .set("sending_type", type)
                               .set("attacking_strategies", strategies)
                               .set("isTargetInSameAlliance", attack.isTargetInSameAlliance);
    if (!attack.powerId.empty()) parameters.set("power_id", attack.powerId);
    return parameters;
}

void AttackTownModel::attackCity(int townId, const AttackVo& attack) {
    // One kind of naval unit among the troops is enough for the naval sound. It is chosen now but
    // played only when the server accepts the attack.
    const auto sound = containsNavalUnits(attack.units) ? SoundNames::ATTACK_CITY_FARMTOWN_NAVAL
                                                        : SoundNames::ATTACK_CITY_FARMTOWN_GROUND;
    sendUnits(townId, attack.units, parametersOf(attack).set("id", _session->activeTownId),
              CityDetailSignalMap::CITY_ATTACK_COMPLETE,
              {this, [this, sound] { _sound->dispatch(SoundVO{.name = sound}); }});
}

bool AttackTownModel::containsNavalUnits(const UnitCounts& units) {
    // Looks at the unit ids only, not at their counts.
    return std::ranges::any_of(units, [](auto& unit) { return DataUnits::getNavalUnits().contains(unit.first); });
}

void SupportTownModel::supportCity(int townId, const SendUnitsVo& support) {
    const auto type = support.usesPortal ? IngameCommandData::PORTAL_SUPPORT_OLYMPUS : IngameCommandData::SUPPORT;
    const JsonValue units = UnitsHelper::convertUnitCountsToParamsObject(support.units);
    sendUnits(townId, support.units, JsonValue::object().set("params", units).set("sending_type", type),
              CityDetailSignalMap::CITY_SUPPORT_COMPLETE);
}

void wireMovementModels(Wiring& wiring) {
    wiring.signal<CityDetailSignalMap>();
    wiring.model<AttackTownModel>();
    wiring.model<SupportTownModel>();
}

}  // namespace korvadia
