/*
 * Names the screens of the settings and defines the values from which a menu of them can be built.
 * A category has a header and a list of entries, and an entry pairs a label with the screen it
 * leads to. The screen's name also serves as the entry's identity.
 */
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/Ref.h"

namespace korvadia {

// The screens of the settings. The first one is the menu, which leads to the others.
struct SettingsScreens {
    static constexpr std::string_view OVERVIEW = "GameSettingsSelectionScreen";
    static constexpr std::string_view EMAIL_NOTIFICATIONS = "GameSettingsRemindersScreen";
    static constexpr std::string_view NOTIFICATIONS = "GameSettingsNotificationsScreen";
    static constexpr std::string_view PUSH_NOTIFICATIONS = "GameSettingsPushNotificationsScreen";
    static constexpr std::string_view PREMIUM_USE = "GameSettingsPemiumUseScreen";
    static constexpr std::string_view SOUND = "GameSettingsSoundScreen";
    static constexpr std::string_view CONFIRMATION_PROMPTS = "ConfirmationPromptsScreen";
    static constexpr std::string_view MAP = "MapSettingsScreen";
    static constexpr std::string_view VALIDATE_EMAIL = "GameSettingsValidateEmailScreen";
    static constexpr std::string_view CHANGE_EMAIL = "GameSettingsChangeEmailScreen";
    static constexpr std::string_view NEW_PASSWORD = "GameSettingsNewPasswordScreen";
    static constexpr std::string_view VACATION = "GameSettingsVacationScreen";
    static constexpr std::string_view VACATION_DETAILS = "GameSettingsVacationDetailsScreen";  // leads back to VACATION
    static constexpr std::string_view DELETE_ACCOUNT = "GameSettingsDeleteAccountScreen";
    static constexpr std::string_view RESTART = "GameSettingsRestartScreen";
};

struct SettingsEntryVo : Counted {
    // Takes over the label but keeps just a view of the screen's name. The constants in
    // SettingsScreens live as long as the program, whereas a view of a temporary string would
    // dangle.
    SettingsEntryVo(std::string text, std::string_view targetScreen)
        : text(std::move(text)), targetScreen(targetScreen) {}
    // The label is ignored, so an entry whose text has changed still counts as the same one.
    bool isSameAs(const SettingsEntryVo& other) const { return targetScreen == other.targetScreen; }

    std::string text;
    std::string_view targetScreen;  // one of SettingsScreens
};

struct SettingsCategoryVo {
    std::string header;
    // Copies of a category share these entries, so a change to an entry shows in all of them.
    std::vector<Ref<SettingsEntryVo>> children;
};

}  // namespace korvadia
