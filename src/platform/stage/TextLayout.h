#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/Ref.h"
#include "stage/Fonts.h"
#include "stage/Geometry.h"
#include "stage/Markup.h"

typedef struct _PangoLayout PangoLayout;
typedef struct _PangoLayoutLine PangoLayoutLine;

namespace korvadia {

class TextPicture;
struct TextDrawing;

// All that decides where the letters of a text stand.
struct TextLook {
    std::string text;
    Ref<const TextFormat> format;
    double room = 0;  // the width for the lines; 0 or less: as much as they need
    bool isHTML = false;
    bool embedFonts = true;
    bool wordWrap = false;
    bool operator==(const TextLook&) const = default;
};

enum class CaretStep { left, right, back, forth };  // on the screen, and in the order of reading

// A text broken into lines. Equal texts share it. Positions in the text count UTF-16 code units.
class TextLayout : public Counted {
public:
    struct Line {
        int begin, end;  // in bytes, without the line break
        double x, y, width, ascent, descent;
    };

    static Ref<const TextLayout> of(const TextLook& look);
    ~TextLayout() override;

    const TextLook& get_look() const { return _look; }
    const std::string& get_text() const { return _styled.text; }
    const std::vector<Line>& get_lines() const { return _lines; }
    double get_width() const { return _width; }    // of the longest line
    double get_height() const { return _height; }  // with the leading after every line

    std::optional<Rect> characterBox(int index) const;
    int characterAt(Point at) const;
    int caretAt(Point at) const;
    Rect caretBox(int index) const;
    int caretBeside(int index, CaretStep step) const;
    std::vector<Rect> rangeBoxes(int begin, int end) const;
    Ref<const TextFormat> formatOf(int begin, int end) const;

private:
    friend struct TextDrawing;
    friend class TextPicture;
    explicit TextLayout(const TextLook& look);
    void borrowFonts() const;
    void breakLines();
    const TextFormat& formatAt(int byte) const;
    // Kept until putAway(): letters are measured with it and drawn from it.
    PangoLayout* pango() const;
    void putAway() const;
    void setAttributes(PangoLayout* pango) const;
    PangoLayoutLine* pangoLine(const Line& line) const;
    const Line& lineOf(int byte) const;
    const Line& lineNearest(double y) const;
    int byteOf(int index) const;
    int indexOf(int byte) const;
    Rect boxOn(const Line& line, int fromX, int toX) const;

    TextLook _look;
    StyledText _styled;
    Fonts::Source _source;
    std::vector<Line> _lines;
    double _width = 0, _height = 0;
    mutable PangoLayout* _pango = nullptr;
    mutable std::vector<TextPicture*> _pictures;
};

}  // namespace korvadia
