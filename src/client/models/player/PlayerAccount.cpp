/*
 * Builds the settings menu and sends the requests for a player's address, password, restart,
 * deletion and vacations. Success handlers store what they need from the answer and then dispatch
 * a signal, so callers get nothing back directly. The address and its validation flag are shared
 * state: the address handlers write them and the menu is built from them, so it must be built anew
 * after they change. Simple orders go through order(), vacation requests through takeVacation().
 */
#include "foundation/Config.h"
#include "foundation/texts/Underscore.h"
#include "models/player/PlayerSettingsModel.h"
#include "models/premium/PlayerLedgerModel.h"
#include "server/api/APIService.h"
#include "server/api/ApiRequest.h"

namespace korvadia {

// The menu

std::vector<SettingsCategoryVo> PlayerSettingsModel::get_settingGroups() {
    using To = SettingsScreens;
    // Both categories are returned even if one is empty: an admin login gets no account entries,
    // as each of them is bound to isOwner or !isAdminLogin.
    SettingsCategoryVo game{_gettext("Game settings"), {}}, account{_gettext("Account settings"), {}};
    const auto add = [](SettingsCategoryVo& category, std::string text, std::string_view screen) {
        category.children.push_back(make<SettingsEntryVo>(std::move(text), screen));
    };
    if (get_playerSettings().get_isAllowedToReceiveMails())
        add(game, _gettext("Email notifications"), To::EMAIL_NOTIFICATIONS);
    add(game, _gettext("Notifications"), To::NOTIFICATIONS);
    add(game, _gettext("Push notifications"), To::PUSH_NOTIFICATIONS);
    add(game, _gettext("Premium use"), To::PREMIUM_USE);
    add(game, _gettext("Sound"), To::SOUND);
    add(game, _gettext("Confirmation prompts"), To::CONFIRMATION_PROMPTS);
    add(game, _gettext("Map settings"), To::MAP);

    // Guests and admin logins don't see what belongs to the account's owner. A guest still gets
    // the vacation entry, which is hidden from admin logins alone.
    const bool isOwner = !hasGuestEmail() && !isAdminLogin;
    if (isOwner && !_isEmailValidated) add(account, _gettext("Email validation"), To::VALIDATE_EMAIL);
    if (isOwner) add(account, _gettext("Email address"), To::CHANGE_EMAIL);
    if (isOwner) add(account, _gettext("Change password"), To::NEW_PASSWORD);
    if (!isAdminLogin) add(account, _gettext("Vacation Mode"), To::VACATION);
    if (isOwner) add(account, _gettext("Delete account"), To::DELETE_ACCOUNT);
    if (isOwner) add(account, _gettext("Restart"), To::RESTART);
    return {game, account};
}

bool PlayerSettingsModel::hasGuestEmail() const {
    return _playerEmail.find(Config::GUEST_EMAIL_DOMAIN) != _playerEmail.npos;
}

// The address

void PlayerSettingsModel::getEmailSettings() {
    apiService->doApiCall(ApiRequest("ApiPlayer", "getEmail")
                              .withVersion(2)
                              .inBackgroundUnlessAwaited()
                              .onSuccess(this, &PlayerSettingsModel::onEmailSettings)
                              .onFailure(this, &PlayerSettingsModel::onApiRequestFail));
}

// Both fields must be stored before the signal, as a listener that calls get_settingGroups() at
// once reads them for its entries.
void PlayerSettingsModel::onEmailSettings(Json answer) {
    _isEmailValidated = answer["email_validated"].flag();
    _playerEmail = answer["email"].text();
    _signals->dispatch(PlayerSettingsSignalMap::SETTING_CATEGORIES_AVAILABLE);
}

void PlayerSettingsModel::getEmailStatus() {
    apiService->doApiCall(ApiRequest("ApiEmailChange", "getCurrentState")
                              .withVersion(3)
                              .inBackgroundUnlessAwaited()
                              .onSuccess(this, &PlayerSettingsModel::onEmailStatus)
                              .onFailure(this, &PlayerSettingsModel::onApiRequestFail));
}

void PlayerSettingsModel::changeEmail(const std::string& newEmail, const std::string& password) {
    give(ApiRequest("ApiEmailChange", "createChangeRequest")
             .withVersion(3)
             .with("email", newEmail)
             .with("password", password)
             .onSuccess(this, &PlayerSettingsModel::onEmailStatus));
}

void PlayerSettingsModel::onEmailStatus(Json answer) {
    // An answer without a state leaves the stored address as it is and sends no signal.
    // getEmailStatus() and changeEmail() both end here, so listeners see a requested change in the
    // same way as a plain reading.
    if (!answer.has("state")) return;
    const auto status = EmailStatusVo::parse(answer);
    _playerEmail = status->currentEmail;
    _signals->dispatch(PlayerSettingsSignalMap::EMAIL_STATUS_AVAILABLE, status);
}

void PlayerSettingsModel::validateEmail(const std::string& code) {
    apiService->doApiCall(ApiRequest("ApiPlayer", "validateEmail")
                              .with("code", code)
                              .onSuccess(this,
                                         [this] {
                                             // Set before the signal, so that a menu built in
                                             // response leaves out the validation entry. After a
                                             // failure the flag keeps its value.
                                             _isEmailValidated = true;
                                             _signals->dispatch(PlayerSettingsSignalMap::EMAIL_VALIDATED);
                                         })
                              .onFailure(this, &PlayerSettingsModel::onApiRequestFail));
}

void PlayerSettingsModel::resendValidationEmail() {
    order(ApiRequest("ApiPlayer", "resendValidationEmail"), PlayerSettingsSignalMap::RESEND_VALIDATION_EMAIL);
}

// Password, restart and end

void PlayerSettingsModel::changePassword() {
    order(ApiRequest("ApiPlayer", "changePassword"), PlayerSettingsSignalMap::PASSWORD_CHANGE_RESPONSE);
}

void PlayerSettingsModel::requestRestart(const std::string& password, bool isConfirmed) {
    order(ApiRequest("ApiPlayer", "requestRestartEmail").with("password", password).with("confirmed", isConfirmed),
          PlayerSettingsSignalMap::REQUEST_RESTART_RESPONSE);
}

void PlayerSettingsModel::deleteAccount(const std::string& password) {
    order(ApiRequest("ApiPlayer", "deleteAccount").with("password", password),
          PlayerSettingsSignalMap::DELETE_ACCOUNT_RESPONSE);
}

// The event is copied into the handler, because that may run after this method has returned. The
// signal carries no data: listeners learn of the success alone.
void PlayerSettingsModel::order(ApiRequest request, EventId<> event) {
    give(request.onSuccess(this, [this, event] { _signals->dispatch(event); }));
}

// Vacations

static ApiRequest askForVacation() { return {"ApiPlayer", "getVacation"}; }

void PlayerSettingsModel::getVacation() { takeVacation(askForVacation().inBackgroundUnlessAwaited()); }
void PlayerSettingsModel::readVacationAhead(Callable<> order) { takeVacation(askForVacation().ahead(), order); }
void PlayerSettingsModel::startVacation() { takeVacation(ApiRequest("ApiPlayer", "startVacation").onlyOnce()); }

// The price serves to ask the ledger, which happens while the request is put together and so
// before it goes out.
void PlayerSettingsModel::buyVacationDays(int days, int gold) {
    takeVacation(
        ApiRequest("ApiPlayer", "buyVacationDays").with("days", days).provenBy(_ledger->howOftenPaid(gold)).onlyOnce());
}

// `onEnd` runs after the signal, so listeners have been given the new data by then. It also runs
// if the answer is empty and no signal is sent. A failure goes to onApiRequestFail(), and `onEnd`
// is not called from here.
void PlayerSettingsModel::takeVacation(ApiRequest request, Callable<> onEnd) {
    const auto tell = [this, onEnd](Json answer) {
        if (answer) _signals->dispatch(PlayerSettingsSignalMap::VACATION_DATA_AVAILABLE, VacationVo::parse(answer));
        onEnd();
    };
    apiService->doApiCall(request.onSuccess(this, tell).onFailure(this, &PlayerSettingsModel::onApiRequestFail));
}

}  // namespace korvadia
