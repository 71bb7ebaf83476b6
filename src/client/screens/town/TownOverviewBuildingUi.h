#pragma once

#include "models/buildings/Building.h"
#include "models/town/Orders.h"
#include "stage/Container.h"

namespace korvadia {

class AssetLoadedMovieclip;
class LayoutGroup;
class TownOverviewItemProgressBar;

// Where a building puts what lies below or above all buildings.
struct TownLayers {
    Container* bottomAnimations = nullptr;
    Container* names = nullptr;
    Container* progress = nullptr;
};

// What stands on one spot of the town: its pictures and clips, its name, the bars of its orders.
class TownOverviewBuildingUi : public Container {
public:
    // `shift`: design pixels from the building's own place.
    TownOverviewBuildingUi(const TownLayers& layers, Point shift) : _layers(layers), _shift(shift) {}

    // Changes only what differs. The building must be a known one.
    void show(Ref<Building> building, Ref<BuildingOrderQueueItem> buildingOrder, Ref<IOrder> additionalOrder);

    const Building& get_building() const { return *_building; }
    const std::string& get_buildingType() const { return _data->id; }
    const BuildingStaticData& get_buildingData() const { return *_data; }
    int get_renderIndex() const { return _data->renderIndex; }
    std::string get_buildingName() const;

    bool get_isInConstruction() const { return bool(_order); }
    bool get_isBeingUpgraded() const { return _order && !_order->get_isTornDown(); }
    bool get_canJustDemolish() const { return _building->get_level() >= std::max(1, _data->maxLevel); }
    bool get_isEmptySpot() const;  // a special one, with neither building nor order

    bool isInHitArea(Point design) const;
    DisplayObject* hitTest(Point local, bool forTouch = true) override;
    void set_isSelected(bool isSelected);
    std::optional<Rect> boundsOfBars(const DisplayObject* space) const;
    void toggleBuildingNameVisible(bool isVisible);
    void stepClips(const Rect& seen);  // those that reach into this part of the town

private:
    const BuildingStaticData::Textures& wantedPictures() const;
    void showPictures();
    void updateAnimationStatus();
    void showBar(TownOverviewItemProgressBar*& bar, Ref<IOrder> order, int row);
    void showHighlight();
    Point get_foot() const;
    Point placeOf(Point design) const;  // in the town

    const TownLayers _layers;
    const Point _shift;
    Ref<Building> _building;
    Ref<BuildingStaticData> _data;
    Ref<BuildingOrderQueueItem> _order;
    BuildingStaticData::Textures _shownPictures;
    bool _isSelected = false;

    Container* _parts = add<Container>();
    std::vector<AssetLoadedMovieclip*> _clips;
    DisplayObject* _highlight = nullptr;
    LayoutGroup* _namePlate = nullptr;
    TownOverviewItemProgressBar* _constructionBar = nullptr;
    TownOverviewItemProgressBar* _additionalBar = nullptr;
};

}  // namespace korvadia
