#pragma once

#include "core/Command.h"
#include "core/Inject.h"

namespace korvadia {

class DynamicMapDataModel;
class GameWorldModel;
class TownModel;
struct NotificationVO;

// Updates the client's data after a message to the whole world. Features handle further messages by commands of their
// own.
class HandleSystemMessageCommand : public Command {
public:
    static constexpr std::string_view WORLD_SHUTDOWN_STARTED = "startShutdownCountdown";
    static constexpr std::string_view PLACE_COLONIZED = "uninhabitedPlaceColonized";
    static constexpr std::string_view CONQUEST_INFO = "conquestInfo";
    static constexpr std::string_view FARM_TOWN_CONQUERED = "farmConquered";

    void execute(const NotificationVO& message);

private:
    Inject<DynamicMapDataModel> _map;
    Inject<GameWorldModel> _gameWorld;
    Inject<TownModel> _towns;
};

}  // namespace korvadia
