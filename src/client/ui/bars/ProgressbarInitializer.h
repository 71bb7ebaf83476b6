#pragma once

namespace korvadia {

class Theme;

// The looks of progress bars.
struct ProgressbarInitializer {
    static void setup(Theme& theme);
};

}  // namespace korvadia
