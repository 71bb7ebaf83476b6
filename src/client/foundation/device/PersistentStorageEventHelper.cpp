#include "foundation/device/PersistentStorageEventHelper.h"

#include <cmath>

#include "core/Number.h"
#include "foundation/device/EncryptedLocalStoreService.h"

namespace korvadia {

void PersistentStorageEventHelper::saveEventTimestamp(std::string_view deviceStorageKey, double endTimeMs) {
    _known.insert_or_assign(std::string(deviceStorageKey), endTimeMs);
    EncryptedLocalStoreService::setProperty(deviceStorageKey, toText(endTimeMs));
}

double PersistentStorageEventHelper::readEventTimestamp(std::string_view deviceStorageKey) {
    if (const auto known = _known.find(deviceStorageKey); known != _known.end()) return known->second;
    const double stored = toNumber(EncryptedLocalStoreService::getProperty(deviceStorageKey).value_or(""));
    return _known[std::string(deviceStorageKey)] = std::isnan(stored) ? 0 : stored;
}

}  // namespace korvadia
