/*
 * Shows units as tiles in a scroller, either plain pictures or selectors, and rebuilds the tiles
 * when the list, the mode or the expanded state changes. The choice itself lies in the `count` of
 * each unit's record, so it outlives a rebuild from the same records. Selectors report a choice by
 * an event that bubbles up here, where the check box is brought in line; the check box in turn
 * writes to every selector and raises the same event once. Nothing is built until there is a list.
 */
#include "widgets/units/UnitList.h"

#include <algorithm>

#include "assets/BevelImage.h"
#include "ui/choices/CheckboxWithDescription.h"

namespace korvadia {

UnitList::UnitList(std::string styleName) : LayoutGroup(make<AnchorLayout>(), std::move(styleName)) {
    _scroller->anchor().top(0).sides(0);
    on(BaseUnitSelector::SELECTION_UPDATED, this, &UnitList::showWhetherAll);
}

UnitList::~UnitList() = default;

void UnitList::initialize() {
    // The banner comes first, as rebuildTiles needs its lower edge for the padding. A list that
    // was set earlier is laid out again here.
    _bannerBottom = addBackground();
    rebuildTiles();
}

double UnitList::addBackground() {
    const auto background = make<LayoutGroup>(make<AnchorLayout>());
    set_background(background);
    if (hasStyle(BACKGROUND_BOX)) background->add(ground("quest_bg_tasks"))->anchor().fill();
    const bool isBlue = hasStyle(BACKGROUND_BLUE_BANNER);
    if (!hasStyle(BACKGROUND_RED_BANNER) && !isBlue) return 0;
    auto* banner = background->add<AssetLoadedScale3Image>(isBlue ? "units_banner_blue" : "units_banner_red");
    banner->anchor().top(-scaled(9)).sides(-scaled(15));
    // The banner begins scaled(9) above the list, so its lower edge is that much less than its
    // height. At a scale of 1, a banner 60 high gives 51, which beats the usual padding of 40 in
    // rebuildTiles.
    return banner->get_height() - scaled(9);
}

void UnitList::set_title(const std::string& title) {
    add<Label>(title, "TRAJAN MEDIUM_TEXT YELLOW_TEXT ALIGN_CENTER")->anchor().top(scaled(6)).sides(scaled(10));
}

void UnitList::set_unitsList(std::vector<Ref<AUnitVo>> units) {
    _units = std::move(units);
    rebuildTiles();
}

// While the list has the same kinds of units, their tiles stay, as the player may be typing an amount in one.
void UnitList::refresh(std::vector<Ref<AUnitVo>> units) {
    if (!_units) return set_unitsList(std::move(units));
    // Carries the choice over to the new records, cut to what is left: 8 chosen of 10 become 5 if
    // only 5 remain.
    for (const auto& unit : units)
        for (const auto& before : *_units)
            if (before->id == unit->id) unit->count = std::min(before->count, unit->total);
    // Whether a kind has units is part of the comparison, as rebuildTiles leaves out kinds without
    // any while the list is not expanded.
    const auto isSameKind = [](const Ref<AUnitVo>& before, const Ref<AUnitVo>& now) {
        return before->id == now->id && (before->total > 0) == (now->total > 0);
    };
    if (!std::ranges::equal(*_units, units, isSameKind)) return set_unitsList(std::move(units));
    // Searched by id, not by position, as hidden kinds have no selector. The search finds a unit
    // each time, since both lists were just found to have the same ids.
    for (auto* const selector : _selectors)
        selector->set_unitData(*std::ranges::find(units, selector->get_unitData()->id, &AUnitVo::id));
    _units = std::move(units);
    showWhetherAll();
}

void UnitList::set_isUnitSelectable(bool isSelectable) {
    if (std::exchange(_isUnitSelectable, isSelectable) == isSelectable) return;
    // Made at the first need and then kept in _checkbox, so leaving the selectable mode only takes
    // it off the display.
    if (!_checkbox) {
        _checkbox = make<CheckboxWithDescription>(_gettext("Select all units"));
        _checkbox->anchor().top(0, _scroller).sides(scaled(20)).bottom(scaled(20));
        _checkbox->on(CheckboxWithDescription::CHECKBOX_SELECTION_CHANGED, this, &UnitList::onSelectAll);
    }
    if (isSelectable)
        addChild(_checkbox);
    else
        _checkbox->removeFromParent();
    rebuildTiles();
}

void UnitList::set_isExpandable(bool isExpandable) {
    if (std::exchange(_isExpandable, isExpandable) != isExpandable) rebuildTiles();
}

bool UnitList::get_isAllUnitsSelected() const { return _checkbox && _checkbox->get_isCheckboxSelected(); }

void UnitList::showWhetherAll() {
    if (!_checkbox) return;
    // A kind with a total of 0 counts as chosen, so an expanded list with empty kinds can still be
    // complete.
    const auto isChosen = [](const BaseUnitSelector* selector) {
        return selector->get_selectedAmount() >= selector->get_unitData()->total;
    };
    // all_of is true for no selectors at all, hence the test for an empty list.
    _checkbox->set_isCheckboxSelected(!_selectors.empty() && std::ranges::all_of(_selectors, isChosen));
}

Ref<Control> UnitList::unitImageFactory(Ref<AUnitVo> unit) {
    auto frame = make<BevelImage>();
    frame->set_bevelTextureName(BevelImage::FLAT_FRAME);
    frame->set_scaledInnerDisplayObject(make<UnitImage>(std::move(unit)), scaled(4));
    return frame;
}

Ref<BaseUnitSelector> UnitList::unitSelectorFactory(Ref<AUnitVo> unit) {
    if (as<UnitHeroVo>(unit)) return make<HeroUnitSelector>(std::move(unit));
    return make<StandardUnitSelector>(std::move(unit));
}

void UnitList::rebuildTiles() {
    // Lets the setters be called before there are units; the first list then brings the tiles with
    // all settings in force.
    if (!_units) return;
    _scroller->set_layout(
        tiles({.gap = scaled(_isUnitSelectable ? 10 : 20),
               .padding = {std::max<double>(scaled(40), _bannerBottom), scaled(10), scaled(40), scaled(10)},
               .align = Align::center}));
    // These are plain pointers to children of the scroller, so they are dropped before the
    // children are removed.
    _selectors.clear();
    _scroller->removeChildren(true);
    for (auto& unit : *_units) {
        if (unit->total <= 0 && !_isEmptyUnitVisible) continue;
        if (_isUnitSelectable)
            _selectors.push_back(_scroller->add(unitSelectorFactory(unit)));
        else
            _scroller->add(imageOf(unit));
    }
    showWhetherAll();
    raise(UNIT_ITEMS_UPDATED);
    if (_isExpandable) addExpandButton();
}

void UnitList::addExpandButton() {
    auto* button = _scroller->add<KorvaButton>(std::string("BACKGROUND_BLUE BORDER_GOLD_THIN IS_SQUARE ") +
                                               (_isEmptyUnitVisible ? "ICON_MINUS" : "ICON_PLUS"));
    button->on(TRIGGERED, this, [this] {
        _isEmptyUnitVisible = !_isEmptyUnitVisible;
        rebuildTiles();
    });
}

void UnitList::onSelectAll() {
    // set_selectedAmount raises no event, so the check box keeps its state during the loop and
    // listeners hear of one change, not one for each selector.
    for (auto* selector : _selectors)
        selector->set_selectedAmount(get_isAllUnitsSelected() ? selector->get_unitData()->total : 0);
    raise(BaseUnitSelector::SELECTION_UPDATED);
}

}  // namespace korvadia
