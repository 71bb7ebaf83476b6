/*
 * Unpacks arbitrary bytes with a limit of 1 MiB: gzip data may not exceed it, and other data must
 * come back unchanged.
 */
#include <cstdint>
#include <cstdlib>

#include "core/Gzip.h"

using namespace korvadia;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    constexpr std::size_t most = 1 << 20;
    const std::string bytes(reinterpret_cast<const char*>(data), size);
    try {
        const auto unpacked = unpack(bytes, most);
        if (isGzip(bytes) ? unpacked.size() > most : unpacked != bytes) std::abort();
    } catch (const GzipError&) {
    }
    return 0;
}
