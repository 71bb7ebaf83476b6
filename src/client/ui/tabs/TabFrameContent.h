#pragma once

#include <vector>

#include "controls/Control.h"
#include "controls/Factory.h"
#include "controls/Value.h"

namespace korvadia {

// One of the two tabs of a DualTabFrame.
struct TabFrameContent : Counted {
    Factory<Control> viewableContentClass;
    Value contentData;                   // the data for the view
    std::vector<std::string> tabTitles;  // the titles of both tabs, the left one first
    std::string buttonLabel, buttonIconTextureId;
    int buttonPaddingTop = 0, buttonPaddingBottom = 0;  // pixels
    std::string backgroundTextureId;
    bool isInaccessible = false;  // the tab has no content

    // Set by the frame. If the owner makes the right tab active, the frame opens with it.
    bool isLeftTab = false;
    bool isCurrentlyActiveTab = false;
};

}  // namespace korvadia
