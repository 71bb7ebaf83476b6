#pragma once

#include <string>
#include <vector>

#include "core/Ref.h"
#include "core/Signal.h"
#include "foundation/Coordinates.h"

namespace korvadia {

struct BaseTileElement;
class TileMap;

class MapActivationSignal : public Signal<> {};  // the map is ready
// Centres the open map on a place. The wreath stays on the active town.
class MoveMapToCenterSignal : public Signal<const Coordinates&> {};
// Carries the new look of the player's towns on the map.
class PlayerCitySkinChangedSignal : public Signal<const std::string&> {};

// A chunk was read, or no chunk is missing.
class DynamicMapdataUpdatedSignal : public Signal<const Ref<TileMap>&> {};
// The content of these tiles has changed.
class UpdateMapdataForVisibleTilesSignal : public Signal<const std::vector<Coordinates>&> {};
class ReloadVisibleChunksSignal : public Signal<> {};
// The player has claimed from these villages. The number is their cooldown in seconds. The elements only need an id and
// a place.
class UpdateFarmTownInDynamicMapDataSignal : public Signal<const std::vector<Ref<BaseTileElement>>&, int> {};

// These are for the ring menu. Every navigation closes it; if the navigation leads back,
// ClosedAfterBackNavigationSignal comes before that.
class SetupRingMenuSignal : public Signal<const BaseTileElement&> {};
class ShowRingMenuSignal : public Signal<> {};
class CloseRingMenuSignal : public Signal<> {};
class ClosedAfterBackNavigationSignal : public Signal<> {};

}  // namespace korvadia
