#pragma once

#include <string>
#include <vector>

#include "core/Ref.h"
#include "stage/Color.h"

namespace korvadia {

enum class TextAlign { left, center, right, justify };

// How a text looks. Formats are shared and compared by their pointers, so another look needs another format.
struct TextFormat : Counted {
    std::string font = "Trajan";
    double size = 12;
    Color color = 0;
    bool bold = false;
    bool italic = false;
    bool underline = false;
    std::string url;
    std::string target;
    TextAlign align = TextAlign::left;
    double leftMargin = 0;
    double rightMargin = 0;
    double indent = 0;
    double leading = 0;
    double letterSpacing = 0;
    bool kerning = false;
    double blockIndent = 0;
    bool bullet = false;
    std::vector<double> tabStops;
    std::string display = "block";
};

}  // namespace korvadia
