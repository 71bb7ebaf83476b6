#pragma once

#include "ui/navigation/TabScreen.h"

namespace korvadia {

class BluePromotionBanner;
struct StaticAdvisorData;

// A tab screen that can advertise an advisor along its foot.
class TabScreenWithBanner : public TabScreen {
public:
    TabScreenWithBanner();

    void set_bannerAdvisorData(const StaticAdvisorData& advisor);  // shows the banner
    void set_bannerBackNavigationTarget(Ref<NavigationChain> chain);
    void showBanner() { makeRoomForBanner(true); }
    void hideBanner() { makeRoomForBanner(false); }

private:
    void makeRoomForBanner(bool isShown);

    BluePromotionBanner* const _banner;
    const bool _hasTabsAbove = get_shouldUseHorizontalLayout();  // for good, whatever shape the window takes
};

}  // namespace korvadia
