#pragma once

#include <optional>

#include "core/Rect.h"
#include "core/Ref.h"
#include "models/map/TownReservationData.h"

namespace korvadia {

struct BaseTileElement;

// The town, village or island that a screen is about. Code that opens a screen fills in what the screen needs.
struct TargetElementVO : Counted {
    explicit TargetElementVO(int id = 0, int islandId = 0) : id(id), islandId(islandId) {}
    static Ref<TargetElementVO> fromBaseTileElement(const BaseTileElement& element);

    int id;
    int islandId;
    std::string name;  // empty while the name isn't known
    int numberOnIsland = 0;
    int xCoord = 0, yCoord = 0;  // map pixels
    std::optional<TownReservationData> reservationData;
    int protectedUntil = 0;  // in the server's seconds
};

// For an island quest's screen, which finds the quest by its place alone.
struct MapPointVo : Counted, Point {
    explicit MapPointVo(Point place) : Point(place) {}
};

}  // namespace korvadia
