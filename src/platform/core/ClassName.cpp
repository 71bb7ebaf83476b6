/*
 * Makes type names readable and keeps them in a map under a mutex. Entries are neither moved nor
 * erased, so the returned views stay valid.
 */
#include "core/ClassName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <map>
#include <memory>
#include <mutex>
#include <string>

namespace korvadia {

std::string_view classNameOf(const std::type_info& type) {
    static std::mutex mutex;
    static std::map<const std::type_info*, std::string> names;
    const std::lock_guard lock(mutex);
    auto& name = names[&type];
    if (!name.empty()) return name;
    // The memory comes from malloc, hence free; on failure it is null.
    const std::unique_ptr<char, decltype(&std::free)> full(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                           &std::free);
    name = full ? full.get() : type.name();
    if (name.starts_with("korvadia::")) name.erase(0, 10);
    return name;
}

}  // namespace korvadia
