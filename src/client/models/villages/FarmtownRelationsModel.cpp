/*
 * Keeps the player's relations to the villages up to date, tells listeners when they change or a
 * claim becomes ready, and sends his orders to the server. parseData builds each relation, sets
 * its claim state and registers a running upgrade with the timers; the heartbeat later turns
 * waiting villages ready. The orders don't touch the relations themselves. The counter `_changes`
 * ties update to read, as it shows whether a record came in while a full read was under way.
 */
#include "models/villages/FarmtownRelationsModel.h"

#include <algorithm>

#include "core/Number.h"
#include "messages/SoundSignal.h"
#include "models/town/TownModel.h"
#include "server/FeatureModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

// The server needn't tell of the villages on an island that is new to the player.
void FarmtownRelationsModel::postConstruct() {
    // The read goes through the timer instead of being called here, so that reset can still call
    // it off.
    _towns->addTownSignal.add(this, [this] {
        if (_features->isBattlepointVillagesEnabled) _afterNews.start(0);
    });
}

void FarmtownRelationsModel::initialize(Json initialData) {
    // This must come first: it takes the old heartbeat listener off before one is added again, and
    // sets `_nextClaimAt` back before the new relations lower it.
    reset();
    BaseUpdatableModel::initialize(initialData["farm_town_player_relations"]);
    _heartbeat->beatPerSecond->add(this, &FarmtownRelationsModel::onHeartbeat);
}

void FarmtownRelationsModel::update(Json record) {
    // A record that isn't stored leaves `_changes` alone, so it doesn't spoil the answer to a
    // pending read.
    if (!store(record)) return;
    ++_changes;
    farmtownClaimStatusChangedSignal->dispatch();
    _updateSignal.dispatch();
}

void FarmtownRelationsModel::deleteModel(Json deletion) {
    // The relation is looked up before the base class deletes it, as its timer is removed by means
    // of it.
    if (const auto relation = get(deletion["deleted_id"].text())) stopWaitingFor(*relation);
    BaseUpdatableModel::deleteModel(deletion);
}

void FarmtownRelationsModel::reset() {
    BaseUpdatableModel::reset();
    _nextClaimAt = INT_MAX;
    _afterNews.stop();
    _heartbeat->beatPerSecond->remove(this, &FarmtownRelationsModel::onHeartbeat);
}

FarmtownRelationsModel::ByVillage FarmtownRelationsModel::get_farmTownRelations() const {
    ByVillage all;
    for (FarmtownRelation& relation : records()) all[relation.farmtownId] = &relation;
    return all;
}

// Goes on after a match, so the last record wins if two are about the same village.
// get_farmTownRelations agrees with this, because a later record overwrites the map entry.
Ref<FarmtownRelation> FarmtownRelationsModel::getFarmtownRelationByFarmtownId(int farmtownId) const {
    Ref<FarmtownRelation> latest;
    for (FarmtownRelation& relation : records())
        if (relation.farmtownId == farmtownId) latest = &relation;
    return latest;
}

int FarmtownRelationsModel::getFarmtownLevelByFarmtownId(int farmtownId) const {
    const auto relation = getFarmtownRelationByFarmtownId(farmtownId);
    // A village without a relation gives 0, just like one at stage 0.
    return relation ? relation->expansionStage : 0;
}

bool FarmtownRelationsModel::isFarmtownUpgradeInProgress(int farmtownId) const {
    const auto relation = getFarmtownRelationByFarmtownId(farmtownId);
    return relation && relation->isFarmtownUpgradeInProgress(_heartbeat->get_currentServertime());
}

int FarmtownRelationsModel::get_unlockedFarmtownsCount() const {
    int count = 0;
    for (const FarmtownRelation& relation : records()) count += relation.get_isUnlocked();
    return count;
}

Ref<FarmtownRelation> FarmtownRelationsModel::parseData(Json raw) {
    const auto relation = FarmtownRelation::parse(raw);
    const double now = _heartbeat->get_currentServertime();
    // Besides setting the claim state, this lowers `_nextClaimAt` if the village still has to
    // wait, so the heartbeat will look at it in time.
    checkClaim(*relation, toInt(now / 1000));
    // An upgrade that ends at 2000 is registered at 1999999 ms but not at 2000000 ms, as the end
    // must lie in the future.
    if (relation->farmtownId > 0 && relation->isFarmtownUpgradeInProgress(now)) _timables->addTimable(*relation);
    // an upgrade that has just ended is still watched, as the news of its end must be fetched
    if (relation->upgradeFinishedAtInSec == 0) stopWaitingFor(*relation);
    return relation;
}

void FarmtownRelationsModel::stopWaitingFor(const FarmtownRelation& relation) {
    if (relation.farmtownId > 0) _timables->removeTimable(relation);
}

// Returns whether the village has become ready, or no longer is.
bool FarmtownRelationsModel::checkClaim(FarmtownRelation& relation, int second) {
    const bool wasReady = relation.isReadyToClaim;
    relation.setClaimState(second);
    // Locked villages don't count here, however early their time is. If two unlocked ones wait
    // until 500 and 300, `_nextClaimAt` becomes 300 and the heartbeats before that second skip the
    // records.
    if (relation.get_isUnlocked() && !relation.isReadyToClaim)
        _nextClaimAt = std::min(_nextClaimAt, relation.lootableAtInSec);
    return relation.isReadyToClaim != wasReady;
}

