#pragma once

#include <string>

typedef struct _PangoContext PangoContext;
typedef struct _PangoFontDescription PangoFontDescription;

namespace korvadia {

struct TextFormat;

// The fonts that the app brings along, under the names that text formats use. For signs that none of them has, fonts of
// the device are added.
class Fonts {
public:
    enum class Letters {
        asWritten,
        capitals,  // Greek and Cyrillic in capitals, for a family whose Latin letters have no other form
    };
    // Several files of one family: its bold and italic faces, and fonts for letters that the first ones lack.
    static void add(const std::string& family, const std::string& file, Letters letters = Letters::asWritten);

private:
    friend class TextLayout;

    enum class Source { embedded, device };
    static Source sourceFor(const TextFormat& format, bool embedFonts);
    static PangoContext* context(Source source);
    // Adds a font of the device that has this sign; each sign is looked for only once. False: nothing has changed.
    static bool borrow(char32_t sign);
    static bool isEmoji(char32_t sign);
    static PangoFontDescription* describe(const TextFormat& format, Source source);
    static bool hasCapitals(const TextFormat& format);
    // The height of a line, for a font size of 1.
    struct Height {
        double ascent, descent;
    };
    static Height height(const TextFormat& format, Source source);
};

}  // namespace korvadia
