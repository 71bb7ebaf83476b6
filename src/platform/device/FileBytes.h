#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace korvadia {

// Large content that nobody changes. Where it can, it stays in its file and takes no memory but for what is looked at.
class FileBytes {
public:
    FileBytes() = default;
    FileBytes(std::string bytes);
    // In a file: for as long as the owner lives.
    FileBytes(std::shared_ptr<const void> owner, std::string_view bytes)
        : _owner(std::move(owner)), _bytes(bytes), _isInFile(true) {}

    std::string_view view() const { return _bytes; }
    // This part of them alone: the rest is let go.
    FileBytes part(std::string_view bytes) const { return _isInFile ? FileBytes(_owner, bytes) : std::string(bytes); }
    void putAway() const;  // what was looked at takes no memory any more, until it is looked at again

private:
    std::shared_ptr<const void> _owner;
    std::string_view _bytes;
    bool _isInFile = false;
};

}  // namespace korvadia
