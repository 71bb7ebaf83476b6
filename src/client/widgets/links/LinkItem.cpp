/*
 * Lays out one row from left to right: icons, label, value and arrow, with an optional line below.
 * Setters only store values; draw() passes them to the parts, then finds the positions across, and
 * from the resulting content height the positions down. The highlight button covers the row and is
 * the source of its taps.
 */
#include "widgets/links/LinkItem.h"

#include "ui/StyleTokens.h"

namespace korvadia {

LinkItem::LinkItem(std::string styleName) : PaddedControl(std::move(styleName)) {
    _value->set_wordWrap(true);
    // The record is read at the time of the tap, so a later set_data() needs no new listener.
    _highlight->on(TRIGGERED, this, [this] { bubble(TRIGGERED, _data); });
}

void LinkItem::initialize() {
    StyleTokens::markRead(DARK_STYLE);
    if (hasStyle(PAPER_STYLE)) {
        _line = add<Quad>(1, scaled(2), 0x9C6F2E);
        _arrow = add<AssetLoadedImage>("arrow_flat_right");
        _label->set_textFormat(TextFormatPool::getCalibriBoldText(TextAlign::left, TextFormatPool::BLACK));
        _value->set_textFormat(TextFormatPool::getCalibriDefaultText(TextAlign::left, TextFormatPool::BLACK));
        for (auto* text : {_label, _value}) text->set_glowAmount(0);
    } else {
        _line = add<AssetLoadedImage>("left_aligned_line");
        _arrow = add<AssetLoadedImage>("icon-button-next");
    }
    // The texts and pictures lie above the button and would otherwise catch its taps.
    for (auto& part : ownChildren()) part->set_touchable(part == _highlight);
}

int LinkItem::get_realWidth() const {
    return static_cast<int>(_value->get_x() + _value->get_width() + _paddings.right);
}

void LinkItem::draw() {
    refreshParts();
    // With automatic width the arrow and the line follow the parent's width, while the row itself
    // takes only the width of its content.
    const double width = _hasAutoWidth && get_parent() ? get_parent()->get_width() : get_width();
    const double content = layoutAcross(width), aboveLine = _paddings.top + content + _paddings.bottom;
    const double height = aboveLine + (_hasLine ? _line->get_height() : 0);
    layoutDown(content, height);
    _arrow->place(std::trunc(width - _arrow->get_width() - _paddings.right),
                  centredIn(aboveLine, _arrow->get_height()));
    _line->set_y(aboveLine);
    _line->set_width(width);
    _highlight->resize(_hasAutoWidth ? get_realWidth() : width, height);
    takeSize(_highlight->get_width(), height);
}

void LinkItem::refreshParts() {
    _highlight->set_touchable(get_isEnabled());
    _arrow->set_visible(get_isEnabled() && _hasArrow);
    _line->set_visible(_hasLine);
    showPicture(*_icon, _iconTextureId);
    // The additional icon appears only together with the main one.
    showPicture(*_additionalIcon, _iconTextureId.empty() ? "" : _additionalIconTextureId);
    _label->set_markup(_descText);
    // layoutAcross() needs the label's measured width to place the value behind it.
    _label->validate();
    _value->set_markup(_valueText);
}

double LinkItem::layoutAcross(double width) {
    const bool hasIcon = !_iconTextureId.empty();
    _additionalIcon->set_x(_paddings.left);
    _icon->set_x(_additionalIconTextureId.empty() ? _paddings.left
                                                  : _additionalIcon->get_rightEdgePosition() + scaled(10));
    _label->set_x(hasIcon ? _icon->get_rightEdgePosition() + _firstGap : _paddings.left);
    _value->set_x(std::ceil(_label->get_x() + (_descText.empty() ? 0 : _label->get_width() + _secondGap)));
    // With a width of 600, a right padding of 10, an arrow of 20, a second gap of 8 and the value
    // at 200, 362 remain. The arrow's width is taken off even when it is hidden.
    const double room = width - _paddings.right - _arrow->get_width() - _secondGap - _value->get_x();
    _value->set_width(_hasAutoWidth ? NOT_SET : std::max(1.0, std::trunc(room)));
    _value->validate();
    return std::ceil(std::max({_label->get_height(), _value->get_height(), hasIcon ? _icon->get_height() : 0}));
}

void LinkItem::layoutDown(double content, double height) {
    for (auto* icon : {_icon, _additionalIcon}) icon->set_y(_paddings.top + centredIn(content, icon->get_height()));
    const double top = _paddings.top + centredIn(content, std::max(_label->get_height(), _value->get_height()));
    // Centred texts are placed in the full height, line included; otherwise both share one top
    // edge, set by the taller of them.
    for (auto* text : {_label, _value}) text->set_y(_isCentred ? centredIn(height, text->get_height()) : top);
}

}  // namespace korvadia
