/*
 * Paints the map in layers: water tiles over the seen part, islands as whole batches, and single
 * images sorted by depth. Islands and images are kept up to date element by element through add()
 * and remove(). The sorted images serve twice: draw() goes through them from back to front,
 * interactiveAt() from front to back.
 */
#include "screens/map/MapLayers.h"

#include <algorithm>
#include <cmath>

#include "models/map/MapConstants.h"
#include "screens/map/MapAtlases.h"
#include "screens/map/StaticDataDecoder.h"
#include "stage/BlendMode.h"
#include "stage/Painter.h"

namespace korvadia {

namespace {

constexpr int TILE = MapConstants::TILE_DIMENSION;
constexpr Color SEA = 0x3b6474, PRESSED = 0xa8a8a8;

// Building spots for wonders sort first and so lie beneath everything else. Among the rest, an
// image whose bottom edge is at 300 covers one at 200; x settles ties.
auto depthOf(const MapImage& image) {
    const bool isGround = image.data->get_isWorldWonderBuildingSpot();
    return std::tuple(!isGround, image.bounds.bottom(), image.bounds.x);
}

}  // namespace

MapWater::MapWater(const MapAtlases& atlases, double side)
    : _texture(atlases.texture(MapAtlases::WATER, "unit_watertile")), _side(side) {
    set_blendMode(BlendMode::named("none"));
}

void MapWater::draw(Painter& painter) {
    const Rect seen = painter.seen();
    Painter::Picture wave{.texture = _texture.get(), .smoothing = false};
    if (!_texture) wave.color = SEA;
    // Rounding down starts at the tile that holds the seen edge: if TILE were 100, 250 would start
    // at 200 and -50 at -100.
    for (double y = std::floor(seen.y / TILE) * TILE; y < seen.bottom(); y += TILE)
        for (double x = std::floor(seen.x / TILE) * TILE; x < seen.right(); x += TILE) {
            wave.to = {x, y, TILE, TILE};
            painter.picture(wave);
        }
}

IslandLayer::BatchVO::BatchVO(const BaseTileElement& slice)
    : type(slice.batchType), x(slice.batchXID * TILE), y(slice.batchYID * TILE + (slice.isOdd ? TILE / 2 : 0)) {}

void IslandLayer::add(const BaseTileElement& slice) {
    auto& batch = _islandBatches[slice.batchType];
    if (!batch) batch = StaticDataDecoder::getIslandBatch(slice.batchType, _atlases);
    // Slices of one island share a key and are counted, so three slices draw the batch once, and
    // it stays until the last is removed.
    if (_slices[BatchVO(slice)]++ == 0) changed();
}

void IslandLayer::remove(const BaseTileElement& slice) {
    if (const BatchVO island(slice); --_slices[island] == 0) _slices.erase(island);
}

void IslandLayer::draw(Painter& painter) {
    painter.allowTrimming();
    const Matrix map = painter.matrix();
    for (const auto& [island, slices] : _slices) {
        // Each offset is applied to the saved matrix, otherwise the islands' offsets would add up.
        painter.set_matrix(map * Matrix{.tx = double(island.x), .ty = double(island.y)});
        painter.contents(*_islandBatches[island.type]);
    }
}

ImageLayer::ImageLayer(std::string_view name) {
    set_name(std::string(name));
    set_touchable(false);
}

void ImageLayer::add(Ref<BaseTileElement> element, Ref<Texture> texture) {
    // HDPI pictures are drawn at half size: 200 pixels cover 100 map units.
    const double scale = element->isHDPI ? 0.5 : 1;
    const Rect bounds{element->xAbsolute, element->yAbsolute, texture->get_width() * scale,
                      texture->get_height() * scale};
    MapImage image{std::move(element), std::move(texture), bounds};
    // Inserting behind equals puts the later of two images with the same depth on top.
    const auto behind = std::ranges::upper_bound(_images, depthOf(image), {}, depthOf);
    _images.insert(behind, std::move(image));
    changed();
}

void ImageLayer::remove(const BaseTileElement& element) {
    // Elements are matched by address, so an equal copy removes nothing.
    if (std::erase_if(_images, [&](const MapImage& image) { return image.data == &element; })) changed();
}

Ref<BaseTileElement> ImageLayer::interactiveAt(Point place) const {
    for (auto image = _images.rbegin(); get_visible() && image != _images.rend(); ++image)
        if (image->data->isInteractive && image->bounds.contains(place)) return image->data;
    return nullptr;
}

Ref<BaseTileElement> ImageLayer::nearestTo(Point place, double reach) const {
    Ref<BaseTileElement> nearest;
    for (const MapImage& image : _images) {
        const double distance = (image.bounds.center() - place).length();
        if (distance > reach) continue;
        // The reach shrinks to the best distance so far, so only images at least as near can still
        // replace the result.
        reach = distance;
        nearest = image.data;
    }
    return nearest;
}

void ImageLayer::set_pressed(Ref<BaseTileElement> element) {
    if (std::exchange(_pressed, element) != element) changed();
}

void ImageLayer::draw(Painter& painter) {
    painter.allowTrimming();
    const Rect seen = painter.seen();
    for (const auto& [element, texture, bounds] : _images) {
        if (bounds.intersected(seen).isEmpty()) continue;
        Painter::Picture picture{texture.get(), bounds};
        if (_pressed && isSameThing(*element, *_pressed)) picture.color = PRESSED;
        painter.picture(picture);
    }
}

}  // namespace korvadia
