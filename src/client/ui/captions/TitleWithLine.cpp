/*
 * Places a heading and a line one above the other and aligns the heading within the width. draw
 * formats and measures the title before it places anything, since the positions and the total
 * height follow from its size.
 */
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

// Makes a new line, as another picture has another height.
void TitleWithLine::set_lineTextureId(const std::string& id) {
    if (id.empty() || id == _line->get_textureName()) return;
    // The old line is kept until the new one has taken over its visibility, so a line hidden by
    // set_hideLine stays hidden.
    auto* const old = std::exchange(_line, add<AssetLoadedScale3Image>(id));
    _line->set_visible(old->get_visible());
    old->removeFromParent(true);
    invalidate(STYLES);
}

void TitleWithLine::dressForPaper() {
    set_textFormat(TextFormatPool::getBiggerCalibriBoldText(TextAlign::center, TextFormatPool::BLACK));
    set_wordWrap(true);  // the heading may contain a player's name, which can be long
    set_lineTextureId("ornament_scale3");
}

void TitleWithLine::draw() {
    if (_format) _title->set_textFormat(_format);
    const double room = get_givenWidth();
    _title->set_wordWrap(_wordWrap);
    _title->set_width(_wordWrap ? room : NOT_SET);
    _title->validate();
    // Without a given width, which shows as NaN, the title's own width counts, and no room is left
    // to align it in.
    const double width = std::isnan(room) ? _title->get_width() : room;
    _title->set_x(std::trunc(alignedBy(_horizontalAlign, width - _title->get_width())));
    _line->set_width(width);
    if (_verticalAlign == Align::start) {
        _title->set_y(0);
        // The line moves up into the title's box: with a title 30 high and scaled(2) giving 2 it
        // stands at 28.
        _line->set_y(std::trunc(_title->get_height() - scaled(2)));
        return takeSize(width, _line->get_y() + _line->get_height());
    }
    // Each alignment other than start comes here, center included.
    _line->set_y(0);
    _title->set_y(std::trunc(_line->get_height() - 2 * KorvaDeviceCapabilities::totalScale));
    takeSize(width, _title->get_bottomEdgePosition());
}

}  // namespace korvadia
