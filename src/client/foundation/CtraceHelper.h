#pragma once

#include <string_view>

namespace korvadia {

// Writes lines for the developers to the console.
struct CtraceHelper {
    static void addTrace(std::string_view line);
};

}  // namespace korvadia
