#pragma once

#include "models/town/ResourcesVo.h"
#include "widgets/resources/ICostDisplay.h"
#include "widgets/resources/ResourcesUi.h"

namespace korvadia {

// A row of costs on a dark ground. What the player can't pay is red, the rest yellow.
class ResourcesWithAvailabilityHighlightUi : public ResourcesUi, public ICostDisplay {
public:
    explicit ResourcesWithAvailabilityHighlightUi(std::string styleName, bool showTime = true,
                                                  bool showBackgroundAndLines = true)
        : ResourcesUi(std::move(styleName), showTime, showBackgroundAndLines) {}

    void set_availableResources(Ref<ResourcesVo> resources) override;
    // Whether the player has enough of these types; no types mean all. Valid once the view is on the stage.
    bool hasEnoughResources(std::span<const std::string_view> types = {});

private:
    std::optional<Color> colorOf(const ResourceItem& item) const override;
    bool isLacking(const ResourceItem& item) const;

    Ref<ResourcesVo> _available;
};

}  // namespace korvadia
