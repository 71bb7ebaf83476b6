/*
 * Colours a row's costs by comparing each amount with the player's stock. The amounts are read
 * back from the item texts, so the comparison needs updateResourceLabels to have run.
 */
#include "widgets/resources/ResourcesWithAvailabilityHighlightUi.h"

#include <algorithm>

#include "widgets/resources/ResourceItem.h"

namespace korvadia {

void ResourcesWithAvailabilityHighlightUi::set_availableResources(Ref<ResourcesVo> resources) {
    _available = std::move(resources);
    invalidate(DATA);
}

bool ResourcesWithAvailabilityHighlightUi::hasEnoughResources(std::span<const std::string_view> types) {
    // The texts may not have been drawn yet, and isLacking reads them.
    updateResourceLabels();
    return std::ranges::none_of(_items, [&](auto& item) {
        return isLacking(*item) && (types.empty() || std::ranges::count(types, item->resourceType));
    });
}

std::optional<Color> ResourcesWithAvailabilityHighlightUi::colorOf(const ResourceItem& item) const {
    if (!_available) return {};
    return isLacking(item) ? TextFormatPool::RED : TextFormatPool::YELLOW;
}

bool ResourcesWithAvailabilityHighlightUi::isLacking(const ResourceItem& item) const {
    // A negative stock counts as 0, so a cost of 0 is never lacking.
    return _available && item.get_amount() > std::max(0, _available->getResourceAmount(item.resourceType));
}

}  // namespace korvadia
