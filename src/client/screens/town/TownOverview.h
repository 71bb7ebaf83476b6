#pragma once

#include "assets/ViewContracts.h"
#include "controls/ScreenNavigator.h"
#include "foundation/TouchHelper.h"
#include "models/buildings/BuildingBuildData.h"
#include "models/town/TownOverviewBuildingAnimations.h"
#include "models/town/TownOverviewModel.h"
#include "screens/town/TownOverviewBuildingUi.h"
#include "server/sync/IDeactivatable.h"
#include "ui/guidance/GuideProperties.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

class Animated;
class BuildingOverlayMenu;
class TownFigure;
class ZoomableScrollContainer;

// The active town. It fills the window, can be scrolled, thrown and zoomed, and raises the events of TownEvents.h.
// TownOverview.cpp composes the picture, TownOverviewTouches.cpp handles touches and the guide.
class TownOverview : public Screen,
                     public IBackStepper,
                     public IContentHideable,
                     public IDeactivatable,
                     public IGuidable,
                     public INavigationScreen {
public:
    using Orders = std::vector<Ref<IOrder>>;

    TownOverview();
    ~TownOverview() override;

    void set_buildings(TownBuildings buildings) { feed(_buildings, std::move(buildings)); }
    void set_town(Ref<TownVo> town) { feed(_animations.town, std::move(town)); }
    void set_god(Ref<God> god) { feed(_animations.god, std::move(god)); }
    void set_blessing(bool isBlessed) { feed(_animations.isBlessedTown, isBlessed); }
    void set_buildingOrders(std::vector<Ref<BuildingOrder>> orders) {
        feed(_animations.buildingOrders, std::move(orders));
    }
    void set_researchOrders(Orders orders) { feed(_researchOrders, std::move(orders)); }
    void set_groundUnitOrders(Orders orders) { feed(_groundUnitOrders, std::move(orders)); }
    void set_navalUnitOrders(Orders orders) { feed(_navalUnitOrders, std::move(orders)); }
    // null: the merchant isn't here
    void set_phoenicianTrader(Ref<Building> trader) { feed(_phoenicianTrader, std::move(trader)); }
    void set_colonizeShip(Ref<Building> ship) { feed(_colonizeShip, std::move(ship)); }
    void set_celebrations(std::vector<Ref<Celebration>> celebrations);
    void set_buildingBuildData(Ref<BuildingBuildData> data);
    void set_buildingOverlayMenu(Ref<BuildingOverlayMenu> menu);

    void onHeartbeat(double serverTimeMs);
    double get_nextRefreshAt() const;  // in ms: when the first research, celebration or training of soldiers ends

    void navigate(const Ref<NavigationChain>& chain) override;
    bool stepBack() override;  // deselects the building
    void activate() override { set_isActive(true); }
    void deactivate() override { set_isActive(false); }
    void set_contentVisible(bool isVisible) override;
    // the next time that the town becomes active, it scrolls to this building
    void showOnReturn(std::string_view buildingType) { _entered = buildingType; }
    void resetBuildingSelections();
    void toggleBuildingNamesVisible(bool isVisible);

    // Used by the guide.
    void set_currentTutorialBuildingType(std::string type) { _currentTutorialBuildingType = std::move(type); }
    void scrollToTutorialBuilding();
    void enableScrolling() { set_isScrollable(true); }
    void disableScrolling() { set_isScrollable(false); }
    bool get_isScrollingDeactivated() const;
    bool isBuildingSelected(std::string_view buildingType) const;
    std::optional<Rect> get_highlightRectangle() const override;
    std::string_view get_arrowDirection() const override { return GuideProperties::TOP; }

protected:
    void initialize() override;
    void draw() override;
    void onLeaveStage() override;

private:
    using BuildingUi = TownOverviewBuildingUi;
    class ClipStepper;

    template <class T>
    void feed(T& field, T value) {
        field = std::move(value);
        invalidate(DATA);
    }
    static std::string_view getBuildingSpotTypeFor(std::string_view buildingType);

    void addBorderScenery();
    void addZoomContainer();
    void fitWindow();
    void holdOverscroll();

    void updateBuildingUis();
    void showOnSpot(std::string_view spot, const Ref<Building>& building);
    Ref<Building> getBuildingOnSpecialSpot(int spot) const;
    Ref<BuildingOrderQueueItem> getEarliestOrderOf(const Building& building) const;
    Ref<IOrder> getAdditionalOrderOf(std::string_view buildingType) const;
    void stepClips();

    void listenToTouches();
    void onTouch(const Touches& touches);
    void onShowBuildingNames(const Touches& touches);
    void onSingleTap(const Touch& touch);
    void onDoubleTap(const Touch& touch);
    BuildingUi* getTouchedBuilding(const Touch& touch) const;
    TownFigure* getTouchedFigure(const Touch& touch) const;
    void handleSelectionGlow(BuildingUi* building);
    void handleBuildingNavigationTo(const BuildingUi& building);
    void layoutBuildingMenu();
    void updateBuildingMenu();
    BuildingInfoData getClickedBuildingInfo() const;
    bool canUpgradeBuilding(std::string_view buildingType) const;
    static Rect areaOf(const BuildingStaticData& building);  // in the content's coordinates
    std::optional<Rect> getHighlightRectForBuilding() const;
    void moveTo(const Rect& area);
    void bringEnteredIntoSight();
    void bringOrdersIntoSight();
    void set_isActive(bool isActive);
    void set_isScrollable(bool isScrollable);

    TownBuildings _buildings;
    TownOverviewBuildingAnimations _animations;
    Orders _researchOrders, _groundUnitOrders, _navalUnitOrders;
    Ref<Building> _phoenicianTrader, _colonizeShip;
    Ref<BuildingBuildData> _buildingBuildData;

    std::map<std::string, BuildingUi*, std::less<>> _buildingUis;  // by the ids of their sites
    BuildingUi* _clickedBuildingItem = nullptr;                    // ships can't be selected
    BuildingUi* _highlighted = nullptr;
    std::string _menuBuildingType;  // the building type that was last passed to the menu
    std::string _entered;           // the type of the building whose screen the player has entered
    std::string _currentTutorialBuildingType;
    bool _active = true;

    Ref<Container> _viewport = make<Container>();
    Point _additionalScrollArea;  // how far the player can scroll into the scenery on each side of the town
    Point _scrollSize;
    ZoomableScrollContainer* _zoomableScrollContainer;
    Container* _content = _viewport->add<Container>();
    DisplayObject* _background;
    TownLayers _layers;
    Container* _buildingContainer;
    std::array<TownFigure*, 2> _eventFigures;  // a later one lies in front
    Container* _celebrationsContainer;
    Ref<BuildingOverlayMenu> _buildingOverlayMenu;

    Ref<Animated> _clipStepper;
    DualTapEventHelper _touchHelper;
    Timer _showNames{this, [this] { toggleBuildingNamesVisible(true); }};
    Timer _showOrders{this, &TownOverview::bringOrdersIntoSight};
};

}  // namespace korvadia
