#pragma once

#include <optional>

#include "controls/ScreenNavigator.h"
#include "screens/map/MapElementFactory.h"
#include "screens/map/MapViewport.h"
#include "server/sync/IDeactivatable.h"
#include "ui/guidance/GuideProperties.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

class AssetManager;
class Tween;
class ZoomableScrollContainer;

// The map of the islands, over the whole window. It is built when it has its pictures, the static and the dynamic map
// data and the player's data. Positions are in map pixels.
class UIMapView : public Screen, public IGuidable, public INavigationScreen, public IDeactivatable {
public:
    static constexpr EventId<Ref<LootedFarmtowns>> REFRESH_FARMTOWNS{"refreshFarmtowns"};  // bubbles

    struct ZoomLevels {
        static ZoomLevels forWidth(double stageWidth);
        double min, start, max;
    };
    static double throwSpeedAt(double zoom);  // the highest speed of a throw, in pixels per ms

    UIMapView();

    void loadAssets(AssetManager& assetManager);
    void unloadAssets(AssetManager& assetManager);
    void setInitialPlayerData(InitialPlayerDataVo playerdata) { restyle().playerData = std::move(playerdata); }
    void setStaticData(Ref<StaticMapDataVO> staticData) { change(_staticMapData, std::move(staticData)); }
    void set_dynamicMapData(Ref<TileMap> dynamicMapData) { change(_dynamicMapData, std::move(dynamicMapData)); }

    // Gives the factory that decides how elements look, to be changed. All tiles are updated before the next frame.
    MapElementFactory& restyle();
    void forceDynamicDataRefresh() { restyle(); }
    void set_currentServerTimeInMs(double milliseconds);
    void onVisibleTilesUpdate(const std::vector<Coordinates>& tiles);

    // Before the map is built, these functions set where it starts.
    void navigate(const Ref<NavigationChain>& chain) override;
    void moveCenterTo(double x, double y, bool showPositionArrow = false);
    void moveToAndHighlightTown(int x, int y);
    void centerForRingMenu(int xPosition, int yPosition);
    // whether the map is still at the place to which it was last moved; false if the player has scrolled it away
    bool hasArrived() const;
    void hideArrowAtCoordinates(Point coordinates);

    void activate() override { set_isActive(true); }
    void deactivate() override { set_isActive(false); }

    // Used by the guide.
    std::optional<Rect> get_highlightRectangle() const override;
    std::string_view get_arrowDirection() const override { return GuideProperties::TOP; }
    void enableScrolling() { set_isScrollable(true); }
    void disableScrolling() { set_isScrollable(false); }
    Ref<BaseTileElement> getElementOnStageByTypeAndId(std::string_view elementType, int elementId) const;

    // Null until the map is built.
    ZoomableScrollContainer* get_scrollContainer() const { return _zoomableScrollContainer; }
    MapViewport* get_viewport() const { return _viewport; }

    void dispose() override;

    Signal<> onInitialized;
    Signal<Coordinates, Coordinates> onDisplayedTilesChanged, onDisplayedChunkChanged;  // with the first and the last
    Signal<bool> onZoomStatusChange;                                                    // true: details are shown
    Signal<bool> onRequestDataStatusChange;  // true: the map moves slowly enough to load data
    Signal<> ScrollOrZoomStart, onCheckDynamicDataRefresh, ScrollOrZoomComplete;
    Signal<const BaseTileElement&> onMapElementTriggeredSignal;

private:
    void draw() override;
    void onAtlasLoaded(BaseTextureAtlas* atlas);
    bool isReadyToBuild() const;
    void buildMap();
    void fitWindow();

    void onChangeZoomableScrollContainer(Point, double zoom, bool isZooming, Point scrollChange);
    void onZoomChanged();
    void updateViewport();
    void onScrollOrZoomStart();
    void onScrollOrZoomComplete();
    void set_requestData(bool requestData);
    void reportFarmtowns();

    void set_isActive(bool isActive);
    void set_isScrollable(bool isScrollable);
    void set_arrow(std::optional<Point> place);

    Ref<BaseTileElement> elementUnder(const Touch& touch) const;
    void approach(const BaseTileElement& town, Point onWindow);
    void endApproach();
    double get_zoom() const { return _zoom; }
    void set_zoom(double zoom);
    void onTouch(const Touches& touches);
    void press(Ref<BaseTileElement> element);

    MapAtlases _atlasses;
    Ref<StaticMapDataVO> _staticMapData;
    Ref<TileMap> _dynamicMapData;
    MapElementFactory _factory;
    std::optional<Point> _startPosition, _arrow;

    ZoomableScrollContainer* _zoomableScrollContainer = nullptr;
    MapViewport* _viewport = nullptr;
    std::optional<TileManager> _tileManager;
    MapRange _chunks;
    Ref<BaseTileElement> _selectedTarget;  // the element under the finger
    double _zoom = 0;
    Ref<Tween> _approach;
    Point _approached;  // the point in the window round which the map zooms after a tap on a distant town
    bool _isDetailZoom = true, _requestData = true, _isActive = true;
};

}  // namespace korvadia
