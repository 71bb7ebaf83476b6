#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace korvadia {

// The bytes of a large file that nobody changes. Where the system can map the file, only the pages that are read take
// memory.
class FileBytes {
public:
    FileBytes() = default;
    FileBytes(std::string bytes);
    // Bytes of a mapped file. The owner keeps it mapped.
    FileBytes(std::shared_ptr<const void> owner, std::string_view bytes)
        : _owner(std::move(owner)), _bytes(bytes), _isInFile(true) {}

    std::string_view view() const { return _bytes; }
    // A FileBytes with this part only, so that the memory of the rest can be freed.
    FileBytes part(std::string_view bytes) const { return _isInFile ? FileBytes(_owner, bytes) : std::string(bytes); }
    void putAway() const;  // frees the pages that were read; the next look reads them again

private:
    std::shared_ptr<const void> _owner;
    std::string_view _bytes;
    bool _isInFile = false;
};

}  // namespace korvadia
