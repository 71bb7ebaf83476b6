/*
 * Turns a small HTML-like markup into text with formatted runs, and cuts long markup into shorter
 * pieces. MarkupReader eats the markup from the front: each readNext() takes a tag, an entity or a
 * byte, tags change the list of open tags, and endRun() gives the text since the last run the
 * format of those tags. The functions that cut markup use the same reader, and compare what it has
 * left with the whole to learn how far it got.
 */
#include "stage/Markup.h"

#include <glib.h>

#include <algorithm>
#include <charconv>
#include <optional>

namespace korvadia {

namespace {

enum class MarkupTag { bold, italic, lineBreak, font, link };
constexpr std::pair<std::string_view, MarkupTag> markupTags[] = {{"b", MarkupTag::bold},
                                                                 {"i", MarkupTag::italic},
                                                                 {"br", MarkupTag::lineBreak},
                                                                 {"font", MarkupTag::font},
                                                                 {"a", MarkupTag::link}};

std::string lowered(std::string_view text) {
    std::string result(text);
    for (char& c : result) c = g_ascii_tolower(c);
    return result;
}

// The whole text must be a number, so "12px" gives nothing rather than 12.
std::optional<double> markupNumber(std::string_view text) {
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// #RRGGBB, 0xRRGGBB, RRGGBB or a decimal number.
std::optional<Color> markupColor(std::string_view text) {
    // Measured before a prefix is removed: "123456" is read as hexadecimal, "12345" as decimal.
    // Any of the prefixes below makes it hexadecimal at every length.
    int base = text.size() == 6 ? 16 : 10;
    for (const std::string_view prefix : {"#", "0x", "0X"})
        if (text.starts_with(prefix)) text.remove_prefix(prefix.size()), base = 16;
    Color color = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), color, base);
    if (error != std::errc() || end != text.data() + text.size()) return {};
    return color & 0xffffff;
}

class MarkupReader {
public:
    // Keeps a reference to the format and views into the markup, so both must outlive the reader.
    MarkupReader(std::string_view markup, const Ref<const TextFormat>& format) : _rest(markup), _base(format) {}

    std::string_view get_rest() const { return _rest; }

    // Stops after the step that reaches `mostBytes`; an entity of several bytes can overshoot it.
    // The text is moved out at the end, so only get_rest() is of use afterwards. There is at least
    // one run even if there is no text.
    StyledText read(std::size_t mostBytes = std::string::npos) {
        _result.text.reserve(_rest.size());
        while (!_rest.empty() && _result.text.size() < mostBytes) readNext();
        endRun();
        if (_result.runs.empty()) _result.runs.push_back({0, _base});
        return std::move(_result);
    }

    void readNext() {  // a tag, an entity or a byte
        if (_rest[0] == '<' && readTag()) return;
        if (_rest[0] == '&' && readEntity()) return;
        // Of "\r\n" only the "\n" is copied; a lone "\r" becomes "\n".
        if (_rest.starts_with("\r\n")) _rest.remove_prefix(1);
        _result.text += _rest[0] == '\r' ? '\n' : _rest[0];
        _rest.remove_prefix(1);
    }

    std::string_view get_text() const { return _result.text; }  // the part that has been read
    std::string get_openTags() const {
        std::string tags;
        for (auto& [tag, attributes] : _open) {
            // Found each time: open tags come from this table.
            const auto known = std::ranges::find(markupTags, tag, &std::pair<std::string_view, MarkupTag>::second);
            tags += "<" + std::string(known->first) + std::string(attributes) + ">";
        }
        return tags;
    }
    bool isInLink() const { return std::ranges::count(_open, MarkupTag::link, &Open::tag) > 0; }

private:
    static constexpr std::size_t deepest = 64;
    static constexpr double largestSize = 200;  // players write texts too

    struct Open {
        MarkupTag tag;
        std::string_view attributes;
    };

    bool readTag() {
        std::size_t at = 1;
        const bool closes = at < _rest.size() && _rest[at] == '/';
        if (closes) ++at;
        const std::size_t nameAt = at;
        while (at < _rest.size() && g_ascii_isalpha(_rest[at])) ++at;
        const std::string name = lowered(_rest.substr(nameAt, at - nameAt));
        // The beginning of a known name is enough at first, since the markup may be cut off: a
        // last tag that breaks off after "fo" is dropped as an unfinished "font". If the tag does
        // end, its name must match in full, or it stays as text.
        for (auto& [known, tag] : markupTags) {
            if (name.empty() || !known.starts_with(name)) continue;
            const std::size_t end = tagEnd(at);
            if (end == std::string_view::npos) {
                _rest = {};  // cut off in the middle
                return true;
            }
            const std::string_view attributes = _rest.substr(at, end - at);
            if (known != name || (!attributes.empty() && !g_ascii_isspace(attributes[0]) && attributes[0] != '/'))
                continue;
            _rest.remove_prefix(end + 1);
            apply(tag, attributes, closes);
            return true;
        }
        return false;
    }

