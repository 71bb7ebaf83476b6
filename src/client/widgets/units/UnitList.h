#pragma once

#include "ui/scroll/KorvaScrollContainer.h"
#include "widgets/units/UnitSelectors.h"

namespace korvadia {

class CheckboxWithDescription;

// Units in rows that may scroll: as pictures, or as selectors above "Select all units". Kinds without units are hidden
// until the player expands the list. `BaseUnitSelector::SELECTION_UPDATED` comes with every new choice.
class UnitList : public LayoutGroup {
public:
    static constexpr EventId<> UNIT_ITEMS_UPDATED{"UNIT_ITEMS_UPDATED"};  // the tiles were made anew
    static constexpr const char* BACKGROUND_BOX = "BACKGROUND_BOX";
    static constexpr const char* BACKGROUND_BLUE_BANNER = "BACKGROUND_BLUE_BANNER";
    static constexpr const char* BACKGROUND_RED_BANNER = "BACKGROUND_RED_BANNER";

    explicit UnitList(std::string styleName = {});
    ~UnitList() override;

    void set_title(const std::string& title);  // the title on the banner
    void set_unitsList(std::vector<Ref<AUnitVo>> units);
    // the same units, read anew: keeps the player's choice, as far as there are still as many
    void refresh(std::vector<Ref<AUnitVo>> units);
    void set_isUnitSelectable(bool isSelectable);
    void set_isExpandable(bool isExpandable);

    bool get_isAllUnitsSelected() const;
    const std::vector<BaseUnitSelector*>& get_unitSelectors() const { return _selectors; }

    KorvaScrollContainer& get_scroller() const { return *_scroller; }  // to set its policy, bar, gradients and height

    static Ref<Control> unitImageFactory(Ref<AUnitVo> unit);
    static Ref<BaseUnitSelector> unitSelectorFactory(Ref<AUnitVo> unit);

protected:
    void initialize() override;
    virtual Ref<Control> imageOf(const Ref<AUnitVo>& unit) { return unitImageFactory(unit); }

private:
    double addBackground();  // returns the lower edge of the banner
    void rebuildTiles();
    void addExpandButton();
    void onSelectAll();
    void showWhetherAll();

    std::optional<std::vector<Ref<AUnitVo>>> _units;
    std::vector<BaseUnitSelector*> _selectors;
    double _bannerBottom = 0;
    bool _isUnitSelectable = false, _isExpandable = false, _isEmptyUnitVisible = false;

    KorvaScrollContainer* _scroller = add<KorvaScrollContainer>();
    Ref<CheckboxWithDescription> _checkbox;
};

}  // namespace korvadia
