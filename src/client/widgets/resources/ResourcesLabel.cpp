/*
 * Shows a cost on a tiled plate, with its items spread evenly and centred. Setters mark the data
 * as changed; draw then writes texts and colours first and lays out afterwards, since the layout
 * skips hidden items and measures the new texts. Subclasses can extend refreshLayout and use
 * layoutTab to hang a tab on the lower edge.
 */
#include "widgets/resources/ResourcesLabel.h"

#include <algorithm>

#include "assets/AssetLoadedScale9Image.h"
#include "assets/LayoutHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "models/town/ResourcesVo.h"
#include "ui/WidgetTools.h"
#include "widgets/resources/ResourceItem.h"

namespace korvadia {

ResourcesLabel::ResourcesLabel(std::string styleName)
    : Control(std::move(styleName)), _frame(add<AssetLoadedScale9Image>("bg_resources")), _container(add<Container>()) {
    _frame->set_isTiled(true);
}

ResourcesLabel::~ResourcesLabel() = default;

void ResourcesLabel::set_resources(Ref<ResourcesVo> resources) {
    // The cost is copied, so later changes to the caller's record don't reach the label. The
    // available stock is shared instead, and a change in it shows at the next refresh of the data.
    _resources = resources ? resources->clone() : nullptr;
    invalidate(DATA);
}

void ResourcesLabel::set_availableResources(Ref<ResourcesVo> resources) {
    _available = std::move(resources);
    invalidate(DATA);
}

void ResourcesLabel::extendByResource(Ref<ResourceItem> item) {
    // Hidden until refreshData has given it a text and decided whether it shows.
    item->set_visible(false);
    _items.push_back(item);
    _container->addChild(item);
    invalidate(DATA);
}

void ResourcesLabel::draw() {
    if (isInvalid(DATA)) refreshData();
    if (isInvalid(DATA | SIZE)) refreshLayout();
}

void ResourcesLabel::refreshData() {
    const auto amountIn = [](const Ref<ResourcesVo>& resources, const ResourceItem& item) {
        return resources ? resources->getResourceAmount(item.resourceType) : 0;
    };
    for (auto& item : _items) {
        const int amount = amountIn(_resources, *item);
        item->set_visible(_isDisplayingEmptyResources || amount > 0);
        if (!item->get_visible()) continue;
        // With no stock set, the available amount counts as 0, so a positive cost is red unless
        // the text is kept black.
        const bool isLacking = amount > 0 && amount > amountIn(_available, *item) && !_isTextColorAlwaysBlack;
        item->set_text(std::to_string(amount));
        item->set_displayColor(isLacking ? TextFormatPool::DARK_RED : TextFormatPool::BLACK);
    }
}

void ResourcesLabel::refreshLayout() {
    _frame->resize(get_width(), get_height());
    std::vector<ResourceItem*> shown;
    int widths = 0;
    for (auto& item : _items) {
        if (!item->get_visible()) continue;
        item->validate();
        widths += static_cast<int>(item->get_width());
        shown.push_back(item.get());
    }
    const int most = scaled(MAX_RESOURCE_PADDING), space = static_cast<int>(get_width()) - most;
    const int gaps = static_cast<int>(shown.size()) - 1;
    // At a scale of 1 and a width of 505, space is 435. Three items of 300 together get gaps of
    // (435 - 300) / 2 = 67; at 240 together, the 97 is capped at 70.
    const int gap = gaps > 0 ? std::min(most, (space - widths) / gaps) : 0;
    Point size;
    for (int x = 0; auto* item : shown) {
        item->place(x, 0);
        size = {x + item->get_width(), std::max(size.y, item->get_height())};
        x = static_cast<int>(size.x) + gap;
    }
    _container->place(centredIn(get_width(), size.x), centredIn(get_height(), size.y));
}

void ResourcesLabel::layoutTab(DisplayObject& tab, Control& content, double leastWidth) {
    content.validate();
    tab.set_width(std::max(leastWidth, content.get_width() + scaled(20)));
    // The tab's middle lies 6 design pixels above the lower edge.
    tab.place(centredIn(get_width(), tab.get_width()), std::trunc(get_height() - scaled(6) - tab.get_height() / 2));
    LayoutHelper::centerAlignHorizontally(content, tab);
    LayoutHelper::centerAlignVertically(content, tab);
}

}  // namespace korvadia
