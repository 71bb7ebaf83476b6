#pragma once

#include "models/buildings/BuildingBuildData.h"
#include "screens/construction/BaseOverlayBuildingScreen.h"
#include "ui/Kit.h"
#include "ui/guidance/GuideProperties.h"

namespace korvadia {

class BuildingConstructionPremiumFrame;
class ResourcesWithTimeLabel;

// What the server tells of one building in the active town.
struct ConstructionOfferVo {
    Ref<BuildingData> building;  // null: not known yet
    bool isQueueFull = false;
    int currentPopulation = 0;
    int buildCostReductionCost = 0;
    std::string groupLockedBy;  // the name of the special building that occupies the site; empty: the site is free
    bool operator==(const ConstructionOfferVo&) const = default;
};

// Builds, upgrades or demolishes a building. An action that isn't allowed has no button, and a text says why.
class BuildingConstructionScreen : public BaseOverlayBuildingScreen, public IGuidable {
public:
    // Both events bubble.
    static constexpr EventId<BuildingUpgradeRequestVo> UPGRADE_BUILDING{
        "BuildingConstructionScreenNavigationMap.UpgradeBuilding"};
    static constexpr EventId<std::string> TEAR_DOWN_BUILDING{
        "BuildingConstructionScreenNavigationMap.TearDownBuilding"};

    BuildingConstructionScreen();

    void set_offer(const ConstructionOfferVo& offer) { change(_offer, offer); }

    std::optional<Rect> get_highlightRectangle() const override { return _upgradeButton->boundsIn(nullptr); }
    std::string_view get_arrowDirection() const override { return GuideProperties::TOP; }
    std::string get_buildingType() const { return _offer.building ? _offer.building->buildingType : ""; }

protected:
    void initialize() override;
    void refreshData() override;
    void refreshLayout() override;

private:
    void addCosts(LayoutGroup& content);
    void addButtons(LayoutGroup& content);
    void showButtons(const BuildingData& building);
    void showReducedCosts(const BuildingData& building);

    ConstructionOfferVo _offer;
    AssetLoadedImage* _picture;
    Label *_requirements, *_upgradeTitle;
    LayoutGroup *_costs, *_buttons, *_reduced, *_demolition;
    ResourcesWithTimeLabel* _costLabel;
    KorvaButton *_upgradeButton, *_demolishButton;
    BuildingConstructionPremiumFrame* _premiumFrame = nullptr;
};

// The reasons why the next level can't be ordered, one in each line.
std::string getUpgradeDependencyString(const ConstructionOfferVo& offer);

}  // namespace korvadia
