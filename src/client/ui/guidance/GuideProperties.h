#pragma once

#include <optional>
#include <string>

#include "core/Rect.h"

namespace korvadia {

// Where the guide stands, and what he says.
struct GuideProperties {
    // Where the arrow stands. NONE also leaves no hole in the shading.
    static constexpr std::string_view TOP = "arrow_top", BOTTOM = "arrow_bottom", LEFT = "arrow_left",
                                      RIGHT = "arrow_right", NONE = "none", HIDDEN = "hidden";

    bool hasEqualProperties(const GuideProperties& other) const { return target && *this == other; }

    std::string targetId;
    std::optional<Rect> target;  // on the stage
    Rect subject;                // what he speaks of, there: his bubble leaves it free
    std::string npcTextureName;
    int hintY = 0;                         // 0: beside the arrow
    std::optional<std::string> hintLabel;  // none: no bubble
    std::string_view arrowDir;

    bool operator==(const GuideProperties&) const = default;
};

// A view that can say where the guide is to point.
class IGuidable {
public:
    virtual ~IGuidable() = default;
    virtual std::optional<Rect> get_highlightRectangle() const = 0;  // on the stage, as it is now
    virtual std::string_view get_arrowDirection() const = 0;
};

}  // namespace korvadia
