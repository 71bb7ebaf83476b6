/*
 * Keeps one tile for each resource in a row and converts between the tiles and a ResourcesVo.
 * Writing and limiting find a tile by its name, but reading goes by position, so the order of
 * `_tiles` must match the arguments of ResourcesVo.
 */
#include "widgets/amounts/ResourceAmounts.h"

namespace korvadia {

ResourceAmounts::ResourceAmounts()
    : LayoutGroup(row({.gap = scaled(60), .along = Align::center})),
      _tiles{addAmount(Resource::WOOD, _gettext("Wood")), addAmount(Resource::STONE, _gettext("Rock")),
             addAmount(Resource::IRON, _gettext("Silver"))} {}

AmountSelection* ResourceAmounts::addAmount(std::string_view resource, std::string title) {
    auto* const tile = add<AmountSelection>("icon_" + std::string(resource));
    tile->set_name(std::string(resource));
    tile->set_title(std::move(title));
    return tile;
}

ResourcesVo ResourceAmounts::get_resources() const {
    return ResourcesVo(_tiles[0]->get_value(), _tiles[1]->get_value(), _tiles[2]->get_value());
}

// Only lowers: with a limit of 200, 300 becomes 200 and 100 stays.
void ResourceAmounts::limit(std::string_view resource, int most) {
    for (auto* const tile : _tiles)
        if (tile->get_name() == resource) tile->set_value(std::min(tile->get_value(), most));
}

void ResourceAmounts::set_resources(const ResourcesVo& amounts) {
    for (auto* const tile : _tiles) tile->set_value(amounts.getResourceAmount(tile->get_name()));
}

}  // namespace korvadia
