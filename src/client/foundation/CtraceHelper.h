#pragma once

#include <string_view>

namespace korvadia {

// Lines for the developers.
struct CtraceHelper {
    static void addTrace(std::string_view line);
};

}  // namespace korvadia
