#pragma once

namespace korvadia {

// Gives the system back what a burst of work has left unused.
void returnFreeMemory();

}  // namespace korvadia
