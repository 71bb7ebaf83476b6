/*
 * Registers the fonts of the game under the names that texts use. A name may stand for several
 * files, which are added in the order of their list.
 */
#include "shell/FontManager.h"

#include <set>

#include "device/Files.h"
#include "foundation/CtraceHelper.h"
#include "stage/Fonts.h"

namespace korvadia {

void FontManager::registerFonts() {
    registerFont(TRAJAN_PRO_FONT_NAME, EmbeddedAssets::TRAJAN_BOLD);
    registerFont(CALIBRI_FONT_NAME, EmbeddedAssets::CALIBRI);
    registerFont(ARIAL, EmbeddedAssets::ARROW_FONT);
}

void FontManager::registerFont(const std::string& fontID, std::span<const EmbeddedAssets::Font> files) {
    // Lives as long as the program. A name seen before fails to insert, so a repeated call leaves
    // a trace and adds no files.
    static std::set<std::string> fonts;
    if (!fonts.insert(fontID).second) {
        CtraceHelper::addTrace("FontManager.registerFont() -> font with fontID " + fontID + " already registered!");
        return;
    }
    for (auto& font : files)
        Fonts::add(fontID, Files::current().path({File::Application, "fonts/" + std::string(font.file)}),
                   font.hasOnlyCapitals ? Fonts::Letters::capitals : Fonts::Letters::asWritten);
}

}  // namespace korvadia
