/*
 * Gives each kind of error its texts, buttons and priority. Texts are keys unless a flag marks
 * them as translated, as is done for the server's own words. A button's target, not its label,
 * decides which handler of `ErrorManager` runs, and the error carries what that handler needs,
 * such as a request, a town's id or a callback.
 */
#include "server/errors/Errors.h"

namespace korvadia {

namespace {

using ErrorButton = ErrorNotificationButtonData;

const ErrorButton ok{"OK", ErrorButton::BUTTON_TARGET_OK};
const ErrorButton cancel{"CANCEL", ErrorButton::BUTTON_TARGET_CANCEL};
// Has the target of OK, so that `ErrorManager` sends the failed request again.
const ErrorButton retry{"RETRY", ErrorButton::BUTTON_TARGET_OK};
// Looks the same to the player, but leads to the error's own `callCallback`.
const ErrorButton retryCallback{"RETRY", ErrorButton::BUTTON_TARGET_CALLBACK};
const ErrorButton logInAgain{"LOG_IN_AGAIN", ErrorButton::BUTTON_TARGET_OK};

// The notice of a lost question gives way to an order's, so that its button means the order.
int prioOf(const ApiRequest& request) { return request.isPartOfOrder(); }

}  // namespace

APIError::APIError(ApiRequest request)
    : AError("", "ERROR_WHILE_LOADING", {cancel, retry}), _request(std::move(request)) {
    // Reads the member, as the parameter has been moved from. The result is 1 for a part of an
    // order, otherwise 0.
    prio = prioOf(_request);
}

// Looks like an `APIError` but holds no request: its retry only reports the notice as closed to
// `FailedOrders`, while Cancel makes that give up.
NewsLostError::NewsLostError() : AError("", "ERROR_WHILE_LOADING", {cancel, retry}) {}

APIResultError::APIResultError(std::string message) : AError("", std::move(message), {ok}) {
    isCopyTextTranslated = !copytextKey.empty();
}

std::string APIResultError::toString() const {
    return AError::toString() + ": " + (copytextKey.empty() ? "null" : copytextKey);
}

void APIResultError::set_navigateBack(bool navigateBack) {
    AError::set_navigateBack(navigateBack);
    // Only OK navigates back, so Cancel is added to let the player stay.
    buttonData = navigateBack ? std::vector{cancel, ok} : std::vector{ok};
}

ReloginUserError::ReloginUserError(const std::string& reason)
    : AError("OOPS", reason.empty() ? "YOU_HAVE_BEEN_INACTIVE" : reason, {logInAgain}) {
    isCopyTextTranslated = !reason.empty();
    // Far above the 0 or 1 of a failed request, so this notice replaces such a one and isn't
    // replaced by it.
    prio = 100;
}

SwitchTownError::SwitchTownError(int townId)
    : AError("CITY_CONQUERED", "YOU_WILL_BE_FORWARDED", {ok}), _townId(townId) {
    imageId = "ranking_transparent";
}

VersionOutdatedError::VersionOutdatedError() : AError("UPDATE_AVAILABLE", "NEW_VERSION_AVAILABLE", {ok}) {}

// Has no buttons, so the player can't close it by pressing one; the code has to hide it.
ServerMaintenanceError::ServerMaintenanceError() : AError("GAME_BEING_UPDATED", "GAME_SERVER_BEING_UPDATED", {}) {}

VerificationErrorData::VerificationErrorData(Json raw)
    : verificationCode(raw["code"].text()),
      verificationMessage(raw["desc"].text()),
      verificationTitle(raw["title"].text()),
      verificationOk(raw["ok"].text()),
      verificationCancel(raw["cancel"].text()) {}

VerificationError::VerificationError(ApiRequest refused, const VerificationErrorData& data)
    : AError(data.verificationTitle, data.verificationMessage,
             {{data.verificationOk, ErrorButton::BUTTON_TARGET_OK, true},
              {data.verificationCancel, ErrorButton::BUTTON_TARGET_CANCEL, true}}),
      _apiRequest(std::move(refused)) {
    prio = prioOf(_apiRequest);
    isHeadlineTextTranslated = isCopyTextTranslated = true;
    // Added to the stored request, so that OK can send it again unchanged, now with the
    // confirmation.
    _apiRequest.with("verification_code", data.verificationCode);
}

NetworkError::NetworkError(Callable<> retry)
    : AError("ERROR", "NO_CONNECTION", {retryCallback}), _retry(std::move(retry)) {}

LoadRemoteMapDataError::LoadRemoteMapDataError(Callable<> retry)
    : AError("", "ERROR_MAP", {cancel, retryCallback}), _retry(std::move(retry)) {}

// Both buttons lead out of the broken state: Cancel's target logs out of the world, and OK's logs
// in again.
CaughtErrorWhileLoggedIn::CaughtErrorWhileLoggedIn(std::string event)
    : AError("UNEXPECTED_ERROR", "ERROR_IS_FORWARDED_LOGGED_IN",
             {{"CHANGE_WORLD", ErrorButton::BUTTON_TARGET_CANCEL}, logInAgain}),
      _event(std::move(event)) {}

std::string CaughtErrorWhileLoggedIn::toString() const { return AError::toString() + ": " + _event; }

// Its only button has Cancel's target, because the handler of Cancel acts on this type and that of
// OK doesn't.
CaughtErrorWhileLoggedOut::CaughtErrorWhileLoggedOut(std::string event)
    : AError("UNEXPECTED_ERROR", "ERROR_IS_FORWARDED_LOGGED_OUT", {{"RESTART", ErrorButton::BUTTON_TARGET_CANCEL}}),
      _event(std::move(event)) {}

std::string CaughtErrorWhileLoggedOut::toString() const { return AError::toString() + ": " + _event; }

}  // namespace korvadia
