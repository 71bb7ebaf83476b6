#pragma once

#include <concepts>
#include <string>
#include <string_view>
#include <vector>

#include "stage/TextFormat.h"

namespace korvadia {

class Markup;

// Markup that shows just this text.
Markup escapeMarkup(std::string_view text);

// A text with tags. A plain text is escaped when it is turned into a Markup, so what a player has written is shown as
// it stands.
class Markup {
public:
    Markup() = default;
    template <std::convertible_to<std::string_view> Text>
    Markup(const Text& plain) : Markup(escapeMarkup(plain)) {}
    // takes a text whose tags are meant as tags
    static Markup written(std::string markup) { return Markup(Tags(), std::move(markup)); }

    const std::string& get_source() const { return _source; }
    bool empty() const { return _source.empty(); }

    Markup& operator+=(const Markup& more) {
        _source += more._source;
        return *this;
    }
    friend Markup operator+(Markup first, const Markup& second) { return first += second; }
    bool operator==(const Markup&) const = default;

private:
    struct Tags {};
    Markup(Tags, std::string source) : _source(std::move(source)) {}

    std::string _source;
};

// A text in parts that differ in format.
struct StyledText {
    struct Run {
        int end;  // in bytes
        Ref<const TextFormat> format;
    };
    std::string text;
    std::vector<Run> runs;  // all of the text, in order; at least one
};

// Reads <b>, <i>, <br>, <font color face size>, <a href> and entities. Everything else is shown as text.
StyledText readMarkup(std::string_view markup, const Ref<const TextFormat>& format);

// Cuts the markup so that it shows so many bytes of its text, never within a tag or an entity.
Markup beginningOfMarkup(std::string_view markup, std::size_t textBytes);

// Cuts a text into pieces, each for a view of its own. A cut is made at a line break or else a blank, which is left
// out, and never within a link. What is bold or coloured at a cut stays so.
struct LongTextSplitter {
    static std::vector<Markup> split(std::string_view markup, int length = 1000);  // about so many characters each
};

}  // namespace korvadia
