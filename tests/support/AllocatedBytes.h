#pragma once

#include <malloc.h>

#include <cstddef>

// There only under the address sanitizer, whose allocator the C library knows nothing of.
extern "C" [[gnu::weak]] std::size_t __sanitizer_get_current_allocated_bytes();

namespace korvadia {

inline std::size_t allocatedBytes() {
    if (__sanitizer_get_current_allocated_bytes) return __sanitizer_get_current_allocated_bytes();
    const auto heap = mallinfo2();
    return heap.uordblks + heap.hblkhd;  // large blocks are mapped apart
}

}  // namespace korvadia
