/*
 * Chooses a building's pictures from the static data of its type. set_level derives all three sets
 * from the level, while showStage replaces only the main pictures.
 */
#include "models/buildings/Building.h"

#include "models/buildings/DataBuildings.h"

namespace korvadia {

namespace {

// A stage without an entry gives an empty value, which showStage relies on to notice that pictures
// are missing.
template <class Parts>
Parts partsOf(const std::map<int, Parts>& stages, int stage) {
    const auto found = stages.find(stage);
    return found == stages.end() ? Parts{} : found->second;
}

}  // namespace

Building::Building(std::string buildingType, int level) : _buildingType(std::move(buildingType)) { set_level(level); }

void Building::set_level(int level) {
    // Stored before the lookup, so an unknown building still has its level.
    _level = level;
    const auto data = DataBuildings::getById(_buildingType);
    if (!data) return;
    const int stage = data->getImageStage(level);
    _textureIds = partsOf(data->dataHolderImageTextureIds, stage);
    _aniTextureIds = partsOf(data->dataHolderImageAniTextureIds, stage);
    _conTextureIds = partsOf(data->dataHolderImageConTextureIds, data->getConstructionStage(level));
}

void Building::showStage(int stage) {
    if (const auto data = DataBuildings::getById(_buildingType))
        _textureIds = partsOf(data->dataHolderImageTextureIds, stage);
    // Falls back to the construction pictures that the last set_level chose. The next set_level
    // undoes the shown stage.
    if (_textureIds.empty()) _textureIds = _conTextureIds;
}

}  // namespace korvadia
