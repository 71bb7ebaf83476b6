/*
 * Decides whether the screen that asks for a rating is due, and if so dispatches it through
 * NowOrNeverSignal.
 */
#include "models/rating/RateAppCommand.h"

#include "foundation/device/DeviceStorageHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "messages/Announcements.h"

namespace korvadia {

void RateAppCommand::execute() {
    if (isItTime()) _show->dispatch(make<NavigationVO>("de.dravenholt.korvadia.view.RATE_APP_SCREEN"));
}

bool RateAppCommand::isItTime() const {
    // a desktop has no store in which to rate the game
    if (!KorvaDeviceCapabilities::get_isDeviceEnvironment()) return false;
    const auto& status = DeviceStorageHelper::get_rateAppScreenStatus();
    // Once the screen has been shown, the playing time no longer matters: only the wish to be
    // asked later brings it back.
    if (status != DeviceStorageHelper::RATE_APP_STATUS_NOT_SHOWN_YET)
        return status == DeviceStorageHelper::RATE_APP_STATUS_SHOW_AGAIN_LATER;
    // The session ends before the elapsed time is read, and starts again below if the screen isn't
    // due yet.
    DeviceStorageHelper::endTimeSession();
    if (DeviceStorageHelper::getElapsedAppTime() > DeviceStorageHelper::TIME_FOR_RATE_APP_SCREEN) return true;
    DeviceStorageHelper::startTimeSession();
    return false;
}

}  // namespace korvadia
