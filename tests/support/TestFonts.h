/*
 * Asks fontconfig for installed fonts and registers their files under the family names that the
 * game's texts use.
 */
#pragma once

#include <fontconfig/fontconfig.h>

#include "stage/Fonts.h"

namespace korvadia {

// Adds the system's fonts for plain texts and for titles in other scripts.
inline void addTestFonts() {
    // A static's initializer runs once per process, so later calls add nothing.
    static const bool isDone = [] {
        const auto add = [](const char* family, const char* name, Fonts::Letters letters) {
            FcPattern* const wanted = FcNameParse(reinterpret_cast<const FcChar8*>(name));
            // The match needs a pattern completed by both substitutions, first the configured
            // rules and then the defaults.
            FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
            FcDefaultSubstitute(wanted);
            FcResult result;
            FcPattern* const found = FcFontMatch(nullptr, wanted, &result);
            FcChar8* file = nullptr;
            // The path belongs to `found`, so it has to be used before that pattern is destroyed.
            FcPatternGetString(found, FC_FILE, 0, &file);
            Fonts::add(family, reinterpret_cast<const char*>(file), letters);
            FcPatternDestroy(found);
            FcPatternDestroy(wanted);
        };
        for (const char* name : {"Carlito", "Carlito:bold", "Carlito:italic"})
            add("Calibri", name, Fonts::Letters::asWritten);
        add("Trajan", "Linux Libertine O:bold", Fonts::Letters::capitals);
        return true;
    }();
    (void)isDone;
}

}  // namespace korvadia
