#pragma once

#include <string>
#include <vector>

namespace korvadia {

// Puts these PNG files side by side, each above its name, on as many sheets as they need: "PATH-1.png" and so on.
void saveContactSheets(const std::vector<std::string>& pictures, const std::string& path);

}  // namespace korvadia
