/*
 * Either runs the deed at once or hands it to a dialog, as the player's settings say.
 */
#include "models/player/ConfirmationPrompts.h"

#include "messages/DialogData.h"
#include "messages/ShowDialogSignal.h"
#include "models/player/PlayerSettingsModel.h"

namespace korvadia {

void ConfirmationPrompts::ask(std::string_view type, std::string headline, std::string question,
                              const Callable<>& deed) {
    // An unknown type has no flag set, so its deed runs unasked.
    if (!_settings->get_confirmationPromptSettings().getFlagForType(type)) return deed();
    _showDialog->dispatch(make<DialogData>(std::move(headline), std::move(question), deed));
}

}  // namespace korvadia
