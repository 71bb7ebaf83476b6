/*
 * Parses arbitrary JSON, reads each value as every type and checks that the written text stays the
 * same when parsed and written again.
 */
#include <cstdint>
#include <cstdlib>

#include "core/JsonValue.h"

using namespace korvadia;

// Reads every value as every type.
static void readAll(Json value) {
    value.integer();
    value.number();
    value.flag();
    value.text();
    // A lookup by key has to find the very member that the walk has reached.
    for (const auto& [key, member] : value.members())
        if (value[key].raw() != member.raw()) std::abort();
    for (const Json item : value.items()) readAll(item);
}

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    try {
        const auto value = JsonValue::parse({reinterpret_cast<const char*>(data), size});
        readAll(value);
        value.view().writeForLog(10);
        const std::string text = value.view().write();
        // Compared with the first writing, not with the input, whose spacing may differ.
        if (JsonValue::parse(text).view().write() != text) std::abort();
    } catch (const JsonError&) {
    }
    return 0;
}
