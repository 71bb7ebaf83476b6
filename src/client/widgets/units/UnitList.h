#pragma once

#include "ui/scroll/KorvaScrollContainer.h"
#include "widgets/units/UnitSelectors.h"

namespace korvadia {

class CheckboxWithDescription;

// Units in rows that may scroll: as pictures, or as selectors above "Select all units". Those of which there are none
// are hidden, until the player expands the list. It hears `BaseUnitSelector::SELECTION_UPDATED` for every new choice.
class UnitList : public LayoutGroup {
public:
    static constexpr EventId<> UNIT_ITEMS_UPDATED{"UNIT_ITEMS_UPDATED"};  // its tiles are new
    static constexpr const char* BACKGROUND_BOX = "BACKGROUND_BOX";
    static constexpr const char* BACKGROUND_BLUE_BANNER = "BACKGROUND_BLUE_BANNER";
    static constexpr const char* BACKGROUND_RED_BANNER = "BACKGROUND_RED_BANNER";

    explicit UnitList(std::string styleName = {});
    ~UnitList() override;

    void set_title(const std::string& title);  // on its banner
    void set_unitsList(std::vector<Ref<AUnitVo>> units);
    void refresh(std::vector<Ref<AUnitVo>> units);  // the same read anew: what is chosen stays, as far as it is there
    void set_isUnitSelectable(bool isSelectable);
    void set_isExpandable(bool isExpandable);

    bool get_isAllUnitsSelected() const;
    const std::vector<BaseUnitSelector*>& get_unitSelectors() const { return _selectors; }

    KorvaScrollContainer& get_scroller() const { return *_scroller; }  // for its policy, bar, gradients and height

    static Ref<Control> unitImageFactory(Ref<AUnitVo> unit);
    static Ref<BaseUnitSelector> unitSelectorFactory(Ref<AUnitVo> unit);

protected:
    void initialize() override;
    virtual Ref<Control> imageOf(const Ref<AUnitVo>& unit) { return unitImageFactory(unit); }

private:
    double addBackground();  // gives the lower edge of its banner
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
