#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>

#include "device/SecureStore.h"

namespace korvadia {

struct DamagedStoreError : StoreError {
    using StoreError::StoreError;
};

using Entries = std::map<std::string, std::string, std::less<>>;
using SealKey = std::array<unsigned char, 32>;

// Packs the entries into the bytes of the encrypted store's file, and reads them back. Bytes that were changed, cut off
// or sealed with another key throw a DamagedStoreError.
std::string seal(const Entries& entries, const SealKey& key);
Entries unseal(std::string_view file, const SealKey& key);

std::string packEntries(const Entries& entries);
Entries unpackEntries(std::string_view packed);

SealKey makeSealKey();

}  // namespace korvadia
