#pragma once

#include <string_view>

namespace korvadia {

// Gives the system back what a burst of work has left unused.
void returnFreeMemory();
// From now on, large blocks go back to the system as soon as they are free, whichever thread has used them.
void keepLittleFreeMemory();
// Of a file that is mapped for reading.
void returnFileMemory(std::string_view mapped);

}  // namespace korvadia
