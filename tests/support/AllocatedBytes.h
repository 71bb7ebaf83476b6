#pragma once

#include <malloc.h>

#include <cstddef>

// This function only exists under the address sanitizer, which replaces the C library's allocator.
extern "C" [[gnu::weak]] std::size_t __sanitizer_get_current_allocated_bytes();

namespace korvadia {

inline std::size_t allocatedBytes() {
    if (__sanitizer_get_current_allocated_bytes) return __sanitizer_get_current_allocated_bytes();
    const auto heap = mallinfo2();
    return heap.uordblks + heap.hblkhd;  // large blocks are counted separately
}

}  // namespace korvadia
