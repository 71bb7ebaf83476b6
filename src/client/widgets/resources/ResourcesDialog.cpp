/*
 * Builds the dialog's body from a plate of resource amounts and a centred text, both filled from
 * the dialog's data. The plate takes no touches, and its amounts stay black, so no stock has to be
 * supplied for comparison.
 */
#include "widgets/resources/ResourcesDialog.h"

#include "foundation/device/KorvaDeviceCapabilities.h"
#include "models/town/ResourceDialogData.h"
#include "ui/text/Label.h"
#include "widgets/resources/ResourceItem.h"
#include "widgets/resources/ResourcesLabel.h"
#include "widgets/resources/ResourcesLabelInitializer.h"

namespace korvadia {

Ref<LayoutableDialog> ResourceDialogData::createDialog() const { return make<ResourcesDialog>(); }

void ResourcesDialog::addComponents() {
    FlexibleDialog::addComponents();
    const auto& shown = data<ResourceDialogData>();
    auto* const amounts = addAboveButtons(make<ResourcesLabel>(ResourcesLabel::RESOURCES_BASIC));
    amounts->set_isTextColorAlwaysBlack(true);
    amounts->set_touchable(false);
    amounts->set_height(scaled(ResourcesLabel::DEFAULT_HEIGHT));
    amounts->set_isDisplayingEmptyResources(shown.isDisplayingEmptyResources);
    // Favor is not among the basic tokens. Its item is added only when there is some, or a zero
    // would appear whenever empty resources are displayed.
    if (shown.resources->favor > 0)
        amounts->extendByResource(ResourcesLabelInitializer::createResourcesByType(ResourcesLabel::RESOURCE_FAVOR));
    amounts->set_resources(shown.resources);
    addAboveButtons(make<Label>(shown.buttonDescriptionText, "CALIBRI MULTILINE ALIGN_CENTER NO_GLOW"));
}

}  // namespace korvadia
