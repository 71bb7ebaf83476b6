/*
 * Packs rectangles into rows that are split off free space as needed. take() picks the lowest
 * shelf with room and cuts from its first stretch that is wide enough; giveBack() joins the
 * stretch with its neighbours, and a shelf that has become wholly free with free shelves above and
 * below. So the shelves keep covering the full height.
 */
#include "stage/Shelves.h"

#include <algorithm>

namespace korvadia {

namespace {

constexpr int shelfStep = 4;  // heights are rounded up to a multiple of this, so that similar pictures share a shelf

}  // namespace

std::optional<Shelves::Place> Shelves::take(int width, int height) {
    const int rounded = (height + shelfStep - 1) / shelfStep * shelfStep;
    Shelf* best = nullptr;
    for (auto& shelf : _shelves) {
        if (shelf.height < height || (best && shelf.height >= best->height)) continue;
        const bool isNew = isFree(shelf);
        // For a height of 13, rounded to 16, a shelf in use may be at most 20 high. A free shelf
        // is exempt, as it is cut to size below.
        if (!isNew && shelf.height > rounded + rounded / 4) continue;  // too much would lie idle
        if (std::ranges::any_of(shelf.free, [&](auto& stretch) { return stretch.width >= width; })) best = &shelf;
    }
    if (!best) return {};

    if (isFree(*best) && best->height > rounded) {
        const Shelf rest{best->y + rounded, best->height - rounded, {{0, _width}}};
        best->height = rounded;
        const auto at = best - _shelves.data();
        _shelves.insert(_shelves.begin() + at + 1, rest);
        // The insertion may have moved the shelves in memory, so the old pointer no longer holds.
        best = &_shelves[at];
    }
    const auto stretch = std::ranges::find_if(best->free, [&](auto& free) { return free.width >= width; });
    const Place place{stretch->x, best->y};
    stretch->x += width;
    stretch->width -= width;
    if (stretch->width == 0) best->free.erase(stretch);
    return place;
}

void Shelves::giveBack(Place place, int width) {
    // Shelves differ in y, so the place alone finds its shelf. The width must be the one that was
    // taken.
    const auto shelf = std::ranges::find_if(_shelves, [&](auto& shelf) { return shelf.y == place.y; });
    auto& free = shelf->free;
    auto next = std::ranges::find_if(free, [&](auto& stretch) { return stretch.x > place.x; });
    next = free.insert(next, {place.x, width});
    if (next + 1 != free.end() && next->x + next->width == (next + 1)->x) {
        next->width += (next + 1)->width;
        free.erase(next + 1);
    }
    if (next != free.begin() && (next - 1)->x + (next - 1)->width == next->x) {
        (next - 1)->width += next->width;
        free.erase(next);
    }
    const std::size_t at = shelf - _shelves.begin();
    if (!isFree(*shelf)) return;
    // The lower neighbour comes first: merging with the upper one removes the shelf at this index.
    mergeWithNext(at);
    if (at > 0) mergeWithNext(at - 1);
}

void Shelves::mergeWithNext(std::size_t shelf) {
    if (shelf + 1 >= _shelves.size() || !isFree(_shelves[shelf]) || !isFree(_shelves[shelf + 1])) return;
    _shelves[shelf].height += _shelves[shelf + 1].height;
    _shelves.erase(_shelves.begin() + shelf + 1);
}

}  // namespace korvadia
