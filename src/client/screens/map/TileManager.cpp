/*
 * Compares the map data of the tiles near the view with what is shown, and passes the differences
 * to the renderer. `updateViewport` only sets the wanted range; `renderElements` makes it the
 * covered one, drops the tiles outside it and calls `update` for new or marked tiles. There
 * `describe` gathers the tile's elements afresh, to be matched with those in `_shown`.
 */
#include "screens/map/TileManager.h"

#include <algorithm>

#include "core/Number.h"
#include "screens/map/MapElementFactory.h"
#include "screens/map/StaticDataDecoder.h"

namespace korvadia {

namespace {

// How far pictures reach beyond their tile, in map pixels: Olympus to the right and down, smoke and flags to the left
// and up.
constexpr int REACH_ONWARDS = 420, REACH_BACK = 64;

}  // namespace

void TileManager::updateViewport(const Rect& seen) {
    const int last = _staticData->tilesPerRowAndColumn - 1;
    const auto tile = [&](double pixel) {
        return std::clamp(boundedInt(pixel / MapConstants::TILE_DIMENSION), 0, last);
    };
    // The reaches are crossed on purpose: a picture that extends to the right comes into view from
    // a tile on the left, so the left and upper edges move by the larger reach.
    _wanted = {{tile(seen.x - REACH_ONWARDS), tile(seen.y - REACH_ONWARDS)},
               {tile(seen.right() + REACH_BACK), tile(seen.bottom() + REACH_BACK)}};
}

void TileManager::renderElements() {
    // Keeps the old range, as tiles in both ranges need no update unless they are marked.
    const MapRange before = std::exchange(_covered, _wanted);
    std::erase_if(_shown, [&](const auto& entry) {
        if (_covered.contains(entry.first)) return false;
        for (const auto& element : entry.second) _renderer.removeRenderElement(*element);
        return true;
    });

    for (int y = _covered.min.y; y <= _covered.max.y; ++y)
        for (int x = _covered.min.x; x <= _covered.max.x; ++x)
            if (_isAllStale || !before.contains({x, y})) update({x, y});
    // Marked tiles outside the range can be dropped, as they are read anew when they come into it.
    for (const Coordinates& tile : _stale)
        if (_covered.contains(tile)) update(tile);
    _stale.clear();
    _isAllStale = false;
}

void TileManager::describe(Coordinates tile) {
    _described.clear();
    if (const std::uint32_t value = _staticData->getTile(tile.x, tile.y); StaticDataDecoder::isLand(value))
        StaticDataDecoder::fillBaseTileElementVO(_described.emplace_back(), value, tile.x, tile.y);
    // Only the tile where the island is registered gets a sign, and rocks get none.
    if (const IslandInfo* island = _staticData->getIsland(tile.x, tile.y))
        if (island->type != 0 && !StaticDataDecoder::isRock(island->type))
            _described.push_back(_factory.signOf(*island));
    for (const MapElementRecord& record : _dynamicData->at(tile)) _factory.build(record, _described);
}

void TileManager::update(Coordinates tile) {
    describe(tile);
    // Must come before `_shown[tile]`, which would create an entry for an empty tile.
    if (_described.empty() && !_shown.contains(tile)) return;

    auto& elements = _shown[tile];
    // An element that is still described stays, and its description is taken out, so one
    // description can't match two elements. What is left in `_described` afterwards is new.
    std::erase_if(elements, [&](const Ref<BaseTileElement>& element) {
        const auto same = std::ranges::find(_described, *element);
        const bool isGone = same == _described.end();
        isGone ? _renderer.removeRenderElement(*element) : void(_described.erase(same));
        return isGone;
    });
    for (BaseTileElement& element : _described)
        _renderer.addRenderElement(elements.emplace_back(make<BaseTileElement>(std::move(element))));
    // Keeps empty tiles out of `_shown`. The reference `elements` is invalid after this.
    if (elements.empty()) _shown.erase(tile);
}

}  // namespace korvadia
