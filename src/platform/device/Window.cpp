/*
 * Lets only addresses with a listed scheme out of the game, and turns changes of the active state
 * into signals.
 */
#include "device/Window.h"

#include <algorithm>
#include <array>

namespace korvadia {

bool Window::openAddress(const std::string& url) {
    static constexpr std::array<std::string_view, 5> SCHEMES{"https://", "http://", "mailto:", "market://",
                                                             "itms-apps://"};
    const auto isScheme = [&](std::string_view scheme) { return url.starts_with(scheme); };
    if (std::ranges::none_of(SCHEMES, isScheme) || !openOutside(url)) return false;
    addressOpened.dispatch(url);
    return true;
}

void Window::set_active(bool active) {
    // The new state is stored before the dispatch, so listeners already see it in `isActive()`; a
    // repeated state dispatches nothing.
    if (active == std::exchange(_isActive, active)) return;
    (active ? activated : deactivated).dispatch();
}

}  // namespace korvadia
