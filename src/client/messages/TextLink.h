#pragma once

#include <string>
#include <string_view>

#include "stage/Markup.h"

namespace korvadia {

// The target of a link in a text: an action and its arguments, with commas between, as in "UIMapView,1000,2000". An
// action is the id of a screen, or one of these.
struct TextLink {
    static constexpr std::string_view EXTERNAL_LINK = "external_link", SUPPORT_TOOL = "support_tool",
                                      REPORT_OVERLAY = "report_overlay", CONQUEST_OVERLAY = "conquest_overlay",
                                      TEMPLE_SCREEN = "temple_screen";

    static std::string target(std::string_view action, std::string_view arguments);
    static Markup link(std::string_view action, std::string_view arguments, std::string_view name);
    static std::string withLook(std::string_view markup);  // gives links in a server's text the look of all others
};

}  // namespace korvadia
