/*
 * Loads culture, troops and simulated battles for the agora and passes the player's orders to the
 * server. Each answer is turned into objects and then announced through AgoraSignalMap; troop
 * groups are stored first, so listeners can read them from the getters. Orders that send troops
 * home share sendHome(), whose answer also brings the new defending units. Culture data and
 * simulations aren't stored but travel with their signals.
 */
#include "models/agora/BuildingAgoraModel.h"

#include "messages/SoundNames.h"
#include "messages/SoundSignal.h"
#include "models/agora/Celebrations.h"
#include "models/agora/Simulation.h"
#include "models/units/UnitsHelper.h"
#include "server/Session.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

namespace {

// The groups of all units and of the player's own leave out id and town name; only supporters and
// troops abroad have them.
Ref<SupportUnitsCollection> groupOf(std::string_view state, Json units, Json id = {}, Json townName = {}) {
    const auto group = make<SupportUnitsCollection>(state);
    group->parseUnits(units);
    group->collectionId = id.integer();
    group->homeTownName = townName.text();
    return group;
}

}  // namespace

void BuildingAgoraModel::reset() {
    ReadingModel::reset();
    _defendingUnits.clear();
    _outsideUnits.clear();
}

// Culture

void BuildingAgoraModel::loadAgoraData() {
    ask(ApiRequest("ApiBuildingPlace", "getCulture"), {this, &BuildingAgoraModel::onAgoraDataLoaded});
}

void BuildingAgoraModel::onAgoraDataLoaded(Json culture) {
    agoraSignalMap->dispatch(AgoraSignalMap::CULTURE_DATA_LOADED, AgoraData::parse(culture));
}

void BuildingAgoraModel::startCelebration(const std::string& celebrationType) {
    // Counts only celebrations of this type in the active town, so the same one in another town
    // doesn't alter the number given to provenBy(). The town id is captured as a value and stays
    // the same if the player changes towns.
    const auto isSuch = [=, townId = _session->activeTownId](const Celebration& celebration) {
        return celebration.townId == townId && celebration.celebrationType == celebrationType;
    };
    give(ApiRequest("ApiBuildingPlace", "startCelebrationExpressive")
             .with("celebrate_type", celebrationType)
             .provenBy(_celebrations->howMany(isSuch))
             .onSuccess(this, &BuildingAgoraModel::onCelebrationStarted, celebrationType));
}

void BuildingAgoraModel::onCelebrationStarted(Json result, const std::string& celebrationType) {
    _sound->dispatch({SoundNames::getCelebrationStartedSoundName(celebrationType)});
    // The sound plays in either case, but an empty result holds no culture to announce.
    if (result) onAgoraDataLoaded(result["culture"]);
}

// Troops

void BuildingAgoraModel::loadDefenseData() {
    askForTown(ApiRequest("ApiBuildingPlace", "getData"), {this, &BuildingAgoraModel::onDefenseDataLoaded});
}

void BuildingAgoraModel::onDefenseDataLoaded(Json result) {
    // Replaces the whole list, so supporters from the former answer disappear. The order is a
    // promise of get_defendingUnits(): all units, the player's own, then the supporters.
    _defendingUnits = {groupOf(SupportUnitsCollection::ALL, result["all_units"]),
                       groupOf(SupportUnitsCollection::OWN, result["player_units"])};
    for (const Json guest : result["support_array"].items())
        _defendingUnits.push_back(
            groupOf(SupportUnitsCollection::SUPPORT, guest["units"], guest["id"], guest["home_town_name"]));
    agoraSignalMap->dispatch(AgoraSignalMap::DEFENSE_UNITS_LOADED);
}

void BuildingAgoraModel::loadOutsideData() {
    askForTown(ApiRequest("ApiBuildingPlace", "getUnitsBeyond").withVersion(2),
               {this, &BuildingAgoraModel::onOutsideDataLoaded});
}

void BuildingAgoraModel::onOutsideDataLoaded(Json result) {
    // The groups below are appended, so without this a second answer would list the troops twice.
    _outsideUnits.clear();
    // For troops abroad, homeTownName holds the town where they are now, not the one they come
    // from.
    for (const Json abroad : result["beyond_array"].items())
        _outsideUnits.push_back(groupOf(SupportUnitsCollection::OWN_SUPPORTING, abroad["units"], abroad["units_id"],
                                        abroad["current_town_name"]));
    agoraSignalMap->dispatch(AgoraSignalMap::OUTSIDE_UNITS_LOADED);
}

void BuildingAgoraModel::sendBack(const SupportUnitsCollection& group) {
    // The group needs an id of its own, so it must be a supporter's or one that stands abroad, not
    // the sum of all units or the player's own.
    sendHome(ApiRequest("ApiBuildingPlace", "sendBack").with("support_id", group.collectionId));
}

void BuildingAgoraModel::sendBackPart(const SupportUnitsCollection& group) {
    sendHome(ApiRequest("ApiUnits", "sendBackPart")
                 .with("units_id", group.collectionId)
                 .with("params", UnitsHelper::convertUnitVectorToParamsObject(group.units)));
}

void BuildingAgoraModel::sendHome(ApiRequest request) {
    // Binds the town that is active when the order is given, so the answer can be matched to it
    // later.
    give(request.onSuccess(this, &BuildingAgoraModel::onSendBackSuccess, _session->activeTownId));
}

void BuildingAgoraModel::onSendBackSuccess(Json result, int townId) {
    agoraSignalMap->dispatch(AgoraSignalMap::SEND_BACK_SUCCESS);
    // The answer describes the defenders of the town that gave the order. If the player has moved
    // on to another town, storing it would show the wrong troops there; the success itself is
    // announced either way.
    if (townId == _session->activeTownId) onDefenseDataLoaded(result);
}

// The simulator

void BuildingAgoraModel::simulateAttack(Ref<Simulation> simulation) {
    // Builds the nested form that the request needs: a luck of 5 ends up as mods.att.luck = 5, and
    // the two armies as units.att and units.def.
    auto attackersMods = JsonValue::object(), mods = JsonValue::object(), units = JsonValue::object();
    attackersMods.set("luck", simulation->luck);
    mods.set("att", attackersMods);
    units.set("att", UnitsHelper::convertUnitVectorToParamsObject(simulation->attackingUnits));
    units.set("def", UnitsHelper::convertUnitVectorToParamsObject(simulation->defendingUnits));
    ask(ApiRequest("ApiSimulator", "simulate")
            .with("attack_strategy", simulation->attackStrategy)
            .with("mods", mods)
            .with("units", units),
        {this, &BuildingAgoraModel::onSimulateSuccess, simulation});
}

void BuildingAgoraModel::onSimulateSuccess(Json result, Ref<Simulation> simulation) {
    // Fills the same object that the caller passed in, and does so before the signal, so listeners
    // receive it with its result.
    simulation->parseResult(result);
    agoraSignalMap->dispatch(AgoraSignalMap::SIMULATE_ATTACK_RESULT, simulation);
}

}  // namespace korvadia