    // Finds the ">" that ends the tag. A ">" within quotes counts only if the quotes never end.
    std::size_t tagEnd(std::size_t from) const {
        char quote = 0;
        for (std::size_t i = from; i < _rest.size(); ++i) {
            const char c = _rest[i];
            if (quote)
                quote = c == quote ? 0 : quote;
            else if (c == '>')
                return i;
            else if (c == '"' || c == '\'')
                quote = c;
        }
        return _rest.find('>', from);
    }

    void apply(MarkupTag tag, std::string_view attributes, bool closes) {
        // A line break is text and is never open, so its closing form breaks the line too.
        if (tag == MarkupTag::lineBreak) {
            _result.text += '\n';
            return;
        }
        // Before the list of open tags changes, as the text so far still belongs to the old ones.
        endRun();
        if (!closes) {
            // Deeper tags are ignored, which limits the work that currentFormat() does for each
            // run.
            if (_open.size() < deepest) _open.push_back({tag, attributes});
            return;
        }
        // Closes the innermost tag of this kind. Tags that were opened after it stay open, and
        // without such a tag nothing happens.
        for (std::size_t i = _open.size(); i-- > 0;) {
            if (_open[i].tag != tag) continue;
            _open.erase(_open.begin() + i);
            return;
        }
    }

    // Runs hold only their end, in bytes; each begins where the one before ends. A plain "a" and a
    // bold "b" give the ends 1 and 2. Tags without text between them add no run.
    void endRun() {
        const int end = static_cast<int>(_result.text.size());
        if (end > (_result.runs.empty() ? 0 : _result.runs.back().end)) _result.runs.push_back({end, currentFormat()});
    }

    Ref<const TextFormat> currentFormat() const {
        if (_open.empty()) return _base;
        auto format = make<TextFormat>(*_base);
        // From the outermost tag to the innermost, so inner fonts win. An attribute that is
        // missing or can't be read leaves the outer value.
        for (auto& [tag, attributes] : _open) {
            if (tag == MarkupTag::bold) format->bold = true;
            if (tag == MarkupTag::italic) format->italic = true;
            if (tag == MarkupTag::link) format->url = attribute(attributes, "href").value_or("");
            if (tag != MarkupTag::font) continue;
            if (const auto color = attribute(attributes, "color"))
                format->color = markupColor(*color).value_or(format->color);
            if (const auto face = attribute(attributes, "face")) format->font = *face;
            const double size = markupNumber(attribute(attributes, "size").value_or("")).value_or(0);
            // A size of 0.5 is ignored, 999 becomes 200. The comparison also fails for "nan",
            // which markupNumber() lets through.
            if (size >= 1) format->size = std::min(size, largestSize);
        }
        return format;
    }

    // Gives the first attribute of this name, with its entities decoded. Names are lowered before
    // they are compared, so `wanted` must be in lower case.
    static std::optional<std::string> attribute(std::string_view attributes, std::string_view wanted) {
        const auto skip = [&](auto matches) {
            std::size_t length = 0;
            while (length < attributes.size() && matches(attributes[length])) ++length;
            const auto skipped = attributes.substr(0, length);
            attributes.remove_prefix(length);
            return skipped;
        };
        const auto isSpace = [](char c) { return g_ascii_isspace(c) || c == '/'; };
        while (!attributes.empty()) {
            skip(isSpace);
            const std::string name = lowered(skip([&](char c) { return c != '=' && !isSpace(c); }));
            skip(isSpace);
            // An attribute without a value is passed over. An empty name here means that nothing
            // is left.
            if (!attributes.starts_with('=')) {
                if (name.empty()) return {};
                continue;
            }
            attributes.remove_prefix(1);
            skip(isSpace);
            const char quote = attributes.empty() ? 0 : attributes[0];
            std::string_view value;
            if (quote == '"' || quote == '\'') {
                attributes.remove_prefix(1);
                value = skip([&](char c) { return c != quote; });
                if (!attributes.empty()) attributes.remove_prefix(1);
            } else {
                // A slash doesn't end a bare value, so "a/b" stays whole.
                value = skip([](char c) { return !g_ascii_isspace(c); });
            }
            if (name == wanted) return decoded(value);
        }
        return {};
    }

    static std::string decoded(std::string_view text) {
        std::string result;
        while (!text.empty()) {
            if (text[0] == '&' && takeEntity(text, result)) continue;
            result += text[0];
            text.remove_prefix(1);
        }
        return result;
    }

    bool readEntity() { return takeEntity(_rest, _result.text); }

