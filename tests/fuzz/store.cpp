#include <cstdint>
#include <cstdlib>

#include "device/SealedEntries.h"
#include "device/SecureStore.h"

// The encrypted store's file: as it lies on the disk, and what is inside once the seal holds.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    using namespace korvadia;
    const std::string_view bytes(reinterpret_cast<const char*>(data), size);
    const SealKey key{};
    try {
        unseal(bytes, key);
    } catch (const StoreError&) {
    }
    try {
        const Entries entries = unpackEntries(bytes);
        if (unseal(seal(entries, key), key) != entries) std::abort();
    } catch (const StoreError&) {
    }
    return 0;
}
