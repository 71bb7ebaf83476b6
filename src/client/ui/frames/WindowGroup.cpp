#include "ui/frames/WindowGroup.h"

#include "stage/Stage.h"

namespace korvadia {

WindowGroup::WindowGroup() : LayoutGroup(make<AnchorLayout>()) {
    set_includeInLayout(false);
    fit();
    Stage::current().resized.add(this, &WindowGroup::fit);
}

void WindowGroup::fit() {
    const Rect area = Stage::current().get_windowArea();
    place(area.x, area.y);
    resize(area.width, area.height);
}

}  // namespace korvadia
