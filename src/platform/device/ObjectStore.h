#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "device/Latest.h"

namespace korvadia {

class Files;

// A few small texts in named objects, open to read for anyone with the device. Written at once.
class ObjectStore : public Latest<ObjectStore> {
public:
    explicit ObjectStore(Files& files) : _files(files) {}

    std::optional<std::string> get(std::string_view object, std::string_view field) const;
    void set(std::string_view object, std::string_view field, std::string_view value);
    void clear(std::string_view object);

private:
    Files& _files;
};

}  // namespace korvadia
