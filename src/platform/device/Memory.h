#pragma once

#include <string_view>

namespace korvadia {

// Gives the system back what a burst of work has left unused.
void returnFreeMemory();
// Of a file that is mapped for reading.
void returnFileMemory(std::string_view mapped);

}  // namespace korvadia
