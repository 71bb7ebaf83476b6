/*
 * Lays out a row of amounts, with an optional plate behind it and an optional duration below. The
 * items and their texts are set separately; draw pairs the two by index, sizes the plate, then
 * places the row and the duration. Subclasses can choose each item's colour through colorOf.
 */
#include "widgets/resources/ResourcesUi.h"

#include <algorithm>
#include <utility>

#include "ui/times/ConstructionTime.h"
#include "widgets/resources/ResourceItem.h"

namespace korvadia {

ResourcesUi::ResourcesUi(std::string styleName, bool showTime, bool showBackgroundAndLines, Color textColor)
    : PaddedControl(std::move(styleName)), _textColor(textColor) {
    set_touchable(false);
    if (showBackgroundAndLines) {
        _background = add<AssetLoadedScale9Image>("resources_background");
        _topLine = add<AssetLoadedScale3Image>("line_1");
        _bottomLine = add<AssetLoadedScale3Image>("line_1");
    }
    if (showTime) _duration = add<ConstructionTime>("barracks-construction-time");
    _container = add<Container>();
}

ResourcesUi::~ResourcesUi() = default;

void ResourcesUi::set_resourceList(std::vector<Ref<ResourceItem>> items) {
    // _items already holds the new list when the loop runs, so an item in both lists is detached
    // without the flag and added again below.
    for (auto& old : std::exchange(_items, std::move(items))) old->removeFromParent(!std::ranges::count(_items, old));
    for (auto& item : _items) _container->addChild(item);
    invalidate(DATA);
}

RewardIconPosition ResourcesUi::getPositions() const {
    const auto positionOf = [this](std::string_view type) -> std::optional<Point> {
        for (auto& item : _items)
            if (item->resourceType == type) return item->toStage({});
        return {};
    };
    return {positionOf("wood"),    positionOf("stone"),        positionOf("iron"),           positionOf("favor"),
            positionOf("culture"), positionOf("coins_of_war"), positionOf("coins_of_wisdom")};
}

std::optional<Color> ResourcesUi::colorOf(const ResourceItem&) const { return _textColor; }

void ResourcesUi::updateResourceLabels() {
    for (std::size_t i = 0; auto& item : _items) {
        // Items beyond the last text get an empty one, and surplus texts are ignored.
        item->set_text(i < _labelStrings.size() ? _labelStrings[i++] : "");
        if (const auto color = colorOf(*item)) item->set_displayColor(*color);
    }
}

void ResourcesUi::draw() {
    if (isInvalid(DATA)) updateResourceLabels();
    if (_background) layoutPlate();
    const Point row = layoutResources();
    _container->place(_isCentred ? centredIn(get_width(), row.x) : 0,
                      _isVerticallyCentred ? centredIn(get_height(), row.y) : _paddings.top);
    if (!_duration) return;
    if (!_time.empty()) _duration->startAnew(_time);
    _duration->validate();
    _duration->place(centredIn(get_width(), _duration->get_width()),
                     std::trunc(get_height() - _duration->get_height() - _paddings.bottom) +
                         (_bottomLine ? _bottomLine->get_height() : 0));
}

void ResourcesUi::layoutPlate() {
    for (auto* line : {_topLine, _bottomLine}) {
        line->set_width(std::trunc(0.9 * get_width()));
        line->set_x(centredIn(get_width(), line->get_width()));
    }
    _background->set_y(_topLine->get_height());
    _background->resize(get_width(), std::trunc(get_height() - _bottomLine->get_height()));
    _bottomLine->set_y(_background->get_height());
}

Point ResourcesUi::layoutResources() {
    const double width = get_width() - _paddings.left - _paddings.right;
    const double column = _items.empty() ? 0 : std::trunc(width / _items.size());
    double free = width;
    for (auto& item : _items) {
        // When zero values are off, an item is hidden if its amount isn't positive and its text is
        // one character long, as "0" is. An empty text keeps its item visible.
        item->set_visible(_showZeroValues || item->get_amount() > 0 || item->get_text().size() != 1);
        if (item->get_visible()) free -= std::trunc(LayoutItem(*item).width());
    }
    // For a width of 300 and three visible items of 60, free is 120 and the gap 40. The row is
    // then 260 wide, and draw leaves 20 on each side.
    const double gap = _items.empty() || !_isCentred ? 0 : std::trunc(std::max(0.0, free) / _items.size());
    Point size;
    for (double x = 0, columnX = 0; auto& item : _items) {
        // Hidden items use up their column too, which keeps the later ones in place. An item wider
        // than its column pushes the next one on: 130 in a column of 100 puts the second at 130.
        if (!_isCentred) x = std::max(x, std::exchange(columnX, columnX + column));
        if (!item->get_visible()) continue;
        item->set_x(x);
        size = {x + item->get_width(), std::max(size.y, item->get_height())};
        x = size.x + gap;
    }
    return size;
}

}  // namespace korvadia
