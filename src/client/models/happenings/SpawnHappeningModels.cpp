/*
 * Mirrors the server's data on the gate event and its missions, and sends the player's orders. The
 * general model and the missions model each read their own part of the "spawn" data at the start,
 * and single records later through update. Orders change nothing here, so their effect shows when
 * new data is read. On each heartbeat the missions model also has its EndWatch look for a mission
 * whose time is over. Records count in seconds, the server's clock in ms.
 */
#include "models/happenings/SpawnHappeningModels.h"

#include <algorithm>

#include "models/town/ResourcesVo.h"
#include "server/api/ApiRequest.h"
#include "server/sync/RemoteNotificationModel.h"
#include "server/time/HeartbeatModel.h"
#include "server/time/HeartbeatSignal.h"

namespace korvadia {

namespace {

std::vector<SpawnMissionUnit> unitsOf(Json counts) {
    std::vector<SpawnMissionUnit> units;
    for (const auto& [unitId, count] : counts.members()) units.push_back({unitId, count.integer()});
    return units;
}

}  // namespace

// Nothing is merged: a record has to be complete, as each field it feeds is overwritten. The
// object stays the same, so those who hold a Ref to it see the new values.
void SpawnMission::parseData(Json record) {
    missionIndex = record["mission_id"].integer();
    neededUnits = unitsOf(record["needed_units"]);
    rewards = {{std::string(SpawnMissionReward::EACH_RESOURCE), record["resources_amount"].integer()},
               {std::string(SpawnMissionReward::FAVOR), record["favor"].integer()}};
    cooldownInSeconds = record["cooldown"].integer();
    probabilityStone = record["chance_stone"].integer();
    probabilityDeathOfAllUnits = record["chance_die"].integer();
    townId = record["town_id"].integer();
    endsAtInSeconds = record["end_at"].number();
    isFinished = record["is_finished"].flag();
    hasYieldedStone = record["got_stone"].flag();
    returnedUnits = unitsOf(record["returned_units"]);
}

void SpawnHappeningGeneralModel::initialize(Json initialData) {
    reset();
    const Json spawn = initialData["event_data"]["spawn"];
    // Without the event the dates stay NaN, and get_isHappeningActive() is false.
    if (!spawn) return;
    // parseData doesn't touch the skin, so it outlasts the updates.
    _state.skin = spawn["spawn_skin"].text();
    parseData(spawn["general"]);
}

void SpawnHappeningGeneralModel::update(Json record) {
    parseData(record);
    _updateSignal.dispatch();
}

void SpawnHappeningGeneralModel::parseData(Json record) {
    _state.startsAtInSeconds = record["start_date"].number();
    _state.endsAtInSeconds = record["end_date"].number();
    _state.stones = record["stones"].integer();
    _state.isFinished = record["event_finished"].flag();
    const auto rewards = record["end_rewards"].items();
    // The amount is the number of entries and the type that of the first one, so the list is taken
    // to repeat a single power: three entries give an amount of 3.
    _state.rewardAmount = static_cast<int>(rewards.size());
    _state.rewardType = rewards.empty() ? "" : rewards.front()["power_id"].text();
}

bool SpawnHappeningGeneralModel::get_isHappeningActive() const {
    const double now = _heartbeat->get_currentServertime();
    // The end itself no longer counts, and a finished event is inactive even before its end.
    return !_state.isFinished && _state.startsAtInSeconds * 1000 <= now && now < _state.endsAtInSeconds * 1000;
}

void SpawnHappeningGeneralModel::claimEndReward() { give(ApiRequest("ApiSpawn", "claimEndReward")); }

void SpawnHappeningMissionsModel::postConstruct() {
    _beat->add(this, [this] { _ends.look(); });
}

void SpawnHappeningMissionsModel::initialize(Json initialData) {
    reset();
    for (const Json record : initialData["event_data"]["spawn"]["missions"].items())
        _missions.emplace_back(make<SpawnMission>())->parseData(record);
}

void SpawnHappeningMissionsModel::update(Json record) {
    // A record with an unknown id adds no mission, since only initialize creates them; the signal
    // is sent all the same.
    for (const auto& mission : _missions)
        if (mission->missionIndex == record["mission_id"].integer()) mission->parseData(record);
    _updateSignal.dispatch();
}

void SpawnHappeningMissionsModel::reset() {
    _missions.clear();
    // The watch is reset together with the missions it looks at.
    _ends.reset();
}

Ref<SpawnMission> SpawnHappeningMissionsModel::get_pendingMission() const {
    // A mission whose time is over still counts as running until new data marks it finished or
    // clears its end, so it stays pending while the result is awaited.
    const auto pending = std::ranges::find_if(
        _missions, [](const auto& mission) { return mission->isFinished || mission->get_isRunning(); });
    return pending == _missions.end() ? nullptr : *pending;
}

Ref<ResourcesVo> SpawnHappeningMissionsModel::getMissionReward(int missionId) const {
    auto resources = make<ResourcesVo>();
    const auto mission = std::ranges::find(_missions, missionId, &SpawnMission::missionIndex);
    // An unknown mission gives empty resources, not null.
    if (mission == _missions.end()) return resources;
    for (const auto& [type, amount] : (*mission)->rewards) {
        // One entry can fill three resources: "all" with 2000 and "favor" with 500 give 2000 each
        // of wood, stone and iron, and 500 favor.
        const bool isEach = type == SpawnMissionReward::EACH_RESOURCE;
        if (isEach || type == Resource::WOOD) resources->set_wood(amount);
        if (isEach || type == Resource::STONE) resources->set_stone(amount);
        if (isEach || type == Resource::IRON) resources->set_iron(amount);
        if (type == SpawnMissionReward::FAVOR) resources->favor = amount;
    }
    return resources;
}

Ref<SpawnMission> SpawnHappeningMissionsModel::getExampleMission() {
    auto mission = make<SpawnMission>();
    mission->missionIndex = SpawnMission::EXAMPLE;
    mission->neededUnits = {{"slinger", 70}, {"archer", 22}};
    mission->rewards = {{std::string(SpawnMissionReward::EACH_RESOURCE), 2000},
                        {std::string(SpawnMissionReward::FAVOR), 500}};
    mission->cooldownInSeconds = 37800;
    // Any end above 0 makes an unfinished mission count as running, so the example does too. 37800
    // seconds are ten and a half hours.
    mission->endsAtInSeconds = 37800;
    mission->probabilityStone = 50;
    mission->probabilityDeathOfAllUnits = 60;
    return mission;
}

void SpawnHappeningMissionsModel::sendMission(int missionId) { order("startMission", missionId); }
void SpawnHappeningMissionsModel::claimMissionReward(int missionId) { order("claimMissionReward", missionId); }

void SpawnHappeningMissionsModel::order(std::string_view method, int missionId) {
    give(ApiRequest("ApiSpawnMissions", method).with("mission_id", missionId));
}

bool SpawnHappeningMissionsModel::hasMissionEnded() const {
    const double now = _heartbeat->get_currentServertime();
    return std::ranges::any_of(_missions, [now](const auto& mission) {
        // An end of 900 is reached when the clock shows 900000 ms. Finished missions aren't
        // running, so they no longer ask for news once their result is there.
        return mission->get_isRunning() && mission->endsAtInSeconds * 1000 <= now;
    });
}

// onEnd is handed on to the fetch, and the result itself isn't read here: it reaches the missions
// through update.
void SpawnHappeningMissionsModel::askForNews(Callable<> onEnd) { _notifications->fetchInBackground(std::move(onEnd)); }

}  // namespace korvadia
