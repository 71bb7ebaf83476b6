#pragma once

#include "controls/ScrollContainer.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"
#include "ui/navigation/KorvaTabBar.h"

namespace korvadia {

// A screen of the overlay frame with tabs: along the top on a tall stage, otherwise down the left side. A subclass adds
// its tabs in the constructor; its mediator adds those that depend on the world in `preRegister`.
class TabScreen : public BaseOverlayFrameScreen {
public:
    // Bubbles at the start of every navigation, before the tab is chosen.
    static constexpr EventId<const Ref<NavigationChain>&> REQUEST_DATA{"TabScreen_REQUEST_DATA"};
    static constexpr EventId<> TITLE_UPDATED{"TITLE_UPDATED"};
    static constexpr EventId<> TAB_CHANGED{"TAB_CHANGED"};

    TabScreen();

    void addTab(Ref<TabData> tab);  // ignored if there is a tab of this id
    void removeTab(int index) { _tabBar->removeTab(index); }
    TabData& getTabDataFor(std::string_view id) const;
    const std::string& get_activeTabId() const { return _screenNavigator->get_activeScreenID(); }

    void navigate(const Ref<NavigationChain>& chain) override;
    void updateTitleIfNeeded();

    static bool get_shouldUseHorizontalLayout();

    std::string initialTabId;  // replaces the tab that a chain names
    // Settings that the mediator passes to the frame.
    int topOffset = -1;
    bool isTownChangePossible = false;

protected:
    void draw() override;
    void allowTownChange();  // with the frame below the town selector

    ScrollContainer* const _tabBarContainer;
    KorvaTabBar* const _tabBar;
    ScreenNavigator* const _screenNavigator;

private:
    Ref<TabData> findTab(std::string_view id) const;
    void showSelectedTab();

    std::vector<Ref<TabData>> _tabs;
};

}  // namespace korvadia
