#pragma once

#include "messages/DialogData.h"
#include "models/town/ResourcesVo.h"

namespace korvadia {

// A dialog that shows wood, stone, silver and favor.
struct ResourceDialogData : DialogData {
    ResourceDialogData(std::string headline, std::string copytext, Ref<ResourcesVo> resources)
        : DialogData(std::move(headline), std::move(copytext)), resources(std::move(resources)) {}
    Ref<LayoutableDialog> createDialog() const override;

    Ref<ResourcesVo> resources;
    bool isDisplayingEmptyResources = true;  // also shows amounts of 0
    std::string buttonDescriptionText;       // stands above the buttons
};

}  // namespace korvadia
