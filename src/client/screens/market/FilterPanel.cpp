/*
 * Shows the trade filters in use as a row of removable plates. show() drops those that let
 * everything through, sorts the rest, rebuilds the plates and puts either them or a placeholder
 * text on view. Taps change nothing here: a plate sends its filter with REMOVE_FILTER, the plus
 * button sends SHOW_FILTER_DETAILS, and the panel only changes when its owner calls show() again.
 */
#include "screens/market/FilterPanel.h"

#include <algorithm>

#include "ui/WidgetTools.h"

namespace korvadia {

namespace {

// An active filter. A tap anywhere on it removes it.
class FilterDisplay : public LayoutGroup {
public:
    explicit FilterDisplay(const Ref<FilterData>& filter) : LayoutGroup(make<AnchorLayout>()) {
        auto* const plate = add<KorvaButton>("BACKGROUND_BLUE BORDER_GOLD_THIN");
        plate->set_customTriggered(FilterPanel::REMOVE_FILTER, filter);
        plate->set_name("filter-" + filter->filterType);
        plate->anchor().fill();
        auto* const parts =
            add<LayoutGroup>(row({.gap = scaled(8), .padding = {scaled(8), scaled(14)}, .across = Align::center}));
        // The parts lie above the plate, so they must let touches through; otherwise a tap on the
        // text or an icon wouldn't reach the button.
        parts->set_touchable(false);
        parts->anchor().fill();
        if (filter->get_isResourceFilter()) {
            addIcon(*parts, filter->filterType == FilterData::GET ? "market_receive" : "market_give", 28);
            addIcon(*parts, filter->get_resourceFilterImageTextureName(), 40);
        } else {
            parts->add<Label>(filter->get_formattedText(), "BOLD BLACK_TEXT");
        }
        addIcon(*parts, "ICON_X", 24);
    }

private:
    static void addIcon(LayoutGroup& parts, const std::string& name, int size) {
        parts.add<AssetLoadedImage>(name)->resize(scaled(size), scaled(size));
    }
};

int placeOf(const FilterData& filter) {
    constexpr std::string_view ORDER[] = {FilterData::DELIVERY_TIME, FilterData::RATIO, FilterData::GET,
                                          FilterData::PAY};
    // A type that isn't in ORDER gets 4, the place behind the last, and so sorts to the end.
    return static_cast<int>(std::ranges::find(ORDER, filter.filterType) - ORDER);
}

}  // namespace

FilterPanel::FilterPanel() : LayoutGroup(column({.gap = scaled(4), .across = Align::stretch})) {
    add<Label>(_gettext("Filter"), "BOLD ALIGN_CENTER");
    auto* const line = add<AssetLoadedScale3Image>("ornament_scale3");
    // Flips the ornament upside down in place: with the pivot at the bottom edge, a mirrored y
    // becomes height - y, so the image keeps its box.
    line->set_pivot(0, line->get_height());
    line->set_scaleY(-1);
    line->set_smoothing(false);
    auto* const bar = add<LayoutGroup>(row({.gap = scaled(10), .padding = {0, scaled(10)}, .across = Align::center}));
    _none = bar->add<Label>(_gettext("No filter in use."), "MULTILINE BLACK_TEXT");
    _displays = bar->add<LayoutGroup>(flow({.gap = scaled(5)}));
    for (Control* const part : {static_cast<Control*>(_none), static_cast<Control*>(_displays)})
        part->anchor().percentWidth(100);
    auto* const choose = bar->add<KorvaButton>("BACKGROUND_BLUE BORDER_GOLD_THIN ICON_PLUS IS_SQUARE");
    choose->set_name("filters");
    choose->set_customTriggered(SHOW_FILTER_DETAILS);
    show({}, false);
}

void FilterPanel::show(std::vector<Ref<FilterData>> filters, bool isGoldTradable) {
    // Gold decides which value means no limit. If gold can be traded, a filter set to ALL_BUT_GOLD
    // does narrow the list, so it stays on view.
    const auto all = isGoldTradable ? FilterData::ALL : FilterData::ALL_BUT_GOLD;
    std::erase_if(filters, [&](auto& filter) { return filter->filteredResourceType == all; });
    std::ranges::sort(filters, {}, [](auto& filter) { return placeOf(*filter); });
    _displays->removeChildren(true);
    for (const auto& filter : filters) _displays->add<FilterDisplay>(filter);
    setShown(*_displays, !filters.empty());
    setShown(*_none, filters.empty());
}

}  // namespace korvadia
