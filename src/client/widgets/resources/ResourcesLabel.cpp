#include "widgets/resources/ResourcesLabel.h"

#include <algorithm>

#include "assets/AssetLoadedScale9Image.h"
#include "assets/LayoutHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "models/town/ResourcesVo.h"
#include "ui/text/TextFormatPool.h"
#include "widgets/resources/ResourceItem.h"

namespace korvadia {

ResourcesLabel::~ResourcesLabel() = default;

void ResourcesLabel::set_resources(Ref<ResourcesVo> resources) {
    _resources = std::move(resources);
    invalidate(DATA);
}

void ResourcesLabel::set_availableResources(Ref<ResourcesVo> resources) {
    _available = std::move(resources);
    invalidate(DATA);
}

void ResourcesLabel::extendByResource(Ref<ResourceItem> item) {
    item->set_visible(false);
    _items.push_back(item);
    if (_container) _container->addChild(item);
}

void ResourcesLabel::initialize() {
    _frame = add<AssetLoadedScale9Image>("bg_resources");
    _frame->set_isTiled(true);
    _container = add<Container>();
    for (auto& item : _items) _container->addChild(item);
}

void ResourcesLabel::draw() {
    if (isInvalid(DATA)) refreshData();
    if (isInvalid(DATA | SIZE)) refreshLayout();
}

void ResourcesLabel::refreshData() {
    constexpr Color RED = 0xFF0000;
    const auto amountIn = [](const Ref<ResourcesVo>& resources, const ResourceItem& item) {
        return resources ? resources->getResourceAmount(item.resourceType) : 0;
    };
    for (auto& item : _items) {
        const int amount = amountIn(_resources, *item);
        item->set_visible(_isDisplayingEmptyResources || amount > 0);
        if (!item->get_visible()) continue;
        const bool isLacking = amount > 0 && amount > amountIn(_available, *item) && !_isTextColorAlwaysBlack;
        item->set_text(std::to_string(amount));
        item->set_displayColor(isLacking ? RED : TextFormatPool::BLACK);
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
    const int gap = gaps > 0 ? std::min(most, (space - widths) / gaps) : 0;
    int x = 0;
    for (auto* item : shown) {
        item->place(x, 0);
        x = static_cast<int>(x + item->get_width()) + gap;
    }
    LayoutHelper::centerElementInContainerHorizontally(*_container, *this);
    LayoutHelper::centerElementInContainerVertically(*_container, *this);
}

}  // namespace korvadia
