#pragma once

#include <string>
#include <vector>

#include "core/Ref.h"
#include "core/Signal.h"
#include "foundation/Coordinates.h"

namespace korvadia {

struct BaseTileElement;
class TileMap;

class MapActivationSignal : public Signal<> {};  // the map stands
// Centres the open map on a place; the active town's wreath stays.
class MoveMapToCenterSignal : public Signal<const Coordinates&> {};
// The look of the player's towns.
class PlayerCitySkinChangedSignal : public Signal<const std::string&> {};

// A chunk has been read, or there is none to wait for.
class DynamicMapdataUpdatedSignal : public Signal<const Ref<TileMap>&> {};
// These tiles hold something else now.
class UpdateMapdataForVisibleTilesSignal : public Signal<const std::vector<Coordinates>&> {};
class ReloadVisibleChunksSignal : public Signal<> {};
// Villages were claimed, and their cooldown has so many seconds. An element needs its id and its place.
class UpdateFarmTownInDynamicMapDataSignal : public Signal<const std::vector<Ref<BaseTileElement>>&, int> {};

// For the ring menu. Every navigation closes it; one that leads back has told it so before.
class SetupRingMenuSignal : public Signal<const BaseTileElement&> {};
class ShowRingMenuSignal : public Signal<> {};
class CloseRingMenuSignal : public Signal<> {};
class ClosedAfterBackNavigationSignal : public Signal<> {};

}  // namespace korvadia
