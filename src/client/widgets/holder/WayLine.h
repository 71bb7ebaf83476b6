#pragma once

#include "models/map/TargetElementVO.h"
#include "ui/Kit.h"
#include "ui/WidgetTools.h"

namespace korvadia {

// "New City → Honey Field": from the active town to the target. Hidden if the target has no name, or is the active
// town.
class WayLine : public Label {
public:
    WayLine() : Label("", "YELLOW_TEXT BOLD LARGE_TEXT MULTILINE ALIGN_CENTER") { setShown(*this, false); }

    Ref<TargetElementVO> target;
};

}  // namespace korvadia
