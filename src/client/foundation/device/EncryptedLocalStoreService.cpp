#include "foundation/device/EncryptedLocalStoreService.h"

#include "device/SecureStore.h"
#include "foundation/CtraceHelper.h"

namespace korvadia {

namespace {

// If the action fails, the trace names the key, never the value.
template <class Action>
bool tryStore(std::string_view property, Action action) {
    try {
        action(SecureStore::current());
        return true;
    } catch (const StoreError& error) {
        CtraceHelper::addTrace("The device's store failed for " + std::string(property) + ": " + error.what());
        return false;
    }
}

}  // namespace

std::optional<std::string> EncryptedLocalStoreService::getProperty(std::string_view property) {
    std::optional<std::string> value;
    tryStore(property, [&](SecureStore& store) { value = store.get(property); });
    return value;
}

bool EncryptedLocalStoreService::setProperty(std::string_view property, std::string_view value) {
    return tryStore(property, [&](SecureStore& store) { store.set(property, value); });
}

bool EncryptedLocalStoreService::removeItem(std::string_view property) {
    return tryStore(property, [&](SecureStore& store) { store.remove(property); });
}

}  // namespace korvadia
