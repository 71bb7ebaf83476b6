#include "device/Window.h"

namespace korvadia {

// Stands in until the device's own are there.
__attribute__((weak)) Window::Window() {}
__attribute__((weak)) Window::~Window() {}

}  // namespace korvadia
