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

}  // namespace korvadia
