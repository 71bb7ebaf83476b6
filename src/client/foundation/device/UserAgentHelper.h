#pragma once

#include <string>

namespace korvadia {

// Names the app and the device to the servers.
struct UserAgentHelper {
    static const std::string& getUserAgentString();  // built once
    static std::string get_customUserStringPostfix();
};

}  // namespace korvadia
