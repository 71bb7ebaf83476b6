#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "stage/TextFormat.h"

namespace korvadia {

// A text whose parts may look different.
struct StyledText {
    struct Run {
        int end;  // in bytes
        Ref<const TextFormat> format;
    };
    std::string text;
    std::vector<Run> runs;  // all of the text, in order; at least one
};

// Reads <b>, <i>, <br>, <font color face size>, <a href> and entities. Whatever is none of these is text.
StyledText readMarkup(std::string_view markup, const Ref<const TextFormat>& format);

// Markup that shows just this text: for names, and whatever else a player has written.
std::string escapeMarkup(std::string_view text);

// As much of the markup as shows so many bytes of its text. It never ends inside a tag or an entity.
std::string_view beginningOfMarkup(std::string_view markup, std::size_t textBytes);

}  // namespace korvadia
