#pragma once

#include <optional>

#include "core/Callable.h"
#include "core/SignalMap.h"
#include "models/player/DeviceSettingsData.h"
#include "models/player/PlayerSettings.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class LogErrorSignals;
class PlayerModel;

class PlayerSettingsSignalMap : public ASignalMap {
public:
    static constexpr EventId<const PlayerSettings&> SETTINGS_AVAILABLE{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.SETTINGS_AVAILABLE"};
    static constexpr EventId<const PlayerSettings&> PREMIUM_CONFIRMATION_SETTING_CHANGED{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.PREMIUM_CONFIRM_TYPE_ACTIVATION_CHANGED"};
};

// The player's settings in this world. The device keeps three records for each player; each is read when it is first
// asked for, and is good until he leaves or enters a world.
class PlayerSettingsModel : public BaseModel {
public:
    static constexpr std::string_view SETTINGS_KEY = "settings_key";

    void initialize(Json initialData);
    void reset();

    PlayerSettings& get_playerSettings();
    const ConfirmationPromptsSettingsData& get_confirmationPromptSettings();
    const MapSettingsData& get_mapSettings();
    const AdvisorAutoExtendSettings& get_advisorAutoExtendSettings() const { return _advisorAutoExtendSettings; }
    static std::vector<SettingsGroupVO> get_notificationSettingGroups();
    static SettingsGroupVO get_emailNotificationSettingGroups();

    // To the device.
    void copySettingsToLocalStore();
    void saveConfirmationPromptsSetting(std::string_view settingsType, bool value);
    void saveMapSettings(std::string_view settingsType, bool value);
    Signal<>& get_updateSignal() { return _updateSignal; }  // of the map's settings

    // The hints, which the server keeps. `activated`: the question is asked.
    void getPremiumConfirmationSettings();
    void changePremiumConfirmationSetting(bool activated, std::string_view settingType);
    // For a caller who has set the hint himself. He is also called back when the server refuses.
    void changePremiumConfirmationSettingAndCallCallback(bool activated, std::string_view settingType,
                                                         Callable<> callback);

    void getPlayerSettings();  // anew from the server
    void toggleAdvisorAutoExtension(const std::string& advisorType);
    Signal<const std::string&> advisorToggleAutoExtendSuccess, advisorToggleAutoExtendFailed;

    std::string get_settingsKey() const { return keyOf("_player_settings"); }
    std::string get_confirmationKey() const { return keyOf("_confirmation_settings"); }
    std::string get_mapSettingsKey() const { return keyOf("_map_settings"); }

    bool isAdminLogin = false;

private:
    std::string keyOf(std::string_view record) const;
    void store(const std::string& key, Json record);
    void applySettings(Json settings);
    void onAutoExtensionToggled(Json result, std::string advisorType);
    void onAutoExtensionNotToggled(AError& error, std::string advisorType);
    void onHints(Json hints);
    void onHintChanged(Json, JsonValue change);
    void onSaved(Json, Callable<> callback) { callback(); }
    void onSaveFail(AError& error, Callable<> callback);

    Inject<LogErrorSignals> _logErrorSignals;
    Inject<PlayerModel> _player;
    Inject<PlayerSettingsSignalMap> _signals;

    std::optional<PlayerSettings> _playerSettings;
    std::optional<ConfirmationPromptsSettingsData> _confirmationPromptSettings;
    std::optional<MapSettingsData> _mapSettings;
    AdvisorAutoExtendSettings _advisorAutoExtendSettings;
    Signal<> _updateSignal;
};

}  // namespace korvadia
