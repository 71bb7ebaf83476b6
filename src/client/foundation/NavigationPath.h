#pragma once

#include <array>
#include <string_view>

namespace korvadia {

// The steps from the main UI to a screen: a navigator, a frame, a screen, a tab.
//     ViewStates::OVERLAY_FRAME / "ConquestScreen"
class NavigationPath {
public:
    static constexpr std::string_view MAIN = "main", OVERLAY = "overlay", POPUP = "popup";  // the navigators

    constexpr explicit NavigationPath(std::string_view navigator) : _ids{navigator} {}
    constexpr NavigationPath operator/(std::string_view id) const {
        NavigationPath longer = *this;
        longer._ids.at(longer._size++) = id;
        return longer;
    }
    constexpr bool operator==(const NavigationPath&) const = default;

    constexpr int size() const { return _size; }
    constexpr std::string_view operator[](int step) const { return _ids[step]; }
    constexpr std::string_view back() const { return _ids[_size - 1]; }

private:
    std::array<std::string_view, 4> _ids;  // literals, or texts that outlive the path: it keeps no copies
    int _size = 1;
};

}  // namespace korvadia
