#pragma once

#include "models/villages/FarmingInfoVo.h"
#include "screens/villages/FarmTownScreen.h"
#include "ui/guidance/GuideProperties.h"

namespace korvadia {

class FarmtownButton;
class ProgressBarWithText;
class PromotionFrame;

// What the player can take from a village, and when the village is ready for that. Each subclass is one way: to loot
// resources, to demand them, or to demand units.
class FarmtownResourcesScreen : public FarmTownScreen {
public:
    static constexpr EventId<const Ref<Loot>&, const Ref<BaseTileElement>&> CLAIM{"claim"};

    FarmtownResourcesScreen();

    void onHeartbeat(double serverTimeMs) {
        _serverTimeMs = serverTimeMs;
        refreshClaimState();
    }
    void manuallyHidePromotionFrame();  // the frame never comes back
    void dropData() override;

protected:
    static std::string getNextPillageText(bool isClaimable, bool isLootClaim, const std::string& soonestLootTimeText);

    void refreshData() override;
    void refreshLayout() override;
    void showOptions(const std::vector<Ref<Loot>>& loots);
    void activateOptions(bool areActive);

    std::vector<FarmtownButton*> _resourceContainers;

private:
    Ref<FarmingInfoVo> get_farmtownData() const { return _data.object<FarmingInfoVo>(); }
    void refreshClaimState();

    double _serverTimeMs = 0;
    bool _isPromotionFrameManuallyHidden = false;
    ProgressBarWithText *_lootCapBar, *_happinessBar;
    Label *_nextPillage, *_expansionLevelInsufficient;
    AssetLoadedImage* _topImage;
    LayoutGroup* _options;
    PromotionFrame* _promotion;
};

class LootResourcesScreen : public FarmtownResourcesScreen {};

class DemandUnitsScreen : public FarmtownResourcesScreen {
public:
    DemandUnitsScreen() { manuallyHidePromotionFrame(); }
};

class DemandResourcesScreen : public FarmtownResourcesScreen, public IGuidable {
public:
    std::optional<Rect> get_highlightRectangle() const override;
    std::string_view get_arrowDirection() const override { return GuideProperties::RIGHT; }

protected:
    void initialize() override;
    void refreshLayout() override;
};

}  // namespace korvadia
