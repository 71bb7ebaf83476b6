#pragma once

#include "models/buildings/BuildingStaticData.h"

namespace korvadia {

// A building in the town's picture. A building that the game doesn't know has no pictures.
class Building : public Counted {
public:
    Building(std::string buildingType, int level);

    const std::string& get_buildingType() const { return _buildingType; }
    int get_level() const { return _level; }
    void set_level(int level);
    // Shows the pictures of a stage in place of those of the level. If the stage has none, the building looks
    // unfinished.
    void showStage(int stage);

    const BuildingStaticData::Textures& get_textureIds() const { return _textureIds; }
    const BuildingStaticData::Textures& get_conTextureIds() const { return _conTextureIds; }
    const std::vector<BuildingAnimation>& get_aniTextureIds() const { return _aniTextureIds; }

    bool isAnimated = false;

private:
    std::string _buildingType;
    int _level = 0;
    BuildingStaticData::Textures _textureIds, _conTextureIds;
    std::vector<BuildingAnimation> _aniTextureIds;
};

}  // namespace korvadia
