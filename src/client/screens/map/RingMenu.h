/*
 * Shows the actions for one map element as buttons in a ring, over a background and beside a panel
 * of details. The mediator's setup handler fills in the target, the details, the selection key and
 * the button list, while separate signals open and close the menu. A tapped button reaches the
 * mediator as ACTION_TRIGGERED with its action's data.
 */
#pragma once

#include "models/map/TargetElementVO.h"
#include "screens/map/RingMenuParts.h"
#include "stage/Tween.h"
#include "ui/navigation/NavigableViews.h"

namespace korvadia {

// The actions on a town, a village or a temple, in a ring round the middle of the map.
class RingMenu : public Control, public IMultiViewstateable {
public:
    // Both events bubble.
    static constexpr EventId<const RingMenuButtonVo&> ACTION_TRIGGERED{"ringMenuActionTriggered"};
    static constexpr EventId<bool> RINGMENU_ANIMATION_STATUS_CHANGE{"ringMenuAnimationStatusChangedEvent"};

    RingMenu();

    // The mediator may change its name after a tap, and passes this same object on as the deep
    // link data of the next screen.
    Ref<TargetElementVO> targetElement;
    void set_selectedItemType(std::string selectionKey) { _selectedItemType = std::move(selectionKey); }
    // Compares the whole key, so "townconquered" doesn't match "townconqueredACTIVE".
    bool isItemTypeSelected(std::string_view selectionKey) const { return _selectedItemType == selectionKey; }
    void set_detailUiElementData(const Ref<MapElementDetailDataVo>& details);
    void set_ringMenuButtonVoList(std::vector<RingMenuButtonVo> actions);

    void open();
    void close();
    bool get_isCurrentlyOpen() const { return _isOpen; }
    void setClosedAfterBackNavigation();
    void onSwitchViewState(const NavigationChain& currentView) override;

    void dispose() override;

private:
    void initialize() override;
    void draw() override;
    Point placeOfButton(int index) const;
    void beginAnimation(void (RingMenu::*completion)());
    Tween* animate(DisplayObject* view, double at, double seconds, Ease ease = ease::exponentialInOut);
    void onOpened();
    void onClosed();
    void onTouch(const Touches& touches);

    // Members are initialised in the order of declaration, so these four lines also set the order
    // of the children: the background first, the close button last.
    RingMenuBackground* const _background = add<RingMenuBackground>();
    MapElementInfoUi* const _detailUi = add<MapElementInfoUi>();
    Container* const _itemContainer = add<Container>();
    RingMenuCloseButton* const _ringMenuCenterCloseButton = add<RingMenuCloseButton>();

    std::string _selectedItemType;
    std::vector<RingMenuButtonVo> _ringMenuButtonVoList;
    Ref<Timeline> _timeLine;  // null: the menu was never opened
    Point _centre;
    int _radius = 0;
    bool _isOpen = false;
};

}  // namespace korvadia
