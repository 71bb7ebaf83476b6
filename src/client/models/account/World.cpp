/*
 * Reads the player's worlds from the server's answer and keeps them as a sorted list. loadWorlds()
 * numbers its requests, and both handlers accept only the current number, so a newer request or
 * giveUp() silences the older ones. Each accepted outcome is announced by updateWorldsSignal, and
 * listeners then read it from get_worldList().
 */
#include "models/account/World.h"

#include <algorithm>
#include <tuple>

#include "core/Loop.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"

namespace korvadia {

Ref<World> World::parse(Json rawData) {
    auto world = make<World>();
    world->id = rawData["id"].text();
    world->name = rawData["name"].text();
    world->isPlayingOn = static_cast<bool>(rawData["playing_on"]);
    world->startedAt = rawData["started_at"].integer();
    world->endedAt = rawData["ended_at"].integer();
    world->loggedInAt = rawData["logged_in_at"].integer();
    world->isMarkedAsBest = rawData["best"].flag();
    world->rank = rawData["rank"].integer();
    world->type = rawData["type"].text();
    world->description = rawData["description"].text();
    world->worldConfig = JsonValue(rawData["game_config"]);
    world->worldBoosts = JsonValue(rawData["world_boosts"]);
    return world;
}

bool World::compareByBestStartedAndRank(const World& a, const World& b) {
    // The tuples are compared with >, so larger values come first. (true, 100, 1) precedes (false,
    // 900, 5), which precedes (false, 900, 2).
    return std::tuple(a.isMarkedAsBest, a.startedAt, a.rank) > std::tuple(b.isMarkedAsBest, b.startedAt, b.rank);
}

// endedAt is in seconds, so the milliseconds of wallTime() are divided by 1000. With 0, no end is
// set and the world counts as open.
bool World::get_isClosed() const { return endedAt > 0 && endedAt <= Loop::current().wallTime() / 1000; }

// Only the last request counts, as an earlier one may have been for another player.
void WorldListModel::loadWorlds() {
    ++_request;
    _waiting.ask([this] {
        apiService->doApiCall(ApiRequest("ApiPlayer", "getPlayedWorlds")
                                  .withVersion(2)
                                  .toMaster()
                                  .withoutNotifications()
                                  .onSuccess(this, &WorldListModel::onWorlds, _request)
                                  .onFailure(this, &WorldListModel::onWorldsFailed, _request));
    });
}

void WorldListModel::giveUp() {
    ++_request;
    _waiting.end();
}

void WorldListModel::onWorlds(Json result, int request) {
    if (request != _request) return;
    _worldList = result["worlds"].listOf<World>();
    // Stable, so worlds that are equal in all three values keep the server's order.
    std::stable_sort(_worldList.begin(), _worldList.end(),
                     [](auto& a, auto& b) { return World::compareByBestStartedAndRank(*a, *b); });
    _isLoaded = true;
    updateWorldsSignal.dispatch();
}

void WorldListModel::onWorldsFailed(AError& error, int request) {
    if (request != _request) return;
    // Without the key, MasterLoginModel no longer reports the player as authenticated.
    if (error.is<ReloginUserError>()) _session->masterKey.clear();
    _isLoaded = false;
    updateWorldsSignal.dispatch();
}

}  // namespace korvadia