    // Expects `text` to begin with "&". If it returns false, both strings are unchanged and the
    // caller copies the "&" as it stands. What was decoded isn't read again: "&amp;lt;" gives
    // "&lt;".
    static bool takeEntity(std::string_view& text, std::string& into) {
        // Looks at 12 bytes only, so that a lone "&" doesn't search through a long text.
        const std::size_t end = text.substr(0, 12).find(';');
        if (end == std::string_view::npos) return false;
        const std::string_view name = text.substr(1, end - 1);
        constexpr std::pair<std::string_view, std::string_view> named[] = {
            {"lt", "<"}, {"gt", ">"}, {"amp", "&"}, {"quot", "\""}, {"apos", "'"}, {"nbsp", "\u00a0"}};
        for (auto& [known, sign] : named) {
            if (known != name) continue;
            into += sign;
            text.remove_prefix(end + 1);
            return true;
        }
        if (!name.starts_with('#')) return false;
        const bool isHex = name.size() > 1 && (name[1] == 'x' || name[1] == 'X');
        const std::string_view digits = name.substr(isHex ? 2 : 1);
        gunichar code = 0;
        const auto [last, error] = std::from_chars(digits.data(), digits.data() + digits.size(), code, isHex ? 16 : 10);
        // Refuses numbers that are too large, followed by other signs, zero, or no valid
        // character, such as surrogates. "&#65;" and "&#x41;" both give "A".
        if (error != std::errc() || last != digits.data() + digits.size() || !code || !g_unichar_validate(code))
            return false;
        char utf8[6];
        into.append(utf8, g_unichar_to_utf8(code, utf8));
        text.remove_prefix(end + 1);
        return true;
    }

    std::string_view _rest;
    const Ref<const TextFormat>& _base;
    std::vector<Open> _open;
    StyledText _result;
};

}  // namespace

StyledText readMarkup(std::string_view markup, const Ref<const TextFormat>& format) {
    return MarkupReader(markup, format).read();
}

Markup escapeMarkup(std::string_view text) {
    // Both lists have the same order: the position of a sign is also that of its entity.
    constexpr std::string_view signs = "<>&\"'", entities[] = {"&lt;", "&gt;", "&amp;", "&quot;", "&apos;"};
    std::string markup;
    for (const char c : text) {
        const std::size_t sign = signs.find(c);
        markup += sign == signs.npos ? std::string_view(&c, 1) : entities[sign];
    }
    return Markup::written(std::move(markup));
}

Markup beginningOfMarkup(std::string_view markup, std::size_t textBytes) {
    const Ref<const TextFormat> format = make<TextFormat>();
    MarkupReader reader(markup, format);
    // Read only to move the reader forward. With "cd" in bold after a plain "a", 2 bytes reach up
    // to "c", with the opening tag included.
    reader.read(textBytes);
    return Markup::written(std::string(markup.substr(0, markup.size() - reader.get_rest().size())));
}

std::vector<Markup> LongTextSplitter::split(std::string_view markup, int length) {
    // What lies between `end` and `next` is the line break or space at the cut, which goes into
    // neither piece.
    struct Cut {
        std::size_t end = 0, next = 0;  // in the markup
        int length = 0;                 // of the piece, in characters
        std::string tags;               // the tags that are open at the cut
    };
    const Ref<const TextFormat> format = make<TextFormat>();
    MarkupReader reader(markup, format);
    std::vector<Markup> pieces;
    Cut begin;
    std::optional<Cut> blank;
    int read = 0;  // since the last cut
    const auto cutAt = [&](const Cut& cut) {
        const std::string_view piece = markup.substr(begin.next, cut.end - begin.next);
        // Tags that were open at the last cut are opened again. They needn't be closed, since
        // read() ends the last run by itself.
        pieces.push_back(Markup::written(begin.tags + std::string(piece)));
        // Not set to 0: after a cut at an earlier blank, the characters since then already belong
        // to the next piece.
        read -= cut.length;
        begin = cut;
        blank.reset();
    };
    while (!reader.get_rest().empty()) {
        const std::size_t at = markup.size() - reader.get_rest().size(), before = reader.get_text().size();
        reader.readNext();
        const std::string_view sign = reader.get_text().substr(before);
        // Text comes byte by byte, so only the first byte of a UTF-8 character is counted: of C3
        // A9, A9 is skipped.
        if (sign.empty() || (sign[0] & 0xC0) == 0x80) continue;  // a tag, or within a character
        // Characters of a link are counted, but no cut falls within it, so a piece can grow beyond
        // twice the length.
        if (++read <= length || reader.isInLink()) continue;
        const std::size_t next = markup.size() - reader.get_rest().size();
        // Past `length`, the next line break cuts at once, while the first space is only
        // remembered. With a length of 10, a space as the 12th character and no line break, the
        // 21st cuts there: the piece has 11 characters, and 9 are left in `read`. Without a space,
        // the cut comes right before the 21st.
        if (sign == "\n")
            cutAt({at, next, read, reader.get_openTags()});
        else if (sign == " " && !blank)
            blank = {at, next, read, reader.get_openTags()};
        else if (read > 2 * length)
            cutAt(blank ? Cut(*blank) : Cut{at, at, read - 1, reader.get_openTags()});
    }
    // The rest, however short. Markup without text gives no pieces, and tags after the last cut
    // are dropped if no text follows.
    if (read > 0) cutAt({markup.size(), markup.size(), read, {}});
    return pieces;
}

}  // namespace korvadia
