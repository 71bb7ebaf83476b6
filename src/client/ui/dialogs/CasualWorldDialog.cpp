/*
 * Adds a text in italics below the buttons of a FlexibleDialog. The base has to build its
 * components first, because the text is anchored to its button container.
 */
#include "ui/dialogs/CasualWorldDialog.h"

#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/dialogs/FlexibleDialogData.h"
#include "ui/text/Label.h"

namespace korvadia {

Ref<LayoutableDialog> CasualWorldDialogData::createDialog() const { return make<CasualWorldDialog>(); }

void CasualWorldDialog::addComponents() {
    FlexibleDialog::addComponents();
    const double gap = scaled(20);
    auto* const more = add<Label>("", "ALIGN_CENTER MULTILINE");
    more->set_markup(Markup::written("<i>") + data<CasualWorldDialogData>().additionalDescription +
                     Markup::written("</i>"));
    // Frees the buttons from the lower edge, which the new text takes over.
    _buttonContainer->anchor().bottom(std::nullopt);
    more->anchor().top(gap, _buttonContainer.get()).sides(gap).bottom(gap);
}

}  // namespace korvadia
