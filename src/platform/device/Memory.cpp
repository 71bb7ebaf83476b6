#include "device/Memory.h"

#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>
#include <cstdlib>

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace korvadia {

void returnFreeMemory() {
#ifdef __GLIBC__
    malloc_trim(0);
#endif
}

// Left alone, the first limit grows with the largest block, and each thread keeps some 20 MB.
void keepLittleFreeMemory() {
#ifdef __GLIBC__
    mallopt(M_MMAP_THRESHOLD, 2 << 20);
    mallopt(M_TRIM_THRESHOLD, 32 << 20);  // a software renderer takes and frees half of that for one frame
#endif
}

void returnFileMemory(std::string_view mapped) {
    const auto start = reinterpret_cast<std::uintptr_t>(mapped.data());
    const std::uintptr_t intoPage = start % sysconf(_SC_PAGESIZE);
    madvise(reinterpret_cast<void*>(start - intoPage), intoPage + mapped.size(), MADV_DONTNEED);
}

}  // namespace korvadia
