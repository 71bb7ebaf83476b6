#include "device/Memory.h"

#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace korvadia {

#ifdef __GLIBC__
// Has large blocks go back to the system as soon as they are free. Must run before any thread allocates: a thread keeps
// the heap that it got then, and the free end of such a heap is never returned.
[[gnu::constructor]] static void keepLittleFreeMemory() {
    mallopt(M_ARENA_MAX, 1);
    mallopt(M_MMAP_THRESHOLD, 2 << 20);   // left alone, it grows with the largest block
    mallopt(M_TRIM_THRESHOLD, 32 << 20);  // a software renderer takes and frees half of that for one frame
}
#endif

void returnFreeMemory() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

void returnFileMemory(std::string_view mapped) {
    const auto start = reinterpret_cast<std::uintptr_t>(mapped.data());
    const std::uintptr_t intoPage = start % sysconf(_SC_PAGESIZE);
    madvise(reinterpret_cast<void*>(start - intoPage), intoPage + mapped.size(), MADV_DONTNEED);
}

}  // namespace korvadia
