#pragma once

#include <exception>
#include <string>

namespace korvadia {

// Where an error was thrown: a line for each call, the innermost first. Empty when it is not known any more; only the
// latest errors are remembered.
std::string stackTraceOf(const std::exception& error);

}  // namespace korvadia
