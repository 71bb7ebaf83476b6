/*
 * Pins one leaf picture to each upper corner, the left one first because get_leafWidth() measures
 * child 0.
 */
#include "widgets/holder/ScreenHeaderLeaves.h"

#include "ui/Kit.h"

namespace korvadia {

ScreenHeaderLeaves::ScreenHeaderLeaves() : LayoutGroup(make<AnchorLayout>()) {
    add<AssetLoadedImage>("image-editbar-leaves-left")->anchor().left(0).top(0);
    add<AssetLoadedImage>("image-editbar-leaves-right")->anchor().right(0).top(0);
    set_touchable(false);
}

}  // namespace korvadia
