/*
 * Writes the text with the level and sets a row of markers after it; the row is rebuilt first,
 * because its height is needed for centring.
 */
#include "ui/captions/LevelBar.h"

namespace korvadia {

void LevelBar::draw() {
    if (isInvalid(DATA)) updateLevelBarItems();
    _label->set_text(_text + " " + std::to_string(_level));
    _label->set_textFormat(_format);
    _label->validate();
    _markers->place(std::trunc(_label->get_width() + _gap), centredIn(_label->get_height(), _markers->get_height()));
    takeSize(_markers->get_rightEdgePosition(), std::trunc(std::max(_label->get_height(), _markers->get_height())));
}

void LevelBar::updateLevelBarItems() {
    constexpr int OVERLAP = 3;
    _markers->removeChildren(true);
    for (int i = 0; i < _levels; ++i) {
        auto* marker = _markers->add<AssetLoadedImage>(i < _level ? "level_marker_full" : "level_marker");
        // Neighbours overlap by 3: markers 20 wide stand at 0, 17 and 34.
        marker->set_x(std::trunc(i * (marker->get_width() - OVERLAP)));
    }
}

}  // namespace korvadia
