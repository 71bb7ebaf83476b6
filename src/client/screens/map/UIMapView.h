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

// The map of the islands, over the whole window. It builds itself once it has its pictures, both kinds of data and the
// player's. Positions are map pixels.
class UIMapView : public Screen, public IGuidable, public INavigationScreen, public IDeactivatable {
public:
    static constexpr EventId<Ref<LootedFarmtowns>> REFRESH_FARMTOWNS{"refreshFarmtowns"};  // bubbles

    struct ZoomLevels {
        static ZoomLevels forWidth(double stageWidth);
        double min, start, max;
    };
    static double throwSpeedAt(double zoom);  // pixels a ms, at the most

    UIMapView();

    void loadAssets(AssetManager& assetManager);
    void unloadAssets(AssetManager& assetManager);
    void setInitialPlayerData(InitialPlayerDataVo playerdata) { restyle().playerData = std::move(playerdata); }
    void setStaticData(Ref<StaticMapDataVO> staticData) { change(_staticMapData, std::move(staticData)); }
    void set_dynamicMapData(Ref<TileMap> dynamicMapData) { change(_dynamicMapData, std::move(dynamicMapData)); }

    // Whatever decides how things look. All tiles are looked at again before the next frame.
    MapElementFactory& restyle();
    void forceDynamicDataRefresh() { restyle(); }
    void set_currentServerTimeInMs(double milliseconds);
    void onVisibleTilesUpdate(const std::vector<Coordinates>& tiles);

    // Before the map stands, these say where it starts.
    void navigate(const Ref<NavigationChain>& chain) override;
    void moveCenterTo(double x, double y, bool showPositionArrow = false);
    void moveToAndHighlightTown(int x, int y);
    void centerForRingMenu(int xPosition, int yPosition);
    bool hasArrived() const;  // where it was moved to; the player may have taken it elsewhere
    void hideArrowAtCoordinates(Point coordinates);

    void activate() override { set_isActive(true); }
    void deactivate() override { set_isActive(false); }

    // For the guide.
    std::optional<Rect> get_highlightRectangle() const override;
    std::string_view get_arrowDirection() const override { return GuideProperties::TOP; }
    void enableScrolling() { set_isScrollable(true); }
    void disableScrolling() { set_isScrollable(false); }
    Ref<BaseTileElement> getElementOnStageByTypeAndId(std::string_view elementType, int elementId) const;

    // None until the map stands.
    ZoomableScrollContainer* get_scrollContainer() const { return _zoomableScrollContainer; }
    MapViewport* get_viewport() const { return _viewport; }

    void dispose() override;

    Signal<> onInitialized;
    Signal<Coordinates, Coordinates> onDisplayedTilesChanged, onDisplayedChunkChanged;  // the first and the last
    Signal<bool> onZoomStatusChange;                                                    // details are shown
    Signal<bool> onRequestDataStatusChange;                                             // it is slow enough to load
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
    Ref<BaseTileElement> _selectedTarget;  // under the finger
    double _zoom = 0;
    Ref<Tween> _approach;
    Point _approached;  // on the window, where a tap from afar has met a town
    bool _isDetailZoom = true, _requestData = true, _isActive = true;
};

}  // namespace korvadia
