#pragma once

#include <string>
#include <string_view>

namespace korvadia {

// Writes lines for the developers to the console.
struct CtraceHelper {
    static void addTrace(std::string_view line);
    // Tells in one line what failed or was refused, such as an address, and why. Returns the line.
    static std::string addFailure(std::string_view what, std::string_view cause);
};

}  // namespace korvadia
