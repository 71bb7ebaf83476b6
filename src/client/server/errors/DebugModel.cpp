/*
 * Carries out developers' actions in the running game: a test report, a sample of an error chosen
 * by its label, a trace of the device's data and a debug request to the server. Sample errors go
 * out by the same `ErrorSignal` as others do, so their notices and buttons can be tried as the
 * player would meet them. The samples are the only state that is kept between calls.
 */
#include "server/errors/DebugModel.h"

#include "core/Number.h"
#include "device/DeviceProfile.h"
#include "foundation/CtraceHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "messages/ErrorSignals.h"
#include "messages/LogErrorSignals.h"
#include "messages/ToastNotificationSignal.h"
#include "server/Session.h"
#include "server/api/APIService.h"
#include "server/errors/Errors.h"

namespace korvadia {

void DebugModel::sendSentryTestError() {
    _logErrorSignals->logMessage("Test Sentry error");
    _toastSignal->dispatch("A test error was sent to Sentry.");
}

void DebugModel::showErrorPopup(const std::string& errorLabel) {
    // Takes the place of the retry in the errors that need a callback, so that pressing their
    // button only leaves a trace.
    const Callable<> dummy(this, &DebugModel::dummyFunction);
    // Filled at the first call and kept, so later calls dispatch the same objects again. Whatever
    // changes one of them also shows the next time its label is asked for.
    if (_errorMap.empty())
        _errorMap = {{"AError", make<AError>()},
                     {"APIError", make<APIError>(ApiRequest("debugRequest", "debugRequest"))},
                     {"APIResultError", make<APIResultError>("Untranslated debug text")},
                     {"CaughtErrorWhileLoggedIn", make<CaughtErrorWhileLoggedIn>("")},
                     {"CaughtErrorWhileLoggedOut", make<CaughtErrorWhileLoggedOut>("")},
                     {"NetworkError", make<NetworkError>(dummy)},
                     {"ReloginError", make<ReloginUserError>()},
                     {"RemoteMapDataError", make<LoadRemoteMapDataError>(dummy)},
                     {"SwitchTownError", make<SwitchTownError>(0)},
                     {"VersionOutdatedError", make<VersionOutdatedError>()}};
    // A label that isn't in the map is ignored without a message.
    if (const auto found = _errorMap.find(errorLabel); found != _errorMap.end()) _errorSignal->dispatch(found->second);
}

void DebugModel::showDeviceInfo() {
    // Outside a device environment the toast is all that happens, and nothing is traced.
    if (!KorvaDeviceCapabilities::get_isDeviceEnvironment())
        return _toastSignal->dispatch("No device environment found!", true);
    const auto& device = DeviceProfile::current();
    CtraceHelper::addTrace("userAgent: " + device.userAgent.value_or(""));
    // Each group of data may be missing on its own. A missing one is left out of the trace, and
    // the others are still written.
    if (const auto& display = device.display)
        CtraceHelper::addTrace("density: " + toText(display->density) +
                               "\ndensityDpi: " + std::to_string(display->densityDpi) +
                               "\nwidthPixels: " + std::to_string(display->widthPixels) +
                               "\nheightPixels: " + std::to_string(display->heightPixels) +
                               "\nscaledDensity: " + toText(display->scaledDensity) +
                               "\nxdpi/ydpi: " + toText(display->xdpi) + " / " + toText(display->ydpi));
    if (const auto& hardware = device.hardware)
        CtraceHelper::addTrace("manufacturer: " + hardware->manufacturer + "\nmodel: " + hardware->model +
                               "\nsdkVersion: " + hardware->sdkVersion);
    if (device.memory) CtraceHelper::addTrace("usedMemory: " + toText(device.memory->usedMemory));
    if (const auto& network = device.network)
        CtraceHelper::addTrace(
            "isNetworkMetered/isNetworkConnected: " + std::string(network->isActiveNetworkMetered ? "true" : "false") +
            " / " + (network->isConnected ? "true" : "false"));
}

void DebugModel::speedupCommands() {
    _apiService->doApiCall(
        ApiRequest("debug", "commands_due").with("offset", 12).with("town_id", _session->activeTownId));
}

void DebugModel::dummyFunction() { CtraceHelper::addTrace("this is a dummy function call"); }

}  // namespace korvadia
