/*
 * Setters only store what the label shall show. draw() then pushes it into the title, line, value
 * and icon and arranges them, with icon and value centred as one group. A duration passes through
 * updateDurationLabel(), which a subclass may replace, and ends up as ordinary text.
 */
#include "ui/times/DurationLabel.h"

#include "foundation/dates/DateUtils.h"

namespace korvadia {

DurationLabel::DurationLabel(Markup titleText) : _titleText(std::move(titleText)) { set_textGlowAmount(0); }

void DurationLabel::set_duration(int seconds) {
    // The same number again changes nothing, so a first call with 0 keeps the initial text.
    if (std::exchange(_duration, seconds) != seconds) updateDurationLabel();
}

void DurationLabel::set_textGlowAmount(int pixels) {
    for (auto* text : {_title, _value}) text->set_glowAmount(pixels);
}

void DurationLabel::updateDurationLabel() { set_text("~ " + DateUtils::getDuration(_duration * 1000.0)); }

void DurationLabel::draw() {
    _title->set_markup(_titleText);
    _title->set_textFormat(_titleFormat);
    // Both texts need their new sizes before refreshLayout() measures them.
    _title->validate();
    _value->set_markup(_text);
    _value->set_textFormat(_valueFormat);
    _value->validate();
    _line->set_visible(_hasLine);
    showPicture(*_icon, _iconTextureId);
    refreshLayout();
}

void DurationLabel::refreshLayout() {
    const double indent = _iconTextureId.empty() ? 0 : _icon->get_width() + _gap, group = indent + _value->get_width();
    _line->set_y(std::trunc(_title->get_height() - scaled(2)));
    const double top = (_hasLine ? _line->get_bottomEdgePosition() : _title->get_bottomEdgePosition()) + _gap;
    // The present width is among the candidates: at 100, a group of 130 widens it to 130, and a
    // later group of 90 leaves it there.
    takeSize(std::ceil(std::max({get_width(), _title->get_width(), group})), std::trunc(top + _value->get_height()));

    _title->set_x(centredIn(get_width(), _title->get_width()));
    _line->set_width(get_width());
    const double left = centredIn(get_width(), group);
    _icon->place(left, top + (_hasLine ? 0 : centredIn(_value->get_height(), _icon->get_height())));
    _value->place(std::trunc(left + indent), top);
}

}  // namespace korvadia
