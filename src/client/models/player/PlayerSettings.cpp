/*
 * Holds the player's settings and converts them between the server's records, the copy on the
 * device and the form that is sent back. Most lie in one flat store, `_values`, and the key lists
 * decide which of them are read, copied or sent; sound and premium hints have fields of their own.
 * UpdatePlayerSettingsHelper collects edits on top of a loaded state, and
 * AdvisorAutoExtendSettings keeps one switch for each advisor.
 */
#include "models/player/PlayerSettings.h"

#include <algorithm>
#include <span>

#include "models/premium/DataAdvisor.h"

namespace korvadia {

namespace {

using SettingKeys = std::span<const std::string_view>;

// A general setting has to be listed here to be read from a record, kept on the device and sent
// back.
constexpr std::string_view GENERAL_SETTINGS[] = {"notification_on_build_finished",
                                                 "notification_on_all_build_finished",
                                                 "notification_phoenician_salesman",
                                                 "report_spells_from_myself",
                                                 "report_arriving_support",
                                                 "report_returning_support",
                                                 "notification_block_invitation",
                                                 "use_localstore",
                                                 "timezone",
                                                 "reminder_on_new_report",
                                                 "reminder_on_build_finished",
                                                 "reminder_on_new_message",
                                                 "auto_open_townindex",
                                                 "award_filter"};
// Read and copied to the device like the general settings, but left out by
// getBackendFormattedSettings().
constexpr std::string_view UNSAVED_GENERAL_SETTINGS[] = {"may_receive_emails"};
constexpr std::string_view FILTER_SETTINGS[] = {"trade", "animated_combat"};
constexpr std::string_view PUSH_SETTINGS[] = {"active",
                                              "incoming_attack",
                                              "unit_completed",
                                              "building_completed",
                                              "building_all_completed",
                                              "research_completed",
                                              "island_quest_emerged"};
// These settings have no default, and aren't copied to the device.
constexpr std::string_view SERVERS_PUSH_SETTINGS[] = {"new_message", PlayerSettings::PUSH_POINTS_CUTOFF,
                                                      PlayerSettings::PUSH_MINUTE_DELAY};
// The lists whose settings get a default in the constructor and go into the device's copy.
constexpr SettingKeys KEPT_SETTINGS[] = {GENERAL_SETTINGS, UNSAVED_GENERAL_SETTINGS, FILTER_SETTINGS, PUSH_SETTINGS};

JsonValue copySettings(SettingKeys keys, Json from, JsonValue to = JsonValue::object()) {
    // A key missing from the source is removed from the target, so a record replaces its whole
    // group: after one with nothing but "timezone", the other settings of that list are gone,
    // defaults included. The setters ignore the returned value and rely on the change reaching the
    // `_values` they pass.
    for (const auto key : keys) from.has(key) ? to.set(key, JsonValue(from[key])) : to.remove(key);
    return to;
}

std::string_view partOfSetting(std::string_view key) {
    // Keys not listed as filters count as general: "trade" belongs to the filters, "timezone" and
    // unknown keys to the general settings.
    return std::ranges::count(FILTER_SETTINGS, key) ? "filter_settings" : "general_settings";
}

}  // namespace

PlayerSettings::PlayerSettings() {
    for (const SettingKeys keys : KEPT_SETTINGS)
        for (const auto key : keys) _values.set(key, true);
    // These two hold texts, so they must replace the `true` that the loop has just given them.
    _values.set("timezone", "Europe/Berlin").set("award_filter", "ally");
}

void PlayerSettings::set_generalSettings(Json record) {
    copySettings(GENERAL_SETTINGS, record, _values);
    copySettings(UNSAVED_GENERAL_SETTINGS, record, _values);
}

void PlayerSettings::set_filterSettings(Json record) { copySettings(FILTER_SETTINGS, record, _values); }

void PlayerSettings::set_audioSettings(Json record) {
    // A volume that is missing or not a number becomes 0.
    const auto volume = [&](std::string_view key) { return record[key].isNumber() ? record[key].number() : 0; };
    soundsEnabled = record["soundsEnabled"].flag();
    soundVolume = volume("soundVolume");
    musicEnabled = record["musicEnabled"].flag();
    musicVolume = volume("musicVolume");
}

void PlayerSettings::set_pushNotificationRemoteSettings(Json record) {
    copySettings(PUSH_SETTINGS, record, _values);
    copySettings(SERVERS_PUSH_SETTINGS, record, _values);
}

JsonValue PlayerSettings::get_filterSettings() const {
    auto filters = JsonValue::object();
    // Both filters are written even if one has no stored value, whereas missing general settings
    // are left out of what is sent.
    for (const auto key : FILTER_SETTINGS) filters.set(key, _values[key].flag());
    return filters;
}

JsonValue PlayerSettings::getBackendFormattedSettings() const {
    return JsonValue::object()
        .set("general_settings", copySettings(GENERAL_SETTINGS, _values))
        .set("filter_settings", get_filterSettings());
}

JsonValue PlayerSettings::get_playerSettingsCompliantData() const {
    auto copy = JsonValue::object();
    // Sound isn't part of `_values`, so the key lists don't cover it. set_audioSettings() reads
    // the same four names when the copy is loaded.
    copy.set("soundsEnabled", soundsEnabled).set("soundVolume", soundVolume);
    copy.set("musicEnabled", musicEnabled).set("musicVolume", musicVolume);
    for (const SettingKeys keys : KEPT_SETTINGS) copySettings(keys, _values, copy);
    // hints only if all are known, as the next start would take a part of them for all
    auto hints = JsonValue::object();
    if (_areHintsKnown)
        for (const auto& [type, isShown] : premiumSettings) hints.set(type, isShown);
    return copy.set("premiumSettings", hints);
}

void PlayerSettings::set_initialData(Json copy) {
    set_audioSettings(copy);
    // The copy has none of the settings that stay with the server, so these are removed here until
    // a server's record brings them.
    set_pushNotificationRemoteSettings(copy);
    premiumSettings.clear();
    if (const Json hints = copy["premiumSettings"]; hints.isObject())
        for (const auto& [type, isShown] : hints.members()) premiumSettings[type] = isShown.flag();
    // An empty set counts as unknown, matching the empty object that
    // get_playerSettingsCompliantData() writes while the hints aren't known.
    _areHintsKnown = !premiumSettings.empty();
}

void PlayerSettings::set_hints(Json serversList) {
    // Anything but a list or an object leaves the present hints untouched.
    if (!serversList.isArray() && !serversList.isObject()) return;
    premiumSettings.clear();
    premiumSettingsCurrentWorldUsage.clear();
    for (const Json hint : serversList.items()) {
        const std::string type = hint["type"].text();
        // The server says what is hidden, the map what is shown, so the flag is turned round:
        // "hide" true is stored as false.
        premiumSettings[type] = !hint["hide"].flag();
        premiumSettingsCurrentWorldUsage[type] = hint["is_user_configurable"].flag();
    }
    // Set even for an empty list, since the server has then answered in full.
    _areHintsKnown = true;
}

void PlayerSettings::changePremiumConfirmation(Json change) {
    // Changes one hint without marking the hints as known, so a change that comes before the full
    // list isn't written to the device's copy.
    premiumSettings[change["type"].text()] = !change["hidden"].flag();
}

std::optional<bool> PlayerSettings::hint(std::string_view type) const {
    const auto stored = premiumSettings.find(type);
    // An empty result means that nothing is known about this hint, which differs from a stored
    // false.
    return stored == premiumSettings.end() ? std::nullopt : std::optional(stored->second);
}

void UpdatePlayerSettingsHelper::resetSettings(const PlayerSettings& settings) {
    _loaded = settings.getBackendFormattedSettings();
    // The edited state starts with all filters but no general settings, so it gathers just the
    // general ones that change. It is made from a copy, as `_loaded` must keep its values for
    // getPropertyValue().
    _edited = _loaded.copy().set("general_settings", JsonValue::object());
    _changeOccured = false;
}

void UpdatePlayerSettingsHelper::updateProperty(std::string_view propertyID, bool value) {
    _edited.set({partOfSetting(propertyID), propertyID}, value);
    // Stays set until the next reset, even if a setting is switched back to its loaded value.
    _changeOccured = true;
}

bool UpdatePlayerSettingsHelper::getPropertyValue(std::string_view propertyID) const {
    const auto part = partOfSetting(propertyID);
    // An edited value goes before the loaded one: if "auto_open_townindex" was loaded as true and
    // updated to false, this gives false, while untouched general settings come from `_loaded`.
    return (_edited[part].has(propertyID) ? _edited : _loaded)[part][propertyID].flag();
}

AdvisorAutoExtendSettings AdvisorAutoExtendSettings::createFromRawData(Json generalSettings) {
    AdvisorAutoExtendSettings settings;
    for (const auto type : DataAdvisor::ADVISOR_TYPES)
        settings._isActive.emplace(type, generalSettings["extend_premium_" + std::string(type)].flag());
    return settings;
}

void AdvisorAutoExtendSettings::toggleAutoExtendFor(std::string_view advisorType) {
    // A type without an entry counts as inactive, so its first toggle stores true.
    _isActive.insert_or_assign(std::string(advisorType), !isAutoExtendActiveFor(advisorType));
}

bool AdvisorAutoExtendSettings::isAutoExtendActiveFor(std::string_view advisorType) const {
    const auto found = _isActive.find(advisorType);
    return found != _isActive.end() && found->second;
}

}  // namespace korvadia
