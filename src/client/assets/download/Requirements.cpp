/*
 * Answers from the current device profile and the storage folder whether a download may start. iOS
 * is judged by one network object, other platforms by their list of interfaces.
 */
#include "assets/download/Requirements.h"

#include <algorithm>

#include "assets/download/Storage.h"
#include "core/Text.h"
#include "device/DeviceProfile.h"
#include "foundation/CtraceHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"

namespace korvadia {

bool Requirements::hasConnection() {
    const auto& profile = DeviceProfile::current();
    // Without network information the device counts as connected, and below as unmetered, so a
    // missing object doesn't hold up a download.
    if (KorvaDeviceCapabilities::isIOS) return !profile.network || profile.network->isConnected;
    return std::ranges::any_of(profile.networkInterfaces(), &NetworkInterface::isActive);
}

bool Requirements::hasWifiConnection() {
    const auto& profile = DeviceProfile::current();
    if (KorvaDeviceCapabilities::isIOS) return !profile.network || !profile.network->isActiveNetworkMetered;
    for (const auto& connection : profile.networkInterfaces()) {
        const std::string name = lowerCase(connection.name);
        CtraceHelper::addTrace("[Network Info] " + name + (connection.isActive ? " true" : " false"));
        // The whole name must match, in any case of letters: "WiFi" fits, "wifi0" does not. An
        // inactive interface never counts.
        if (connection.isActive && (name == "en0" || name == "wifi")) return true;
    }
    return false;
}

bool Requirements::hasEnoughFreeDiskSpace(double bytesNeeded) { return Storage::get_spaceAvailable() >= bytesNeeded; }

}  // namespace korvadia
