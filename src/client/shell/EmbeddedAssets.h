#pragma once

#include <string_view>

#include "core/Ref.h"

namespace korvadia {

class Texture;

struct EmbeddedFont {
    std::string_view file;
    bool hasOnlyCapitals = false;  // for Greek and Cyrillic titles
};

// What must be there before the atlases are.
struct EmbeddedAssets {
    using Font = EmbeddedFont;
    static constexpr Font TRAJAN_BOLD[]{{"Cinzel-Bold.ttf"}, {"LinLibertine-Bold.otf", true}};
    static constexpr Font CALIBRI[]{{"Carlito-Regular.ttf"}, {"Carlito-Bold.ttf"}, {"Carlito-Italic.ttf"}};
    static constexpr Font ARROW_FONT[]{{"Carlito-Regular.ttf"}, {"DejaVuSans.ttf"}};

    // Of the device's density class. Without one it is empty.
    static Ref<Texture> getLogoBitmap();
};

}  // namespace korvadia
