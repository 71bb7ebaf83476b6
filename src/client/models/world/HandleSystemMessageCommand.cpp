#include "models/world/HandleSystemMessageCommand.h"

#include "models/town/TownModel.h"
#include "server/GameWorldModel.h"
#include "server/sync/NotificationVO.h"

namespace korvadia {

void HandleSystemMessageCommand::execute(const NotificationVO& message) {
    if (message.systemDescription == WORLD_SHUTDOWN_STARTED) {
        _gameWorld->daysLeftUntilShutdown = message.params["days_left_until_shutdown"].integer();
        _gameWorld->hasWorldShutdownStarted = true;
    }
    const int townId = message.params["id"].integer();
    if (message.systemDescription == PLACE_COLONIZED && townId != 0 && !_towns->townExists(townId))
        _towns->addTown(message.params);
}

}  // namespace korvadia
