#pragma once

namespace korvadia {

class Theme;

// The looks of rows of amounts, and of the header's bar.
struct ResourcesInitializer {
    static void setup(Theme& theme);
};

}  // namespace korvadia
