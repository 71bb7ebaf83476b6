#pragma once

#include <optional>
#include <string>

#include "core/Rect.h"

namespace korvadia {

// What the guide shows: an arrow at a target, and a bubble with the guide's words.
struct GuideProperties {
    // Where the arrow stands. NONE also leaves no hole in the shading.
    static constexpr std::string_view TOP = "arrow_top", BOTTOM = "arrow_bottom", LEFT = "arrow_left",
                                      RIGHT = "arrow_right", NONE = "none", HIDDEN = "hidden";

    bool hasEqualProperties(const GuideProperties& other) const { return target && *this == other; }

    std::string targetId;
    std::optional<Rect> target;  // on the stage
    Rect subject;                // what the guide speaks of, on the stage: the bubble leaves it free
    std::string npcTextureName;
    int hintY = 0;                         // 0: beside the arrow
    std::optional<std::string> hintLabel;  // empty: there is no bubble
    std::string_view arrowDir;

    bool operator==(const GuideProperties&) const = default;
};

// A view that tells the guide where to point.
class IGuidable {
public:
    virtual ~IGuidable() = default;
    virtual std::optional<Rect> get_highlightRectangle() const = 0;  // on the stage, at this moment
    virtual std::string_view get_arrowDirection() const = 0;
};

}  // namespace korvadia
