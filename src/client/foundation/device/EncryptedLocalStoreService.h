#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace korvadia {

// Texts that the device keeps, encrypted, from one run to the next. Nothing here throws: a read that fails finds
// nothing, a write that fails is reported, returns false and leaves what was there.
struct EncryptedLocalStoreService {
    static std::optional<std::string> getProperty(std::string_view property);
    static bool setProperty(std::string_view property, std::string_view value);
    static bool removeItem(std::string_view property);
};

}  // namespace korvadia
