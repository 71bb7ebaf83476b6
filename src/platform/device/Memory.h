#pragma once

#include <string_view>

namespace korvadia {

// Gives the system back what a burst of work has left unused.
void returnFreeMemory();
// Frees the pages that were read of a mapped file.
void returnFileMemory(std::string_view mapped);

}  // namespace korvadia
