#pragma once

#include "screens/map/MapAtlases.h"
#include "screens/map/MapLayers.h"
#include "screens/map/TileManager.h"
#include "stage/Container.h"

namespace korvadia {

class AttackSpotIcon;
class ParticleEmitter;

// The whole map with its layers, in map pixels.
class MapViewport : public Container, public ITileRenderer {
public:
    // The distance from an element's position to its middle.
    static constexpr int ELEMENT_CENTER_OFFSET_X = 35, ELEMENT_CENTER_OFFSET_Y = 28;
    // The details fade out between these two zooms, and markers take their place.
    static constexpr double ELEMENT_FADE_START_LEVEL = 0.7, ELEMENT_FADE_END_END_LEVEL = 0.6;

    MapViewport(MapAtlases atlases, double side);

    void addRenderElement(const Ref<BaseTileElement>& element) override;
    void removeRenderElement(const BaseTileElement& element) override;
    Ref<BaseTileElement> getElementOnStageByTypeAndId(std::string_view elementType, int elementId) const;
    Ref<BaseTileElement> interactiveAt(Point place) const;
    // a town by its marker, for a map that is zoomed out
    Ref<BaseTileElement> townNear(Point place, double reach) const;
    void set_pressed(const Ref<BaseTileElement>& element);

    // Whether `farmtownsOnMap`, the villages on the map that still rest, has changed since the last call.
    bool takeFarmtownsChange() { return std::exchange(_farmTownsChanged, false); }
    const Ref<LootedFarmtowns> farmtownsOnMap = make<LootedFarmtowns>();

    void changeTownHighlightPosition(Point town);
    void showArrow(std::optional<Point> place);
    void fadeElements(double zoom);
    // Elements are only animated inside this area.
    void animateWithin(const Rect& seen);

    DisplayObject& get_water() const { return *_water; }
    AttackSpotIcon& get_attackSpotIcon() const { return *_attackSpotIcon; }

private:
    void addTownHighlight();
    void addPositionArrow();
    ImageLayer* addLayer(std::string_view name, Point offset = {});
    ImageLayer* layerOf(const BaseTileElement& element) const;
    Ref<Texture> foreground(std::string_view name) const;

    const MapAtlases _atlases;
    MapWater* _water;
    IslandLayer* _islands;
    Container* _townHighlight;
    ParticleEmitter *_sparks, *_glow;
    std::vector<ImageLayer*> _layers;
    ImageLayer* _markers;
    Container* _positionArrow;
    AttackSpotIcon* _attackSpotIcon;
    bool _farmTownsChanged = false;
};

}  // namespace korvadia
