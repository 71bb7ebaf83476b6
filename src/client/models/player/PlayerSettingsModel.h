#pragma once

#include <map>
#include <optional>

#include "core/Callable.h"
#include "core/SignalMap.h"
#include "models/player/AccountData.h"
#include "models/player/DeviceSettingsData.h"
#include "models/player/PlayerSettings.h"
#include "models/player/SettingsMenu.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class ApiRequest;
class LogErrorSignals;
class PlayerLedgerModel;
class PlayerModel;

class PlayerSettingsSignalMap : public ASignalMap {
public:
    static constexpr EventId<const PlayerSettings&> SETTINGS_AVAILABLE{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.SETTINGS_AVAILABLE"};
    static constexpr EventId<const PlayerSettings&> SAVE_SETTINGS_ERROR{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.SAVE_SETTINGS_ERROR"};
    // the push settings have been read: the other signals may come before those are known
    static constexpr EventId<const PlayerSettings&> PUSH_SETTINGS_AVAILABLE{"pushSettingsAvailable"};
    static constexpr EventId<const PlayerSettings&> PUSH_NOTIF_TYPE_ACTIVATION_CHANGED{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.PUSH_NOTIF_TYPE_ACTIVATION_CHANGED"};
    static constexpr EventId<const PlayerSettings&> PREMIUM_CONFIRMATION_SETTING_CHANGED{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.PREMIUM_CONFIRM_TYPE_ACTIVATION_CHANGED"};
    static constexpr EventId<> SETTING_CATEGORIES_AVAILABLE{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.SETTING_CATEGORIES_AVAILABLE"};
    static constexpr EventId<Ref<EmailStatusVo>> EMAIL_STATUS_AVAILABLE{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.EMAIL_STATUS_AVAILABLE"};
    static constexpr EventId<> EMAIL_VALIDATED{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.EMAIL_VALIDATED"};
    static constexpr EventId<> RESEND_VALIDATION_EMAIL{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.RESEND_VALIDATION_EMAIL"};
    static constexpr EventId<> PASSWORD_CHANGE_RESPONSE{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.PASSWORD_CHANGE_RESPONSE"};
    static constexpr EventId<> REQUEST_RESTART_RESPONSE{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.REQUEST_RESTART_RESPONSE"};
    static constexpr EventId<> DELETE_ACCOUNT_RESPONSE{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.DELETE_ACCOUNT_RESPONSE"};
    static constexpr EventId<Ref<VacationVo>> VACATION_DATA_AVAILABLE{
        "com.dravenholt.korvadia.signal.PlayerSettingsSignalMap.VACATION_DATA_AVAILABLE"};
};

// The player's settings in this world. The device keeps three records for each player. Each is read when it is first
// needed, and again after the player has left or entered a world.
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

    // These store settings on the device.
    void copySettingsToLocalStore();
    void saveConfirmationPromptsSetting(std::string_view settingsType, bool value);
    void saveMapSettings(std::string_view settingsType, bool value);
    Signal<>& get_updateSignal() { return _updateSignal; }  // raised when the map's settings have changed

    // The questions and notices, which the server keeps as hints. `activated`: the player wants to see the hint.
    void getPremiumConfirmationSettings();
    void changePremiumConfirmationSetting(bool activated, std::string_view settingType);
    void noteSeen(std::string_view hint);  // for a notice that is shown only once
    // For a caller that has already changed the hint in PlayerSettings. `callback` is also called if the server refuses
    // the change.
    void changePremiumConfirmationSettingAndCallCallback(bool activated, std::string_view settingType,
                                                         Callable<> callback);

    // Settings that the server keeps. If a change fails, the screens are told the old values, and then what the server
    // has if only the answer may have been lost.
    void getPlayerSettings() { readPlayerSettings(++_lastQuestion); }
    void savePlayerSettings(const JsonValue& changes);  // takes the changes of an UpdatePlayerSettingsHelper
    void getPushNotificationSettings() { readPushSettings(++_lastQuestion); }
    void changePushNotificationSetting(bool isActive, std::string_view settingType, int value);
    // if another device has already changed the setting, this only shows the change
    void toggleAdvisorAutoExtension(const std::string& advisorType);
    Signal<const std::string&> advisorToggleAutoExtendSuccess, advisorToggleAutoExtendFailed;

    // The account.
    std::vector<SettingsCategoryVo> get_settingGroups();  // the settings that this kind of account has
    void getEmailSettings();
    const std::string& get_playerEmail() const { return _playerEmail; }
    bool hasGuestEmail() const;
    void getEmailStatus();
    void changeEmail(const std::string& newEmail, const std::string& password);
    void validateEmail(const std::string& code);
    void resendValidationEmail();
    void changePassword();
    void requestRestart(const std::string& password, bool isConfirmed);
    void deleteAccount(const std::string& password);
    void getVacation();
    void readVacationAhead(Callable<> order);
    void startVacation();
    void buyVacationDays(int days, int gold);

    std::string get_settingsKey() const { return keyOf("_player_settings"); }
    std::string get_confirmationKey() const { return keyOf("_confirmation_settings"); }
    std::string get_mapSettingsKey() const { return keyOf("_map_settings"); }

    bool isAdminLogin = false;

private:
    std::string keyOf(std::string_view record) const;
    void store(const std::string& key, Json record);
    // Several changes can be under way at once. True: a later question about `subject` was answered before this one.
    // Then only a new question tells which change the server took last: "Retry" may have sent an old one again.
    bool isOvertaken(const std::string& subject, int number);
    void applySettings(Json settings);
    void takeSettings(Json settings, int number);
    void readPlayerSettings(int number);
    void onSettingsNotSaved(AError& error, int number);
    void readPushSettings(int number);
    void onPushSettings(Json answer, int number, EventId<const PlayerSettings&> event);
    void onPushSettingNotChanged(AError& error, int number);
    void switchAutoExtension(const std::string& advisorType);
    void onAutoExtensionToggled(Json result, std::string advisorType);
    void onAutoExtensionNotToggled(AError& error, std::string advisorType);
    void onHints(Json hints, int changesBefore);
    void onHintChanged(Json, JsonValue change, int number);
    void onHintNotChanged(AError& error);
    void onSaved(Json, Callable<> callback) { ++_hintChanges, callback(); }
    void onSaveFail(AError& error, Callable<> callback);

    void order(ApiRequest request, EventId<> event);
    void takeVacation(ApiRequest request, Callable<> onEnd = {});
    void onEmailSettings(Json answer);
    void onEmailStatus(Json answer);

    Inject<PlayerLedgerModel> _ledger;
    Inject<LogErrorSignals> _logErrorSignals;
    Inject<PlayerModel> _player;
    Inject<PlayerSettingsSignalMap> _signals;

    std::optional<PlayerSettings> _playerSettings;
    std::optional<ConfirmationPromptsSettingsData> _confirmationPromptSettings;
    std::optional<MapSettingsData> _mapSettings;
    AdvisorAutoExtendSettings _advisorAutoExtendSettings;
    std::string _playerEmail;
    bool _isEmailValidated = false;
    int _lastQuestion = 0;
    int _hintChanges = 0;  // how often the server has switched a question about gold, or a hint
    std::map<std::string, int, std::less<>> _lastAnswers;  // the number of the latest answered question, by subject
    Signal<> _updateSignal;
};

}  // namespace korvadia