void FarmtownRelationsModel::onHeartbeat(double serverTimeMs) {
    const int second = toInt(serverTimeMs / 1000);
    if (second < _nextClaimAt) return;
    // checkClaim can only lower this value, so it is raised first and found anew from the villages
    // that still wait. Otherwise the old time would let each later heartbeat go through all
    // records.
    _nextClaimAt = INT_MAX;
    bool hasChanged = false;
    // The operator |= calls checkClaim for each relation, even after a change was found. With ||
    // the others would keep an old state and be missing from `_nextClaimAt`.
    for (FarmtownRelation& relation : records()) hasChanged |= checkClaim(relation, second);
    if (!hasChanged) return;
    _updateSignal.dispatch();
    farmtownClaimStatusChangedSignal->dispatch();
}

// Requests

static ApiRequest requestFor(int farmtownId, std::string_view method) {
    return ApiRequest("ApiFarmTownPlayerRelation", method).with("farm_town_id", farmtownId);
}

// The function looks the relation up at each call rather than holding on to it, so it gives the
// field's present value even if a new record has replaced the relation. It gives 0 if there is no
// relation.
std::function<double()> FarmtownRelationsModel::figureOf(int farmtownId, int FarmtownRelation::* field) const {
    return [=, this] {
        const auto relation = getFarmtownRelationByFarmtownId(farmtownId);
        return relation ? (*relation).*field : 0;
    };
}

void FarmtownRelationsModel::unlock(int farmtownId) {
    order(requestFor(farmtownId, "unlock").provenBy(figureOf(farmtownId, &FarmtownRelation::relationStatus)));
}

void FarmtownRelationsModel::upgrade(int farmtownId) {
    order(requestFor(farmtownId, "upgrade").provenBy(figureOf(farmtownId, &FarmtownRelation::upgradeFinishedAtInSec)),
          SoundNames::FARMTOWN_SEND_RESOURCES);
}

void FarmtownRelationsModel::claim(int farmtownId, int claimOption, std::string_view claimType) {
    // Whatever isn't a claim for units gets the sound for resources.
    const auto sound = SoundNames::getFarmtownClaimSoundName(claimType == CLAIM_TYPE_UNITS ? "DEMAND_UNIT" : "DEMAND");
    order(requestFor(farmtownId, "claim")
              .with("type", claimType)
              .with("option", claimOption)
              .provenBy(figureOf(farmtownId, &FarmtownRelation::lootableAtInSec)),
          sound);
}

void FarmtownRelationsModel::trade(int farmtownId, int amount) {
    // Unlike the other orders, a trade names no field of the relation as its proof. The signal
    // goes out after the sound, once the request has succeeded.
    order(requestFor(farmtownId, "trade").with("amount", amount), SoundNames::FARMTOWN_TRADE,
          {this, [this] { tradeCompleteSignal.dispatch(); }});
}

void FarmtownRelationsModel::order(ApiRequest request, std::string sound, Callable<> onAccepted) {
    // The sound and the callback are captured by value, since the answer comes when this method
    // has long returned.
    const auto onAnswer = [=, this] {
        if (!sound.empty()) _sound->dispatch({sound});
        onAccepted();
    };
    give(request.onSuccess(this, onAnswer));
}

TownSpecificData TownSpecificData::parse(Json terms) {
    return {terms["trade_duration"].integer(), terms["hymn_to_aphrodite_trade_bonus"].integer()};
}

ApiRequest FarmtownRelationsModel::askForTerms(int farmtownId) { return requestFor(farmtownId, "getTownSpecificData"); }

// Only the answer to the latest question counts, as it is about the village on the screen and the active town.
void FarmtownRelationsModel::getTownSpecificData(int farmtownId) {
    // The lambda keeps the number its question had. If question 2 is sent before answer 1 is in,
    // `_latestQuestion` is 2 and answer 1 is dropped.
    const auto onData = [this, question = ++_latestQuestion](Json terms) {
        if (question == _latestQuestion) townSpecificDataReceivedSignal.dispatch(TownSpecificData::parse(terms));
    };
    apiService->doApiCall(askForTerms(farmtownId).inBackground().onSuccess(this, onData));
}

ApiRequest FarmtownRelationsModel::askForAll() { return {"ApiFarmTownPlayerRelations", "read"}; }

void FarmtownRelationsModel::read() {
    // The present count of changes goes along with the request and comes back to onRead as
    // `changesBefore`.
    apiService->doApiCall(askForAll()
                              .inBackgroundUnlessAwaited()
                              .onSuccess(this, &FarmtownRelationsModel::onRead, _changes)
                              .onFailure(this, &FarmtownRelationsModel::onApiRequestFail));
}

// Asks again if a relation has changed since the question was sent, as the change may be newer than the answer.
void FarmtownRelationsModel::onRead(Json relations, int changesBefore) {
    // If the question left at 4 changes and `_changes` is 5 now, the answer is dropped and a new
    // one is asked for, until no update falls between question and answer.
    changesBefore == _changes ? take(relations) : read();
}

void FarmtownRelationsModel::take(Json relations) {
    // Storing directly instead of through update leaves `_changes` alone and sends one signal for
    // the whole list rather than one for each relation.
    for (const Json relation : relations.items()) store(relation);
    _updateSignal.dispatch();
}

}  // namespace korvadia
