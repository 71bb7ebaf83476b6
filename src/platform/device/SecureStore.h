#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

#include "core/Callable.h"
#include "device/Latest.h"

namespace korvadia {

struct StoreError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Bytes under text keys, encrypted on the device. An operation that fails throws a StoreError and changes nothing.
class SecureStore : public Latest<SecureStore> {
public:
    virtual ~SecureStore() = default;

    // Calls back in a later turn. Until then the system may ask the player to unlock the store; without `open` the
    // first use waits for that.
    virtual void open(Callable<> then) = 0;
    virtual std::optional<std::string> get(std::string_view key) const = 0;
    virtual void set(std::string_view key, std::string_view value) = 0;
    virtual void remove(std::string_view key) = 0;
    virtual void reset() = 0;  // removes everything
};

}  // namespace korvadia
