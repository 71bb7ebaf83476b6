/*
 * Keeps the stored sides of island quests in step with the server's records and sends the player's
 * orders about them. A changed record passes through update(), which stores it, adjusts the unread
 * state, drops the sides of finished quests and signals the result, while deleteModel() handles an
 * explicit deletion. Quests are not stored themselves but grouped from the sides on demand. Orders
 * go out through give(), and _pendingDecidedTimeChallenge carries a decided time challenge from
 * the decision to the update that reports it as running.
 */
#include "models/quests/IslandQuestsModel.h"

#include <algorithm>

#include "models/inventory/RewardData.h"
#include "models/player/PlayerModel.h"
#include "models/quests/ProgressableStatusModel.h"
#include "models/units/UnitsHelper.h"
#include "models/units/UnitsModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"

namespace korvadia {

void IslandQuestsModel::initialize(Json initialData) {
    reset();
    for (const Json record : initialData["progressables"].items())
        if (record["is_island_quest"].flag()) store(record);
}

void IslandQuestsModel::update(Json record) {
    const int id = record["id"].integer();
    // Read before store() puts the record in, because tell() compares presence before and after
    // the change.
    const bool wasStored = bool(get(id));
    if (!store(record)) return;
    // Must come before checkForDeletion(): a side dropped there is no longer found by get(), and
    // its quest has to end up as read whatever this record says.
    _status->updateIslandQuestProgressable(*get(id));
    checkForDeletion();
    tell(id, wasStored);
    startDecidedTimeChallenge();
}

void IslandQuestsModel::deleteModel(Json deletion) {
    const auto side = get(deletion["deleted_id"].text());
    if (!side) return;
    // An unknown id has returned above and leaves _deleted as it was. Otherwise the map holds just
    // this side, ready for lookups by the time tell() dispatches.
    _deleted.clear();
    drop(side);
    tell(side->id, true);
}

void IslandQuestsModel::reset() {
    BaseUpdatableModel::reset();
    _deleted.clear();
    _pendingDecidedTimeChallenge = 0;
}

Ref<IslandQuestProgressable> IslandQuestsModel::parseData(Json raw) {
    const auto side = IslandQuestProgressable::parse(raw, _player->playerGamePhase);
    // Has to run while the older side with this id is still stored. A side seen for the first time
    // has nothing to merge.
    if (const auto previous = get(side->id)) side->mergePositinalDataFrom(*previous);
    return side;
}

void IslandQuestsModel::checkForDeletion() {
    _deleted.clear();
    // The list is built beforehand and is separate from _data, so drop() can erase entries during
    // the loop. The sides of a closed or aborted quest go together, not just the one whose record
    // came in.
    for (const auto& quest : get_islandQuestsAsVector())
        if (quest->get_isClosedOrAborted())
            for (const auto& side : quest->get_progressableList()) drop(side);
}

void IslandQuestsModel::drop(const Ref<IslandQuestProgressable>& side) {
    _deleted[side->id] = side;
    _status->dropIslandQuestProgressable(*side);
    // Compares objects instead of keys, so the entry goes whatever key it is stored under.
    std::erase_if(_data, [&](const auto& entry) { return entry.second == side.get(); });
}

void IslandQuestsModel::tell(int id, bool wasStored) {
    const int change = wasStored ? IslandQuestUpdateData::FLAG_QUEST_REMOVED : IslandQuestUpdateData::FLAG_QUEST_ADDED;
    // Stored before and gone now means removed; absent before and stored now means added. No
    // difference means nothing updated, which also covers a new side that checkForDeletion() has
    // dropped at once.
    _sideUpdated->dispatch({{id, wasStored == bool(get(id)) ? IslandQuestUpdateData::FLAG_NOTHING_UPDATED : change}});
}

std::vector<Ref<IslandQuest>> IslandQuestsModel::get_islandQuestsAsVector() const {
    std::vector<Ref<IslandQuest>> quests;
    std::map<std::string, Ref<IslandQuest>> byType;
    for (IslandQuestProgressable& side : records()) {
        auto& quest = byType[side.get_islandQuestType()];
        // The map slot and the list share one object, and the list keeps the order in which types
        // first appear. Sides of types A, B, A give two quests, A with two sides and then B with
        // one.
        if (!quest) quests.push_back(quest = make<IslandQuest>());
        quest->addProgressable(&side);
    }
    return quests;
}

Ref<IslandQuest> IslandQuestsModel::getIslandQuestByCoordinates(Point place) const {
    for (const auto& quest : get_islandQuestsAsVector())
        if (quest->get_coordinates() == place) return quest;
    return nullptr;
}

int IslandQuestsModel::get_viableIslandQuestAmount() const {
    return int(
        std::ranges::count_if(get_islandQuestsAsVector(), [](const auto& quest) { return quest->get_isViable(); }));
}

bool IslandQuestsModel::isAnyWaitOver(double serverTimeMs) const {
    for (const IslandQuestProgressable& side : records())
        if (side.isWaitOver(serverTimeMs)) return true;
    return false;
}

// A removed side can be found here until the next stored update, deletion or reset clears the map.
Ref<IslandQuestProgressable> IslandQuestsModel::getRecentlyDeletedProgressableById(int id) const {
    const auto found = _deleted.find(id);
    return found == _deleted.end() ? nullptr : found->second;
}

void IslandQuestsModel::updateCurrentActiveIslandForEachIslandQuest(int islandId) {
    for (IslandQuestProgressable& side : records()) side.currentlyActiveIslandId = islandId;
}

// Orders

void IslandQuestsModel::give(ApiRequest order) {
    // An APIResultError to any order given here, not only to a decision, cancels the pending time
    // challenge. Other errors keep it, so a later update that shows the side running still starts
    // it.
    BaseModel::give(order.onFailure(this, [this](AError& error) {
        if (error.is<APIResultError>()) _pendingDecidedTimeChallenge = 0;
        onApiRequestFail(error);
    }));
}

std::function<double()> IslandQuestsModel::progressOf(const IslandQuestProgressable& side) const {
    // Captures the id and looks the side up at each call, because an update can put a new object
    // in place of the one passed in.
    return [this, id = side.id] {
        constexpr std::string_view STATES[] = {QuestState::VIABLE, QuestState::RUNNING, QuestState::SATISFIED};
        const auto now = get(id);
        // A side that is gone counts as 2 * 3 = 6, above the 5 that a satisfied side with a
        // started wait can reach.
        if (!now) return 2.0 * std::size(STATES);
        // Each state is worth 2 and a started wait 1, so viable is 0, running 2 and running with a
        // wait 3. Missing resources count against it: a running side that lacks 500 stands at
        // -498, and paying 200 raises it to -298.
        double progress = 2.0 * (std::ranges::find(STATES, now->state) - STATES) + now->get_hasWaitStarted();
        for (const auto type : Resource::ALL) progress -= now->get_missingResources()->getResourceAmount(type);
        return progress;
    };
}

void IslandQuestsModel::decideForProgressable(const IslandQuestProgressable& side, int townId) {
    // Set before the request goes out, so that update() finds it when the running state arrives.
    // Deciding for another kind of challenge clears an earlier pending one.
    _pendingDecidedTimeChallenge = side.get_isTimeChallenge() ? side.id : 0;
    give(ApiRequest("ApiIslandQuests", "decide")
             .with("progressable_name", side.progressableId)
             .with("decision", side.side)
             .with("town_id", townId)
             .provenBy(progressOf(side)));
}

void IslandQuestsModel::startDecidedTimeChallenge() {
    const auto side = get(_pendingDecidedTimeChallenge);
    if (!side || side->state != QuestState::RUNNING) return;
    // Cleared before the order is given, or the next update of a running side would send the
    // challenge again.
    _pendingDecidedTimeChallenge = 0;
    startProgressable(*side);
}

void IslandQuestsModel::challengeProgressable(const IslandQuestProgressable& side, const ChallengeInput& input) {
    const std::string& type = side.challengeType;
    if (type == side.ATTACK_NPC || type == side.COLLECT_UNITS)
        sendUnitsToIslandQuest(side, input.units);
    else if (type == side.SPEND_RESOURCES)
        sendResourcesToIslandQuest(side, input.resources);
    else
        startProgressable(side);
}

void IslandQuestsModel::startProgressable(const IslandQuestProgressable& side) {
    give(ApiRequest("ApiIslandQuests", "challenge")
             .with("challenge", JsonValue::array())
             .with("progressable_name", side.progressableId)
             .provenBy(progressOf(side)));
}

void IslandQuestsModel::sendUnitsToIslandQuest(const IslandQuestProgressable& side,
                                               const std::vector<Ref<AUnitVo>>& units) {
    // A side without configuration has no town to name, so an empty target is sent instead.
    const bool hasTown = bool(side.configuration.view());
    give(ApiRequest("ApiIslandQuests", "sendUnits")
             .with("target_id", hasTown ? JsonValue(side.get_islandQuestTownId()) : JsonValue(""))
             .with("params", UnitsHelper::convertUnitVectorToParamsObject(units))
             .with("sending_type", side.challengeType == side.ATTACK_NPC ? "attack" : "support")
             .provenBy(_units->howOftenSent(UnitsHelper::getCounts(units)))
             .onSuccess(this, [this] { sentSignal.dispatch(); }));
}

void IslandQuestsModel::sendResourcesToIslandQuest(const IslandQuestProgressable& side, const ResourcesVo& resources) {
    auto amounts = JsonValue::object();
    for (const std::string_view type : Resource::ALL) amounts.set(type, resources.getResourceAmount(type));
    give(ApiRequest("ApiIslandQuests", "challengeResources")
             .with("progressable_name", side.progressableId)
             .with("challenge", amounts)
             .provenBy(progressOf(side))
             .onSuccess(this, [this] { sentSignal.dispatch(); }));
}

void IslandQuestsModel::rotateIslandQuest(const IslandQuestProgressable& side) {
    give(ApiRequest("ApiIslandQuests", "exchange").with("island_quest_id", side.id).provenBy(progressOf(side)));
}

void IslandQuestsModel::claimReward(const RewardData& reward, std::string_view action) {
    // If the reward's data is not an island quest side, the claim goes out with an empty id and
    // without a proof.
    const auto side = as<IslandQuestProgressable>(reward.data);
    give(ApiRequest("ApiIslandQuests", "claimReward")
             .with("progressable_id", side ? side->progressableId : "")
             .with("reward_action", action)
             .with("state", QuestState::CLOSED)
             .provenBy(side ? progressOf(*side) : nullptr)
             .onSuccess(this, [this] { _rewards->dispatch(RewardsSignalMap::ON_ISLAND_REWARD_CLAIM_SUCCESS); }));
}

// Travel times

void IslandQuestsModel::fetchUnitRuntimesForIslandQuestTownId(int questTownId) {
    apiService->doApiCall(ApiRequest("ApiMobileIslandQuests", "unitRuntimes")
                              .with("island_quest_town_id", questTownId)
                              .inBackgroundUnlessAwaited()
                              .onSuccess(this,
                                         [this, question = ++_runtimesQuestion](Json secondsByUnit) {
                                             // Each request takes the next number, and only the
                                             // answer with the latest number counts. If requests 1
                                             // and 2 are open, the answer to 1 is ignored even if
                                             // it comes last.
                                             if (question == _runtimesQuestion) onUnitRuntimesReceived(secondsByUnit);
                                         })
                              .onFailure(this, &IslandQuestsModel::onApiRequestFail));
}

void IslandQuestsModel::onUnitRuntimesReceived(Json secondsByUnit) {
    UnitCounts runtimes;
    for (const auto& [id, seconds] : secondsByUnit.members()) runtimes[std::string(id)] = seconds.integer();
    _signals->dispatch(IslandQuestSignalMap::UNIT_RUNTIMES_RECEIVED, runtimes);
}

}  // namespace korvadia
