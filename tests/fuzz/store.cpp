#include <cstdint>
#include <cstdlib>

#include "device/SealedEntries.h"
#include "device/SecureStore.h"

// The file of the encrypted store: first as it is on the disk, then its decrypted contents.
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
