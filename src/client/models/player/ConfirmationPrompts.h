#pragma once

#include <string>

#include "core/Callable.h"
#include "core/Inject.h"
#include "models/player/DeviceSettingsData.h"

namespace korvadia {

class PlayerSettingsModel;
class ShowDialogSignal;

// Asks the player before something is done, unless he has switched off that question:
//     _prompts->ask(ConfirmationPromptsSettingsData::DELETE_POST, _gettext("Delete post"), …, {this, &Self::remove});
class ConfirmationPrompts {
public:
    void ask(std::string_view type, std::string headline, std::string question, const Callable<>& deed);

private:
    Inject<PlayerSettingsModel> _settings;
    Inject<ShowDialogSignal> _showDialog;
};

}  // namespace korvadia
