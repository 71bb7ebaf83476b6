#include "foundation/device/PersistentStorageEventHelper.h"

#include <cmath>

#include "core/Number.h"
#include "foundation/device/EncryptedLocalStoreService.h"

namespace korvadia {

void PersistentStorageEventHelper::saveEventTimestamp(std::string_view deviceStorageKey, double endTimeMs) {
    EncryptedLocalStoreService::setProperty(deviceStorageKey, toText(endTimeMs));
}

double PersistentStorageEventHelper::readEventTimestamp(std::string_view deviceStorageKey) {
    const double stored = toNumber(EncryptedLocalStoreService::getProperty(deviceStorageKey).value_or(""));
    return std::isnan(stored) ? 0 : stored;
}

}  // namespace korvadia
