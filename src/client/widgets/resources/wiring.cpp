/*
 * Hooks the resource widgets into the application: the dialog gets its mediator, and the two theme
 * setup functions are registered as looks.
 */
#include "foundation/Wiring.h"
#include "ui/dialogs/FlexibleDialogMediator.h"
#include "widgets/resources/ResourcesDialog.h"
#include "widgets/resources/ResourcesInitializer.h"
#include "widgets/resources/ResourcesLabelInitializer.h"

namespace korvadia {

void wireResourceWidgets(Wiring& wiring) {
    wiring.mediator<ResourcesDialog, FlexibleDialogMediator, LayoutableDialog>();
    wiring.looks(ResourcesLabelInitializer::setup);
    wiring.looks(ResourcesInitializer::setup);
}

}  // namespace korvadia
