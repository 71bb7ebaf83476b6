#pragma once

#include <algorithm>
#include <boost/json/memory_resource.hpp>
#include <memory>
#include <vector>

namespace korvadia {

// The memory for one parsed text: blocks that are freed together. They are small enough for the allocator to reuse them
// for the next text, as memory that is new to the process costs more than the parsing.
class ParsedMemory : public boost::json::memory_resource {
    static constexpr std::size_t LARGEST_BLOCK = 256 << 10;

    void* do_allocate(std::size_t size, std::size_t alignment) override {
        void* at = _free;
        if (!std::align(alignment, size, at, _left)) {
            _left = std::max(_blockSize, size);
            _blockSize = std::min(2 * _blockSize, LARGEST_BLOCK);
            at = _blocks.emplace_back(new std::byte[_left]).get();
        }
        _free = static_cast<std::byte*>(at) + size;
        _left -= size;
        return at;
    }
    void do_deallocate(void*, std::size_t, std::size_t) override {}
    bool do_is_equal(const memory_resource& other) const noexcept override { return this == &other; }

    std::vector<std::unique_ptr<std::byte[]>> _blocks;
    std::byte* _free = nullptr;
    std::size_t _left = 0, _blockSize = 1024;
};

}  // namespace korvadia

template <>
struct boost::json::is_deallocate_trivial<korvadia::ParsedMemory> : std::true_type {};
