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

// Carries what is known of the map: a chunk was read, or there is none to wait for.
class DynamicMapdataUpdatedSignal : public Signal<const Ref<TileMap>&> {};
// The content of these tiles has changed.
class UpdateMapdataForVisibleTilesSignal : public Signal<const std::vector<Coordinates>&> {};
class ReloadVisibleChunksSignal : public Signal<> {};
// The player has claimed from these villages. The number is their cooldown in seconds. The elements only need an id and
// a place.
class UpdateFarmTownInDynamicMapDataSignal : public Signal<const std::vector<Ref<BaseTileElement>>&, int> {};

// These are for the ring menu. Every navigation closes the menu; a navigation back first raises
// ClosedAfterBackNavigationSignal.
class SetupRingMenuSignal : public Signal<const BaseTileElement&> {};
class ShowRingMenuSignal : public Signal<> {};
class CloseRingMenuSignal : public Signal<> {};
class ClosedAfterBackNavigationSignal : public Signal<> {};

}  // namespace korvadia
