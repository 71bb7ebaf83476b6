/*
 * Shows a table of levels under fixed headers and brings the current level into view. The headers
 * and the rows use the same column layout, and only the list below the headers scrolls. show fills
 * the list and notes the row to scroll to; draw does the scrolling, since it needs the list's
 * height.
 */
#include "widgets/buildings/ScrollableTable.h"

#include "ui/lists/AbstractItemRenderer.h"
#include "ui/lists/BaseList.h"

namespace korvadia {

namespace {

// Used both for the rows' real height and for the scroll position in draw, which would miss the
// row if the two differed.
constexpr int TABLE_ROW_HEIGHT = 46;

Ref<Layout> tableColumns() { return row({.padding = {0, scaled(12)}, .across = Align::center, .isDistributed = true}); }

// A level's row. That of the current level has a plate and an arrow.
class YieldRow : public AbstractItemRenderer<ResourceBuildingSingleLevelVo> {
public:
    explicit YieldRow(int maxLevel) : AbstractItemRenderer(make<AnchorLayout>()), _maxLevel(maxLevel) {
        set_height(scaled(TABLE_ROW_HEIGHT));
        _line->anchor().sides(0).bottom(0);
        _plate->anchor().fill();
        _arrow->anchor().left(scaled(22)).centerY();
        _columns->anchor().fill();
        for (auto& cell : _cells) cell = _columns->add<Label>("", "ALIGN_CENTER NO_GLOW BLACK_TEXT MEDIUM_TEXT");
    }

private:
    void show(const ResourceBuildingSingleLevelVo& level) override {
        // With a maximum of 20, level 20 reads "20 (max.)" and level 19 just "19".
        _cells[0]->set_text(std::to_string(level.level) + (level.level == _maxLevel ? " " + _gettext("(max.)") : ""));
        _cells[1]->set_text(level.production);
        _cells[2]->set_text(level.premiumProduction);
        _plate->set_visible(level.isSelected);
        _arrow->set_visible(level.isSelected);
    }

    const int _maxLevel;
    DisplayObject* _line = add<AssetLoadedScale3Image>("subscreen_h_line");
    DisplayObject* _plate = add<AssetLoadedScale3Image>("list_gradient");
    DisplayObject* _arrow = add<AssetLoadedImage>("communication_arrow");
    LayoutGroup* _columns = add<LayoutGroup>(tableColumns());
    std::array<Label*, 3> _cells;
};

}  // namespace

ScrollableTable::ScrollableTable(const std::array<std::string, 3>& headerValues)
    : LayoutGroup(column({.across = Align::stretch})) {
    auto* headers = add<LayoutGroup>(tableColumns());
    headers->set_background(ground("queue_title_bg"));
    headers->set_height(scaled(56));
    for (const auto& header : headerValues) headers->add<Label>(header, "ALIGN_CENTER NO_GLOW BOLD YELLOW_TEXT");
    _rows = add<List>();
    _rows->anchor().percentHeight(100);
    _rows->set_isSelectable(false);
}

void ScrollableTable::show(const std::vector<Ref<ResourceBuildingSingleLevelVo>>& levels, int maxLevel) {
    // Rows keep their maximum for life, so another maximum needs a new factory. The field starts
    // at -1, so the first real maximum sets one.
    if (std::exchange(_maxLevel, maxLevel) != maxLevel)
        _rows->set_rowFactory(Factory<ItemRenderer>([maxLevel] { return make<YieldRow>(maxLevel); }));
    _rows->refresh(levels);
    const auto current = std::ranges::find_if(levels, [](auto& level) { return level->isSelected; });
    // Without a selected level the first row counts as the current one.
    const int row = current == levels.end() ? 0 : int(current - levels.begin());
    // An unchanged row leaves the scroll position where the player put it.
    if (std::exchange(_currentRow, row) == row) return;
    _rowToShow = row;
    invalidate(LAYOUT);
}

void ScrollableTable::draw() {
    LayoutGroup::draw();
    // Until a height is given the request stays in _rowToShow for a later draw.
    if (!_rowToShow || std::isnan(get_givenHeight())) return;
    const int rowHeight = scaled(TABLE_ROW_HEIGHT), rowsAbove = static_cast<int>(_rows->get_height() / rowHeight / 2);
    const double most =
        std::max(0.0, double(_rows->get_dataProvider()->get_length()) * rowHeight - _rows->get_height());
    // Puts the row near the middle. With rows of 46, a list 460 high and 20 levels, 5 rows go
    // above: row 12 gives (12 - 5) * 46 = 322, row 2 is raised to 0, and row 19 is cut from 644 to
    // the end at 460. The exchange empties the request, so later draws do not scroll again.
    _rows->set_verticalScrollPosition(
        std::clamp(double(*std::exchange(_rowToShow, {}) - rowsAbove) * rowHeight, 0.0, most));
}

}  // namespace korvadia
