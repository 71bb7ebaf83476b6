/*
 * Builds its parts once, in one of two looks, and places them again on each draw. The presence of
 * the band tells the looks apart later on: it picks the textures, the icon's border and the layout
 * method that sets the height.
 */
#include "widgets/links/ArrowHeader.h"

#include <numbers>

namespace korvadia {

void ArrowHeader::initialize() {
    if (hasStyle(STYLE_GRADIENT_LINES) || !hasStyle(STYLE_REPORT_SCREEN)) {
        _topLine = add<AssetLoadedScale3Image>("subscreen_h_line");
        _bottomLine = add<AssetLoadedScale3Image>("subscreen_h_line");
    } else {
        _band = add<AssetLoadedScale3Image>("bg_report_arrow");
    }
    _arrow = add<AssetLoadedImage>(_band ? "arrow_blue" : "icon_report_arrow");
    // With the pivot in the lower left corner, the turned picture again begins at its own x and y:
    // one of 40 by 20 then covers 20 across and 40 down.
    _arrow->set_pivot(0, _arrow->localBounds().height);
    _arrow->set_rotation(std::numbers::pi / 2);  // from the party above to the one below
    _icon = add<ImageWithBorder>();
    _icon->set_borderTextureId(_band ? "frame_white_flat" : "");
    if (!_band) _icon->set_gap(0);
}

void ArrowHeader::draw() {
    if (!_iconTextureId.empty()) _icon->set_imageTextureId(_iconTextureId);
    _icon->validate();
    _icon->set_x(centredIn(get_width(), _icon->get_width()));
    _arrow->set_x(centredIn(get_width(), _arrow->get_width()));
    for (auto* part : {_band, _topLine, _bottomLine}) {
        if (!part) continue;
        part->set_x(_paddings.left);
        part->set_width(get_width() - _paddings.left - _paddings.right);
    }
    if (_band)
        layoutBand();
    else
        layoutLines();
}

// The arrow reaches beyond the control's lower edge, unless the padding makes room.
void ArrowHeader::layoutBand() {
    _band->set_height(_icon->get_height() + scaled(20));
    _icon->set_y(scaled(10));
    _arrow->set_y(_band->get_bottomEdgePosition() + scaled(5));
    takeSize(get_width(), std::trunc(_band->get_height() + _paddings.top + _paddings.bottom));
}

void ArrowHeader::layoutLines() {
    _arrow->set_y(_paddings.top);
    _icon->set_y(_paddings.top + scaled(3));
    takeSize(get_width(), std::round(_arrow->get_height() + _paddings.top + _paddings.bottom));
    // This has to follow takeSize(), because get_height() must already give the new height.
    _bottomLine->set_y(std::trunc(get_height() - _bottomLine->get_height()));
}

}  // namespace korvadia
