/*
 * Keeps one player's settings in step between the screens, the device and the server. The device's
 * records are read into optionals on first use and emptied by reset(); answers of the server are
 * laid over them and announced by signals. Questions to the server draw rising numbers from one
 * counter, and isOvertaken() compares these by subject, so that a late answer leads to a new
 * question instead of bringing back an old value. The list of hints has a counter of its own,
 * which tells whether a hint was switched while the list was on its way.
 */
#include "models/player/PlayerSettingsModel.h"

#include <stdexcept>

#include "foundation/CtraceHelper.h"
#include "foundation/device/EncryptedLocalStoreService.h"
#include "foundation/texts/Underscore.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"
#include "models/player/PlayerModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"
#include "server/errors/Errors.h"

namespace korvadia {

namespace {

// Reads a record from the device. It keeps its defaults if the device has none that can be read.
template <class Record>
Record& readFromDevice(std::optional<Record>& record, const std::string& key) {
    // Filling the optional first gives the caller a record with defaults even if the text is
    // missing or broken. It also prevents a second reading, as the getters come here only while
    // the optional is empty.
    record.emplace();
    const auto text = EncryptedLocalStoreService::getProperty(key);
    if (!text) return *record;
    try {
        // Text that parses to something other than an object, such as a list, is passed over like
        // a missing one.
        if (const auto stored = JsonValue::parse(*text); stored.view().isObject()) record->set_initialData(stored);
    } catch (const JsonError&) {
        CtraceHelper::addTrace("The device's " + key + " can't be read");
    }
    return *record;
}

// The server's flag is the opposite of the callers' one: activated = true is sent as "hidden" =
// false.
JsonValue hintChange(bool activated, std::string_view type) {
    return JsonValue::object().set("type", type).set("hidden", !activated);
}

}  // namespace

void PlayerSettingsModel::initialize(Json initialData) {
    reset();  // records that were read before the login belong to no player
    // Without this record the hints are not asked for here either.
    if (!initialData.has("player_settings")) return;
    applySettings(initialData["player_settings"]);
    getPremiumConfirmationSettings();
}

// The question counter and _lastAnswers are left alone on purpose of order: they must only be
// cleared together. With the counter back at 0 and a mark of 9 for "settings", the answers to
// questions 1 to 8 would all count as overtaken.
void PlayerSettingsModel::reset() {
    _playerSettings.reset();
    _confirmationPromptSettings.reset();
    _mapSettings.reset();
    _advisorAutoExtendSettings = {};
    _playerEmail.clear();
    _isEmailValidated = false;
}

void PlayerSettingsModel::applySettings(Json settings) {
    PlayerSettings& own = get_playerSettings();
    own.set_generalSettings(settings["general_settings"]);
    // An answer without filters leaves those that were read from the device or came earlier.
    if (const Json filters = settings["filter_settings"]; !filters.isNull()) own.set_filterSettings(filters);
    _advisorAutoExtendSettings = AdvisorAutoExtendSettings::createFromRawData(settings["general_settings"]);
    // Comes last, so that a listener which also reads the advisor settings finds the new ones.
    _signals->dispatch(PlayerSettingsSignalMap::SETTINGS_AVAILABLE, own);
}

// The key contains the player's id, so the id must be known before the first call. The reference
// points into the optional and ends with the next reset(), so don't keep it.
PlayerSettings& PlayerSettingsModel::get_playerSettings() {
    return _playerSettings ? *_playerSettings : readFromDevice(_playerSettings, get_settingsKey());
}

const ConfirmationPromptsSettingsData& PlayerSettingsModel::get_confirmationPromptSettings() {
    return _confirmationPromptSettings ? *_confirmationPromptSettings
                                       : readFromDevice(_confirmationPromptSettings, get_confirmationKey());
}

const MapSettingsData& PlayerSettingsModel::get_mapSettings() {
    return _mapSettings ? *_mapSettings : readFromDevice(_mapSettings, get_mapSettingsKey());
}

// In each pair the first text is shown to the player, and the second is the propertyID by which
// the setting is found. Rewording a label is harmless to the lookup, while changing an ID cuts the
// check box off from its setting.
std::vector<SettingsGroupVO> PlayerSettingsModel::get_notificationSettingGroups() {
    return {{_gettext("Decide which notifications should appear in the notification bar:"),
             {{_gettext("The building is completed"), "notification_on_build_finished"},
              {_gettext("Phoenician merchant"), "notification_phoenician_salesman"},
              {_gettext("Completion of the construction queue"), "notification_on_all_build_finished"}}},
            {_gettext("Select the events for which you would like to get reports:"),
             {{_gettext("noun|Trade"), "trade"},
              {_gettext("Departure of your own support"), "report_returning_support"},
              {_gettext("Arrival of your own support"), "report_arriving_support"},
              {_gettext("Self-enacted spells on your own cities/attacks"), "report_spells_from_myself"}}},
            {_gettext("Miscellaneous:"), {{_gettext("Block alliance invitations"), "notification_block_invitation"}}}};
}

SettingsGroupVO PlayerSettingsModel::get_emailNotificationSettingGroups() {
    return {_gettext("Decide which new game news you'd like to receive by email:"),
            {{_gettext("Email if there is a new message"), "reminder_on_new_message"},
             {_gettext("Email if there is a new report"), "reminder_on_new_report"},
             {_gettext("Email after building completion"), "reminder_on_build_finished"}}};
}

// If the record was never needed since the last reset(), nothing in memory can differ from the
// device's copy, and nothing is written.
void PlayerSettingsModel::copySettingsToLocalStore() {
    if (_playerSettings) store(get_settingsKey(), _playerSettings->get_playerSettingsCompliantData());
}

void PlayerSettingsModel::saveConfirmationPromptsSetting(std::string_view settingsType, bool value) {
    // Makes sure that the optional is filled, since the next line reaches through it. The getter
    // reads the device's record if need be, so that the other flags are kept when the whole record
    // is written back.
    _confirmationPromptSettings = get_confirmationPromptSettings();
    _confirmationPromptSettings->setFlagForType(settingsType, value);
    store(get_confirmationKey(), _confirmationPromptSettings->get_storageCompliantData());
}

void PlayerSettingsModel::saveMapSettings(std::string_view settingsType, bool value) {
    _mapSettings = get_mapSettings();
    _mapSettings->setFlagForType(settingsType, value);
    store(get_mapSettingsKey(), _mapSettings->get_storageCompliantData());
    // Raised after the change, so that listeners read the new flag, and also if the device could
    // not store it.
    _updateSignal.dispatch();
}

// For player 42 and "_map_settings" this gives "settings_key42_map_settings". Changing any of the
// parts makes the copies already on devices unfindable.
std::string PlayerSettingsModel::keyOf(std::string_view record) const {
    return std::string(SETTINGS_KEY).append(std::to_string(_player->playerId)).append(record);
}

// A failed write is only logged: the value in memory stays in force until the next reset().
void PlayerSettingsModel::store(const std::string& key, Json record) {
    if (!EncryptedLocalStoreService::setProperty(key, record.write()))
        _logErrorSignals->logError(std::runtime_error("The device does not keep " + key));
}

static ApiRequest settingsRequest() { return ApiRequest("ApiPlayer", "getSettingsForMobile").withVersion(2); }

// The number is either a fresh one or, after a failed change, the one just below that change.
void PlayerSettingsModel::readPlayerSettings(int number) {
    apiService->doApiCall(settingsRequest()
                              .inBackgroundUnlessAwaited()
                              .onSuccess(this, &PlayerSettingsModel::takeSettings, number)
                              .onFailure(this, &PlayerSettingsModel::onApiRequestFail));
}

void PlayerSettingsModel::savePlayerSettings(const JsonValue& changes) {
    // Steps by two to leave a number free for reading again after a failure. If the last question
    // was 4, the change gets 6 and the later reading 5.
    const int number = _lastQuestion += 2;
    isOvertaken("settings", number - 1);  // the answers to earlier questions lack this change
    apiService->doApiCall(ApiRequest("ApiPlayer", "saveSettingsForMobile")
                              .withVersion(2)
                              .withParameters(changes)
                              .onSuccess(this, &PlayerSettingsModel::takeSettings, number)
                              .onFailure(this, &PlayerSettingsModel::onSettingsNotSaved, number));
}

// The answer to a save is treated like that to a reading. If save 6 starts while reading 4 is
// under way, the mark goes to 5, so answer 4 is dropped and question 7 is asked.
void PlayerSettingsModel::takeSettings(Json settings, int number) {
    isOvertaken("settings", number) ? getPlayerSettings() : applySettings(settings);
}

// This also records the number, so it is called for that effect alone where earlier answers have
// to be shut out. A new subject starts at 0, and an equal number is not overtaken. Hint types
// share this map with "settings" and "push settings", so a new subject needs a name of its own.
bool PlayerSettingsModel::isOvertaken(const std::string& subject, int number) {
    int& last = _lastAnswers[subject];
    if (number < last) return true;
    last = number;
    return false;
}

// If only the answer was lost, the server has the change. The question counts as older than the change, so that the
// answer to "Retry" holds, whichever comes first.
void PlayerSettingsModel::onSettingsNotSaved(AError& error, int number) {
    _signals->dispatch(PlayerSettingsSignalMap::SAVE_SETTINGS_ERROR, get_playerSettings());
    onApiRequestFail(error);
    // A refusal by the server leaves nothing to find out. Otherwise a failed save 6 is followed by
    // reading 5, which is accepted if it comes before the answer to a repeated 6; after that one,
    // 5 < 6 leads to a new question.
    if (!error.is<APIResultError>()) readPlayerSettings(number - 1);
}

void PlayerSettingsModel::readPushSettings(int number) {
    apiService->doApiCall(ApiRequest("ApiPushNotifications", "getSettings")
                              .inBackgroundUnlessAwaited()
                              .onSuccess(this, &PlayerSettingsModel::onPushSettings, number,
                                         PlayerSettingsSignalMap::PUSH_SETTINGS_AVAILABLE)
                              .onFailure(this, &PlayerSettingsModel::onApiRequestFail));
}

// The two push numbers ignore isActive and send value as text, such as "500". The other types
// ignore value and send "true" or "false".
void PlayerSettingsModel::changePushNotificationSetting(bool isActive, std::string_view settingType, int value) {
    const bool isNumber = PlayerSettings::isPushNumber(settingType);
    const int number = _lastQuestion += 2;
    apiService->doApiCall(ApiRequest("ApiPushNotifications", "changeSetting")
                              .with("return_settings", true)
                              .with("type", settingType)
                              .with("enabled", isNumber   ? std::to_string(value)
                                               : isActive ? "true"
                                                          : "false")
                              .onSuccess(this, &PlayerSettingsModel::onPushSettings, number,
                                         PlayerSettingsSignalMap::PUSH_NOTIF_TYPE_ACTIVATION_CHANGED)
                              .onFailure(this, &PlayerSettingsModel::onPushSettingNotChanged, number));
}

void PlayerSettingsModel::onPushSettings(Json answer, int number, EventId<const PlayerSettings&> event) {
    // An overtaken answer is not stored, because a later change may already be in the settings.
    if (isOvertaken("push settings", number))
        getPushNotificationSettings();
    else
        get_playerSettings().set_pushNotificationRemoteSettings(answer["settings"]);
    // Sent in both cases. After an overtaken answer it carries the values known so far, and the
    // new question brings PUSH_SETTINGS_AVAILABLE later.
    _signals->dispatch(event, get_playerSettings());
}

void PlayerSettingsModel::onPushSettingNotChanged(AError& error, int number) {
    _signals->dispatch(PlayerSettingsSignalMap::PUSH_NOTIF_TYPE_ACTIVATION_CHANGED, get_playerSettings());
    onApiRequestFail(error);
    // Uses the number that the change left free, as in onSettingsNotSaved().
    if (!error.is<APIResultError>()) readPushSettings(number - 1);
}

void PlayerSettingsModel::toggleAdvisorAutoExtension(const std::string& advisorType) {
    // Remembers the value the player saw when he asked for the switch, since the member may have
    // changed by the time the answer arrives.
    const auto onSettings = [this, advisorType,
                             shown = _advisorAutoExtendSettings.isAutoExtendActiveFor(advisorType)](Json settings) {
        const auto known = AdvisorAutoExtendSettings::createFromRawData(settings["general_settings"]);
        // If he saw "off" and the server also has "off", the switch is sent. If the server already
        // has "on", a switch would turn it off again, so the settings are only taken over.
        known.isAutoExtendActiveFor(advisorType) == shown ? switchAutoExtension(advisorType) : applySettings(settings);
    };
    apiService->doApiCall(settingsRequest()
                              .ahead()
                              .onSuccess(this, onSettings)
                              .onFailure(this, &PlayerSettingsModel::onAutoExtensionNotToggled, advisorType));
}

// The server's call has no value: it always changes the setting to the opposite.
void PlayerSettingsModel::switchAutoExtension(const std::string& advisorType) {
    // Call this only after the server's value has been compared, as a second call undoes the
    // first.
    give(ApiRequest("ApiPremium", "setAutoExtension")
             .with("feature_type", advisorType)
             .onSuccess(this, &PlayerSettingsModel::onAutoExtensionToggled, advisorType)
             .onFailure(this, &PlayerSettingsModel::onAutoExtensionNotToggled, advisorType));
}

// If there is no result, the server has changed nothing.
void PlayerSettingsModel::onAutoExtensionToggled(Json result, std::string advisorType) {
    if (!result) return advisorToggleAutoExtendFailed.dispatch(advisorType);
    // The own copy is switched only now that the server has confirmed it, and before the signal,
    // so that listeners read the new value.
    _advisorAutoExtendSettings.toggleAutoExtendFor(advisorType);
    // With reading 8 under way, this takes number 9 and marks it as answered, so answer 8 leads to
    // a new question.
    isOvertaken("settings", ++_lastQuestion);  // ignores the answers to earlier questions, which have the old value
    advisorToggleAutoExtendSuccess.dispatch(advisorType);
}

// Serves both steps, the reading and the switch. The own copy has not been touched in either case.
void PlayerSettingsModel::onAutoExtensionNotToggled(AError& error, std::string advisorType) {
    advisorToggleAutoExtendFailed.dispatch(advisorType);
    onApiRequestFail(error);
}

// Hands the present count of changes along, for onHints() to compare. If it was 3 and a switch
// succeeds meanwhile, 3 differs from 4 and the list is asked for again.
void PlayerSettingsModel::getPremiumConfirmationSettings() {
    apiService->doApiCall(ApiRequest("ApiPlayerHints", "read")
                              .withMethod("GET")
                              .inBackgroundUnlessAwaited()
                              .onSuccess(this, &PlayerSettingsModel::onHints, _hintChanges)
                              .onFailure(this, &PlayerSettingsModel::onApiRequestFail));
}

// Asks again if a question was switched since these were asked for, as the change may be newer than the answer.
void PlayerSettingsModel::onHints(Json hints, int changesBefore) {
    if (changesBefore != _hintChanges) return getPremiumConfirmationSettings();
    get_playerSettings().set_hints(hints);
    // After a login this is the second SETTINGS_AVAILABLE: the one from applySettings() comes
    // before the hints have been read.
    _signals->dispatch(PlayerSettingsSignalMap::SETTINGS_AVAILABLE, get_playerSettings());
}

void PlayerSettingsModel::changePremiumConfirmationSetting(bool activated, std::string_view settingType) {
    const JsonValue change = hintChange(activated, settingType);
    // The handler gets the change itself, as it ignores the content of the answer.
    apiService->doApiCall(ApiRequest("ApiPlayerHint", "setHidden")
                              .withParameters(change)
                              .onSuccess(this, &PlayerSettingsModel::onHintChanged, change, ++_lastQuestion)
                              .onFailure(this, &PlayerSettingsModel::onHintNotChanged));
}

// Has no handler for a failure, so a failed request leaves the own copy of the hint as it was.
void PlayerSettingsModel::noteSeen(std::string_view hint) {
    const JsonValue change = hintChange(false, hint);
    apiService->doApiCall(ApiRequest("ApiPlayerHint", "setHidden")
                              .withParameters(change)
                              .inBackground()
                              .onSuccess(this, &PlayerSettingsModel::onHintChanged, change, ++_lastQuestion));
}

void PlayerSettingsModel::onHintChanged(Json, JsonValue change, int number) {
    // Must come before a new question for the list, which takes the count along. Otherwise that
    // answer would look outdated and be asked for once more.
    ++_hintChanges;
    // The hint's type is the subject, so switches of different hints don't overtake each other. If
    // "off" is question 3 and "on" is 4, and 4 is answered first, the late 3 is not applied and
    // the list is read instead.
    isOvertaken(change["type"].text(), number) ? getPremiumConfirmationSettings()
                                               : get_playerSettings().changePremiumConfirmation(change);
    _signals->dispatch(PlayerSettingsSignalMap::PREMIUM_CONFIRMATION_SETTING_CHANGED, get_playerSettings());
}

void PlayerSettingsModel::onHintNotChanged(AError& error) {
    // Nothing was changed in advance, so this sends the screens back to the old value.
    _signals->dispatch(PlayerSettingsSignalMap::PREMIUM_CONFIRMATION_SETTING_CHANGED, get_playerSettings());
    onApiRequestFail(error);
    if (!error.is<APIResultError>()) getPremiumConfirmationSettings();  // only the answer may have been lost
}

void PlayerSettingsModel::changePremiumConfirmationSettingAndCallCallback(bool activated, std::string_view settingType,
                                                                          Callable<> callback) {
    // Sends no signal and leaves PlayerSettings alone. On success onSaved() still raises
    // _hintChanges, so that a list asked for earlier can't undo the caller's change.
    apiService->doApiCall(ApiRequest("ApiPlayerHint", "setHidden")
                              .withParameters(hintChange(activated, settingType))
                              .onSuccess(this, &PlayerSettingsModel::onSaved, callback)
                              .onFailure(this, &PlayerSettingsModel::onSaveFail, callback));
}

// A refusal doesn't stop what the caller wants to do next. After other errors the callback is not
// called here, and the error is dispatched with navigating back switched on.
void PlayerSettingsModel::onSaveFail(AError& error, Callable<> callback) {
    if (error.is<APIResultError>()) return callback();
    error.set_navigateBack(true);
    errorSignal->dispatch(&error);
}

}  // namespace korvadia
