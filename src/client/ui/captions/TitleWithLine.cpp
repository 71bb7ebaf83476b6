#include "ui/captions/TitleWithLine.h"

namespace korvadia {

TitleWithLine::TitleWithLine(const Markup& text) {
    set_textGlowAmount(0);
    set_text(text);
}

void TitleWithLine::set_text(const Markup& text) {
    if (text.empty() || text.get_source() == get_text()) return;
    _title->set_markup(text);
    invalidate(DATA);
}

// A line of its own, for another picture has another height.
void TitleWithLine::set_lineTextureId(const std::string& id) {
    if (id.empty() || id == _line->get_textureName()) return;
    std::exchange(_line, add<AssetLoadedScale3Image>(id))->removeFromParent(true);
    invalidate(STYLES);
}

void TitleWithLine::draw() {
    if (_format) _title->set_textFormat(_format);
    const double room = get_givenWidth();
    _title->set_wordWrap(_wordWrap);
    _title->set_width(_wordWrap ? room : NOT_SET);
    _title->validate();
    const double width = std::isnan(room) ? _title->get_width() : room;
    _title->set_x(std::trunc(alignedBy(_horizontalAlign, width - _title->get_width())));
    _line->set_width(width);
    _line->set_y(std::trunc(_title->get_height() - scaled(2)));
    takeSize(width, _line->get_bottomEdgePosition());
}

}  // namespace korvadia
