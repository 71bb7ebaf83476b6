/*
 * Sorts a system message by its kind and either notes the world's shutdown, adds a colonized town
 * or marks parts of the map for an update. Kinds that are not listed here pass without effect.
 */
#include "models/world/HandleSystemMessageCommand.h"

#include "models/map/DynamicMapDataModel.h"
#include "models/town/TownModel.h"
#include "server/GameWorldModel.h"
#include "server/sync/NotificationVO.h"

namespace korvadia {

void HandleSystemMessageCommand::execute(const NotificationVO& message) {
    const std::string& kind = message.systemDescription;
    const Json params = message.params;
    const auto markPlace = [&] { _map->markPositionForUpdate(params["abs_x"].integer(), params["abs_y"].integer()); };

    if (kind == WORLD_SHUTDOWN_STARTED) {
        _gameWorld->daysLeftUntilShutdown = params["days_left_until_shutdown"].integer();
        _gameWorld->hasWorldShutdownStarted = true;
    } else if (kind == PLACE_COLONIZED) {
        const int townId = params["id"].integer();
        // Without a town id there is neither a town to add nor a place to mark.
        if (townId == 0) return;
        // A town that is already known is not added twice, but its place is still marked.
        if (!_towns->townExists(townId)) _towns->addTown(params);
        markPlace();
    } else if (kind == FARM_TOWN_CONQUERED) {
        _map->markChunksForUpdate(params["chunk_x"], params["chunk_y"]);
    } else if (kind == CONQUEST_INFO) {
        // A missing "won" is treated like a victory: only the place is marked. Chunks are marked
        // only if it is present and false.
        if (!params.has("won") || params["won"].flag()) return markPlace();
        _map->markChunksForUpdate(params["chunks_x"], params["chunks_y"]);
    }
}

}  // namespace korvadia
