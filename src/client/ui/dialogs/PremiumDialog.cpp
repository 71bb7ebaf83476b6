/*
 * Adds to the flexible dialog a check box with which the player can decline further questions of
 * the same kind, and writes each change of it straight into the data.
 */
#include "ui/dialogs/PremiumDialog.h"

#include "foundation/texts/Underscore.h"
#include "ui/dialogs/PremiumDialogData.h"
#include "ui/forms/FormCheck.h"
#include "ui/forms/KorvaFormTheme.h"

namespace korvadia {

Ref<LayoutableDialog> PremiumDialogData::createDialog() const { return make<PremiumDialog>(); }

void PremiumDialog::addComponents() {
    FlexibleDialog::addComponents();
    const auto& spending = data<PremiumDialogData>();
    // Without a key there is nothing to keep the choice under, so no box appears and _checkbox
    // stays null.
    if (spending.autoAcceptKey.empty()) return;
    _checkbox = addAboveButtons(make<FormCheck>(KorvaFormTheme::FORM_CHECK_CALIBRI_SMALL));
    _checkbox->set_label(spending.autoAcceptLabel.empty() ? _gettext("Do not show this window anymore")
                                                          : spending.autoAcceptLabel);
    _checkbox->on(CHANGE, this, &PremiumDialog::onChange);
}

// Inverted, since the setter takes whether the player is still asked: a ticked box passes false.
void PremiumDialog::onChange() { data<PremiumDialogData>().set_canAutoAccept(!_checkbox->get_isSelected()); }

}  // namespace korvadia
