/*
 * Keeps a banner at the foot of a tab screen and moves the screen's content out of its way.
 */
#include "widgets/promotion/TabScreenWithBanner.h"

#include "widgets/promotion/BluePromotionBanner.h"

namespace korvadia {

TabScreenWithBanner::TabScreenWithBanner() : _banner(add<BluePromotionBanner>()) {
    _banner->anchor().sides(scaled(10)).bottom(scaled(10));
    // The base's parts and _hasTabsAbove are ready by now, and makeRoomForBanner needs both.
    hideBanner();
}

void TabScreenWithBanner::set_bannerAdvisorData(const StaticAdvisorData& advisor) {
    _banner->set_advisorData(advisor);
    showBanner();
}

void TabScreenWithBanner::set_bannerBackNavigationTarget(Ref<NavigationChain> chain) {
    _banner->backNavigationTarget = std::move(chain);
}

void TabScreenWithBanner::makeRoomForBanner(bool isShown) {
    _banner->set_visible(isShown);
    DisplayObject* const below = isShown ? _banner : nullptr;
    _screenNavigator->anchor().bottom(0, below);
    // Tabs at the foot must rise with the banner; tabs above are unaffected.
    if (!_hasTabsAbove) _tabBarContainer->anchor().bottom(scaled(10), below);
}

}  // namespace korvadia
