#pragma once

namespace korvadia {

// What the player wants to be asked before it happens.
struct ConfirmationPromptsSettingsData {
    bool isShowingResourceOverflowPrompt = true;
};

class PlayerSettingsModel {
public:
    ConfirmationPromptsSettingsData confirmationPromptSettings;
    bool isAdminLogin = false;
};

}  // namespace korvadia
