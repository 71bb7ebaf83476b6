/*
 * Joins a tab bar to a screen navigator, with the tab's id as the key of its screen. `navigate`
 * stores the chain and picks a tab; this and a tap both end in `showSelectedTab`, which makes the
 * screen, passes the chain on and takes over its title. The device's ratio decides whether the
 * tabs run across above the content or down its left side.
 */
#include "ui/navigation/TabScreen.h"

#include <stdexcept>

#include "ui/navigation/NotBuildYetContent.h"
#include "ui/navigation/OverlayFrameOffsets.h"

namespace korvadia {

bool TabScreen::get_shouldUseHorizontalLayout() { return KorvaDeviceCapabilities::get_isCloseTo16To9Ratio(); }

TabScreen::TabScreen()
    : BaseOverlayFrameScreen(make<AnchorLayout>()),
      _tabBarContainer(add<ScrollContainer>()),
      _tabBar(_tabBarContainer->add<KorvaTabBar>(get_shouldUseHorizontalLayout())),
      _screenNavigator(add<ScreenNavigator>()) {
    _tabBarContainer->set_scrollBars(Scroller::Bars::none);
    if (get_shouldUseHorizontalLayout()) {
        _tabBarContainer->set_verticalScrollPolicy(Scroller::Policy::off);
        _tabBarContainer->anchor().top(scaled(20)).left(scaled(15)).right(scaled(15));
        // The bar cannot see the width of its container, so it is told at each resize.
        _tabBarContainer->on(RESIZE, this, [this] { _tabBar->set_room(_tabBarContainer->get_width()); });
        _screenNavigator->anchor().top(scaled(6), _tabBarContainer).sides(scaled(15)).bottom(0);
    } else {
        _tabBarContainer->set_horizontalScrollPolicy(Scroller::Policy::off);
        _tabBarContainer->anchor().top(scaled(20)).left(scaled(10)).bottom(scaled(10));
        _screenNavigator->anchor().top(0).left(scaled(6), _tabBarContainer).right(scaled(10)).bottom(0);
    }
    _tabBar->on(CHANGE, this, &TabScreen::showSelectedTab);
    _screenNavigator->on(TITLE_UPDATED, this, &TabScreen::updateTitleIfNeeded);
}

void TabScreen::allowTownChange() {
    topOffset = OverlayFrameOffsets::getTopOffsetHeaderInteractive();
    isTownChangePossible = true;
}

void TabScreen::addTab(Ref<TabData> tab) {
    // A second tab with the same id is ignored, as the id must lead to a single screen.
    if (findTab(tab->id)) return;
    _tabs.push_back(tab);
    _tabBar->addTab(std::move(tab));
}

Ref<TabData> TabScreen::findTab(std::string_view id) const {
    const auto found = std::ranges::find_if(_tabs, [&](auto& tab) { return tab->id == id; });
    return found == _tabs.end() ? nullptr : *found;
}

TabData& TabScreen::getTabDataFor(std::string_view id) const {
    const auto tab = findTab(id);
    // For callers that rely on the tab; `findTab` returns null instead.
    if (!tab) throw std::invalid_argument("Invalid tab id");
    return *tab;
}

void TabScreen::navigate(const Ref<NavigationChain>& chain) {
    _navigationChain = chain;
    // Comes before the lookup, so that a tab added by a listener can still be found.
    bubble(REQUEST_DATA, chain);
    const std::string named = chain->hasNext() ? chain->next()->targetId : "";
    // A set `initialTabId` wins over the target that the chain names.
    const auto tab = findTab(initialTabId.empty() ? named : initialTabId);
    // Another tab raises CHANGE, which shows its screen. For the tab already selected, or an
    // unknown one, no event comes, so the screen is shown directly with the new chain.
    if (tab && tab != _tabBar->get_selectedItem())
        _tabBar->set_selectedItem(tab);
    else
        showSelectedTab();
}

// Waits until the navigation has named the wanted tab, so that no other tab's screen is made.
void TabScreen::showSelectedTab() {
    const auto tab = _tabBar->get_selectedItem();
    if (!tab || !_navigationChain) return;
    // Showing a screen can lead to another view and release this one; the reference keeps it alive
    // until the end of the function.
    const Ref<TabScreen> kept = this;
    _screenNavigator->addScreen(tab->id,
                                NotBuildYetContent::unlessThereIs({ScreenRow::TAB_CONTENT, tab->id, get_screenID()}));
    const Ref<DisplayObject> screen = _screenNavigator->showScreen(tab->id);
    if (!get_stage()) return;  // the screen has led elsewhere
    updateTitleIfNeeded();
    if (auto* walked = dynamic_cast<INavigationScreen*>(screen.get())) walked->navigate(_navigationChain);
    // Lets the next `draw` scroll the bar to the selected tab.
    invalidate(SELECTED);
    raise(TAB_CHANGED);
}

void TabScreen::updateTitleIfNeeded() {
    const auto* const screen = dynamic_cast<BaseOverlayFrameScreen*>(_screenNavigator->get_activeScreen());
    // Content of another type has no title to take over, so the title becomes null.
    _title = screen ? screen->get_title() : nullptr;
    raise(TITLE_UPDATED);
}

void TabScreen::draw() {
    BaseOverlayFrameScreen::draw();
    // Scrolls only after a change of tab, so that other redraws leave the player's scroll position
    // alone.
    if (auto* tab = _tabBar->get_selectedTab(); tab && isInvalid(SELECTED)) _tabBarContainer->scrollToChild(*tab);
}

}  // namespace korvadia
