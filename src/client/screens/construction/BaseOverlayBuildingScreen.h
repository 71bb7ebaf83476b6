#pragma once

#include "core/Mediator.h"
#include "models/town/Orders.h"
#include "ui/navigation/ScrollableOverlayFrameScreen.h"

namespace korvadia {

class ActiveTownChangedSignal;
class BuildingOrderModel;
class BuildingsModel;
class OverlayFrameSignalMap;
class OverlayTitle;
class TownModel;

// A screen about the building that the navigation names. The title has the building's level and order.
class BaseOverlayBuildingScreen : public ScrollableOverlayFrameScreen {
public:
    // the screen has got its building
    static constexpr EventId<> REQUEST_DATA{"BaseOverlayBuildingScreen_REQUEST_DATA"};

    BaseOverlayBuildingScreen();

    void navigate(const Ref<NavigationChain>& chain) override;
    std::string get_currentBuildingType() const { return _targetBuilding ? _targetBuilding->id : ""; }
    void showLevelAndOrder(int level, const Ref<BuildingOrder>& order);

protected:
    Ref<BuildingStaticData> _targetBuilding;
    int _buildingLevel = 0;

private:
    OverlayTitle* _overlayTitle;
};

// Keeps the title up to date with the active town.
class BaseOverlayBuildingScreenMediator : public Mediator {
public:
    void onRegister() override;

protected:
    virtual void onRequestData() = 0;  // called for another building and for another town

    Inject<BuildingOrderModel> _orders;
    Inject<BuildingsModel> _buildings;
    Inject<TownModel> _towns;

private:
    BaseOverlayBuildingScreen& screen() const { return dynamic_cast<BaseOverlayBuildingScreen&>(get_view()); }
    void startAnew();
    void updateTitle();

    Inject<ActiveTownChangedSignal> _activeTownChanged;
    Inject<OverlayFrameSignalMap> _frame;
};

}  // namespace korvadia
