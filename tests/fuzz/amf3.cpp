/*
 * Reads arbitrary bytes as AMF3 and aborts if the value, once written, changes by being read and
 * written again.
 */
#include <cstdint>
#include <cstdlib>

#include "core/Amf3.h"

using namespace korvadia;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    try {
        const auto value = readAmf3({reinterpret_cast<const char*>(data), size});
        const std::string bytes = writeAmf3(value);
        if (writeAmf3(readAmf3(bytes)) != bytes) std::abort();
    } catch (const Amf3Error&) {
    }
    return 0;
}
