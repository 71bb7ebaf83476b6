#pragma once

#include "models/buildings/Building.h"
#include "models/town/Orders.h"
#include "stage/Container.h"

namespace korvadia {

class AssetLoadedMovieclip;
class LayoutGroup;
class TownOverviewItemProgressBar;

// The layers for parts of a building that lie below or above all buildings.
struct TownLayers {
    Container* bottomAnimations = nullptr;
    Container* names = nullptr;
    Container* progress = nullptr;
};

// A building site of the town: the building's pictures and clips, its name, and the bars of its orders.
class TownOverviewBuildingUi : public Container {
public:
    // `shift` moves the building from its usual place, in design pixels.
    TownOverviewBuildingUi(const TownLayers& layers, Point shift) : _layers(layers), _shift(shift) {}

    // Updates only what has changed. The building's type must be known.
    void show(Ref<Building> building, Ref<BuildingOrderQueueItem> buildingOrder, Ref<IOrder> additionalOrder);

    const Building& get_building() const { return *_building; }
    const std::string& get_buildingType() const { return _data->id; }
    const BuildingStaticData& get_buildingData() const { return *_data; }
    int get_renderIndex() const { return _data->renderIndex; }
    std::string get_buildingName() const;

    bool get_isInConstruction() const { return bool(_order); }
    bool get_isBeingUpgraded() const { return _order && !_order->get_isTornDown(); }
    bool get_canJustDemolish() const { return _building->get_level() >= std::max(1, _data->maxLevel); }
    bool get_isEmptySpot() const;  // true for a special site with neither building nor order

    bool isInHitArea(Point design) const;
    DisplayObject* hitTest(Point local, bool forTouch = true) override;
    void set_isSelected(bool isSelected);
    std::optional<Rect> boundsOfBars(const DisplayObject* space) const;
    void toggleBuildingNameVisible(bool isVisible);
    void stepClips(const Rect& seen);  // moves only the clips that reach into this part of the town

private:
    const BuildingStaticData::Textures& wantedPictures() const;
    void showPictures();
    void updateAnimationStatus();
    void showBar(TownOverviewItemProgressBar*& bar, Ref<IOrder> order, int row);
    void showHighlight();
    Point get_foot() const;
    Point placeOf(Point design) const;  // in the town's coordinates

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
