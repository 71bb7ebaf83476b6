#include "foundation/device/PersistentIdHelper.h"

#include <random>

#include "core/Number.h"
#include "foundation/device/EncryptedLocalStoreService.h"

namespace korvadia {

std::string PersistentIdHelper::get_installationId() {
    static constexpr std::string_view INSTALLATION_ID_KEY = "uniqueKorvadiaInstallationId";
    static std::string madeNow;  // remembered, as the device may not be able to store the id

    const auto stored = toLeadingInteger(EncryptedLocalStoreService::getProperty(INSTALLATION_ID_KEY).value_or(""));
    if (stored > 0) return toText(stored);
    if (madeNow.empty()) {
        std::random_device random;
        madeNow = std::to_string(std::uniform_int_distribution(1, 999'999'998)(random));
        EncryptedLocalStoreService::setProperty(INSTALLATION_ID_KEY, madeNow);
    }
    return madeNow;
}

}  // namespace korvadia
