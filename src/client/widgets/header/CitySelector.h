#pragma once

#include <vector>

#include "controls/LayoutGroup.h"
#include "foundation/TouchHelper.h"

namespace korvadia {

class Button;
class List;
struct TownVo;

// The active town's name. A swipe or an arrow leads to the player's other towns, which the mediator makes active.
class CitySelector : public LayoutGroup {
public:
    static constexpr const char* MAIN_HEADER_STYLE = "CITY_SELECTOR_MAIN_HEADER_STYLE";
    static constexpr const char* SCREEN_HEADER_STYLE = "CITY_SELECTOR_SCREEN_HEADER_STYLE";

    // All events bubble. This one: the player has chosen a town, by its id; true: the town stands later in the list.
    static constexpr EventId<int, bool> TOWN_SELECTED{"CitySelector.change"};
    static constexpr EventId<> CITY_LIST_TRIGGER{
        "com.dravenholt.korvadia.mvcs.view.general.list.cityselector.city_list_trigger"};
    static constexpr EventId<> JUMP_TO_CITY_TRIGGER{
        "com.dravenholt.korvadia.mvcs.view.general.list.cityselector.jump_to_city_trigger"};

    CitySelector(bool allowDoubleTap, std::string styleName);

    void set_citiesList(const std::vector<Ref<TownVo>>& towns);
    void set_activeTown(const TownVo& town);
    bool get_isListEnabled() const { return _isListEnabled; }
    void set_isListEnabled(bool isEnabled);
    void onTownListUpdated();              // a town's name has changed
    void forgetTap() { _taps.dispose(); }  // forgets a tap that waits for a second one
    void enlargeSwitchButtonHitArea(double touchWidth, double touchHeight);
    // The selector whose names are moving. The page is still the former town's, so only this selector takes touches.
    static const CitySelector* get_moving() { return _moving; }

    void dispose() override;

protected:
    void initialize() override;
    void draw() override;

private:
    Button* addArrow(const char* picture, int step);
    int findPageIndex(int townId) const;
    void showSelectedTown();
    void onScroll();
    void onScrollComplete();

    static inline const CitySelector* _moving = nullptr;

    std::vector<int> _townIds;
    int _selectedTownId = -1;
    int _pageIndex = 0;
    std::optional<int> _goal;  // the page to which the arrows are leading
    bool _isAscending = false;
    bool _isListEnabled = true;
    bool _isJumping = false;  // the list moves, but not by the player

    TouchHelper _taps;
    List* _list;
    Button* _left;
    Button* _right;
};

}  // namespace korvadia
