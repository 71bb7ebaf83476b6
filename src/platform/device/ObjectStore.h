#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace korvadia {

class Files;

// A few small texts in named objects, open to read for anyone with the device. Written at once.
class ObjectStore {
public:
    explicit ObjectStore(Files& files);
    ~ObjectStore();
    ObjectStore(const ObjectStore&) = delete;
    static ObjectStore& current();  // the latest that was made

    std::optional<std::string> get(std::string_view object, std::string_view field) const;
    void set(std::string_view object, std::string_view field, std::string_view value);
    void clear(std::string_view object);

private:
    Files& _files;
};

}  // namespace korvadia
