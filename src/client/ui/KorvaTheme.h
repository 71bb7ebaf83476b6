#pragma once

#include <string>

#include "controls/Theme.h"

namespace korvadia {

struct Looks;

// The game's look: what each control is made of, by its class and style name.
class KorvaTheme : public Theme {
public:
    KorvaTheme(DisplayObject& root, const Looks& ofFeatures);

    // Folders of the pictures.
    static std::string get_baseTexturePath();
    static std::string get_mapTexturePath() { return "image/map/"; }

private:
    void initialize();
};

}  // namespace korvadia
