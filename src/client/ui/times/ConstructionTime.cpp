/*
 * Shows a text with an optional icon to its left, and holds the measured width while a countdown
 * runs, so that changing digits do not shift the layout.
 */
#include "ui/times/ConstructionTime.h"

namespace korvadia {

// Does not drop the kept width; `startAnew` does.
void ConstructionTime::set_text(std::string text) {
    _label->set_text(std::move(text));
    _hasText = true;
    invalidate(DATA);
}

void ConstructionTime::startAnew(std::string text) {
    set_text(std::move(text));
    _isWidthKept = false;
}

void ConstructionTime::countDown(std::string text) {
    // Compares with the old text, so it comes before `set_text`. "10:00" to "09:59" keeps the
    // width, "9:59" is measured anew.
    _isWidthKept &= text.size() == get_text().size();
    set_text(std::move(text));
}

void ConstructionTime::set_textFormat(PooledTextFormat format) {
    if (format == _label->get_textFormat()) return;
    _label->set_textFormat(std::move(format));
    _isWidthKept = false;
    invalidate(STYLES);
}

void ConstructionTime::set_glowAmount(int pixels) {
    if (pixels != -1) _label->set_glowAmount(pixels);
}

void ConstructionTime::set_icon(Ref<AssetLoadedImage> icon) {
    if (_icon == icon) return;
    if (_icon) _icon->removeFromParent(true);
    _icon = std::move(icon);
    if (_icon) addChild(_icon);
    invalidate(STYLES);
}

void ConstructionTime::setGapByTotalWidth(double totalWidth) {
    _label->validate();
    // A total of 200 with a label of 120 and an icon of 30 gives a gap of 50.
    set_gap(static_cast<int>(std::lround(totalWidth - _label->get_width() - iconWidth())));
}

void ConstructionTime::draw() {
    _label->validate();
    if (!_isWidthKept) _keptWidth = static_cast<int>(_label->get_width());
    // Until a text is set, each draw measures again.
    _isWidthKept = _hasText;
    _label->set_x(std::trunc(iconWidth() + _gap));
    if (_icon) _icon->set_y(centredIn(_label->get_height(), _icon->get_height()));
    takeSize(_label->get_x() + _keptWidth, std::max(_label->get_height(), _icon ? _icon->get_height() : 0));
}

}  // namespace korvadia
