/*
 * Draws dark paper with shadows over it, all set in from the edges by the same inset. A
 * procession, if one is asked for, gets the same area. BackgroundWithBorder adds a stroke over the
 * full size and two ornaments that are hidden at first.
 */
#include "ui/frames/SimpleBackground.h"

#include "assets/AssetLoadedTileImage.h"
#include "ui/Kit.h"
#include "ui/frames/Procession.h"

namespace korvadia {

// Paper as dark as glaze, for light letters.
static Ref<DisplayObject> glazedPaper() {
    const auto paper = make<AssetLoadedTileImage>("subscreen_background_fill");
    paper->set_color(0x3E2F2C);
    return paper;
}

SimpleBackground::SimpleBackground(Point inset)
    : _inset(inset),
      _layers{add(glazedPaper()), add<AssetLoadedScale9Image>("subscreen_background_inner_shadow"),
              add<AssetLoadedImage>("subscreen_background_left_right_shadow"),
              add<AssetLoadedImage>("subscreen_background_content_shadow")} {
    set_isQuickHitArea(true);
}

void SimpleBackground::showProcessionOf(std::string_view screenId, Control& screen) {
    const auto procession = make<Procession>(screenId, Procession::Ground::GLAZE, screen);
    // Above the paper and below the shadows. The index is looked up because the stroke of
    // BackgroundWithBorder lies beneath the paper and moves it up by one.
    addChildAt(procession, childIndex(_layers[0]) + 1);
    _procession = procession.get();
    invalidate(SIZE);
}

void SimpleBackground::draw() {
    if (_procession)
        _procession->placeOn(Rect(_inset.x, _inset.y, get_width() - 2 * _inset.x, get_height() - 2 * _inset.y));
    for (auto* layer : _layers) {
        layer->place(_inset.x, _inset.y);
        // With an inset of 3, a width of 4 would give -2, so 1 is the least.
        layer->resize(std::max(1.0, get_width() - 2 * _inset.x), std::max(1.0, get_height() - 2 * _inset.y));
    }
}

BackgroundWithBorder::BackgroundWithBorder()
    : SimpleBackground({3, 4}),
      _stroke(add<AssetLoadedScale9Image>("subscreen_background_stroke")),
      _topOrnament(add<AssetLoadedImage>("subscreen_ornament_1")),
      _bottomOrnament(add<AssetLoadedImage>("subscreen_ornament_1")) {
    // Behind the paper, the stroke shows only where the inset leaves it uncovered: 3 at the sides,
    // 4 above and below.
    setChildIndex(_stroke, 0);
    // Both ornaments use one picture, so the upper one is turned upside down.
    _topOrnament->set_scaleY(-_topOrnament->get_scaleY());
    set_showTopBottomOrnaments(false);
}

void BackgroundWithBorder::set_showTopBottomOrnaments(bool shows) {
    _topOrnament->set_visible(shows);
    _bottomOrnament->set_visible(shows);
}

void BackgroundWithBorder::draw() {
    SimpleBackground::draw();
    _stroke->resize(get_width(), get_height());
    _topOrnament->set_x(std::round((get_width() - _topOrnament->get_width()) / 2));
    _bottomOrnament->place(_topOrnament->get_x(), std::round(get_height() - 3));
}

}  // namespace korvadia
