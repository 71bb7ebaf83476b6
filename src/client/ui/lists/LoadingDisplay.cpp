/*
 * Builds the "More..." display, a button under decoration that lets taps through. A tap on the
 * button is raised again as the display's own TRIGGERED, to which the row listens. The first
 * constructor lays the button, ground and label; the others choose the ground and the text style
 * and add their own details.
 */
#include "ui/lists/LoadingDisplay.h"

#include "assets/AssetLoadedTileImage.h"
#include "ui/Kit.h"
#include "ui/text/TextFormatPool.h"

namespace korvadia {

LoadingDisplay::LoadingDisplay(Ref<DisplayObject> ground, const char* textStyle)
    : LayoutGroup(make<AnchorLayout>()), _ground(ground.get()) {
    auto* const button = add<Button>("itemRendererHighlightButton");
    button->anchor().fill();
    button->on(TRIGGERED, this, [this] { raise(TRIGGERED, nullptr); });
    add(ground)->anchor().fill();
    add<Label>(_gettext("More..."), textStyle)->anchor().center();
    // Child 0 is the button; whatever lies above it must not catch its taps. Parts added after
    // this loop have to be made untouchable one by one.
    for (int i = 1; i < numChildren(); ++i) childAt(i)->set_touchable(false);
}

LoadingDisplay::LoadingDisplay()
    : LoadingDisplay(make<AssetLoadedTileImage>("tile_ornament"), "TRAJAN LARGE_TEXT YELLOW_TEXT") {
    _ground->set_alpha(0.4);  // the palmettes stand behind the letters
    set_background(make<Quad>(1, 1, TextFormatPool::SHADE));
    _lineTop = add<AssetLoadedScale3Image>("subscreen_h_line");
    _lineTop->anchor().sides(0).top(0);
    auto* const lineBottom = add<AssetLoadedScale3Image>("subscreen_h_line");
    lineBottom->anchor().sides(0).bottom(0);
    for (auto* line : {_lineTop, static_cast<DisplayObject*>(lineBottom)}) {
        line->set_alpha(0.8);
        line->set_touchable(false);
    }
    _arrowUp = add<AssetLoadedImage>("arrow_detailview_up");
    _arrowDown = add<AssetLoadedImage>("arrow_detailview_down");
    for (auto* arrow : {_arrowUp, _arrowDown}) {
        arrow->anchor().right(scaled(30)).centerY();
        arrow->set_visible(false);
        arrow->set_touchable(false);
    }
}

void LoadingDisplay::set_loadType(LoadingDirection direction) {
    // A look without lines and arrows has no direction to show.
    if (!_lineTop) return;
    const bool isUp = direction == LoadingDirection::previous;
    // For earlier pages the upper line and the up arrow show, for later ones only the down arrow;
    // the lower line stays.
    _lineTop->set_visible(isUp);
    _arrowUp->set_visible(isUp);
    _arrowDown->set_visible(!isUp);
}

KorvaLoadingDisplay::KorvaLoadingDisplay() : LoadingDisplay(make<AssetLoadedScale9Image>("quest_bg_tasks"), "BOLD") {
    _ground->anchor().sides(scaled(15)).top(scaled(10)).bottom(scaled(10));
}

}  // namespace korvadia
