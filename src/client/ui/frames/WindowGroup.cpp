/*
 * Fits itself to the window area on entering the stage and again at each resize. The first fit
 * comes before the base class enters.
 */
#include "ui/frames/WindowGroup.h"

#include "stage/Stage.h"

namespace korvadia {

WindowGroup::WindowGroup() : LayoutGroup(make<AnchorLayout>()) { set_includeInLayout(false); }

void WindowGroup::onEnterStage() {
    fit();
    get_stage()->resized.add(this, &WindowGroup::fit);
    LayoutGroup::onEnterStage();
}

void WindowGroup::fit() {
    const Rect area = Stage::current().get_windowArea();
    place(area.x, area.y);
    resize(area.width, area.height);
}

}  // namespace korvadia
