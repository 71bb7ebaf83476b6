#include "core/StackTrace.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <cstdlib>
#include <iterator>
#include <mutex>
#include <typeinfo>

namespace korvadia {

namespace {

struct ThrownError {
    const void* object = nullptr;
    void* calls[40] = {};
    int depth = 0;
};
constexpr std::size_t thrownMost = 16;
ThrownError thrownErrors[thrownMost];  // plain memory: errors are thrown before and after main, too
std::size_t thrownCount = 0;
std::mutex thrownMutex;

[[gnu::noinline, maybe_unused]] void rememberThrown(const void* object) {
    ThrownError error{object};
    error.depth = backtrace(error.calls, static_cast<int>(std::size(error.calls)));
    const std::lock_guard lock(thrownMutex);
    thrownErrors[thrownCount++ % thrownMost] = error;
}

// Searches from the latest error back: an older one may have lain at the same address.
ThrownError findThrown(const void* object) {
    const std::lock_guard lock(thrownMutex);
    for (std::size_t i = thrownCount; i > 0 && i + thrownMost > thrownCount; --i)
        if (const auto& thrown = thrownErrors[(i - 1) % thrownMost]; thrown.object == object) return thrown;
    return {};
}

// "korvadia+0x1f2e4 TownScreen::draw()". The place within the program is the same in every run of a build.
std::string describeCall(void* address) {
    Dl_info info{};
    if (!dladdr(address, &info) || !info.dli_fname) return "?";
    const std::string file = info.dli_fname;
    char place[32];
    std::snprintf(place, sizeof place, "+0x%zx", static_cast<char*>(address) - static_cast<char*>(info.dli_fbase));
    std::string line = file.substr(file.rfind('/') + 1) + place;
    if (!info.dli_sname) return line;
    char* const name = abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, nullptr);
    line += std::string(" ") + (name ? name : info.dli_sname);
    std::free(name);
    return line;
}

}  // namespace

std::string stackTraceOf(const std::exception& error) {
    const ThrownError found = findThrown(dynamic_cast<const void*>(&error));
    std::string text;
    constexpr int own = 2;  // the calls that took the trace
    for (int i = own; i < found.depth; ++i) text += describeCall(found.calls[i]) + "\n";
    return text;
}

}  // namespace korvadia

#ifdef __clang__
#if __has_feature(address_sanitizer)
#define KORVADIA_THROW_IS_TAKEN  // clang's sanitizer defines __cxa_throw itself
#endif
#endif
#ifndef KORVADIA_THROW_IS_TAKEN
#ifdef __clang__
using ThrownType = std::type_info;
#else
using ThrownType = void;
#endif
// Replaces the runtime's own function, remembers the error and calls the original. Each compiler declares it with other
// types.
extern "C" void __cxa_throw(void* object, ThrownType* type, void (*destroy)(void*)) {
    static const auto original = reinterpret_cast<decltype(&__cxa_throw)>(dlsym(RTLD_NEXT, "__cxa_throw"));
    korvadia::rememberThrown(object);
    original(object, type, destroy);
    std::abort();
}
#endif
