/*
 * Lays out a strip whose two ends keep their size while the tiled middle takes the rest. The
 * tile's size is noted in the constructor, before draw stretches the tiled picture. set_width cuts
 * a horizontal strip to whole tiles, and draw then places the parts one after another.
 */
#include "ui/frames/Scale3TiledImageContainer.h"

#include "assets/AssetLoadedTileImage.h"
#include "ui/Kit.h"

namespace korvadia {

Scale3TiledImageContainer::Scale3TiledImageContainer(const std::string& leftImage, const std::string& tiledImage,
                                                     const std::string& rightImage, Direction direction)
    : _leftImage(add<AssetLoadedImage>(leftImage)),
      _tiledImage(add<AssetLoadedTileImage>(tiledImage)),
      _rightImage(add<AssetLoadedImage>(rightImage)),
      _tile(_tiledImage->get_width(), _tiledImage->get_height()),
      _direction(direction) {
    set_touchable(false);
}

void Scale3TiledImageContainer::set_width(double width) {
    const double ends = _leftImage->get_width() + _rightImage->get_width();
    const bool countsTiles = _direction == DIRECTION_HORIZONTAL && _tile.x > 0 && !std::isnan(width);
    // With ends of 100 together and a tile of 30, a width of 200 has room for 3 tiles and becomes
    // 190. The small addend keeps a rounding error from costing a tile when the width fits
    // exactly. NaN is passed on as it is.
    Control::set_width(countsTiles ? ends + std::floor(std::max(0.0, width - ends) / _tile.x + 1e-6) * _tile.x : width);
}

void Scale3TiledImageContainer::draw() {
    const Point head{_leftImage->get_width(), _leftImage->get_height()};
    const Point ends = head + Point(_rightImage->get_width(), _rightImage->get_height());
    if (_direction == DIRECTION_VERTICAL) {
        takeSize(_tile.x, ends.y);
        _tiledImage->set_y(head.y);
        _tiledImage->set_height(std::max(0.0, std::trunc(get_height() - ends.y)));
        _rightImage->set_y(head.y + _tiledImage->get_height());
    } else {
        takeSize(ends.x, _tile.y);
        _tiledImage->set_x(head.x);
        _tiledImage->set_width(std::max(0.0, get_width() - ends.x));
        _rightImage->set_x(head.x + _tiledImage->get_width());
    }
}

}  // namespace korvadia
