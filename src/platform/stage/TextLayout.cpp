/*
 * Breaks a text into lines and answers where its characters, carets and ranges stand.
 * TextLayout::of() returns the living layout of an equal look or builds one: the text is made
 * valid, read as markup if it is that, limited in length, and broken by Pango, whose lines
 * breakLines() copies and aligns. Pango's own layout can then be put away, and pango() sets one up
 * again when a question needs it. Callers count in UTF-16 units and Pango in UTF-8 bytes, so
 * questions pass through byteOf() and indexOf().
 */
#include "stage/TextLayout.h"

#include <pango/pangocairo.h>

#include <algorithm>
#include <unordered_set>

#include "core/Text.h"

namespace korvadia {

namespace {

// A layout must hash like its look, since of() searches the set by a look for which there may be
// no layout yet.
struct LookHash {
    using is_transparent = void;
    std::size_t operator()(const TextLook& look) const {
        // Goes through a signed number because a negative double can't be converted straight to an
        // unsigned one. Rooms of 200.4 and 200.6 share a hash, and the comparison of the looks
        // tells them apart.
        const std::size_t room = static_cast<std::size_t>(static_cast<long>(look.room));
        return std::hash<std::string>()(look.text) ^ (reinterpret_cast<std::size_t>(look.format.get()) >> 4) ^
               (room * 40503 + look.isHTML * 4 + look.embedFonts * 2 + look.wordWrap);
    }
    std::size_t operator()(const TextLayout* layout) const { return (*this)(layout->get_look()); }
};

struct LookEqual {
    using is_transparent = void;
    bool operator()(const TextLayout* one, const TextLayout* other) const { return one == other; }
    bool operator()(const TextLook& look, const TextLayout* layout) const { return look == layout->get_look(); }
    bool operator()(const TextLayout* layout, const TextLook& look) const { return look == layout->get_look(); }
};

// Holds plain pointers and keeps no layout alive: a layout enters itself when built and leaves in
// its destructor. The set is never destroyed, so layouts that die at the program's end can still
// leave it.
std::unordered_set<TextLayout*, LookHash, LookEqual>& sharedLayouts() {
    static auto& layouts = *new std::unordered_set<TextLayout*, LookHash, LookEqual>;
    return layouts;
}

// Pango's layouts that no text uses now, by the source of their fonts.
std::vector<PangoLayout*>& spareLayouts(int source) {
    // There are two lists, so the number of a source must be 0 or 1.
    static auto* const spare = new std::vector<PangoLayout*>[2];
    return spare[source];
}

// Greek and Cyrillic capitals take as many bytes as their small letters; Greek ones stand without accents.
std::string withCapitals(std::string text) {
    for (std::size_t i = 0; i + 1 < text.size(); ++i) {
        const auto lead = static_cast<unsigned char>(text[i]);
        // These lead bytes cover U+0340 to U+04FF, all of two bytes. Other letters stay as they
        // are.
        if (lead < 0xcd || lead > 0xd3) continue;
        gunichar letter = g_utf8_get_char(text.data() + i);
        constexpr std::pair<const char32_t*, gunichar> plain[] = {{U"άΆ", U'Α'}, {U"έΈ", U'Ε'}, {U"ήΉ", U'Η'},
                                                                  {U"ίΊ", U'Ι'}, {U"ΐϊ", U'Ϊ'}, {U"όΌ", U'Ο'},
                                                                  {U"ύΎ", U'Υ'}, {U"ΰϋ", U'Ϋ'}, {U"ώΏ", U'Ω'}};
        letter = g_unichar_toupper(letter);
        for (auto& [accented, bare] : plain)
            if (std::u32string_view(accented).find(g_utf8_get_char(text.data() + i)) != std::u32string_view::npos)
                letter = bare;
        // Writes only what again takes two bytes. The ends of runs and lines are byte offsets into
        // the text, and they must fit the capitals as well.
        if (letter >= 0x80 && letter < 0x800) g_unichar_to_utf8(letter, text.data() + i);
        ++i;
    }
    return text;
}

PangoAttribute* foreground(Color color) {
    // Spreads 8 bits over 16: 255 becomes 65535, and 128 becomes 32896.
    const auto channel = [&](int shift) { return static_cast<guint16>((color >> shift & 255) * 257); };
    return pango_attr_foreground_new(channel(16), channel(8), channel(0));
}

// Of all that markup can change, resets to the default what differs between the two formats.
void forgetDifferences(TextFormat& format, const TextFormat& other) {
    const TextFormat plain;
    // Sizes of 14 and 18 leave the default of 12, not a sign that they differ. A further format
    // can't bring back a value once it is reset.
    const auto keep = [&](auto TextFormat::* field) {
        if (format.*field != other.*field) format.*field = plain.*field;
    };
    keep(&TextFormat::url);
    keep(&TextFormat::font);
    keep(&TextFormat::size);
    keep(&TextFormat::color);
    keep(&TextFormat::bold);
    keep(&TextFormat::italic);
}

// Some signs reverse the direction of writing. With them a player's name could look like another player's, and would
// also reverse the text behind it. Each is replaced by a sign of the same size that does nothing.
void keepDirection(std::string& text) {
    // The signs looked for begin with this byte and take three, as does their replacement, so the
    // ends of the runs stay right.
    for (std::size_t at = text.find('\xe2'); at != std::string::npos; at = text.find('\xe2', at + 3)) {
        const gunichar sign = g_utf8_get_char(text.data() + at);
        if ((sign >= 0x202a && sign <= 0x202e) || (sign >= 0x2066 && sign <= 0x2069)) text.replace(at, 3, "\u206a");
    }
}

// In bytes. Other players write texts, and the time to break a paragraph grows with the square of its length, that for
// all paragraphs with the square of their number.
constexpr std::size_t longestText = 1 << 16, longestParagraph = 1 << 13;
constexpr int mostLineBreaks = 2000;

// A paragraph that is too long goes on as a new one after a word. Where it can't, the text ends.
void limitParagraphs(StyledText& styled, bool wraps) {
    std::string& text = styled.text;
    // From the 2001st on, breaks become spaces. Either is one byte, so no offset moves.
    for (int breaks = 0; char& letter : text)
        if ((letter == '\n' || letter == '\r') && ++breaks > mostLineBreaks) letter = ' ';
    // Looks at 8192 bytes at a time and goes on behind the last break in them. Lacking one, a text
    // that wraps gets a break in place of its last space there. Without wrapping that would add a
    // line the text should not have, so there the text is cut.
    for (std::size_t begin = 0; text.size() - begin > longestParagraph;) {
        const auto part = std::string_view(text).substr(begin, longestParagraph);
        auto end = part.rfind('\n');
        if (end == part.npos && wraps) end = part.rfind(' ');
        if (end != part.npos) {
            text[begin + end] = '\n';
            begin += end + 1;
            continue;
        }
        text.resize(begin + longestParagraph);
        // The cut may have gone through the middle of a character.
        dropBrokenEnd(text);
        const int size = static_cast<int>(text.size());
        // The run in which the cut lies becomes the last. With runs ending at 5000, 9000 and 12000
        // and a text cut to 8192, the second now ends at 8192 and the third goes.
        const auto last = std::ranges::lower_bound(styled.runs, size, {}, &StyledText::Run::end);
        last->end = size;
        styled.runs.erase(last + 1, styled.runs.end());
    }
}

bool isMark(const char* at) { return g_unichar_type(g_utf8_get_char(at)) == G_UNICODE_PRIVATE_USE; }

}  // namespace

Ref<const TextLayout> TextLayout::of(const TextLook& look) {
    if (!look.format) {
        // Looks compare formats by pointer, so texts without a format share a layout only if they
        // all get this same one.
        static const auto plain = make<const TextFormat>();
        TextLook formatted = look;
        formatted.format = plain;
        return of(formatted);
    }
    auto& layouts = sharedLayouts();
    const auto known = layouts.find(look);
    // The new layout enters itself in the set. The reference returned here is what keeps it alive.
    return known != layouts.end() ? *known : new TextLayout(look);
}

TextLayout::TextLayout(const TextLook& look) : _look(look) {
    const auto text = std::string_view(_look.text).substr(0, longestText);
    if (g_utf8_validate(text.data(), text.size(), nullptr)) {
        _styled.text = text;
    } else {
        // Also mends a character that the cut at the longest length has split.
        char* const valid = g_utf8_make_valid(text.data(), text.size());
        _styled.text = valid;
        g_free(valid);
    }
    // Must come before the runs are made, as three bytes become one and would shift their ends.
    _styled.text = replaceAll(_styled.text, "\u2029", "\n");
    if (_look.isHTML)
        _styled = readMarkup(_styled.text, _look.format);
    else
        _styled.runs.push_back({static_cast<int>(_styled.text.size()), _look.format});
    keepDirection(_styled.text);
    limitParagraphs(_styled, _look.wordWrap && _look.room > 0);
    _source = Fonts::sourceFor(*_look.format, _look.embedFonts);

    // Comes before the lines are broken, since a borrowed font changes the widths of letters.
    if (_source == Fonts::Source::embedded) borrowFonts();
    breakLines();
    sharedLayouts().insert(this);
}

void TextLayout::borrowFonts() const {
    // Emojis come in colour from the device, even if one of our fonts has their outlines.
    const std::string& text = _styled.text;
    // This byte begins characters of four bytes. Emojis with shorter codes are not looked for
    // here.
    for (std::size_t at = text.find('\xf0'); at != std::string::npos; at = text.find('\xf0', at + 1))
        if (const gunichar sign = g_utf8_get_char(text.data() + at); Fonts::isEmoji(sign)) Fonts::borrow(sign);

    if (pango_layout_get_unknown_glyphs_count(pango()) == 0) return;
    bool isBetter = false;
    for (GSList* line = pango_layout_get_lines_readonly(pango()); line; line = line->next)
        for (GSList* run = static_cast<PangoLayoutLine*>(line->data)->runs; run; run = run->next) {
            // For a character that no font has, Pango sets the character's code with a flag as the
            // glyph. Without the flag it is the character to borrow.
            const auto& letters = *static_cast<const PangoGlyphItem*>(run->data)->glyphs;
            for (int i = 0; i < letters.num_glyphs; ++i)
                if (const PangoGlyph id = letters.glyphs[i].glyph;
                    id != PANGO_GLYPH_EMPTY && id & PANGO_GLYPH_UNKNOWN_FLAG)
                    isBetter |= Fonts::borrow(id & ~PANGO_GLYPH_UNKNOWN_FLAG);
        }
    if (isBetter) putAway();  // to be laid out anew
}

TextLayout::~TextLayout() {
    // The set finds the entry by the hash of the look, which is still whole at this point.
    sharedLayouts().erase(this);
    putAway();
}

// Sets up Pango's layout when it is first needed. A spare one still carries the settings of
// another text, so whatever is set here must be set in every case, even to its default. Tab stops
// are the exception, because putAway() does not keep a layout that has them.
PangoLayout* TextLayout::pango() const {
    if (_pango) return _pango;
    auto& spare = spareLayouts(static_cast<int>(_source));
    if (spare.empty()) {
        _pango = pango_layout_new(Fonts::context(_source));
        pango_layout_set_wrap(_pango, PANGO_WRAP_WORD_CHAR);
    } else {
        _pango = spare.back();
        spare.pop_back();
    }
    const TextFormat& format = *_styled.runs[0].format;
    const std::string& text = _styled.text;
    // The length is that of the original text, which holds because withCapitals() keeps the number
    // of bytes.
    pango_layout_set_text(_pango, Fonts::hasCapitals(format) ? withCapitals(text).data() : text.data(), text.size());
    PangoFontDescription* const description = Fonts::describe(format, _source);
    pango_layout_set_font_description(_pango, description);
    pango_font_description_free(description);

    // A room of 200 with margins of 10 on both sides leaves 180, or 184320 in Pango's units. If
    // nothing is left, or the text does not wrap, -1 lets the lines run on.
    const double room = _look.room - format.leftMargin - format.blockIndent - format.rightMargin;
    pango_layout_set_width(_pango, _look.wordWrap && room > 0 ? static_cast<int>(room * PANGO_SCALE) : -1);
    pango_layout_set_indent(_pango, static_cast<int>(format.indent * PANGO_SCALE));
    pango_layout_set_justify(_pango, format.align == TextAlign::justify);
    if (!format.tabStops.empty()) {
        // The second argument says that the stops are in pixels, so they are not multiplied by
        // PANGO_SCALE.
        PangoTabArray* const tabs = pango_tab_array_new(format.tabStops.size(), true);
        for (std::size_t i = 0; i < format.tabStops.size(); ++i)
            pango_tab_array_set_tab(tabs, i, PANGO_TAB_LEFT, static_cast<int>(format.tabStops[i]));
        pango_layout_set_tabs(_pango, tabs);
        pango_tab_array_free(tabs);
    }
    setAttributes(_pango);
    return _pango;
}

void TextLayout::setAttributes(PangoLayout* pango) const {
    PangoAttrList* list = nullptr;
    const auto add = [&](PangoAttribute* attribute, int begin, int end) {
        if (!list) list = pango_attr_list_new();
        attribute->start_index = begin;
        attribute->end_index = end;
        pango_attr_list_insert(list, attribute);
    };
    int begin = 0;
    for (auto& [end, format] : _styled.runs) {
        // A single run needs no font attribute, as the layout's own description already has its
        // font.
        if (_styled.runs.size() > 1) {
            PangoFontDescription* const description = Fonts::describe(*format, _source);
            add(pango_attr_font_desc_new(description), begin, end);
            pango_font_description_free(description);
            // has Pango begin a new run where the colour changes, as a run is drawn in one colour
            add(foreground(format->color), begin, end);
        }
        if (format->letterSpacing != 0)
            add(pango_attr_letter_spacing_new(static_cast<int>(format->letterSpacing * PANGO_SCALE)), begin, end);
        begin = end;
    }
    // Characters for private use mark places in a text: they are not drawn and take no room.
    const std::string& text = _styled.text;
    // These two bytes begin the characters from U+E000 to U+FFFF, three bytes each. Not all of
    // them are for private use, hence the test.
    for (std::size_t at = text.find_first_of("\xee\xef"); at != std::string::npos;
         at = text.find_first_of("\xee\xef", at + 3)) {
        const PangoRectangle none{};
        if (isMark(text.data() + at))
            add(pango_attr_shape_new(&none, &none), static_cast<int>(at), static_cast<int>(at) + 3);
    }
    // An empty list is set too, as it clears the attributes that a spare layout has from its last
    // text.
    pango_layout_set_attributes(pango, list);
    if (list) pango_attr_list_unref(list);
}

// The copied lines stay, so sizes are still known without Pango. Lines got from pangoLine() must
// not be used after this.
void TextLayout::putAway() const {
    if (!_pango) return;
    if (_styled.runs[0].format->tabStops.empty())
        spareLayouts(static_cast<int>(_source)).push_back(_pango);
    else
        g_object_unref(_pango);
    _pango = nullptr;
}

const TextFormat& TextLayout::formatAt(int byte) const {
    // A run's end is not part of it: with runs ending at 5 and 9, byte 5 is in the second. Bytes
    // from 9 on get the last format.
    const auto run = std::ranges::upper_bound(_styled.runs, byte, {}, &StyledText::Run::end);
    return *(run == _styled.runs.end() ? _styled.runs.back() : *run).format;
}

void TextLayout::breakLines() {
    const TextFormat& format = *_look.format;
    // Heights come from the formats, not from Pango's box, and are rounded to whole units. The
    // tallest format on a line decides.
    const auto addHeight = [&](Line& line, const TextFormat& part) {
        const auto [ascent, descent] = Fonts::height(part, _source);
        line.ascent = std::max(line.ascent, std::round(ascent * part.size));
        line.descent = std::max(line.descent, std::round(descent * part.size));
    };
    struct Placing {
        bool beginsParagraph, rightToLeft;
    };
    std::vector<Placing> placings;
    std::size_t run = 0;
    for (GSList* at = pango_layout_get_lines_readonly(pango()); at; at = at->next) {
        const auto* const pangoLine = static_cast<PangoLayoutLine*>(at->data);
        PangoRectangle box;
        pango_layout_line_get_extents(static_cast<PangoLayoutLine*>(at->data), nullptr, &box);
        Line line{pangoLine->start_index, pangoLine->start_index + pangoLine->length, 0, _height, 0, 0, 0};
        line.width = std::ceil(static_cast<double>(box.width) / PANGO_SCALE);
        while (run + 1 < _styled.runs.size() && _styled.runs[run].end <= line.begin) ++run;
        // Takes the runs that touch the line: with runs ending at 5 and 20, a line from 0 to 10
        // counts both and one from 10 to 20 just the second. The index stops at the last run, so
        // that an empty line at the end has a height too.
        for (std::size_t i = run; i < _styled.runs.size(); ++i) {
            addHeight(line, *_styled.runs[i].format);
            if (_styled.runs[i].end >= line.end) break;
        }
        _height += line.ascent + line.descent + format.leading;
        _width = std::max(_width, line.width);
        _lines.push_back(line);
        placings.push_back({pangoLine->is_paragraph_start != 0, pangoLine->resolved_dir == PANGO_DIRECTION_RTL});
    }

    // Without a given room the widest line sets it, which is why aligning needs a second pass over
    // the lines.
    const double room = _look.room > 0 ? _look.room : _width + format.leftMargin + format.blockIndent;
    for (std::size_t i = 0; i < _lines.size(); ++i) {
        auto& line = _lines[i];
        const double left = format.leftMargin + format.blockIndent + (placings[i].beginsParagraph ? format.indent : 0);
        // With a room of 200, margins of 10 and a line of 85, the rest is 95: centred, the line
        // begins at 57, and on the right at 105. A line that is too wide begins at the left.
        const double rest = std::max(0.0, room - left - format.rightMargin - line.width);
        TextAlign align = format.align;
        if (placings[i].rightToLeft && _look.wordWrap && align == TextAlign::left) align = TextAlign::right;
        line.x = left + (align == TextAlign::right ? rest : align == TextAlign::center ? std::floor(rest / 2) : 0);
    }
}

PangoLayoutLine* TextLayout::pangoLine(const Line& line) const {
    // The line's number comes from its address, so it must be a reference into _lines and not a
    // copy.
    return pango_layout_get_line_readonly(pango(), static_cast<int>(&line - _lines.data()));
}

const TextLayout::Line& TextLayout::lineOf(int byte) const {
    const auto after = std::upper_bound(_lines.begin(), _lines.end(), byte,
                                        [](int wanted, const Line& line) { return wanted < line.begin; });
    // A byte where one line ends and the next begins belongs to the next.
    return after == _lines.begin() ? _lines.front() : after[-1];
}

const TextLayout::Line& TextLayout::lineNearest(double y) const {
    const auto after = std::upper_bound(_lines.begin(), _lines.end(), y,
                                        [](double wanted, const Line& line) { return wanted < line.y; });
    // Points above the text get the first line, those below it the last.
    return after == _lines.begin() ? _lines.front() : after[-1];
}

// A character of four bytes counts as two units. With one letter before an emoji, index 1 and
// index 2 both give byte 1, and index 3 gives byte 5. Negative indexes give 0, and those past the
// end the text's length.
int TextLayout::byteOf(int index) const {
    const auto& text = _styled.text;
    std::size_t byte = 0;
    while (index > 0 && byte < text.size()) {
        const auto lead = static_cast<unsigned char>(text[byte]);
        index -= lead >= 0xf0 ? 2 : 1;
        if (index < 0) break;  // between the halves of one character
        byte += lead >= 0xf0 ? 4 : lead >= 0xe0 ? 3 : lead >= 0xc0 ? 2 : 1;
    }
    return static_cast<int>(byte);
}

int TextLayout::indexOf(int byte) const {
    int index = 0;
    // Counts the bytes that begin a character, and those of four-byte characters twice.
    for (int i = 0; i < byte; ++i) {
        const auto unit = static_cast<unsigned char>(_styled.text[i]);
        index += (unit & 0xc0) != 0x80;
        index += unit >= 0xf0;
    }
    return index;
}

// The two edges may come in either order, since in text written from right to left a character
// begins at its right edge.
Rect TextLayout::boxOn(const Line& line, int fromX, int toX) const {
    const double from = static_cast<double>(std::min(fromX, toX)) / PANGO_SCALE;
    const double to = static_cast<double>(std::max(fromX, toX)) / PANGO_SCALE;
    return {line.x + from, line.y, to - from, line.ascent + line.descent};
}

std::optional<Rect> TextLayout::characterBox(int index) const {
    const int byte = byteOf(index);
    const Line& line = lineOf(byte);
    // A line break lies behind its line's end and so has no box, nor has the end of the text.
    if (index < 0 || byte >= line.end) return {};
    int from = 0, to = 0;
    pango_layout_line_index_to_x(pangoLine(line), byte, false, &from);
    pango_layout_line_index_to_x(pangoLine(line), byte, true, &to);
    return boxOn(line, from, to);
}

int TextLayout::characterAt(Point at) const {
    const Line& line = lineNearest(at.y);
    int byte = 0, trailing = 0;
    // Pango's answer is false for a point beside the letters, which then counts as no character.
    const bool isInside = at.y >= line.y && at.y < line.y + line.ascent + line.descent &&
                          pango_layout_line_x_to_index(pangoLine(line), static_cast<int>((at.x - line.x) * PANGO_SCALE),
                                                       &byte, &trailing);
    return isInside ? indexOf(byte) : -1;
}

int TextLayout::caretAt(Point at) const {
    const Line& line = lineNearest(at.y);
    int byte = 0, trailing = 0;
    // The answer is not checked here: beside the line, Pango gives its nearer end, which is the
    // place wanted.
    pango_layout_line_x_to_index(pangoLine(line), static_cast<int>((at.x - line.x) * PANGO_SCALE), &byte, &trailing);
    const char* const text = _styled.text.data();
    int caret = static_cast<int>(g_utf8_offset_to_pointer(text + byte, trailing) - text);
    // If a line goes on below, a caret behind its last character would stand on the next line.
    const bool goesOn = &line != &_lines.back() && (&line)[1].begin == line.end;
    if (goesOn && caret >= line.end) caret = static_cast<int>(g_utf8_prev_char(text + line.end) - text);
    return indexOf(caret);
}

Rect TextLayout::caretBox(int index) const {
    const int byte = byteOf(std::max(0, index));
    const Line& line = lineOf(byte);
    int x = 0;
    // Between the two characters of "\\r\\n" the byte lies behind the line's end, so it is held
    // there.
    pango_layout_line_index_to_x(pangoLine(line), std::min(byte, line.end), false, &x);
    Rect box = boxOn(line, x, x);
    box.width = 1;
    return box;
}

int TextLayout::caretBeside(int index, CaretStep step) const {
    const int byte = byteOf(std::max(0, index));
    const char* const text = _styled.text.data();
    const int end = static_cast<int>(_styled.text.size());
    if (step == CaretStep::left || step == CaretStep::right) {
        int next = 0, trailing = 0;
        pango_layout_move_cursor_visually(pango(), true, byte, 0, step == CaretStep::left ? -1 : 1, &next, &trailing);
        // At the edge of the whole text Pango gives one of these values, and the caret stays where
        // it is.
        if (next < 0 || next == G_MAXINT) return index;
        return indexOf(static_cast<int>(g_utf8_offset_to_pointer(text + next, trailing) - text));
    }
    int count = 0;
    const PangoLogAttr* const places = pango_layout_get_log_attrs_readonly(pango(), &count);
    int character = static_cast<int>(g_utf8_pointer_to_offset(text, text + byte));
    const int by = step == CaretStep::back ? -1 : 1;
    // Goes in the order of the text, not of the screen, and passes places where no caret may
    // stand: before a letter with a separate accent, one step forward leads behind the accent.
    // Pango has one place more than characters, so count - 1 is the end.
    do character += by;
    while (character > 0 && character < count - 1 && !places[character].is_cursor_position);
    if (character < 0) return 0;
    return indexOf(character >= count - 1 ? end : static_cast<int>(g_utf8_offset_to_pointer(text, character) - text));
}

std::vector<Rect> TextLayout::rangeBoxes(int begin, int end) const {
    std::vector<Rect> boxes;
    const int from = byteOf(begin), to = byteOf(end);
    for (auto& line : _lines) {
        // A range from 5 to 25 takes 5 to 10 of a first line that ends at 10. An empty or reversed
        // range gives no boxes.
        const int first = std::max(from, line.begin), last = std::min(to, line.end);
        if (first >= last) continue;
        // Pango counts from the edge of its own lines, which are never aligned.
        int *whole = nullptr, *ranges = nullptr, count = 0;
        pango_layout_line_get_x_ranges(pangoLine(line), line.begin, line.end, &whole, &count);
        const int left = count > 0 ? whole[0] : 0;
        pango_layout_line_get_x_ranges(pangoLine(line), first, last, &ranges, &count);
        for (int i = 0; i < count; ++i) {
            const Rect box = boxOn(line, ranges[2 * i] - left, ranges[2 * i + 1] - left);
            // Joins pieces that touch, so that a selection shows no seams. The first piece of a
            // line is not joined to the line above.
            if (i > 0 && std::abs(boxes.back().right() - box.x) < 0.1)
                boxes.back() = boxes.back().united(box);
            else
                boxes.push_back(box);
        }
        g_free(whole);
        g_free(ranges);
    }
    return boxes;
}

Ref<const TextFormat> TextLayout::formatOf(int begin, int end) const {
    const int from = byteOf(begin), to = byteOf(end);
    Ref<const TextFormat> first;
    Ref<TextFormat> common;
    int runBegin = 0;
    for (auto& [runEnd, format] : _styled.runs) {
        // An empty range still takes the run in which it lies. At the text's end no run counts,
        // and the last one's format is returned.
        const bool counts = runEnd > from && (runBegin < to || !first);
        runBegin = runEnd;
        if (!counts) continue;
        if (!first) first = format;
        if (format == first) continue;
        // Formats are shared, so the differences are taken out of a copy, made once a second
        // format turns up.
        if (!common) common = make<TextFormat>(*first);
        forgetDifferences(*common, *format);
    }
    if (common) return common;
    return first ? first : _styled.runs.back().format;
}

}  // namespace korvadia
