#pragma once

#include <optional>

#include "core/Rect.h"
#include "core/Ref.h"
#include "models/map/TownReservationData.h"

namespace korvadia {

struct BaseTileElement;

// The town, village or island that a screen is about. Whoever opens one fills what it needs.
struct TargetElementVO : Counted {
    explicit TargetElementVO(int id = 0, int islandId = 0) : id(id), islandId(islandId) {}
    static Ref<TargetElementVO> fromBaseTileElement(const BaseTileElement& element);

    int id;
    int islandId;
    std::string name;  // empty until somebody has learnt it
    int numberOnIsland = 0;
    int xCoord = 0, yCoord = 0;  // map pixels
    std::optional<TownReservationData> reservationData;
    int protectedUntil = 0;     // in the server's seconds
    Ref<Counted> attackChoice;  // as the player has left it
};

// For a screen that finds its subject by the place alone: an island quest.
struct MapPointVo : Counted, Point {
    explicit MapPointVo(Point place) : Point(place) {}
};

}  // namespace korvadia
