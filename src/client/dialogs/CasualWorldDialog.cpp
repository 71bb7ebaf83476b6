/*
 * Extends the flexible dialog with an additional description in italics, placed below the buttons.
 */
#include "dialogs/CasualWorldDialog.h"

#include "dialogs/FlexibleDialogData.h"
#include "foundation/KorvaDeviceCapabilities.h"
#include "ui/KorvaTextFieldTextRenderer.h"

namespace korvadia {

Ref<LayoutableDialog> CasualWorldDialogData::createDialog() const { return make<CasualWorldDialog>(); }

void CasualWorldDialog::addComponents() {
    // Must come first, as the button container used below has to exist.
    FlexibleDialog::addComponents();
    const double gap = scaled(20);
    auto* const more = add<KorvaTextFieldTextRenderer>(
        "<i>" + data<CasualWorldDialogData>().additionalDescription + "</i>", "ALIGN_CENTER MULTILINE");
    more->set_isHTML(true);
    // Frees the container from the bottom edge, where the description is now anchored.
    _buttonContainer->anchor().bottom(std::nullopt);
    more->anchor().top(gap, _buttonContainer.get()).sides(gap).bottom(gap);
}

}  // namespace korvadia
