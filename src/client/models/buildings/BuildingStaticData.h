#pragma once

#include <limits>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/Rect.h"
#include "core/Ref.h"

namespace korvadia {

struct BuildingDependency {
    static constexpr int WAITS_FOR_EARLIER_ORDER = std::numeric_limits<int>::max();  // as level: of the same building

    std::string buildingType;
    int level = 0;
};

// A looping animation in the town's picture.
struct BuildingAnimation {
    std::string textureId;  // what the names of its frames begin with
    int childIndex = 0;     // among the building's pictures, 0 at the back
    std::optional<Point> offset;
    std::optional<int> layer;
};

// What never changes of a building during a player's visit to a world. Places are design pixels of the town's picture.
struct BuildingStaticData : Counted {
    using Textures = std::vector<std::string>;
    template <class T>
    using ByStage = std::map<int, T>;  // a stage without pictures has no entry

    int getImageStage(int level) const;  // 0: not built
    int getConstructionStage(int level) const { return std::max(1, getImageStage(level)); }

    std::string id;
    std::string name;
    std::string description;
    int maxLevel = 0;
    std::vector<BuildingDependency> dependencies;
    std::string_view buildingGroup;
    int renderIndex = 0;  // the lowest lies farthest back
    bool isResourceBuilding = false;
    std::string iconTextureId;

    std::vector<int> dataHolderImageLevels;  // at which a new stage begins
    ByStage<Textures> dataHolderImageTextureIds;
    ByStage<Textures> dataHolderImageConTextureIds;
    ByStage<std::vector<BuildingAnimation>> dataHolderImageAniTextureIds;

    std::vector<Point> hitArea;
    Point buildingInfoPosition;
    std::optional<Point> buildingHighlightAnimationPosition;
    double buildingHighlightSize = std::numeric_limits<double>::quiet_NaN();
    Rect guidanceHighlight;
};

}  // namespace korvadia
