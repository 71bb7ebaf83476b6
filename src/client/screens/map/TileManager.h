#pragma once

#include <vector>

#include "core/Rect.h"
#include "models/map/StaticMapDataModel.h"
#include "models/map/TileMap.h"

namespace korvadia {

class MapElementFactory;

class ITileRenderer {
public:
    virtual ~ITileRenderer() = default;
    virtual void addRenderElement(const Ref<BaseTileElement>& element) = 0;
    virtual void removeRenderElement(const BaseTileElement& element) = 0;
};

// Keeps track of which elements belong to the tiles in and near the view. The other functions only mark tiles;
// `renderElements` then updates the marked ones, and leaves unchanged elements alone.
class TileManager {
public:
    TileManager(ITileRenderer& renderer, const MapElementFactory& factory, Ref<StaticMapDataVO> staticData,
                Ref<TileMap> dynamicData)
        : _renderer(renderer),
          _factory(factory),
          _staticData(std::move(staticData)),
          _dynamicData(std::move(dynamicData)) {}

    MapRange get_tiles() const { return _wanted; }
    void updateViewport(const Rect& seen);  // in map pixels
    void onVisibleTilesUpdate(const std::vector<Coordinates>& tiles) {
        _stale.insert(_stale.end(), tiles.begin(), tiles.end());
    }
    void forceDynamicDataRefresh() { _isAllStale = true; }

    void renderElements();

private:
    void describe(Coordinates tile);
    void update(Coordinates tile);

    ITileRenderer& _renderer;
    const MapElementFactory& _factory;
    const Ref<StaticMapDataVO> _staticData;
    const Ref<TileMap> _dynamicData;

    ByCoordinates<std::vector<Ref<BaseTileElement>>> _shown;  // tiles without elements are left out
    MapRange _covered, _wanted;
    std::vector<Coordinates> _stale;
    bool _isAllStale = false;
    std::vector<BaseTileElement> _described;  // the elements of the tile that is being updated
};

}  // namespace korvadia
