#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/JsonValue.h"

namespace korvadia {

// All settings of the player: those of the device, of the server and for push notifications, and which hints he wants
// to see.
class PlayerSettings {
public:
    using Hints = std::map<std::string, bool, std::less<>>;
    static constexpr std::string_view PUSH_POINTS_CUTOFF = "push_notification_point_cutoff";
    static constexpr std::string_view PUSH_MINUTE_DELAY = "push_notification_minute_delay";

    PlayerSettings();
    PlayerSettings(const PlayerSettings&) = delete;

    // A setting that the record lacks gets no value, and reads as false.
    void set_generalSettings(Json record);
    void set_filterSettings(Json record);
    void set_audioSettings(Json record);
    void set_pushNotificationRemoteSettings(Json record);
    JsonValue get_filterSettings() const;
    JsonValue getBackendFormattedSettings() const;  // in the form in which the server saves them

    // These write and read the copy on the device.
    JsonValue get_playerSettingsCompliantData() const;
    void set_initialData(Json copy);

    bool get_isPushNotificationsActive() const { return _values["active"].flag(); }
    bool get_isPushForIncomingAttack() const { return _values["incoming_attack"].flag(); }
    bool get_isPushForUnitCompleted() const { return _values["unit_completed"].flag(); }
    bool get_isPushForBuildingCompleted() const { return _values["building_completed"].flag(); }
    bool get_isPushForAllBuildingsCompleted() const { return _values["building_all_completed"].flag(); }
    bool get_isPushForResearchCompleted() const { return _values["research_completed"].flag(); }
    bool get_isPushNotificationForIslandQuestsActive() const { return _values["island_quest_emerged"].flag(); }
    bool get_isPushNotificationForNewMessageActive() const { return _values["new_message"].flag(); }
    int get_pushNotificationPointsCutoff() const { return _values[PUSH_POINTS_CUTOFF].integer(); }
    int get_pushNotificationMinuteDelay() const { return _values[PUSH_MINUTE_DELAY].integer(); }
    static bool isPushNumber(std::string_view key) { return key == PUSH_POINTS_CUTOFF || key == PUSH_MINUTE_DELAY; }
    bool get_isAllowedToReceiveMails() const { return _values["may_receive_emails"].flag(); }

    // Until the hints are known, the player is asked before all spending of gold, and sees no notices.
    bool asksBefore(std::string_view goldSpending) const {
        return !_areHintsKnown || hint(goldSpending).value_or(true);
    }
    bool isNoticeDue(std::string_view oneTimeHint) const { return _areHintsKnown && hint(oneTimeHint).value_or(false); }
    void set_hints(Json serversList);
    void changePremiumConfirmation(Json change);  // "type" and "hidden"

    bool soundsEnabled = true;
    double soundVolume = 0.5;
    bool musicEnabled = true;
    double musicVolume = 0.35;
    Hints premiumSettings;                   // true: the question or notice is shown
    Hints premiumSettingsCurrentWorldUsage;  // true: the player can change this setting in this world

private:
    std::optional<bool> hint(std::string_view type) const;

    JsonValue _values = JsonValue::object();
    bool _areHintsKnown = false;
};

// Changes that the player has made on a screen of settings and not saved yet.
class UpdatePlayerSettingsHelper {
public:
    explicit UpdatePlayerSettingsHelper(const PlayerSettings& settings) { resetSettings(settings); }

    void resetSettings(const PlayerSettings& settings);
    void updateProperty(std::string_view propertyID, bool value);
    bool getPropertyValue(std::string_view propertyID) const;

    // of the general settings it has only the changed ones
    const JsonValue& get_updatedSettings() const { return _edited; }
    const JsonValue& get_currentSettings() const { return _loaded; }
    bool get_changeOccured() const { return _changeOccured; }

private:
    JsonValue _edited;
    JsonValue _loaded;
    bool _changeOccured = false;
};

struct SettingPropertyVO {
    std::string label;
    std::string propertyID;
};

// A group of check boxes with a common text.
struct SettingsGroupVO {
    void addSetting(SettingPropertyVO setting) { settings.push_back(std::move(setting)); }

    std::string description;
    std::vector<SettingPropertyVO> settings;
};

struct CheckboxSettingData {
    std::string settingType;
    bool isSettingChecked = false;
};

// Which advisors the server extends automatically when their time has run out.
class AdvisorAutoExtendSettings {
public:
    static AdvisorAutoExtendSettings createFromRawData(Json generalSettings);

    void toggleAutoExtendFor(std::string_view advisorType);
    bool isAutoExtendActiveFor(std::string_view advisorType) const;

private:
    std::map<std::string, bool, std::less<>> _isActive;
};

}  // namespace korvadia
