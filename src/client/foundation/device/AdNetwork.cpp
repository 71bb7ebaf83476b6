#include "foundation/device/AdNetwork.h"

#include "device/AttributionExtension.h"
#include "foundation/CtraceHelper.h"
#include "foundation/device/DeviceStorageHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"

namespace korvadia {

void AdNetwork::registerAppForAdNetworkAttribution() {
    constexpr int firstVersion = 14;  // the first version of iOS with such a network
    if (!KorvaDeviceCapabilities::isIOSVersionEqualOrHigherThenGiven(firstVersion) ||
        DeviceStorageHelper::hasAppBeenOpenBefore())
        return;
    CtraceHelper::addTrace("Calling registerAppForAdNetworkAttribution");
    AttributionExtension::current().registerAppForAdNetworkAttribution();
    DeviceStorageHelper::saveFirstAppOpen();
}

}  // namespace korvadia
